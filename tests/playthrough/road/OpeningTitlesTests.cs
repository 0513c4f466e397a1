using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Playthrough.Driver;
using Pellmark.Publisher;

namespace Haulvane.Playthrough.Road;

public sealed class OpeningTitlesTests
{
    [Fact]
    public void TitlesCoverTheStartAndNeverHoldItUp()
    {
        using var driver = new InputDriver();
        double now = 100;
        PellmarkStartupIntro.Clock = () => now;
        try
        {
            PellmarkStartupIntro.Reset();
            PellmarkStartupIntro.Show();
            // The first frames take long: time begins when there is something to see.
            now = 97;
            Loop.Step();
            driver.Picture("opening titles, first frame");
            Assert.Equal(0, Objects.Named("Vornic Intro Brand")!.Get<UiGroup>()!.Opacity);
            now = 100;
            Loop.Step();
            Assert.Equal(0, Objects.Named("Vornic Intro Brand")!.Get<UiGroup>()!.Opacity);
            foreach (var at in new[] { 0.3, 1.2, 2.2, 2.6, 3.4 })
            {
                now = 100 + at;
                driver.Run(0.1f);
                driver.Picture($"opening titles {at:0.0} s");
            }

            // The game takes longer than the titles: they wait for it, and go at once.
            now = 110;
            driver.Run(0.1f);
            Assert.NotNull(Objects.Named("PELLMARK Startup"));
            CanvasLoading.GameReady();
            driver.Run(0.1f);
            now += 0.2;
            CanvasLoading.GameReady();
            driver.Run(0.1f);
            now += 0.16;
            driver.Run(0.1f);
            Assert.Null(Objects.Named("PELLMARK Startup"));

            // The game is ready long before them: they last their own time.
            PellmarkStartupIntro.Show();
            var start = now;
            CanvasLoading.GameReady();
            driver.Run(0.1f);
            foreach (var (at, isThere) in new[] { (3.4, true), (3.46, true), (3.7, true), (3.82, false) })
            {
                now = start + at;
                driver.Run(0.1f);
                Assert.Equal(isThere, Objects.Named("PELLMARK Startup") != null);
            }
        }
        finally { PellmarkStartupIntro.Clock = static () => Time.RealTime; }
    }
}
