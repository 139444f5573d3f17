namespace Vandrel.Engine.Audio;

/// <summary>How one hero sounds, whatever the hero says.</summary>
public sealed class VoiceCharacter
{
    public VoiceCharacter(Settings settings)
    {
        Pitch = settings.Number("pitch", 180f);
        Tract = settings.Number("tract", 1f);
        Rough = settings.Number("rough", 0f);
        Breath = settings.Number("breath", 0.12f);
        Bright = settings.Number("bright", 0.5f);
        Swing = settings.Number("swing", 1f);
        Pace = settings.Number("pace", 1f);
        Vibrato = settings.Number("vibrato", 0.25f);
        VibratoRate = settings.Number("vibratorate", 5.6f);
        Scoop = settings.Number("scoop", 1f);
        settings.RejectUnread();
    }

    /// <summary>Resting pitch in hertz; melodies are written relative to it.</summary>
    public float Pitch { get; }

    /// <summary>Size of throat and mouth: 1 an adult, 1.25 a giant, 0.8 someone small.</summary>
    public float Tract { get; }

    /// <summary>0 clear, 1 a growl.</summary>
    public float Rough { get; }

    /// <summary>0 none, 1 nearly a whisper.</summary>
    public float Breath { get; }

    /// <summary>0 dull and soft, 1 bright and pressed.</summary>
    public float Bright { get; }

    /// <summary>Widens or narrows every melody.</summary>
    public float Swing { get; }

    /// <summary>Above 1 speaks slower.</summary>
    public float Pace { get; }

    /// <summary>Depth in semitones on long vowels.</summary>
    public float Vibrato { get; }
    public float VibratoRate { get; }

    /// <summary>Semitones by which a syllable slides up into its first pitch.</summary>
    public float Scoop { get; }
}
