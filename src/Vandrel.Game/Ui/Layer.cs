namespace Vandrel.Game;

/// <summary>Who stands in front of whom. The order in which panels open never matters.</summary>
public static class Layer
{
    public const int DISPLAY = 10, DARK = 15, MENU = 20, OVER_MENU = 25, TABS = 30, HUB = 40, POPUP = 50, WARNING = 60, SHOW = 70, FLYING = 80,
        GUIDE = 90, BLOCKER = 100, CURTAIN = 110;
}
