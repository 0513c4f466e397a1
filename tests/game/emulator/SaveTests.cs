/*
 * Checks that what a player owns survives restarts, crashes, damaged or refused files and changed
 * tables. The usual path is that PlayABit fills and saves a player, Everything records the packets
 * that describe him, the folders are tampered with, and Start and EnterGame load him again for a
 * comparison. Save is the current save, Save.last the one before it, and Save.next stands in the
 * way of a new save if it can't be used. Save waits for DAOHelper.Finish, so a test may touch the
 * disk once it returns. The kill test runs SaveForEver in other processes.
 */
using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using Former = global::Emulator;

namespace Haulvane.Game.Tests.Emulator;

using Truck = Haulvane.Game.Emulator.Truck;

public class SaveTests : EmulatorFixture
{
    /// <summary>
    /// The order counts: the test of the former serializer pairs these names with its object graphs
    /// by position.
    /// </summary>
    private static readonly string[] files =
    [
        "Account.bin", "AccountVars.bin", "Player.bin", "Inventory.bin", "Garages.bin", "Licenses.bin", "Styling.bin", "Trailers.bin", "Trucks.bin",
        "TrucksImprovements.bin", "Quests.bin", "DailyOnlineRewards.bin",
    ];

    private string SavePath(string file) => $"{Folder}/Save/{file}";

    /// <summary>All that the client is told of its player.</summary>
    private Dictionary<string, string> Everything()
    {
        var player = Player;
        foreach (var tell in new Action<Player>[]
        {
            EmuPackets.SM_PLAYER_INFO, EmuPackets.SM_EVENTS_LIST, EmuPackets.SM_GARAGE_LIST, EmuPackets.SM_ITEMS_LIST, EmuPackets.SM_LICENSE_LIST, EmuPackets.SM_STYLING_LIST,
            EmuPackets.SM_TRAILERS_LIST, EmuPackets.SM_TRUCKS_LIST, EmuPackets.SM_DAILY_GIFT, EmuPackets.SM_DAILY_ONLINE_REWARD, EmuPackets.SM_ONLINE_TIME, EmuPackets.SM_QUESTS_LIST,
        }) tell(player);
        EmuPackets.SM_CHANGE_SOFT(player.account.CurrencySoft);
        // The ping collects the packets told above. They are grouped by the text before the first
        // space, and the last of a name wins, so what was sent on entering the game doesn't count
        // where it was told again. A packet without a space would throw.
        return Send(new CM_PING()).GroupBy(a => a[..a.IndexOf(' ')]).ToDictionary(g => g.Key, g => g.Last());
    }

    /// <summary>
    /// Leaves something of the player's own in the saved files, so that a lost one shows. The money
    /// comes first because the purchases need it, and truck 10 is bought and made active before the
    /// improvement.
    /// </summary>
    private void PlayABit()
    {
        EnterGame();
        (Player.account.CurrencySoft, Player.account.CurrencyHard) = (50000, 50);
        foreach (var packet in new CM_Packet[]
        {
            new CM_TRUCK_BUY(10), new CM_TRUCK_CHANGE(10), new CM_IMPROVEMENT_BUY(111), new CM_TRAILER_BUY(2, 1), new CM_GARAGE_BUY(1), new CM_CHANGE_NAME("Вера"),
            new CM_STYLING_BUY(StylingTemplates.Instance.Templates.First(t => t.truck_id == 1).id), new CM_ITEM_USE(1), new CM_GET_DAILY_GIFT(), new CM_EVENT_CALL(1),
            new CM_WAYPOINT_CHANGE(101, [1001]), new CM_QUEST_START(1001),
        }) Send(packet);
        OnlineTimeService.changeOnlineTime(Player, 5, 77);
        // A negative number that doesn't fit into one byte; the former serializer must read the
        // same -258 from the file.
        Player.questStateList.getQuestState(1001)!.vars.setVar(2, -258);
        Save();
    }

    /// <summary>Until it lies on the disk.</summary>
    private static void Save()
    {
        PlayerService.save(Player);
        DAOHelper.Finish();
    }

