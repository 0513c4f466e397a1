using System.Collections;
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>Lets four pictures appear, glow out, and start over. It runs on real time.</summary>
public sealed class SimpleAnimation : Component
{
    /// <summary>What a step leaves out stays as it was. Frame -1 shows nothing.</summary>
    private readonly record struct Step(int? Frame, float? Opacity, float? Scale, float Wait);

    private static readonly Step reset = new(-1, 1, 1, 0.8f);

    private static readonly Step[] steps =
    [
        new(0, null, null, 0.3f),
        new(1, null, null, 0.2f),
        new(null, 0.8f, null, 0.1f),
        new(null, 0.6f, null, 0.1f),
        new(2, 0.8f, 1.025f, 0.1f),
        new(null, 0.6f, null, 0.1f),
        new(null, 0.4f, null, 0.1f),
        new(3, 1, 1.05f, 0.1f),
        new(null, 0.8f, null, 0.1f),
        new(null, 0.6f, null, 0.1f),
        new(null, 0.4f, null, 0.1f),
        new(null, 0.2f, null, 0.1f),
        reset,
    ];

    public Sprite[] _spriteList = [];

    /// <summary>The component's own image when there is none.</summary>
    public UiImage? _targetImage;
    private Routine? _disposable;

    protected override void OnEnable()
    {
        _targetImage ??= Get<UiImage>();
        if (_targetImage != null) _disposable = StartRoutine(Play(_targetImage));
    }

    protected override void OnDisable() => _disposable?.Dispose();

    private IEnumerator Play(UiImage image)
    {
        Show(image, reset);
        yield return Wait.RealSeconds(reset.Wait);
        while (true)
            foreach (var step in steps)
            {
                Show(image, step);
                yield return Wait.RealSeconds(step.Wait);
            }
    }

    private void Show(UiImage image, Step step)
    {
        if (step.Frame is { } frame) (image.Replacement, image.Enabled) = (frame < 0 ? null : _spriteList[frame], frame >= 0);
        if (step.Opacity is { } opacity) image.SetFade(opacity);
        if (step.Scale is { } scale) Transform.LocalScale = ScaleOf(scale, Get<UiRect>()?.Size ?? Vector2.One);
    }

    /// <summary>Grows by the same length on all sides, not by the same share.</summary>
    private static Vector3 ScaleOf(float scale, Vector2 size) =>
        size.X <= 0 || size.Y <= 0 ? Vector3.One : new(1 + (scale - 1) * size.Y / size.X, 1 + (scale - 1) * size.X / size.Y, 1);
}
