/*
 * Stateless helpers for cameras, renderers, vectors and the transform tree; none calls another.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>
/// The half angle's tangent is scaled, not the angle: 90 degrees at aspect 2 give 2 * atan(2),
/// about 126.9.
/// </summary>
public static class CameraHelper
{
    /// <summary>In degrees; cameras know only their vertical one.</summary>
    public static float horizontalFieldOfView(Camera camera) =>
        2 * MathF.Atan(MathF.Tan(camera.FieldOfView * 0.017453292f * 0.5f) * camera.Aspect) * 57.29578f;
}

public static class RendererExtension
{
    /// <summary>
    /// Only the box is held against the camera's planes, so an object hidden behind another still
    /// counts.
    /// </summary>
    public static bool IsVisibleFrom(this Renderer renderer, Camera camera) => Camera.Sees(camera.Planes(), renderer.Bounds);
}

public static class VectorExtension
{
    public static Vector3 Round(this Vector3 v, int decimals) => new(MathF.Round(v.X, decimals), MathF.Round(v.Y, decimals), MathF.Round(v.Z, decimals));

    /// <summary>
    /// One NaN component makes the whole sum NaN.
    /// </summary>
    public static bool IsNaN(this Vector3 v) => float.IsNaN(v.X + v.Y + v.Z);
}

public static class TransformHelper
{
    /// <summary>The first descendant whose name contains the text, each child before its brothers.</summary>
    public static Transform? FindContains(this Transform transform, string text) =>
        transform.Object.SelfAndDescendants().Skip(1).FirstOrDefault(o => o.Name.Contains(text, StringComparison.Ordinal))?.Transform;
}
