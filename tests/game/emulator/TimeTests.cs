/*
 * Exercises quests, daily gifts, fuel and online minutes while the device's clock leaps forwards,
 * backwards and across time zones. A typical test sets the clock, enters the game, changes
 * something and saves the player, then calls Start and enters again at another moment to read what
 * has become of it. The order matters: what was not saved before Start cannot be expected after
 * it, and the clock must be set before the player enters. Small local functions wrap that round
 * trip and return the few values that are compared.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>Cooldowns, gifts and fuel must not depend on where the player lives.</summary>
public class TimeTests : EmulatorFixture
{
    /// <summary>
    /// Hours from UTC: one zone to the west, UTC itself and one to the east. A mistaken use of
    /// local time would shift the results in opposite directions.
    /// </summary>
    public static TheoryData<int> Zones => [-8, 0, 9];

    /// <summary>
    /// The clock is set first, because entering is the moment at which the time away is reckoned.
    /// </summary>
    private void EnterGameAt(DateTime utc)
    {
        Clock.Now = utc;
        EnterGame();
    }

    /// <summary>
    /// Changes the shared template itself. The tests repeat it after Start and before entering, so
    /// that the saved quest is judged by the same cooldown.
    /// </summary>
    private static void Cool(int minutes) => QuestTemplates.Instance.GetQuestTemplate(1001)!.cooldown_time_minutes = minutes;

    [Theory]
    [MemberData(nameof(Zones))]
    public void A_quest_comes_back_after_its_cooldown_to_the_minute(int zone)
    {
        Clock.Zone(zone);
        // The hour that follows crosses 01:00 UTC on the day when European clocks go forward. The
        // zones of the test have fixed offsets, so sixty minutes must remain sixty.
        var start = new DateTime(2026, 3, 29, 0, 30, 0, DateTimeKind.Utc);
        EnterGameAt(start);
        Cool(60);
        EmuServices.Quests.changeQuestStatus(Player, 1001, QuestStatusEnum.Rewarded, PersistentState.NEW);
        PlayerService.save(Player);

        // Minutes count from start and not from the previous call. Nothing is saved here, so the
        // second call does not build on a save made by the first.
        QuestStatusEnum After(int minutes)
        {
            Start();
            Cool(60);
            EnterGameAt(start.AddMinutes(minutes));
            return Player.questStateList.getQuestState(1001)!.status;
        }
        // The bound itself still belongs to the cooldown: at 60 minutes the quest is closed, at 61
        // it is open.
        Assert.Equal(QuestStatusEnum.Rewarded, After(60));
        Assert.Equal(QuestStatusEnum.Available, After(61));
    }

    [Theory]
    [MemberData(nameof(Zones))]
    public void A_gift_opens_after_a_day_and_the_minutes_of_today_end_at_local_midnight(int zone)
    {
        Clock.Zone(zone);
        // Half an hour before the player's midnight.
        var evening = new DateTime(2026, 5, 5, 23, 30, 0, DateTimeKind.Utc).AddHours(-zone);
        // In zone 9 this is 14:30 UTC and in zone -8 it is 07:30 UTC of the next date, yet both
        // are 23:30 for the player.
        EnterGameAt(evening);
        Send(new CM_GET_DAILY_GIFT());
        OnlineTimeService.changeOnlineTime(Player, 15, 40);
        PlayerService.save(Player);

        (int Gift, bool IsOpen, int Today, int Total, int Bonuses) Enter(DateTime time)
        {
            Start();
            EnterGameAt(time);
            // Read before saving. The save that follows makes each entry the starting point of the
            // next one.
            var answer = (Player.account.DailyRewardNumber, Player.account.IsDailyRewardAvailable, PlayerOnlineTime.DailyOnline, PlayerOnlineTime.TotalOnline, PlayerOnlineBonus.Rewards.Count);
            PlayerService.save(Player);
            return answer;
        }
        // At 23:50 local time it is still the same day, so the 15 minutes and the one bonus
        // remain.
        Assert.Equal((1, false, 15, 40, 1), Enter(evening.AddMinutes(20)));
        // At 00:10 the day's minutes and bonuses are gone and the total stays. The gift ignores
        // midnight and opens only when 24 full hours have passed.
        Assert.Equal((1, false, 0, 40, 0), Enter(evening.AddMinutes(40)));
        Assert.Equal((1, false, 0, 40, 0), Enter(evening.AddHours(23.9)));
        Assert.Equal((2, true, 0, 40, 0), Enter(evening.AddHours(24)));
        // The same day of the next month is another day.
        OnlineTimeService.changeOnlineTime(Player, 9, 49);
        PlayerService.save(Player);
        // A month away moves the gift on by one step, not by thirty. The nine minutes are dropped
        // although the day of the month is the same.
        Assert.Equal((3, true, 0, 49, 0), Enter(evening.AddHours(24).AddMonths(1)));
    }

    [Theory]
    [MemberData(nameof(Zones))]
    public void Fuel_comes_back_while_the_player_is_away(int zone)
    {
        Clock.Zone(zone);
        var start = new DateTime(2026, 10, 25, 0, 0, 0, DateTimeKind.Utc);
        EnterGameAt(start);
        Player.account.CurrencyGas = 10;
        PlayerService.save(Player);
        Start();
        // Ten and a half minutes bring ten units, from 10 to 20.
        EnterGameAt(start.AddSeconds(630));
        Assert.Equal(20, Balance.Gas.Value);
        PlayerService.save(Player);
        Start();
        // Ninety years are about 2.84 billion seconds, more than an int can hold. The balance must
        // still end at its limit of 100.
        EnterGameAt(start.AddYears(90));
        Assert.Equal(100, Balance.Gas.Value);
    }

    /// <summary>It ran ahead for one evening, or stood still; a battery, a wrong zone.</summary>
    [Fact]
    public void A_clock_that_was_wrong_costs_a_day_at_most_and_gives_nothing_twice()
    {
        // Kept aside, since each entry moves the clock.
        var noon = Clock.Now;
        (int Gift, QuestStatusEnum Delivery) Enter(DateTime time)
        {
            Start();
            Cool(60);
            EnterGameAt(time);
            PlayerService.save(Player);
            return (Player.account.DailyRewardNumber, Player.questStateList.getQuestState(1001)!.status);
        }
        EnterGame();
        PlayerService.save(Player);
        // The clock runs a year ahead. This entry takes the second gift, and the quest below is
        // rewarded at that future time.
        Enter(noon.AddYears(1));
        EmuServices.Quests.changeQuestStatus(Player, 1001, QuestStatusEnum.Rewarded, PersistentState.NEW);
        PlayerService.save(Player);
        // Back in the present, the reward seems to lie a year ahead. The quest is still closed an
        // hour after noon but open two hours later, so it doesn't wait out the year.
        Assert.Equal((2, QuestStatusEnum.Rewarded), Enter(noon.AddHours(1)));
        Assert.Equal((2, QuestStatusEnum.Available), Enter(noon.AddHours(3)));
        Assert.Equal((3, QuestStatusEnum.Available), Enter(noon.AddDays(1)));

        // A clock a year behind gives nothing. The entry after it comes an hour after the third
        // gift was taken, so the fourth has to wait for the second day.
        Assert.Equal(3, Enter(noon.AddYears(-1)).Gift);
        Assert.Equal(3, Enter(noon.AddDays(1).AddHours(1)).Gift);
        Assert.Equal(4, Enter(noon.AddDays(2)).Gift);
    }

    [Fact]
    public void Each_day_brings_its_bonuses_once_whatever_the_clock_said_meanwhile()
    {
        var evening = new DateTime(2026, 5, 5, 23, 30, 0, DateTimeKind.Utc);
        bool IsNew(TimeSpan later, bool isFormerSave = false)
        {
            Start();
            EnterGameAt(evening + later);
            // Zero minutes mean that a new day was begun. The nine minutes written afterwards mark
            // the day as used for the next entry, so the reading must come first.
            var isNew = PlayerOnlineTime.DailyOnline == 0;
            // Those of before remember nothing but the minutes.
            if (isFormerSave) Player.accountVars = new();
            OnlineTimeService.changeOnlineTime(Player, 9, 9);
            PlayerService.save(Player);
            return isNew;
        }
        var (hour, year) = (TimeSpan.FromHours(1), TimeSpan.FromDays(365));
        IsNew(default);
        // The calls run from left to right. 00:30 opens a new day, a step back to 23:45 doesn't,
        // 09:30 belongs to the day already opened, and 34 hours lead to the day after.
        Assert.Equal((true, false, false, true), (IsNew(hour), IsNew(hour / 4), IsNew(hour * 10), IsNew(hour * 34)));
        foreach (var isFormerSave in new[] { false, true })
        {
            // The local function reads this variable at each call, so both rounds start from a
            // fresh evening a week further on.
            evening = evening.AddDays(7);
            Assert.Equal((true, true, false, true, false), (IsNew(default), IsNew(year, isFormerSave), IsNew(hour / 4), IsNew(hour), IsNew(hour * 2)));
            Assert.Equal((false, false, true), (IsNew(-year), IsNew(hour * 3), IsNew(hour * 25)));
        }
    }

    [Fact]
    public void A_trusted_clock_opens_the_gift_when_it_answers_and_nobody_waits_for_it()
    {
        EnterGame();
        PlayerService.save(Player);
        Start();
        // Port 0 lets the system choose a free one, which LocalEndpoint then tells.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        BuildSettings.Get.TrustedTimeURL = $"http://{server.LocalEndpoint}/";
        EmuUtil.TrustedTimeLimit = 600;
        EnterGame();
        // The server has not accepted anybody yet, but the player is already in the game with his
        // first gift.
        Assert.Equal((1, State.IN_GAME), (Player.account.DailyRewardNumber, ServerEmulator.State));

        using (var client = server.AcceptTcpClient())
        {
            client.GetStream().ReadAtLeast(new byte[4096], 1);
            // The device's clock stands still, so the 25 hours come from the Date header. The R
            // format writes the date as HTTP expects it.
            client.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nDate: {Clock.Now.AddHours(25):R}\r\nContent-Length: 0\r\n\r\n"));
            // The loop has to be stepped while waiting, for the answer takes effect there. The two
            // minutes are real time.
            Assert.True(SpinWait.SpinUntil(() => { Loop.Step(); return Player.account.DailyRewardNumber == 2; }, TimeSpan.FromMinutes(2)));
        }
        Loop.Step();
        Assert.Equal((2, true), (PlayerDailyGifts.DayNumber, PlayerDailyGifts.IsAvailable));
    }

    [Fact]
    public void Gifts_go_round_from_the_repeat_day()
    {
        DailyGiftsTemplates.Instance.Templates = DailyGiftsTemplates.Instance.Templates[..7];
        var repeat = ConfigGameserver.Instance.Templates.First(t => t.key == "daily.gift.repeat.start.day");
        // For days 7 to 12 of seven templates: from 4 the round is 7, 4, 5, 6, 7, 4. A start
        // beyond the last template, 9, falls back to day 1 each time, and 0 is taken as it is.
        foreach (var (from, days) in new[] { ("4", new[] { 7, 4, 5, 6, 7, 4 }), ("9", [7, 1, 1, 1, 1, 1]), ("0", [7, 0, 1, 2, 3, 4]) })
        {
            repeat.value = from;
            Assert.Equal(days, Enumerable.Range(7, 6).Select(DailyGiftsService.getRealRewardDay));
        }
    }

    [Fact]
    public void Minutes_count_once_whoever_entered_before()
    {
        EnterGame();
        // A second entry in the same run must not make the minutes count double.
        EnterGame();
        // The bound is included, so 3001 frames of 0.1 s pass slightly more than five minutes and
        // rounding can't lose the last one.
        for (var frame = 0; frame <= 5 * 600; frame++) Loop.Step(0.1f);
        Loop.Step();
        Assert.Equal((5, 5), (PlayerOnlineTime.DailyOnline, PlayerOnlineTime.TotalOnline));
        var soft = Player.account.CurrencySoft;
        Assert.Equal(["SM_CHANGE_SOFT", "SM_DAILY_ONLINE_REWARD"], Names(new CM_GET_DAILY_ONLINE_REWARD(5)));
        // The bonus for five minutes was just paid; asking again is met with silence and the
        // balance grows by 100 once.
        Assert.Empty(Send(new CM_GET_DAILY_ONLINE_REWARD(5)));
        Assert.Equal(soft + 100, Balance.Soft.Value);
    }
}
