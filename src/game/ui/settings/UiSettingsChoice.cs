using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>A plate to choose. The chosen one can't be pressed again.</summary>
public sealed class UiSettingsToggleButton : Component
{
    public Sprite? ActiveSprite, InactiveSprite;
    private UiImage? _plateImage;

    public void Init() => _plateImage ??= Get<UiImage>();

    public void SetActiveControl(bool set)
    {
        Init();
        if (_plateImage != null) (_plateImage.Sprite, _plateImage.TakesHits) = (set ? ActiveSprite : InactiveSprite, !set);
    }
}

/// <summary>Several plates for one setting. While they are seen they follow its value, whoever changes it.</summary>
public abstract class UiSettingsChoice : Component
{
    public UiButton[] _buttonTriggers = [];
    private Action[] presses = [];
    private IDisposable? _disposables;

    /// <summary>Marks the plate of each value, the present one at once.</summary>
    protected abstract IDisposable Follow();

    protected abstract void Choose(int number);

    public void Clear()
    {
        _disposables?.Dispose();
        _disposables = null;
        for (var i = 0; i < presses.Length; i++) _buttonTriggers[i].RemoveClick(presses[i]);
        presses = [];
    }

    /// <param name="chosen">A number without a plate marks none.</param>
    protected void Mark(int chosen)
    {
        for (var i = 0; i < _buttonTriggers.Length; i++) _buttonTriggers[i].Get<UiSettingsToggleButton>()?.SetActiveControl(i == chosen);
    }

    protected override void OnEnable()
    {
        Clear();
        presses = [.. _buttonTriggers.Select<UiButton, Action>((_, i) => () =>
        {
            AudioSoundsController.Instance.PlayClick1();
            Choose(i);
        })];
        for (var i = 0; i < presses.Length; i++) _buttonTriggers[i].OnClick(presses[i]);
        _disposables = Follow();
    }

    protected override void OnDisable() => Clear();
}
