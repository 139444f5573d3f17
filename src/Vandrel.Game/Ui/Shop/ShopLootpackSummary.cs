/*
 * Shows the contents of an opened pack as a grid of cells in a popup that resizes itself to fit.
 * The constructor builds the fixed parts, InitStrings fills in the translated texts and SetPack
 * the title. Show then lays out one PanelLootItemBig per piece of loot, and each cell decides by
 * itself which picture and text it needs.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Everything that was in the chest, side by side.</summary>
public sealed class ShopLootpackSummary : Popup
{
    const int COLUMNS = 4;
    /// <summary>
    /// PITCH is the distance from one cell's start to the next and CELL the width, so 12 units stay
    /// free between columns. A full row takes 4 * 238 - 12 = 940 of the 1020.
    /// </summary>
    const float WIDTH = 1020, CELL = 226, PITCH_X = 238, PITCH_Y = 306, TOP = 92, HINT = 78, BOTTOM = 186;

    public readonly GameButton buttonDone;
    readonly Element items, hintParent;
    readonly Label hintLabel;
    readonly List<PanelLootItemBig> panelLootItemsBig = [];

    public ShopLootpackSummary() : base((30, 400, WIDTH, 1000), 660, Tone.Gold)
    {
        buttonCloseBg.Add(new Sunbeams());
        popupRect.Add(items = new Element { anchorMin = new(0, 1), pivot = new(0.5f, 1) });
        popupRect.Add(hintParent = new Element
        {
            anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(-80, 64), anchoredPosition = new(0, BOTTOM + 24),
            Children = [new Well(), hintLabel = new Label { insets = (24, 0, 24, 0), style = Styles.PanelBody.At(32) }],
        });
        popupRect.Add(buttonDone = new GameButton { anchor = new(0.5f, 0), sizeDelta = new(420, 130), anchoredPosition = new(0, 98), look = "green" });
    }

    public void InitStrings()
    {
        buttonDone.label = LM.Get("UI_OKAY");
        hintLabel.text = LM.Get("UI_GEAR_GLOBAL_HINT");
    }

    public void SetPack(ShopPack shopPack) => textHeader.text = shopPack.GetName();

    public void Show(IReadOnlyList<Loot> loot, bool hasHint)
    {
        hintParent.active = hasHint;
        // The loop below reads panelLootItemsBig[i] for every piece of loot, so the list has to be
        // filled up to loot.Count first.
        UiUtility.FillUiElementList(static () => new PanelLootItemBig(), items, loot.Count, panelLootItemsBig);
        // Rounds up: 6 pieces give (6 + 3) / 4 = 2 rows, and none give 0.
        var rows = (loot.Count + COLUMNS - 1) / COLUMNS;
        for (var i = 0; i < loot.Count; i++)
        {
            var (row, column) = (i / COLUMNS, i % COLUMNS);
            // The last row stands in the middle.
            var inRow = Math.Min(COLUMNS, loot.Count - row * COLUMNS);
            var cell = panelLootItemsBig[i];
            // With 6 pieces the second row holds 2, so it starts at 510 - (2 * 238 - 12) / 2 =
            // 278, while a full row starts at 40.
            cell.area = (WIDTH / 2 - (inRow * PITCH_X - (PITCH_X - CELL)) / 2 + column * PITCH_X, TOP + row * PITCH_Y, CELL, PITCH_Y - 16);
            cell.Show(loot[i]);
            // A cell kept from an earlier Show may still be growing, and that tween would fight
            // the new one over the scale.
            Tweens.Kill(cell);
            cell.SetScale(0);
            cell.ScaleTo(1, 0.3f).SetEase(Ease.OutBack).SetDelay(0.15f + i * Motion.CardStagger);
        }
        // Two rows with a hint make 92 + 612 + 78 + 186 = 968. The next line puts the top at 960 -
        // 484 = 476, so the popup stays centred on 960 whatever its height.
        var height = TOP + rows * PITCH_Y + (hasHint ? HINT : 0) + BOTTOM;
        popupRect.area = (30, 960 - height / 2, WIDTH, height);
    }

    sealed class PanelLootItemBig : Element
    {
        readonly LootPicture icon;
        readonly TrinketUi trinketUi;
        readonly Portrait heroPortrait;
        readonly Label textLootAmount;

        public PanelLootItemBig() => Children =
        [
            icon = new LootPicture { area = (13, 0, 200, 200) },
            trinketUi = new TrinketUi { area = (3, -10, 220, 220) },
            heroPortrait = new Portrait { area = (138, 124, 88, 88) },
            textLootAmount = new Label { area = (2, 214, CELL - 4, 76), style = Styles.Label.At(30), wrap = true },
        ];

        public void Show(Loot loot)
        {
            icon.Show(loot.sprite, loot.color);
            (icon.active, trinketUi.active) = (loot.trinket == null, loot.trinket != null);
            if (loot.trinket != null) trinketUi.Init(loot.trinket);
            heroPortrait.active = loot.gear != null;
            // Without gear the old figure stays in place, but the line above has hidden it.
            if (loot.gear is { } gear) (heroPortrait.figure, heroPortrait.color) = (HeroPortrait.GetFigure(gear.data.belongsTo.id), loot.color);
            textLootAmount.text = loot.currency != null ? "+" + GameMath.GetDoubleString(loot.amount) : loot.title;
            // The player had a better one: under its picture stands what he got instead.
            if (loot is { gear: not null, currency: { } paid }) textLootAmount.text = $"{{i:{UiData.currencySprites[(int)paid]}}} {textLootAmount.text}";
        }
    }
}