    [Fact]
    public void After_a_restart_everything_is_as_it_was()
    {
        PlayABit();
        var before = Everything();
        // Exactly these files: one too many fails the test as well as one too few.
        Assert.Equal(files.Order(), Directory.GetFiles(Folder + "/Save", "*.bin").Select(Path.GetFileName).Order()!);
        var password = Player.account.Password;
        Assert.Matches("^[0-9A-F]{32}$", password);
        // The password must come back after the restart, yet it may not stand in any file as plain
        // text, nor in the log.
        Assert.DoesNotContain(files, f => File.ReadAllText(SavePath(f)).Contains(password));
        Assert.DoesNotContain(Log, line => line.Contains(password) || line.Contains(Uuid));

        Start();
        // The stored password is really compared: a wrong one is refused before the right one gets
        // the account.
        Assert.Contains("FAIL_WRONG_PASSWORD", Assert.Single(Send(new CM_ACCOUNT_LOGIN(Uuid, 5, "wrong", "", ""))));
        Assert.Contains("currencySoft", Assert.Single(Send(new CM_ACCOUNT_LOGIN(Uuid, 5, password, "", ""))));
        EnterGame();
        Assert.Equal(before, Everything());
        Assert.DoesNotContain(Log, line => line.Contains("damaged"));
    }

    [Fact]
    public void The_former_serializer_reads_every_file_and_writes_what_we_read()
    {
        PlayABit();
        var before = Everything();
        T Read<T>(string file) => FormerSaves.Read<T>(SavePath(file));
        var account = Read<Former.AccountDevice>("Account.bin");
        // The former serializer finds an empty password, since it is no longer stored in that
        // field, and a last login in UTC.
        Assert.Equal((Player.account.CurrencySoft, Uuid, "", Former.PersistentState.NEW, DateTimeKind.Utc), (account.CurrencySoft, account.Uuid, account.Password, account.DatabaseState!.state, account.LastLogin.Kind));
        var quests = Read<List<Former.DAO.PlayerQuestsDAO.SaveData>>("Quests.bin");
        var quest = quests.Find(q => q.questId == 1001)!;
        Assert.Equal((QuestStatusEnum.Started, -258, 8), (quest.status, quest.vars!.vars![2], quest.vars.vars.Length));

        // A former program wrote local time, and the password into the file.
        quests.ForEach(q => q.lastUpdate = q.lastUpdate.ToLocalTime());
        // A password found in the old field has to be taken over, as the assertion after the
        // restart shows.
        account.Password = "FORMER";
        // In the order of the names in files. Zip pairs by position and stops at the shorter list,
        // so a graph out of place would be written to the wrong file and a missing last one would
        // go unnoticed.
        object[] graphs =
        [
            account, Read<Former.AccountVars>("AccountVars.bin"), Read<Former.Player>("Player.bin"), Read<Former.Inventory>("Inventory.bin"),
            Read<List<Former.DAO.GaragesDAO.SaveData>>("Garages.bin"), Read<List<Former.DAO.LicensesDAO.SaveData>>("Licenses.bin"), Read<List<Former.DAO.StylingDAO.SaveData>>("Styling.bin"),
            Read<List<Former.DAO.TrailersDAO.SaveData>>("Trailers.bin"), Read<List<Former.DAO.TrucksDAO.SaveData>>("Trucks.bin"), Read<List<Former.DAO.TruckImprovementsDAO.SaveData>>("TrucksImprovements.bin"),
            quests, Read<List<Former.SaveData>>("DailyOnlineRewards.bin"),
        ];
        foreach (var (file, graph) in files.Zip(graphs)) FormerSaves.Write(SavePath(file), graph);
        // The sums describe the files as they were before this rewriting, so they must not be held
        // against the new ones.
        File.Delete(SavePath("sums"));
        Start();
        EnterGame();
        Assert.Equal(before, Everything());
        Assert.Equal("FORMER", Player.account.Password);
        Assert.DoesNotContain(Log, line => line.Contains("damaged"));
    }

