/*
 * Lays out the options page of the hub: three sound cards on top, a grid of doors below them, a
 * remark in the space left over, and a strip with buttons, version and player ID at the bottom.
 * The constructor builds the controls once, and OptionsScreen then gives them their actions and
 * feeds in the state. Doors and remark get their areas only from Arrange, so it has to run before
 * the page is seen. Texts come from InitStrings, ShowPlayer and Comment.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All that one sets without thinking, and the ways to all that one reads.</summary>
public sealed class HubOptions : HubPage
{
    /// <summary>
    /// The cards end at 126 + 424 = 550, so DOORS begins 24 below them. BOTTOM is the top edge of
    /// the two wide buttons, and the remark ends 20 above it.
    /// </summary>
    const float LEFT = 24, WIDTH = 1032, GAP = 12, DOORS = 574, DOOR = 112, BOTTOM = 1738;

    public readonly SoundCard sound = new("heroes/ida", "attack_1", "background-1", new Tableau.Thing("burst/burst", 112, 96, 110))
    {
        area = (24, 126, 336, 424),
    };
    public readonly SoundCard music = new("heroes/jim", "victory_1", "background-9") { area = (372, 126, 336, 424) };
    public readonly SoundCard voice = new("heroes/babu", "idle_1", "background-2", new Tableau.Word(LKeys.PAGES_TEA, 78, 350, 124))
    {
        area = (720, 126, 336, 424),
    };

    public readonly PageDoor buttonLanguage = new("globe/globe", "UI_OPTIONS_LANGUAGE"), buttonAchievements = new("trophy/trophy", "UI_OPTIONS_ACHIEVEMENTS"),
        buttonGameInfo = new("book/book", "UI_BUTTON_GAME_INFO"), buttonUpdateInfo = new("scroll/scroll", "UI_PATCH_NOTES"),
        buttonContact = new("lantern/lantern", "UI_OPTIONS_SUPPORT"),
        buttonCommunity = new("campfire/campfire", "OPTIONS_COMMUNITY"), buttonWiki = new("map/map", "OPTIONS_WIKI"),
            buttonCredits = new("mask/maskgold", "UI_OPTIONS_CREDITS");

    public readonly GameButton buttonAdvancedOptions, buttonDeleteSave, buttonSecret, playfabidCoppier;
    readonly Label textVersion, textPlayfabId;
    readonly Remark remark = new("background-3");
    readonly PageDoor[] doors;

    // Each holds up a sign.
    static readonly Tableau.Item[] votes =
    [
        .. new[] { (x: 34, y: 78), (x: 182, y: 56), (x: 330, y: 82) }.SelectMany(static at => (Tableau.Item[])
        [
            new Tableau.Thing("stick/stick", at.x - 14, at.y + 94, 76, -45), new Tableau.Thing("cross/red", at.x - 14, at.y + 134, 66),
            new Tableau.Actor("effects/curly", at.x, at.y, zoom: 0.66f, flip: true, from: at.x / 400f),
        ]),
    ];

    public HubOptions() : base("cog/steelonly")
    {
        foreach (var card in (SoundCard[])[sound, music, voice]) Add(card);
        // This order is the order on the page, left to right and then down. InitStrings and
        // Arrange both walk this array, so a door that is missing here gets neither text nor area.
        doors = [buttonLanguage, buttonGameInfo, buttonUpdateInfo, buttonAchievements, buttonCredits, buttonContact, buttonCommunity, buttonWiki];
        foreach (var door in doors) Add(door);
        Add(remark);
        Add(buttonAdvancedOptions = new GameButton { area = (24, BOTTOM, 510, 96), look = "blue", symbol = "cog/steelonly" });
        Add(buttonDeleteSave = new GameButton { area = (546, BOTTOM, 510, 96), look = "red" });
        Add(textVersion = new Label { area = (52, 1842, 400, 50), style = Styles.PanelNote, align = Align.Left });
        // Lies over most of the version label and carries no text or look, so that a press on the
        // version lands here.
        Add(buttonSecret = new GameButton { area = (24, 1836, 380, 76), deltaScaleOnDown = 0 });
        Add(playfabidCoppier = new GameButton { area = (576, 1836, 480, 76),
            Children = [textPlayfabId = new Label { insets = (0, 6, 28, 14), style = Styles.PanelNote, align = Align.Right }] });
    }

    /// <param name="id">Null for a player who never met the service.</param>
    public void ShowPlayer(string? id)
    {
        // The copying action in OptionsScreen takes the last ID of a list and needs one to be
        // there, hence no button without an ID.
        playfabidCoppier.active = id != null;
        textPlayfabId.text = "ID: " + id;
    }

    public void InitStrings(string version)
    {
        textHeader.text = LM.Get("UI_BACK");
        sound.caption = LM.Get("UI_SETTINGS_SOUND_EFFECTS");
        music.caption = LM.Get("UI_OPTIONS_MUSIC");
        voice.caption = LM.Get("UI_SETTINGS_VOICES");
        foreach (var door in doors) door.InitStrings();
        buttonLanguage.note = LM.Get("LANGUAGE_NAME");
        buttonAdvancedOptions.label = LM.Get("OPTIONS_ADVANCED");
        buttonDeleteSave.label = LM.Get("OPTIONS_HARD_RESET");
        textVersion.text = LM.Get("UI_OPTIONS_VERSION", version);
    }

    /// <summary>The doors that lead somewhere, in two columns; the guide takes what is left.</summary>
    public void Arrange(Func<PageDoor, bool> leadsSomewhere)
    {
        PageDoor[] shown = [.. doors.Where(leadsSomewhere)];
        foreach (var door in doors) door.active = shown.Contains(door);
        const float HALF = (WIDTH - GAP) / 2;
        // Places count only the shown doors, so hidden ones leave no hole. With seven, the last
        // has i = 6: left column, fourth row, y = 574 + 3 * 124 = 946, and as it has no neighbour
        // it takes the full 1032 instead of 510.
        foreach (var (i, door) in shown.Index())
            door.area = (LEFT + i % 2 * (HALF + GAP), DOORS + i / 2 * (DOOR + GAP), i == shown.Length - 1 && i % 2 == 0 ? WIDTH : HALF, DOOR);
        // Rows are rounded up: seven doors make four, so y = 574 + 4 * 124 + 12 = 1082 and the
        // remark is 1738 - 20 - 1082 = 636 high.
        var y = DOORS + (shown.Length + 1) / 2 * (DOOR + GAP) + GAP;
        remark.area = (LEFT, y, WIDTH, BOTTOM - 20 - y);
    }

    /// <summary>The guide has an opinion on everything that is switched off.</summary>
    public void Comment(bool isMusicOff, bool isSoundOff, bool isVoiceOff)
    {
        // The first match wins, so with music and voices both off only the music is spoken of.
        if (isMusicOff) remark.Say(LM.Get("PAGES_GUIDE_NO_MUSIC"), votes);
        else if (isSoundOff)
            remark.Say(LM.Get(LKeys.PAGES_GUIDE_NO_SOUND), new Tableau.Thing("snail/snail", 220, 110, 120), new Tableau.Word("...", 236, 216, 104));
        else if (isVoiceOff) remark.Say(LM.Get(LKeys.PAGES_GUIDE_NO_VOICES), new Tableau.Actor("heroes/babu", 210, 52, "victory_1", 0.9f, true));
        else remark.Say(LM.Get("UI_OPTIONS_GUIDE"));
    }
}
