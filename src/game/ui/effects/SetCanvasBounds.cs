using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>Keeps a panel clear of what a display cuts off at the left. A window on a desktop has nothing of that kind.</summary>
public sealed class SetCanvasBounds : Component
{
    public UiRect? panel;

    protected override void OnStart() => Fit(new Box2(0, 0, Screen.Width, Screen.Height), Screen.Width);

    /// <param name="safe">What is seen of the screen, in pixels.</param>
    internal void Fit(Box2 safe, float width)
    {
        if (safe.X <= 0 || panel == null) return;
        (panel.AnchorMin, panel.AnchorMax) = (new Vector2(safe.X / width, 0), new Vector2(safe.Right / width, 1));
    }
}