    /// <summary>
    /// For each file, the packets that may differ once it is lost and no copy is left. Quests.bin
    /// names none because the test leaves the quest list out of its comparison.
    /// </summary>
    public static TheoryData<string, string[]> Parts => new()
    {
        { "Account.bin", ["SM_CHANGE_SOFT", "SM_DAILY_GIFT"] }, { "AccountVars.bin", ["SM_EVENTS_LIST", "SM_ONLINE_TIME", "SM_DAILY_ONLINE_REWARD"] },
        { "Player.bin", ["SM_PLAYER_INFO", "SM_TRUCKS_LIST"] }, { "Inventory.bin", ["SM_ITEMS_LIST"] }, { "Garages.bin", ["SM_GARAGE_LIST"] }, { "Licenses.bin", ["SM_LICENSE_LIST"] },
        { "Styling.bin", ["SM_STYLING_LIST"] }, { "Trailers.bin", ["SM_TRAILERS_LIST"] }, { "Trucks.bin", ["SM_TRUCKS_LIST"] }, { "TrucksImprovements.bin", ["SM_TRUCKS_LIST"] },
        { "Quests.bin", [] }, { "DailyOnlineRewards.bin", ["SM_DAILY_ONLINE_REWARD"] },
    };

    [Theory]
    [MemberData(nameof(Parts))]
    public void A_damaged_file_costs_its_own_part_at_most(string file, string[] lost)
    {
        PlayABit();
        Save();
        var before = Everything();
        var whole = File.ReadAllBytes(SavePath(file));
        // In turn: the file is gone, empty, cut in half, zeros, or a sound record of another type.
        // The last is left out for AccountVars.bin, where that record would be a valid file.
        byte[]?[] damages = [null, [], whole[..(whole.Length / 2)], new byte[500], Records.Write(new AccountVars())];
        // Kept outside the game's folder, so that each round starts from the same good files
        // whatever the round before did to them.
        var saves = Directory.CreateTempSubdirectory("haulvane-saves").FullName;
        Copy($"{Folder}/Save", saves);
        foreach (var damage in damages.Where(d => file != "AccountVars.bin" || d != damages[4]))
        {
            // The save before is used while there is one.
            foreach (var hasLast in new[] { true, false })
            {
                Directory.Delete($"{Folder}/Save", recursive: true);
                Copy(saves, $"{Folder}/Save");
                if (hasLast) Copy(saves, $"{Folder}/Save.last");
                else Directory.Delete($"{Folder}/Save.last", recursive: true);
                if (damage == null) File.Delete(SavePath(file)); else File.WriteAllBytes(SavePath(file), damage);
                Start();
                EnterGame();
                Assert.Equal(State.IN_GAME, ServerEmulator.State);
                // A file that is gone leaves nothing to keep, so this line is expected for the
                // other damages alone.
                if (damage != null) Assert.Contains(Log, line => line.Contains("The damaged file is kept as"));
                var after = Everything();
                var changed = after.Where(a => a.Value != before[a.Key]).Select(a => a.Key).Except(["SM_QUESTS_LIST"]);
                // With a copy nothing may change. Without one the changes must lie within the
                // named packets, but they need not occur: half a file may still give something.
                Assert.Empty(changed.Except(hasLast ? [] : lost));
                // Otherwise a line of this round would satisfy the next round's search for the
                // kept file.
                Log.Clear();
            }
        }
        Directory.Delete(saves, recursive: true);
        // Damaged files are kept beside the save folders, not in them, so replacing a save doesn't
        // take them away.
        Assert.NotEmpty(Directory.GetFiles(Folder, file + ".damaged-*"));
    }

    [Fact]
    public void One_flipped_bit_is_noticed_while_there_is_a_good_copy()
    {
        PlayABit();
        var money = Player.account.CurrencySoft;
        // From here Save holds the raised amount and Save.last the former one, so the amount
        // loaded tells which of them was used.
        Player.account.CurrencySoft++;
        Save();
        // The copy is good for more than one time.
        for (var round = 0; round < 3; round++)
        {
            if (round == 2) WriteFormerSums();
            // The first round looks for the raised amount, the later ones for the amount that came
            // from the copy and was saved again. If a save had let the damaged file become the
            // copy, a later round would fail.
            FlipBit("Account.bin", Player.account.CurrencySoft);
            Start();
            EnterGame();
            Assert.Equal(money, Player.account.CurrencySoft);
            Save();
        }
        Log.Clear();
        // Now the account is good and the list of sums is wrong. That alone must not condemn a
        // file, and the log was cleared because the rounds before did report damage.
        FlipBit("sums", 0x30);
        Start();
        EnterGame();
        Assert.DoesNotContain(Log, line => line.Contains("damaged"));

        // Without a copy it is better than a new player's, and he is told.
        Save();
        FlipBit("Account.bin", money);
        Directory.Delete($"{Folder}/Save.last", recursive: true);
        Start();
        // The label must be in place before loading finds the damage; the text is looked at after
        // a step of the loop.
        var notice = ShowNotices();
        EnterGame();
        Loop.Step();
        // The flipped amount itself is loaded: with no copy left, a file that can still be read is
        // worth more than a fresh start.
        Assert.Equal(money ^ 1, Player.account.CurrencySoft);
        Assert.Contains(Folder, notice.Text);
    }

