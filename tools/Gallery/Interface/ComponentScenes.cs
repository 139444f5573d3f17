using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>One scene for each component of the interface, in all its states.</summary>
static class ComponentScenes
{
    /// <summary>What a scene shows and how long it plays before its picture is taken.</summary>
    public sealed record Scene(int width, int height, Func<Element> make, float seconds = 1, Action<Hand>? play = null);

    /// <summary>Touches the scene. Points are units from the upper left corner.</summary>
    public sealed class Hand(Action<float> run, InputFrame input)
    {
        public void Down(float x, float y) => input.Touch(0, TouchPhase.Began, new(x, y));
        public void Move(float x, float y) => input.Touch(0, TouchPhase.Moved, new(x, y));
        public void Run(float seconds) => run(seconds);
    }

    public static readonly IReadOnlyDictionary<string, Scene> All = new Dictionary<string, Scene>
    {
        ["buttons"] = new(1080, 900, Buttons, 0.5f, h => { h.Down(660, 180); h.Run(0.2f); }),
        ["prices"] = new(1080, 520, Prices),
        ["tabs"] = new(1080, 260, TabBar, 2),
        ["badges"] = new(1080, 330, Badges, 2),
        ["counters"] = new(1080, 320, Counters),
        ["controls"] = new(1080, 420, Controls),
        ["texts"] = new(1080, 900, Texts),
        ["surfaces"] = new(1080, 900, Surfaces),
        ["list"] = new(1080, 900, List, 0.1f, h => { h.Down(300, 700); h.Run(0.05f); h.Move(300, 600); h.Run(0.05f); h.Move(300, 420); h.Run(0.1f); }),
        ["figures"] = new(1080, 560, Figures, 0.8f),
        ["effects"] = new(1080, 420, Effects),
    };

    /// <summary>Plays a scene and returns its picture.</summary>
    public static SKImage Draw(string name, float zoom = 1)
    {
        var scene = All[name];
        Tweens.KillAll();
        Graphics.current.zoom = zoom;
        var manager = new UiManager();
        manager.canvas.Add(scene.make());

        using var surface = SKSurface.Create(new SKImageInfo((int)(scene.width * zoom), (int)(scene.height * zoom)));
        var input = new InputFrame();
        Run(scene.seconds);
        scene.play?.Invoke(new Hand(Run, input));
        surface.Canvas.Clear(new SKColor(0x8F, 0xB5, 0xA8));
        manager.canvas.Draw(surface.Canvas, UiCanvas.WIDTH * zoom);
        manager.canvas.Draw(surface.Canvas, UiCanvas.WIDTH * zoom);
        return surface.Snapshot();

        void Run(float seconds)
        {
            const float DT = 1 / 60f;
            for (float t = 0; t < seconds; t += DT)
            {
                manager.canvas.HandleInput(input);
                Tweens.Step(DT, DT);
                manager.UpdateElements(DT);
                input.Next();
                input.Resume();
            }
        }
    }

    static Element Ground(params Element[] children) => new Panel { insets = (12, 12, 12, -80), Children = children };

    static Label Note(string text, float x, float y, float w) => new() { area = (x, y, w, 40), text = text, style = Styles.PanelNote };

    static Element Buttons()
    {
        string[] looks = ["green", "blue", "gold", "red", "violet"];
        string[] words = ["Collect", "Inspect", "Evolve", "Reset", "Heroes"];
        var ground = Ground(Note("At rest", 40, 30, 300), Note("Pressed", 380, 30, 300), Note("Not possible now", 720, 30, 300));
        for (var i = 0; i < looks.Length; i++)
            for (var state = 0; state < 3; state++)
                ground.Add(new GameButton
                {
                    area = (40 + state * 340, 90 + i * 130, 300, 110), look = looks[i], label = words[i], interactable = state < 2,
                    symbol = i == 2 ? "star/star" : "",
                });
        string[] symbols = ["cross/white", "cog/steelonly", "plus/white", "info/white", "back/white"];
        string[] tones = ["red", "blue", "green", "blue", "blue"];
        for (var i = 0; i < symbols.Length; i++)
            ground.Add(new GameButton { area = (40 + i * 110, 750, 88, 88), look = tones[i], symbol = symbols[i] });
        return ground;
    }

    static Element Prices()
    {
        static ButtonUpgradeAnim Price(float x, float y, float w, float h, string up, string down, bool works = true) => new()
        {
            area = (x, y, w, h), textUp = { text = up }, textDown = { text = down }, iconUpType = ButtonUpgradeAnim.IconType.GOLD,
            iconDownType = down.StartsWith('+') ? ButtonUpgradeAnim.IconType.UPGRADE_ARROW : ButtonUpgradeAnim.IconType.NONE,
            gameButton = { interactable = works },
        };
        var levelUp = Price(360, 30, 274, 126, "244K", "Level up!");
        levelUp.isLevelUp = true;
        var gems = Price(40, 190, 564, 120, "1,250", "Hire a hero");
        gems.iconUpType = ButtonUpgradeAnim.IconType.CREDITS;
        return Ground(Price(40, 30, 274, 126, "312K", "+198K"), levelUp, Price(680, 30, 274, 126, "5.20M", "+14.8K", false), gems,
            Price(640, 190, 314, 120, "123,456,789,000", "+1"), Price(40, 340, 274, 126, "4.50M", ""));
    }

