namespace Vandrel.Engine.Audio;

/// <summary>How one hero sounds, whatever the hero says.</summary>
public sealed class VoiceCharacter
{
    public VoiceCharacter(Settings settings)
    {
        pitch = settings.Number("pitch", 180f);
        tract = settings.Number("tract", 1f);
        rough = settings.Number("rough", 0f);
        breath = settings.Number("breath", 0.12f);
        bright = settings.Number("bright", 0.5f);
        swing = settings.Number("swing", 1f);
        pace = settings.Number("pace", 1f);
        vibrato = settings.Number("vibrato", 0.25f);
        vibratoRate = settings.Number("vibratorate", 5.6f);
        scoop = settings.Number("scoop", 1f);
        settings.RejectUnread();
    }

    /// <summary>Resting pitch in hertz; melodies are written relative to it.</summary>
    public float pitch { get; }

    /// <summary>Size of throat and mouth: 1 an adult, 1.25 a giant, 0.8 someone small.</summary>
    public float tract { get; }

    /// <summary>0 clear, 1 a growl.</summary>
    public float rough { get; }

    /// <summary>0 none, 1 nearly a whisper.</summary>
    public float breath { get; }

    /// <summary>0 dull and soft, 1 bright and pressed.</summary>
    public float bright { get; }

    /// <summary>Widens or narrows every melody.</summary>
    public float swing { get; }

    /// <summary>Above 1 speaks slower.</summary>
    public float pace { get; }

    /// <summary>Depth in semitones on long vowels.</summary>
    public float vibrato { get; }
    public float vibratoRate { get; }

    /// <summary>Semitones by which a syllable slides up into its first pitch.</summary>
    public float scoop { get; }
}
