/*
 * Shows the game's update news as a list with the chosen piece beside it. The controller's Init
 * fills the rows once and hides the window, then Show is published through UIHooks. A click on a
 * row or the opening of the window leads to SetSelectedItem, which draws the piece and records it
 * as seen through News. Opening again reuses the rows made at the start.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>News about the game itself: a list, and the chosen piece beside it.</summary>
public sealed class UINewsWindow : ManagedShowable
{
    public const int PromotionID = 1, EventID = 2, UpdateID = 3;

    public UINewsItem? ItemTemplate;
    public UINewsLink? LinkTemplate;

    /// <summary>List and text; not there without news.</summary>
    public SceneObject? Content;
    public UiImage? TitleArt;
    public UiLabel? MainText, TitleText;
    public UiScroll? VerticalScroll;
    public UiButton? CloseButton;
    [NotScene] private UiRows<UINewsItem>? rows;
    [NotScene] private UiRows<UINewsLink>? Links;
    [NotScene] private NewsTemplate? SelectedItem;

    public void Init()
    {
        (Type, IsUseBlackout) = (CurrentWindow.WindowType.NEWS, true);
        Links = new(LinkTemplate!);
        Links.Clear();
        rows = new(ItemTemplate!);
        // Of the three types only updates get a row; News itself doesn't sort by type, which
        // BeforeShow has to allow for.
        rows.Show(News.ActualNews.Where(n => n.type == UpdateID), (row, item) => row.Load(item, this));
        // Large pictures: better behind a loading screen than when the window opens.
        foreach (var row in rows.Shown) WarmUp.Add(ArtOf(row.Template!)?.Texture);
        Content!.SetActive(rows.Count > 0);
    }

    /// <summary>
    /// The way in for a row: it clears the row's dot and moves the highlight, then hands the
    /// template to the other overload. Null changes nothing.
    /// </summary>
    public void SetSelectedItem(UINewsItem? row)
    {
        if (row?.Template is not { } item) return;
        row.MarkAsSeen();
        foreach (var other in rows!.Shown) other.SetSelected(other == row);
        SetSelectedItem(item);
    }

    public void SetSelectedItem(NewsTemplate? item)
    {
        if (item == null) return;
        SelectedItem = item;
        var art = ArtOf(item);
        TitleArt!.Sprite = art;
        // Without art the picture is switched off, so no empty frame is left above the text.
        TitleArt.Object.SetActive(art != null);
        UpdateText();
        VerticalScroll!.Position = new(0, 1);
        // A piece without links gives an empty list, which clears the buttons of the piece before.
        // A link whose icon can't be loaded gets no button.
        Links!.Show((item.links?.news_links_item ?? []).Select(l => (l.link, Icon: Icons.Load("UI/News/Links/" + l.icon))).Where(l => l.Icon != null), (button, link) => button.Load(link.Icon!, link.link));
        News.AddNewsToSeen(item);
    }

    /// <summary>
    /// Looks every text up again, in the rows too, so it also serves after a change of language.
    /// With nothing chosen only the rows are renewed.
    /// </summary>
    public void UpdateText()
    {
        foreach (var row in rows!.Shown) row.UpdateText();
        if (SelectedItem is not { } item) return;
        TitleText!.Text = Localization.GetText(item.title);
        MainText!.Text = Localization.GetText(item.text);
    }

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("news. close");
        Hide();
    }

    /// <summary>The newest piece that nobody has read yet, else the first. One that is not in this list leaves the choice as it was.</summary>
    public override void BeforeShow()
    {
        // The unseen piece is sought among news of all types. If it is an event, no row has its
        // id, the lookup gives null and the earlier choice stands. When everything has been seen,
        // the first row is taken, which is the newest.
        if (rows!.Count > 0) SetSelectedItem(News.GetFirstUnseenNews() is { } unseen ? rows.Shown.FirstOrDefault(r => r.Template?.id == unseen.id) : rows.Shown[0]);
        UpdateText();
        base.BeforeShow();
    }

    private static Sprite? ArtOf(NewsTemplate item) => Icons.Load("UI/News/TitleArt/" + item.art);
}

public sealed class UINewsItem : Component
{
    public UiLabel? Title, Date;
    public UiImage? Icon;
    public SceneObject? NotifCircle, _selected;
    [NotScene] private UINewsWindow? window;

    [field: NotScene] public NewsTemplate? Template { get; private set; }

    /// <summary>
    /// The template is stored first because UpdateText reads it. An icon that can't be loaded
    /// leaves the picture that was there.
    /// </summary>
    public void Load(NewsTemplate item, UINewsWindow owner)
    {
        (Template, window) = (item, owner);
        if (Icons.Load("UI/News/Icon/" + item.icon) is { } icon) Icon!.Replacement = icon;
        NotifCircle!.SetActive(!News.IsNewsSeen(item));
        SetSelected(false);
        UpdateText();
    }

    public void UpdateText()
    {
        Title!.Text = Localization.GetText(Template?.title);
        // Day 4 of month 3 reads 04/03 in RU and 03/04 in the other languages. The invariant
        // culture keeps the slashes, which a device's own culture could replace.
        Date!.Text = News.AppearanceOf(Template!).ToString(SettingsData.Language.Value == SettingsData.Languages.RU ? "dd/MM/yyyy" : "MM/dd/yyyy", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Touches only the dot; the lasting record is written by the window through
    /// News.AddNewsToSeen.
    /// </summary>
    public void MarkAsSeen() => NotifCircle!.SetActive(false);

    public void SetSelected(bool value) => _selected!.SetActive(value);

    public void Click()
    {
        AudioSoundsController.Instance.PlayPageTurn("news");
        window!.SetSelectedItem(this);
    }
}

/// <summary>Leads out of the game.</summary>
public sealed class UINewsLink : Component
{
    public UiImage? Icon;
    private string address = "";

    public void Load(Sprite icon, string link) => (Icon!.Sprite, address) = (icon, link);

    public void Click() => Platform.OpenLink(address);
}

public sealed class UINewsController : Component
{
    public UINewsWindow? UINewsWindow;

    public UINewsWindow? Window => UINewsWindow;

    public void Init()
    {
        UINewsWindow!.Init();
        UINewsWindow.Hide();
    }

    public void Show() { if (!UINewsWindow!.IsShown) UINewsWindow.Show(); }

    protected override void OnStart()
    {
        Init();
        UIHooks.OpenNews = Show;
    }

    /// <summary>
    /// Releases the hook only if it still leads to this controller.
    /// </summary>
    protected override void OnDestroy() { if (UIHooks.OpenNews == Show) UIHooks.OpenNews = null; }
}

public sealed class UINewsInstaller : Installer
{
    public UINewsController? UINewsController;

    public override void InstallBindings() => Container.Bind(UINewsController);
}
