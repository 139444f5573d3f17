/*
 * Turns amounts, percents and durations into display texts, with unit words and patterns taken
 * from LM. Amounts pass through GetDoubleString, which picks classic suffixes or scientific
 * notation by the shared NOTATION_STYLE; the floored, detailed and percent forms prepare a number
 * and then rely on it or on fixed decimals. InitStrings has to run once the language is known, and
 * again after it changes, because the suffix table is shared and keeps its words. Overloads with a
 * StringBuilder append to it, except the clock texts of GetTimeString, which clear it first.
 */
using System.Text;

namespace Vandrel.Simulation;

/// <summary>
/// CLASSIC is the zero value, so it applies until NOTATION_STYLE is set.
/// </summary>
public enum NotationStyle { CLASSIC, SCIENTIFIC }

/// <summary>Amounts, shares and durations as the short texts that every screen shows.</summary>
public static partial class GameMath
{
    /// <summary>
    /// Smaller amounts are written as whole numbers in either style.
    /// </summary>
    public const double SCIENTIFIC_NOTATION_THRESHOLD = 1000.0;

    /// <summary>Like the language, it holds for the whole program. The choice stands in <see cref="Settings"/>.</summary>
    public static NotationStyle NOTATION_STYLE { get; set; }

    /// <summary>
    /// The index is the power of 1000: 1 for thousand, 4 for trillion, 5 for AA at 1e15, 31 for AAA
    /// at 1e93.
    /// </summary>
    static readonly string[] numberSuffixes = BuildSuffixes();

    /// <summary>
    /// The order of the groups is the order of magnitude, so an entry put in the middle would
    /// rename all larger amounts. The table has 110 entries, while the largest double, about
    /// 1.8e308, needs index 102, so any finite amount finds its suffix.
    /// </summary>
    static string[] BuildSuffixes()
    {
        var letters = Enumerable.Range('A', 26).Select(letter => ((char)letter).ToString()).ToArray();
        return
        [
            "", "K", "M", "B", "T",
            .. letters.Select(letter => letter + letter),
            .. letters.Select(letter => letter + letter + letter),
            .. letters.Select(letter => letter + "4"),
            .. letters.Select(letter => letter + "5"),
            "e327",
        ];
    }

    /// <summary>The words for thousand to trillion depend on the language.</summary>
    public static void InitStrings()
    {
        // Writes into the shared array in place. The letter suffixes from index 5 on are the same
        // in every language.
        numberSuffixes[1] = LM.Get("NUMBER_K");
        numberSuffixes[2] = LM.Get("NUMBER_M");
        numberSuffixes[3] = LM.Get("NUMBER_B");
        numberSuffixes[4] = LM.Get("NUMBER_T");
    }

    public static string GetDoubleString(double x) => GetDoubleString(x, new StringBuilder(8)).ToString();

    /// <summary>
    /// Cuts amounts below 1000 to whole numbers, so 12.9 reads 12. The special values have to leave
    /// first: infinity would never end the loop in ClassicNotation. Negative infinity also reads
    /// INF.
    /// </summary>
    public static StringBuilder GetDoubleString(double x, StringBuilder stringBuilder)
    {
        if (double.IsInfinity(x)) return stringBuilder.Append("INF");
        if (double.IsNaN(x)) return stringBuilder.Append("NaN");
        if (x < 0)
        {
            // Anything between -1 and 0 would be cut to 0, and returning here avoids the text -0.
            if (x > -1) return stringBuilder.Append('0');
            stringBuilder.Append('-');
            // -4.999999 is a -5 that lost a little on the way.
            if (x > -1000 && Math.Truncate(x - 0.00001) < Math.Truncate(x)) x -= 0.00001;
            // The sign is written already, so the steps below deal with a positive size only.
            x = -x;
        }
        if (x < SCIENTIFIC_NOTATION_THRESHOLD) return stringBuilder.Append((int)x);
        if (NOTATION_STYLE == NotationStyle.CLASSIC) ClassicNotation(x, stringBuilder);
        else if (NOTATION_STYLE == NotationStyle.SCIENTIFIC)
        {
            // 12345 has exponent 4, is divided down to 1.2345 and reads 1.23E4.
            var exponent = GetExponent(x);
            for (var i = 0; i < exponent; i++) x /= 10;
            stringBuilder.Append($"{x:F2}E{exponent}");
        }
        else throw new InvalidOperationException(NOTATION_STYLE.ToString());
        return stringBuilder;
    }

