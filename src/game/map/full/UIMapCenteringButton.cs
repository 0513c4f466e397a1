using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Map;

/// <summary>Stands at the edge of the map on the side where something lies out of view, points there, and leads back to it.</summary>
public class UIMapCenteringButton : Component
{
    /// <summary>It fades in over this way beyond the edge.</summary>
    public float TransparencyMinDist = 8, TransparencyMaxDist = 80;

    /// <summary>What lies along the edges of the screen keeps its room: left, right, top, bottom.</summary>
    public float Left = 56, Right = 128, Top = 120, Bottom = 136;

    /// <summary>In the upper right corner hangs the key of the bonus as well: so far from the right, or so far from the top.</summary>
    public float CornerRight = 256, CornerTop = 224;

    /// <summary>It goes round the key on a square.</summary>
    public float ArrowRadius = 40;

    public MapCamera? MapCamera;
    public SceneObject? ObjectToCenter;
    public UiGroup? CanvasGroup;
    public UiRect? ArrowImage;

    private UiRect Rect => Get<UiRect>()!;

    public Vector2 Anchored { get => Rect.Anchored; protected set => Rect.Anchored = value; }

    public bool IsSeen => CanvasGroup!.Opacity > 0;

    /// <summary>Where the map begins: behind the journal nothing is seen.</summary>
    protected float Covered { get; private set; }

    public void UpdatePosition()
    {
        if (!ObjectToCenter.Exists() || MapCamera?.Camera is not { } camera || Object.GetUpwards<UiCanvas>() is not { } canvas) return;
        var seen = camera.WorldToScreen(ObjectToCenter.Transform.Position);
        var (place, size) = (new Vector2(seen.X, seen.Y), new Vector2(Screen.Width, Screen.Height));
        // What lies behind the eye is mirrored.
        if (seen.Z < 0) place = size - place;
        (place, size) = (place / canvas.ScaleFactor, size / canvas.ScaleFactor);
        Covered = MapCamera.CoveredLeft * size.X / 2;
        var isInView = ObjectToCenter.Active && seen.Z >= 0 && place.X >= Covered && place.Y >= 0 && place.X <= size.X && place.Y <= size.Y;
        var at = OutOfCorner(Vector2.Clamp(place, new(Covered + Left, Bottom), size - new Vector2(Right, Top)), size);
        var way = place - at;
        Show(isInView || !ObjectToCenter.Active ? 0 : Math.Clamp((way.Length() - TransparencyMinDist) / (TransparencyMaxDist - TransparencyMinDist), 0, 1));
        Anchored = at;
        if (ArrowImage == null || way.LengthSquared() < 1e-6f) return;
        ArrowImage.Anchored = way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) * ArrowRadius;
        ArrowImage.Transform.LocalEuler = new(0, 0, MathF.Atan2(way.Y, way.X) * (180 / MathF.PI));
    }

    private Vector2 OutOfCorner(Vector2 at, Vector2 size)
    {
        var within = at - size + new Vector2(CornerRight, CornerTop);
        if (within.X <= 0 || within.Y <= 0) return at;
        return within.X < within.Y ? at with { X = at.X - within.X } : at with { Y = at.Y - within.Y };
    }

    /// <summary>A key that is not seen catches no clicks.</summary>
    protected void Show(float opacity) => (CanvasGroup!.Opacity, CanvasGroup.TakesHits) = (opacity, opacity > 0);

    protected override void OnLate() => UpdatePosition();
}

/// <summary>Leads back to the truck. The garage's key steps aside for it, along the edge that both stand at.</summary>
public sealed class UIMapPlayerCenteringButton : UIMapCenteringButton
{
    private const float Gap = 8;

    public UIMapCenteringButton? GarageButton;

    /// <summary>After both have found their places.</summary>
    protected override int Order => 1;

    protected override void OnLate()
    {
        base.OnLate();
        if (GarageButton is not { IsSeen: true } garage || !IsSeen) return;
        var (own, other) = (Get<UiRect>()!, garage.Get<UiRect>()!);
        // Where they are drawn is older: there the garage's key may stand aside already.
        var apart = Vector2.Abs(own.Anchored - other.Anchored);
        if (apart.X >= own.Size.X || apart.Y >= own.Size.Y) return;
        var left = Covered + Left;
        var isAtSide = MathF.Abs(own.Anchored.X - left) < 1 || own.Anchored.X > left + 1 && own.Anchored.Y > Bottom + 1;
        // Towards the middle there is always room.
        var (step, middle) = (own.Size.Y + Gap, Object.GetUpwards<UiCanvas>()!.Size / 2);
        if (isAtSide) other.Anchored = own.Anchored + new Vector2(0, own.Anchored.Y < middle.Y ? step : -step);
        else other.Anchored = own.Anchored + new Vector2(own.Anchored.X < middle.X ? step : -step, 0);
    }
}
