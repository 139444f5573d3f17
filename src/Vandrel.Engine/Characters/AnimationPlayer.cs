namespace Vandrel.Engine.Characters;

/// <summary>Plays animations one after another on a UI screen and tells when one has ended.</summary>
public sealed class AnimationPlayer(Skeleton skeleton)
{
    int _animation;
    float _time;
    bool _loop = true;
    Action? _completed;

    /// <param name="completed">Called once when a single animation ends, or after each round of a loop.</param>
    public void Play(string animation, bool loop, Action? completed = null)
    {
        _animation = skeleton.Art.AnimationIndex(animation);
        _loop = loop;
        _completed = completed;
        _time = 0;
        skeleton.Apply(_animation, 0, loop);
    }

    public void Update(float seconds)
    {
        var length = skeleton.Art.Animations[_animation].Duration;
        var before = _time;
        _time += seconds;
        skeleton.Apply(_animation, _time, _loop);
        if (_completed is not { } completed) return;
        if (_loop)
        {
            if (MathF.Floor(_time / length) > MathF.Floor(before / length)) completed();
        }
        else if (_time >= length)
        {
            _completed = null;   // the callback may start the next animation
            completed();
        }
    }
}
