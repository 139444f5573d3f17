using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Lists of effects: what the player's artifacts give together, what else could come out of the cauldron, and what a milestone brought.</summary>
public sealed class ArtifactEffectsScreen : PopupScreen
{
    /// <summary>From so much of the most on, an old effect counts as complete.</summary>
    const double NEARLY_ALL = 0.995;

    readonly PanelArtifactEffects panel;

    public ArtifactEffectsScreen(UiManager ui)
        : base(ui, UiState.ARTIFACTS_INFO, UiState.POSSIBLE_ARTIFACT_EFFECTS_POPUP, UiState.NEW_TAL_MILESTONE_REACHED_POPUP)
    {
        panel = Add(new PanelArtifactEffects(), Layer.WARNING);
        panel.onClose = panel.buttonOk.onClick = Close;
    }

    ArtifactsManager manager => sim.artifactsManager;
    UniversalTotalBonus bonus => sim.universalTotalBonus;

    public override void InitStrings() => panel.buttonOk.label = LM.Get("UI_OKAY");

    public override Menu Enter(UiState state, UiState old)
    {
        switch (state)
        {
            case UiState.ARTIFACTS_INFO when OldArtifactsConverter.DoesPlayerNeedsConversion(sim):
                panel.Show("UI_OLD_ARTIFACTS_HEADER", LM.Get("UI_OLD_ARTIFACTS_DESC"), ListOld());
                break;
            case UiState.ARTIFACTS_INFO:
                panel.Show("UI_ARTIFACTS_INFO_HEADER", LM.GetFormat("UI_ARTIFACTS_QP_PER_ARTIFACT", manager.TotalArtifactsLevel, manager.GetMaxLevelCap()),
                    ListAll());
                break;
            case UiState.POSSIBLE_ARTIFACT_EFFECTS_POPUP:
                panel.Show("POSSIBLE_EFFECTS_HEADER", LM.Get("POSSIBLE_EFFECTS_DESC"), manager.GetCopyCountsOfAllUniqueEffects()
                    .Select(id => Describe(id, "")));
                break;
            default:
                manager.UpdateCurrentTotalArtifactsLevelMilestone();
                panel.Show("UI_TAL_MILESTONE_REACHED_POPUP_HEADER",
                    $"{LM.Get("UI_TOTAL_ARTIFACT_LEVEL_FORMAT", manager.GetTotalArtifactsLevelOfCurrentMilestone())}\n{LM.Get("UI_TAL_MILESTONE_DESCRIPTION")}",
                    manager.GetEffectUnlocksInfoForCurrentTotalLevelMilestone()
                        .SelectMany(effect => Enumerable.Repeat(Describe(effect.id, ""), effect.copies)), isNews: true);
                break;
        }
        return Over(panel);
    }

    EffectLine Describe(int id, string count) =>
        new(EffectsDatabase.Unique[id].Effect.GetDescription(), EffectsDatabase.Unique[id].Effect.GetSignedValue(1, bonus)) { count = count };

    IEnumerable<EffectLine> ListAll()
    {
        yield return new(LM.Get("UI_COMMON_EFFECTS"), "") { isHeader = true };
        foreach (var id in EffectIds.Common)
            yield return new(EffectsDatabase.Common[id].GetDescription(), "+" + GameMath.GetPercentString(manager.GetCommonEffectTotalValue(id, bonus), false));

        yield return new(LM.Get("UI_UNIQUE_STATS"), $"{manager.ownedUniqueEffectStock}/{manager.totalUniqueEffectStock}") { isHeader = true };
        foreach (var (id, most) in manager.GetInfoOfAllUniqueEffectsAvailableAtCurrentTotalLevelMilestone())
        {
            var copies = manager.GetCurrentCopiesOfUniqueEffect(id);
            yield return new(EffectsDatabase.Unique[id].Effect.GetDescription(), copies == 0 ? "-"
                : EffectsDatabase.Unique[id].Effect.GetSignedValueUsingPercentage(copies, bonus)) { count = $"{copies}/{most}", isMaxed = copies == most };
        }
        if (manager.GetEffectUnlocksInfoForNextTotalLevelMilestone() is { } next)
        {
            yield return new(LM.Get("UI_NEXT_EFFECTS"), LM.Get("UI_TOTAL_ARTIFACT_LEVEL_FORMAT", manager.GetTotalArtifactsLevelOfNextMilestone()))
            {
                isHeader = true,
            };
            foreach (var (id, copies) in next) yield return Describe(id, $"+{copies}") with { isFaint = true };
        }
        if (manager.MythicalArtifacts.Count == 0) yield break;
        yield return new(LM.Get("UI_MYTHICAL_EFFECTS"), "") { isHeader = true };
        foreach (var artifact in manager.MythicalArtifacts)
            yield return new(artifact.GetName(), artifact.GetMythicalLevelStringSimple()) { isMaxed = artifact.IsLegendaryPlusMaxRanked() };
    }

