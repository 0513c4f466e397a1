/*
 * Checks how a player gets into the offline game: by the four messages one at a time, through
 * ConnectionManager as the real start-up does, and when something goes wrong on the way. Each test
 * gets an empty save folder from the fixture, so its login creates a fresh player. The last test
 * enters first and then overfills one answer to see what happens to those queued behind it.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

public class EnterGameTests : EmulatorFixture
{
    [Fact]
    public void A_fresh_player_stands_in_the_world_with_all_that_the_tables_give()
    {
        Assert.Equal(["SM_ACCOUNT_LOGIN"], Names(new CM_ACCOUNT_LOGIN(Uuid, 0, "", "1.0", "Offline")));
        var entered = Names(new CM_ENTER_GAME_START(1));
        // Only the last answer is pinned down: the lists that come before it may vary in number
        // and order.
        Assert.Equal("SM_ENTER_GAME_START", entered[^1]);
        Assert.Equal(["SM_ENTER_GAME_DONE"], Names(new CM_ENTER_GAME_DONE()));
        Assert.Equal(["SM_ENTER_ROAD"], Names(new CM_ENTER_ROAD()));
        Assert.Equal(State.IN_GAME, ServerEmulator.State);
        Assert.DoesNotContain(Log, line => line.Contains("Error"));

        Assert.Equal(1, PlayerTrucksList.GetActiveTruck()!.Template.id);
        Assert.NotNull(PlayerTrailerList.GetTrailer(6));
        Assert.True(PlayerLicense.HasLicenses(1));
        Assert.Equal((400, 100), (Balance.Soft.Value, Balance.Gas.Value));
        Assert.Equal(("Driver", 1), (Profile.Name.Value, Profile.Level.Value));
        Assert.NotEmpty(QuestsData.QuestsStateData);
    }

    [Fact]
    public void Without_a_network_the_start_up_passes_in_a_few_frames()
    {
        var way = ConnectionManager.Instance;
        var entered = false;
        // Subscribed before the connection starts, so a success within the first frames isn't
        // missed.
        way.OnConnectionSuccess += () => entered = true;
        way.Initialize("Offline", 0);
        way.StartConnecton();
        Assert.True(Loop.StepUntil(() => entered, frames: 10));
        Assert.Equal(State.IN_GAME, ServerEmulator.State);
    }

    [Fact]
    public void A_failure_is_answered_so_that_the_start_up_can_try_again()
    {
        // A directory stands where the account file belongs, so it can't be opened as a file and
        // the login fails inside the emulator.
        Directory.CreateDirectory(Folder + "/Save/Account.bin");
        Assert.Contains("FAIL_SERVER_ERROR", Assert.Single(Send(new CM_ACCOUNT_LOGIN(Uuid, 0, "", "", ""))));
        // One character short, 31 instead of 32, so the format is refused before the blocked file
        // matters.
        Assert.Contains("FAIL_WRONG_ACCOUNT_FORMAT", Assert.Single(Send(new CM_ACCOUNT_LOGIN(Uuid[1..], 0, "", "", ""))));

        SocketControllerGame.Get.ConnectToNewSocket(emulatorOffline: true);
        // On the new connection nobody has logged in, so entering the game gets no answer at all
        // and the socket stops being normal.
        Assert.Empty(Send(new CM_ENTER_GAME_START(1)));
        Assert.False(SocketControllerGame.Get.IsAllNormal);
    }

    [Fact]
    public void An_answer_too_long_for_a_frame_is_dropped_and_the_rest_arrives()
    {
        EnterGame();
        // 1100 quests make the list outgrow a frame. The short message queued after it must still
        // arrive, and the ping serves to step the loop and collect it.
        for (var id = 0; id < 1100; id++) Player.questStateList.addQuest(new(id, QuestStatusEnum.Visible, PersistentState.NEW, new(), Clock.Now));
        EmuPackets.SM_QUESTS_LIST(Player);
        EmuPackets.SM_ERROR_MESSAGE(default);
        Assert.Equal(["SM_ERROR_MESSAGE"], Names(new CM_PING()));
        Assert.Contains(Log, line => line.Contains("Error in OfflineEmulator.SendPacket!"));
    }
}
