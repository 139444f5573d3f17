/*
 * Presents a gift of currencies and hero skins, or a plain message if it holds neither. The
 * constructor builds the lasting parts, and Refresh must run before the popup is seen, because it
 * sets the texts, the button's place and the popup's height. Refresh works from top to bottom with
 * a running y, rebuilding the cards and outfits below the text, and Pop lets them appear one after
 * another. GetGift then hands out the card of a currency, which exists only if the last Refresh
 * listed that currency.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Something arrived that nobody had to fight for. The guide carried it here himself.</summary>
public sealed class PanelServerReward : Popup
{
    const int MAX_CURRENCY_REWARDS_PER_ROW = 3;
    /// <summary>
    /// Three cells and two gaps make 840, which leaves 30 on both sides of the 900 wide popup. LAND
    /// is the delay before the first gift pops up, POP how long the growing takes.
    /// </summary>
    const float CELL = 272, HEIGHT = 206, GAP = 12, LAND = 0.15f, POP = 0.25f;

    static readonly Tableau.Item[] guide =
    [
        new Tableau.Light(0, 270, 250, Col.Gold), new Tableau.Actor("heroes/horatio", -246, 44, "passive_1", 0.84f),
        new Tableau.Actor("guides/hedge", 0, 26, "conduct_1", 0.84f, from: 0.5f, still: true),
    ];
    static readonly Tableau.Item[] crier =
    [
        new Tableau.Actor("guides/hedge", -90, 36, "talk_1", 0.96f), new Tableau.Thing("scroll/scroll", 120, 190, 170, 8),
        new Tableau.Actor("effects/curly", 290, 60, zoom: 0.7f, flip: true),
    ];

    public readonly GameButton gameButton;
    readonly Tableau picture;
    readonly Picture gift;
    readonly Label text;
    /// <summary>
    /// Filled by Refresh. If a currency is listed twice, both cards are shown but the later one is
    /// kept here.
    /// </summary>
    readonly Dictionary<CurrencyType, Element> gifts = [];
    /// <summary>
    /// Starts as an empty element, so the first Refresh can destroy it like any later one.
    /// </summary>
    Element rewards = new();

    public PanelServerReward() : base((90, 0, 900, 100), 620, Tone.Gold)
    {
        popupRect.Add(picture = new Tableau { area = (30, 64, 840, 420) });
        popupRect.Add(gift = new Picture { area = (369, 80, 180, 180), sprite = "gift/gifttoken", rotation = 5 });
        popupRect.Add(text = new Label { style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(rewards);
        popupRect.Add(gameButton = new GameButton { look = "green" });
    }

    /// <param name="skins">Of heroes, in their new clothes.</param>
    public void Refresh(string title, string desc, IReadOnlyList<(CurrencyType type, double amount)> currencies, IReadOnlyList<SkinData> skins)
    {
        textHeader.text = title;
        text.text = desc;
        var isMessage = currencies.Count + skins.Count == 0;
        picture.items = isMessage ? crier : guide;
        gift.active = !isMessage;
        // A message gets the full height even if its text is empty. A gift without a description
        // gives up the space, and its cards move up by 76.
        var says = isMessage ? 330 : desc == "" ? 0 : 76;
        text.area = (60, 496, 780, says);
        rewards.Destroy();
        // A container without height at the popup's origin, so its children can use the popup's
        // own coordinates.
        popupRect.Add(rewards = new Element { area = (0, 0, 900, 0) });
        gifts.Clear();
        var y = 508f + says;
        var delay = LAND;
        foreach (var row in currencies.Chunk(MAX_CURRENCY_REWARDS_PER_ROW))
        {
            foreach (var (i, (type, amount)) in row.Index())
            {
                // Centres the row around 450, whatever its length. One card starts at 314, two at
                // 172 and 456, three at 30, 314 and 598.
                var card = new Element
                {
                    area = (450 + (i - row.Length / 2f) * (CELL + GAP) + GAP / 2, y, CELL, HEIGHT),
                    Children =
                    [
                        new Card(), new Picture { area = (76, 16, 120, 120), sprite = UiData.currencySprites[(int)type] },
                        new Label { area = (10, 138, CELL - 20, 50), style = Styles.CardName.At(40), text = GameMath.GetDoubleString(amount) },
                    ],
                };
                rewards.Add(gifts[type] = card);
                // The delay runs on across rows, so a second row continues the sequence instead of
                // starting with the first.
                Pop(card, delay += Motion.CardStagger);
            }
            y += HEIGHT + GAP;
        }
        if (skins.Count > 0)
        {
            // The figures rise 70 above their frame, so it starts 86 lower to keep them off the
            // cards. With its height of 214 that makes 300, and 20 more are left below.
            var outfits = new Outfits(skins) { area = (30, y + 86, 840, 214) };
            rewards.Add(outfits);
            Pop(outfits, delay + 2 * Motion.CardStagger);
            y += 320;
        }
        gameButton.area = (210, y + 14, 480, 132);
        y += 182;
        // By now y is the whole height, and the popup is centred on 960. One row with a
        // description gives 508 + 76 + 218 + 182 = 984, so its top lies at 468.
        popupRect.area = (90, 960 - y / 2, 900, y);
        Pop(gift, LAND);
    }

    static void Pop(Element e, float delay)
    {
        // The gift picture outlives a Refresh and may still be growing from the last one.
        Tweens.Kill(e);
        e.SetScale(0);
        e.ScaleTo(1, POP).SetEase(Ease.OutBack).SetDelay(delay);
    }

    /// <summary>From where a currency sets out.</summary>
    public Element GetGift(CurrencyType type) => gifts[type];

    /// <summary>They step out of the frame, because that is what new clothes are for.</summary>
    sealed class Outfits : Element
    {
        const int MOST = 4;

        public Outfits(IReadOnlyList<SkinData> skins)
        {
            var isAlone = skins.Count == 1;
            // Up to four figures stand 200 apart around the middle at 420: two start at 190 and
            // 390. Further skins aren't shown. A single one stands at the left, to make room for
            // its name.
            foreach (var (i, skin) in skins.Take(MOST).Index())
                Add(new SkeletonGraphic
                {
                    area = (isAlone ? 60 : 420 + (i - Math.Min(skins.Count, MOST) / 2f) * 200 - 30, -70, 260, 272),
                    art = Graphics.current.Character(HeroPortrait.GetFigure(skin.belongsTo.id)),
                    skinIndex = skin.index, zoom = 0.72f,
                });
            if (!isAlone) return;
            Add(new Label { area = (340, 44, 470, 50), style = Styles.Label.At(30).With(Col.Gold), align = Align.Left, text = LM.Get("PAGES_PRESENT_OUTFIT") });
            Add(new Label { area = (340, 92, 470, 72), style = Styles.Title.At(50), align = Align.Left, text = skins[0].GetName() });
        }

        protected override void Init()
        {
            foreach (var figure in Children.OfType<SkeletonGraphic>()) figure.SetAnimation("idle_1", true);
        }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 24, Col.Ink);
            canvas.Round(box.In(5), 20, Col.Purple.Light(0.15f), Col.Purple.Shade().Shade());
            canvas.Save();
            canvas.ClipRound(box.In(5), 20);
            // The rays start behind a single figure: 60 plus half of its 260 is 190. The clip
            // holds them inside the frame, while the figures are children and may rise above it.
            canvas.Rays(box.Left + 190, box.MidY, 420, Col.White, 16);
            canvas.Restore();
            canvas.RoundLine(box.In(7), 18, Col.White.Fade(0.35f), 3);
        }
    }
}
