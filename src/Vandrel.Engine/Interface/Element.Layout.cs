using System.Numerics;

namespace Vandrel.Engine;

public partial class Element
{
    bool unsettled = true;

    /// <summary>Arranges the children, or fits the own size. Runs after the children have their sizes.</summary>
    protected virtual void Arrange() { }

    /// <summary>Sizes around this element may change: those who arrange it look again before the next drawing.</summary>
    protected void MarkLayout()
    {
        unsettled = true;
        for (var e = parent; e is { unsettled: false }; e = e.parent) e.unsettled = true;
    }

    /// <summary>Settles all sizes below now. Needed only to read them in the frame of a change.</summary>
    public void Layout()
    {
        // A fitter's new size may concern its neighbours, so a second look is normal; a third one changes nothing.
        for (var i = 0; i < 3 && unsettled; i++)
        {
            unsettled = false;
            foreach (var child in children)
                if (child.active) child.Layout();
            Arrange();
        }
        unsettled = false;
    }
}
