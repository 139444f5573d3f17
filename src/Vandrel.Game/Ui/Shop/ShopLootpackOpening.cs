/*
 * Plays the opening of a chest as a chain of tween sequences. SetLootpack resets the scene and
 * drops the chest, OpenChest bursts it, and ShowNext takes one thing from the queue. Gear goes on
 * to Receive or TurnIntoScraps, and FadeOut leads back to ShowNext until the queue is empty and
 * finished is set. Play keeps the running sequence in show and a step that waits for a touch in
 * next, and OnClicked acts on these two. SetResults must come after SetLootpack, which clears the
 * queue, and before the first ShowNext, which takes an empty queue for the end.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A chest drops in, shakes, bursts, and gives away what is inside, card by card. One touch hurries, the next one leads on.</summary>
public sealed class ShopLootpackOpening : Element
{
    const int CHESTS_OPENED_AMOUNT_TO_ALLOW_TO_SKIP_ANIMATION = 3;
    /// <summary>
    /// Seconds of shaking. The gleam and the lit room rise over the same time, so that they peak as
    /// the chest opens.
    /// </summary>
    const float BURST = 0.91f;

    /// <summary>The chest has its say before the first prize.</summary>
    const float FANFARE = 0.35f;

    /// <summary>The rim tells the worth before the face does.</summary>
    const float RIM = 0.3f;

    /// <summary>At gear, before it moves on.</summary>
    const float FIRST_LOOK = 0.4f;

    /// <summary>A touch that comes as the card turns was meant to hurry it, not to put it away unread.</summary>
    const float LAST_LOOK = 0.4f;

    /// <summary>Each rarity has so many tunes, so that two pieces in a row don't sound the same.</summary>
    const int TUNES = 3, RARITIES = 6;

    /// <summary>
    /// Here y counts upwards, so a card rises by 710 from the chest to the place where it is read.
    /// </summary>
    static readonly Vector2 inChest = new(0, -440), cardPlace = new(0, 270), stripPlace = new(0, -136);

    static readonly (float x, float y, float w, float h) aroundCard = (0, 130, 1080, 1000);

    static readonly SKColor gleaming = Col.Gold.Light(0.6f);

    public readonly GameButton gameButton, skipAnimationButton;

    readonly UiManager uiManager;
    readonly Element stage, light;
    readonly Treasury room;
    readonly Glow gleam;
    readonly ChestSpine chestSpine;
    readonly LootBurst burst;
    readonly NotificationBadge notificationBadge;
    readonly LootCard card;
    readonly HeroGearStrip heroGears;
    readonly LootPicture flyingGear;
    readonly EvolveLight radiance;
    readonly EvolveSparks sparks;
    readonly MenuShowCurrency panelCurrencySide;
    readonly Fill flash;

    /// <summary>
    /// Filled by SetResults and emptied from the front by ShowNext, so the cards come in the order
    /// of the results.
    /// </summary>
    readonly Queue<Loot> lootLeft = [];
    ShopPack selectedShopPack = null!;
    /// <summary>
    /// The main sequence of the moment: OnClicked completes it, Stop kills it. The currency count,
    /// the radiance and the sparks run beside it.
    /// </summary>
    Sequence? show;

    /// <summary>Where a touch leads once nothing moves any more.</summary>
    Action? next;

    /// <summary>During a touch that jumps ahead.</summary>
    bool isHurried;

    public ShopLootpackOpening(UiManager ui)
    {
        uiManager = ui;
        // Back to front. The lit room fades in over the unlit one. The stage and the flash let
        // touches through to gameButton, while the skip button lies above it and takes its own.
        Children =
        [
            new Treasury(isLit: false),
            room = new Treasury(isLit: true),
            // Rays fall on the wall and end where the floor begins.
            new Element
            {
                area = (0, 0, 1080, Treasury.FLOOR), clip = true, blocksRaycasts = false,
                Children = [light = new Element { anchor = new(0.5f, 0), Children = [new Sunbeams { anchoredPosition = default, color = gleaming }] }],
            },
            gameButton = new GameButton { deltaScaleOnDown = 0 },
            stage = new Element
            {
                blocksRaycasts = false,
                Children =
                [
                    gleam = new Glow { area = (60, 920, 960, 960), color = gleaming },
                    burst = new LootBurst { area = (240, 1120, 600, 480) },
                    chestSpine = new ChestSpine { area = (240, 1120, 600, 480), zoom = 1.8f },
                    notificationBadge = new NotificationBadge { area = (744, 1440, 84, 84) },
                    radiance = new EvolveLight { area = aroundCard },
                    heroGears = new HeroGearStrip { anchoredPosition = stripPlace },
                    card = new LootCard(),
                    sparks = new EvolveSparks { area = aroundCard },
                    flyingGear = new LootPicture { anchor = new(0.5f, 0.5f), sizeDelta = new(280, 280) },
                ],
            },
            panelCurrencySide = new MenuShowCurrency { area = (716, 60, 320, 76) },
            skipAnimationButton = new GameButton { area = (796, 1764, 250, 116), look = "blue" },
            flash = new Fill { color = gleaming, blocksRaycasts = false },
        ];
        gameButton.onDown = OnClicked;
        skipAnimationButton.onClick = OnSkipAnimationButtonClicked;
    }

    public bool finished { get; private set; }
    public bool resultsReceived { get; private set; }

    /// <summary>Things still in the chest.</summary>
    public int numItemsLeft => lootLeft.Count;

    /// <param name="amountLootpacksOpened">Who has seen this often enough may skip it.</param>
    public void SetLootpack(ShopPack shopPack, int amountLootpacksOpened)
    {
        // Comes first, because the callbacks of an old show would otherwise act on the new chest.
        Stop();
        selectedShopPack = shopPack;
        finished = resultsReceived = false;
        lootLeft.Clear();
        chestSpine.SetSkin(shopPack);
        skipAnimationButton.active = amountLootpacksOpened >= CHESTS_OPENED_AMOUNT_TO_ALLOW_TO_SKIP_ANIMATION;
        chestSpine.active = card.active = heroGears.active = flyingGear.active = panelCurrencySide.active = false;
        notificationBadge.ResetScale();
        notificationBadge.numNotifications = 0;
        light.SetScale(0);
        flash.alpha = gleam.alpha = 0;
        room.alpha = Treasury.UNLIT;
        stage.anchoredPosition = default;
        // Not quite unseen: what lies below must not be touched.
        alpha = 0.01f;
        // The chest drops in at 0.3 s, before the fade ends at 0.4. The shake runs from 0.62 to
        // 0.87, then the badge counts what has arrived by then, and OpenChest follows 0.35 s
        // later.
        Play(Tweens.Sequence()
            .Append(this.FadeTo(1, 0.4f))
            .InsertCallback(0.3f, () =>
            {
                chestSpine.active = true;
                chestSpine.Spawn();
            })
            .Insert(0.62f, stage.ShakePosition(new(0, 16), 0.25f, 24))
            .AppendCallback(() => notificationBadge.numNotifications = numItemsLeft)
            .AppendInterval(0.35f), OpenChest);
    }

    public void SetResults(IEnumerable<Loot> loot)
    {
        // Adds to the queue and doesn't replace it. An empty result counts as received too, and
        // ShowNext then ends the show.
        foreach (var one in loot) lootLeft.Enqueue(one);
        resultsReceived = true;
    }

    public void InitStrings() => skipAnimationButton.label = LM.Get("UI_SKIP");

    /// <summary>Nothing goes on any more.</summary>
    public void Stop()
    {
        show?.Kill();
        // The currency count is no part of show, so it has to be killed by its target.
        Tweens.Kill(panelCurrencySide);
        radiance.Stop();
        sparks.Stop();
        next = null;
    }

    void Finish() => finished = true;

    void OnSkipAnimationButtonClicked()
    {
        // Stop comes first, so that no further step follows. Loot that was not shown stays in the
        // queue until the next SetLootpack.
        Stop();
        Finish();
        uiManager.AddUiSound("uiTabSwitch");
    }

    public void OnClicked()
    {
        // Without a next step something still moves, so this touch completes it. That runs the
        // callback from Play inside this very call, which is why isHurried is set just around it.
        if (next is not { } then)
        {
            isHurried = true;
            show?.Complete();
            isHurried = false;
        }
        else
        {
            // Cleared before the step runs, so that a touch during the new sequence hurries it and
            // doesn't start the step again.
            next = null;
            then();
        }
    }

    /// <param name="waits">The next step is the player's.</param>
    void Play(Sequence sequence, Action then, bool waits = false)
    {
        // Keeps next null for 0.4 s more: a touch in that time just ends the pause, and the one
        // after it leads on.
        if (waits) sequence.AppendInterval(LAST_LOOK);
        show = sequence.OnComplete(() =>
        {
            if (waits) next = then;
            else then();
        });
        show.Play();
    }

    // ---------------------------------------------------------------- the show

    void OpenChest()
    {
        var sound = selectedShopPack switch { ShopPackLootpackFree => 0, ShopPackLootpackRare => 1, _ => 2 };
        chestSpine.Open();
        // The burst gets the queue before ShowNext has taken the first thing out. The getter gives
        // the start value, so the flash falls from 0.85 to 0. Unhurried, this lasts 0.91 + 0.4 +
        // 0.35 = 1.66 s.
        Play(Tweens.Sequence()
            .Append(stage.ShakePosition(new(9, 5), BURST, 30, fadeOut: false))
            .Join(gleam.FadeTo(0.8f, BURST).SetEase(Ease.InCubic))
            .Join(room.FadeTo(0.3f, BURST).SetEase(Ease.InCubic))
            .AppendCallback(() => uiManager.AddUiSound($"uiLootpackOpen/{sound}"))
            .AppendCallback(() => burst.Play(lootLeft))
            .Append(light.ScaleTo(1, 0.4f).SetEase(Ease.OutCubic))
            .Join(room.FadeTo(1, 0.12f))
            .Join(Tweens.To(static () => 0.85f, value => flash.alpha = value, 0, 0.4f).SetEase(Ease.OutCubic))
            .Join(stage.ShakePosition(new(14), 0.35f, 24))
            .AppendInterval(FANFARE), ShowNext);
    }

    void ShowNext()
    {
        if (!lootLeft.TryDequeue(out var loot))
        {
            Finish();
            return;
        }
        // Counted after the thing has left the queue: of three, the first card leaves 2 on the
        // badge and the last one 0, which the chest is told as isLast.
        notificationBadge.numNotifications = numItemsLeft;
        chestSpine.NewItemAppears(isLast: numItemsLeft == 0);
        // One card serves for the whole chest, so what the last round changed is put back:
        // visible, small, tilted, without its shine and not yet turned.
        card.Show(loot);
        (card.active, card.alpha, card.anchoredPosition, card.rotation, card.turn, card.shine) = (true, 1, inChest, -24, 0, 0);
        card.SetScale(0.1f);
        heroGears.active = loot.gear != null;
        heroGears.alpha = 0;
        // Gear makes no sound here. Its tune depends on the level and would betray it before the
        // card turns.
        if (loot.gear != null) heroGears.Show(loot);
        else uiManager.AddUiSound(loot.currency != null ? "uiLootpackCurrency" : "uiLootpackRune");
        var appearing = Tweens.Sequence()
            .Append(card.MoveTo(cardPlace, 0.34f).SetEase(Ease.OutBack, 1.2f))
            .Join(card.ScaleTo(1, 0.34f).SetEase(Ease.OutCubic))
            .Join(card.RotateTo(0, 0.34f))
            .Append(Tweens.To(() => card.shine, value => card.shine = value, 1, 0.2f))
            .AppendInterval(RIM)
            .AppendCallback(() =>
            {
                // Level 2 with 4 things left plays 2 + 6 * (4 % 3) = 8, with 3 left it plays 2.
                // Levels must stay below RARITIES, or two of them would share a tune.
                if (loot.gear is { } gear) uiManager.AddUiSound($"uiLootpackItem/{gear.level + RARITIES * (numItemsLeft % TUNES)}");
                if (!loot.isTreasure) return;
                radiance.Play(loot.color.Light(0.4f), 0);
                sparks.Play(loot.color.Light(0.3f), 0);
            })
            .Append(Tweens.To(() => card.turn, value => card.turn = value, 1, 0.36f).SetEase(Ease.InOutCirc))
            .Join(heroGears.FadeTo(1, 0.36f));
        if (loot.gear == null)
        {
            if (loot.currency is { } currency) appearing.AppendCallback(() => StartPanelSideCurrencyAnim(currency, loot.before, loot.amount));
            Play(appearing, FadeOut, waits: true);
        }
        // Gear finds its way by itself. The card waits for the player after that.
        else Play(appearing.AppendInterval(FIRST_LOOK), () =>
        {
            // Gear with an amount becomes scraps. Either call puts a new sequence into show, so a
            // touch that has completed the turn completes that one as well and leaves the card
            // ready to be put away.
            if (loot.amount > 0) TurnIntoScraps(loot);
            else Receive(loot);
            // The touch was for the card, and for all that happens to it.
            if (isHurried) show!.Complete();
        });
    }

    /// <summary>The new piece joins what its owner has.</summary>
    void Receive(Loot loot)
    {
        var (gear, slot) = (loot.gear!, heroGears[loot.slot]);
        var hero = gear.data.belongsTo;
        flyingGear.Show(loot.sprite, loot.color);
        (flyingGear.active, flyingGear.position) = (true, card.picture.centre);
        flyingGear.SetScale(1);
        // The target scale is a ratio of widths, so the picture ends as wide as the slot: 280
        // against a slot of 140 would give 0.5.
        Play(Tweens.Sequence()
            .Append(Tweens.To(() => flyingGear.position, value => flyingGear.position = value, slot.centre, 0.3f).SetEase(Ease.InCubic))
            .Join(flyingGear.ScaleTo(slot.width / flyingGear.width, 0.3f).SetEase(Ease.InCubic))
            .AppendCallback(() =>
            {
                // The slot takes over where the picture ends, and its white flash, fading from 1
                // to 0, covers the swap.
                flyingGear.active = false;
                slot.Show(loot.sprite, gear.level);
            })
            .Append(Tweens.To(static () => 1f, value => slot.white = value, 0, 0.35f))
            .Join(slot.PunchScale(new(0.3f), 0.35f, 8))
            // By now the fanfare is over, and he can be heard.
            .AppendCallback(() => uiManager.sounds.Add(new SoundEventUiVariedVoiceSimple(hero.soundVoItem, hero.id, 1))), FadeOut, waits: true);
    }

    void TurnIntoScraps(Loot loot)
    {
        card.TurnIntoScraps();
        StartPanelSideCurrencyAnim(CurrencyType.SCRAP, loot.before, loot.amount);
        uiManager.AddUiSound("uiLootpackCurrency");
        // The card counts up from 0 while the counter at the side rises by the same amount. The
        // strip fades, since no slot gets this piece.
        Play(Tweens.Sequence()
            .Append(Tweens.To(static () => 0d, card.ShowAmount, loot.amount, 0.4f).SetEase(Ease.OutCubic))
            .Join(card.picture.PunchScale(new(0.2f), 0.4f, 8))
            .Join(heroGears.FadeTo(0, 0.3f)), FadeOut, waits: true);
    }

    /// <summary>
    /// The common end of a card, whatever it held. ShowNext puts the alpha and the scale back.
    /// </summary>
    void FadeOut() => Play(Tweens.Sequence()
        .Append(card.FadeTo(0, 0.16f))
        .Join(card.ScaleTo(0.9f, 0.16f))
        .Join(heroGears.FadeTo(0, 0.16f)), ShowNext);

    void StartPanelSideCurrencyAnim(CurrencyType currency, double amountStart, double amountAdd)
    {
        panelCurrencySide.active = true;
        Tweens.Kill(panelCurrencySide);
        // Both lambdas share this variable as the tween's current value: from 100 with 50 to add
        // it runs to 150, floored for display. The target lets Stop and the next count kill it.
        var shown = amountStart;
        Tweens.To(() => shown, value => panelCurrencySide.SetCurrency(currency, GameMath.GetFlooredDoubleString(shown = value), true),
            amountStart + amountAdd, 0.6f).SetEase(Ease.OutSine).SetTarget(panelCurrencySide);
    }
}

/// <summary>What the chest holds hops out for a moment and falls back in.</summary>
sealed class LootBurst : Element
{
    const float TIME = 0.75f, SIZE = 104, HIGH = 520, WIDE = 560;
    const int MOST = 8;

    string[] sprites = [];
    /// <summary>
    /// Starting at TIME means at rest: live is false until Play sets it to 0.
    /// </summary>
    float time = TIME;

    public LootBurst() => blocksRaycasts = false;

    public void Play(IEnumerable<Loot> loot)
    {
        // Copied at once, because ShowNext soon takes things out of the queue. What comes after
        // the eighth is left out.
        sprites = [.. loot.Take(MOST).Select(static one => one.sprite)];
        time = 0;
        Repaint();
    }

    protected override bool live => time < TIME;

    protected override void Update(float dt) => time += dt;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (time >= TIME) return;
        var way = time / TIME;
        for (var i = 0; i < sprites.Length; i++)
        {
            // Runs from -0.5 to 0.5: three things get -0.5, 0 and 0.5. One alone gets 0, as the
            // division would be by zero.
            var side = sprites.Length < 2 ? 0 : i / (sprites.Length - 1f) - 0.5f;
            // 4 * way * (1 - way) is 0 at both ends and 1 halfway, so things rise and are back
            // when TIME is over.
            var height = HIGH * (0.75f + 0.25f * Paints.Rnd(i, 1)) * 4 * way * (1 - way);
            canvas.Save();
            // The sine takes the outermost things 560 / 2 = 280 aside at halfway and back to the
            // middle at the end.
            canvas.Translate(box.MidX + WIDE * side * MathF.Sin(way * MathF.PI), box.Bottom - 180 - height);
            canvas.RotateDegrees(360 * way * (side < 0 ? -1 : 1));
            canvas.Scale(Math.Min(1, 4 * way * (1 - way) + 0.3f));
            // A frame would promise a worth before the cards tell it.
            if (sprites[i].Contains('/')) Picture.Draw(canvas, sprites[i], Paints.Around(0, 0, SIZE));
            else Icons.Bare(canvas, sprites[i], Paints.Around(0, 0, SIZE));
            canvas.Restore();
        }
    }
}
