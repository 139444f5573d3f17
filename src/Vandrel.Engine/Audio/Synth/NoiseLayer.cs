/*
 * Fills a strike with random samples from the take's dice, as sparse grains or as white, pink or
 * brown noise. Pitch has no influence on the noise itself; Layer's filters and envelope give it
 * its character.
 */
namespace Vandrel.Engine.Audio;

/// <summary>Noise for air, cloth, dust and impacts. With dust=, single grains instead of a steady stream.</summary>
internal sealed class NoiseLayer : Layer
{
    readonly string colour;
    readonly float dust;

    public NoiseLayer(Settings settings) : base(settings, 0.003f, 0f, 0.15f)
    {
        colour = settings.Word("colour", "pink");
        if (colour is not ("white" or "pink" or "brown")) throw new SoundTextException(settings.place, $"colour is white, pink or brown, not '{colour}'");
        dust = settings.Number("dust", 0f);
    }

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var dice = take.dice;
        if (dust > 0f)
        {
            // The chance for one sample, so dust=200 gives about 200 grains a second on average.
            // Colour is still checked then, but has no effect.
            var chance = dust / Clip.RATE;
            for (var i = 0; i < sound.Length; i++) sound[i] = dice.Chance() < chance ? 6f * dice.Next() : 0f;
        }
        else if (colour == "white")
        {
            for (var i = 0; i < sound.Length; i++) sound[i] = dice.Next();
        }
        else if (colour == "pink") FillPink(sound, dice);
        else FillBrown(sound, dice);
    }

    static void FillPink(Span<float> sound, Dice dice)
    {
        float slow = 0f, middle = 0f, fast = 0f;
        for (var i = 0; i < sound.Length; i++)
        {
            var white = dice.Next();
            // Three smoothers of different speed add up to a spectrum that falls gently towards
            // the highs. The slowest remembers some 425 samples, so the deepest part needs a
            // moment to build up.
            slow = 0.99765f * slow + white * 0.0990460f;
            middle = 0.96300f * middle + white * 0.2965164f;
            fast = 0.57000f * fast + white * 1.0526913f;
            sound[i] = (slow + middle + fast + white * 0.1848f) * 0.35f;
        }
    }

    static void FillBrown(Span<float> sound, Dice dice)
    {
        var sum = 0f;
        for (var i = 0; i < sound.Length; i++)
        {
            // The factor just below 1 lets old steps fade; a plain sum would wander ever further
            // from zero.
            sum = 0.996f * sum + 0.09f * dice.Next();
            sound[i] = sum * 1.6f;
        }
    }
}
