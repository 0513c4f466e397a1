/*
 * Serves each call from a pool of scene objects below one canvas: the nth call of a frame takes
 * slot n of drawn, and used counts the slots taken. Next finds or builds the object, and the
 * caller then sets its whole look, as it may still carry that of an earlier call. In the layout
 * phase HideRest switches off the slots this frame has not used.
 */
namespace Haulvane.Engine;

/// <summary>
/// Drawn above all canvases, for one frame only: call it in every frame. Places are pixels from the upper left corner, y down.
/// </summary>
public static class ImmediateLayer
{
    private static readonly List<SceneObject> drawn = [];
    private static SceneObject? layer;
    /// <summary>
    /// No frame count is -1, so the first call starts counting slots anew.
    /// </summary>
    private static long frame = -1;
    private static int used;

    static ImmediateLayer()
    {
        Loop.Layout += HideRest;
        Services.OnReset(() => { drawn.Clear(); (layer, frame, used) = (null, -1, 0); });
    }

    public static void Rectangle(float x, float y, float width, float height, Rgba color) => Picture(x, y, width, height, null, color);

    /// <summary>Scaled to fit.</summary>
    public static void Picture(float x, float y, float width, float height, Sprite? picture, Rgba? color = null)
    {
        // Without a picture the aspect is not kept, so a plain rectangle fills the box.
        var image = Next<UiImage>(x, y, width, height);
        (image.Sprite, image.Color, image.KeepAspect) = (picture, color ?? Rgba.White, picture != null);
    }

    public static void Text(float x, float y, float width, float height, string text, float size, Rgba color, string font = UiFonts.Body, TextAlign align = TextAlign.Center)
    {
        var label = Next<UiLabel>(x, y, width, height);
        (label.Text, label.FontSize, label.Color, label.Font, label.Align, label.Rich, label.Wraps) = (text, size, color, font, align, false, false);
    }

    private static T Next<T>(float x, float y, float width, float height) where T : UiGraphic, new()
    {
        if (!layer.Exists()) layer = MakeLayer();
        if (frame != Time.FrameCount) (frame, used) = (Time.FrameCount, 0);
        // A slot of the wrong kind is rebuilt in place. After rectangle, text, text, a frame with
        // two rectangles reuses slot 0, replaces slot 1 and leaves slot 2 to be hidden.
        if (used < drawn.Count && drawn[used].Get<T>() == null) { Objects.DestroyNow(drawn[used]); drawn.RemoveAt(used); drawn.Insert(used, Make<T>()); }
        if (used == drawn.Count) drawn.Add(Make<T>());
        var o = drawn[used++];
        o.Transform.SetLast();
        o.SetActive(true);
        // y is negated because callers count downwards: (10, 20) goes in as (10, -20).
        o.Get<UiRect>()!.Hang(0, 1, x, -y, width, height);
        return o.Get<T>()!;
    }

    private static SceneObject Make<T>() where T : UiGraphic, new()
    {
        var o = new SceneObject("Drawn", layer!.Transform);
        o.Add<UiRect>();
        o.Add<T>().TakesHits = false;
        return o;
    }

    private static SceneObject MakeLayer()
    {
        // The old objects hung below the former layer.
        drawn.Clear();
        var o = new SceneObject("Immediate layer");
        Objects.Keep(o);
        // Fixed leaves the scale factor at its initial 1, so one unit is one pixel.
        o.Add(new UiCanvas { SortingOrder = int.MaxValue, Scaling = CanvasScaling.Fixed });
        return o;
    }

    private static void HideRest()
    {
        // Without a call in this frame, used is still that of an earlier one; 0 hides everything.
        if (frame != Time.FrameCount) used = 0;
        for (var i = used; i < drawn.Count; i++) drawn[i].SetActive(false);
    }
}
