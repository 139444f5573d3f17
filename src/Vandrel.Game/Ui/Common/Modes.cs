using SkiaSharp;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Name, flag and colour of the game's modes.</summary>
public static class Modes
{
    public static (string nameKey, string sprite, SKColor color) Look(GameMode mode) => mode switch
    {
        GameMode.STANDARD => ("UI_ADVENTURE", "flag/flag", new(0x3F, 0x6F, 0xD0)),
        GameMode.CRUSADE => ("UI_TIME_CHALLENGE", "hourglass/hourglass", new(0xC0, 0x6A, 0x2B)),
        GameMode.RIFT => ("UI_RIFT", "gate/gate", new(0x7A, 0x46, 0xC8)),
        _ => throw new NotImplementedException($"{mode} has no look."),
    };

    /// <summary>The mode that opens with the end of this run, in the words of the camp; null if none does.</summary>
    public static string? OpenedByPrestige(Simulator sim) => sim.allWorlds.Find(sim.DoesPrestigeOpen) is { } world
        ? $"{LM.Get(Look(world.gameMode).nameKey)} · {LM.Get("UI_HUB_LOCKED_PRESTIGE")}" : null;
}
