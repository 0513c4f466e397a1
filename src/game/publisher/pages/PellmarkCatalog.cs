using System.Text.Json;
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>
/// The publisher's own page of games. The game stands still while it is open. On a desktop the page opens in the system's browser,
/// so the game stays covered and can close it too; a page that is lost or never answers closes by itself.
/// </summary>
public sealed class PellmarkCatalog : Component
{
    private const float Patience = 15;
    private const int OverWindows = 32000;
    private const string Link = "pellmark:catalog-link:";
    private static PellmarkCatalog? instance;

    private WebView? web;
    private CatalogCover? cover;
    private Action? music;
    private bool shown, ready;
    private float savedTimeScale;
    private double openedAt;

    /// <summary>For the page; it reads them in this order.</summary>
    public sealed record Options(string sourceProject, string locale, string platform, string entryPoint);

    /// <summary>Makes the button under a parent once; it takes its look from the template.</summary>
    public static UiButton CreateButton(SceneObject? template, Transform parent, string project, Func<string> locale, Action? openMusic, string entryPoint) =>
        CatalogButton.Create(template, parent, button => Open(project, locale(), openMusic, button.Object, entryPoint));

    /// <summary>Bottom centre.</summary>
    public static void Bottom(UiButton button, float height) => button.Get<UiRect>()!.Hang(0.5f, 0, 0, 24, 3.4f * height, height);

    /// <summary>Top right.</summary>
    public static void Corner(UiButton button, UiRect? area, float height) => button.Get<UiRect>()!.Hang(1, 1, -24, -24, 3.4f * height, height);

    public static Sprite? Mark() => PackagedPicture.Load("PellmarkCatalog/mark");

    public static void Open(string project, string locale, Action? openMusic, SceneObject? template, string entryPoint)
    {
        if (!instance.Exists())
        {
            var o = new SceneObject("PELLMARK Catalogue");
            Objects.Keep(o);
            instance = o.Add<PellmarkCatalog>();
        }
        instance!.Present(new Options(project, locale, "desktop", entryPoint), openMusic, template);
    }

    public void Close()
    {
        if (shown) Time.Scale = savedTimeScale;
        shown = ready = false;
        if (web.Exists())
        {
            web!.Visible = false;
            Objects.Destroy(web.Object);
        }
        cover?.Remove();
        (web, cover) = (null, null);
    }

    protected override void OnFrame()
    {
        if (!shown) return;
        web?.SetMargins(0, 0, 0, 0);
        if (Input.TakePressed(Key.Escape) || !ready && Time.RealTime - openedAt > Patience) { Close(); return; }
        cover?.Pulse();
    }

    protected override void OnDestroy()
    {
        Close();
        if (instance == this) instance = null;
    }

    private void Present(Options options, Action? openMusic, SceneObject? template)
    {
        if (shown) return;
        (savedTimeScale, Time.Scale) = (Time.Scale, 0);
        (music, shown, ready, openedAt) = (openMusic, true, false, Time.RealTime);
        cover = new CatalogCover(Transform, OverWindows, template, options.locale == "ru", Close);
        try { ShowPage(options); }
        catch (Exception e)
        {
            PlatformLog.Warning("[PELLMARK catalogue] " + e.Message);
            Close();
        }
    }

    private void ShowPage(Options options)
    {
        web = new SceneObject("PELLMARK WebView", Transform).Add<WebView>();
        web.Begin(Receive, _ => Close(), () => web?.Run("window.pellmarkReady && window.pellmarkReady()"));
        web.SetMargins(0, 0, 0, 0);
        if (Resources.Text("PellmarkCatalog/page") is not { } page) { Close(); return; }
        var file = Path.Combine(Folders.Temporary, "pellmark-catalog.html");
        // The writer escapes "<", so that no text can end the script that it stands in.
        File.WriteAllText(file, page.Replace("/*HOST_CONFIG*/{}", JsonSerializer.Serialize(options)));
        web.LoadFile(new Uri(file).AbsoluteUri);
    }

    private void Receive(string message)
    {
        if (!shown) return;
        switch (message)
        {
            case "pellmark:ready":
                ready = true;
                cover?.PageIsOpen();
                web!.Visible = true;
                break;
            case "pellmark:catalog-close":
                Close();
                break;
            case "pellmark:music":
                Close();
                music?.Invoke();
                break;
            case not null when message.StartsWith(Link, StringComparison.Ordinal):
                OutsideLinks.Open(message[Link.Length..]);
                break;
        }
    }
}
