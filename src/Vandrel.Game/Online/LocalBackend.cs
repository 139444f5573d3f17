using System.Globalization;

namespace Vandrel.Game;

/// <summary>
/// Answers from files of its own and the computer's clock. It knows no other players and sends nothing anywhere. For tests it can fail or be late.
/// </summary>
/// <param name="userData">What it keeps for the player.</param>
/// <param name="titleFolder">One shipped file for each key of the title data.</param>
public sealed class LocalBackend(Preferences userData, string titleFolder, Func<DateTime> clock) : IBackend
{
    const string TIME = "time", CLOCK = "clock", SET_BACK = "clock_set_back", PLAYER_ID = "player_id", CREATED = "created";

    readonly List<(float due, Action answer)> waiting = [];
    float age;

    /// <summary>The latest time that was ever told, and what the clock said then.</summary>
    DateTime time = Read(userData, TIME), clockThen = Read(userData, CLOCK);

    /// <summary>By how much the clock was set back last.</summary>
    TimeSpan setBack = new(Read(userData, SET_BACK).Ticks);

    static DateTime Read(Preferences userData, string key) =>
        new(long.TryParse(userData.GetString(key), CultureInfo.InvariantCulture, out var ticks) ? Math.Clamp(ticks, 0, DateTime.MaxValue.AddYears(-1).Ticks)
            : 0, DateTimeKind.Utc);

    public bool isFailing { get; set; }

    /// <summary>Seconds until it answers.</summary>
    public float delay { get; set; }

    public void Login(string customId, Action<Answer<Account>> onAnswer) => Reply(onAnswer, () =>
    {
        if (!userData.Has(PLAYER_ID)) Keep(PLAYER_ID, Guid.NewGuid().ToString("N")[..16].ToUpperInvariant());
        if (!userData.Has(CREATED)) Keep(CREATED, Now().Ticks.ToString(CultureInfo.InvariantCulture));
        return new Account(userData.GetString(PLAYER_ID), Read(userData, CREATED));
    });

    /// <summary>Feasts come every year: their dates in the files have a {year}.</summary>
    public void GetTitleData(IReadOnlyList<string> keys, Action<Answer<IReadOnlyDictionary<string, string>>> onAnswer) => Reply(onAnswer, () =>
    {
        var year = Now().ToString("yyyy", CultureInfo.InvariantCulture);
        return Collect(keys, key => Path.Combine(titleFolder, key + ".json") is var file && File.Exists(file)
            ? File.ReadAllText(file).Replace("{year}", year) : null);
    });

    public void GetTitleNews(Action<Answer<IReadOnlyList<TitleNewsItem>>> onAnswer) => Reply<IReadOnlyList<TitleNewsItem>>(onAnswer, () => []);

    public void GetUserData(IReadOnlyList<string> keys, Action<Answer<IReadOnlyDictionary<string, string>>> onAnswer) => Reply(onAnswer, () =>
        Collect(keys, key => userData.Has(key) ? userData.GetString(key) : null));

    public void UpdateUserData(string key, string value, Action<Answer<bool>> onAnswer) => Reply(onAnswer, () => Keep(key, value));

    public void ExecuteCloudScript(string functionName, Action<Answer<bool>> onAnswer) => Reply(onAnswer, () => functionName switch
    {
        PlayfabManager.BACKUP_SCRIPT => Keep($"{PlayfabManager.SAVE_DATA_ID} {Now():yyyy-MM-dd}", userData.GetString(PlayfabManager.SAVE_DATA_ID)),
        _ => throw new NotSupportedException($"There is no script {functionName}."),
    });

    public void WritePlayerEvent(string eventName, IReadOnlyDictionary<string, object> body, Action<Answer<bool>> onAnswer) => Reply(onAnswer, () => true);

    public void GetTime(Action<Answer<DateTime>> onAnswer) => Reply(onAnswer, Now);

    /// <summary>
    /// After the clock was set back, time goes on from where it stood, and once the clock is right again, it is simply right: no hour is
    /// lived twice, and a clock that was wrong for a while spoils nothing for good.
    /// </summary>
    DateTime Now()
    {
        var now = clock();
        var passed = now - clockThen;
        // A leap that only makes up for a clock set back is no time that has passed.
        if (passed < TimeSpan.Zero) (setBack, passed) = (-passed, TimeSpan.Zero);
        else if (passed >= setBack) (setBack, passed) = (TimeSpan.Zero, passed - setBack);
        time = now >= time ? now : time + passed;
        clockThen = now;
        userData.SetString(TIME, time.Ticks.ToString(CultureInfo.InvariantCulture));
        userData.SetString(CLOCK, clockThen.Ticks.ToString(CultureInfo.InvariantCulture));
        userData.SetString(SET_BACK, setBack.Ticks.ToString(CultureInfo.InvariantCulture));
        userData.Flush();
        return time;
    }

    bool Keep(string key, string value)
    {
        userData.SetString(key, value);
        Now();
        return true;
    }

    static IReadOnlyDictionary<string, string> Collect(IReadOnlyList<string> keys, Func<string, string?> find) =>
        keys.Select(key => (key, text: find(key))).Where(entry => entry.text != null).ToDictionary(entry => entry.key, entry => entry.text!);

    /// <summary>The work is done at once, the answer comes later.</summary>
    void Reply<T>(Action<Answer<T>> onAnswer, Func<T> work)
    {
        var answer = Ask(work);
        waiting.Add((age + delay, () => onAnswer(answer)));
    }

    Answer<T> Ask<T>(Func<T> work)
    {
        if (isFailing) return new(default, "The service can't be reached.");
        try
        {
            return new(work());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            return new(default, error.Message);
        }
    }

    public void Update(float dt)
    {
        age += dt;
        // Answers may ask again; those requests wait for the next frame.
        for (int i = 0, count = waiting.Count; i < count; i++)
        {
            if (waiting[i].due > age) continue;
            var answer = waiting[i].answer;
            waiting.RemoveAt(i--);
            count--;
            answer();
        }
    }
}
