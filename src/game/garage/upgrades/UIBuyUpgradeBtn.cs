/*
 * Shows one price on an upgrade button: SetPrice picks currency, icon and text, then has the
 * layout fitted to the new width.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>A plain price button: a caption and what it costs, as wide as both.</summary>
public sealed class UIBuyUpgradeBtn : Component
{
    public UiImage? _iconCurency;
    public UiLabel? _text, _textCurency;
    public UiFit? _fitter;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetText(string text) => _text!.Text = text;

    public void SetPrice(Price price)
    {
        // One currency is shown, and a soft amount above 0 wins: soft 300 with hard 5 shows 300
        // soft, soft 0 with hard 5 shows 5 hard, and with neither the amount is 0 and reads as
        // free.
        var (type, amount) = price.price_soft is { amount: > 0 } soft ? (CurrencyType.Soft, soft.amount) : (CurrencyType.Hard, price.price_hard?.amount ?? 0);
        _iconCurency!.Object.SetActive(amount > 0);
        if (amount > 0) _iconCurency.Sprite = CurrencyIcon.CurrencySprite(type);
        _textCurency!.Text = amount > 0 ? amount.ToString(CultureInfo.InvariantCulture) : Localization.GetText("Free", true);
        SetContentSize();
    }

    public void SetContentSize() { if (_fitter != null) UiLayout.Now(); }
}
