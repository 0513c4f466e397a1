using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>A haulier's skin: the upper half lies on both sides, as one reads it from there; below are the doors (left) and the front wall (right).</summary>
internal sealed class TrailerDecals(TrailerPlan t)
{
    private const float HalfWidth = 1.25f;

    public Vector2 Place(Vector3 p, Vector3 normal)
    {
        var down = Math.Clamp((t.Top - p.Y) / (t.Top - t.Floor), 0.01f, 0.99f) / 2;
        if (MathF.Abs(normal.Z) > MathF.Abs(normal.X) && MathF.Abs(normal.Z) > 0.5f)
        {
            var across = Math.Clamp(0.5f + (normal.Z < 0 ? p.X : -p.X) / (2 * HalfWidth), 0.01f, 0.99f);
            return new((normal.Z < 0 ? across : 1 + across) / 2, 0.5f + down);
        }
        var along = Math.Clamp((p.Z - t.Back) / t.Length, 0, 1);
        return new(normal.X > 0 ? along : 1 - along, down);
    }
}