    /// <summary>In the first place that holds this number. Nobody has written the file, so it keeps its time.</summary>
    private void FlipBit(string file, int number)
    {
        var (bytes, time) = (File.ReadAllBytes(SavePath(file)), File.GetLastWriteTimeUtc(SavePath(file)));
        // The number is sought as its low bytes first, without the zeros at the end. For example
        // 50000 is the bytes 50 C3 in hex; the flip makes them 51 C3, which is 50001. A number
        // that isn't in the file gives index -1 and throws. Zero would leave nothing to seek and
        // flip the first byte.
        bytes[bytes.AsSpan().IndexOf(BitConverter.GetBytes(number).AsSpan().TrimEnd((byte)0))] ^= 1;
        File.WriteAllBytes(SavePath(file), bytes);
        File.SetLastWriteTimeUtc(SavePath(file), time);
    }

    /// <summary>As former programs wrote them, without times.</summary>
    private void WriteFormerSums() => SaveSums.Write($"{Folder}/Save", files.ToDictionary(f => f, f => FileIOManager.CalculateMd5(File.ReadAllBytes(SavePath(f)))));

    /// <param name="hours">Since the save: a copy may carry its own time or that of the file.</param>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(1, false)]
    [InlineData(-1, true)]
    [InlineData(1, true)]
    public void What_the_player_puts_back_counts(int hours, bool hasFormerSums)
    {
        PlayABit();
        var money = Player.account.CurrencySoft;
        File.Copy(SavePath("Account.bin"), $"{Folder}/away");
        File.SetLastWriteTimeUtc($"{Folder}/away", DateTime.UtcNow.AddHours(hours));
        Player.account.CurrencySoft = 5;
        // Two saves, so that both Save and Save.last hold 5. The old amount can then come from
        // nowhere but the file put back.
        Save();
        Save();
        if (hasFormerSums) WriteFormerSums();
        // Moving keeps the write time set above. This sets the case apart from FlipBit: there the
        // contents change under an unchanged time and are rejected, here the time differs too and
        // the file is accepted.
        File.Move($"{Folder}/away", SavePath("Account.bin"), overwrite: true);
        Start();
        EnterGame();
        Assert.Equal(money, Player.account.CurrencySoft);
        Assert.DoesNotContain(Log, line => line.Contains("damaged"));
    }

    [Fact]
    public void What_the_system_refuses_to_read_comes_from_the_copy_and_is_named_where_that_is_refused_too()
    {
        // There nothing moves what is held.
        if (OperatingSystem.IsWindows()) return;
        PlayABit();
        // The second save gives Save.last the played state as well; the last comparison needs it,
        // since the trucks come from there.
        Save();
        var before = Everything();
        // While this stream is open, another attempt to open the file is refused. Disposing it
        // lets the file go again.
        FileStream Hold(string file) => new(file, FileMode.Open, FileAccess.Read, FileShare.None);
        using (Hold(SavePath("Trucks.bin")))
        {
            using (Hold($"{Folder}/Save.last/Trucks.bin"))
            {
                Start();
                Localization.instance.Init(ModelManager.DeployPath);
                // Sent by hand because entering has to fail here: no player may be loaded, or the
                // next save could write him over files that are merely held.
                Send(new CM_ACCOUNT_LOGIN(Uuid, 0, "", "", ""));
                Send(new CM_ENTER_GAME_START(1));
                Assert.Null(ServerEmulator.Player);
                // Both files are refused, but the one in Save is named, not its copy.
                Assert.Contains(SavePath("Trucks.bin"), Saving.Failure);
            }
            // The copy is free again while the file in Save is still held, so the trucks must come
            // from Save.last and the failure must be cleared.
            Start();
            EnterGame();
            Assert.Equal(before, Everything());
            Assert.Null(Saving.Failure);
        }
    }

