using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The shelves of the shop, one section below the other.</summary>
public sealed class PanelShop : Element
{
    const float HEIGHT = 1550, TRINKETS = 452, OFFERS = 646;

    public readonly ChestCard[] shopLootPacks;
    public readonly MineCard panelMineToken, panelMineScrap;
    public readonly PanelMerchantItem[] adventureFlashOfferPacks = [.. Enumerable.Range(0, FlashOfferBundle.NUM_OFFERS).Select(static _ => new PanelMerchantItem())];
    public readonly ChestCard panelTrinket;
    public readonly NotificationBadge trinketStockNotification;
    readonly Element parentTrinketPack;
    readonly Ribbon textTitle0, textTitleTrinkets, textTitleMines, flashOfferHeader;
    readonly Element parentFlashOffers;
    readonly Label flashOfferEndsIn;

    public PanelShop()
    {
        sizeDelta = new(0, HEIGHT);
        Children =
        [
            textTitle0 = new Ribbon { area = (300, 10, 480, 78) },
            .. shopLootPacks = [new ChestCard(isWide: true) { area = (24, 106, 1032, 340) }, new ChestCard { area = (24, 458, 510, 526) }, new ChestCard { area = (546, 458, 510, 526) }],
            textTitleMines = new Ribbon { area = (300, 1002, 480, 78) },
            panelMineScrap = new MineCard { area = (24, 1098, 510, 440) },
            panelMineToken = new MineCard { area = (546, 1098, 510, 440) },
            parentTrinketPack = new Element
            {
                area = (24, HEIGHT + 10, 1032, TRINKETS - 22),
                Children =
                [
                    textTitleTrinkets = new Ribbon { area = (276, 0, 480, 78) },
                    panelTrinket = new ChestCard(isWide: true) { area = (0, 96, 1032, 330) },
                    trinketStockNotification = new NotificationBadge { area = (986, 84, 56, 56) },
                ],
            },
            parentFlashOffers = new Element
            {
                area = (24, HEIGHT + 10, 1032, OFFERS - 22), active = false,
                Children = [flashOfferHeader = new Ribbon { area = (276, 0, 480, 78) }, flashOfferEndsIn = new Label { area = (216, 92, 600, 40), style = Styles.PanelBody.At(30) }, .. adventureFlashOfferPacks],
            },
        ];
    }

    public void InitStrings()
    {
        textTitle0.text = LM.Get("UI_SHOP_CHESTS");
        textTitleMines.text = LM.Get("UI_MINES");
        textTitleTrinkets.text = LM.Get("UI_TAB_TRINKETS");
        flashOfferHeader.text = LM.Get("SHOP_FLASH_OFFER");
    }

    /// <summary>Nobody needs a box without a place for what is inside.</summary>
    public bool hasTrinkets { set => parentTrinketPack.active = value; }

    /// <summary>Side by side in the middle.</summary>
    public void SetFlashOffers(IReadOnlyList<PanelMerchantItem.View> views, string endsIn)
    {
        parentFlashOffers.active = views.Count > 0;
        var top = HEIGHT + (parentTrinketPack.active ? TRINKETS : 0);
        parentFlashOffers.area = (24, top + 10, 1032, OFFERS - 22);
        SetSize(1, top + (parentFlashOffers.active ? OFFERS : 0));
        flashOfferEndsIn.text = endsIn;
        for (var i = 0; i < adventureFlashOfferPacks.Length; i++)
        {
            var card = adventureFlashOfferPacks[i];
            card.active = i < views.Count;
            if (!card.active) continue;
            card.area = (522 - views.Count * 174 + i * 348, 144, 336, 478);
            card.Show(views[i]);
            if (!views[i].isFree) card.buttonUpgradeAnim.iconUpType = ButtonUpgradeAnim.IconType.CREDITS;
        }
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
        deltaScaleOnDown = -.04f;
        Children = isWide
            ?
            [
                stage = new ChestStage { middle = .27f },
                chest = new ChestSpine { area = (30, 20, 500, 286), zoom = 1.15f },
                textUpper = new Label { area = (536, 18, 472, 60), style = Styles.Title.At(48) },
                contents = new LootHint { area = (536, 88, 472, 98) },
                price = new ButtonUpgradeAnim { area = (536, 200, 472, 118) },
            ]
            :
            [
                new Card(),
                textUpper = new Label { area = (20, 10, 470, 54), style = Styles.CardName.At(40) },
                stage = new ChestStage { area = (18, 68, 474, 340) },
                chest = new ChestSpine { area = (18, 90, 474, 208), zoom = .85f },
                contents = new LootHint { area = (34, 302, 442, 94) },
                price = new ButtonUpgradeAnim { area = (18, 416, 474, 96) },
            ];
        price.blocksRaycasts = false;
    }

    public void Show(ShopPack pack, params (string sprite, string text)[] things)
    {
        chest.SetSkin(pack);
        stage.SetColor(pack);
        textUpper.text = pack.GetName();
        contents.Show(things);
        price.iconUpType = pack.cost > 0 ? ButtonUpgradeAnim.GetIconTypeFromCurrency(pack.currency) : ButtonUpgradeAnim.IconType.NONE;
    }

    /// <summary>Of what may be paid in several ways.</summary>
    public ButtonUpgradeAnim.IconType priceIcon { set => price.iconUpType = value; }

    /// <param name="canOpen">Now, and with what the player has.</param>
    public void SetPrice(string text, bool canOpen)
    {
        price.textUp.text = text;
        price.gameButton.interactable = chest.isImpatient = canOpen;
    }
}
