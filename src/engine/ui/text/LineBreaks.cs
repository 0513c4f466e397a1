namespace Haulvane.Engine;

/// <summary>Where lines may end.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】〕〉》］｝ーっゃゅょッャュョァィゥェォ々%";
    private const string NeverLast = "（「『【〔〈《［｛";

    /// <summary>Between two neighbours, as a reader expects it.</summary>
    public static bool IsGood(char before, char after)
    {
        if (IsBlank(before)) return !IsBlank(after);
        if (before is '-' or '–' or '—' or '\u200B' or '/') return !char.IsDigit(after) && !IsBlank(after);
        // A number keeps its unit.
        if (IsBlank(after) || before == '\u00A0' || after == '\u00A0' || char.IsDigit(before) && IsIdeograph(after)) return false;
        return (IsIdeograph(before) || IsIdeograph(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before) && !char.IsPunctuation(after);
    }

    /// <summary>Inside a word too long for its line, at least without tearing a syllable apart.</summary>
    public static bool IsPossible(char before, char after) =>
        after is not (>= '\u0E30' and <= '\u0E3A' or >= '\u0E45' and <= '\u0E4E') && before is not (>= '\u0E40' and <= '\u0E44')
        && !char.IsLowSurrogate(after) && char.GetUnicodeCategory(after) is not (System.Globalization.UnicodeCategory.NonSpacingMark or System.Globalization.UnicodeCategory.SpacingCombiningMark);

    public static bool IsBlank(char c) => c is ' ' or '\t' or '\u3000';

    private static bool IsIdeograph(char c) => c is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF';
}