    /// <summary>
    /// Expects a finite amount that isn't negative. 1234567 is divided twice to 1.234567 and reads
    /// 1.23 with the suffix at index 2.
    /// </summary>
    public static void ClassicNotation(double x, StringBuilder stringBuilder)
    {
        var thousands = 0;
        for (; x >= 1000; thousands++) x /= 1000;
        // Keeps about three digits. From 100 up the fraction is cut, so 999.9 thousand stays 999
        // and doesn't turn into 1000 with the same suffix.
        if (x >= 100) stringBuilder.Append((int)x);
        else if (x >= 10) stringBuilder.Append($"{x:F1}");
        else stringBuilder.Append($"{x:F2}");
        stringBuilder.Append(numberSuffixes[thousands]);
    }

    /// <summary>Cuts to three digits instead of rounding, so that a shown balance never exceeds the real one.</summary>
    public static string GetFlooredDoubleString(double x) => GetFlooredDoubleString(x, new StringBuilder(8)).ToString();

    public static StringBuilder GetFlooredDoubleString(double x, StringBuilder stringBuilder)
    {
        // The negated comparison also sends NaN on to GetDoubleString, together with negatives and
        // amounts below 1000, which are cut there anyway.
        if (!(x >= 1000) || double.IsInfinity(x)) return GetDoubleString(x, stringBuilder);
        // The unit is the place of the third digit. For 12399 the exponent is 4 and the unit 100,
        // which leaves 12300 and the classic text 12.3K; unfloored, the one decimal would round up
        // to 12.4K.
        var unit = Math.Pow(10, GetExponent(x) - 2);
        return GetDoubleString(unit * Math.Floor(x / unit), stringBuilder);
    }

    // The logarithm is rounded to single precision, the amount never is: (float)1e300 would be infinite.
    static int GetExponent(double x) => (int)MathF.Floor((float)Math.Log10(x));

    /// <summary>
    /// Shows two decimals below 10, one below 100 and none above, without trailing zeros: 5 reads 5
    /// and 12.5 reads 12.5. This overload uses no suffixes, however large the number.
    /// </summary>
    public static string GetDetailedNumberString(float x) =>
        float.IsInfinity(x) ? "INF"
        : float.IsNaN(x) ? "NaN"
        : x < 0 ? "-" + GetDetailedNumberString(-x)
        : x >= 100 ? x.ToString("F0")
        : WithoutZeros(x >= 10 ? x.ToString("F1") : x.ToString("F2"));

    /// <summary>
    /// Works like the float overload up to 1000, then hands over to GetDoubleString for suffixes or
    /// exponents.
    /// </summary>
    public static string GetDetailedNumberString(double x) =>
        double.IsInfinity(x) ? "INF"
        : double.IsNaN(x) ? "NaN"
        : x < 0 ? "-" + GetDetailedNumberString(-x)
        : x >= 1000 ? GetDoubleString(x)
        : x >= 100 ? x.ToString("F0")
        : WithoutZeros(x >= 10 ? x.ToString("F1") : x.ToString("F2"));

    /// <summary>
    /// Needs a text with decimals, because 100 would shrink to 1; that is why F0 results don't come
    /// here. 12.0 loses its zero and then the bare separator, whichever character the culture uses.
    /// </summary>
    static string WithoutZeros(string number)
    {
        var cut = number.TrimEnd('0');
        return char.IsAsciiDigit(cut[^1]) ? cut : cut[..^1];
    }

    // Whole percents are cut, and 1.15 - 1 is a little less than 0.15.

    /// <param name="number">A fraction: 0.25 reads 25%.</param>
    public static string GetPercentString(float number, bool round) =>
        LM.Get("PERCENT", round ? GetDoubleString(MathF.Round(number * 100f, 3)) : GetDetailedNumberString((int)MathF.Round(number * 10000f) / 100f));

    /// <summary>
    /// With round, the noise is removed at six decimals before GetDoubleString cuts:
    /// 14.99999999999999 becomes 15 and not 14. Without it, 0.1234 reads 12.3.
    /// </summary>
    public static string GetPercentString(double number, bool round) =>
        LM.Get("PERCENT", round ? GetDoubleString(Math.Round(number * 100, 6)) : GetDetailedNumberString(number * 100));

    /// <summary>
    /// Part seconds are cut, so 59.9 shows 59.
    /// </summary>
    public static string GetTimeInSecondsString(float timeInSeconds) => LM.Get("TIME_SEC_SHORT", FloorToInt(timeInSeconds));