    [Fact]
    public void Fifty_kills_leave_the_old_or_the_new_save()
    {
        const int kills = 50, atOnce = 10;
        // A fixed seed repeats the same pauses of 0 to 11 milliseconds; where in a save the kill
        // falls still depends on the machine.
        var random = new Random(7);
        for (var round = 0; round < kills / atOnce; round++)
        {
            var victims = Enumerable.Range(0, atOnce).Select(i => new Victim($"{Folder}/{round} {i}")).ToArray();
            try
            {
                // Each victim has a finished save before the first is killed, so an empty folder
                // can't be the excuse for a missing player.
                foreach (var victim in victims) victim.AwaitFirstSave();
                foreach (var victim in victims)
                {
                    Thread.Sleep(random.Next(12));
                    victim.Dispose();
                }
            }
            finally { foreach (var victim in victims) victim.Dispose(); }
            foreach (var victim in victims)
            {
                // Loaded straight through the storage classes from the victim's folder, without
                // starting the emulator for it.
                Folders.Persistent = victim.Folder;
                var account = InstanceManager<IAccountsDeviceDAO>.GetInstance().Load()!;
                var player = PlayerService.loadPlayer(account)!;
                // Five values from five files. They must be one and the same number: which save
                // survived doesn't matter, but a mixture of two would show as, say, 7 beside 8.
                int[] marks = [account.CurrencySoft, player.accountVars.getVarInteger(77, 0), player.inventory.getItem(1)!.getAmount(), player.experience, player.trucksStorage.get(1)!.integrity];
                Assert.True(marks[0] > 0);
                Assert.Single(marks.Distinct());
                Assert.DoesNotContain(Log, line => line.Contains("damaged"));
            }
        }
        Folders.Persistent = Folder;
    }

    /// <summary>Another process, which saves until it is killed.</summary>
    private sealed class Victim(string folder) : IDisposable
    {
        /// <summary>
        /// Runs this test assembly again with the arguments for SaveForEver. The output is
        /// redirected because its first line is the signal that AwaitFirstSave waits for.
        /// </summary>
        private readonly Process process = Process.Start(
            new ProcessStartInfo("dotnet", ["exec", typeof(SaveTests).Assembly.Location, "save-player", folder, RealTables.Packed]) { RedirectStandardOutput = true })!;

        public string Folder => folder;

        /// <summary>
        /// If the process ends early, ReadLine gives null and the assertion fails instead of
        /// waiting on.
        /// </summary>
        public void AwaitFirstSave() => Assert.Equal("saving", process.StandardOutput.ReadLine());

        /// <summary>
        /// Called in the loop and again in the finally block, so it must bear a process that has
        /// already ended. The wait makes sure that nothing is still written when the folder is
        /// read.
        /// </summary>
        public void Dispose()
        {
            process.Kill();
            process.WaitForExit();
        }
    }

    /// <summary>The victim: every save carries its number in several files.</summary>
    internal static void SaveForEver(string folder, string tables)
    {
        Folders.Persistent = folder;
        RealTables.Use(tables);
        PlatformLog.ToConsole = false;
        // Reading the property is what counts; the value isn't needed.
        _ = MainThread.singleton;
        ServerEmulator.State = State.IN_GAME;
        var account = AccountDevice.newAccount(Uuid, "", 0, 0, DateTime.UtcNow);
        var player = new Player(account, PersistentState.NEW);
        // Has no end but the kill. Counting from 1 lets the test tell a saved amount from an empty
        // 0.
        for (var number = 1; ; number++)
        {
            account.CurrencySoft = number;
            player.accountVars.setVarInteger(77, number);
            // This one is counted up rather than set, so it equals the number as long as the
            // player starts without item 1 and each round adds exactly one.
            player.inventory.increaseItemCount(1, 1);
            player.setExperience(number);
            // The number is stored as the truck's integrity, from where the test reads it back.
            player.trucksStorage = new(player, new() { [1] = new(player, TruckTemplates.Instance.GetTruck(1)!, PersistentState.NEW, 0, number, 0) });
            PlayerService.save(player);
            DAOHelper.Finish();
            // Said after Finish, so the first save is complete on disk when the test hears of it.
            if (number == 1) Console.WriteLine("saving");
            // Alone, as at each start.
            player.accountVars.setVarInteger(78, number);
            // Stores a single file between two full saves, so a kill may fall here too. Variable
            // 78 is not among the marks, and 77 keeps its number, so the marks still agree.
            InstanceManager<IAccountsVarsDAO>.GetInstance().Store(player);
        }
    }

