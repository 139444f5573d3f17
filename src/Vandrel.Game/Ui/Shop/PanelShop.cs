/*
 * Lays out the shop: a page of lasting sections, a page of today's offers, and tabs to change
 * between them. PanelVault builds its sections once, and Stack gives the active ones their places
 * from top to bottom, so it has to run again when a section comes or goes. PanelShop keeps both
 * pages in scroll views and shows one of them through isLookingAtOffers. ChestCard is the vault's
 * chest button, filled by Show and then by SetPrice.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the shop always has, one section below the other.</summary>
public sealed class PanelVault : Element
{
    const int GEM_PACKS = 6, FREE = 0;
    /// <summary>
    /// Room for the purse sign above the gem packs, with a gap of 16. Shelves moves the packs down
    /// by it.
    /// </summary>
    const float PURSE = PurseSign.HEIGHT + 16;

    public readonly ChestCard[] shopLootPacks;
    public readonly ChestCard panelTrinket;
    public readonly NotificationBadge trinketStockNotification;
    public readonly GemShelf[] shopCharmPacks, gemPacks;
    public readonly MineCard panelMineToken, panelMineScrap;

    /// <summary>By <see cref="SocialRewards.Network"/>.</summary>
    public readonly PageDoor[] socialRewardOffers =
    [
        new("heart/heart", "FACEBOOK_NAME") { area = (24, 96, 1032, 130) }, new("speech/green", "TWITTER_NAME") { area = (24, 238, 1032, 130) },
        new("frame/frame", "INSTAGRAM_NAME") { area = (24, 380, 1032, 130) },
    ];

    /// <summary>
    /// Top to bottom. Stack goes by this order and these lengths, not by the order of Children.
    /// </summary>
    readonly (Element section, float length)[] sections;
    readonly Element parentTrinketPack, parentCharmPacks, parentSocialRewards;
    readonly Ribbon textTitle0, textTitleTrinkets, textTitleCharms, textTitleMines, textTitle2, textTitleSocial;

    public PanelVault()
    {
        Element chests, mines, gems;
        Children =
        [
            chests = new Element
            {
                Children =
                [
                    textTitle0 = Title(),
                    .. shopLootPacks = [new ChestCard(isWide: true) { area = (24, 96, 1032, 340) }, new ChestCard { area = (24, 448, 510, 526) },
                        new ChestCard { area = (546, 448, 510, 526) }],
                ],
            },
            parentTrinketPack = new Element
            {
                Children = [textTitleTrinkets = Title(), panelTrinket = new ChestCard(isWide: true) { area = (24, 96, 1032, 330) },
                    trinketStockNotification = new NotificationBadge { area = (1010, 84, 56, 56) }],
            },
            parentCharmPacks = new Element { Children = [textTitleCharms = Title(), .. shopCharmPacks = Shelves(2)] },
            mines = new Element
            {
                Children = [textTitleMines = Title(), panelMineScrap = new MineCard { area = (24, 96, 510, 440) },
                    panelMineToken = new MineCard { area = (546, 96, 510, 440) }],
            },
            gems = new Element
            {
                Children = [textTitle2 = Title(), new PurseSign { area = (140, 92, 800, PurseSign.HEIGHT) }, .. gemPacks = Shelves(GEM_PACKS, PURSE)],
            },
            parentSocialRewards = new Element { active = false, Children = [textTitleSocial = Title(), .. socialRewardOffers] },
        ];
        // A fixed length is the bottom of the lowest card plus 18: for the chests 448 + 526 + 18 =
        // 992, for the mines 96 + 440 + 18 = 554. Whoever moves or resizes a card must change the
        // length too, or sections overlap or gape. Six gem packs, two abreast, make 3 rows.
        sections = [(chests, 992), (parentTrinketPack, 444), (parentCharmPacks, 96 + GemShelf.PITCH + 6), (mines, 554),
            (gems, 96 + PURSE + GEM_PACKS / 2 * GemShelf.PITCH + 6), (parentSocialRewards, 528)];
        // Gives the sections their first places. The optional ones stay hidden until Stack is
        // called with what the player has.
        Stack(hasTrinkets: false, hasCharms: false);
    }

    static Ribbon Title() => new() { area = (300, 0, 480, 78) };
    /// <summary>
    /// Two columns, filled row by row. Pack 3 has i % 2 = 1 and i / 2 = 1, so it stands at x 24 +
    /// 522 = 546, one PITCH below the first row.
    /// </summary>
    static GemShelf[] Shelves(int count, float top = 0) =>
        [.. Enumerable.Range(0, count)
        .Select(i => new GemShelf { area = (24 + i % 2 * 522, 96 + top + i / 2 * GemShelf.PITCH, GemShelf.WIDTH, GemShelf.HEIGHT) })];

    /// <summary>Until there is a big pack, the small one stands in the middle.</summary>
    public void ArrangeCharmPacks(bool hasBig)
    {
        shopCharmPacks[1].active = hasBig;
        // 285 is (1080 - 510) / 2, the middle for a pack 510 wide, so it goes together with
        // GemShelf.WIDTH.
        shopCharmPacks[0].area = (hasBig ? 24 : 285, 96, GemShelf.WIDTH, GemShelf.HEIGHT);
    }

    /// <summary>Paid by watching a play. The others are products of the store.</summary>
    public GemShelf panelFreeCredits => gemPacks[FREE];

    public void InitStrings()
    {
        textTitle0.text = LM.Get("UI_SHOP_CHESTS");
        textTitleTrinkets.text = LM.Get("UI_TAB_TRINKETS");
        textTitleCharms.text = LM.Get("UI_SHOP_RIFT_PACKS");
        textTitleMines.text = LM.Get("UI_MINES");
        textTitle2.text = LM.Get("UI_SHOP_GEM_PACKS");
        textTitleSocial.text = LM.Get("SOCIAL_REWARS_SECTION_TITLE");
        foreach (var offer in socialRewardOffers) offer.InitStrings();
    }

    /// <summary>One network's card. Without any, their section is gone.</summary>
    public void ShowNetwork(SocialRewards.Network network, bool exists, bool isNew)
    {
        // The enum's number is the index, so the cards must be listed in the order of the
        // networks.
        var offer = socialRewardOffers[(int)network];
        offer.active = exists;
        offer.note = LM.Get(!isNew ? "SOCIAL_REWARD_VISIT" : network == SocialRewards.Network.Facebook ? "SOCIAL_REWARDS_LIKE_US" : "SOCIAL_REWARDS_FOLLOW_US");
        // Stack reads this flag, so the page makes room or closes up at its next call, not here.
        parentSocialRewards.active = Array.Exists(socialRewardOffers, static offer => offer.active);
    }

    /// <summary>Nobody needs a box without a place for what is inside.</summary>
    public void Stack(bool hasTrinkets, bool hasCharms)
    {
        (parentTrinketPack.active, parentCharmPacks.active) = (hasTrinkets, hasCharms);
        // Hidden sections take no room. Without the optional ones, the chests start at 10, the
        // mines at 10 + 992 = 1002 and the gems at 1002 + 554 = 1556.
        var y = 10f;
        foreach (var (section, length) in sections)
        {
            if (!section.active) continue;
            section.area = (0, y, 1080, length);
            y += length;
        }
        // The page becomes as long as what is stacked, and that is what vaultView scrolls over.
        SetSize(1, y);
    }
}

/// <summary>The shop: what it always has, and what it has today.</summary>
public sealed class PanelShop : Element
{
    public readonly ShopTabs tabs;
    public readonly PanelVault vault = new();
    public readonly PanelOffers offers = new();
    public readonly VndScrollView vaultView, offersView;

    /// <summary>
    /// Both pages fill the same place below the tabs, so one has to be hidden while the other is
    /// seen.
    /// </summary>
    public PanelShop() => Children =
    [
        vaultView = new VndScrollView { insets = (0, ShopTabs.HEIGHT, 0, 0), content = vault },
        offersView = new VndScrollView { insets = (0, ShopTabs.HEIGHT, 0, 0), content = offers },
        tabs = new ShopTabs { anchorMin = new(0, 1), anchorMax = new(1, 1), pivot = new(0.5f, 1), sizeDelta = new(0, ShopTabs.HEIGHT) },
    ];

    public bool isLookingAtOffers
    {
        get => offersView.active;
        set
        {
            var opened = value ? offersView : vaultView;
            // Asked before the flags change, since afterwards the page would count as open
            // already. Setting the same value again doesn't repeat the entrance.
            if (!opened.active) opened.AppearPainted();
            (offersView.active, vaultView.active) = (value, !value);
            tabs.Select(value);
        }
    }

    /// <summary>
    /// 1 is the upper end of the vertical axis, so both pages go back to their top.
    /// </summary>
    public void ResetScrollPosition() => vaultView.scrollRect.normalizedPosition = offersView.scrollRect.normalizedPosition = new(0, 1);

    public void InitStrings()
    {
        tabs.InitStrings();
        vault.InitStrings();
        offers.InitStrings();
    }
}

/// <summary>A chest in its own light, what it may hold, and its price. All of it can be touched.</summary>
public sealed class ChestCard : GameButton
{
    readonly ChestStage stage;
    readonly ChestSpine chest;
    readonly LootHint contents;
    readonly Label textUpper;
    readonly ButtonUpgradeAnim price;

    public ChestCard(bool isWide = false)
    {
        deltaScaleOnDown = -0.04f;
        // Both layouts must fill the same five fields, because Show and SetPrice don't ask which
        // layout it is. On the wide one the light stands at 0.27, behind the chest, whose centre
        // is at 30 + 500 / 2 = 280 of 1032.
        Children = isWide
            ?
            [
                stage = new ChestStage { middle = 0.27f },
                chest = new ChestSpine { area = (30, 20, 500, 286), zoom = 1.15f },
                textUpper = new Label { area = (558, 18, 428, 60), style = Styles.Title.At(48) },
                contents = new LootHint { area = (536, 88, 472, 98) },
                price = new ButtonUpgradeAnim { area = (536, 200, 472, 118) },
            ]
            :
            [
                new Card(),
                stage = new ChestStage { area = (18, 68, 474, 340) },
                chest = new ChestSpine { area = (18, 90, 474, 208), zoom = 0.85f },
                // Before the chest, which hops up to here.
                textUpper = new Label { area = (20, 10, 470, 54), style = Styles.CardName.At(40) },
                contents = new LootHint { area = (34, 302, 442, 94) },
                price = new ButtonUpgradeAnim { area = (18, 416, 474, 96) },
            ];
        // Touches fall through to the card, so a press on the price is a press on the whole chest.
        price.blocksRaycasts = false;
    }

    public void Show(ShopPack pack, params (string sprite, string text)[] things)
    {
        chest.SetSkin(pack);
        stage.SetColor(pack);
        textUpper.text = pack.GetName();
        contents.Show(things);
        // Show puts the pack's own icon back, so priceIcon has to be set after it.
        price.iconUpType = ButtonUpgradeAnim.GetIconType(pack);
    }

    /// <summary>Of what may be paid in several ways.</summary>
    public ButtonUpgradeAnim.IconType priceIcon { set => price.iconUpType = value; }

    /// <param name="canOpen">Now, and with what the player has.</param>
    public void SetPrice(string text, bool canOpen)
    {
        price.textUp.text = text;
        // Changes the inner button and the chest's mood. The card's own interactable is left as it
        // is.
        price.gameButton.interactable = chest.isImpatient = canOpen;
    }
}
