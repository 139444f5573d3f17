using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a hero is good for, as screens show it.</summary>
public static class HeroClasses
{
    /// <summary>
    /// A class without an arm of its own throws, so a new one needs its look here first.
    /// </summary>
    public static (string sprite, SKColor color) Look(HeroClass heroClass) => heroClass switch
    {
        HeroClass.ATTACKER => ("sword/steel", Col.Red),
        HeroClass.DEFENDER => ("shield/steelblue", new(0x3F, 0x7F, 0xD0)),
        HeroClass.SUPPORTER => ("heart/heart", new(0x3C, 0xA8, 0x6A)),
        _ => throw new NotImplementedException($"{heroClass} has no look."),
    };

    /// <summary>
    /// The key holds the enum member's name, as in HERO_CLASS_ATTACKER, so renaming a member
    /// changes the text that is asked for.
    /// </summary>
    public static string Name(HeroClass heroClass) => LM.Get("HERO_CLASS_" + heroClass);
}
