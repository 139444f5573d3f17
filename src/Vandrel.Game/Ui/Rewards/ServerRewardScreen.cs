using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Presents of the service, presents that the game owes, and news. One at a time.</summary>
public sealed class ServerRewardScreen : PopupScreen
{
    readonly PanelServerReward panelServerReward;
    RewardData reward = new();
    NewsData? news;
    bool isAtService, isTaken;

    public ServerRewardScreen(UiManager ui) : base(ui, UiState.SERVER_REWARD)
    {
        panelServerReward = Add(new PanelServerReward(), Layer.POPUP);
        panelServerReward.gameButton.onClick = Close;
    }

    Mailbox mailbox => ui.shell.mailbox;

    public override void InitStrings() => panelServerReward.gameButton.label = LM.Get("UI_ACCEPT");

    public override bool IsDue(UiState state) =>
        sim.tutorial.IsShopTabUnlocked() && (mailbox.rewardToClaim != null || sim.rewardsToGive.Count > 0 || mailbox.PeekNextNews(sim) != null);

    public override Menu Enter(UiState state, UiState old)
    {
        isTaken = false;
        isAtService = mailbox.rewardToClaim != null;
        news = isAtService || sim.rewardsToGive.Count > 0 ? null : mailbox.PeekNextNews(sim);
        reward = mailbox.rewardToClaim ?? sim.rewardsToGive.FirstOrDefault() ?? news?.body.reward ?? new();
        Show();
        ui.AddUiSound(reward.HasReward() ? "presentArrives" : "noticeArrives");
        return Over(panelServerReward);
    }

    /// <param name="trouble">What stands in the way of taking it.</param>
    void Show(string? trouble = null)
    {
        var (hasTitle, hasDesc) = (!string.IsNullOrEmpty(reward.title), !string.IsNullOrEmpty(reward.desc));
        var title = hasTitle ? RichText.Plain(reward.title) : LM.Get(reward.HasReward() ? "PAGES_PRESENT_TITLE" : "UI_WHAT_IS_NEW");
        var desc = hasTitle || hasDesc ? RichText.Plain(reward.desc) : LM.Get("PAGES_PRESENT_BODY");
        panelServerReward.Refresh(title, trouble ?? desc, [.. reward.GetCurrencies()], [.. reward.GetSkins(sim)]);
    }

    /// <summary>Nobody closes a present: whoever leaves takes it along.</summary>
    protected override void Close()
    {
        if (isTaken) return;
        isTaken = true;
        if (!isAtService)
        {
            Take();
            return;
        }
        ui.acceptingServerReward = true;
        mailbox.Claim(sim, SaveAndWait, claimed =>
        {
            ui.acceptingServerReward = false;
            if (claimed == null)
            {
                isTaken = false;
                ui.AddUiSound("uiDefaultFailClick");
                Show(LM.Get(LKeys.PRESENT_FAILED));
                return;
            }
            reward = claimed;
            Take();
        });
    }

    /// <summary>The service may forget its present only after the game remembers it.</summary>
    void SaveAndWait()
    {
        ui.shell.TrySave();
        ui.shell.platform.preferences.FlushAndWait();
    }

    void Take()
    {
        ui.command = new UiCommandServerRewardCollect(reward, ui.IsInHubMenus() ? GetDropPosition : null, news?.dateTime);
        if (reward.HasReward()) ui.AddUiSound("presentOpens");
        base.Close();
    }

    /// <summary>From its card to the counter that appears, or to where it waits.</summary>
    DropPosition GetDropPosition(int number)
    {
        var type = reward.GetCurrencies().ElementAt(number).type;
        return ui.Get<SideCurrencies>().GetFlight(panelServerReward.GetGift(type), type);
    }
}
