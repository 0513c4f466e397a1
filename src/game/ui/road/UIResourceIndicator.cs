/*
 * Shows the level of a resource by the colour and blinking of a row of cells. InitializeListeners
 * builds the four callbacks and must run before Initialize, which binds them and shows the present
 * level. Each callback goes through Look, which paints the cells and then starts or stops two
 * groups of tweens. A group's list holds its running tweens, so a list that isn't empty means that
 * the group blinks already.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>One square of a gauge: its frame, and what fills it.</summary>
public sealed class UIFillableCell : Component
{
    public UiImage? Filler;
    private Rgba _color = Rgba.White;

    public UiImage? Bar { get; private set; }

    public Rgba Color
    {
        get => _color;
        set
        {
            _color = value;
            if (Bar != null) Bar.Color = value;
            if (Filler != null) Filler.Color = value;
        }
    }

    /// <summary>
    /// Bar is null until the cell wakes, hence the null tests wherever it is used.
    /// </summary>
    protected override void OnWake() => Bar = Get<UiImage>();
}

/// <summary>A row of squares: white, red, blinking, and at zero their frames blink too. Blinking goes on while the world stands still.</summary>
public abstract class UIResourceIndicator : Component
{
    protected const float BlinkSeconds = 0.4f;
    protected static readonly Rgba red = new(1, 0, 0);

    public UIFillableCell[] Cells = [];
    protected readonly List<Tween> SquaresBlinkingTweeners = [], BarBlinkingTweeners = [];
    /// <summary>
    /// For derived classes to set; StopBarBlinking kills it along with the frames' tweens.
    /// </summary>
    protected Tween? IconBlinkingTweener;
    protected ResourceListeners? listeners;

    [field: NotScene] public AbstractResource? AbstractResource { get; private set; }

    public virtual void InitializeListeners() => listeners = new()
    {
        ToNormalValueListener = () => Look(Rgba.White, squaresBlink: false, barBlinks: false),
        ToDangerousValueListener = () => Look(red, squaresBlink: false, barBlinks: false),
        ToCriticalValueListener = () => Look(red, squaresBlink: true, barBlinks: false),
        ToZeroValueListener = () => Look(red, squaresBlink: true, barBlinks: true),
    };

    public virtual void Initialize(AbstractResource resource)
    {
        AbstractResource = resource;
        listeners!.Bind(resource);
    }

    public void SetSquaresColor(Rgba color) { foreach (var cell in Cells) cell.Color = color; }

    /// <summary>
    /// With a Filler only that blinks and the frame stays; a cell without one blinks as a whole.
    /// </summary>
    public void StartSquaresBlinking() => Blink(SquaresBlinkingTweeners, static cell => cell.Filler ?? cell.Bar);

    public void StopSquaresBlinking() => Stop(SquaresBlinkingTweeners);

    /// <summary>A square that is one picture blinks already.</summary>
    public virtual void StartBarBlinking() => Blink(BarBlinkingTweeners, static cell => cell.Filler != null ? cell.Bar : null);

    public void StopBarBlinking()
    {
        IconBlinkingTweener?.Kill();
        IconBlinkingTweener = null;
        Stop(BarBlinkingTweeners);
    }

    public void RemoveListeners() => listeners?.Release();

    protected override void OnDestroy()
    {
        StopSquaresBlinking();
        StopBarBlinking();
        // Otherwise the resource would go on calling a destroyed gauge.
        RemoveListeners();
    }

    /// <summary>
    /// 0.4 seconds out and 0.4 back, without end, so whoever starts one must keep it and kill it.
    /// </summary>
    protected static Tween BlinkOf(UiGraphic graphic) => Tweens.Fade(graphic, 0, BlinkSeconds).Loops(-1, LoopKind.BackAndForth);

    /// <summary>
    /// From critical to zero the squares keep their tweens and only the frames' start; back at
    /// normal both groups stop.
    /// </summary>
    private void Look(Rgba color, bool squaresBlink, bool barBlinks)
    {
        SetSquaresColor(color);
        if (squaresBlink) StartSquaresBlinking(); else StopSquaresBlinking();
        if (barBlinks) StartBarBlinking(); else StopBarBlinking();
    }

    /// <summary>A resource tells of every change: what blinks already goes on, or it would never come round.</summary>
    private void Blink(List<Tween> tweens, Func<UIFillableCell, UiGraphic?> part)
    {
        if (tweens.Count > 0) return;
        foreach (var cell in Cells)
        {
            // The fade must start from full strength, and the setter writes this to both Filler
            // and Bar.
            cell.Color = cell.Color with { A = 1 };
            if (part(cell) is { } graphic) tweens.Add(BlinkOf(graphic));
        }
    }

    private static void Stop(List<Tween> tweens)
    {
        foreach (var tween in tweens) tween.Kill();
        // Blink starts nothing while the list has entries, so killed tweens must leave it.
        tweens.Clear();
    }
}
