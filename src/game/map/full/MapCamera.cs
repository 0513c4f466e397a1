using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Map;

/// <summary>Looks at the large map. Far out it looks down, near it looks across; it never shows what lies beyond the edges.</summary>
public sealed class MapCamera : Component
{
    private const float Rad = MathF.PI / 180;

    /// <summary>Degrees below the horizon, far out and near.</summary>
    public float MinZoomAngle = 80, MaxZoomAngle = 66;
    public float minY = 500, maxY = 2600;

    public MapRule? MapRule;
    public Camera? Camera;

    /// <summary>How much of the left half of the screen is covered; there the view may leave the map.</summary>
    public float CoveredLeft { get; set; }

    /// <summary>In radians.</summary>
    public float CurrentAngle { get; private set; } = 1;
    public float CurrentY { get; private set; }

    /// <summary>Half the width of the ground in view, and its far and near edges as seen from the camera.</summary>
    public float BorderX { get; private set; }
    public float BorderUpZ { get; private set; }
    public float BorderDownZ { get; private set; }
    public float DeltaY { get; private set; }

    /// <summary>A small model or a narrow window lowers the upper limit alone: too near, the truck's sign would cover the map.</summary>
    public float MinY => MathF.Max(minY + DeltaY, MathF.Min(minY, MaxY / 2));
    public float MaxY => maxY + DeltaY;

    /// <summary>1 when lowest, growing with the height: what shall stay as large on the screen is scaled by it.</summary>
    public float HeightShare => (CurrentY - MinY) / MinY + 1;

    public void Init(Vector3 startPos)
    {
        CheckHeight();
        Transform.Position = startPos with { Y = MaxY };
    }

    public void SetZoom(float zoom)
    {
        zoom = Math.Clamp(zoom, 0, 1);
        CurrentY = MaxY + zoom * (MinY - MaxY);
        Transform.Position = Transform.Position with { Y = CurrentY };
        SetAngleByZoom(zoom);
    }

    public void OnSwipe(Vector3 delta)
    {
        Transform.Position -= new Vector3(delta.X, 0, delta.Z) * (CurrentY / MinY);
        CheckBorders();
    }

    /// <summary>How far the ground moves below a pointer that goes from one pixel to another.</summary>
    public Vector3 GetMoveVectorInWorldCoords(Vector2 from, Vector2 to)
    {
        return Ground(to) - Ground(from);

        Vector3 Ground(Vector2 pixel)
        {
            var (origin, direction) = Camera!.ScreenToRay(pixel);
            return MathF.Abs(direction.Y) < 1e-6f ? origin : origin - direction * (origin.Y / direction.Y);
        }
    }

    public void CheckBorders()
    {
        var (half, bounds) = (Camera!.FieldOfView * Rad / 2, MapRule!.MapBounds);
        var top = bounds.Max.Y;
        BorderUpZ = (CurrentAngle - half > MathF.PI / 2 ? CurrentY - top : CurrentY) / MathF.Tan(CurrentAngle - half);
        BorderDownZ = (CurrentAngle + half > MathF.PI / 2 ? CurrentY : CurrentY - top) / MathF.Tan(CurrentAngle + half);
        var t = MathF.Tan(half);
        BorderX = CurrentY * Camera.Aspect * t / MathF.Sqrt(1 + t * t) / MathF.Sin(CurrentAngle - half);
        var (x, z) = (Transform.Position.X, Transform.Position.Z + Camera.Transform.LocalPosition.Z);
        Transform.Position += new Vector3(Back(x - BorderX * (1 - CoveredLeft), x + BorderX, bounds.Min.X, bounds.Max.X), 0, Back(z + BorderDownZ, z + BorderUpZ, bounds.Min.Z, bounds.Max.Z));
    }

    /// <summary>The upper edge wins when the view is larger than the map.</summary>
    private static float Back(float low, float high, float min, float max) => high > max ? max - high : low < min ? min - low : 0;

    private void SetAngleByZoom(float zoom)
    {
        CurrentAngle = (MinZoomAngle + zoom * (MaxZoomAngle - MinZoomAngle)) * Rad;
        Camera!.Transform.Rotation = Turn.FromEuler(CurrentAngle / Rad, 0, 0);
        Camera.Transform.LocalPosition = new(0, 0, -CurrentY / MathF.Tan(CurrentAngle));
        CheckBorders();
    }

    private void CheckHeight()
    {
        var bounds = MapRule!.MapBounds;
        DeltaY = bounds.Min.Y;
        var highest = bounds.Extents.X * MathF.Tan(CameraHelper.horizontalFieldOfView(Camera!) * Rad / 2);
        if (highest < MaxY) DeltaY = highest - MaxY;
    }
}
