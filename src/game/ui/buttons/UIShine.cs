using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.UI;

/// <summary>A band of light that runs over an active price button every few seconds.</summary>
public sealed class UIShine : Component
{
    private const float Pause = 6, Unseen = -1;

    /// <summary>Shines only while this one is active; it may be absent.</summary>
    public UIButtonVisualExtension? _button;
    public bool _isShine = true;
    public float Duration = 1.2f;

    /// <summary>Where a sweep begins and ends, in the material's own numbers.</summary>
    public Vector2 StartXY = new(-1, 0), EndXY = new(1, 0);
    public Material? _shineSoft, _shineHard, _shineWhite;
    private UiImage? _shineImage;
    private Material? _material;
    private Tween? _shine;

    public void StartShine()
    {
        if (_isShine) Sweep(0, repeats: true);
    }

    public void StopShine()
    {
        _shine?.Kill();
        Place(new Vector2(Unseen));
    }

    public void SetShineOff()
    {
        _isShine = false;
        StopShine();
    }

    /// <summary>Once, even where it is switched off.</summary>
    public void OneShine() => Sweep(0, repeats: false);

    public void SetMaterialByCurrencyType(CurrencyType type) =>
        SetMaterial(type switch { CurrencyType.Hard => _shineHard, CurrencyType.Soft => _shineSoft, _ => _shineWhite });

    /// <summary>The image gets a copy of its own: others that share the material shine by themselves.</summary>
    public void SetMaterial(Material? material)
    {
        _shineImage ??= Get<UiImage>();
        _material = material?.Copy();
        _material?.Set("_PositionX", Unseen);
        if (_shineImage != null) _shineImage.Material = _material;
    }

    protected override void OnStart()
    {
        SetMaterial(Get<UiImage>()?.Material);
        StartShine();
        if (_button == null) return;
        Observable.EveryValueChanged(_button, static b => b.IsActive.Value).Subscribe(active => { if (active) StartShine(); else StopShine(); }).AddTo(this);
    }

    protected override void OnDestroy() => _shine?.Kill();

    private void Sweep(float delay, bool repeats)
    {
        _shine?.Kill();
        var at = StartXY;
        _shine = Tweens.To(() => at, v => Place(at = v), EndXY, Duration).Delay(delay).Unscaled().BindTo(this);
        if (repeats) _shine.OnComplete(() => Sweep(Pause, repeats: true));
    }

    private void Place(Vector2 at)
    {
        _material?.Set("_PositionX", at.X);
        _material?.Set("_PositionY", at.Y);
    }
}
