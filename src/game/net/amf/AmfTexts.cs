/*
 * Renders AMF values as a JSON tree, as one line of text or as an indented log. Each form walks
 * objects and arrays recursively and passes every value through Show, which counts the depth and
 * spends a common allowance. Neither that allowance nor the log buffer is ever reset, which is why
 * an instance serves for one text.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;

namespace Haulvane.Game.Net;

/// <summary>
/// Values as people read them; one object for each text. Parts can hold themselves or be shared many times over,
/// so what lies too deep, or comes after too much, is left out.
/// </summary>
internal sealed class AmfTexts
{
    /// <summary>A list takes two levels in JSON, whose writer ends at 64.</summary>
    private const int MaxDepth = 30;
    private const string LeftOut = "...";

    private readonly StringBuilder _log = new();
    private int _depth;
    /// <summary>
    /// Each value shown costs one, at whatever depth. At zero the remaining values turn into the
    /// mark for what is left out, though their names still appear.
    /// </summary>
    private int _left = 10_000;

    /// <summary>
    /// The empty array has to be tested before the general one. Plain values become JSON strings,
    /// so 5 is written as "5" and null as "null".
    /// </summary>
    public JsonNode ToJson(object? value) => Show<JsonNode>(LeftOut, () => value switch
    {
        AmfObject map => Members(map.Properties),
        AmfArray { IsEmpty: true } => new JsonObject { ["AmfArray"] = "Empty" },
        AmfArray array => Parts(array),
        _ => Plain(value ?? "null"),
    });

    /// <summary>
    /// Names are quoted but texts are not: an object whose a is 1 gives { "a" : 1 }. Null gives an
    /// empty text here, unlike in ToJson.
    /// </summary>
    public string Dump(object? value) => Show(LeftOut, () => value switch
    {
        AmfObject map => $"{{ {string.Join(", ", DumpAll(map.Properties))} }}",
        AmfArray array => $"[ {string.Join(", ", [.. DumpAll(array.AssociativeElements), .. array.DenseElements.Select(Dump)])} ]",
        _ => Plain(value),
    });

    /// <summary>In lines, all but the first indented.</summary>
    public string ToLog(object? value, int indent)
    {
        AddToLog(value, indent);
        return _log.ToString();
    }

    private void AddToLog(object? value, int indent)
    {
        var (outer, inner) = (new string(' ', indent), new string(' ', indent + 4));
        // Add returns true whenever it runs, so false means that Show refused it and nothing has
        // been written yet.
        if (!Show(false, Add)) _log.Append(LeftOut);

        bool Add()
        {
            switch (value)
            {
                case AmfObject { Properties.Count: 0 }:
                    _log.Append("AmfObject: {}");
                    break;
                case AmfObject map:
                    _log.Append($"AmfObject cnt: {map.Properties.Count}\n{outer}{{\n");
                    AddMembers(map.Properties);
                    _log.Append(outer).Append('}');
                    break;
                case AmfArray array:
                    _log.Append($"AmfArray: acnt: {array.AssociativeElements.Count}   dcnt: {array.DenseElements.Count}");
                    if (!array.IsEmpty) AddParts(array);
                    break;
                default:
                    _log.Append(Plain(value));
                    break;
            }

            return true;
        }

        void AddParts(AmfArray array)
        {
            _log.Append($"\n{inner}{{\n");
            if (array.AssociativeElements.Count > 0) _log.Append($"{inner}_associativeElements:\n");
            AddMembers(array.AssociativeElements);
            if (array.DenseElements.Count > 0) _log.Append($"{inner}_denseElements:\n");
            // Dense elements are labelled with their bare index, which tells them from the quoted
            // names above.
            foreach (var (i, element) in array.DenseElements.Index()) AddLine($"{i}", element);
            _log.Append(outer).Append("};");
        }

        void AddMembers(OrderedDictionary<string, object?> members)
        {
            foreach (var (name, member) in members) AddLine($"\"{name}\"", member);
        }

        void AddLine(string name, object? part)
        {
            _log.Append($"{inner}{name}: ");
            // The part continues on the line of its name, so its first line needs no indent and
            // just its further lines move in by four.
            AddToLog(part, indent + 4);
            _log.Append(";\n");
        }
    }

    /// <summary>
    /// The invariant culture keeps 1.5 from turning into 1,5 on some machines.
    /// </summary>
    private static string Plain(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private JsonObject Members(OrderedDictionary<string, object?> members) =>
        new(members.Select(member => KeyValuePair.Create<string, JsonNode?>(member.Key, ToJson(member.Value))));

    private JsonObject Parts(AmfArray array)
    {
        var json = new JsonObject();
        if (array.AssociativeElements.Count > 0) json["AssociativeElements"] = Members(array.AssociativeElements);
        if (array.DenseElements.Count > 0) json["DenseElements"] = new JsonArray([.. array.DenseElements.Select(ToJson)]);
        return json;
    }

    /// <summary>
    /// Runs lazily, but string.Join draws the items while the container's own Show is still open,
    /// so they count as one level deeper.
    /// </summary>
    private IEnumerable<string> DumpAll(OrderedDictionary<string, object?> members) =>
        members.Select(member => $"\"{member.Key}\" : {Dump(member.Value)}");

    private T Show<T>(T leftOut, Func<T> show)
    {
        // Thirty levels are shown and the thirty-first is left out, which is also how an object
        // that holds itself comes to an end.
        if (_depth == MaxDepth || _left == 0) return leftOut;
        _left--;
        _depth++;
        var shown = show();
        _depth--;
        return shown;
    }
}
