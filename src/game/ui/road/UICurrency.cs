using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.UI;

/// <summary>Both balances. They count to a new value, also while the world stands still.</summary>
public sealed class UICurrency : Component
{
    private const float CountSeconds = 1;

    public UiLabel? _hardCurrencyText, _softCurrencyText;
    public UiFit? _hardContentSizeFitter, _softContentSizeFitter;
    private readonly SerialDisposable _disposables = new();

    public void ShowSoft() => Show(_softCurrencyText, Balance.Soft.Value);

    public void ShowHard() => Show(_hardCurrencyText, Balance.Hard.Value);

    /// <summary>A count that runs already goes on; the later one ends later.</summary>
    public void ShowWithAnimation(UiLabel? text, int value, UiFit? contentSizeFitter)
    {
        if (text == null) return;
        var start = double.TryParse(text.Text, CultureInfo.InvariantCulture, out var shown) ? (int)shown : 0;
        var share = 0f;
        Tweens.To(() => share, s => share = s, 1, CountSeconds).Unscaled().BindTo(text).OnStep(() =>
        {
            // In doubles, or great balances would end beside their value.
            var now = share >= 1 ? value : (int)(start + ((double)value - start) * share);
            Show(text, now);
            if (now == value && contentSizeFitter != null) UiLayout.Now();
        });
    }

    /// <summary>In groups of three from the right: 1 234 567.</summary>
    public static string ConvertCurrencyString(string currency)
    {
        for (var i = currency.Length - 3; i > 0; i -= 3) currency = currency.Insert(i, " ");
        return currency;
    }

    protected override void OnEnable()
    {
        ShowSoft();
        ShowHard();
        _disposables.Disposable = Disposable.Combine(
            Observable.EveryValueChanged(this, static _ => Balance.Soft.Value).Subscribe(v => ShowWithAnimation(_softCurrencyText, v, _softContentSizeFitter)),
            Observable.EveryValueChanged(this, static _ => Balance.Hard.Value).Subscribe(v => ShowWithAnimation(_hardCurrencyText, v, _hardContentSizeFitter)));
    }

    protected override void OnDisable() => _disposables.Disposable = null;

    private static void Show(UiLabel? label, int value) { if (label != null) label.Text = value.ToString(CultureInfo.InvariantCulture); }
}
