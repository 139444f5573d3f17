namespace Vandrel.Simulation;

/// <summary>What the game may tell while nobody looks. Their order is that of the bits in saves.</summary>
public enum NotificationKind { MINE, SPECIAL_OFFER, FREE_CHEST, SIDE_QUEST, FLASH_OFFER, DUST_REST_BONUS, CHRISTMAS_EVENT, EVENTS }

/// <summary>What the program around the game wants to find again after a restart.</summary>
public sealed class ShellData
{
    public bool notifOn, notifAsked;

    /// <summary>One bit for each <see cref="NotificationKind"/>.</summary>
    public int notifs = SaveData.NOTIFS_UNSET;

    const int ALL_KINDS = (1 << (int)NotificationKind.EVENTS + 1) - 1;

    int kinds => notifs == SaveData.NOTIFS_UNSET ? ALL_KINDS : notifs;

    public bool IsAllowed(NotificationKind kind) => (kinds & 1 << (int)kind) != 0;
    public void Toggle(NotificationKind kind) => notifs = kinds ^ 1 << (int)kind;

    /// <summary>The player said yes. The two kinds that few know by then keep their switches.</summary>
    public void AllowNotifications()
    {
        notifOn = notifAsked = true;
        notifs = kinds | ALL_KINDS & ~(1 << (int)NotificationKind.DUST_REST_BONUS | 1 << (int)NotificationKind.CHRISTMAS_EVENT);
    }

    /// <summary>How the player wants to sign in.</summary>
    public bool dontStoreAuth, dontTryAuth, dontAskAuth;
}
