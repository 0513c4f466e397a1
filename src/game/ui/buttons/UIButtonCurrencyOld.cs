/*
 * Shows one part of a price and tints icon, price and caption alike. SetPrice only stores the
 * tint; SetCurrencyColor puts it on, so it has to follow, as it does in both Set methods that take
 * a price. The looks inherited from the base classes write colours or opacity of their own, which
 * is why SetActive, SetBlock and SetDefault call their base first and tint afterwards.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>A plain button with a price on it. It knows no adverts: those read as free.</summary>
public class UIButtonCurrencyOld : UIButtonVisualExtensionInverse
{
    public UiImage? _iconCurency;
    public UiLabel? _textCurency;
    public UiFit? _fitter;
    public Rgba _currencyActiveColor = Rgba.White, _currencyBlockColor = Rgba.White;
    public bool _isUseSound = true;

    public void Set(Price price, string text)
    {
        SetPrice(price);
        // After the price, so that the given text replaces the word for free.
        SetLabel(text);
        SetContentSize();
        SetCurrencyColor();
    }

    public void Set(Price price)
    {
        SetPrice(price);
        SetContentSize();
        SetCurrencyColor();
    }

    public void Set(string text)
    {
        SetLabel(text);
        SetContentSize();
    }

    public void SetText(string text) => SetLabel(text);

    public void SetContentSize() { if (_fitter != null) UiLayout.Now(); }

    public void SetCurrencyColor()
    {
        // The pressed look stays until release; SetDefault then comes here again with _isPressed
        // already false.
        if (_isPressed) return;
        var color = IsActive.Value ? _currencyActiveColor : _currencyBlockColor;
        // All three take the icon's present opacity, or the colour's own when there is no icon.
        SetElementsColor(color with { A = _iconCurency?.Color.A ?? color.A });
    }

    public void SetElementsColor(Rgba color)
    {
        foreach (var graphic in new UiGraphic?[] { _iconCurency, _label, _textCurency }) if (graphic != null) graphic.Color = color;
    }

    public void SetPrice(Price price)
    {
        // An amount of 0 is passed over: soft 0 with fuel 20 shows 20 fuel.
        if (price.price_soft is { amount: > 0 } soft) ShowAmount(CurrencyType.Soft, soft.amount);
        else if (price.price_hard is { amount: > 0 } hard) ShowAmount(CurrencyType.Hard, hard.amount);
        else if (price.price_fuel is { amount: > 0 } fuel) ShowAmount(CurrencyType.Fuel, fuel.amount);
        else
        {
            // Otherwise the word would get the tint of the price shown before.
            _currencyActiveColor = Rgba.White;
            ShowParts(false);
            SetLabel(Localization.GetText(price.price_free?.button_text ?? "Free"));
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        if (_iconCurency != null) AddGrapic(_iconCurency);
        if (_textCurency != null) AddGrapic(_textCurency);
    }

    public override void SetActive()
    {
        base.SetActive();
        SetCurrencyColor();
    }

    public override void SetBlock()
    {
        base.SetBlock();
        SetCurrencyColor();
    }

    public override void SetDefault()
    {
        // The base puts back the colours noted on waking, which know nothing of the present
        // currency.
        base.SetDefault();
        SetCurrencyColor();
    }

    /// <summary>Coins are heard from the screen, when something was paid.</summary>
    public override void PlaySound()
    {
        if (_isUseSound) AudioSoundsController.Instance.PlayClick1();
    }

    private void ShowAmount(CurrencyType type, int amount)
    {
        ShowParts(true);
        if (_iconCurency != null) _iconCurency.Sprite = CurrencyIcon.CurrencySprite(type);
        _currencyActiveColor = CurrencyIcon.CurrencyColor(type);
        if (_textCurency != null) _textCurency.Text = amount.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowParts(bool visible)
    {
        _textCurency?.Object.SetActive(visible);
        _iconCurency?.Object.SetActive(visible);
    }
}
