namespace Vandrel.Simulation;

/// <summary>All runes by their rings.</summary>
public static class Runes
{
    public static IEnumerable<Rune> CreateAll(TotemDataBase lightning, TotemDataBase fire, TotemDataBase ice, TotemDataBase earth) =>
    [
        new(RuneIds.LIGHTNING_CHARGE, "CHARGE", lightning, new BuffData { id = BuffIds.Charge }),
    ];
}
