/*
 * Raises a button when the truck enters a quest point and lowers it when it leaves. At a start
 * point the button comes at once and opens the journal; at a finish point LookForArrived polls
 * until a quest there is completed, and then the button closes that quest. AddListener wires the
 * point, window and place events and RemoveListener undoes it, independently of whether the button
 * is shown. isEnable says that the button is wanted, WindowChanged whether it can be seen, and
 * _sequence and _sequenceLoop hold the running animations. PlaceChanged repeats the entry once
 * another place no longer has precedence.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Quests;

/// <summary>The large button at a quest point: takes a delivery where it starts, and hands it over where it ends.</summary>
public sealed class PanelMissionTakeEnd : BaseShowable
{
    private const int CheckFrames = 5;
    private const float Below = -80, Above = 370, Dimmed = 0.5f;

    public QuestPointsManager? _pointsManager;
    public SceneObject? _panel, _panelEnd, _panelMain;
    public UiButton? _button;
    public ButtonLook? _look;
    public Sprite? _startFace, _endFace;
    public Rgba _colorStartText, _colorEndText;
    public UiRect? _panelRectTransform;
    public UiImage? _imgBtn, _shineImage;
    public UiLabel? _textOnBtn;
    public UiImage[] _disableImages = [];

    /// <summary>Also while another window covers it.</summary>
    private bool isEnable;
    private bool _isEnd;
    /// <summary>
    /// Only the id is kept, with -1 for no point; _point looks it up in the manager at each use.
    /// </summary>
    private int _pointId = -1;
    /// <summary>
    /// In this order: the polling at a finish point, the watch on the active window, and the watch
    /// on IsAtWorldPoint.
    /// </summary>
    private readonly SerialDisposable _disposables = new(), _disposablesRewardWindow = new(), _disposablesPlace = new();
    private Tween? _sequence, _sequenceLoop;

    /// <summary>
    /// The delegate is static and would otherwise outlive a reset together with whatever it refers
    /// to.
    /// </summary>
    static PanelMissionTakeEnd() => Services.OnReset(() => IsAtWorldPoint = () => false);

    /// <summary>The truck also stands at a garage, station, office or border: their button comes first.</summary>
    public static Func<bool> IsAtWorldPoint { get; set; } = () => false;

    public SceneObject? ButtonPanel => _panel;

    /// <summary>The one that it takes or hands over.</summary>
    [field: NotScene] public QuestState? _questState { get; set; }

    private QuestWorldPoint? _point { get => _pointsManager!.GetWorldPoint(_pointId); set => _pointId = value?.Id ?? -1; }

    public void AddListener()
    {
        Events.instance.AddListener<MissionStartPointEnter>(StartEntered);
        Events.instance.AddListener<MissionStartPointExit>(StartLeft);
        Events.instance.AddListener<MissionFinishPointEnter>(FinishEntered);
        Events.instance.AddListener<MissionFinishPointExit>(FinishLeft);
        _disposablesRewardWindow.Disposable = Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged);
        _disposablesPlace.Disposable = Observable.EveryValueChanged(this, static _ => IsAtWorldPoint()).Subscribe(PlaceChanged);
    }

    public void RemoveListener()
    {
        Events.instance.RemoveListener<MissionStartPointEnter>(StartEntered);
        Events.instance.RemoveListener<MissionStartPointExit>(StartLeft);
        Events.instance.RemoveListener<MissionFinishPointEnter>(FinishEntered);
        Events.instance.RemoveListener<MissionFinishPointExit>(FinishLeft);
        _disposables.Disposable = _disposablesRewardWindow.Disposable = _disposablesPlace.Disposable = null;
    }

    /// <summary>
    /// Starts without clicks or polling. Callers must therefore set the click after ShowAnimation,
    /// or showing would remove it again.
    /// </summary>
    public override void BeforeShow()
    {
        Forget();
        Events.instance.AddListener<TeleportTruck>(Teleported);
    }

    public override void BeforeHide()
    {
        Forget();
        Events.instance.RemoveListener<TeleportTruck>(Teleported);
    }

    /// <summary>Rises, its face fills, then its caption comes and it glows. Half lit while another delivery is under way.</summary>
    public void ShowAnimation()
    {
        if (isEnable) return;
        isEnable = true;
        Show();
        WindowChanged(ActiveWindowType.Value);
        Kill();
        // Dimming concerns start points alone: a started or completed quest stands in the way of a
        // new one there, while at a finish point the button is fully lit.
        var isDimmed = _point?.PointType == PointType.START && QuestsData.CurrentQuestsState.Exists(q => q.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed);
        var light = isDimmed ? Dimmed : 1;
        foreach (var image in _disableImages) image.SetFade(light);
        _textOnBtn!.SetFade(0);
        _shineImage!.SetFade(0);
        _imgBtn!.Fill = 0;
        // Everything starts from its hidden state: below, with an empty face and no caption or
        // shine.
        _panelRectTransform!.Anchored = new(0, Below);
        // Rises until 0.5 seconds and fills until 1; the caption follows until 1.5. It fades to
        // light, so a dimmed button ends with a half visible caption and no glow.
        _sequence = Tweens.Sequence().Insert(0, Tweens.Place(_panelRectTransform, new(0, Above), 0.5f)).Insert(0.5f, Tweens.Fill(_imgBtn, 1, 0.5f)).OnComplete(() =>
        {
            _sequence = Tweens.Fade(_textOnBtn!, light, 0.5f);
            if (!isDimmed) Glow();
        });
    }

    public void HideAnimation()
    {
        if (!isEnable) return;
        isEnable = false;
        // Whoever has left can't take anything any more.
        _button!.RemoveAllClicks();
        Kill();
        // The reverse of showing: shine and caption go first, the face empties from 0.4 to 0.9
        // seconds, and the panel sinks from 1 to 1.5. Hide comes last, so that the way down can be
        // seen.
        _sequence = Tweens.Sequence().Insert(0, Tweens.Fade(_shineImage!, 0, 0.5f)).Insert(0, Tweens.Fade(_textOnBtn!, 0, 0.4f))
            .Insert(0.4f, Tweens.Fill(_imgBtn!, 0, 0.5f)).Insert(1, Tweens.Place(_panelRectTransform!, new(0, Below), 0.5f)).OnComplete(Hide);
    }

    /// <summary>The delivery under way was cancelled: fully lit again.</summary>
    public void UpdateFade()
    {
        // A show animation may still be running with the dimmed value and would set it again at
        // its end.
        Kill();
        foreach (var image in _disableImages) image.SetFade(1);
        _textOnBtn!.SetFade(1);
        _shineImage!.SetFade(0);
        Glow();
    }

    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(SetText);
        // The language may have changed while the button was disabled and not listening.
        SetText();
    }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(SetText);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        RemoveListener();
    }

    private void WindowChanged(WindowType type)
    {
        // Three things must agree: the road window, no other place here, and a button that is
        // wanted. The check for existence covers a watch that reports after the object is gone.
        if (this.Exists()) Object.SetActive(type == WindowType.ROAD && !IsAtWorldPoint() && isEnable);
    }

    /// <summary>A station or a border had the place until now: what the delivery point there has to offer is looked at again.</summary>
    private void PlaceChanged(bool isAtPlace)
    {
        WindowChanged(ActiveWindowType.Value);
        // Nothing to do while the other place still has precedence, while the button is already
        // up, or without an initialised point at the current way point.
        if (isAtPlace || isEnable || _pointsManager!.GetWorldPoint(QuestsData.WayPoint.Value) is not { IsInitialize: true } point) return;
        if (point.PointType == PointType.START) EnterStart(point, point.QuestState); else EnterFinish(point);
    }

    private void StartEntered(MissionStartPointEnter e) => EnterStart(e.Point, e.QuestStates);
    private void FinishEntered(MissionFinishPointEnter e) => EnterFinish(e.Point);

    private void EnterStart(QuestWorldPoint point, List<QuestState> quests)
    {
        // Skipped while another place has precedence; PlaceChanged comes back here when that ends.
        if (IsAtWorldPoint() || quests.Count == 0) return;
        _point = point;
        SetCaption(PointType.START);
        ShowAnimation();
        // After ShowAnimation, whose Show clears the clicks. If the button was already up, this
        // replaces its former action.
        SetClick(Take);
    }

    private void StartLeft(MissionStartPointExit e) => Leave();

    /// <summary>The server decides when the delivery has arrived; until then there is nothing to press.</summary>
    private void EnterFinish(QuestWorldPoint point)
    {
        if (IsAtWorldPoint()) return;
        _point = point;
        _disposables.Disposable = Observable.IntervalFrame(CheckFrames, Frames.Late).Subscribe(_ => LookForArrived());
    }

    private void FinishLeft(MissionFinishPointExit e) => Leave();

    private void Leave()
    {
        // Stopped as well, or the polling could raise the button after the truck has left.
        _disposables.Disposable = null;
        HideAnimation();
    }

    /// <summary>It may only have been put upright: then nothing was left, and nothing is entered anew.</summary>
    private void Teleported(TeleportTruck e)
    {
        if (!isEnable) return;
        HideAnimation();
        // HideAnimation has just made this sequence. Once the button is down, the point is looked
        // at again, since no new enter event may come.
        _sequence!.OnComplete(() => PlaceChanged(IsAtWorldPoint()));
    }

    private void LookForArrived()
    {
        if (_point is not { WayPoint.is_marker_visible: true } point) return;
        // Quests with IsAutoFinish get no button here, even when completed.
        if (point.QuestState.Find(q => q.Status == QuestStatusEnum.Completed && !q.Template.IsAutoFinish()) is not { } quest) return;
        _questState = quest;
        SetCaption(PointType.END);
        ShowAnimation();
        SetClick(Complete);
        // Found, so the polling ends; until then each run that finds nothing just returns.
        _disposables.Disposable = null;
    }

    private void Take()
    {
        AudioSoundsController.Instance.PlayAcceptSimple();
        // Takes no quest yet: the choice is made in the journal for this point.
        QuestEvent.Journal(_pointId);
    }

    private void Complete()
    {
        // Lowered before the quest is closed, which also removes the click, so a second press
        // can't close it twice.
        HideAnimation();
        AudioSoundsController.Instance.PlayAcceptSimple();
        if (_questState != null) QuestManager.Close(_questState, _point?.WayPoint);
    }

    private void SetCaption(PointType type)
    {
        _isEnd = type == PointType.END;
        _panelEnd?.SetActive(_isEnd);
        _panelMain?.SetActive(!_isEnd);
        if (_look != null) _look.Plain = _isEnd ? _endFace : _startFace;
        // Keeps the current alpha, so that a new colour doesn't disturb a fade.
        _textOnBtn!.Color = (_isEnd ? _colorEndText : _colorStartText) with { A = _textOnBtn.Color.A };
        SetText();
    }

    private void SetText() => _textOnBtn!.Text = Localization.GetText(_isEnd ? "mission.btn.complite" : "mission.btn.take", true);

    private void SetClick(Action action)
    {
        _button!.RemoveAllClicks();
        _button.OnClick(action);
    }

    /// <summary>
    /// Never ends by itself; Kill has to stop it.
    /// </summary>
    private void Glow() => _sequenceLoop = Tweens.Fade(_shineImage!, 1, 1).Loops(-1, LoopKind.BackAndForth);

    private void Forget()
    {
        _disposables.Disposable = null;
        _button?.RemoveAllClicks();
    }

    private void Kill()
    {
        _sequence?.Kill();
        _sequenceLoop?.Kill();
    }
}
