using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Haulvane.Game.Core;

/// <summary>
/// Puts Arabic into the joined forms of its letters and into display order, so that labels can draw it from left to right.
/// Placeholders and tags stay whole, and a pair of tags goes on enclosing its text.
/// </summary>
public static partial class ArabicTextFixer
{
    private readonly record struct Forms(char Isolated, char Final, char Initial, char Medial)
    {
        public bool JoinsLeft => Initial != 0;
    }

    /// <summary>Stands for a piece; no text holds it.</summary>
    private const char Stand = '\uFFFF';

    private const string brackets = "()[]{}\u00AB\u00BB\u2039\u203A";

    private static readonly Dictionary<char, Forms> Letters = MakeLetters();

    public static string Fix(string value) => ContainsArabic(value) ? FixLines(value) : value;

    public static string FixLines(string value) => string.Join('\n', value.Replace("\r\n", "\n").Split('\n').Select(FixLine));

    /// <summary>Whether letters have been fixed in it.</summary>
    public static bool IsFixed(string value) => value.Any(c => c is >= '\uFE80' and <= '\uFEFC');

    public static bool ContainsArabic(string? value) => value != null && value.Any(c => c is >= '\u0600' and <= '\u06FF' or >= '\u0750' and <= '\u077F');

    public static string FixLine(string value)
    {
        // Whole pieces are taken out and leave one character each, so that the rest is turned as if they were letters of no script.
        var pieces = Pieces().Matches(value).Select(m => m.Value).ToArray();
        var source = Pieces().Replace(value, Stand.ToString()).ToCharArray();
        var shaped = new char[source.Length];
        for (var i = 0; i < source.Length; i++) shaped[source.Length - 1 - i] = Mirror(Shape(source, i));
        ReverseLeftToRightRuns(shaped);
        return JoinLamAlef(pieces.Length == 0 ? new string(shaped) : PutBack(shaped, pieces));
    }

    /// <summary>These two letters are always written as one sign. In display order the alef comes first.</summary>
    private static string JoinLamAlef(string text)
    {
        const char lamAtStart = '\uFEDF', lamWithin = '\uFEE0';
        foreach (var (alef, joined) in new[] { ('\uFE82', '\uFEF5'), ('\uFE84', '\uFEF7'), ('\uFE88', '\uFEF9'), ('\uFE8E', '\uFEFB') })
            text = text.Replace($"{alef}{lamAtStart}", $"{joined}").Replace($"{alef}{lamWithin}", $"{(char)(joined + 1)}");
        return text;
    }

    // Last come names of several words, such as "Fjord 340".
    [GeneratedRegex("""%\w+%|\{\d+(,-?\d+)?(:[^{}]*)?\}|</?[A-Za-z][^<>]*>|<#[0-9A-Fa-f]{6,8}>|[A-Za-zÀ-ɏ][0-9A-Za-zÀ-ɏ]*([ '-][0-9A-Za-zÀ-ɏ]+)+""")]
    private static partial Regex Pieces();

    private static string PutBack(char[] shaped, string[] pieces)
    {
        var order = InDisplayOrder(pieces);
        var text = new StringBuilder();
        var next = 0;
        foreach (var c in shaped)
        {
            if (c == Stand) text.Append(order[next++]); else text.Append(c);
        }
        return text.ToString();
    }

    /// <summary>Turned round with the line, with the two tags of each pair in each other's place.</summary>
    private static string[] InDisplayOrder(string[] pieces)
    {
        var order = (string[])pieces.Clone();
        var open = new Stack<int>();
        for (var i = 0; i < pieces.Length; i++)
        {
            if (pieces[i][0] != '<') continue;
            if (pieces[i][1] != '/') { open.Push(i); continue; }
            // A tag that nothing closes, such as a sprite, stays where it is.
            while (open.TryPop(out var start))
            {
                if (!Closes(pieces[i], pieces[start])) continue;
                (order[start], order[i]) = (pieces[i], pieces[start]);
                break;
            }
        }
        Array.Reverse(order);
        return order;
    }

    private static bool Closes(string end, string start)
    {
        var name = end[2..^1];
        return start.AsSpan(1).StartsWith(name, StringComparison.OrdinalIgnoreCase) && !char.IsLetter(start[1 + name.Length])
            || start[1] == '#' && name.Equals("color", StringComparison.OrdinalIgnoreCase);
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

    /// <summary>What opens to the left in one direction of reading opens to the right in the other.</summary>
    private static char Mirror(char c) => brackets.IndexOf(c) is var i and >= 0 ? brackets[i ^ 1] : c;

    /// <summary>Words and numbers, and what stands inside of a number: 2.5, 1,450, 09:30, 100%.</summary>
    private static void ReverseLeftToRightRuns(char[] value)
    {
        bool IsDigit(int i) => i >= 0 && i < value.Length && char.IsAsciiDigit(value[i]);
        bool Runs(int i) => value[i] < '\u0600' && char.IsLetterOrDigit(value[i]) || value[i] is '.' or ',' or ':' or '/' && IsDigit(i - 1) && IsDigit(i + 1) || value[i] == '%' && IsDigit(i + 1);
        for (var i = 0; i < value.Length; i++)
        {
            var start = i;
            while (i < value.Length && Runs(i)) i++;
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
