using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Outfits that the shop shows a hero from now on: they come in one by one, covered up, and unveil themselves.</summary>
public sealed class NewOutfits : Element
{
    const int MOST = 3;
    const float SIZE = 190, GAP = 236, AWAY = 900, ARRIVAL = 0.6f, VEIL = 0.2f, NEXT = 0.9f;

    readonly Ribbon warningTextNewSkin;
    readonly SkinInventoryButton[] newSkinButtons = [.. Enumerable.Range(0, MOST)
        .Select(static _ => new SkinInventoryButton { anchor = new(0.5f, 0.5f), sizeDelta = new(SIZE, SIZE) })];

    public NewOutfits()
    {
        blocksRaycasts = false;
        Children = [warningTextNewSkin = new Ribbon { area = (250, 0, 580, 92) }, .. newSkinButtons];
    }

    public void Stop()
    {
        Tweens.Kill(this);
        warningTextNewSkin.SetScale(0);
        foreach (var button in newSkinButtons) button.active = false;
    }

    /// <param name="reveal">Called when one can be seen.</param>
    /// <returns>Seconds until all of them are there.</returns>
    public float Play((SkinData skin, string price)[] outfits, Action reveal)
    {
        Stop();
        outfits = outfits[..Math.Min(outfits.Length, MOST)];
        warningTextNewSkin.text = LM.Get(outfits.Length > 1 ? "UI_NEW_SKINS" : "UI_NEW_SKIN");
        var show = Tweens.Sequence().SetTarget(this).Insert(ARRIVAL, warningTextNewSkin.ScaleTo(1, 0.4f).SetEase(Ease.OutBack));
        for (var i = 0; i < outfits.Length; i++)
        {
            var (button, (skin, price), at) = (newSkinButtons[i], outfits[i], i * NEXT);
            button.Show(skin, isAvailable: false, "", isNew: false, isEquipped: false);
            (button.active, button.white, button.anchoredPosition) = (true, 0, new(AWAY, -40));
            // Those that are there already make room, so that the row stays in the middle.
            for (var n = 0; n <= i; n++)
                show.Insert(at, newSkinButtons[n].MoveXTo(GAP * (n - i / 2f), ARRIVAL).SetEase(n == i ? Ease.OutBack : Ease.InOutQuart));
            show.Insert(at + ARRIVAL, button.WhiteTo(1, VEIL))
                .InsertCallback(at + ARRIVAL + VEIL, () =>
                {
                    button.Show(skin, isAvailable: true, price, isNew: false, isEquipped: false);
                    button.PunchScale(new(0.16f), 0.5f, 5);
                    reveal();
                })
                .Insert(at + ARRIVAL + VEIL, button.WhiteTo(0, 0.3f));
        }
        show.Play();
        return outfits.Length * NEXT + 0.4f;
    }
}