    public static string GetTimeInMilliSecondsString(float timeInSeconds)
    {
        // The sign is set aside because flooring -1.5 would give -2 whole seconds.
        var sign = timeInSeconds < 0 ? "-" : "";
        timeInSeconds = MathF.Abs(timeInSeconds);
        var seconds = FloorToInt(timeInSeconds);
        var hundredths = (timeInSeconds - seconds) * 100f;
        var tenths = RoundToInt(hundredths / 10f);
        // The number is put together by hand, so the separator of the game's language has to be
        // fetched.
        var point = LM.culture.NumberFormat.NumberDecimalSeparator;
        // The order of the cases matters. 2.97 has ten rounded tenths and must carry over to 3
        // before it could read 2.10. 1.25 reads 1.2, as a half rounds to the even digit, 1.05
        // keeps both decimals, and less than a hundredth is dropped.
        var number =
            tenths == 10 ? $"{seconds + 1}"
            : hundredths >= 10 ? $"{seconds}{point}{tenths}"
            : hundredths >= 1 ? $"{seconds}{point}{hundredths:00}"
            : $"{seconds}";
        return LM.Get("TIME_SEC_SHORT", sign + number);
    }

    /// <summary>Clock text: 59, 1:05, 1:00:05, 25:00:00.</summary>
    public static string GetTimeString(int timeInSeconds) => GetTimeString(timeInSeconds, new StringBuilder(8)).ToString();
    /// <summary>
    /// Fractions are floored here and in the overloads for double, so a clock shows 59 until the
    /// full minute is reached.
    /// </summary>
    public static string GetTimeString(float timeInSeconds) => GetTimeString(FloorToInt(timeInSeconds));
    public static string GetTimeString(double timeInSeconds) => GetTimeString(RoundDoubleToInt(timeInSeconds));
    public static StringBuilder GetTimeString(float timeInSeconds, StringBuilder stringBuilder) => GetTimeString(FloorToInt(timeInSeconds), stringBuilder);
    public static StringBuilder GetTimeString(double timeInSeconds, StringBuilder stringBuilder) =>
        GetTimeString(RoundDoubleToInt(timeInSeconds), stringBuilder);

    /// <summary>Empties the builder first.</summary>
    public static StringBuilder GetTimeString(int timeInSeconds, StringBuilder stringBuilder)
    {
        // Lets a caller reuse one builder for a running clock; text appended earlier is lost.
        stringBuilder.Clear();
        // 3725 seconds give 1 hour, 62 - 60 = 2 minutes and 5 seconds. Hours have no upper bound,
        // as there is no unit for days.
        int hours = timeInSeconds / 3600, minutes = timeInSeconds / 60 - hours * 60, seconds = timeInSeconds % 60;
        return timeInSeconds >= 3600 ? stringBuilder.Append($"{hours}:{minutes:00}:{seconds:00}")
            : minutes >= 1 ? stringBuilder.Append($"{minutes}:{seconds:00}")
            : stringBuilder.Append(seconds);
    }

    /// <summary>
    /// Hours is the part within the day, so 26 hours become one day and 2:00:00. Below a minute the
    /// seconds get a unit, unlike in the overload for int.
    /// </summary>
    public static string GetTimeString(TimeSpan time)
    {
        var clock = $"{time.Hours}:{time.Minutes:00}:{time.Seconds:00}";
        return time.Days >= 1 ? LM.GetFormat("DAY_AND_TIME", time.Days, clock)
            : time.Hours >= 1 ? clock
            : time.Minutes >= 1 ? $"{time.Minutes}:{time.Seconds:00}"
            : LM.Get("TIME_SEC_SHORT", time.Seconds);
    }

    /// <summary>Every unit from the largest down: 1h 02m 05s.</summary>
    public static string GetLocalizedTimeString(TimeSpan time) =>
        GetLocalizedTimeString(time.Days, time.Hours, time.Minutes, time.Seconds, new StringBuilder()).ToString();

    public static StringBuilder GetLocalizedTimeString(float seconds, StringBuilder stringBuilder)
    {
        // 90061 seconds split into 1 day and a rest of 3661, which gives 1 hour, 1 minute and 1
        // second.
        int days = (int)(seconds / 86400f), rest = (int)(seconds % 86400f);
        return GetLocalizedTimeString(days, rest / 3600, rest % 3600 / 60, rest % 60, stringBuilder);
    }

