/*
 * Times the opening titles and lays out the studio block near the bottom of its parent: logo on
 * the left, title over slogan on the right. Attach stores the parent's rectangle as host and
 * builds the parts; OnLate then repeats Lay, so the block follows changes of screen and layout.
 * Phase and Reveal hold no state: PellmarkStartupIntro feeds them the elapsed seconds and passes
 * the results on to the word's material.
 */
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>The studio's logo, name and slogan below the publisher's word, and the times of the whole intro.</summary>
public sealed class PellmarkIntroBrand : Component
{
    /// <summary>The intro can't be shorter.</summary>
    public const float Duration = 3.8f;
    /// <summary>
    /// The fade starts here at the earliest; the 0.35 s that PellmarkStartupIntro takes for it then
    /// end at Duration, so these values must change together.
    /// </summary>
    public const float FadeAt = 3.45f;
    public const float RevealEnd = 2.45f;
    /// <summary>
    /// Seconds for one repeated sweep: at 4.775 s and not ready, Phase gives 1.325 / 2.65 = 0.5.
    /// </summary>
    private const float Again = 2.65f;
    private const string Title = "VORNIC", Slogan = "Made for the long way home";

    private UiRect host = null!, footer = null!, icon = null!, copy = null!;
    private UiLabel title = null!, slogan = null!;
    private UiGroup group = null!;

    public static PellmarkIntroBrand Attach(Transform parent)
    {
        var block = new SceneObject("Vornic Intro Brand", parent) { Layer = Layers.UI };
        var brand = block.Add<PellmarkIntroBrand>();
        // Must come before Build, whose closing Lay reads host.
        brand.host = parent.Object.Get<UiRect>()!;
        brand.Build();
        return brand;
    }

    /// <summary>How far the light has come across the word: once, and then again and again while the game is not ready.</summary>
    public static float Phase(float elapsed, bool ready) =>
        elapsed <= RevealEnd ? Math.Clamp(elapsed / RevealEnd, 0, 1)
        : elapsed <= FadeAt || ready ? 1
        : (elapsed - FadeAt) % Again / Again;

    /// <summary>
    /// 0 until 1.85 s, 0.5 at 2.15 s, and 1 from RevealEnd on.
    /// </summary>
    public static float Reveal(float elapsed) => Math.Clamp((elapsed - 1.85f) / 0.6f, 0, 1);

    public void SetOpacity(float alpha) => group.Opacity = alpha;

    protected override void OnLate() => Lay();

    private void Build()
    {
        footer = Object.Add<UiRect>();
        footer.AnchorMin = footer.AnchorMax = footer.Pivot = new(0.5f, 0);
        group = Object.Add<UiGroup>();
        (group.Interactive, group.TakesHits) = (false, false);

        icon = Part("Logo", Transform);
        var logo = icon.Object.Add<UiImage>();
        (logo.Sprite, logo.TakesHits) = (Resources.Load<Sprite>("VornicIntro/vornic-logo"), false);
        copy = Part("Brand", Transform);
        title = Text("Title", Title, "VornicIntro/Orbitron-SemiBold");
        title.Object.Add<PellmarkIridescentTitle>();
        slogan = Text("Slogan", Slogan, "VornicIntro/EBGaramond");
        Lay();
    }

    private static UiRect Part(string name, Transform parent) => new SceneObject(name, parent) { Layer = Layers.UI }.Add<UiRect>();

    private UiLabel Text(string name, string text, string font)
    {
        var label = Part(name, copy.Transform).Object.Add<UiLabel>();
        (label.Text, label.Font, label.Align, label.Wraps, label.TakesHits) = (text, font, TextAlign.Center, false, false);
        label.Color = new Rgba(0.8627451f, 0.8784314f, 0.9137255f);
        return label;
    }

    private void Lay()
    {
        var pixels = MathF.Max(1, Screen.Width);
        // Canvas units per screen pixel, which lets the limits below be given in pixels. It is 0
        // while host has no width, and then nothing is placed.
        var s = host.Size.X / pixels;
        if (s <= 0) return;
        var high = s * Math.Clamp(0.028f * pixels, 17, 24);
        title.FontSize = MathF.Max(1, MathF.Round(high));
        var width = title.PreferredSize.X;
        slogan.FontSize = MathF.Max(1, MathF.Round(12 * s));
        // Fits the slogan to the title's width: a title 120 wide and a slogan measuring 160 at
        // size 12 give size 9.
        if (slogan.PreferredSize.X is > 0 and var wide) slogan.FontSize = MathF.Max(1, MathF.Round(width * slogan.FontSize / wide));

        var (side, gap) = (s * Math.Clamp(0.1f * pixels, 58, 78), 5 * s);
        Put(footer, 0, 0.06f * host.Size.Y, gap + side + width, side);
        // With side 78, gap 5 and width 117 the row is 200 wide: logo from -100 to -22, text from
        // -17 to 100.
        Put(icon, -(gap + width) / 2, 0, side, side);
        Put(copy, (gap + side) / 2, 0, width, side);
        Put(title.Rect, 0, (gap + 1.3f * slogan.FontSize) / 2, width, 1.3f * high);
        Put(slogan.Rect, 0, -(gap + 1.3f * high) / 2, width, 1.3f * slogan.FontSize);
    }

    private static void Put(UiRect rect, float x, float y, float width, float height) => (rect.Anchored, rect.SizeDelta) = (new(x, y), new(width, height));
}
