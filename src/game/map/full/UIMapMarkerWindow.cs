/*
 * Shows what a tapped sign stands for and offers the ways there. The manager fills the window from
 * the sign, lays a cover over the map, starts the search for a way and then shows the window; the
 * path finder reports the distance later, into the head line. From the window the player sets or
 * drops a navigation target, or pays for travel, which goes to the map controller or, for an owned
 * garage, to a hook. UIMissionCancelWindow stands in between when a started delivery would be
 * lost. Closing goes through the manager, which also ends the pending opening and the search.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Map;

/// <summary>What a sign of the map stands for, how far it is, and the ways there: by road, or at once for a price.</summary>
public sealed class UIMapMarkerWindow : Component
{
    private const float SlideSpeed = 10, Border = 16;
    private const string Marked = "#E99107";

    public UIMapMarkerWindowManager? _markerWindowManager;
    public UIMapController? _UIMapController;
    public UIMissionCancelWindow? uiMissionCancelWindow;
    public UiLabel? _textHead, _textMsg;
    public UIButtonCurrency? _teleportButton;
    public UiButton? _calculatePathButton, _cancelPathButton;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    [NotScene] private UIMapMarker? Marker;
    /// <summary>
    /// Null when there is no setting for this kind of place. Filled by SetTeleportButton and read
    /// again by Price on a click.
    /// </summary>
    [NotScene] private ConfigWorldPointTeleport? _currentTeleportConfig;
    /// <summary>
    /// Read on the click and kept for the answer to the question, when TeleportCancelQuest breaks
    /// it.
    /// </summary>
    [NotScene] private QuestState? currentMainQuest;

    private string _cacheSprite = "", _cacheHead = "", _cacheDistance = "";
    /// <summary>
    /// How far the window stands from its wanted place over the sign; it approaches the needed
    /// shift a little each frame.
    /// </summary>
    private Vector2 ScreenOffset;

    [field: NotScene] public WorldPointTemplate? CurrentWorldPointTemplate { get; private set; }

    /// <summary>How much of the screen's left is taken.</summary>
    public float TakenLeft { get; set; }

    public Vector3 WorldPosition => CurrentWorldPointTemplate!.PointPosition();

    public void Initialize(UIWorldPointMarker marker)
    {
        var point = marker.PointTemplate;
        (Marker, CurrentWorldPointTemplate) = (marker, point);
        // The first fitting case wins, so an owned garage has to stand before garages in general.
        // A kind without its own case is shown as still in development.
        var (sprite, head, message) = point switch
        {
            GaragePointTemplate garage when PlayerGarage.HasGarage(garage) => ("garage", "HAULVANE",
                garage.IsCurrentGarage ? $"<color={Marked}>{Localization.GetText("map.garage.current", true)}</color>" : $"{Localization.GetText(point.title)}\n{Localization.GetText(point.marker_text)}"),
            GaragePointTemplate => ("garage_buy", Localization.GetText(point.title, true), Localization.GetText("map.garage.need_buy")),
            LicensePointTemplate => ("license", Localization.GetText(point.marker_title, true), Localization.GetText(point.marker_text)),
            CustomsPointTemplate post => ("customs", Localization.GetText(point.marker_title, true), AskedAt(post) ?? Localization.GetText(point.marker_text)),
            MultiResourceRestoreTemplate => ("multi_recovery", Localization.GetText(point.marker_title, true), Localization.GetText(point.marker_text)),
            RecoveryPointTemplate station => (station.resource_id switch { 1 => "asz", 2 => "cofe", _ => "sto" }, Localization.GetText(point.marker_title, true), Localization.GetText(point.marker_text)),
            _ => ("", Localization.GetText("indevelopment", true), Localization.GetText("point.indevelopment", true)),
        };
        SetHead(sprite, head, message);
        // Reads CurrentWorldPointTemplate, which is why the place is assigned first.
        SetTeleportButton();
        var isTarget = point.IsSamePlace(QuestNavigation.WorldPointTarget);
        _calculatePathButton!.Object.SetActive(!isTarget);
        _cancelPathButton!.Object.SetActive(isTarget);
        // Who stands in it is there already.
        var isHere = (point as GaragePointTemplate)?.IsCurrentGarage == true;
        foreach (var button in new[] { _teleportButton!.Get<UiButton>()!, _calculatePathButton, _cancelPathButton }) button.Interactable = !isHere;
    }

    public void Initialize(UIMapQuestMarker marker)
    {
        var point = marker.QuestWorldPoint!;
        (Marker, CurrentWorldPointTemplate) = (marker, point.WayPoint);
        SetHead("distance", point.WayPoint.GetLocalizationName(), MessageOf(point));
        SetTeleportButton();
        var isEnd = point.PointType == PointType.END;
        // Nobody travels at once to where a delivery ends. It comes after SetTeleportButton, which
        // may just have shown the button.
        if (isEnd) _teleportButton!.Object.SetActive(false);
        // Several deliveries can share a place; it counts as followed when the tracked one is
        // among them.
        var isFollowed = QuestsData.CurrentTrackingQuest is { } tracked && point.QuestState.Exists(q => q.Template.id == tracked.Template.id);
        // A way that the player has chosen can be given up where he chose it.
        var isTarget = point.WayPoint.IsSamePlace(QuestNavigation.WorldPointTarget);
        _cancelPathButton!.Object.SetActive(isTarget);
        // While the place is not the chosen target, an end keeps the button but greys it out if
        // followed, and a followed start has none.
        _calculatePathButton!.Object.SetActive(!isTarget && (isEnd || !isFollowed));
        _calculatePathButton.Interactable = !isFollowed;
    }

    /// <summary>
    /// Called when the path finder is done, after the head was already shown without a distance.
    /// </summary>
    public void SetHeadDistance(string text)
    {
        _cacheDistance = text;
        UpdateHeadText();
    }

    public string GetTeleportInfo() => CurrentWorldPointTemplate is QuestPointTemplate quest ? quest.GetLocalizationName() : Localization.GetText(CurrentWorldPointTemplate?.marker_title);

    /// <summary>
    /// The offset starts at nothing, so the window appears over its sign and slides inwards from
    /// there. The layout is settled first because the position depends on the window's size.
    /// </summary>
    public void Show()
    {
        Object.SetActive(true);
        ScreenOffset = default;
        UiLayout.Now();
        UpdatePosition();
    }

    public void Hide()
    {
        (Marker, CurrentWorldPointTemplate, currentMainQuest) = (null, null, null);
        Object.SetActive(false);
    }

    public void ClickClose() => _markerWindowManager!.Close();

    /// <summary>A place in another world waits until the player is there. Into a locked one there is no way, and the present one stays.</summary>
    public void ClickBuildPath()
    {
        var point = CurrentWorldPointTemplate!;
        var world = (PatcheType)point.patch_id;
        var isAbroad = world != WorldInfo.CurrentPatch;
        if (isAbroad && !Emulator.RegionCampaign.IsUnlocked(world))
        {
            AudioSoundsController.Instance.PlayError();
            UITextNotifyController.ShowMessage(Emulator.RegionCampaign.Requirement(world));
            return;
        }
        AudioSoundsController.Instance.PlayAcceptPositive();
        // Delivery places are left out of this count.
        if (point is not QuestPointTemplate) TruckAnalytics.Instance.LogEvent("MAP_POINT_WAY", ("point", point.GetType().ToString()), ("point_id", point.id));
        _questNavigation.SetWorldPointTarget(point);
        // One in this world is told as soon as it is measured.
        if (isAbroad) UITextNotifyController.ShowMessage(Localization.Format("map.route", Localization.GetText(point.title)));
        ClickClose();
    }

    public void ClickCancelPath()
    {
        AudioSoundsController.Instance.PlayError();
        _questNavigation.RemoveWorldPointTarget();
        ClickClose();
    }

    /// <summary>A delivery under way would be lost: the player is asked first.</summary>
    public void ClickTeleportToPoint()
    {
        // No price means that there is nothing to sell here, and an unanswered request must not be
        // paid for again.
        if (_UIMapController!.IsTravelAsked || Price is not { } price) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "map_marker");
            return;
        }
        currentMainQuest = QuestsData.GetCurrentMainQuest();
        // Having no delivery at all also goes straight on, since null is not Started.
        if (currentMainQuest?.Status != QuestStatusEnum.Started) { TeleportRequest(); return; }
        uiMissionCancelWindow!.SetTeleportButton(CurrentWorldPointTemplate!);
        // Travel now waits for the player's consent; closing the question drops it.
        uiMissionCancelWindow.Show(TeleportCancelQuest);
    }

    protected override void OnFrame() => UpdatePosition();

    /// <summary>
    /// An owned garage has its own price and does not look at the setting's price; all other places
    /// take theirs from the setting, or have none.
    /// </summary>
    private Price? Price => OwnGarage != null ? PurchasePricePolicy.GarageTeleportPrice() : _currentTeleportConfig?.teleport_price;
    private GaragePointTemplate? OwnGarage => CurrentWorldPointTemplate is GaragePointTemplate garage && PlayerGarage.HasGarage(garage) ? garage : null;

    /// <summary>To a garage one travels into it, in other worlds too.</summary>
    private void TeleportRequest()
    {
        // Places other than an owned garage need the server's agreement. The window stays open
        // here, and IsTravelAsked holds back further presses.
        if (OwnGarage is not { } garage)
        {
            AudioSoundsController.Instance.PlayCoins();
            _UIMapController!.AskForTravel(CurrentWorldPointTemplate!, GetTeleportInfo());
            return;
        }
        var isAsked = WorldInfo.Status.Value == PlayerStatus.ROAD && currentMainQuest?.Status != QuestStatusEnum.Started;
        if (UIHooks.TravelToGarage is { } travel) travel(garage, isAsked);
        else UIHooks.Open(null, "label.garage");
        ClickClose();
    }

    private void TeleportCancelQuest()
    {
        // The delivery is given up before the journey is asked for.
        if (currentMainQuest != null) QuestEvent.Break(currentMainQuest);
        TeleportRequest();
    }

    /// <summary>What a closed border wants first: nobody should pay for the journey there and then stand before it.</summary>
    private static string? AskedAt(CustomsPointTemplate post) =>
        CustomsPointsTemplates.Instance.GetTemplate(post.linked_custom_id) is { } beyond && PatchTemplates.Instance.GetPatch(beyond.patch_id) is { title: var world } && !Emulator.RegionCampaign.IsUnlocked(world)
            ? Emulator.RegionCampaign.Requirement(world) : null;

    private static string MessageOf(QuestWorldPoint point)
    {
        // The strongest state speaks: a started delivery, then an open story, then the number of
        // open ones, and at last the first condition still missing. One started and three
        // available deliveries give the text for started.
        var quests = point.QuestState;
        if (quests.Exists(q => q.Status == QuestStatusEnum.Started)) return Localization.GetText("mission.map_window.started");
        var open = quests.FindAll(q => q.Status is QuestStatusEnum.Available or QuestStatusEnum.Routing);
        if (open.Exists(q => q.Template.is_storyline)) return Localization.GetText("mission.map_window.story");
        if (open.Count > 0) return Localization.Format("mission.map_window.available", open.Count);
        return DeliveryLock.Words(point.GetSortedQuestStates().Select(DeliveryLock.First).FirstOrDefault(missing => missing != null));
    }

    private void SetTeleportButton()
    {
        // Settings are kept per kind of place, not per place, so the kind's number is the key.
        _currentTeleportConfig = ConfigWorldPointTeleports.Instance.GetTemplate((int)CurrentWorldPointTemplate!.GetType());
        // A place of another world would put the truck somewhere into this one.
        var isOffered = _currentTeleportConfig is { is_teleport_enabled: true } && Price != null && (OwnGarage != null || CurrentWorldPointTemplate.patch_id == (int)WorldInfo.CurrentPatch);
        _teleportButton!.Object.SetActive(isOffered);
        if (!isOffered) return;
        // The click handlers choose between coins and the error sound themselves.
        _teleportButton.SetSound(false);
        _teleportButton.Set(Price!, Localization.GetText("map.btn.travel", true));
        // The balance may change while the window is open, so ClickTeleportToPoint checks it once
        // more.
        _teleportButton.SetActivate(Balance.CanBuy(Price!));
    }

    private void SetHead(string sprite, string head, string message)
    {
        (_cacheSprite, _cacheHead, _cacheDistance, _textMsg!.Text) = (sprite, head, "", message);
        UpdateHeadText();
    }

    private void UpdateHeadText() => _textHead!.Text = Localization.Join($"<sprite name=\"{_cacheSprite}\"> {_cacheHead} <color={Marked}>{_cacheDistance}</color>");

    /// <summary>Stays with its sign while the map moves, and slides back onto the screen.</summary>
    private void UpdatePosition()
    {
        if (!Marker.Exists()) return;
        var (own, size) = (Get<UiRect>()!, Object.GetUpwards<UiCanvas>()!.Size);
        // The window's foot, raised above the sign by that sign's own Height.
        var at = Marker.RectTransform.Anchored + new Vector2(0, Marker.Height);
        // Positions mean the middle of the lower edge. With a canvas of 1920 and a window of 400,
        // X stays between 200 + 16 = 216 and 1920 - 216 = 1704. TakenLeft moves the left bound;
        // where little room is left, MathF.Max lets that bound win and keeps the range valid for
        // Math.Clamp.
        var left = TakenLeft + own.Size.X / 2 + Border;
        var inside = new Vector2(Math.Clamp(at.X, left, MathF.Max(left, size.X - own.Size.X / 2 - Border)), Math.Clamp(at.Y, Border, size.Y - own.Size.Y - Border));
        // Each frame takes a share of the remaining way: 0.16 for a frame of 0.016 s. From 0.1 s
        // on it is the whole way, and the limit of 1 keeps a slow frame from overshooting.
        ScreenOffset = Vector2.Lerp(ScreenOffset, at - inside, Math.Clamp(Time.UnscaledDelta * SlideSpeed, 0, 1));
        own.Anchored = at - ScreenOffset;
    }
}

/// <summary>Opens the window of a sign, measures the way there, and closes it with any tap beside it.</summary>
public sealed class UIMapMarkerWindowManager : Component
{
    private const float Dim = 0.45f;

    public UiImage? _blackoutImage;
    public Traffic.PathFinder? _pathFinder;
    public UIMapMarkerWindow? _window;

    /// <summary>
    /// The waiting opening of a sign; setting it to null calls the opening off.
    /// </summary>
    private readonly SerialDisposable opening = new();

    /// <summary>The last one that was opened.</summary>
    [field: NotScene] public WorldPointTemplate? CurrentMarkerTemplate { get; private set; }

    public string GetTeleportInfo() => _window!.GetTeleportInfo();

    /// <summary>
    /// To be called once: each call would add another listener to the path finder and another to
    /// the cover. Close at the end leaves window and cover hidden.
    /// </summary>
    public void Initialize()
    {
        _pathFinder!.Initialize();
        _pathFinder.Completed += text => _window!.SetHeadDistance(text);
        _blackoutImage!.Object.Add<UiPointer>().Down += _ => Close();
        Close();
    }

    /// <summary>The sign glints first.</summary>
    public void Open(UIWorldPointMarker marker)
    {
        // Fills the window first, as Begin takes the place from it.
        _window!.Initialize(marker);
        Begin();
        marker.Animation?.ClickAnimation();
        // Waits as long as the glint lasts, or 0.4 s for a sign without animation, on a clock that
        // a paused game does not stop.
        opening.Disposable = Observable.Timer(TimeSpan.FromSeconds(marker.Animation?.ShinePeriod ?? 0.4f), Clocks.Unscaled).Subscribe(_ => Show());
    }

    public void Open(UIMapQuestMarker marker)
    {
        _window!.Initialize(marker);
        Begin();
        Show();
    }

    public void Close()
    {
        // Dropped first, or the timer could show a window that has just been closed.
        opening.Disposable = null;
        _blackoutImage!.Object.SetActive(false);
        _window!.Hide();
        _pathFinder!.Stop();
    }

    protected override void OnDestroy() => opening.Dispose();

    private void Begin()
    {
        CurrentMarkerTemplate = _window!.CurrentWorldPointTemplate;
        // Switched off directly, because Hide would also forget the place that was just set.
        _window.Object.SetActive(false);
        // The cover is there from the start, though still clear: a tap during the glint already
        // closes, and no other sign is hit through it.
        _blackoutImage!.SetFade(0);
        _blackoutImage!.Object.SetActive(true);
        // No road leads into another world.
        if (CurrentMarkerTemplate!.patch_id == (int)WorldInfo.CurrentPatch) _pathFinder!.Find(_window.WorldPosition); else _pathFinder!.Stop();
    }

    /// <summary>
    /// Dims the cover at the moment the window appears.
    /// </summary>
    private void Show()
    {
        _blackoutImage!.SetFade(Dim);
        _window!.Show();
    }
}

/// <summary>Travelling at once costs the delivery that is under way.</summary>
public sealed class UIMissionCancelWindow : ManagedShowable
{
    public UiLabel? _titleText, _labelText;
    public UIButtonCurrency? _teleportButton;
    /// <summary>
    /// What to do once the player agrees. Kept from Show until the window hides, by whichever way.
    /// </summary>
    private Action? _setAfterPermission;

    public void SetTeleportButton(WorldPointTemplate pointTemplate)
    {
        var config = ConfigWorldPointTeleports.Instance.GetTemplate((int)pointTemplate.GetType());
        // Needs both a setting that allows travel and a price, as the price is written on the
        // button.
        var isOffered = config is { is_teleport_enabled: true, teleport_price: not null };
        _teleportButton!.Object.SetActive(isOffered);
        if (!isOffered) return;
        _teleportButton.Set(config!.teleport_price!, Localization.GetText("map.btn.travel", true));
        _teleportButton.SetActivate(Balance.CanBuy(config.teleport_price!));
    }

    public void Show(Action set)
    {
        _setAfterPermission = set;
        Show();
    }

    public void Teleport()
    {
        // Runs before Hide, since BeforeHide clears the action.
        _setAfterPermission?.Invoke();
        Hide();
    }

    public void Close() => Hide();

    public override void BeforeShow()
    {
        base.BeforeShow();
        _titleText!.Text = Localization.GetText("mission.break.attention", true);
        // The title is read anew at each showing, from the delivery that is current then.
        _labelText!.Text = Localization.Format("mission.break.teleport.info", QuestsData.GetCurrentMainQuest()?.GetQuestTitle());
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        // Consent holds for one showing; a later one has to bring its own action.
        _setAfterPermission = null;
    }
}
