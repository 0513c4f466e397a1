using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Map;

namespace Haulvane.Content.Quests;

/// <summary>Arrows on the road that show the way.</summary>
internal static class RouteArrows
{
    public static SceneObject Make()
    {
        var arrow = new SceneObject("Arrow");
        var b = new MeshBuilder();
        Vector3 tip = new(0, 0, 1.1f), right = new(0.95f, 0, -0.35f), left = new(-0.95f, 0, -0.35f), notch = new(0, 0, 0.3f), rightEnd = new(0.95f, 0, -1.15f), leftEnd = new(-0.95f, 0, -1.15f);
        b.Quad(notch, tip, right, rightEnd, Rgba.White, Vector3.UnitY);
        b.Quad(notch, leftEnd, left, tip, Rgba.White, Vector3.UnitY);
        var paint = new Material("Unlit", "RouteArrow") { Queue = 3000 };
        paint.Set("_Color", Rgba.Hex("#FF8A2E").Fade(0.75f));
        arrow.Add(new MeshRenderer { Mesh = b.Build("RouteArrow"), SharedMaterial = paint, CastsShadow = false });
        var template = arrow.Add<WorldGpsArrow>();
        var arrows = new SceneObject("RouteArrows");
        arrow.Transform.SetParent(arrows.Transform, false);
        arrows.Add(new WorldGpsDrawer { _arrowTemplate = template });
        return arrows;
    }
}
