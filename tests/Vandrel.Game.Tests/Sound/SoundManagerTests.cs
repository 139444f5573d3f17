/*
 * Drives a SoundManager together with the mixer it plays through, on a small sound script written
 * to a temporary folder. The constructor loads that script and waits for the clips; the tests then
 * start sounds and judge them by the peak of the mixed samples, by activeCount or by the list of
 * voices. Time passes only when a test asks for it, through Listen or PlayUntil, which pair one
 * mixed block with one manager step of 0.01 s. The last test leaves playback aside and compares
 * clip names found by reflection and in the assemblies' string literals with the shipped sound
 * library.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;
using Environment = Vandrel.Simulation.Environment;

namespace Vandrel.Game.Tests;

public sealed partial class SoundManagerTests
{
    /// <summary>
    /// The numbers below carry the tests. A tone lasts 0.01 + 0.9 + 0.1 = 1.01 s, so listening for
    /// 1.2 s outlives a single sound. Tempo 300 makes a beat 0.2 s, a bar of four beats 0.8 s and
    /// two bars 1.6 s. Loudness is the same in each family, which keeps peaks comparable.
    /// </summary>
    const string TEXTS = """
        mix table
          crowd loudness=-20 voices=99 gap=0
          choir loudness=-20 voices=2 gap=0
          voice loudness=-20 voices=99 gap=0
          shy loudness=-20 voices=99 gap=0.4
          coin loudness=-20 voices=99 streak=0.5
          music loudness=-20 voices=4 yields=9
          instrument loudness=-20
        template second
          clip family=crowd variations=1
          tone tone pitch=300 attack=0.01 hold=0.9 decay=0.1
        sound a : second
        sound b : second
        sound sung : second
          clip family=choir
        sound said : second
          clip family=voice
        sound whispered : second
          clip family=shy
        sound gold : second
          clip family=coin variations=4
          tone pitch=F4|G4|A4|C5
        sound reed : second
          clip family=instrument root=C4
        song musicStandard
          tempo 300
          track reed
          section A
            chords C C C C
            reed 1...
          play A
        song musicStandardBoss : musicStandard
        song musicStandard.FOREST : musicStandard
          section A
            chords F F F F
        song musicStandardBoss.FOREST : musicStandard.FOREST
        """;

    /// <summary>Two bars of the songs above, in seconds.</summary>
    const float PHRASE = 1.6f;

    readonly Mixer mixer = new();
    readonly SoundManager manager;

    /// <summary>
    /// xUnit builds a new instance for each test, so mixer, manager and voices are never shared
    /// between tests.
    /// </summary>
    public SoundManagerTests()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "all.sound"), TEXTS);
        Directory.CreateDirectory(Path.Combine(folder, "left"));
        File.WriteAllText(Path.Combine(folder, "left", "all.sound"), "sound gone : second\n");
        manager = new SoundManager(mixer, folder);
        // The bundle is read completely and dropped again before the first UpdateSound, so that a
        // test can check that "gone" never becomes a clip.
        manager.LoadBundle("left").Wait();
        manager.UnloadBundle("left");
        manager.LoadBundle(SoundArchieve.SCENE);
        string[] names = ["a", "b", "sung", "said", "whispered", "gold/0", "gold/1", "gold/2", "gold/3"];
        // Clips turn up while UpdateSound is being called, hence the polling; a step of 0 lets no
        // playing time pass. The folder may be deleted only after this wait, and the limit is five
        // minutes.
        SpinWait.SpinUntil(() =>
        {
            manager.UpdateSound(0);
            return names.All(name => manager.GetClipLength(name) > 0);
        }, 300000);
        Directory.Delete(folder, true);
    }

    /// <summary>Lets the device play on, and the manager with it.</summary>
    float Listen(float seconds)
    {
        // 960 samples belong to a step of 0.01 s. Block size and step must change together, or the
        // mixer's clock and the manager's would drift apart. The result is the highest peak of the
        // whole span, so a sound that starts late in it still counts.
        var block = new float[960];
        float loudest = 0;
        for (var time = 0f; time < seconds; time += 0.01f)
        {
            mixer.Mix(block);
            loudest = Math.Max(loudest, block.Max(Math.Abs));
            manager.UpdateSound(0.01f);
        }
        return loudest;
    }

    /// <summary>
    /// The defaults describe an effect without an owner, so a test names only what matters to it.
    /// </summary>
    void Play(string clip, string by = "", bool isVoice = false, SoundType type = SoundType.GAMEPLAY) => manager.PlaySimple(type, by, isVoice, 0, 1, clip);

    [Fact]
    public void What_was_left_before_it_was_rendered_is_not_kept() => Assert.Equal(0, manager.GetClipLength("gone"));

    /// <summary>
    /// The 25 requests exceed the limit and the surplus is refused, while a loop is still admitted
    /// on top. After 1.2 s the single sounds have run out and the loop remains; at 3.2 s it is past
    /// its last time, 3, and gone too.
    /// </summary>
    [Fact]
    public void A_full_stage_takes_no_more_single_sounds_but_loops()
    {
        for (var i = 0; i < 25; i++) Play("a");
        Assert.Equal(SoundManager.MAX_ACTIVE_SOURCES_ALLOWED, manager.activeCount);
        manager.PlayLooped(SoundType.GAMEPLAY, "", 0, 1, "b", 0, 1, 2, 3);
        Assert.Equal(SoundManager.MAX_ACTIVE_SOURCES_ALLOWED + 1, manager.activeCount);
        Listen(1.2f);
        Assert.Equal(1, manager.activeCount);
        Listen(2);
        Assert.Equal(0, manager.activeCount);
    }

    /// <summary>
    /// HORATIO's second line is refused because his first still runs, but SAM may speak beside him.
    /// The later count of 2 also shows that cancelled voices no longer count: four singers were
    /// asked for and the choir family allows two.
    /// </summary>
    [Fact]
    public void Nobody_talks_over_himself_and_a_choir_has_two_voices()
    {
        Play("said", "HORATIO", isVoice: true);
        Play("said", "SAM", isVoice: true);
        Play("said", "HORATIO", isVoice: true);
        Assert.Equal(2, manager.activeCount);
        manager.CancelVoices();
        for (var i = 0; i < 4; i++) Play("sung");
        manager.UpdateSound(0);
        Assert.Equal(2, manager.activeCount);
    }

    /// <summary>
    /// The second request comes after 0.1 s, inside the gap of 0.4 s of the family "shy". It must
    /// neither add a voice nor cut off the first, which is why the peak is measured again
    /// afterwards.
    /// </summary>
    [Fact]
    public void Who_is_asked_twice_at_once_finishes_his_line()
    {
        Play("whispered", "HORATIO", isVoice: true);
        Listen(0.1f);
        Play("whispered", "HORATIO", isVoice: true);
        Assert.Equal(1, manager.activeCount);
        Assert.InRange(Listen(0.3f), 0.02f, 1);
    }

    [Fact]
    public void In_a_streak_the_variations_follow_each_other()
    {
        var heard = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            Play("gold");
            Listen(0.1f);
            // The newest voice stands at the end of the list.
            heard.Add(manager.voices[^1].audioClipPromise.index);
        }
        // The first variation is free, the rest must follow in a circle: a start at 2 gives 2, 3,
        // 0, 1, 2. The plays are 0.1 s apart, well within the streak of 0.5 s.
        Assert.Equal(Enumerable.Range(heard[0], 5).Select(i => i % 4), heard);
    }

    [Fact]
    public void Cancels_stop_what_they_mean()
    {
        Play("a", "HORATIO");
        Play("said", "HORATIO", isVoice: true);
        Play("a", "music", type: SoundType.MUSIC);
        // Of effect, voice line and music only the effect goes, which leaves two.
        manager.CancelSoundEffects();
        Assert.Equal(2, manager.activeCount);
        // The beginning of an owner's name is enough to match, here "HOR" for HORATIO and below
        // "mus" for music.
        manager.CancelBy("HOR");
        Assert.Equal(1, manager.activeCount);
        manager.CancelBy("mus");
        // Cancelled sounds need a moment to fade, so the first 0.05 s are not judged.
        Listen(0.05f);
        Assert.InRange(Listen(0.1f), 0, 0.001f);
    }

    [Fact]
    public void Delays_fades_and_loops_keep_time()
    {
        manager.PlayDelayed(SoundType.UI, "", 0, 1, "a", 0.5f);
        // The start at 0.5 s lies between the two measurements: nothing up to 0.45 s, something by
        // 0.75 s. The further second carries the clip past its end, so that it can't disturb the
        // next part.
        Assert.InRange(Listen(0.45f), 0, 0.001f);
        Assert.InRange(Listen(0.3f), 0.02f, 1);
        Listen(1);
        manager.PlaySimple(SoundType.UI, "", false, 0, 1, "a", 0, 0.3f);
        // The opening peak is the yardstick for the faded end here and for the loop below.
        var full = Listen(0.3f);
        Listen(0.45f);
        Assert.InRange(Listen(0.1f), 0, full * 0.5f);
        Listen(1);
        // The four times are counted from this call. Silence is measured before 0.5, full strength
        // from 1.15 to 1.35, between the 1 and the 2, and the final count at 2.65, after the 2.5.
        manager.PlayLooped(SoundType.GAMEPLAY, "", 0, 1, "a", 0.5f, 1, 2, 2.5f);
        Assert.InRange(Listen(0.45f), 0, 0.001f);
        Listen(0.7f);
        Assert.InRange(Listen(0.2f), full * 0.8f, full * 1.2f);
        manager.isUnseen = true;
        Listen(0.05f);
        Assert.InRange(Listen(0.2f), 0, 0.001f);
        Listen(1.05f);
        Assert.Equal(0, manager.activeCount);
    }

    /// <summary>
    /// A switch has to act on both sides: sounds already playing stop, and news of the muted kind
    /// is refused. Each Update therefore sends one effect and one voice line on top of what is
    /// playing.
    /// </summary>
    [Fact]
    public void Whatever_is_switched_off_falls_silent_at_once_and_stays_so()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        sim.InitZero();
        Play("a");
        Play("said", "HORATIO", isVoice: true);
        sim.settings.setVoicesMute = true;
        Assert.Equal(["a", "b"], Update());
        (sim.settings.setSoundsMute, sim.settings.setVoicesMute) = (true, false);
        // The line refused while voices were muted must not have started the 0.4 s gap of "shy",
        // or it would be refused again here.
        Assert.Equal(["whispered"], Update());

        IEnumerable<string> Update()
        {
            List<SoundEvent> news = [new SoundEventUiSimple("b", 1), new SoundEventUiVoiceSimple("whispered", "SAM", 1)];
            manager.Update(0.01f, sim, news, isInHubMenus: true, isAnyUiShown: false, isInShop: false, openness: 1, isScreenLoud: false);
            // The manager starts music by itself during Update, so songs are filtered out before
            // comparing.
            return manager.voices.Select(static voice => voice.audioClipPromise.set.name).Where(static name => !name.StartsWith("music")).Order();
        }
    }

    [Fact]
    public void A_country_finishes_its_phrase_and_its_boss_has_his_own_band()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        var adventure = (ChallengeStandard)sim.worldStandard.activeChallenge;
        var block = new float[960];
        PlayUntil(() => manager.GetMusicTime() > 0.3f);
        Assert.Equal("musicStandard", Heard(SoundType.MUSIC));
        // The script writes gold/0 as F4, but the song stands on a C chord, so the note moves to
        // E4. Over the forest's F chord it stays F4.
        Assert.Equal("E4", PlayGold());

        const int forest = 30 * ChallengeStandard.NUM_WAVES_PER_STAGE, boss = 5 * ChallengeStandard.NUM_WAVES_PER_STAGE;
        // One stage before the forest its song is already being loaded, while the old one must
        // keep playing.
        adventure.LoadTotWave(forest + 1 - ChallengeStandard.NUM_WAVES_PER_STAGE);
        PlayUntil(() => manager.GetClipLength("musicStandard.FOREST") > 0);
        Assert.Equal("musicStandard", Heard(SoundType.MUSIC));
        adventure.LoadTotWave(forest + 1);
        var last = 0f;
        // The assignment inside the condition notes the music time at each step until the new song
        // is heard. Then the left side is true, the right side is skipped, and last keeps the time
        // of the step before the change.
        PlayUntil(() => Heard(SoundType.MUSIC) == "musicStandard.FOREST" || (last = manager.GetMusicTime()) < 0);
        // The remainder is the distance to the nearest multiple of 1.6 s, so 3.19 gives -0.01. The
        // tolerance of 0.03 allows three steps.
        Assert.Equal(0, MathF.IEEERemainder(last, PHRASE), 0.03f);
        Assert.InRange(manager.GetMusicTime(), 0, 0.03f);
        // The old song may still be fading out; the pitch is tested once it has left.
        PlayUntil(() => manager.voices.All(voice => !voice.isLeaving));
        Assert.Equal("F4", PlayGold());

        adventure.LoadTotWave(forest + boss);
        PlayUntil(() => manager.volumeMusicBoss == 1);
        Assert.Equal("musicStandardBoss.FOREST", Heard(SoundType.MUSIC_BOSS));

        // Over a chord with an E, an F is none.
        string PlayGold()
        {
            Play("gold/0");
            // 64 is the MIDI number of E4; any other note is reported as F4.
            return manager.voices[^1].audioClipPromise.notes[0].note == 64 ? "E4" : "F4";
        }

        // During a change of songs two voices of one type can exist, so those that are leaving
        // don't count.
        string? Heard(SoundType type) => manager.voices.LastOrDefault(voice => voice.type == type && !voice.isLeaving)?.audioClipPromise.set.name;

        // Steps run as fast as the machine allows, and the limit of five minutes is real time. The
        // simulation is given no step here; the test moves it with LoadTotWave.
        void PlayUntil(Func<bool> isReached) => Assert.True(SpinWait.SpinUntil(() =>
        {
            mixer.Mix(block);
            manager.Update(0.01f, sim, [], isInHubMenus: false, isAnyUiShown: false, isInShop: false, openness: 1, isScreenLoud: false);
            return isReached();
        }, 300000));
    }

    [Fact]
    public void Enemies_who_all_strike_for_the_first_time_sound_different()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        var enemies = sim.activeWorld.activeChallenge.enemies;
        while (enemies.Count == 0) sim.Update(0.1f, null);
        // An update without elapsed time shows the manager the enemies before one of them is named
        // as owner.
        manager.Update(0, sim, [], isInHubMenus: false, isAnyUiShown: false, isInShop: false, openness: 1, isScreenLoud: false);
        var heard = new HashSet<int>();
        for (var i = 0; i < 12; i++)
        {
            // Without an owner gold/0 means variation 0, but for an enemy the manager may choose
            // another. The pause of 1.2 s outlasts both the clip and the 0.5 s streak, so the
            // spread doesn't come from a streak.
            Play("gold/0", enemies[0].GetId());
            heard.Add(manager.voices[^1].audioClipPromise.index);
            Listen(1.2f);
        }
        Assert.True(heard.Count > 2);
    }

    /// <summary>
    /// Picks clip names out of arbitrary literals: either a known prefix followed by a capitalised
    /// name, or a lower-case beginning with a known ending. "horatioAttacks" passes by the second
    /// way, "HORATIO" by neither.
    /// </summary>
    [GeneratedRegex("^((vo|ui|totem[FIT]|earthRing|wiseSnake|adDragon)[A-Z][A-Za-z0-9]+|[a-z]+([A-Z][A-Za-z]+)?(Attacks?|Damages|Impacts|Spawns|Deaths|Collects|Skills|Loop|Ulti(Start|Attacks|End)?|Reloads?))$")]
    private static partial Regex IsClip();

    /// <summary>Names stand in the code as they are, or are put together when heroes and enemies are made.</summary>
    [Fact]
    public void Everything_that_the_code_asks_for_has_a_sound()
    {
        var library = SoundLibrary.Load(Path.Combine(AppContext.BaseDirectory, "assets", "sounds"));
        // Literals cover only names written out in full; those put together at run time are
        // collected from the created objects below.
        var written = new[] { typeof(Simulator).Assembly, typeof(SoundManager).Assembly }.SelectMany(ReadTexts).Where(text => IsClip().IsMatch(text));
        var enemies = typeof(EnemyFactory).GetMethods(BindingFlags.Public | BindingFlags.Static).Where(make => make.GetParameters().Length == 0).Select(make =>
            make.Invoke(null, null)!);
        var made = enemies.Concat(HeroFactory.CreateAll([])).SelectMany(FindClips).ToList();
        // Guards against an empty search, with which nothing could be missing and the test would
        // pass.
        Assert.True(made.Count > 200);
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        sim.InitZero();
        made.AddRange(sim.charms.allCharmEffects.Values.Select(charm => ((SoundSimple)charm.BaseData.soundTriggered).clip));
        made.AddRange(sim.rifts.allCurseEffects.Values.Select(curse => $"curseAppear.{curse.BaseData.keyWord}"));
        made.AddRange(Enum.GetNames<Environment.Bg>().Where(bg => !bg.StartsWith("RIFT", StringComparison.Ordinal)).Select(bg => $"place.{bg}"));
        var missing = written.Concat(made).Distinct().Where(name => !library.Has(name)).Order();
        // Comparing joined text instead of a count makes a failure print the missing names.
        Assert.Equal("", string.Join(" ", missing));
    }

    /// <summary>
    /// Walks the metadata heap that holds the string literals of an assembly. The loop condition
    /// moves on before the body runs, so the entry at 0 is only a starting point, and a nil handle
    /// marks the end.
    /// </summary>
    static List<string> ReadTexts(Assembly code)
    {
        using var file = new PEReader(File.OpenRead(code.Location));
        var reader = file.GetMetadataReader();
        var texts = new List<string>();
        for (var at = MetadataTokens.UserStringHandle(0); !(at = reader.GetNextHandle(at)).IsNil;) texts.Add(reader.GetUserString(at));
        return texts;
    }

    /// <summary>
    /// Inside a Sound any string counts as a clip; in other objects only strings starting with "vo"
    /// do. Nested sounds are searched recursively, so a Sound must not lead back to itself.
    /// Indexers are left out because they can't be read without arguments, and null values match no
    /// branch.
    /// </summary>
    static IEnumerable<string> FindClips(object owner)
    {
        foreach (var value in owner.GetType().GetProperties().Where(p => p.GetIndexParameters().Length == 0).Select(p => p.GetValue(owner))
            .Concat(owner.GetType().GetFields().Select(f => f.GetValue(owner))))
            if (value is string name && owner is Sound) yield return name;
            else if (value is string voice && voice.StartsWith("vo", StringComparison.Ordinal)) yield return voice;
            else if (value is Sound sound) foreach (var clip in FindClips(sound)) yield return clip;
    }
}
