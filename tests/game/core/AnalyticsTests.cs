/*
 * Follows analytics events to the recorder and to the outside service, and checks the daily count
 * of watched adverts. Events raised before the login are held back until the session begins, and
 * for staff they are dropped. The outside service is played by SlowSdk, whose readiness the test
 * decides, and the days by a clock that the test moves.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Emulator;

namespace Haulvane.Game.Tests.Core;

public sealed class AnalyticsTests : EmulatorFixture
{
    private static IEnumerable<string> Recorded => AnalyticsRecorder.Events.Select(e => e.Name);

    [Fact]
    public void Events_from_before_the_login_follow_the_one_of_the_session()
    {
        TruckAnalytics.Instance.LoadingStarted();
        EnterGame();
        // The loading ends twice, but only one completed event may come of it.
        WorldEvents.EndLoading(0);
        WorldEvents.EndLoading(0);
        Assert.Equal(["APP_FIRST_SESSION_STARTED", "APP_LOADING_STARTED"], Recorded.Take(2));
        Assert.Single(Recorded, "APP_LOADING_COMPLETED");
        // The level is there on the events from before the login too.
        Assert.All(AnalyticsRecorder.Events, e => Assert.Equal(Profile.Level.Value.ToString(), e.Values["player_lvl"]));

        // The number of the session is kept in the preferences. Without saving them, the new start
        // could not count the second session.
        Preferences.Save();
        Start();
        EnterGame();
        Assert.Equal("2", AnalyticsRecorder.Events.First(e => e.Name == "APP_SESSION_STARTED").Values["session"]);
        Assert.Equal(2, Log.Count(line => line.Contains("analytics SDK is unavailable")));
    }

    [Fact]
    public void Nothing_of_staff_is_recorded()
    {
        TruckAnalytics.Instance.LoadingStarted();
        // In this market the player becomes an admin on entering. The loading event was raised
        // before that was known, so it must be thrown away as well.
        BuildSettings.Get.markets.market = TargetMarket.GOOGLE_TEST;
        EnterGame();
        Assert.Equal(AccessLevelType.ADMIN, Profile.AccessLevel.Value);
        Assert.Empty(Recorded);
    }

    [Fact]
    public void Changes_of_the_soft_balance_carry_their_reason_once()
    {
        var analytics = TruckAnalytics.Instance;
        analytics.StartSession();
        analytics.SoftChange(1000, 750);
        analytics.SoftChange(750, 700);
        analytics._SoftSpentReason = SoftSpentReason.buy_truck;
        analytics.SoftChange(700, 0);
        analytics._SoftGainedReason = SoftGainedReason.from_levelup;
        analytics.SoftChange(0, 5);
        analytics.SoftChange(5, 5);
        // A reason serves one change and then falls back to "unknown"; "none" stands only before
        // the first. Spending is reported under "buy" and gaining under "from", and the change
        // from 5 to 5 leaves no event.
        Assert.Equal(["none 250", "unknown 50", "buy_truck 700", "from_levelup 5"],
            AnalyticsRecorder.Events.Select(e => $"{e.Values.GetValueOrDefault("buy") ?? e.Values["from"]} {e.Values["count"]}"));
    }

    /// <summary>
    /// Letters become small and spaces become underscores, a leading digit gets "game_" before it,
    /// and a name with nothing left gives way to the second argument. The last name has 43
    /// characters and is cut to 40.
    /// </summary>
    [Theory]
    [InlineData("APP_SESSION_STARTED", "app_session_started")]
    [InlineData("truck id", "truck_id")]
    [InlineData("1st", "game_1st")]
    [InlineData(" ", "value")]
    [InlineData("a23456789_123456789_123456789_123456789_123", "a23456789_123456789_123456789_123456789_")]
    public void Names_are_written_as_the_outside_service_takes_them(string name, string written) => Assert.Equal(written, AnalyticsSdkService.NormalizeName(name, "value"));

    [Fact]
    public void The_outside_service_gets_the_last_hundred_events_once_it_is_ready()
    {
        var sdk = new SlowSdk();
        AnalyticsSdkService.Sdk = sdk;
        // 101 events are one more than is kept, so "event0", the oldest, is lost.
        for (var i = 0; i < 101; i++) AnalyticsSdkService.LogEvent("event" + i, null);
        Assert.Empty(sdk.Events);
        // A result of null reports no problem. The waiting events then arrive in their order, and
        // "late" goes straight through without another step.
        sdk.Check.SetResult(null);
        Loop.StepUntil(() => sdk.Events.Count > 0);
        AnalyticsSdkService.LogEvent("late", null);
        Assert.Equal(Enumerable.Range(1, 100).Select(i => "event" + i).Append("late"), sdk.Events);
    }

    [Fact]
    public void Adverts_pay_a_frame_later_and_their_number_belongs_to_the_day()
    {
        var paid = new List<bool>();
        AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, paid.Add);
        Assert.Empty(paid);
        Loop.Step();
        Assert.Equal([true], paid);

        var clock = new TestClock();
        clock.Use();
        Assert.Equal(0, AdsManager.GetWatchCount("7"));
        for (var i = 0; i < 5; i++) AdsManager.AddWatchCount("7");
        Assert.Equal((5, 0), (AdsManager.GetWatchCount("7"), AdsManager.GetWatchCount("8")));
        // Going back a day does not clear the count. Thirty hours on from there is six hours after
        // the start and still the same day; only the new time zone carries the local time past
        // midnight, and the count starts again.
        clock.Pass(TimeSpan.FromDays(-1));
        Assert.Equal(5, AdsManager.GetWatchCount("7"));
        clock.Pass(TimeSpan.FromHours(30));
        Assert.Equal(5, AdsManager.GetWatchCount("7"));
        clock.Zone(8);
        Assert.Equal(0, AdsManager.GetWatchCount("7"));
        // Watched while the clock was a year ahead: they count until midnight.
        clock.Pass(TimeSpan.FromDays(365));
        Assert.Equal(0, AdsManager.GetWatchCount("7"));
        AdsManager.AddWatchCount("7");
        clock.Pass(TimeSpan.FromDays(-365));
        // The count is 1 and not 6, because the five from before were already void.
        Assert.Equal(1, AdsManager.GetWatchCount("7"));
        clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal(0, AdsManager.GetWatchCount("7"));
    }

    /// <summary>
    /// Stays unready until the test sets a result on Check, and keeps only the names of the events
    /// it is given.
    /// </summary>
    private sealed class SlowSdk : IAnalyticsSdk
    {
        public readonly TaskCompletionSource<string?> Check = new();
        public readonly List<string> Events = [];
        public Task<string?> CheckDependencies() => Check.Task;
        public void SetUserProperty(string name, string value) { }
        public void SetUserId(string id) { }
        public void LogEvent(string name, IReadOnlyDictionary<string, string> parameters) => Events.Add(name);
    }
}
