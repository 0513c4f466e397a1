/*
 * Puts a list in the place of the browser, so that opening a page only notes its address;
 * PageOfTest then fetches that page and exchanges messages with the game as its script would. One
 * test follows the catalogue, which stops the game and must give back the earlier time scale, the
 * other the music page and its volume.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Playthrough.Driver;
using Pellmark.Publisher;

namespace Haulvane.Playthrough.Road;

/// <summary>The test is the browser: it fetches the page and speaks for it.</summary>
public sealed class PublisherPagesTests : IDisposable
{
    /// <summary>
    /// Read before the constructor's body replaces it. Links.Browser is static, so without the
    /// return in Dispose later tests would open their links into this list.
    /// </summary>
    private readonly Action<Uri> before = Links.Browser;
    private readonly List<string> opened = [];
    private readonly InputDriver driver = new();

    public PublisherPagesTests() => Links.Browser = uri => opened.Add(uri.AbsoluteUri);

    public void Dispose()
    {
        Links.Browser = before;
        driver.Dispose();
    }

    [Fact]
    public void CatalogueStopsTheGameAndLetsItGoOnAsBefore()
    {
        // Half speed, not 1, so that giving back the earlier scale can be told from a plain reset
        // to 1.
        Time.Scale = 0.5f;
        var canvas = new SceneObject("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<UiCanvas>();
        var music = 0;
        // The language would end the page's script element if it were written as it is; the page
        // must carry it escaped.
        var button = PellmarkCatalog.CreateButton(null, canvas.Transform, "haulvane", () => "</script>ru", () => music++, "settings");
        // A second call gives the same button, and the first callbacks stay: the page below still
        // carries the first language, and the music still counts although null is passed here.
        Assert.Same(button, PellmarkCatalog.CreateButton(null, canvas.Transform, "haulvane", () => "en", null, "settings"));
        PellmarkCatalog.Bottom(button, 56);
        driver.Click(button.Object.Name);
        Assert.Equal(0, Time.Scale);
        driver.Picture("publisher's catalogue awaited");

        using (var page = new PageOfTest(opened.Single()))
        {
            Assert.Contains("\\u003C/script\\u003Eru", page.Html);
            page.Send("l");
            Assert.Contains("pellmarkReady", page.Receive(driver));
            // Three links are sent, but only the https one may reach the browser: had the http or
            // file address been let through, it would stand at opened[1].
            page.Send("mpellmark:ready", "mpellmark:catalog-link:http://example.org/", "mpellmark:catalog-link:file:///etc/passwd", "mpellmark:catalog-link:https://example.org/a");
            driver.WaitFor(() => opened.Count > 1, "the link");
            Assert.Equal("https://example.org/a", opened[1]);
            driver.Picture("publisher's catalogue open");
            page.Send("mpellmark:music");
            driver.WaitFor(() => music == 1, "the music");
            Assert.Equal(0.5f, Time.Scale);
        }

        // Single() throws on more than one entry, so the addresses of the first round must go.
        opened.Clear();
        driver.Click(button.Object.Name);
        // The page goes away without a word, and the game has to notice that by itself and run on
        // at its earlier scale.
        using (new PageOfTest(opened.Single())) Assert.Equal(0, Time.Scale);
        driver.WaitFor(() => Time.Scale == 0.5f, "the end of a lost page");
    }

    [Fact]
    public void MusicPlaysInTheBrowserAndFollowsTheVolume()
    {
        SettingsData.MusicVolume.Value = 0.25f;
        TruckTunefoldOverlay.ResetStatics();
        TruckTunefoldOverlay.Bootstrap();
        driver.Run(0.2f);
        driver.Picture("music launcher");
        driver.Click("TunefoldButton");
        using var page = new PageOfTest(opened.Single());
        Assert.Contains("volume:0.25,", page.Html);
        page.Send("mready");
        Assert.Equal("TunefoldEmbed.setVolume(0.25)", page.Receive(driver));
        // NaN goes first and must leave no trace: the next command that is no retry has to carry
        // 0.5.
        page.Send("mvolume:NaN", "mvolume:0.5", "mstate:1,0.25", "mopen:1");
        driver.WaitFor(() => SettingsData.MusicVolume.Value == 0.5f && TruckTunefoldOverlay.IsPlaying, "the volume");
        // In between the game may try again to start the music.
        var next = "retryAutoplay";
        while (next.Contains("retryAutoplay")) next = page.Receive(driver);
        Assert.Equal("TunefoldEmbed.setVolume(0.5)", next);
        Assert.Equal(1, Time.Scale);
        driver.Run(0.2f);
        driver.Picture("music launcher playing");

        // He may have closed the page, or lost it behind others: each press brings a new one, and the old one goes.
        driver.Click("TunefoldButton");
        Assert.Equal(2, opened.Count);
        Assert.False(TruckTunefoldOverlay.IsPlaying);
        using var again = new PageOfTest(opened[1]);
    }
}
