using System.Globalization;

namespace Haulvane.Game.Core;

/// <summary>Puts Arabic into the joined forms of its letters and into display order, so that labels can draw it from left to right.</summary>
public static class ArabicTextFixer
{
    private readonly record struct Forms(char Isolated, char Final, char Initial, char Medial)
    {
        public bool JoinsLeft => Initial != 0;
    }

    private static readonly Dictionary<char, Forms> Letters = MakeLetters();

    public static string Fix(string value) =>
        ContainsArabic(value) ? string.Join('\n', value.Replace("\r\n", "\n").Split('\n').Select(FixLine)) : value;

    public static bool ContainsArabic(string? value) => value != null && value.Any(c => c is >= '\u0600' and <= '\u06FF' or >= '\u0750' and <= '\u077F');

    public static string FixLine(string value)
    {
        var source = value.ToCharArray();
        var shaped = new char[source.Length];
        for (var i = 0; i < source.Length; i++) shaped[source.Length - 1 - i] = Shape(source, i);
        ReverseLeftToRightRuns(shaped);
        return new string(shaped);
    }

    private static char Shape(char[] source, int index)
    {
        if (!Letters.TryGetValue(source[index], out var forms)) return source[index];
        var joinsBack = Neighbour(source, index, -1) is { JoinsLeft: true };
        var joinsForward = forms.JoinsLeft && Neighbour(source, index, 1) != null;
        if (joinsBack) return joinsForward && forms.Medial != 0 ? forms.Medial : forms.Final;
        return joinsForward ? forms.Initial : forms.Isolated;
    }

    /// <summary>The next letter in a direction; marks between are passed.</summary>
    private static Forms? Neighbour(char[] source, int index, int step)
    {
        for (var i = index + step; i >= 0 && i < source.Length; i += step)
            if (!IsMark(source[i])) return Letters.TryGetValue(source[i], out var forms) ? forms : null;
        return null;
    }

    private static void ReverseLeftToRightRuns(char[] value)
    {
        static bool Runs(char c) => c < '\u0600' && (char.IsLetter(c) || char.IsDigit(c));
        for (var i = 0; i < value.Length; i++)
        {
            var start = i;
            while (i < value.Length && Runs(value[i])) i++;
            Array.Reverse(value, start, i - start);
        }
    }

    private static bool IsMark(char value) => char.GetUnicodeCategory(value) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;

    private static Dictionary<char, Forms> MakeLetters()
    {
        var letters = new Dictionary<char, Forms>();
        var form = '\uFE80';
        for (var letter = '\u0621'; letter <= '\u064A'; letter++)
        {
            if (letter is > '\u063A' and < '\u0641') continue;
            var count = FormsOf(letter);
            letters[letter] = new(form, count == 1 ? form : (char)(form + 1), count == 4 ? (char)(form + 2) : (char)0, count == 4 ? (char)(form + 3) : (char)0);
            form += (char)count;
        }
        return letters;
    }

    private static int FormsOf(char letter) => letter switch
    {
        '\u0621' => 1,
        <= '\u0625' or '\u0627' or '\u0629' or >= '\u062F' and <= '\u0632' or '\u0648' or '\u0649' => 2,
        _ => 4,
    };
}
