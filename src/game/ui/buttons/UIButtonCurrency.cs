/*
 * Puts one price on a button and dresses it to suit. SetPrice picks a single part of the price and
 * passes it on as an amount or a word; both ways go through SetCurrencyType, which stores sprites
 * and tints and paints them. The base class then drives the looks: it calls SetPressed and
 * SetDefault as the pointer goes down and up, and they read what was stored last. Graphics added
 * in Initialize also fade when the button is blocked. IsDoublePress stands apart and keeps its own
 * record of presses.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>A button with a price on it, in the colours of the currency.</summary>
public class UIButtonCurrency : UIButtonVisualExtension
{
    public UiImage? _iconCurency;
    public UiLabel? _textPrice;
    public UIShine? _uiShine;

    /// <summary>The button becomes as wide as its legend.</summary>
    public UiFit? _fitter;
    public Sprite? _btn_soft, _btn_soft_pressed, _btn_hard, _btn_hard_pressed, _btn_gray, _btn_gray_pressed, _btn_blue, _btn_blue_pressed;
    public bool _isUseSound = true;
    internal const float DoublePressSeconds = 0.4f;
    private Rgba _defaultColor = Rgba.White, _pressedColor = Rgba.White;
    private const int DoublePressFrames = 3;
    [NotScene] private double _pressedAt = double.MinValue;
    /// <summary>
    /// Three frames back, so that a first press in frame 0 gives 0 - (-3) = 3, which is not below
    /// the limit and counts as single.
    /// </summary>
    [NotScene] private long _pressedFrame = -DoublePressFrames;

    public void Set(Price price, string text)
    {
        // The text goes first, because an advert or a free price writes its own word into the same
        // label and must win.
        SetLabel(text);
        Set(price);
    }

    public void Set(Price price)
    {
        SetPrice(price);
        SetContentSize();
    }

    public void Set(string text)
    {
        SetLabel(text);
        SetContentSize();
    }

    /// <summary>The second half of a double click: the button may offer the next thing by now, which nobody wanted to buy with it.</summary>
    public bool IsDoublePress()
    {
        // A frame that takes long tears both halves apart.
        var isDouble = Time.UnscaledNow - _pressedAt < DoublePressSeconds || Time.FrameCount - _pressedFrame < DoublePressFrames;
        (_pressedAt, _pressedFrame) = (Time.UnscaledNow, Time.FrameCount);
        // Even a double press has been recorded above, so a third click is measured from the
        // second. Ask once per click: a second call in the same frame would answer true.
        return isDouble;
    }

    public void SetText(string text) => SetLabel(text);

    public void SetSound(bool value) => _isUseSound = value;

    public void SetShineOff() => _uiShine?.SetShineOff();

    public void OneShine() => _uiShine?.OneShine();

    public void SetContentSize() { if (_fitter != null) UiLayout.Now(); }

    /// <summary>Shows one part of the price: soft, hard, an advert, fuel, or that it is free.</summary>
    public void SetPrice(Price price)
    {
        // The first part that applies wins: soft 0 with hard 5 shows 5 hard, while soft 100 with
        // hard 5 shows only the 100. An advert needs no amount and goes before fuel.
        if (price.price_soft is { amount: > 0 } soft) ShowAmount(CurrencyType.Soft, soft.amount);
        else if (price.price_hard is { amount: > 0 } hard) ShowAmount(CurrencyType.Hard, hard.amount);
        else if (price.price_ads is { } advert) ShowWord(CurrencyType.Ads, advert.button_text);
        else if (price.price_fuel is { amount: > 0 } fuel) ShowAmount(CurrencyType.Fuel, fuel.amount);
        else
        {
            ShowWord(CurrencyType.None, price.price_free?.button_text ?? "Free");
        }
    }

    public void SetCurrencyType(CurrencyType type)
    {
        var (standard, pressed) = (defaultSprite(type), defaultPressedSprite(type));
        // The plate at rest serves as the blocked one too, so a blocked button differs only by its
        // fading.
        SetSprites(standard, pressed, standard);
        ShowSprite(standard);
        if (_iconCurency != null) _iconCurency.Sprite = CurrencyIcon.CurrencySprite(type);
        (_defaultColor, _pressedColor) = (CurrencyIcon.CurrencyColor(type), CurrencyIcon.CurrencyPressedColor(type));
        Paint(_defaultColor);
        _uiShine?.SetMaterialByCurrencyType(type);
    }

    public Sprite? defaultSprite(CurrencyType type) => type switch
    {
        CurrencyType.Soft => _btn_soft,
        CurrencyType.Hard or CurrencyType.Fuel => _btn_hard,
        CurrencyType.Ads => _btn_blue,
        _ => _btn_gray,
    };

    public Sprite? defaultPressedSprite(CurrencyType type) => type switch
    {
        CurrencyType.Soft => _btn_soft_pressed,
        CurrencyType.Hard or CurrencyType.Fuel => _btn_hard_pressed,
        CurrencyType.Ads => _btn_blue_pressed,
        _ => _btn_gray_pressed,
    };

    public override void Initialize()
    {
        base.Initialize();
        if (_iconCurency != null) AddGrapic(_iconCurency);
        if (_textPrice != null) AddGrapic(_textPrice);
    }

    public override void SetActive()
    {
        base.SetActive();
        _uiShine?.StartShine();
    }

    public override void SetBlock()
    {
        base.SetBlock();
        _uiShine?.StopShine();
    }

    public override void SetPressed()
    {
        PlaySound();
        ShowSprite(_pressedSprite);
        Paint(_pressedColor);
    }

    public override void SetDefault()
    {
        ShowSprite(_defaultSprite);
        Paint(_defaultColor);
    }

    /// <summary>Coins are heard from the screen, when something was paid.</summary>
    public virtual void PlaySound()
    {
        if (_isUseSound) AudioSoundsController.Instance.PlayClick1();
    }

    private void ShowAmount(CurrencyType type, int amount)
    {
        ShowParts(amount: true, icon: true);
        SetCurrencyType(type);
        if (_textPrice != null) _textPrice.Text = amount.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowWord(CurrencyType type, string key)
    {
        // Adverts keep their icon beside the word; a free price has none.
        ShowParts(amount: false, icon: type != CurrencyType.None);
        SetCurrencyType(type);
        SetLabel(Localization.GetText(key));
    }

    private void ShowParts(bool amount, bool icon)
    {
        _textPrice?.Object.SetActive(amount);
        _iconCurency?.Object.SetActive(icon);
    }

    /// <summary>A blocked button keeps its opacity.</summary>
    private void Paint(Rgba color)
    {
        // The tint brings its own opacity with it, so the fade has to be put on again here, as
        // when a price is set on a blocked button.
        var shown = IsActive.Value ? color : color.Fade(_blockAlpha);
        foreach (var graphic in new UiGraphic?[] { _iconCurency, _label, _textPrice }) if (graphic != null) graphic.Color = shown;
    }
}