    [Fact]
    public void Saving_and_entering_are_quick()
    {
        PlayABit();
        // Three hundred items, two hundred quests and twenty trucks make the save much larger than
        // PlayABit does, before the time is taken.
        for (var id = 0; id < 300; id++) Player.inventory.increaseItemCount(id, 3);
        for (var id = 0; id < 200; id++) Player.questStateList.addQuest(new(id, QuestStatusEnum.Visible, PersistentState.NEW, new(), Clock.Now));
        Player.trucksStorage = new(Player, new(Enumerable.Range(1, 20).Select(id => KeyValuePair.Create(id, Truck.New(Player, TruckTemplates.Instance.GetTruck(1)!)))));
        Assert.InRange(Yardstick.Of(Save), 0, 100);
        Assert.InRange(Yardstick.Of(() => EnterGame()), 0, 200);
    }

    [Fact]
    public void The_player_is_saved_whenever_he_may_not_come_back()
    {
        PlayerKeeper.Install();
        EnterGame();
        // Reads the name from the disk, so a change that is merely in memory doesn't pass for
        // saved.
        string Saved() => FormerSaves.Read<Former.Player>(SavePath("Player.bin")).name!;
        void Rename(string name) => Player.setName(name);

        Rename("Travel");
        // Changing the world has to start a save by itself; the test just waits until it is
        // written.
        WorldTravel.SetServerWorld(4);
        DAOHelper.Finish();
        Assert.Equal(("Travel", 4), (Saved(), Player.activePatchId));
        Rename("Minute");
        // 700 steps of 0.1 seconds are 70 seconds of the loop, enough to pass a full minute.
        for (var i = 0; i < 700; i++) Loop.Step(0.1f);
        DAOHelper.Finish();
        Assert.Equal("Minute", Saved());
        Rename("Reset");
        // After the disconnection even an explicit save must leave the file alone, so the name on
        // disk is still the one before.
        ServerEmulator.OnDisconnect();
        Save();
        Assert.Equal("Minute", Saved());
        // Put back by hand, since leaving the game would otherwise keep the last name from being
        // saved too.
        ServerEmulator.State = State.IN_GAME;
        Rename("Quit");
        Platform.Quit();
        Loop.Step();
        // No Finish comes before this read: quitting and one step must already have brought the
        // save to the disk.
        Assert.Equal("Quit", Saved());
    }