    /// <summary>Each of those from the first versions, and what they gave together.</summary>
    IEnumerable<EffectLine> ListOld()
    {
        OldArtifact[] old = [.. manager.OldArtifacts.Where(static artifact => !artifact.IsLegendaryPlus())
            .OrderByDescending(static artifact => artifact.GetQuality())];
        foreach (var artifact in old)
        {
            yield return new(artifact.GetName(), GameMath.GetDoubleString(artifact.GetQuality())) { isHeader = true,
                stone = (ArtifactLook.GetEffectTypeSprite(artifact.GetCategoryType()), (int)artifact.GetLevel()) };
            foreach (var effect in artifact.effects)
                if (effect.kind is { } kind) yield return new(kind.GetString(), kind.GetAmountString(artifact.GetValue(effect, bonus)));
        }
        yield return new(LM.Get("UI_OLD_ARTIFACTS_TOGETHER"), "") { isHeader = true };
        foreach (var kind in OldArtifactKind.all)
        {
            var total = old.SelectMany(static artifact => artifact.effects).Where(effect => effect.kind == kind).Sum(static effect => effect.amount);
            if (total > 0)
                yield return new(kind.GetString(), kind.GetAmountString(total)) { isMaxed = kind.IsLimited && total >= kind.amountAllowed * NEARLY_ALL };
        }
    }
}

/// <param name="value">At the right edge.</param>
sealed record EffectLine(string text, string value)
{
    /// <summary>Copies, before the text.</summary>
    public string count { get; init; } = "";
    public bool isHeader { get; init; }

    /// <summary>Before a header: the artifact that it is about.</summary>
    public (string icon, int level)? stone { get; init; }
    public bool isMaxed { get; init; }

    /// <summary>Still to come.</summary>
    public bool isFaint { get; init; }
}

sealed class PanelArtifactEffects : Popup
{
    const float WIDTH = 940, ROW = 62, HEADER = 84, LEAST = 120, MOST = 900, PICTURE = 400;

    public readonly GameButton buttonOk;
    readonly Tableau picture;
    readonly Label description;
    readonly Well well;
    readonly ScrollView list;

