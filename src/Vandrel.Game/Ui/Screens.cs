using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Everything that the interface is made of.</summary>
static class Screens
{
    const string PACKAGES = "They keep this assembly whole.";

    /// <summary>Every class that derives from <see cref="Screen"/>. Their order never matters.</summary>
    [UnconditionalSuppressMessage("Trimming", "IL2026", Justification = PACKAGES)]
    [UnconditionalSuppressMessage("Trimming", "IL2067", Justification = PACKAGES)]
    public static IEnumerable<Screen> Create(UiManager ui) => typeof(Screens).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(Screen))).OrderBy(static type => type.Name, StringComparer.Ordinal)
        .Select(type => (Screen)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions | BindingFlags.Public | BindingFlags.Instance,
            null, [ui], null)!);

    /// <summary>Refreshed in this order.</summary>
    public static Display[] CreateDisplays(UiManager ui) =>
    [
        new TopHud(ui),
        new BoostHud(ui),
        new RiftHud(ui),
        new SkillHud(ui),
        new RingHud(ui),
        new SideCurrencies(ui),
        new MenuCurrencies(ui),
        new TabBar(ui),
        new Guide(ui),
    ];
}
