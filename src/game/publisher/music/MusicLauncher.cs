/*
 * Builds the music button on a canvas of its own, together with a full-screen input shield, and
 * decides where the button stands and whether it shows. TruckTunefoldOverlay creates it, calls
 * Place from OnLate, switches Shield with the panel and feeds Glyph the playback state. Place
 * picks one of three positions; the road and header ones are worked out in screen pixels and end
 * in Put, which turns them into canvas units.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Garage;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Pellmark.Publisher;

/// <summary>The round button that opens the music: beside the garage's top bar, beside the tow key on the road, else in the upper right corner.</summary>
internal sealed class MusicLauncher
{
    private const float Size = 72, Beside = 44, Margin = 16;
    private readonly SceneObject canvas;
    private readonly UiCanvas surface;
    private readonly UiRect rect;
    /// <summary>
    /// Kept between calls so that the search runs only while there is no living manager.
    /// </summary>
    private MobileInputManager? controls;

    public MusicLauncher(Transform parent, Action open)
    {
        canvas = new SceneObject("Tunefold Canvas", parent) { Layer = Layers.UI };
        canvas.Add<UiRect>();
        surface = canvas.Add<UiCanvas>();
        (surface.SortingOrder, surface.Scaling, surface.Reference, surface.Match) = (32000, CanvasScaling.Match, new Vector2(1920, 1080), 0.5f);

        Shield = new SceneObject("Tunefold Input Shield", canvas.Transform) { Layer = Layers.UI };
        Shield.Add(new UiRect().Stretch());
        // The default colour has no alpha: the shield covers the screen without being seen.
        Shield.Add<UiImage>().Color = default;
        Shield.SetActive(false);

        // A missing picture ends the constructor here, which leaves the overlay's launcher null;
        // Bootstrap tests for that.
        var disc = Resources.Load<Sprite>("UI/tf_disc") ?? throw new InvalidDataException("Missing Tunefold art: UI/tf_disc");
        var o = new SceneObject("TunefoldButton", canvas.Transform) { Layer = Layers.UI };
        rect = o.Add<UiRect>();
        var image = o.Add<UiImage>();
        (image.Sprite, image.Color) = (disc, new Rgba(0.1f, 0.16f, 0.22f));
        var button = o.Add<UiButton>();
        (button.Highlighted, button.PressedColor, button.Disabled) = (new Rgba(1, 0.95f, 0.72f), new Rgba(0.72f, 0.64f, 0.5f), new Rgba(0.6f, 0.6f, 0.6f, 0.5f));
        button.OnClick(open);
        Glyph = TunefoldLauncherGraphic.Create(o.Transform);
    }

    public SceneObject Shield { get; }
    public TunefoldLauncherGraphic Glyph { get; }
    public UiRect? HeaderAnchor { get; set; }

    public void Place()
    {
        // The header may have been destroyed since it was handed over, so a dead one counts as
        // none.
        var header = HeaderAnchor.Exists() ? HeaderAnchor : null;
        surface.Enabled = header != null || Scenes.Active.Name != SceneLoader.StartScreen;
        var (isRoad, isHeader) = (IsOnTheRoad(), header is { Object.Active: true });
        // Other windows have keys of their own in that corner, and not all of them are on the stack.
        rect.Object.SetActive(!CanvasLoading.IsVisible && !UIBlackout.IsCurtainDown && !UIWorldSelection.IsOpen && !UIAdminWindow.IsOpen && (isRoad || isHeader || CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.OTHER));
        // The canvas can be enabled while the button is hidden; a hidden button needs no place.
        if (!rect.Object.ActiveSelf) return;
        if (isRoad) PutBesideTow();
        else if (isHeader) Align(header!, new(header!.Rect.Right + Beside, header.Rect.Center.Y), Size);
        else
        {
            // Undoes the scale that Put leaves behind when the button comes here from the road or
            // the header.
            rect.Transform.LocalScale = Vector3.One;
            rect.Hang(1, 1, -Margin, -Margin, Size, Size);
        }
    }

    private bool IsOnTheRoad()
    {
        if (CurrentWindow.ActiveWindowType.Value != CurrentWindow.WindowType.ROAD) return false;
        if (!controls.Exists()) controls = Objects.Find<MobileInputManager>();
        // Without the manager, the key or an active parent this is false; in the ROAD window the
        // button then shows only beside an active header.
        return controls?.BtnEvacuation is { Transform.Parent.Object.Active: true };
    }

    /// <summary>The tow key is hidden most of the time, and hidden things have no place; so the place is that of the road's own drawing.</summary>
    private void PutBesideTow()
    {
        // At 1920 by 1080 the unit is 1.5: the centre lies at (1834.5, 880.5) and the diameter is
        // 87 pixels.
        var unit = MathF.Min(Screen.Width / 1280f, Screen.Height / 720f);
        Put(new Vector2(Screen.Width - 57 * unit, Screen.Height - 133 * unit), 58 * unit);
    }

    private void Align(UiRect anchor, Vector2 center, float size)
    {
        // Two points that lie size apart in the anchor's units give the diameter in pixels,
        // whatever scale the anchor's canvas has.
        var (p, q) = (anchor.ToScreen(center), anchor.ToScreen(center + new Vector2(0, size)));
        Put(p, Vector2.Distance(p, q));
    }

    private void Put(Vector2 p, float diameter)
    {
        // Keeps the whole disc on the screen. The inner Max holds the upper limit at or above the
        // lower one when the screen is smaller than the disc.
        p = Vector2.Clamp(p, new(diameter / 2), Vector2.Max(new(diameter / 2), new(Screen.Width - diameter / 2, Screen.Height - diameter / 2)));
        var scale = MathF.Max(0.01f, surface.ScaleFactor);
        rect.AnchorMin = rect.AnchorMax = Vector2.Zero;
        rect.Pivot = new(0.5f);
        (rect.Anchored, rect.SizeDelta) = (p / scale, new(Size));
        // The rectangle stays 72 units wide and only its scale changes, so the glyph inside grows
        // along: 87 pixels at a scale factor of 1 give 1.208.
        rect.Transform.LocalScale = new(diameter / scale / Size);
    }
}
