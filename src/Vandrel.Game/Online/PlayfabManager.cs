using System.Text;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

public enum LoginState { START, WAIT_SERVER_RESP, COMPLETED_FAIL, COMPLETED_SUCCESS_CUSTOM, COMPLETED_SUCCESS_VIA_STORE }

/// <summary>The game's side of the service. Nothing in the game waits for it: what can't be had now is asked for again later.</summary>
/// <param name="customId">Opens this installation's account, and is told to nobody else.</param>
public sealed partial class PlayfabManager(IBackend backend, Preferences preferences, string customId)
{
    /// <summary>Where the player's public id stands for the next start.</summary>
    public const string PLAYER_ID = "CurrentPlayfabId";

    public LoginState loginState { get; private set; }

    /// <summary>The next frame shall ask for title data, the player's data and news.</summary>
    public bool checkForPlayfabData { get; set; }

    Account? account;

    /// <summary>The game that is being played.</summary>
    public Simulator? sim
    {
        get;
        set
        {
            field = value;
            TellAccount();
        }
    }

    public static string CreateCustomId() => Guid.NewGuid().ToString("N");

    public bool HaveLoggedIn() => loginState is LoginState.COMPLETED_SUCCESS_CUSTOM or LoginState.COMPLETED_SUCCESS_VIA_STORE;

    /// <param name="onEnd">Runs however the login ended.</param>
    public void Login(Action? onEnd = null) => backend.Login(customId, answer =>
    {
        loginState = answer.isSuccess ? LoginState.COMPLETED_SUCCESS_CUSTOM : LoginState.COMPLETED_FAIL;
        account = answer.result ?? account;
        TellAccount();
        onEnd?.Invoke();
    });

    void TellAccount()
    {
        if (account == null || sim?.profile is not { } profile) return;
        preferences.SetString(PLAYER_ID, account.playerId);
        // The one in use stands last, whatever others a save brings with it.
        profile.allPlayfabIds.Remove(account.playerId);
        profile.allPlayfabIds.Add(account.playerId);
        profile.stats.playfabCreationDate = account.created.Ticks;
        if (account.country != null && !profile.stats.CountriesPlayerLoggedIn.Contains(account.country))
            profile.stats.CountriesPlayerLoggedIn.Add(account.country);
    }

    /// <summary>Logs in first if need be. What fails is asked once more, after a new login.</summary>
    void Request<T>(string what, Action<Action<Answer<T>>> send, Action<Answer<T>> onEnd)
    {
        if (HaveLoggedIn()) send(TryAgain);
        else AfterLogin(() => send(TryAgain));

        void TryAgain(Answer<T> first)
        {
            if (first.isSuccess) onEnd(first);
            else AfterLogin(() => send(End));
        }

        void AfterLogin(Action go) => Login(() =>
        {
            if (HaveLoggedIn()) go();
            else End(new(default, "Nobody is logged in."));
        });

        void End(Answer<T> last)
        {
            if (!last.isSuccess) Log.Once($"Playfab: Error while {what}: {last.error}");
            onEnd(last);
        }
    }

    public void Update(float dt) => backend.Update(dt);

    // ---------------------------------------------------------------- player events

    /// <summary>Tells the makers what players do. While nobody is logged in, it is lost.</summary>
    public void SendPlayerEvent(PlayerEvent playerEvent)
    {
        if (!HaveLoggedIn()) return;
        var body = new Dictionary<string, object>(playerEvent.body);
        if (sim != null) FillCommonEventData(body, sim);
        backend.WritePlayerEvent(playerEvent.id, body, answer =>
        {
            if (!answer.isSuccess) Log.Once($"Playfab: Error while sending player event: {answer.error}");
        });
    }

    void FillCommonEventData(Dictionary<string, object> body, Simulator sim)
    {
        var stats = sim.profile.stats;
        body["version"] = Cheats.version;
        body["platform"] = "desktop";
        body["lifetime"] = stats.lifeTimeInTicks / TimeSpan.TicksPerSecond;
        body["country"] = account?.country ?? "NotAvailable";
        body["max_stage"] = sim.worldStandard.maxStageReached;
        body["gems_current"] = sim.credits.amount;
        body["gems_spent"] = stats.spentCredits;
        body["scraps_current"] = sim.scraps.amount;
        body["scraps_spent"] = stats.spentScraps;
        body["tokens_current"] = sim.tokens.amount;
        body["tokens_spent"] = stats.spentTokens;
    }
}
