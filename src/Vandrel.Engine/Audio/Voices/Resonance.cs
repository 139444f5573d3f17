namespace Vandrel.Engine.Audio;

/// <summary>One resonance of the mouth: passes low tones unchanged and lifts those near its frequency.</summary>
internal struct Resonance
{
    float input, back, older, y1, y2;

    public void Tune(float hertz, float width)
    {
        var radius = MathF.Exp(-MathF.PI * width / Clip.RATE);
        older = -radius * radius;
        back = 2f * radius * MathF.Cos(2f * MathF.PI * MathF.Min(hertz, 18000f) / Clip.RATE);
        input = 1f - back - older;
    }

    public float Run(float value)
    {
        var result = input * value + back * y1 + older * y2;
        y2 = y1;
        y1 = result;
        return result;
    }
}
