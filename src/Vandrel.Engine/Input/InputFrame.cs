using System.Numerics;

namespace Vandrel.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the mouse with its button held. Positions are pixels of the picture, from the upper left corner.</summary>
public readonly record struct Touch(int id, TouchPhase phase, Vector2 position);

/// <summary>Keys that the game knows, named by what is printed on them. <see cref="Back"/> is Escape or the back key of a device.</summary>
public enum Key
{
    None, Back, Enter, Space, Tab, Backspace, Left, Right, Up, Down, Shift, Ctrl, Alt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>All input of one displayed frame. The program fills it, a test can fill it as well.</summary>
public sealed class InputFrame
{
    /// <summary>The mouse takes part as a touch with this id while its left button is down.</summary>
    public const int MOUSE = -1;

    public readonly List<Touch> touches = [];
    public readonly List<Key> pressed = [];
    public readonly HashSet<Key> held = [];

    /// <summary>Where the mouse rests, also without a button held; null when it is outside the window or was never seen.</summary>
    public Vector2? pointer;

    /// <summary>Notches of the wheel, up and left positive.</summary>
    public Vector2 wheel;

    /// <summary>Starts the next frame: what happened once is forgotten, fingers that stay down are stationary.</summary>
    public void Next()
    {
        pressed.Clear();
        wheel = default;
        for (var i = touches.Count - 1; i >= 0; i--)
            if (touches[i].phase is TouchPhase.Ended or TouchPhase.Canceled) touches.RemoveAt(i);
            else touches[i] = touches[i] with { phase = TouchPhase.Stationary };
    }

    /// <summary>Records a change of one finger. A finger that begins and ends within one frame is seen in both: it ends in the next.</summary>
    public void Touch(int id, TouchPhase phase, Vector2 position)
    {
        var at = touches.FindIndex(t => t.id == id);
        if (at < 0)
        {
            if (phase == TouchPhase.Began) touches.Add(new Touch(id, phase, position));
        }
        else if (touches[at].phase == TouchPhase.Began && phase == TouchPhase.Moved) touches[at] = touches[at] with { position = position };
        else if (touches[at].phase is TouchPhase.Began or TouchPhase.Ended) late.Add(new Touch(id, phase, position));
        else touches[at] = new Touch(id, phase, position);
    }

    readonly List<Touch> late = [];

    /// <summary>Applies what had to wait for this frame. Call after <see cref="Next"/>, before new events are read.</summary>
    public void Resume()
    {
        // Fast fingers do more than one thing in a frame; each frame shows one of them.
        var waiting = late.Count;
        for (var i = 0; i < waiting; i++) Touch(late[i].id, late[i].phase, late[i].position);
        late.RemoveRange(0, waiting);
    }

    public void Press(Key key)
    {
        if (key != Key.None && held.Add(key)) pressed.Add(key);
    }

    public void Release(Key key) => held.Remove(key);

    /// <summary>The window lost the input: nothing stays down.</summary>
    public void CancelAll()
    {
        held.Clear();
        late.Clear();
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { phase = TouchPhase.Canceled };
    }
}
