/*
 * Shows the game's guide book as a sheet of paper with two bookmarks, one for the game and one for
 * rifts. ShowContents builds a grid of tiles and ShowSection a single page; both hand their
 * element to Turn, which replaces the one shown before. A section is known by its index in the
 * static table, and the caller passes the indices that may be read, in reading order. The page
 * doesn't move by itself: presses call the open and close actions, and the caller decides what to
 * show next.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;
using Actor = Vandrel.Game.Tableau.Actor;
using Light = Vandrel.Game.Tableau.Light;
using Thing = Vandrel.Game.Tableau.Thing;

namespace Vandrel.Game;

/// <summary>What the game is about, one thing on each page: a moment of the game, a few lines, and somebody's remark in the margin.</summary>
public sealed class HubOptionsWiki : HubPage
{
    /// <param name="who">Writes in the margin.</param>
    sealed record Section(string text, string who, string place, params Tableau.Item[] items);

    /// <summary>So many sections about the game come first; the others are about rifts.</summary>
    public const int GAME = 10;

    /// <summary>Sections that appear with what they explain.</summary>
    public const int TRINKETS = 4, TRINKET_SMITHING = 9;

    /// <summary>
    /// The index is the section's number, which callers pass around and the constants above rely
    /// on: 4 is WIKI_TRINKETS, 9 is WIKI_TRINKET_SMITHING, and from 10, WIKI_LORE, the rift
    /// sections begin. Inserting or moving an entry shifts those numbers, so the constants have to
    /// move with it. The first string is a stem for text keys: "_TITLE" and "_DESC" are put behind
    /// it, and "PAGES_" before it for the remark in the margin.
    /// </summary>
    static readonly Section[] all =
    [
        new("WIKI_UNLOCKING", "heroes/horatio", "background-9", new Actor("guides/lootchest", 90, 92, "open", 0.82f), new Light(90, 230, 190, Col.Gold),
            new Actor("heroes/horatio", -130, 84, "victory_1")),
        new("WIKI_ARTIFACTS", "guides/alchemist", "background-0", new Actor("guides/cauldron", 96, 92, "animation_crafting_idle", 0.92f),
            new Actor("guides/alchemist", -118, 84, "animation_crafting_idle"), new Thing("art_20", 92, 318, 108, -8)),
        new("WIKI_QUALITY_POINTS", "guides/alchemist", "background-0", new Thing("art_17", 100, 140, 118), new Thing("art_38", 108, 234, 112, 6),
            new Thing("art_29", 96, 326, 108, -5), new Actor("guides/alchemist", -100, 84, "conduct_1")),
        new("WIKI_PRESTIGE", "heroes/horatio", "background-6", new Light(190, 200, 260, Col.Purple), new Thing("mythstone/mythstone", 190, 200, 230),
            new Actor("heroes/ida", -80, 84, "walk", 0.86f, from: 0.3f), new Actor("heroes/thour", -216, 78, "walk", 0.86f),
            new Actor("heroes/horatio", 40, 84, "walk", 0.86f, from: 0.6f)),
        new("WIKI_TRINKETS", "heroes/sheela", "background-4", new Light(110, 220, 190, Col.Gold), new Thing("tri_ruby_ring", 112, 214, 210),
            new Actor("heroes/sheela", -110, 84)),
        new("WIKI_TIME_CHALLENGES", "heroes/derek", "background-1", new Thing("hourglass/hourglass", 30, 230, 230),
            new Actor("heroes/horatio", -170, 84, "passive_1"), new Actor("enemies/jelly", 200, 84, "idle", 1, true)),
        new("WIKI_ITEMS", "heroes/sam", "background-2", new Actor("heroes/horatio", -150, 84), new Thing("gear_shiny_helmet", 4, 170, 126, -6),
            new Thing("gear_letter_opener", 108, 262, 126, 4), new Thing("gear_slap_gloves", 198, 156, 126, 8)),
        new("WIKI_CHESTS", "heroes/goblin", "background-1", new Actor("guides/lootchest", -176, 96, "rest", 0.66f),
            new Actor("guides/lootchest", 184, 96, "rest", 0.66f, skin: 1), new Light(0, 240, 210, Col.Gold),
            new Actor("guides/lootchest", 4, 76, "open", 0.84f, skin: 2)),
        new("WIKI_DRAGON", "heroes/kind_lenny", "background-8", new Actor("effects/ad_dragon", 70, 216, "idle", 0.92f),
            new Actor("heroes/kind_lenny", -170, 84, "victory_1", 0.92f)),
        new("WIKI_TRINKET_SMITHING", "heroes/ida", "background-5", new Thing("anvil/anvil", 90, 140, 190), new Light(90, 230, 130, Col.Gold),
            new Thing("tri_moon", 90, 246, 116), new Actor("heroes/ida", -100, 84, "attack_1")),
        new("WIKI_LORE", "enemies/boss_wise_snake", "background-7", new Thing("gate/gate", 150, 224, 250),
            new Actor("enemies/boss_wise_snake", -90, 84, "idle", 0.8f)),
        new("WIKI_EFFECTS", "heroes/druid", "background-8", new Actor("heroes/druid", 0, 84, "idle_1"), new Thing("ice/ice", -170, 250, 110, -10),
            new Thing("lightning/bolt", 160, 290, 110, 8), new Thing("heart/heart", 190, 150, 100)),
        new("WIKI_SELECTING_GATE", "heroes/blind_archer", "background-7", new Thing("gate/gate", -180, 190, 170), new Thing("gate/gate", 0, 230, 230),
            new Thing("gate/gate", 180, 190, 170), new Actor("heroes/blind_archer", -60, 60, zoom: 0.8f)),
        new("WIKI_DUST", "enemies/boss_wise_snake", "background-6", new Actor("enemies/boss_wise_snake", -120, 84, "idle", 0.8f),
            new Light(140, 200, 190, Col.Purple), new Thing("dust/dust", 140, 206, 190)),
        new("WIKI_PROCESS", "heroes/thour", "background-7", new Actor("enemies/dwarf_corrupted", 96, 108, "idle_1", 0.94f, true),
            new Actor("enemies/elf_corrupted", 206, 84, "idle_1", 0.94f, true), new Actor("heroes/thour", -118, 84, "roar_1", 0.9f, from: 0.3f)),
        new("WIKI_REST_BONUS", "heroes/babu", "background-4", new Actor("enemies/boss_wise_snake", -60, 84, "idle", 0.8f),
            new Thing("aeon/crystal", 130, 170, 130), new Thing("zzz/zzz", 20, 320, 84)),
        new("WIKI_CHARMS", "heroes/bomberman", "background-6", new Thing("charm_bouncing_bolt", -150, 260, 160, -8), new Thing("charm_quackatoa", 0, 300, 170),
            new Thing("charm_frosty_storm", 150, 260, 160, 8), new Actor("heroes/bomberman", 0, 50, "victory_1", 0.78f)),
        new("WIKI_CHOOSE", "heroes/sheela", "background-8", new Thing("charm_angelic_ward", -10, 220, 170, -6), new Thing("charm_berserk", 150, 250, 170, 5),
            new Actor("heroes/sheela", -170, 84)),
        new("WIKI_CHARM_LEVEL", "heroes/warlock", "background-7", new Light(90, 220, 210, Col.Green), new Thing("charm_time_warper", 80, 220, 210),
            new Thing("up/green", 190, 280, 110), new Actor("heroes/warlock", -140, 84)),
        new("WIKI_CURSES", "heroes/warlock", "background-5", new Thing("curse_ghostly_heroes", 60, 280, 150, -6),
            new Thing("curse_stun_hero", 190, 200, 150, 8), new Actor("heroes/warlock", -110, 84, "victory_1")),
    ];

    static readonly SKColor gameMark = Col.Red, riftMark = Col.Purple;
    /// <summary>
    /// From lowest to highest. GetText pairs entry i with hero level colour i + 1, so the order
    /// must match that table, whose entry 0 is passed over.
    /// </summary>
    static readonly string[] ranks = ["UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY", "UI_LEVEL_MYTHICAL"];

    public readonly GameButton tabGameInfoButton, tabDezInfoButton;
    readonly Bookmark game = new(gameMark), rift = new(riftMark);
    /// <summary>
    /// Starts as an empty element that was never added, so that Turn has something to destroy the
    /// first time and needs no null check.
    /// </summary>
    Element page = new();

    public HubOptionsWiki() : base("book/book")
    {
        // Both tabs are added before the sheet, so that it covers the lower ends of their
        // bookmarks. They end at 124 + 82 = 206, just where the sheet begins.
        Add(tabGameInfoButton = new GameButton { area = (64, 124, 300, 82), deltaScaleOnDown = 0, Children = [game] });
        Add(tabDezInfoButton = new GameButton { area = (380, 124, 300, 82), deltaScaleOnDown = 0, Children = [rift] });
        Add(new Sheet { area = (24, 206, 1032, 1686) });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_BUTTON_GAME_INFO");
        (game.text, rift.text) = (LM.Get("UI_WIKI_GAME_TAB"), LM.Get("UI_RIFT"));
    }

    /// <summary>
    /// Every change of page goes through here, which keeps the bookmarks in step with the content.
    /// The element passed in must be a fresh one, since the next turn destroys it.
    /// </summary>
    void Turn(bool isRift, Element next)
    {
        (game.isOpen, rift.isOpen) = (!isRift, isRift);
        // The old page goes before the new one is added, so the two never lie over each other and
        // nothing piles up under this element.
        page.Destroy();
        Add(page = next);
        page.AppearPainted();
        // The fade begins just above zero and lasts 0.16. The start value has to be set before
        // FadeTo, or there would be nothing to fade from.
        page.alpha = 0.05f;
        page.FadeTo(1, 0.16f);
    }

    /// <param name="sections">Those that the player may read.</param>
    public void ShowContents(bool isRift, int[] sections, Action<int> open)
    {
        Element list = new() { area = (0, 0, 1080, 1920) };
        foreach (var (i, number) in sections.Index())
        {
            // An odd last tile is centred: (1080 - 476) / 2 = 302. The others stand at x = 56 or
            // 548.
            var isAlone = i % 2 == 0 && i == sections.Length - 1;
            // Rows are 326 apart, so ten tiles make five rows, the last from 1542 to 1854, within
            // the sheet that ends at 1892. A sixth row would begin at 1868 and run off it. The
            // action gets the section's number and not its place in the list, as the two differ
            // once a section is left out.
            list.Add(new GameButton
            {
                area = (isAlone ? 302 : 56 + i % 2 * 492, 238 + i / 2 * 326, 476, 312), onClick = () => open(number),
                Children =
                [
                    new Card(),
                    new Tableau { area = (16, 16, 444, 216), place = all[number].place, isCalm = true, items = all[number].items, clipRadius = 14 },
                    new Label { area = (20, 240, 436, 54), style = Styles.CardName.At(33), text = GetTitle(number) },
                ],
            });
        }
        Turn(isRift, list);
    }

    /// <summary>
    /// Builds one page: picture, title, text, the margin remark and the buttons for turning. The
    /// neighbours come from the list and not from number ± 1, so sections that the player may not
    /// read yet are skipped.
    /// </summary>
    public void ShowSection(int number, int[] sections, Action<int> open, Action close)
    {
        var section = all[number];
        // The number has to be in the list. With sections 0, 1, 2, 3, 5 and number 5, the place is
        // 4: the page reads "5 / 5", back leads to 3, and the section counts as the last.
        var at = Array.IndexOf(sections, number);
        // On the last page there is no next entry to read, so the green button takes the label of
        // the contents and the close action, and loses its chevron. The back button is likewise
        // switched off at place 0, where sections[at - 1] would be out of range.
        var isLast = at == sections.Length - 1;
        // The number alone tells which bookmark is open: 9 is still the game, 10 is a rift.
        Turn(number >= GAME, new Element
        {
            area = (0, 0, 1080, 1920),
            Children =
            [
                new Tableau { area = (60, 244, 960, 700), place = section.place, items = section.items, clipRadius = 20 },
                new Label { area = (70, 968, 940, 90), style = Styles.CardName.At(68), text = GetTitle(number) },
                new Divider { area = (260, 1060, 560, 20), onPaper = true },
                new Label { area = (96, 1094, 888, 330), style = Styles.CardBody.At(44), wrap = true, onPaper = true, text = GetText(section) },
                new Portrait { area = (72, 1460, 184, 184), figure = section.who, color = Col.Gold },
                new Speech { area = (306, 1468, 706, 160), tail = 78, fontSize = 38, text = LM.Get("PAGES_" + section.text) },
                new GameButton { area = (60, 1724, 124, 124), look = "blue", symbol = "back/white", interactable = at > 0,
                    onClick = () => open(sections[at - 1]) },
                new Label { area = (194, 1724, 200, 120), style = Styles.CardName.At(36).With(Col.PaperText), text = $"{at + 1} / {sections.Length}" },
                new GameButton
                {
                    area = (404, 1724, 616, 124), look = "green", margin = 88, label = isLast ? LM.Get("PAGES_CONTENTS") : GetTitle(sections[at + 1]),
                    onClick = isLast ? close : () => open(sections[at + 1]),
                    Children = [new Chevron { area = (550, 40, 26, 38), color = Col.White, isOutlined = true, active = !isLast }],
                },
            ],
        });
    }

    /// <summary>
    /// Number 3 gives "WIKI_PRESTIGE_TITLE". The charm level is the exception, with a key that
    /// doesn't follow the pattern.
    /// </summary>
    static string GetTitle(int number) => LM.Get(all[number].text == "WIKI_CHARM_LEVEL" ? "PAGES_CHARM_LEVEL" : all[number].text + "_TITLE");

    /// <summary>
    /// Only the text on items has gaps to fill: the six rank names, each in its colour. A colour
    /// that prints as "#ff8040c0" loses its first three characters and gets "FF" at the end, so
    /// "8040c0FF": the alpha moves from the front to the back.
    /// </summary>
    static string GetText(Section section) => section.text != "WIKI_ITEMS" ? LM.Get(section.text + "_DESC")
        : LM.GetFormat("WIKI_ITEMS_DESC",
            ranks.Select(object (key, i) => VM.cs(LM.Get(key), HeroPortrait.colorsHeroLevel[i + 1].ToString()[3..] + "FF")).ToArray());

    /// <summary>Paper, with the edges of the pages below it.</summary>
    sealed class Sheet : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.SoftShadow(box, 26, 8, 12, 0.5f);
            canvas.Round(box, 28, Col.Ink);
            // Painted from the lowest page up, each one 6 shorter than the one before: the bottoms
            // lie 5, 11, 17 and 23 above the box's edge, so a strip of every lower page stays in
            // sight. The shade alternates between 0.35 and 0 to tell the strips apart. Counting
            // the other way would let the longest page hide the rest.
            for (var page = 3; page >= 0; page--)
                canvas.Round(new SKRect(box.Left + 5, box.Top + 5, box.Right - 5, box.Bottom - 23 + page * 6), 24,
                    page == 0 ? Col.Paper.Light(0.4f) : Col.PaperShade.Shade(page % 2 * 0.35f), page == 0 ? Col.Paper : Col.PaperShade.Shade(page % 2 * 0.35f));
        }
    }

    sealed class Bookmark(SKColor color) : Element
    {
        public string text { get; set => Set(ref field, value); } = "";
        public bool isOpen { get; set => Set(ref field, value); }

        /// <summary>
        /// Draws beyond its own box on purpose: the mark ends 48 below it, where the sheet lies
        /// over it. A closed mark begins 14 lower, so the open one stands out.
        /// </summary>
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // It reaches below the sheet.
            var mark = new SKRect(box.Left, isOpen ? box.Top : box.Top + 14, box.Right, box.Bottom + 48);
            canvas.Round(mark, 22, Col.Ink);
            // The fill is inset by 5 on three sides, which leaves an ink edge, but runs 10 past
            // the bottom, so that no edge or rounded corner closes the mark there.
            canvas.Round(new SKRect(mark.Left + 5, mark.Top + 5, mark.Right - 5, mark.Bottom + 10), 18, color.Light(isOpen ? 0.3f : 0),
                isOpen ? color : color.Shade());
            // The text hangs from the top of the mark and not of the box, so it sinks by 14
            // together with a closed one.
            canvas.Fit(text, new SKRect(mark.Left + 20, mark.Top, mark.Right - 20, mark.Top + 82), Styles.Button.At(36), alpha: isOpen ? 1 : 0.75f);
        }
    }
}