    /// <summary>
    /// Leading zero units are skipped, but after the first one shown all smaller units follow, even
    /// at zero. Seconds are added in any case, so the text is never empty.
    /// </summary>
    public static StringBuilder GetLocalizedTimeString(int days, int hours, int minutes, int seconds, StringBuilder stringBuilder)
    {
        var isFirst = true;
        if (days >= 1) Add("DATETIME_DAYS", days);
        if (!isFirst || hours >= 1) Add("DATETIME_HOURS", hours);
        if (!isFirst || minutes >= 1) Add("DATETIME_MINUTES", minutes);
        Add("DATETIME_SECONDS", seconds);
        return stringBuilder;

        void Add(string key, int value)
        {
            // The first unit has no space before it and no padding; the later ones have two
            // digits.
            if (!isFirst) stringBuilder.Append(' ');
            stringBuilder.Append(LM.Get(key, isFirst ? value.ToString() : value.ToString("00")));
            isFirst = false;
        }
    }

    /// <summary>The two largest units.</summary>
    public static string GetTimeDatailedShortenedString(TimeSpan time) =>
        time.Days >= 1 ? LM.Get("DATETIME_DAYS", time.Days) + " " + LM.Get("DATETIME_HOURS", time.Hours)
        : time.Hours >= 1 ? LM.Get("DATETIME_HOURS", time.Hours) + " " + LM.Get("DATETIME_MINUTES", time.Minutes)
        : time.Minutes >= 1 ? LM.Get("DATETIME_MINUTES", time.Minutes) + " " + LM.Get("DATETIME_SECONDS", time.Seconds)
        : LM.Get("DATETIME_SECONDS", time.Seconds);

    /// <summary>The three largest units that aren't zero.</summary>
    public static string GetTimeRecursive(TimeSpan time)
    {
        (string key, int value)[] units =
        [
            ("DATETIME_YEARS", time.Days / 365), ("DATETIME_DAYS", time.Days % 365),
            ("DATETIME_HOURS", time.Hours), ("DATETIME_MINUTES", time.Minutes), ("DATETIME_SECONDS", time.Seconds),
        ];
        // Zeros are dropped before three are taken, so 1 day, 0 hours, 5 minutes and 7 seconds
        // shows days, minutes and seconds. A zero span gives an empty text.
        return string.Join(' ', units.Where(unit => unit.value > 0).Take(3).Select(unit => LM.Get(unit.key, unit.value)));
    }

    /// <summary>The largest unit only.</summary>
    /// <param name="capsOn">Long names of the units.</param>
    public static string GetTimeLessDetailedString(double timeInSeconds, bool capsOn) =>
        GetTimeLessDetailedString(timeInSeconds, new StringBuilder(), capsOn).ToString();

    public static StringBuilder GetTimeLessDetailedString(double timeInSeconds, StringBuilder stringBuilder, bool capsOn)
    {
        // Cut at each stage, so 5399 seconds read as 1 hour.
        var s = RoundDoubleToInt(timeInSeconds);
        var (value, unit) =
            s >= 3600 ? (s / 3600, HourName(capsOn))
            : s / 60 >= 1 ? (s / 60, MinuteName(capsOn))
            : (s % 60, SecondName(capsOn));
        return stringBuilder.Append(LM.Get(unit, value));
    }

    /// <summary>Hours, minutes and seconds without the zero ones.</summary>
    public static string GetTimeDetailedString(double timeInSeconds, bool capsOn)
    {
        var s = RoundDoubleToInt(timeInSeconds);
        (int value, string unit)[] units =
            [(s / 3600, HourName(capsOn)), (s / 60 % 60, MinuteName(capsOn)), (s % 60, SecondName(capsOn))];
        // 7205 seconds show 2 hours and 5 seconds. Below one second nothing is left and the text
        // is empty.
        return string.Join(' ', units.Where(part => part.value > 0).Select(part => LM.Get(part.unit, part.value)));
    }

    /// <summary>
    /// These return text keys, which the callers pass to LM.
    /// </summary>
    static string HourName(bool isLong) => isLong ? "TIME_HOURS" : "TIME_HR";
    static string MinuteName(bool isLong) => isLong ? "TIME_MINUTES" : "TIME_MIN";
    static string SecondName(bool isLong) => isLong ? "TIME_SECONDS" : "TIME_SEC";
}