    static Element TabBar()
    {
        (string symbol, string name, int badge)[] tabs = [("tent/tent", "Camp", 2), ("map/map", "Journey", 0), ("helmet/knight", "Heroes", 3),
            ("potion/potiongreen", "Artifacts", 0), ("cart/shop", "Shop", 0)];
        var bar = new Element { area = (0, 93, 1080, 167), Children = [new Picture { sprite = "tabbar" }] };
        for (var i = 0; i < tabs.Length; i++)
        {
            var tab = new ButtonTabBar { area = (i * 216, 0, 216, 167), isDown = i == 2, text = { text = tabs[i].name },
                gameButton = { interactable = i != 4 } };
            tab.SetIconSprites(tabs[i].symbol, tabs[i].symbol);
            bar.Add(tab);
            var count = tabs[i].badge;
            if (count > 0) Tweens.Wait(0.1f).OnComplete(() => tab.notificationBadge.numNotifications = count);
        }
        return bar;
    }

    static Element Badges()
    {
        var ground = Ground();
        int[] counts = [1, 12, 123, 1, 7];
        for (var i = 0; i < counts.Length; i++)
        {
            var badge = new NotificationBadge { area = (120, -20, 42, 42), exclamationOnly = i == 3 };
            var count = counts[i];
            Tweens.Wait(i == 4 ? 1.75f : 0.1f).OnComplete(() => badge.numNotifications = count);
            ground.Add(new Card { area = (40 + i * 195, 60, 150, 150), Children = [new Picture { insets = (25, 25, 25, 25), sprite = "chest/chest" }, badge] });
        }
        return ground;
    }

