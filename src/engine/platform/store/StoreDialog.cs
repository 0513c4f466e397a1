/*
 * Builds a question out of scene objects on a canvas of its own and hands the player's choice to
 * the callback given to Show. Both buttons and the Escape key end in the local Finish, which
 * removes the dialog and then answers. Words and Plate are asked anew at each Show, so a change to
 * them counts from the next question on.
 */
namespace Haulvane.Engine;

/// <summary>The question of the simulated store, over everything else.</summary>
public static class StoreDialog
{
    private const int OverAll = 32500;

    /// <summary>In the player's language, when the game knows it.</summary>
    public static Func<StoreProduct, (string Question, string Yes, string No)> Words { get; set; } = static product =>
        ($"{UiLabel.Escape(product.Id)}\n{product.Price.ToString("0.00", Platform.Numbers)} {product.Currency}\n\nA test purchase: no money is taken.", "OK", "Cancel");

    /// <summary>The game's own surfaces: "window", "button-advert" and "button-plain". Without them the question is plain.</summary>
    public static Func<string, Sprite?> Plate { get; set; } = static _ => null;

    public static void Show(StoreProduct product, Action<bool> answer)
    {
        var dialog = new SceneObject("Store dialog") { Layer = Layers.UI };
        Objects.Keep(dialog);
        dialog.Add<UiCanvas>().SortingOrder = OverAll;
        Box("Dim", dialog.Transform, new UiRect().Stretch(), Rgba.Hex("#0D0805").Fade(0.7f));
        var panel = Box("Panel", dialog.Transform, new UiRect().Hang(0.5f, 0.5f, 0, 0, 520, 280), Rgba.Hex("#2B231E"), Rgba.Hex("#1B1613"), Plate("window"));
        var (question, yes, no) = Words(product);
        // 104 is the buttons' distance of 24, their height of 56 and another 24 between them and
        // the question.
        Text(panel, new UiRect().Stretch(24, 104, 24, 24), question, "#F3EADB", UiFonts.Body, 20);
        // Across the panel's 520: 24 free, 232 for this button, 8 between, 232 for the other from
        // 264 to 496, and 24 free.
        Button("No", no, 24, "#4B4037", "#3A312A", "button-plain", false);
        Button("Yes", yes, 264, "#347DB8", "#2B6CA3", "button-advert", true);
        dialog.Add(new Leaving { Leave = () => Finish(false) });

        void Finish(bool agreed)
        {
            // A second press, or Escape after a button, finds no dialog and gives no second
            // answer.
            if (!dialog.Exists()) return;
            // Removed before the answer, so a callback that throws or asks the next question
            // leaves no old dialog behind.
            Objects.Destroy(dialog);
            answer(agreed);
        }

        void Button(string name, string text, float x, string upper, string lower, string plate, bool agreed)
        {
            var button = Box(name, panel, new UiRect().Hang(0, 0, x, 24, 232, 56), Rgba.Hex(upper), Rgba.Hex(lower), Plate(plate));
            Text(button, new UiRect().Stretch(), text, "#FFFFFF", UiFonts.Bold, 20);
            button.Object.Add<UiButton>().OnClick(() => Finish(agreed));
        }
    }

    /// <summary>
    /// Looks for Escape in each frame while the dialog lives; Escape counts as a no.
    /// </summary>
    private sealed class Leaving : Component
    {
        public required Action Leave;

        protected internal override void OnFrame() { if (Input.TakePressed(Key.Escape)) Leave(); }
    }

    /// <summary>
    /// The colours are only set when there is no plate.
    /// </summary>
    private static Transform Box(string name, Transform parent, UiRect rect, Rgba color, Rgba? lower = null, Sprite? plate = null)
    {
        var box = new SceneObject(name, parent) { Layer = Layers.UI };
        box.Add(rect);
        var image = box.Add<UiImage>();
        if (plate != null) image.Sprite = plate;
        else (image.Color, image.LowerColor) = (color, lower);
        return box.Transform;
    }

    /// <summary>
    /// Takes no hits, as a button's text is stretched over the whole button that has to get the
    /// press.
    /// </summary>
    private static void Text(Transform parent, UiRect rect, string text, string color, string font, float size)
    {
        var o = new SceneObject("Text", parent) { Layer = Layers.UI };
        o.Add(rect);
        var label = o.Add<UiLabel>();
        (label.Text, label.Color, label.Font, label.FontSize, label.Align, label.TakesHits) = (text, Rgba.Hex(color), font, size, TextAlign.Center, false);
    }
}
