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
        // Leaning towards who comes behind them: flat on the road nobody would see them over a trailer.
        Vector3 tip = new(0, 0.9f, 1.2f), right = new(1, 0.5f, -0.2f), left = new(-1, 0.5f, -0.2f), notch = new(0, 0.6f, 0.35f), rightEnd = new(1, 0.25f, -0.95f), leftEnd = new(-1, 0.25f, -0.95f);
        b.Quad(notch, tip, right, rightEnd, Rgba.White, Vector3.UnitY);
        b.Quad(notch, leftEnd, left, tip, Rgba.White, Vector3.UnitY);
        var paint = new Material("Unlit", "RouteArrow") { Queue = 3000 };
        paint.Set("_Color", Rgba.Hex("#FF8A2E").Fade(0.75f));
        arrow.Add(new MeshRenderer { Mesh = b.Build("RouteArrow"), SharedMaterial = paint, CastsShadow = false });
        var template = arrow.Add<WorldGpsArrow>();
        var arrows = new SceneObject("RouteArrows");
        arrow.Transform.SetParent(arrows.Transform, false);
        arrows.Add(new WorldGpsDrawer { _arrowTemplate = template, _distanceBetweenArrows = 11 });
        return arrows;
    }
}
