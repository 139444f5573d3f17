/*
 * Derives the icon ids that the game needs from the keys of the English texts, checks that
 * Icons.All has them, and checks that no two icons look the same.
 */
namespace Vandrel.Engine.Tests;

public class IconTests
{
    static readonly (string start, string end, string icon)[] kinds =
        [("SKILL_NAME_", "", "skill_"), ("ITEM_NAME_", "", "gear_"), ("RUNE_NAME_", "", "rune_"), ("CHARM_", "_NAME", "charm_"), ("CURSE_", "_NAME", "curse_")];

    [Fact]
    public void What_players_learn_and_own_has_an_icon_of_its_own()
    {
        string[] keys = [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "assets", "texts", "en.txt")).Select(line => line.Split(' ')[0])];
        // Cuts off start and end and lowers the rest: ITEM_NAME_SENSIBLE_SHOES becomes
        // gear_sensible_shoes.
        string[] wanted = [.. kinds.SelectMany(kind => keys.Where(key => key.StartsWith(kind.start) && key.EndsWith(kind.end))
            .Select(key => kind.icon + key[kind.start.Length..^kind.end.Length].ToLowerInvariant()))];
        // If the prefixes stopped matching, an empty list would pass the next check unnoticed.
        Assert.True(wanted.Length > 250);
        Assert.Empty(wanted.Except(Icons.All.Select(row => row.Id)));
        // Rows count as the same when all but the Id agrees, with Family compared only up to its
        // colon.
        Assert.Empty(Icons.All.GroupBy(row => row with { Id = "", Family = row.Family.Split(':')[0] }).Where(same => same.Count() > 1)
            .Select(same => string.Join(" = ", same.Select(row => row.Id))));
    }
}
