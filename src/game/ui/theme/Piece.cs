using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>
/// A part of a screen, described by composition: the code of a layout has its shape. <see cref="Build"/> makes the objects, for a running
/// screen as well as for content.
/// </summary>
public class Piece
{
    private SceneObject? built;

    public string Name { get; init; } = "";
    public Place Place { get; init; } = Place.Fill;
    public IReadOnlyList<Piece> Children { get; init; } = [];

    /// <summary>What else the object can do.</summary>
    public Component[] Parts { get; init; } = [];

    /// <summary>The same for what works with the children: it is made when they are there, so <see cref="Get{T}(string)"/> finds them.</summary>
    public Func<Piece, Component[]>? Logic { get; init; }

    /// <summary>A whole surface by name, see <see cref="Skin.Plate"/>.</summary>
    public string? Plate { get; init; }

    /// <summary>Built inactive.</summary>
    public bool IsHidden { get; init; }

    /// <summary>What was built; its components are what the logic of a screen works with.</summary>
    public SceneObject Object => built ?? throw new InvalidOperationException($"\"{Name}\" has not been built yet.");

    public T Get<T>() where T : class => Object.GetInChildren<T>(true) ?? throw new InvalidOperationException($"\"{Name}\" has no {typeof(T).Name}.");

    /// <summary>On the part of that name, at any depth.</summary>
    public T Get<T>(string part) where T : class =>
        Object.SelfAndDescendants().FirstOrDefault(o => o.Name == part)?.Get<T>() ?? throw new InvalidOperationException($"\"{Name}\" has no {typeof(T).Name} named \"{part}\".");

    public SceneObject Build(Transform? parent)
    {
        built = new SceneObject(Name.Length > 0 ? Name : GetType().Name, parent);
        built.Layer = Layers.UI;
        if (IsHidden) built.SetActive(false);
        built.Add(Place.Make());
        if (Plate != null) built.Add(new UiImage { Sprite = Skin.Plate(Plate), Kind = ImageKind.Sliced });
        Make(built);
        var inside = Inside(built);
        foreach (var child in Children) child.Build(inside);
        foreach (var part in Parts) built.Add(part);
        foreach (var part in Logic?.Invoke(this) ?? []) built.Add(part);
        return built;
    }

    /// <summary>Adds what makes this kind of piece.</summary>
    protected virtual void Make(SceneObject o) { }

    /// <summary>Where the children go.</summary>
    protected virtual Transform Inside(SceneObject o) => o.Transform;
}

/// <summary>Lays its children out one after the other.</summary>
public class Row : Piece
{
    public float Spacing { get; init; } = 8;
    public TextAlign Align { get; init; }
    public TextAlignV AlignV { get; init; } = TextAlignV.Middle;
    public bool Stretches { get; init; }

    /// <summary>As long as its content.</summary>
    public bool Fits { get; init; }

    protected virtual bool Down => false;

    protected override void Make(SceneObject o)
    {
        o.Add(new UiList
        {
            Down = Down, Spacing = Spacing, Align = Align, AlignV = AlignV, StretchesWidth = Stretches && Down, StretchesHeight = Stretches && !Down,
        });
        if (Fits) o.Add(Down ? new UiFit { Height = FitKind.Preferred } : new UiFit { Width = FitKind.Preferred });
    }
}

public class Column : Row
{
    public Column() => AlignV = TextAlignV.Top;
    protected override bool Down => true;
}

/// <summary>A canvas over the screen; its units are those of the 1280 x 720 reference.</summary>
public class ScreenCanvas : Piece
{
    public int Order { get; init; }

    protected override void Make(SceneObject o) => o.Add(new UiCanvas { SortingOrder = Order });
}
