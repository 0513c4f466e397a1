/*
 * Builds a price key, a row of caption, currency icon and amount, and hands its parts to
 * UIButtonCurrency. The amount starts empty on the free plate, and the real price arrives through
 * that component. Without Fits the key keeps the size of its Place and the row fills it; with Fits
 * the key takes its width from the row. The row is built before its labels and images are fetched,
 * since Get throws on an unbuilt piece.
 */
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A price key whose price the running game sets: see <see cref="UIButtonCurrency.Set(Data.Price, string)"/>. It takes the currency's colours, and shines now and then.</summary>
public class PriceButton(string caption = "") : Piece
{
    /// <summary>
    /// Height kept clear at the lower edge: 4 units under a fixed row, 4 + 2 = 6 under the shine.
    /// </summary>
    private const float Lip = 4;

    /// <summary>As wide as its legend.</summary>
    public bool Fits { get; init; }

    public TypeStyle Style { get; init; } = TypeStyle.Button;

    protected override void Make(SceneObject o)
    {
        var face = new UiImage { Sprite = Skin.Plate("price-free") };
        o.Add(face);
        // White leaves the plate's own colours alone, so the pressed and disabled looks come from
        // the sprites given to UIButtonCurrency below.
        o.Add(new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White, Disabled = Rgba.White });

        // The caption gives way only on a key of fixed width; with Fits the key grows instead.
        var label = new Text(caption) { Name = "Caption", Place = Place.Sized(0, 24), Style = Style, Fits = true, Shrinks = !Fits };
        var icon = new Icon("currency-soft") { Name = "Currency", Place = Place.Sized(26, 26) };
        var amount = new Text { Name = "Amount", Place = Place.Sized(0, 24), Style = Style, Fits = true };
        var content = new Row { Name = "Content", Place = Fits ? Place.Sized(0, 24) : Place.Inset(8, 0, 8, Lip), Spacing = 8, Align = TextAlign.Center, Fits = Fits, Children = [label, icon, amount] };
        content.Build(o.Transform);
        var fit = Fits ? FitAround(o) : null;

        var light = new UiImage { Sprite = Skin.Shape("fill-10"), Kind = ImageKind.Sliced, Material = Skin.Shine("White"), TakesHits = false };
        var shine = new UIShine { _shineSoft = Skin.Shine("Soft"), _shineHard = Skin.Shine("Hard"), _shineWhite = Skin.Shine("White") };
        // With Fits the key lays out its children as a list, and Ignored keeps this overlay out of
        // that list so that it still covers the face.
        new Piece { Name = "Shine", Place = Place.Inset(2, 2, 2, Lip + 2), Parts = [light, shine, new UiElement { Ignored = true }] }.Build(o.Transform);

        // Exactly one of _fitter and _content is set: the fitter when the key follows its row, the
        // row's rect when the width is fixed.
        var button = new UIButtonCurrency
        {
            _label = label.Get<UiLabel>(), _buttonImage = face, _iconCurency = icon.Get<UiImage>(), _textPrice = amount.Get<UiLabel>(), _uiShine = shine, _fitter = fit,
            _content = Fits ? null : content.Object.Get<UiRect>(),
            _defaultSprite = Skin.Plate("price-free"), _pressedSprite = Skin.Plate("price-free-pressed"), _disableSprite = Skin.Plate("price-free"),
            _btn_soft = Skin.Plate("price-money"), _btn_soft_pressed = Skin.Plate("price-money-pressed"), _btn_hard = Skin.Plate("price-gold"), _btn_hard_pressed = Skin.Plate("price-gold-pressed"),
            _btn_gray = Skin.Plate("price-free"), _btn_gray_pressed = Skin.Plate("price-free-pressed"), _btn_blue = Skin.Plate("button-advert"), _btn_blue_pressed = Skin.Plate("button-pressed"),
        };
        // The two refer to each other, so this link can only be made once the button exists.
        shine._button = button;
        o.Add(button);
    }

    /// <summary>
    /// Makes the key as wide as its row plus 18 at either side, so a row of 100 gives 136. The
    /// height still comes from Place.
    /// </summary>
    private static UiFit FitAround(SceneObject o)
    {
        var fit = new UiFit { Width = FitKind.Preferred };
        o.Add(new UiList { Down = false, Margins = new(18, Lip, 18, 0), AlignV = TextAlignV.Middle });
        o.Add(fit);
        return fit;
    }
}
