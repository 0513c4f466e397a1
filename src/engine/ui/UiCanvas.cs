using System.Numerics;

namespace Haulvane.Engine;

public enum CanvasKind { Screen, Camera, World }

public enum CanvasScaling { Expand, Match, Fixed }

/// <summary>A surface with widgets. One inside another draws by its own sorting order when that is not 0.</summary>
public sealed class UiCanvas : Component
{
    private static readonly List<UiCanvas> all = [];

    /// <summary>Over everything; over the picture of a camera; or on a surface in the world, with units of its own transform.</summary>
    public CanvasKind Kind;
    public int SortingOrder;
    public Camera? Camera;
    public CanvasScaling Scaling = CanvasScaling.Expand;
    public Vector2 Reference = new(1280, 720);

    /// <summary>0: by width, 1: by height.</summary>
    public float Match;

    /// <summary>Pixels for one unit.</summary>
    public float ScaleFactor { get; internal set; } = 1;

    public Vector2 Size => Kind == CanvasKind.World ? Object.Get<UiRect>()?.Size ?? default : PixelSize / ScaleFactor;

    [NotScene] internal UiCanvasMesh? Mesh;

    /// <summary>Enabled ones, lowest first: cameras' before the screen's, then by sorting order and age.</summary>
    internal static IReadOnlyList<UiCanvas> All => all;

    internal Vector2 PixelSize => Kind != CanvasKind.Camera || Camera is not { } c ? new(Screen.Width, Screen.Height)
        : c.Target is { } t ? new(t.Width * c.Part.Z, t.Height * c.Part.W) : new(Screen.Width * c.Part.Z, Screen.Height * c.Part.W);

    /// <summary>Lower left corner of its part of the screen.</summary>
    internal Vector2 PixelOrigin => Kind == CanvasKind.Camera && Camera is { Target: null } c ? new(Screen.Width * c.Part.X, Screen.Height * c.Part.Y) : default;

    internal static void Sort()
    {
        // Nearly always in order already.
        for (var i = 1; i < all.Count; i++)
            for (var j = i; j > 0 && IsLater(all[j - 1], all[j]); j--) (all[j - 1], all[j]) = (all[j], all[j - 1]);
    }

    internal float FittingScale()
    {
        if (Kind == CanvasKind.World) return 1;
        var ratio = PixelSize / Reference;
        return Scaling switch
        {
            CanvasScaling.Expand => MathF.Max(0.01f, MathF.Min(ratio.X, ratio.Y)),
            CanvasScaling.Match => MathF.Max(0.01f, MathF.Pow(ratio.X, 1 - Match) * MathF.Pow(ratio.Y, Match)),
            _ => ScaleFactor,
        };
    }

    protected internal override void OnEnable()
    {
        UiSystem.Start();
        all.Add(this);
    }

    protected internal override void OnDisable() => all.Remove(this);

    internal static void Reset() => all.Clear();

    private static bool IsLater(UiCanvas a, UiCanvas b)
    {
        var (aOver, bOver) = (a.Kind == CanvasKind.Screen, b.Kind == CanvasKind.Screen);
        if (aOver != bOver) return aOver;
        return a.SortingOrder != b.SortingOrder ? a.SortingOrder > b.SortingOrder : a.Id > b.Id;
    }
}
