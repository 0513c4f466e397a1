/*
 * Holds the rows of the journal, marks the chosen one and scrolls it into view. Fill clears every
 * row and then reuses or clones one for each quest; the journal next calls RowOf and Select to
 * choose one. A click travels from the row's pointer to Clicked, which drops pulls and rows that
 * can't be chosen, and then to RowChosen, from where the journal calls Select. SetActive and
 * SetDisable set the look of the labels and rows together, and a dimmed row also ignores clicks.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>The list of the journal. Rows are used again and again.</summary>
public sealed class PanelMissionJournalScroll : Component
{
    private const float UnitsPerSecond = 250, Dimmed = 0.5f;

    public UiLabel? _textHeader;

    /// <summary>Below the list: the title of the chosen delivery, and what there is to know about it.</summary>
    public UiLabel? _textDelivery, _textWords;
    public UiScroll? _scrollRect;
    public PanelMissionJournalScrollTemplate? _template;

    /// <summary>A press that moves farther is a pull at the list.</summary>
    public float _clickSensitive = 50;

    [NotScene] public Action<PanelMissionJournalScrollTemplate>? RowChosen;
    /// <summary>
    /// Grows as needed and never shrinks. After 5 quests, a list of 3 uses the first three rows and
    /// leaves two inactive.
    /// </summary>
    private readonly List<PanelMissionJournalScrollTemplate> _listScrollTemplates = [];
    private Tween? _contentTweener;

    public void Fill(string header, IReadOnlyList<QuestState> quests)
    {
        _textHeader!.Text = Localization.InCapitals(header);
        _template!.Object.SetActive(false);
        // All rows are cleared before the first is filled, because FreeRow recognises a free row
        // by its being inactive.
        foreach (var row in _listScrollTemplates) row.Clear();
        _scrollRect!.Position = Vector2.UnitY;
        foreach (var quest in quests) FreeRow().Fill(quest);
        UiLayout.Now();
    }

    /// <summary>The first one when the quest is not in the list; null when the list is empty.</summary>
    public PanelMissionJournalScrollTemplate? RowOf(QuestState? quest)
    {
        // Cleared rows stay in the list, so the inactive ones are left out first. Quests are
        // compared by template id, which also matches when an update has brought another
        // QuestState object.
        var rows = _listScrollTemplates.FindAll(r => r.Object.ActiveSelf);
        return rows.Find(r => r.QuestState?.Template.id == quest?.Template.id) ?? rows.FirstOrDefault();
    }

    public void Select(PanelMissionJournalScrollTemplate selected)
    {
        foreach (var row in _listScrollTemplates) row.SetSelected(row == selected);
        Describe(selected.QuestState!);
        // The new texts can change the layout, so it is settled before the corners are measured.
        UiLayout.Now();
        var (content, view) = (_scrollRect!.Content!, _scrollRect.View!);
        var corners = selected.Get<UiRect>()!.WorldCorners();
        var seen = view.WorldCorners();
        // Corners are in world units, the content's position in its own; the lower limit keeps the
        // division from failing at scale 0.
        var scale = MathF.Max(1e-4f, content.Transform.Scale.Y);
        // With the view's lower edge at 100, the row's at 40 and a scale of 2, below is 30: the
        // content moves up by 30 units in 30 / 250 = 0.12 seconds. A row that sticks out at the
        // top gives a negative value and moves the content down.
        float below = (seen[0].Y - corners[0].Y) / scale, above = (seen[1].Y - corners[1].Y) / scale;
        var correction = below > 0 ? below : above < 0 ? above : 0;
        // An earlier scroll must not go on pulling at the content, even when no new one is needed.
        _contentTweener?.Kill();
        if (correction != 0) _contentTweener = Tweens.PlaceY(content, content.Anchored.Y + correction, MathF.Abs(correction) / UnitsPerSecond).Ease(Ease.Linear);
    }

    public void SetActive() => SetLook(true);

    public void SetDisable() => SetLook(false);

    internal void Describe(QuestState quest)
    {
        (_textDelivery!.Text, _textWords!.Text) = (Localization.GetText(quest.Template.title), quest.GetQuestDescription());
        // Both begin at the same edge, however short they are.
        foreach (var label in new[] { _textDelivery, _textWords }) label.Align = ArabicTextFixer.IsFixed(label.Text) ? TextAlign.Right : TextAlign.Left;
    }

    /// <summary>
    /// The distance is divided by the canvas scale, so the limit holds on every screen: 90 pixels
    /// at scale 2 are 45 units and still a click, at scale 1 they are a pull.
    /// </summary>
    internal void Clicked(PanelMissionJournalScrollTemplate row, PointerEvent e)
    {
        var scale = Object.GetUpwards<UiCanvas>()?.ScaleFactor ?? 1;
        if (Vector2.Distance(e.Position, e.PressPosition) / scale <= _clickSensitive && row.IsChoosable) RowChosen?.Invoke(row);
    }

    private PanelMissionJournalScrollTemplate FreeRow()
    {
        if (_listScrollTemplates.Find(r => !r.Object.ActiveSelf) is { } free) return free;
        var row = Objects.Clone(_template!, _template!.Transform.Parent);
        _listScrollTemplates.Add(row);
        return row;
    }

    private void SetLook(bool active)
    {
        foreach (var label in new[] { _textHeader, _textDelivery, _textWords }) label!.SetFade(active ? 1 : Dimmed);
        foreach (var row in _listScrollTemplates) row.SetLook(active);
    }
}

/// <summary>One delivery on offer: its trailer, what it carries, and what it pays.</summary>
public sealed class PanelMissionJournalScrollTemplate : Component
{
    private const float SelectSeconds = 0.5f, SelectedScale = 1.05f, Dimmed = 0.5f;

    public PanelMissionJournalScroll? _scroll;
    public UiImage? _imgBack, _trailerIcon, _lockedPlateImage, _imageSelect;
    public UiLabel? _textCargoName, _textQuestId;
    public SceneObject? _lockedPlate;
    public PanelJournalReward? _reward;

    private Tween? _selectSequence;
    private bool _isSelect, _isActive = true;
    /// <summary>
    /// The size before any selection, taken once at the first Fill. Growing and shrinking both
    /// start from it, so repeated selection doesn't add up.
    /// </summary>
    private Vector2? _normalSize;

    [field: NotScene] public QuestState? QuestState { get; private set; }

    internal bool IsChoosable => _isActive && !_isSelect;

    public void Fill(QuestState quest)
    {
        QuestState = quest;
        Object.SetActive(true);
        // Moved behind its siblings, so the rows stand in the order in which the quests are filled
        // in.
        Transform.SetLast();
        _normalSize ??= Get<UiRect>()!.SizeDelta;
        var hasTrailer = quest.HasTrailer();
        _trailerIcon!.Sprite = hasTrailer ? quest.TrailerTemplate!.GetIcon() : null;
        _trailerIcon.Object.SetActive(_trailerIcon.Sprite != null);
        // No trailer gives an empty name, a trailer with cargo the cargo's title, and a trailer
        // without cargo the quest's title.
        _textCargoName!.Text = !hasTrailer ? "" : quest.HasCargo() ? Localization.GetText(quest.CargoTemplate!.title) : quest.GetQuestTitle();
        _textQuestId!.Text = quest.Template.id.ToString(System.Globalization.CultureInfo.InvariantCulture);
        _lockedPlate!.SetActive(quest.Status == QuestStatusEnum.Visible);
        _reward!.Set(quest.GetQuestRewards(), quest.GetQuestAdditionalRewards(), quest.AdditionalRewardsIsAvilible());
    }

    public void Clear()
    {
        Object.SetActive(false);
        // The animation is stopped before the size is restored; otherwise it would go on resizing
        // a row that is used again.
        _selectSequence?.Kill();
        _isSelect = false;
        QuestState = null;
        _imageSelect!.SetFade(0);
        if (_normalSize is { } size) Get<UiRect>()!.SizeDelta = size;
    }

    public void SetSelected(bool selected)
    {
        // An unchanged choice starts no new animation, and a row that was never filled has no size
        // to work from.
        if (_isSelect == selected || _normalSize is not { } size) return;
        _isSelect = selected;
        _selectSequence?.Kill();
        // A row 400 wide grows to 420 and back to 400. The mark fades to 1, to 0.5 if the row is
        // dimmed, or to 0 when the choice moves on.
        _selectSequence = Tweens.Sequence().Insert(0, Tweens.Size(Get<UiRect>()!, selected ? size * SelectedScale : size, SelectSeconds))
            .Insert(0, Tweens.Fade(_imageSelect!, selected ? _isActive ? 1 : Dimmed : 0, SelectSeconds));
    }

    /// <param name="active">Else dimmed and deaf: another delivery is under way.</param>
    public void SetLook(bool active)
    {
        _isActive = active;
        foreach (var graphic in new UiGraphic?[] { _imgBack, _trailerIcon, _textCargoName, _lockedPlateImage }) graphic?.SetFade(active ? 1 : Dimmed);
        if (active) _reward!.SetActive(); else _reward!.SetDisable();
        if (!active) _imageSelect!.SetFade(0);
    }

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Click += e => _scroll!.Clicked(this, e);
        // The quest id is seen only while the admin switch is on; the subscription ends with the
        // row.
        UIAdminQuest.ShowQuestIdInJournal.Subscribe(isSeen => _textQuestId!.Object.SetActive(isSeen)).AddTo(this);
    }
}
