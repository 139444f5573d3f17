/*
 * Lays out the winter tree as fixed rows of candy offers and tells which of them are open. The
 * layout stays as built; progress lives in the purchasesLeft of each offer, and a sold-out offer
 * opens those that name its place in the row above. InitTreeState puts saved progress back, and
 * GetPurchasesLeft hands it out again. Dependencies and saved counts both go by row and place, so
 * moving or inserting a node changes what they refer to.
 */
using Type = Vandrel.Simulation.FlashOffer.Type;

namespace Vandrel.Simulation;

/// <summary>One present of the winter tree.</summary>
/// <param name="offerCost">In candies.</param>
/// <param name="dependencies">Places in the row below. One of them must be sold out; without any it is open from the start.</param>
public sealed record CalendarTreeOfferNode(FlashOffer offer, int offerAmount, double offerCost, int[] dependencies);

/// <summary>The winter tree: what was bought opens its neighbours above, up to the top.</summary>
public sealed class CalendarTreeOfferBundle
{
    /// <summary>Rows from the lowest one.</summary>
    public IReadOnlyList<IReadOnlyList<CalendarTreeOfferNode>> tree { get; } =
    [
        [Of(Type.GEM, 25, 500)],
        [Item("BLIZZARD", 3, 500, 0), Of(Type.TOKEN, 500, 500, 0)],
        [Of(Type.TOKEN, 1000, 1500, 0), Of(Type.SCRAP, 250, 1000, 0, 1), Item("HOT_COCOA", 3, 1000, 1)],
        [Item("HOT_COCOA", 5, 2000, 0), Item("ORNAMENT_DROP", 3, 1000, 0, 1), Of(Type.GEM, 50, 1500, 1, 2), Of(Type.TOKEN, 1500, 2500, 2)],
        [Of(Type.GEM, 75, 2000, 0, 1), Of(Type.TOKEN, 2000, 3500, 1, 2), Costume(HeroSkins.VEXX_CHRISTMAS, 6000, 2, 3)],
        [Of(Type.TOKEN, 2500, 4000, 0), Of(Type.SCRAP, 500, 2500, 0, 1), Of(Type.GEM, 100, 3000, 1, 2), Item("BLIZZARD", 5, 1000, 2)],
        [Item("HOT_COCOA", 7, 2500, 0, 1), Item("BLIZZARD", 7, 1500, 1, 2), Item("ORNAMENT_DROP", 5, 1500, 2, 3)],
        [Item("BLIZZARD", 9, 2000, 0), Item("ORNAMENT_DROP", 7, 2000, 0, 1), Of(Type.SCRAP, 750, 3500, 1, 2), Of(Type.GEM, 150, 4000, 2)],
        [Costume(HeroSkins.V_CHRISTMAS, 7000, 0, 1), Item("HOT_COCOA", 9, 3500, 1, 2), Of(Type.TOKEN, 3500, 5500, 2, 3)],
        [Of(Type.GEM, 200, 5000, 0), Of(Type.TOKEN, 5000, 7500, 0, 1), Of(Type.SCRAP, 1000, 4500, 1, 2), Item("ORNAMENT_DROP", 9, 2500, 2)],
        [Item("BLIZZARD", 12, 3000, 0, 1), Item("ORNAMENT_DROP", 12, 3500, 1, 2), Of(Type.GEM, 250, 6000, 2, 3)],
        [Item("HOT_COCOA", 12, 4500, 0), Of(Type.GEM, 300, 7000, 0, 1), Costume(HeroSkins.LENNY_CHRISTMAS, 8000, 1, 2), Of(Type.SCRAP, 1500, 6000, 2)],
        [Item("ORNAMENT_DROP", 15, 4500, 0, 1), Of(Type.TOKEN, 6000, 8000, 1, 2), Item("BLIZZARD", 15, 3500, 2, 3)],
        [Costume(HeroSkins.BABU_CHRISTMAS, 9000, 0), Of(Type.SCRAP, 2000, 7500, 0, 1), Item("HOT_COCOA", 15, 5500, 1, 2), Of(Type.GEM, 400, 8500, 2)],
        [Of(Type.GEM, 450, 9500, 0, 1), Of(Type.TOKEN, 8000, 9500, 1, 2), Of(Type.SCRAP, 3000, 10500, 2, 3)],
        [Of(Type.SCRAP, 4000, 13500, 0), Item("BLIZZARD", 20, 4500, 0, 1), Of(Type.GEM, 500, 10000, 1, 2), Costume(HeroSkins.WARLOCK_CHRISTMAS, 10500, 2)],
        [Costume(HeroSkins.DRUID_CHRISTMAS, 11000, 0, 1), Of(Type.TOKEN, 10000, 10500, 1, 2), Item("ORNAMENT_DROP", 20, 5500, 2, 3)],
        [Item("HOT_COCOA", 20, 6500, 0, 1), Of(Type.SCRAP, 5000, 15000, 1, 2)],
        [Costume(HeroSkins.HILT_CHRISTMAS, 12500, 0, 1)],
    ];

