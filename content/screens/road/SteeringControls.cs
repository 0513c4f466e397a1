/*
 * Builds the arrows, the fixed wheel and the free wheel as three holders in the lower left of the
 * screen, of which the arrows alone start visible. The three steering components are created with
 * the piece itself, but Light must wait for the build, because it reads the look of the finished
 * arrow keys.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using ArrowController = Haulvane.Game.Truck.ArrowController;
using Place = Haulvane.Game.UI.Place;

/// <summary>Three ways to steer in one place: arrows, a wheel to turn, and a wheel that comes to the finger. The player's choice is shown.</summary>
internal sealed class SteeringControls : Piece
{
    private readonly GlassKey left = Arrow("steer-left", 24), right = Arrow("steer-right", 128);

    public ArrowManager Arrows { get; } = new();
    public SteeringWheel Wheel { get; } = new();
    public SteeringWheelSimple FreeWheel { get; } = new();

    public void Light(DrivingLights lights) => (lights.Left, lights.Right) = (left.Get<ButtonLook>(), right.Get<ButtonLook>());

    protected override void Make(SceneObject o)
    {
        new Piece { Name = "Arrows", Children = [left, right], Parts = [Arrows] }.Build(o.Transform);
        (Arrows.LeftArrow, Arrows.RightArrow) = (left.Get<ArrowController>(), right.Get<ArrowController>());

        var wheel = MakeWheel(Place.Fill);
        // The clear image gives the holder an unseen surface for touches. The rim takes no hits,
        // so it does not catch them before the holder, where the wheel component sits.
        new Piece { Name = "Wheel", Place = Place.OnScreen(24, 520, 176, 176, Edge.BottomLeft), Parts = [new UiImage { Color = Rgba.Clear }, Wheel], Children = [wheel], IsHidden = true }.Build(o.Transform);
        Wheel.graphic = wheel.Object;

        // The holder's centre is (165, 525), and the offset puts the rim at (112, 608). That is
        // the centre of the fixed wheel too: 24 + 88 and 520 + 88.
        var free = MakeWheel(Place.Hung(Edge.Center, -53, 83, 176, 176));
        new Piece { Name = "Free wheel", Place = Place.OnScreen(0, 330, 330, 390, Edge.BottomLeft), Parts = [new UiImage { Color = Rgba.Clear }, FreeWheel], Children = [free], IsHidden = true }.Build(o.Transform);
        FreeWheel.graphic = free.Get<UiImage>();
    }

    private static GlassKey Arrow(string icon, float x) =>
        new(icon, 48) { Name = icon, Place = Place.OnScreen(x, 600, 96, 96, Edge.BottomLeft), Parts = [new ArrowController()] };

    private static Piece MakeWheel(Place place) =>
        new() { Name = "Rim", Place = place, Parts = [new UiImage { Sprite = Skin.Shape("steering-wheel"), TakesHits = false }] };
}
