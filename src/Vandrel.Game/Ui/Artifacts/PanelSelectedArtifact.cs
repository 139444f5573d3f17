using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All about the chosen mythical artifact.</summary>
public sealed class PanelSelectedArtifact : Element
{
    public const float HEIGHT = 420;

    public readonly ButtonUpgradeAnim buttonUpgrade;
    public readonly GameButton buttonFiveX;
    public readonly ButtonOnOff buttonEnableDisable;

    readonly Label textArtifactName, textArtifactLevel, artifactBonuses;
    readonly Chip maxedIcon;

    public PanelSelectedArtifact() => Add(new Card
    {
        // Unfolds from above instead of growing.
        anchorMin = new(0, 1), anchorMax = new(1, 1), pivot = new(0.5f, 1), sizeDelta = new(0, HEIGHT - 8), touchable = true,
        Children =
        [
            textArtifactName = new Label { area = (32, 18, 580, 54), style = Styles.CardName.At(42), align = Align.Left },
            textArtifactLevel = new Label { area = (624, 22, 230, 48), style = Styles.CardNumber.At(32), align = Align.Right },
            buttonEnableDisable = new ButtonOnOff { area = (884, 14, 120, 60) },
            artifactBonuses = new Label { area = (32, 82, 968, 176), style = Styles.CardBody.At(32), align = Align.Left, valign = 1,
                wrap = true, onPaper = true },
            buttonFiveX = new GameButton { area = (250, 268, 140, 126), look = "blue", label = "" },
            buttonUpgrade = new ButtonUpgradeAnim { area = (402, 268, 400, 126), iconUpType = ButtonUpgradeAnim.IconType.MYTHSTONES },
            maxedIcon = new Chip { area = (386, 296, 260, 72), color = Col.Gold, symbol = "crown/gold" },
        ],
    });

    public void SetArtifactInfo(OldArtifact artifact, Simulator sim, UpgradeSift step, int jump, double cost, bool canUpgrade)
    {
        textArtifactName.text = artifact.GetName();
        textArtifactLevel.text = artifact.GetMythicalLevelString();
        artifactBonuses.text = artifact.GetStringSelf(jump, sim);
        maxedIcon.text = LM.Get("UI_MAX");
        maxedIcon.active = artifact.IsLegendaryPlusMaxRanked();
        buttonUpgrade.active = buttonFiveX.active = !maxedIcon.active;
        buttonEnableDisable.active = artifact.CanBeDisabled();
        textArtifactLevel.area = (buttonEnableDisable.active ? 624 : 770, 22, 230, 48);
        buttonEnableDisable.isOn = artifact.IsEnabled();
        buttonFiveX.label = UpgradeStep.GetFiveXString(step);
        buttonUpgrade.textUp.text = GameMath.GetDoubleString(cost);
        buttonUpgrade.textDown.text = $"{LM.Get("UI_UPGRADE")} ({jump})";
        buttonUpgrade.openWarningPopup = buttonUpgrade.fakeDisabled = buttonUpgrade.textUpCantAffordColorChangeForced = !canUpgrade;
    }
}
