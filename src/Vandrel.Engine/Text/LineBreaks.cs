using System.Text;

namespace Vandrel.Engine;

/// <summary>Where a line may end in scripts that write no spaces. Everywhere else it ends at a space.</summary>
static class LineBreaks
{
    const string
        PAUSES = "、。，．！？：；）」』】…",
        OPENING = "（〔［｛〈《「『【“‘(",
        // Also small letters, which belong to the one before them.
        CLOSING = "、。，．・：；？！）〕］｝〉》」』】”’ー々…‥～％ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ,.!?:;)%";

    public static bool IsAllowed(Rune before, Rune next) =>
        (IsIdeographic(before) || IsIdeographic(next)) && !OPENING.Contains(before.ToString()) && !CLOSING.Contains(next.ToString())
        // A number stays with what it counts.
        && !(before.IsAscii && IsIdeographic(next));

    /// <summary>
    /// In Japanese a new phrase begins after a mark, or where the endings of the one before are over. Readers stumble over lines that end elsewhere.
    /// </summary>
    public static bool IsPhraseOver(Rune before, Rune next) => IsAllowed(before, next)
        && (PAUSES.Contains(before.ToString()) || IsHiragana(before) && !IsHiragana(next) && before.ToString() is not ("お" or "ご"));

    static bool IsHiragana(Rune letter) => letter.Value is >= 0x3041 and <= 0x309F;
    static bool IsIdeographic(Rune letter) => letter.Value is >= 0x2E80 and < 0xAC00 or >= 0xF900 and < 0x1F000;
}
