/*
 * Invites the player to a network's page and later hands out gems for the visit. Open shows the
 * invitation for a chosen network; following it opens the link, whose callback marks the reward as
 * pending. OnLeft then notes that the game lost the player's attention, and IsDue, after a short
 * pause, picks a network with a pending reward and lets the thanks appear. Both ways in set
 * selectedSocialNetwork and givesReward, which Enter, Back and the buttons rely on.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Invites the player to the makers' page on a network, and says thank you to whoever comes back. Networks without an address don't exist.</summary>
public sealed class SocialRewardScreen : PopupScreen
{
    /// <summary>
    /// Used for both texts and for the command that pays out, so that promise and payment agree.
    /// </summary>
    const double GemsRewardAmount = 50;

    /// <summary>Seconds until the thanks come: somebody who returns looks at the fight first.</summary>
    const double PAUSE = 2;

    public readonly GameButton buttonFollow = new() { look = "green" }, buttonCancel = new() { look = "blue" }, buttonCollect = new() { look = "green" };
    readonly Messenger panelInvitation, panelThanks;
    SocialRewards.Network selectedSocialNetwork;
    bool givesReward;

    /// <summary>The game was left for the browser. A reward that is pending from an earlier day can be had at once.</summary>
    bool socialNetworkOpened = true;
    /// <summary>
    /// Real time at which IsDue first found a reward to give; null while there is none or the
    /// browser has yet to take over.
    /// </summary>
    double? pendingSince;

    public SocialRewardScreen(UiManager ui) : base(ui, UiState.SOCIAL_REWARD_POPUP)
    {
        // The panels get their words in Enter, because these depend on the network and its status;
        // InitStrings sets only the two labels that stay the same.
        panelInvitation = Add(new Messenger("", "", new Tableau
        {
            place = "background-9", items = [new Tableau.Actor("guides/hedge", -180, 46, "talk_1"), new Tableau.Thing("speech/green", 20, 270, 150, -6),
                new Tableau.Thing("heart/heart", 180, 170, 150, 8)],
        }, [buttonCancel, buttonFollow]), Layer.POPUP);
        panelThanks = Add(new Messenger("", "", new Tableau
        {
            place = "background-9", items = [new Tableau.Light(110, 190, 230, Col.Gold), new Tableau.Actor("guides/hedge", -160, 46, "greet_1"),
                new Tableau.Thing("gem/gem", 110, 190, 210)],
        }, [buttonCollect]), Layer.POPUP);
        buttonCancel.onClick = Close;
        buttonFollow.onClick = OnClickSocialRewardFollow;
        buttonCollect.onClick = OnClickSocialRewardCollect;
    }

    public override void InitStrings() => (buttonCancel.label, buttonCollect.label) = (LM.Get("UI_CANCEL"), LM.Get("UI_COLLECT"));

    public static bool HasPage(UiManager ui, SocialRewards.Network network) => ui.shell.playfab.links.ContainsKey(GetPlace(network));

    /// <summary>
    /// A network added to the enum needs a case here, or HasPage and the follow button throw for
    /// it.
    /// </summary>
    static OutsidePlace GetPlace(SocialRewards.Network network) => network switch
    {
        SocialRewards.Network.Facebook => OutsidePlace.Facebook,
        SocialRewards.Network.Twitter => OutsidePlace.Twitter,
        SocialRewards.Network.Instagram => OutsidePlace.Instagram,
        _ => throw new NotImplementedException($"{network} is no network."),
    };

    /// <summary>
    /// Facebook becomes FACEBOOK_NAME. The invariant culture matters: under Turkish rules the i in
    /// Twitter would turn into a dotted capital and miss the key.
    /// </summary>
    public static string GetSocialNetworkName(SocialRewards.Network network) => LM.Get(network.ToString().ToUpperInvariant() + "_NAME");

    /// <summary>
    /// Looked up anew at each use, so it follows selectedSocialNetwork; changes made through it
    /// land in the simulation's own entry.
    /// </summary>
    SocialRewards.Status status => sim.socialRewardsStatus[selectedSocialNetwork];

    /// <summary>For the network's card in the shop.</summary>
    public void Open(SocialRewards.Network network)
    {
        (selectedSocialNetwork, givesReward) = (network, false);
        ui.AddUiSound("uiTabSwitch");
        ui.Push(UiState.SOCIAL_REWARD_POPUP);
    }

    public override bool IsDue(UiState state)
    {
        if (!socialNetworkOpened || !sim.socialRewardsStatus.Any(static entry => entry.Value is { pendingReward: true, rewardGiven: false }))
        {
            pendingSince = null;
            return false;
        }
        // The first call that finds a reward starts the clock and returns false: noticed at 10.0,
        // it is due from 12.0. If the condition fails in between, the clock is reset and the pause
        // starts over.
        if (ui.realTime - (pendingSince ??= ui.realTime) < PAUSE) return false;
        (selectedSocialNetwork, givesReward) = (sim.socialRewardsStatus.First(static entry => entry.Value is { pendingReward: true, rewardGiven: false }).Key,
            true);
        return true;
    }

    public override Menu Enter(UiState state, UiState old)
    {
        var name = GetSocialNetworkName(selectedSocialNetwork);
        var title = status.rewardGiven ? name : LM.Get("SOCIAL_REWARD_OFFER_TITLE", name);
        if (givesReward)
        {
            panelThanks.SetText(title, $"{LM.Get("SOCIAL_REWARD_OFFER_THANKS")}\n{GameMath.GetDoubleString(GemsRewardAmount)} {{i:gem/gem}}");
            return Over(panelThanks);
        }
        // Once the reward was given, the invitation speaks of news and names no gems, since
        // another visit earns none.
        panelInvitation.SetText(title, status.rewardGiven ? LM.Get("SOCIAL_REWARD_WHATS_NEW_DESC") : LM.GetFormat("SOCIAL_REWARD_OFFER_TEXT", name,
            GemsRewardAmount));
        buttonFollow.label = LM.Get(status.rewardGiven ? "SOCIAL_REWARD_VISIT" : "UI_OKAY");
        return Over(panelInvitation);
    }

    /// <summary>Thanks aren't refused: whoever leaves takes them along.</summary>
    public override void Back(UiState state)
    {
        if (givesReward) OnClickSocialRewardCollect();
        else Close();
    }

    void OnClickSocialRewardFollow()
    {
        Close();
        ui.OpenLink(ui.shell.playfab.links.GetValueOrDefault(GetPlace(selectedSocialNetwork)), () =>
        {
            // Sets the flag while the reward is still to be given and leaves it as it is
            // afterwards, so a second visit doesn't make it pending again.
            status.pendingReward |= !status.rewardGiven;
            // Holds the thanks back until OnLeft reports that the game was really left; otherwise
            // they could come up before the browser does.
            socialNetworkOpened = false;
            sim.RequestSoftSave();
        });
    }

    /// <summary>Another program has the player's attention.</summary>
    public void OnLeft() => socialNetworkOpened = true;

    void OnClickSocialRewardCollect()
    {
        // The flight of gems starts at the button and is made only in the hub's menus; elsewhere
        // the command gets null for it.
        ui.command = new UiCommandSocialRewardCollect(selectedSocialNetwork, GemsRewardAmount, ui.IsInHubMenus()
            ? ui.Get<SideCurrencies>().GetFlight(buttonCollect, CurrencyType.GEM) : null);
        ui.AddUiSound("uiPurchaseGemPack");
        Close();
    }
}
