using System.Security.Cryptography;
using System.Text;

namespace Haulvane.Engine;

/// <summary>What a program knows of the classes in its content. Content made for another state of a class has to be made anew.</summary>
public static class ContentSchema
{
    /// <summary>A digest of the fields of a class, their types and their first values; null when there is no such class.</summary>
    public static string? Of(string className)
    {
        if (ContentTypes.Find(className) is not { } type) return null;
        var plan = TypePlan.Of(type);
        var text = new StringBuilder();
        foreach (var f in plan.Fields) text.Append(f.Name).Append(':').Append(f.Form.Signature).Append(' ');
        var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        hash.AppendData(Encoding.UTF8.GetBytes(text.ToString()));
        hash.AppendData(TreeWriter.FirstValues(plan));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
