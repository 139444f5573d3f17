namespace Vandrel.Game;

/// <summary>A button that is held acts again and again, faster after a while: the prices of heroes and skills.</summary>
sealed class Hold
{
    const float FIRST_REPEAT = 0.6f, REPEAT = 0.1f, RAPID_AFTER = 3, RAPID_REPEAT = 0.05f, REST = 0.5f;

    float seconds, sinceRepeat;

    /// <summary>It has acted. This stays so until the next press, because the end of such a one is no click; a tap that only took its time is.</summary>
    public bool isLong { get; private set; }

    public void Begin() => (seconds, sinceRepeat, isLong) = (0, 0, false);

    /// <summary>Time to let go, before it acts again.</summary>
    public void Rest() => sinceRepeat = -REST;

    /// <summary>Whether the button acts in this frame.</summary>
    public bool Step(float dt, bool works)
    {
        if (!works)
        {
            seconds = sinceRepeat = 0;
            return false;
        }
        var acts = seconds > FIRST_REPEAT && sinceRepeat > (seconds < RAPID_AFTER ? REPEAT : RAPID_REPEAT);
        if (acts) (sinceRepeat, isLong) = (0, true);
        seconds += dt;
        sinceRepeat += dt;
        return acts;
    }
}
