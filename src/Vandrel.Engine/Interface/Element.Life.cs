using SkiaSharp;

namespace Vandrel.Engine;

// Every element lives by itself from the moment in which it stands in a canvas, whenever it was made.
public partial class Element
{
    bool lives;

    /// <summary>Once, before everything else, also for what is hidden: the element and all around it are complete.</summary>
    protected virtual void Init() { }

    /// <summary>Once per frame while the element can be seen; parents come before their children.</summary>
    protected virtual void Update(float dt) { }

    internal void InitAll()
    {
        if (!lives)
        {
            lives = true;
            Init();
        }
        for (var i = 0; i < children.Count; i++) children[i].InitAll();
    }

    internal void UpdateAll(float dt)
    {
        try
        {
            Update(dt);
        }
        catch (Exception error) when (canvas?.onError is { } report)
        {
            report(this, error);
        }
        for (var i = 0; i < children.Count; i++)
            if (children[i].active) children[i].UpdateAll(dt);
    }

    /// <summary>Whatever can't be painted is missing from the picture, and nothing else.</summary>
    void PaintAlone(SKCanvas target, SKRect box)
    {
        var saved = target.SaveCount;
        try
        {
            Paint(target, box);
        }
        catch (Exception error) when (canvas?.onError is { } report)
        {
            target.RestoreToCount(saved);
            report(this, error);
        }
    }
}
