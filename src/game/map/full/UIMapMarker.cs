/*
 * Keeps signs standing on their places while the map's camera moves. Init gives a sign its place
 * and camera, and UpdatePosition then projects the place to the canvas or switches the sign off.
 * The derived signs add their look: town names fade with the zoom, service points and deliveries
 * open the marker window on a click, and the journal's signs also push their names clear of other
 * signs.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Map;

/// <summary>A sign over the large map whose foot stays on its place.</summary>
public abstract class UIMapMarker : Component
{
    /// <summary>Of its window above the place.</summary>
    public float Height = 56;

    [NotScene] public MapCamera? MapCamera;
    [NotScene] public Vector3 MapPosition;
    /// <summary>
    /// Wins over the view: a hidden sign stays off even when its place is on the screen. It takes
    /// effect at the next UpdatePosition.
    /// </summary>
    [NotScene] public bool IsHidden;

    public UiRect RectTransform => Get<UiRect>()!;

    /// <summary>
    /// Must come before UpdatePosition, which reads the camera without a check.
    /// </summary>
    public void Init(Vector3 mapPosition, MapCamera mapCamera)
    {
        (MapPosition, MapCamera) = (mapPosition, mapCamera);
        Object.SetActive(true);
    }

    /// <summary>Gone while its place is out of view.</summary>
    public void UpdatePosition()
    {
        var view = MapCamera!.Camera!.WorldToViewport(MapPosition);
        // Z above zero leaves out places behind the camera, whose X and Y could still fall between
        // 0 and 1.
        var isSeen = !IsHidden && view is { Z: > 0, X: > 0 and < 1, Y: > 0 and < 1 };
        Object.SetActive(isSeen);
        if (!isSeen) return;
        var screen = MapCamera.Camera.WorldToScreen(MapPosition);
        // Screen pixels become canvas units: pixel 960 at a scale of 1.5 stands at 640.
        RectTransform.Anchored = new Vector2(screen.X, screen.Y) / Object.GetUpwards<UiCanvas>()!.ScaleFactor;
    }

    public void Clear() => Objects.Destroy(Object);

    public virtual void Click() => PlayClickSound();

    protected static void PlayClickSound() => AudioSoundsController.Instance.PlayClick1("map marker");
}

/// <summary>The name of a town. Names that only near or far views show fade in.</summary>
public sealed class UINodeMarker : UIMapMarker
{
    private const float MinAlpha = 0.6f;

    public UiLabel? Text;
    public UiGroup? CanvasGroup;
    [NotScene] private MapMarker? Template;

    public bool IsSeen => Object.Active && CanvasGroup!.Opacity > 0;

    /// <summary>Of the letters alone.</summary>
    public Vector2 TextSize => Text!.PreferredSize;

    public void Set(MapMarker template)
    {
        Template = template;
        UpdateText();
    }

    /// <summary>The language may have changed while the map was closed.</summary>
    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(UpdateText);
        UpdateText();
    }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateText);

    /// <summary>
    /// Enabling may come before Set, when there is no template to read yet.
    /// </summary>
    private void UpdateText() { if (Template != null) Text!.Text = Localization.GetTextUnescaped(Template.text); }

    /// <summary>
    /// From min upwards the view counts as near, down from max as far, and between them as middle,
    /// so min is the larger number. A name also shown in the neighbouring view is full at the
    /// border; otherwise it starts there at 0.6 and grows over fade. With min 3, max 1 and fade
    /// 0.5, a near-only name has 0.6 + 0.1 * 0.4 / 0.5 = 0.68 at zoom 3.1 and 1 from 3.5. fade must
    /// be above zero, as it divides.
    /// </summary>
    public void UpdateVisibility(float zoom, float min, float max, float fade)
    {
        var (near, middle, far) = (Template!.min_scale_visible, Template.medium_scale_visible, Template.max_scale_visible);
        float Faded(float inside) => MathF.Min(1, MinAlpha + inside * (1 - MinAlpha) / fade);
        if (zoom >= min) CanvasGroup!.Opacity = !near ? 0 : middle ? 1 : Faded(zoom - min);
        else if (zoom <= max) CanvasGroup!.Opacity = !far ? 0 : middle ? 1 : Faded(max - zoom);
        else CanvasGroup!.Opacity = !middle ? 0 : MathF.Min(near ? 1 : Faded(min - zoom), far ? 1 : Faded(zoom - max));
    }
}

/// <summary>A place that serves the truck.</summary>
public sealed class UIWorldPointMarker : UIMapMarker
{
    public UiImage? Plate, Icon;
    public UIMapMarkerAnimation? Animation;
    [NotScene] public UIMapMarkerWindowManager? MarkerWindowManager;

    [field: NotScene] public WorldPointTemplate PointTemplate { get; private set; } = null!;

    public void Set(WorldPointTemplate point, Sprite plate, Sprite icon)
    {
        PointTemplate = point;
        (Plate!.Sprite, Icon!.Sprite) = (plate, icon);
        // The animation takes the sign's present size as its resting size, so this comes before it
        // is switched on or off.
        Animation?.Init();
    }

    public override void Click()
    {
        base.Click();
        MarkerWindowManager!.Open(this);
    }
}

/// <summary>Where deliveries start or end.</summary>
public class UIMapQuestMarker : UIMapMarker
{
    private const float Faded = 0.5f;

    public UiImage? _mainPlate, _icon, _iconCharacter;
    public SceneObject? _lockedIcon;
    public Sprite? _ownPlate, _lockedPlate, _startIcon, _finishIcon;
    [NotScene] public UIMapMarkerWindowManager? MarkerWindowManager;

    [field: NotScene] public QuestWorldPoint? QuestWorldPoint { get; private set; }

    public void SetQuestPoint(QuestWorldPoint point)
    {
        QuestWorldPoint = point;
        var (quest, look) = point.VisualParam;
        // A start also hides when the first of its deliveries says so; for that, a start must hold
        // at least one delivery. Ends are not asked.
        IsHidden = look is PointVisualType.Marker_Start_Disable or PointVisualType.Marker_Disable ||
            point.PointType == PointType.START && !point.QuestState[0].Template.show_start_point_on_map;
        Look(point.PointType == PointType.END, look is PointVisualType.Marker_Start_Locked or PointVisualType.Marker_Start_Story_Locked,
            look is PointVisualType.Marker_Start_Story or PointVisualType.Marker_Start_Story_Locked ? quest : null);
    }

    public override void Click()
    {
        base.Click();
        // Signs set through the journal's SetQuestPoint have no QuestWorldPoint: they click but
        // open no window.
        if (QuestWorldPoint != null) MarkerWindowManager?.Open(this);
    }

    /// <param name="teller">Whose giver is shown in place of a sign.</param>
    protected void Look(bool isEnd, bool isLocked, QuestState? teller)
    {
        // Each part is set for both cases, so a sign can be given another delivery without keeping
        // the old look.
        _mainPlate!.Sprite = isLocked ? _lockedPlate : _ownPlate;
        _icon!.Sprite = isEnd ? _finishIcon : _startIcon;
        _icon.Object.SetActive(teller == null);
        _iconCharacter!.Object.SetActive(teller != null);
        _lockedIcon!.SetActive(isLocked);
        if (teller == null) return;
        _iconCharacter.Sprite = QuestTemplate.GetNPCMapIcon(teller.GetQuestStarNpcId());
        _iconCharacter.SetFade(isLocked ? Faded : 1);
    }
}

/// <summary>An end of the delivery that the journal shows, with its name.</summary>
public sealed class UIJournalQuestMarker : UIMapQuestMarker
{
    public UiLabel? _textSimpleName, _textSimpleDistance;

    [field: NotScene] public QuestPointTemplate? Place { get; private set; }

    public void SetQuestPoint(QuestState questState, QuestPointTemplate point, PointType pointType)
    {
        Place = point;
        // Lock and giver belong to the start; an end shows its plain sign whatever the state of
        // the delivery.
        Look(pointType == PointType.END, pointType == PointType.START && questState.Status != QuestStatusEnum.Available, pointType == PointType.START && questState.Template.is_storyline ? questState : null);
        _textSimpleName!.Text = point.GetLocalizationName();
        // The distance comes later, and has its line already.
        SetDistanceText(pointType == PointType.END ? " " : "");
    }

    /// <summary>The sign stays on its place; its name moves aside, below it or higher up where it would cover another sign, and never lies beyond the screen or under the journal. Without its sign it would name a wrong place.</summary>
    public void KeepNameInView(List<UIMapMarker> signs)
    {
        const float gap = 8, above = 6;
        var name = _textSimpleName!.Object.Transform.Parent!.Object.Get<UiRect>()!;
        // Half the name's width includes the gap on one side. Between the journal and the right
        // edge there must be room for the whole name with both gaps, as Math.Clamp below throws
        // when its lower bound passes the upper one.
        var (own, size, half, width) = (RectTransform.Anchored, name.Size, name.Size.X / 2 + gap, Transform.Parent!.Object.Get<UiRect>()!.Size.X);
        var taken = signs.Where(s => s != this).Select(s => MapNames.BoxOf(s.RectTransform.Anchored, s.RectTransform.SizeDelta)).ToList();
        // Tried in this order: above, below, then twice as high, each first in the middle and then
        // ever further aside. For a sign 64 high and a name 30 high the heights are 70, -36 and
        // 140. A sign at 40 loses the place below, since 40 - 36 = 4 is not more than the gap of
        // 8.
        var places = from y in new[] { RectTransform.SizeDelta.Y + above, -size.Y - above, 2 * (RectTransform.SizeDelta.Y + above) }
                     where y > 0 || own.Y + y > gap
                     from x in new[] { 0, -0.3f, 0.3f, -0.6f, 0.6f, -0.9f, 0.9f }
                     select new Vector2(Math.Clamp(own.X + x * half, MapCamera!.CoveredLeft * width / 2 + half, width - half), own.Y + y);
        // The first free place wins. If all are taken the name stands at the first one, over the
        // sign, even though it covers something.
        var place = places.Where(p => MapNames.IsFree(MapNames.BoxOf(p, size), taken)).DefaultIfEmpty(places.First()).First();
        // The name is measured from the top of its sign, so the sign's height comes off: 70
        // becomes 6.
        name.Anchored = place - own - new Vector2(0, RectTransform.SizeDelta.Y);
        name.Object.SetActive(own.X > MapCamera!.CoveredLeft * width / 2 && own.X < width);
    }

    public void SetDistanceText(string text)
    {
        _textSimpleDistance!.Text = text;
        // An empty text takes its line away, while a single blank keeps it.
        _textSimpleDistance.Object.SetActive(text.Length > 0);
    }
}
