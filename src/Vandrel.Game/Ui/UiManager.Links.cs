using System.Runtime.InteropServices;
using Vandrel.Simulation;

namespace Vandrel.Game;

// Ways out of the game.
public sealed partial class UiManager
{
    /// <summary>Mails and pages open in the system's own program, after the player has read where they lead.</summary>
    /// <param name="onOpen">Only if the player goes there.</param>
    /// <param name="reason">Key of the title; with _DESC at its end, it says what there is to find.</param>
    public void OpenLink(Uri? link, Action? onOpen = null, string? reason = null)
    {
        if (link == null) return;
        var target = link.Scheme == Uri.UriSchemeMailto ? link.AbsoluteUri[(Uri.UriSchemeMailto.Length + 1)..].Split('?')[0] : link.Host;
        var body = LM.Get(LKeys.LINK_BODY, target);
        Get<GeneralPopup>().Ask(new(LM.Get(reason ?? LKeys.LINK_HEADER), reason == null ? body : $"{LM.Get(reason + "_DESC")}\n{body}", LM.Get("UI_OKAY"), () =>
        {
            onOpen?.Invoke();
            shell.platform.Open(link);
        }) { no = LM.Get("UI_CANCEL") });
    }

    public void GoToStorePage() => OpenLink(shell.playfab.links.GetValueOrDefault(OutsidePlace.Store));

    public void SendFeedbackMail() => SendMail("[FEEDBACK] VnD Support", "Please give us your feedback:");

    /// <summary>Tells whoever reads it which game and which computer it is about. The player sees all of it before it is sent.</summary>
    public void SendMail(string subject, params string[] lines)
    {
        if (!shell.playfab.links.TryGetValue(OutsidePlace.Support, out var address)) return;
        var ids = sim.profile.allPlayfabIds;
        var id = ids.LastOrDefault();
        var body = $"{string.Join('\n', lines)}\n\n\n"
            + $"id: {id} | other: {string.Join(" - ", ids.Where(other => other != id))} | version: {Cheats.version} | {RuntimeInformation.OSDescription}\n";
        OpenLink(new Uri($"{address.AbsoluteUri.Split('?')[0]}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}"));
    }
}
