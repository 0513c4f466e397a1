/*
 * Runs one dialog at a time as a small state machine. StartDialog sets the scene, fills in the
 * names and plays the opening; TypeLine then writes a line letter by letter, LineSaid waits for a
 * tap, and after the last line ToEndAnimationState plays the picture backwards until Ended and
 * FinishDialog close it. Taps, buttons and timers all push the same CurrentState, so a delayed
 * step checks it before acting. _questState marks a dialog as running: while it is set, further
 * ones queue up, and FinishDialog clears it, raises the closing event and starts the next.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>
/// Somebody speaks to the driver, line by line; meanwhile the truck stands at the yard with its trailer. Whether anything is said or not,
/// the quest goes on with the event that the dialog is closed.
/// </summary>
public sealed class UIDialogsWindow : ManagedShowable
{
    /// <summary>
    /// StartAnimation leads to Taping; Taping and Idle alternate for each line, then comes
    /// EndAnimation. Idle also holds while no dialog is open.
    /// </summary>
    public enum State { StartAnimation = 0, Taping = 1, Idle = 2, EndAnimation = 3 }

    private const float PassengerPollSeconds = 0.1f;

    /// <summary>Letters a second.</summary>
    public float PrintSpeed = 40;
    /// <summary>
    /// Decides which names are filled in, and how they look; a name without an entry here leaves
    /// its tag in the text.
    /// </summary>
    public KeyWord[] Keywords = [];

    /// <summary>The whole picture; taps anywhere on it count.</summary>
    public SceneObject? MenuObject;
    public UIDialogsAnimation? Animation;
    public UiImage? CharacterImage, WalkieTalkieImage;
    public SceneObject? WalkieTalkieObject;
    public UiLabel? CharacterName, SpeechText;
    public UiRect? TextPlaneTransform;
    public UiImage? TapToContinueImage;
    public UiGroup? SkipButtonCanvasGroup, CloseButtonCanvasGroup, StartRoutButtonCanvasGroup;
    public float TapToContinueDeltaAlpha = 0.6f, TapToContinueBlinkDuration = 0.8f;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [Inject, NotScene] public QuestNavigation _questNavigation = null!;

    private readonly UIDialogsTrailersConnect _animaationTrailersConnect = new();
    /// <summary>
    /// Setting one stops what it held before. _disposable waits for a passenger's destination or
    /// for leaving to another screen, TapingDisposable writes the letters, timer ends an animation
    /// or a dialog without words.
    /// </summary>
    private readonly SerialDisposable _disposable = new(), TapingDisposable = new(), timer = new();
    private readonly Queue<(QuestState Quest, QuestDialogs[]? Dialogs, WorldPointTemplate? Place)> waiting = [];
    private QuestDialogs[] questDialogs = [];
    /// <summary>
    /// The plate's height as laid out, the base for each later height.
    /// </summary>
    private float TextPlaneInitHeight;
    [NotScene] private QuestState? _questState;
    [NotScene] private WorldPointTemplate? _worldPointTemplate;

    public State CurrentState { get; private set; } = State.Idle;
    public int CurrentIndex { get; private set; }

    public void Init()
    {
        Type = CurrentWindow.WindowType.DIALOG;
        var pointer = MenuObject!.Get<UiPointer>() ?? MenuObject.Add<UiPointer>();
        pointer.Click += _ => Tapped();
        MenuObject.SetActive(false);
        TextPlaneInitHeight = TextPlaneTransform!.SizeDelta.Y;
        // Blinks without end between the image's own opacity and one lower by
        // TapToContinueDeltaAlpha; showing and hiding is done by switching the object.
        Tweens.Fade(TapToContinueImage!, TapToContinueImage!.Color.A - TapToContinueDeltaAlpha, TapToContinueBlinkDuration).Loops(-1, LoopKind.BackAndForth);
    }

    /// <summary>Passengers say where they want to go only when that is known.</summary>
    public void MissionStartListener(MissionStart arg)
    {
        // A resumed quest has had its dialog already.
        if (!arg.IsFirst) return;
        var quest = arg.QuestState;
        if (quest.Template.type != QuestType.PASSENGER) { StartDialog(quest, quest.Template.quest_start_dialogs, null); return; }
        // Looks every 0.1 seconds whether the quest has an end yet, because the lines may name it,
        // and stops itself before the dialog starts.
        _disposable.Disposable = Observable.Interval(TimeSpan.FromSeconds(PassengerPollSeconds), Clocks.Unscaled).Subscribe(_ =>
        {
            if (quest.FinishPoints.Count == 0) return;
            _disposable.Disposable = null;
            StartDialog(quest, quest.Template.quest_start_dialogs, null);
        });
    }

    public void MissionRewardListener(MissionReward arg) => StartDialog(arg.QuestState, arg.QuestState.Template.quest_finish_dialogs, null);

    /// <param name="worldPointTemplate">The speaker offers to lead there.</param>
    public void StartDialog(QuestState questState, QuestDialogs[]? dialogs, WorldPointTemplate? worldPointTemplate)
    {
        // One after the other.
        if (_questState != null) { waiting.Enqueue((questState, dialogs, worldPointTemplate)); return; }
        (_questState, _worldPointTemplate, QuestsData.CurrentDialogQuest) = (questState, worldPointTemplate, questState);
        // Done even when nothing will be said: the truck is still put in its place, and the
        // trailer shown or let go.
        _animaationTrailersConnect.StartAnimation(_vehicleChanger.CurrentVehicle.Value, questState);
        if (dialogs is not { Length: > 0 } || !ConfigClientCommon.Instance.IsQuestStartEndDialogsEnabled)
        {
            // A frame later, so the closing event comes after the caller has returned, as it does
            // with a real dialog. Show was not called, so FinishDialog reports that nothing was
            // shown.
            timer.Disposable = Observable.TimerFrame(1).Subscribe(_ => FinishDialog());
            return;
        }
        // Sorted by id, since CurrentIndex simply counts up. _questState must be set by now; the
        // names are taken from it.
        questDialogs = ReplaceDialogsKeywords([.. dialogs.OrderBy(d => d.id)]);
        CurrentIndex = 0;
        var hasPlace = worldPointTemplate != null;
        TapToContinueImage!.Object.SetActive(false);
        // With a place to lead to, the player chooses between closing and the route; without one
        // he can only skip.
        SkipButtonCanvasGroup!.Object.SetActive(!hasPlace);
        CloseButtonCanvasGroup?.Object.SetActive(hasPlace);
        StartRoutButtonCanvasGroup?.Object.SetActive(hasPlace);
        SpeechText!.Text = "";
        // Before the animation, so that the right person fades in.
        ShowSpeaker(questDialogs[0], true);
        CurrentState = State.StartAnimation;
        MenuObject!.SetActive(true);
        Show();
        Animation!.Play();
        After(UIDialogsAnimation.Length, State.StartAnimation, TypeLine);
    }

    public void SkipButtonPressed()
    {
        // Were the letters to go on, LineSaid would set Idle during the end animation, and the
        // timer that expects EndAnimation would not close the dialog.
        TapingDisposable.Disposable = null;
        TapToContinueImage!.Object.SetActive(false);
        ToEndAnimationState();
    }

    public void StartRouteButtonPressed()
    {
        // Noted while the dialog still holds the quest; FinishDialog sets _questState to null.
        QuestsData.QuestWithNotValidCondition = _questState;
        SkipButtonPressed();
        if (_worldPointTemplate != null) _questNavigation.SetWorldPointTarget(_worldPointTemplate);
    }

    /// <summary>What the quest lacks is sold there.</summary>
    public void ToShopButtonPressed() => LeaveFor(() => UIHooks.OpenGaragePage?.Invoke(CurrentWindow.WindowType.SHOP_TRUCK));

    public void ToGarageButtonPressed() => LeaveFor(() => UIHooks.Open(UIHooks.OpenGarage, "label.garage"));

    private void LeaveFor(Action place)
    {
        QuestsData.QuestWithNotValidCondition = _questState;
        SkipButtonPressed();
        // The other screen opens only after the time that the picture needs to go.
        _disposable.Disposable = Observable.Timer(TimeSpan.FromSeconds(UIDialogsAnimation.Length), Clocks.Unscaled).Subscribe(_ => place());
    }

    /// <summary>The plate has room for two lines, and grows upwards for more.</summary>
    public void CheckTextPlaneHeight()
    {
        // Counted from the starting height each time, so the plate also shrinks again. With a line
        // of 24 and a text 96 high there are 4 lines, and the plate grows by 2 × 24 = 48; one or
        // two lines add nothing.
        var line = SpeechText!.FontSize * SpeechText.LineHeight;
        var lines = (int)MathF.Round(SpeechText.PreferredSize.Y / line);
        TextPlaneTransform!.SizeDelta = TextPlaneTransform.SizeDelta with { Y = TextPlaneInitHeight + line * Math.Max(0, lines - 2) };
    }

    /// <summary>
    /// Repeated each frame while the dialog's trailer stands there; without one it returns at once.
    /// </summary>
    protected override void OnLate() => _animaationTrailersConnect.Align();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        foreach (var running in new[] { _disposable, TapingDisposable, timer }) running.Dispose();
    }

    /// <summary>
    /// A tap hurries on whatever is going on: it ends the opening, completes the line, turns the
    /// page or cuts the ending short. With a place to lead to, tapping neither closes the dialog
    /// nor shortens its end; that is left to the buttons.
    /// </summary>
    private void Tapped()
    {
        switch (CurrentState)
        {
            case State.StartAnimation:
                Animation!.Complete();
                // The opening's timer still runs, but finds another state than StartAnimation when
                // it fires and does nothing.
                TypeLine();
                break;
            case State.Taping:
                TapingDisposable.Disposable = null;
                // -1 shows the whole text.
                SpeechText!.VisibleCharacters = -1;
                LineSaid();
                break;
            case State.Idle:
                TapToContinueImage!.Object.SetActive(false);
                AudioSoundsController.Instance.PlayPageTurn();
                if (CurrentIndex + 1 < questDialogs.Length) { CurrentIndex++; TypeLine(); }
                else if (_worldPointTemplate == null) ToEndAnimationState();
                break;
            case State.EndAnimation when _worldPointTemplate == null:
                Ended();
                break;
        }
    }

    private void TypeLine()
    {
        CurrentState = State.Taping;
        // The end of the dialog before has switched the buttons off.
        SetInteractive(true);
        ShowSpeaker(questDialogs[CurrentIndex], false);
        SpeechText!.Text = questDialogs[CurrentIndex].dialog;
        SpeechText.VisibleCharacters = 0;
        // Needs the new text in the label, as its preferred height is measured.
        CheckTextPlaneHeight();
        var count = SpeechText.CharacterCount;
        TapingDisposable.Disposable = Observable.Interval(TimeSpan.FromSeconds(1 / PrintSpeed), Clocks.Steps).Subscribe(_ =>
        {
            // One letter a tick, 0.025 seconds at a speed of 40. The line counts as said one tick
            // after its last letter: 3 letters take 4 ticks. An empty line is done at the first.
            if (SpeechText.VisibleCharacters++ < count) return;
            TapingDisposable.Disposable = null;
            LineSaid();
        });
    }

    private void LineSaid()
    {
        CurrentState = State.Idle;
        // No hint to tap when the player has to choose a button.
        TapToContinueImage!.Object.SetActive(_worldPointTemplate == null);
    }

    /// <param name="isFirst">Whether he is seen or only heard counts for the whole dialog.</param>
    private void ShowSpeaker(QuestDialogs line, bool isFirst)
    {
        var speaker = NpcTemplates.Instance.GetNPC(line.npc_id);
        CharacterName!.Text = Localization.GetText(speaker?.name, true);
        // An unknown speaker, or one without a picture for this state, gets the default one.
        CharacterImage!.Sprite = speaker?.GetDialogState(line.npc_state_id) ?? Icons.Load("UI/NPC/Dialogs/default");
        if (!isFirst) return;
        CharacterImage.Object.SetActive(!line.is_radio);
        WalkieTalkieObject?.SetActive(line.is_radio);
        if (line.is_radio && WalkieTalkieImage != null) WalkieTalkieImage.Sprite = speaker?.GetWalkieTalkieIcon();
    }

    private void ToEndAnimationState()
    {
        SpeechText!.Text = "";
        CurrentState = State.EndAnimation;
        // A second press would start the ending, and its timer, anew.
        SetInteractive(false);
        Animation!.PlayBackwards();
        After(UIDialogsAnimation.Length, State.EndAnimation, Ended);
    }

    private void Ended()
    {
        CurrentState = State.Idle;
        MenuObject!.SetActive(false);
        FinishDialog();
    }

    private void FinishDialog()
    {
        // Whichever way comes first ends the dialog; a later call finds no quest and does nothing.
        if (_questState is not { } quest) return;
        timer.Disposable = TapingDisposable.Disposable = null;
        // Cleared before the event and before the queue is read, or StartDialog would put the next
        // dialog back into the queue.
        _questState = null;
        _animaationTrailersConnect.StopAnimation();
        QuestsData.CurrentDialogQuest = null;
        // Read before Hide, because listeners are told whether there was a dialog to see.
        var wasShown = IsShown;
        QuestEvent.DialogClosed(quest, wasShown);
        Hide();
        // A listener may have begun another dialog during the event; then the queue waits for that
        // one to end.
        if (_questState == null && waiting.TryDequeue(out var next)) StartDialog(next.Quest, next.Dialogs, next.Place);
    }

    /// <summary>
    /// Acts only if the state is still the expected one, so a step overtaken by a tap is dropped. A
    /// new call replaces the one still waiting.
    /// </summary>
    private void After(float seconds, State expected, Action action) =>
        timer.Disposable = Observable.Timer(TimeSpan.FromSeconds(seconds), Clocks.Unscaled).Subscribe(_ => { if (CurrentState == expected) action(); });

    private void SetInteractive(bool value)
    {
        foreach (var group in new[] { SkipButtonCanvasGroup, CloseButtonCanvasGroup, StartRoutButtonCanvasGroup }) if (group != null) group.Interactive = value;
    }

    /// <summary>
    /// Each line is looked up in the player's language, then the tags of the listed names are
    /// replaced. The player's name is escaped, so that signs in it aren't read as formatting.
    /// </summary>
    private QuestDialogs[] ReplaceDialogsKeywords(QuestDialogs[] dialogs)
    {
        (string Name, string Value)[] values =
        [
            ("PlayerName", UiLabel.Escape(Profile.Name.Value)), ("TruckName", PlayerTrucksList.GetActiveTruck()?.Template.GetFullName() ?? ""),
            ("WaypointName", _questState!.GetFinishPointLocalizationName()), ("CargoType", _questState.CargoTemplate is { } cargo ? Localization.GetText(cargo.title) : "null"),
        ];
        return [.. dialogs.Select(line =>
        {
            var text = Said(line.dialog);
            foreach (var (name, value) in values)
                if (Array.Find(Keywords, k => k.Name == name) is { } word) text = text.Replace(word.Tag, word.Format(value), StringComparison.Ordinal);
            // A copy, because the template's row must keep its key for the next time.
            return new QuestDialogs(line) { dialog = text };
        })];
    }

    /// <summary>Nobody is addressed by a name that he hasn't chosen.</summary>
    private static string Said(string key)
    {
        var text = Localization.GetText(key);
        // While the player has the default name, a line that would address him is taken from the
        // same key with .unnamed added.
        return Profile.Name.Value == Profile.DefaultName && text.Contains("%username%", StringComparison.Ordinal) ? Localization.GetText(key + ".unnamed") : text;
    }

    /// <summary>How a name stands out in what is said.</summary>
    public sealed class KeyWord
    {
        public string Name = "", Tag = "";
        public Rgba Color = Palette.Signal;
        public bool IsBold = true, IsItalic;

        /// <summary>
        /// Bold is put on first, italic around it, and the colour outermost.
        /// </summary>
        public string Format(string text)
        {
            if (IsBold) text = $"<b>{text}</b>";
            if (IsItalic) text = $"<i>{text}</i>";
            return $"<#{ColorHtmlStringRGBA}>{text}</color>";
        }

        public string ColorHtmlStringRGBA => $"{Byte(Color.R)}{Byte(Color.G)}{Byte(Color.B)}{Byte(Color.A)}";

        /// <summary>
        /// A share from 0 to 1 becomes two hex digits, clamped first so that it can't grow longer:
        /// 1, 0.5, 0 and 1 give FF8000FF.
        /// </summary>
        private static string Byte(float share) => ((int)MathF.Round(Math.Clamp(share, 0, 1) * 255)).ToString("X2", System.Globalization.CultureInfo.InvariantCulture);
    }
}