    static Element Counters()
    {
        var ground = Ground();
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            var counter = new MenuShowCurrency { area = (50 + (int)type % 4 * 250, 50 + (int)type / 4 * 110, 230, 58) };
            counter.SetCurrency(type, type == CurrencyType.GOLD ? "48.3M" : ((int)type * 417).ToString(), (int)type > 3);
            ground.Add(counter);
        }
        var triangle = new MenuShowCurrency { area = (50, 230, 230, 58) };
        triangle.SetCurrency(CurrencyType.GOLD, "1.25K", coinType: GameMode.CRUSADE);
        var square = new MenuShowCurrency { area = (300, 230, 230, 58) };
        square.SetCurrency(CurrencyType.GOLD, "950", coinType: GameMode.RIFT);
        ground.Add(triangle);
        ground.Add(square);
        return ground;
    }

    static Element Controls() => Ground(
        new ButtonOnOff { area = (40, 50, 136, 68), isOn = true },
        new ButtonOnOff { area = (200, 50, 136, 68) },
        new Scaler { area = (40, 160, 460, 38), value = 0.62f, ghost = 0.8f, color = Col.Green, text = "6,240 / 10,000" },
        new Scaler { area = (540, 160, 460, 38), value = 0.4f, cuts = 10, color = Col.Gold },
        new Scaler { area = (40, 230, 460, 26), value = 1, color = Scaler.colorShield },
        new Scaler { area = (540, 230, 460, 26), value = 0.25f, color = Scaler.colorTime },
        new Picture { area = (540, 290, 90, 90), sprite = "no_such_picture" });

    static Element Texts() => Ground(
        new Label { area = (40, 30, 900, 100), text = "Display 84", style = Styles.Display, align = Align.Left },
        new Label { area = (40, 130, 900, 70), text = "Title 52", style = Styles.Title, align = Align.Left },
        new Label { area = (40, 200, 900, 50), text = "Heading 38", style = Styles.Heading, align = Align.Left },
        new Label { area = (640, 60, 340, 50), text = "1,234,567", style = Styles.Number, steady = true, align = Align.Right },
        new Label { area = (640, 120, 340, 50), text = "7,111,111", style = Styles.Number, steady = true, align = Align.Right },
        new Label { area = (640, 190, 340, 50), text = "One line that is too long shrinks first and is cut at last", style = Styles.Label },
        new Card
        {
            area = (40, 280, 480, 560),
            Children =
            [
                new Label
                {
                    insets = (24, 20, 24, 24), wrap = true, onPaper = true, valign = 1, align = Align.Left, style = Styles.CardBody,
                    text = "Deals <color=#3A3312FF>250%</color> damage to {b:3 enemies} and heals <color=#B2D618FF>12%</color>.\nCosts {i:gem/gem}{y:25}.\n\nРусский: урон растёт на {r:250%}\n简体中文：伤害提高{g:250%}，持续{b:8秒}，然后再次提高\n日本語：ダメージが{g:250%}上昇します\n한국어: 공격력이 {g:250%} 증가합니다",
                },
            ],
        },
        new Well
        {
            area = (540, 280, 460, 270),
            Children = [new Label { insets = (20, 16, 20, 16), wrap = true,
                text = "A text that doesn't fit shrinks as a whole, down to a little more than half its size, and stays in the middle of its box. It may have <color=#3A3312FF>dark colours</color> that were made for paper, and <size=44>larger</size> parts. Nobody should write as much as this into a box as small as that." }],
        },
        new Tooltip { area = (540, 610, 460, 90), text = "Strikes {b:3 enemies} for {g:+250%} damage. Costs {i:gem/gem}{y:25}.", tip = 120 });

    static Element Surfaces() => new Element
    {
        Children =
        [
            new Panel
            {
                area = (60, 70, 960, 780),
                Children =
                [
                    new Ribbon { area = (220, -50, 520, 104), text = "A popup" },
                    new Card { area = (40, 90, 280, 160), Children = [new Label { text = "Card", style = Styles.CardName }] },
                    new Card { area = (340, 90, 280, 160), selected = true, Children = [new Label { text = "Chosen", style = Styles.CardName }] },
                    new Card { area = (640, 90, 280, 160), locked = true, Children = [new Label { text = "Locked", style = Styles.CardName }] },
                    new Well { area = (40, 270, 880, 120), Children = [new Label { text = "Sunken: nothing to touch" }] },
                    new Divider { area = (40, 400, 880, 30) },
                    .. Icons.All.Where((_, i) => i % 9 == 0).Take(12).Select((r, i) =>
                        new Picture { area = (40 + i % 6 * 148, 450 + i / 6 * 148, 130, 130), sprite = r.Id, locked = i is 5 or 9 }),
                    new GameButton { area = (894, -24, 88, 88), look = "red", symbol = "cross/white" },
                ],
            },
        ],
    };

    static Element List() => Ground(new VndScrollView
    {
        insets = (24, 24, 24, 24),
        content = new Element
        {
            sizeDelta = new(0, 2040),
            Children = [.. Enumerable.Range(1, 12).Select(i => new Card
            {
                area = (0, (i - 1) * 170, 1008, 158), locked = i > 8,
                Children =
                [
                    new Picture { area = (20, 17, 120, 120), sprite = i > 8 ? "lock/lock" : "helmet/knight" },
                    new Label { area = (170, 24, 400, 50), text = $"Hero {i}", style = Styles.CardName, align = Align.Left },
                    new ButtonUpgradeAnim { area = (690, 12, 274, 126), textUp = { text = $"{i * 37}K" }, textDown = { text = "+12K" },
                        iconUpType = ButtonUpgradeAnim.IconType.GOLD, iconDownType = ButtonUpgradeAnim.IconType.UPGRADE_ARROW, active = i <= 8 },
                ],
            })],
        },
    });

    static Element Figures()
    {
        string[] names = ["horatio", "thour", "goblin", "ida"];
        var ground = Ground();
        for (var i = 0; i < names.Length; i++)
        {
            var figure = new SkeletonGraphic { area = (60 + i * 240, 60, 200, 380),
                art = CharacterArt.Load(Path.Combine(AppContext.BaseDirectory, "assets/characters/heroes", names[i] + ".json")), flip = i > 1 };
            figure.SetAnimation(figure.art!.animations[Math.Min(i, figure.art.animations.Count - 1)].name, true);
            ground.Add(figure);
        }
        return ground;
    }

    static Element Effects()
    {
        static Element Sample(int i, string name)
        {
            var e = new Element { area = (40 + i % 5 * 200, 50, 170, 170),
                Children = [new Card(), new Picture { insets = (30, 15, 30, 45), sprite = "gem/gem" },
                new Label { area = (5, 120, 160, 40), text = name, style = Styles.CardNote }] };
            return e;
        }
        Element half = Sample(0, "half"), white = Sample(1, "white"), grey = Sample(2, "grey"), turned = Sample(3, "turned"), cut = Sample(4, "cut");
        half.alpha = 0.5f;
        white.white = 0.6f;
        grey.grey = 1;
        turned.rotation = 12;
        turned.scale = new Vector2(0.85f);
        (cut.clip, cut.clipRadius) = (true, 80);
        return Ground(half, white, grey, turned, cut,
            new Picture { area = (40, 260, 100, 100), sprite = "gear_sensible_shoes" },
            new Picture { area = (160, 260, 100, 100), sprite = "gear_sensible_shoes", color = new(150, 150, 150) },
            new Picture { area = (280, 260, 100, 100), sprite = "gear_sensible_shoes", fillAmount = 0.5f },
            new Picture { area = (400, 260, 100, 100), sprite = "gear_sensible_shoes", fillAmount = 0.5f, fillUpwards = true });
    }
}
