namespace Haulvane.Engine;

/// <summary>
/// The rows of a list, all made from one template that stays hidden. Rows are kept: a list that is shown again only fills them anew,
/// so a row under the pointer stays pressed.
/// </summary>
/// <param name="made">Once for each new row: the place to listen to its buttons.</param>
public sealed class UiRows<T>(T template, Action<T>? made = null) where T : Component
{
    private readonly List<T> rows = [];

    /// <summary>Those that are in use, in their order.</summary>
    public IReadOnlyList<T> Shown => rows.GetRange(0, Count);

    public int Count { get; private set; }

    public int IndexOf(T row) => rows.IndexOf(row);

    /// <summary>One row for each item; a row is active when it is filled.</summary>
    public void Show<TItem>(IEnumerable<TItem> items, Action<T, TItem> fill)
    {
        template.Object.SetActive(false);
        if (rows.RemoveAll(r => !r.Exists()) > 0) Count = 0;
        var count = 0;
        foreach (var item in items)
        {
            if (count == rows.Count) rows.Add(Make());
            rows[count].Object.SetActive(true);
            fill(rows[count++], item);
        }
        Count = count;
        for (var i = count; i < rows.Count; i++) rows[i].Object.SetActive(false);
    }

    public void Clear() => Show<object?>([], (_, _) => { });

    /// <summary>What stands behind the template in its list stays behind the rows.</summary>
    private T Make()
    {
        var before = rows.Count > 0 ? rows[^1].Transform : template.Transform;
        var row = Objects.Clone(template, template.Transform.Parent);
        var place = before.SiblingIndex + 1;
        if (row.Transform.SiblingIndex != place) row.Transform.SiblingIndex = place;
        made?.Invoke(row);
        return row;
    }
}