    public PanelArtifactEffects() : base((30, 300, 1020, 1300), 760)
    {
        popupRect.Add(picture = new Tableau
        {
            area = (30, 64, 960, PICTURE), place = "background-0",
            items =
            [
                new Tableau.Light(130, 200, 290, Col.Gold), new Tableau.Actor("guides/alchemist", -250, 46, "animation_artifact_idle"),
                new Tableau.Thing("art_24", 0, 122, 150, -14), new Tableau.Thing("art_08", 150, 210, 190, 6), new Tableau.Thing("art_07", 310, 128, 150, 16),
            ],
        });
        popupRect.Add(description = new Label { style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(well = new Well { Children = [list = new ScrollView { insets = (10, 10, 10, 10) }] });
        popupRect.Add(buttonOk = new GameButton { look = "green" });
    }

    /// <summary>The popup is as high as its list, as long as that fits.</summary>
    /// <param name="isNews">Worth a picture.</param>
    public void Show(string headerKey, string text, IEnumerable<EffectLine> lines, bool isNews = false)
    {
        textHeader.text = LM.Get(headerKey);
        description.text = text;
        var (y, content) = (0f, new Element());
        foreach (var (i, line) in lines.Index())
        {
            var height = line.isHeader ? HEADER : ROW;
            content.Add(new Row(line, i % 2 == 0) { area = (0, y, WIDTH, height) });
            y += height;
        }
        list.content = content;
        content.SetSize(1, y);
        list.normalizedPosition = new(0, 1);
        picture.active = isNews;
        var (top, shown) = (isNews ? PICTURE : 0, Math.Clamp(y + 20, LEAST, MOST));
        popupRect.area = (30, 960 - (top + shown + 370) / 2, 1020, top + shown + 370);
        description.area = (50, top + 74, 920, 104);
        well.area = (30, top + 190, 960, shown);
        buttonOk.area = (310, top + 210 + shown, 400, 126);
    }

    sealed class Row(EffectLine line, bool isEven) : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (line.isHeader)
            {
                var indent = 20;
                if (line.stone is { } shown)
                {
                    indent = 100;
                    var stone = new ArtifactStone { sizeDelta = new(68, 68) };
                    stone.Show(shown.icon, shown.level);
                    stone.Paint(canvas, Paints.Around(box.Left + 50, box.MidY + 8, 68));
                }
                canvas.Fit(line.text, new SKRect(box.Left + indent, box.Top + 16, box.Right - 360, box.Bottom), Styles.Heading.At(38), Align.Left);
                canvas.Fit(line.value, new SKRect(box.Right - 340, box.Top + 16, box.Right - 20, box.Bottom), Styles.Number.At(32), Align.Right);
                return;
            }
            if (isEven) canvas.Round(box.In(0, 2), 12, Col.PanelEdge.Fade(0.22f));
            var (alpha, style) = (line.isFaint ? 0.55f : 1, Styles.PanelBody.At(32));
            if (line.isMaxed) style = style.With(Col.Gold.Light(0.3f));
            var left = box.Left + 20;
            if (line.count != "")
            {
                canvas.Fit(line.count, Paints.Box(left, box.Top, 70, box.Height), Styles.Number.At(28), Align.Left, alpha);
                left += 84;
            }
            canvas.Fit(line.text, new SKRect(left, box.Top, box.Right - 210, box.Bottom), style, Align.Left, alpha);
            canvas.Fit(line.value, new SKRect(box.Right - 200, box.Top, box.Right - 20, box.Bottom),
                Styles.Number.At(32).With(line.isMaxed ? Col.Gold.Light(0.3f) : new(0x8B, 0xEA, 0x74)), Align.Right, alpha);
        }
    }
}

/// <summary>No special effect is left for now.</summary>
public sealed class CanNotEvolveArtifactPopup : PopupScreen
{
    readonly PanelCurrencyWarning panel;

    public CanNotEvolveArtifactPopup(UiManager ui) : base(ui, UiState.CAN_NOT_EVOLVE_ARTIFACT_POPUP)
    {
        panel = Add(new PanelCurrencyWarning(), Layer.WARNING);
        panel.buttonOk.look = "green";
        panel.buttonOk.onClick = panel.buttonCloseBg.onClick = Close;
    }

    public override Menu Enter(UiState state, UiState old)
    {
        var manager = sim.artifactsManager;
        panel.Show(LM.Get("UI_CAN_NOT_EVOLVE_HEADER"), manager.HasRechedTotalArtifactLevelMaxMilestone() ? LM.Get("UI_CAN_NOT_EVOLVE_BOT_MESSAGE_MAX")
            : LM.Get("UI_CAN_NOT_EVOLVE_TOP_MESSAGE")
                + $"\n{VM.csart(LM.Get("UI_CAN_NOT_EVOLVE_MID_MESSAGE", manager.GetTotalArtifactsLevelOfNextMilestone()))}"
                + $"\n{LM.Get("UI_CAN_NOT_EVOLVE_BOT_MESSAGE")}", "hourglass/hourglass", isCart: false);
        panel.buttonOk.label = LM.Get("UI_OKAY");
        return Over(panel);
    }
}