    /// <summary>
    /// The amount comes before the cost, and the numbers after them are places in the row below.
    /// Of(Type.SCRAP, 250, 1000, 0, 1) gives 250 scrap for 1000 candies and opens once place 0 or 1
    /// below is sold out.
    /// </summary>
    static CalendarTreeOfferNode Of(Type type, int amount, double cost, params int[] below) => Create(type, amount, cost, below);
    static CalendarTreeOfferNode Item(string id, int amount, double cost, params int[] below) => Create(Type.MERCHANT_ITEM, amount, cost, below, item: id);
    /// <summary>
    /// The number after the skin is already the cost, since a costume has a fixed amount of 1.
    /// </summary>
    static CalendarTreeOfferNode Costume(int skin, double cost, params int[] below) => Create(Type.COSTUME, 1, cost, below, skin);

    /// <summary>
    /// Builds a new FlashOffer on each call, so every bundle has its own progress. Costumes are
    /// told apart by genericIntId, merchant items by genericStringId.
    /// </summary>
    static CalendarTreeOfferNode Create(Type type, int amount, double cost, int[] below, int skin = 0, string? item = null) =>
        new(new FlashOffer { type = type, costType = FlashOffer.CostType.CANDY, genericIntId = skin, genericStringId = item, isCrhistmas = true },
            amount, cost, below);

    /// <param name="purchasesLeft">By rows. What the tree doesn't have is passed over.</param>
    public void InitTreeState(List<List<int>>? purchasesLeft)
    {
        // Zip stops at the shorter side, so a save with fewer or more rows or places does no harm
        // to the rest, and null counts as empty. Only a count of 0 or less acts; a positive one
        // leaves the offer as it was built.
        foreach (var (row, saved) in tree.Zip(purchasesLeft ?? []))
            foreach (var (node, left) in row.Zip(saved ?? []))
                if (left <= 0) node.offer.SellOut();
    }

    /// <summary>For the save. An untouched tree needs none.</summary>
    public List<List<int>>? GetPurchasesLeft() =>
        tree.Any(static row => row.Any(static node => node.offer.purchasesLeft == 0))
            ? [.. tree.Select(static row => row.Select(static node => node.offer.purchasesLeft).ToList())] : null;

    /// <summary>
    /// The test for an empty list comes first and keeps the lowest row from looking at row -1, so
    /// nodes there must have no dependencies. For row 2, place 1, which names 0 and 1, a sold-out
    /// blizzard or token offer in row 1 is enough.
    /// </summary>
    public bool IsOfferUnlockedInTree(int row, int position) =>
        tree[row][position].dependencies is var below && (below.Length == 0 || below.Any(i => tree[row - 1][i].offer.purchasesLeft == 0));

    public bool IsTreeFullyPurchased() => tree.All(static row => row.All(static node => node.offer.purchasesLeft <= 0));

    /// <summary>Null for an offer from elsewhere.</summary>
    public CalendarTreeOfferNode? Find(FlashOffer offer) => tree.SelectMany(static row => row).FirstOrDefault(node => node.offer == offer);

    /// <summary>
    /// The costume test is needed because other offers leave genericIntId at 0 and would match a
    /// skin with that id.
    /// </summary>
    public FlashOffer? GetSkinOfferWithId(int skinId) =>
        tree.SelectMany(static row => row).FirstOrDefault(node => node.offer.IsCostumeOffer() && node.offer.genericIntId == skinId)?.offer;

    /// <summary>
    /// Finds the row and place first, as the rule for opening depends on them. An offer from
    /// outside the tree counts as locked.
    /// </summary>
    public bool IsUnlocked(FlashOffer offer)
    {
        for (var row = 0; row < tree.Count; row++)
            for (var i = 0; i < tree[row].Count; i++)
                if (tree[row][i].offer == offer) return IsOfferUnlockedInTree(row, i);
        return false;
    }
}
