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
        for (int i = 0; i < children.Count; i++) children[i].InitAll();
    }

    internal void UpdateAll(float dt)
    {
        Update(dt);
        for (int i = 0; i < children.Count; i++)
            if (children[i].active) children[i].UpdateAll(dt);
    }
}