    /// <summary>Folders as crashes and cleaners leave them: w has the whole player, p all but his trucks, e nothing.</summary>
    [Theory]
    [InlineData("Save w", "Save.next p")]
    [InlineData("Save.last w")]
    [InlineData("Save.last w", "Save e")]
    [InlineData("Save.last w", "Save p")]
    [InlineData("Save.last w", "Save.next p")]
    [InlineData("Save.whole w", "Save p", "Save.last p")]
    [InlineData("Save.whole w", "Save.last p")]
    [InlineData("Save.whole w")]
    public void Whatever_folders_a_crash_leaves_the_player_is_there(params string[] folders)
    {
        PlayABit();
        var before = Everything();
        // Taken outside the game's folder because the next step deletes everything there that
        // begins with Save.
        var whole = Directory.CreateTempSubdirectory("haulvane-saves").FullName;
        Copy($"{Folder}/Save", whole);
        foreach (var folder in Directory.GetDirectories(Folder, "Save*")) Directory.Delete(folder, recursive: true);
        foreach (var folder in folders)
        {
            // The last two characters are a space and the letter: "Save.next p" gives the folder
            // Save.next and the kind p.
            var path = $"{Folder}/{folder[..^2]}";
            Directory.CreateDirectory(path);
            if (folder[^1] != 'e') Copy(whole, path);
            if (folder[^1] == 'p') File.Delete(path + "/Trucks.bin");
        }
        Directory.Delete(whole, recursive: true);

        // Also after the saves that follow.
        for (var round = 0; round < 3; round++)
        {
            Start();
            EnterGame();
            Assert.Equal(before, Everything());
            Save();
            // The first save must already leave a whole Save.last, also where the case began
            // without one or with one that lacked the trucks.
            Assert.Equal(files.Order(), Directory.GetFiles(Folder + "/Save.last", "*.bin").Select(Path.GetFileName).Order()!);
        }
        // Save.next and Save.whole are leftovers of an interrupted save and must have been cleared
        // away by now.
        Assert.Equal(["Save", "Save.last"], Directory.GetDirectories(Folder, "Save*").Select(Path.GetFileName).Order()!);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Where_save_and_copy_are_damaged_or_gone_the_player_begins_anew_and_is_told(bool areGone)
    {
        PlayABit();
        Save();
        // Takes the files of Save and Save.last alike, so no good copy is left. Cutting to 50
        // bytes throws for a shorter file, so each must have at least that many.
        foreach (var file in Directory.GetFiles(Folder, "*.bin", SearchOption.AllDirectories))
            if (areGone) File.Delete(file); else File.WriteAllBytes(file, File.ReadAllBytes(file)[..50]);
        Start();
        var notice = ShowNotices();
        EnterGame();
        Loop.Step();
        Assert.Contains(Folder, notice.Text);
        // Twelve files in two folders make 24 kept files; where they are gone there is nothing to
        // keep.
        Assert.Equal(areGone ? 0 : files.Length * 2, Directory.GetFiles(Folder, "*.damaged-*").Length);
        Assert.Equal((1, 400), (Player.trucksStorage.getList().Count, Player.account.CurrencySoft));
        Assert.Equal(ConfigGameserver.Instance.getDefaultInventoryItems().Count, Player.inventory.getItems().Count);
    }

    [Fact]
    public void Of_shut_folders_the_player_is_told_and_an_older_save_is_taken_where_one_is_open()
    {
        if (!AnotherUser.CanBe) return;
        PlayABit();
        var money = Player.account.CurrencySoft;
        // Save gets one more than Save.last, so the amount that Read returns shows which folder it
        // came from.
        Player.account.CurrencySoft++;
        Save();
        Start();
        var notice = ShowNotices();
        int? Read()
        {
            // The other user lasts until the method returns, so the load runs under his rights and
            // the changes of rights around it do not.
            using var _ = new AnotherUser();
            return DAOHelper.Load<AccountDevice>("Account.bin")?.CurrencySoft;
        }
        // The other user must get through the outer folder before the rights of the inner ones
        // matter at all.
        Allow(Folder, everything);
        Assert.Equal(money + 1, Read());
        Allow($"{Folder}/Save", UnixFileMode.None);
        Assert.Equal(money, Read());
        Assert.True(Loop.StepUntil(() => notice.Text.Contains(Folder)));

        // Save is already shut, so shutting Save.last leaves nothing to read. The outer folder
        // follows, and then it is named instead, being the first that bars the way. The load must
        // throw rather than return null, which would look like a player without a save.
        foreach (var shut in new[] { $"{Folder}/Save.last", Folder })
        {
            Allow(shut, UnixFileMode.None);
            Assert.Throws<UnauthorizedAccessException>(() => Read());
            Assert.Equal(Localization.Format("save.unreadable", shut == Folder ? Folder : $"{Folder}/Save"), Saving.Failure);
        }
        // The outer folder is opened first, so that the inner ones can be reached again.
        foreach (var folder in new[] { Folder, $"{Folder}/Save", $"{Folder}/Save.last" }) Allow(folder, everything);
    }

    [Fact]
    public void Another_users_save_keeps_nobody_from_saving()
    {
        if (!AnotherUser.CanBe) return;
        Directory.CreateDirectory($"{Folder}/Save.last");
        foreach (var file in files) File.WriteAllText($"{Folder}/Save.last/{file}", "theirs");
        Allow(Folder, everything);
        // The folder can be entered and read by everyone, but nothing in it can be deleted or
        // added without the write right.
        Allow($"{Folder}/Save.last", everything & ~(UnixFileMode.UserWrite | UnixFileMode.GroupWrite | UnixFileMode.OtherWrite));
        using (new AnotherUser())
        {
            var folders = new SaveFolders(Folder);
            folders.Write("AccountVars.bin", [1]);
            // Neither call may throw over the foreign copy, which must still have its full set of
            // files afterwards.
            folders.Replace(new() { ["Account.bin"] = [2] });
            Assert.Equal(files.Order(), Directory.GetFiles($"{Folder}/Save.last", "*.bin").Select(Path.GetFileName).Order()!);
        }
        foreach (var folder in Directory.GetDirectories(Folder)) Allow(folder, everything);
    }

    /// <summary>
    /// Nine bits: read, write and execute for the owner, the group and the others.
    /// </summary>
    private const UnixFileMode everything = (UnixFileMode)0b111_111_111;

    private static void Allow(string folder, UnixFileMode rights)
    {
        // Windows has no such rights and the call would throw there, so nothing is done.
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(folder, rights);
    }

    [Fact]
    public void What_no_table_knows_now_stays_the_players()
    {
        PlayABit();
        var before = Everything();
        Start();
        var (trucks, garages, trailers) = (TruckTemplates.Instance, GaragePointsTemplates.Instance, TrailerTemplates.Instance);
        // Takes out of the tables what PlayABit has bought: truck 10, garage 1, trailer 2, the
        // styling and the improvement.
        trucks.Templates = [.. trucks.Templates.Where(t => t.id != 10)];
        garages.Templates = [.. garages.Templates.Where(t => t.id != 1)];
        trailers.Templates = [.. trailers.Templates.Where(t => t.id != 2)];
        StylingTemplates.Instance.Templates = [];
        TruckImprovementTemplates.Instance.Templates = [];
        EnterGame();
        // Truck 10 can't be shown without its template, so the player falls back to truck 1.
        Assert.Equal((1, 1), (Player.activeTruckId, Player.trucksStorage.getList().Count));
        Send(new CM_TRUCK_CHANGE(10));
        // The save that matters: it is written while the tables don't know these things, and must
        // carry them along all the same.
        Save();
        Start();
        EnterGame();
        // The fallback to truck 1 was saved as the player's choice. It is undone here so that the
        // comparison concerns what he owns.
        Player.setActiveTruckId(10);
        Assert.Equal(before, Everything());
    }

    [Fact]
    public void The_player_hears_once_that_nothing_is_saved()
    {
        var notice = ShowNotices();
        EnterGame();
        // The lambda reads the variable itself, so the test can end the titles later by setting
        // it.
        var areTitlesShown = true;
        CanvasLoading.AreTitlesShown = () => areTitlesShown;
        // A second full disk is as bad as the first.
        for (var disk = 0; disk < 2; disk++)
        {
            // A save that succeeds clears the failure, and with it the next one is told again.
            Save();
            Assert.Null(Saving.Failure);
            // A plain file where a folder is needed makes the save fail, much as a full disk
            // would.
            File.WriteAllText($"{Folder}/Save.next", "in the way");
            foreach (var told in new[] { true, false })
            {
                notice.Text = "";
                Save();
                for (var i = 0; i < 60; i++) Loop.Step(0.1f);
                // While titles are shown the notice waits, here through 6 seconds of the loop; on
                // the second disk they are gone and it comes within that time. The second failing
                // save in a row stays silent.
                Assert.Equal(told && !areTitlesShown, notice.Text.Contains(Folder));
                areTitlesShown = false;
                for (var i = 0; i < 3; i++) Loop.Step();
                Assert.Equal(told, notice.Text.Contains(Folder));
                // The failure stays on record even when the player isn't told a second time.
                Assert.NotNull(Saving.Failure);
            }
            File.Delete($"{Folder}/Save.next");
        }
    }

    private static UiLabel ShowNotices()
    {
        // The texts are loaded first because a notice is built from them. The label returned is
        // the very one the shared message object writes to, so a test can read or empty it.
        Localization.instance.Init(ModelManager.DeployPath);
        var notice = new SceneObject("Notice").Add<UIInTheDevelopment>();
        UISystemMessage.instance._warning = notice;
        return notice._message = new SceneObject("Text").Add<UiLabel>();
    }

    /// <summary>
    /// Copies the files directly in the folder and overwrites those of the same name; other files
    /// in the target stay. The copies keep their write times, which the save's sums are compared
    /// with.
    /// </summary>
    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from)) File.Copy(file, $"{to}/{Path.GetFileName(file)}", overwrite: true);
    }
}
