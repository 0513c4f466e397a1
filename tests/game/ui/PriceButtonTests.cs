/*
 * Checks what UIButtonCurrency shows for a price, how it looks, sounds and clicks when pressed or
 * blocked, and how UIShine moves a gleam over an image while the button is active. The constructor
 * builds one button at (100, 100) of 200 by 60 and wires its parts by hand, so a press at (200,
 * 130) meets its middle. The tests set a price, press and release, and compare sprites and
 * colours.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

using Place = Haulvane.Game.UI.Place;

public class PriceButtonTests : UITest
{
    private readonly UIButtonCurrency button;
    private readonly UiButton key = new();
    /// <summary>
    /// One sprite for each look, so that a comparison tells which plate was chosen.
    /// </summary>
    private readonly Sprite soft = new(), hard = new(), hardPressed = new(), gray = new(), blue = new();

    public PriceButtonTests()
    {
        var (label, icon, amount) = (new UiLabel(), new UiImage(), new UiLabel());
        button = new UIButtonCurrency
        {
            _label = label, _iconCurency = icon, _textPrice = amount, _buttonImage = new UiImage(), _btn_soft = soft, _btn_hard = hard, _btn_hard_pressed = hardPressed, _btn_gray = gray, _btn_blue = blue,
        };
        Piece Part(UiGraphic graphic) => new() { Parts = [graphic] };
        Show(new Piece { Place = Place.At(100, 100, 200, 60), Parts = [button._buttonImage, key, button], Children = [Part(label), Part(icon), Part(amount)] });
        // The parts take no hits, so a press lands on the plate that carries the key.
        foreach (var graphic in new UiGraphic[] { label, icon, amount }) graphic.TakesHits = false;
        Loop.Step();
    }

    /// <summary>
    /// Each row gives a price, the currency that must win, the caption and the amount, null where
    /// none is shown. Soft goes before hard, a hard price of 0 gives way to fuel, ads go before
    /// fuel, and a price with nothing set reads "Free".
    /// </summary>
    public static TheoryData<Price, CurrencyType, string, string?> Prices => new()
    {
        { new Price { price_soft = new() { amount = 620 }, price_hard = new() { amount = 5 } }, CurrencyType.Soft, "Buy", "620" },
        { new Price { price_hard = new() { amount = 0 }, price_fuel = new() { amount = 30 } }, CurrencyType.Fuel, "Buy", "30" },
        { new Price { price_ads = new() { button_text = "watch" }, price_fuel = new() { amount = 30 } }, CurrencyType.Ads, "watch", null },
        { new Price { price_free = new() { button_text = "gift" } }, CurrencyType.None, "gift", null },
        { new Price(), CurrencyType.None, "Free", null },
    };

    [Theory]
    [MemberData(nameof(Prices))]
    public void A_price_shows_one_part_in_its_colours(Price price, CurrencyType type, string caption, string? amount)
    {
        button.Set(price, "Buy");
        Assert.Equal(caption, button._label!.Text);
        Assert.Equal(amount, button._textPrice!.Object.Active ? button._textPrice.Text : null);
        Assert.Equal(type != CurrencyType.None, button._iconCurency!.Object.Active);
        Assert.Equal(CurrencyIcon.CurrencyColor(type), button._label.Color);
        // Fuel shares the plate of hard currency, and a price without a currency gets the gray
        // one.
        Assert.Equal(type switch { CurrencyType.Soft => soft, CurrencyType.Fuel => hard, CurrencyType.Ads => blue, _ => gray }, button._buttonImage!.Sprite);
    }

    /// <summary>Whether anything is paid is only known when the key is let go.</summary>
    [Fact]
    public void A_press_sounds_like_a_press_and_not_like_money()
    {
        Folders.Packaged = SmallPackage.Make(SoundItems.All.Where(i => i.Path.EndsWith("/UI", StringComparison.Ordinal)));
        Audio.Pretend();
        AudioSoundsController.Instance.Initialize();
        button.Set(Price.Hard(4));
        Press(200, 130);
        // Read while the key is still down; only the last part of each sound's path is compared.
        Assert.Equal(["Click1"], Audio.Playing.Select(name => name.Split('/')[^1]));
        Release();
    }

    [Fact]
    public void What_cannot_be_paid_looks_blocked_and_still_clicks()
    {
        var clicks = 0;
        key.OnClick(() => clicks++);
        button.Set(Price.Hard(4));
        Press(200, 130);
        Assert.Equal((hardPressed, CurrencyIcon.CurrencyPressedColor(CurrencyType.Hard)), (button._buttonImage!.Sprite, button._label!.Color));
        // Blocked under the finger: nothing of the pressed look may stay.
        button.SetActivate(false);
        Release();
        // A blocked button shows its normal plate with faded words even under the finger, and this
        // click still counts as the second.
        Press(200, 130);
        Assert.Equal((hard, CurrencyIcon.CurrencyColor(CurrencyType.Hard).Fade(0.55f)), (button._buttonImage.Sprite, button._label.Color));
        Release();
        Assert.Equal(2, clicks);

        // From here on blocking also stops the clicks, so the count stays at 2.
        button.SetUseInteractable(true);
        button.SetActivate(false);
        Press(200, 130);
        Release();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Active_buttons_shine_every_few_seconds_each_by_itself()
    {
        var shared = new Material("Shine");
        var shine = new UIShine { _button = button, _shineHard = shared, _shineWhite = shared, _shineSoft = shared };
        var image = new UiImage { Material = shared };
        Show(new Piece { Parts = [image, shine] });
        var seen = new List<float>();
        // 600 steps of a sixtieth make ten seconds.
        for (var i = 0; i < 10 * 60; i++)
        {
            Loop.Step(1f / 60);
            seen.Add(image.Material!.Number("_PositionX"));
        }
        // A sweep ends where the position jumps from above 0.9 to below -0.5 between two
        // neighbouring frames. Ten seconds must hold exactly one such jump.
        var sweeps = seen.Zip(seen.Skip(1)).Count(p => p.First > 0.9f && p.Second < -0.5f);
        // The shared material still stands at -1 although the image's own value has moved, so the
        // shine does not write to what other buttons use.
        Assert.Equal((1, -1f), (sweeps, shared.Number("_PositionX")));
        button.SetActivate(false);
        Run(0.1f);
        // Once the button is inactive, both coordinates rest at -1.
        Assert.Equal(new Vector2(-1), new Vector2(image.Material!.Number("_PositionX"), image.Material.Number("_PositionY")));
    }
}
