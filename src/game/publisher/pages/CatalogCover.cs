/*
 * Builds a dark canvas with a pulsing mark, a note and a close button, which stands over the game
 * while the catalogue page is awaited or open. The owner calls Pulse each frame, PageIsOpen once
 * the page answers, and Remove at the end.
 */
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Lies over the standing game while the page is open elsewhere.</summary>
internal sealed class CatalogCover
{
    private readonly SceneObject canvas;
    private readonly UiImage loading;
    private readonly UiLabel note;
    private readonly bool isRussian;

    public CatalogCover(Transform parent, int order, SceneObject? template, bool isRussian, Action close)
    {
        this.isRussian = isRussian;
        canvas = new SceneObject("PELLMARK Loading", parent) { Layer = Layers.UI };
        canvas.Add<UiRect>();
        canvas.Add<UiCanvas>().SortingOrder = order;

        Child("Background", new UiRect().Stretch()).Add<UiImage>().Color = new Rgba(0.05f, 0.05f, 0.05f);
        loading = Child("Loading", new UiRect().Hang(0.5f, 0.5f, 0, 0, 80, 80)).Add<UiImage>();
        (loading.Sprite, loading.KeepAspect, loading.TakesHits) = (PellmarkCatalog.Mark(), true, false);
        note = Child("Note", new UiRect().Hang(0.5f, 0.5f, 0, -96, 900, 64)).Add<UiLabel>();
        (note.Align, note.FontSize, note.TakesHits) = (TextAlign.Center, 22, false);

        // Created with an empty action, which is then cleared so that only close is left on the
        // button.
        var button = CatalogButton.Create(template, canvas.Transform, _ => { });
        button.RemoveAllClicks();
        button.OnClick(close);
        var rect = button.Get<UiRect>()!;
        // Anchors and pivot share the top right corner, so the offset below leaves a gap of 20 on
        // both sides.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(1, 1);
        rect.Anchored = new(-20, -20);
        button.Object.GetInChildren<UiLabel>()!.Text = isRussian ? "Закрыть" : "Close";
    }

    /// <summary>Breathes while the page is awaited.</summary>
    public void Pulse()
    {
        // An empty note means the page has not answered yet. Opacity swings between 0.1 and 1
        // about every 2 seconds.
        if (note.Text.Length == 0) loading.Color = Rgba.White.Fade(MathF.Sin(3 * (float)Time.UnscaledNow) * 0.45f + 0.55f);
    }

    public void PageIsOpen()
    {
        // Pulsing may have stopped at a faint moment, so full opacity is restored.
        loading.Color = Rgba.White;
        note.Text = isRussian ? "Каталог открыт в браузере" : "The catalogue is open in your browser";
    }

    public void Remove() => Objects.Destroy(canvas);

    private SceneObject Child(string name, UiRect rect)
    {
        var o = new SceneObject(name, canvas.Transform) { Layer = Layers.UI };
        o.Add(rect);
        return o;
    }
}
