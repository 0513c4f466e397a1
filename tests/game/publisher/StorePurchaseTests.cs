/*
 * Follows purchases from the store's question to the gold in the balance, with a simulated store
 * and the emulated server. Buying puts the store's answer callback into a queue; Answer takes the
 * oldest one and steps the loop, so that the payout packet can reach the server. Open connects,
 * enters the game and starts the store, and Restart resets the services before doing it all again.
 * The tests compare the gold before and after such restarts, because a payment must be neither
 * lost nor paid out twice.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Publisher;
using Haulvane.Game.Tests.Emulator;

namespace Haulvane.Game.Tests.Publisher;

public sealed class StorePurchaseTests : EmulatorFixture
{
    private readonly Queue<Action<bool>> questions = [];
    private readonly List<string> paidOut = [];

    /// <summary>
    /// Field initializers run before the base constructor, so this is the folder as it was before
    /// the fixture set anything up.
    /// </summary>
    private readonly string packaged = Folders.Packaged;

    public StorePurchaseTests()
    {
        Directory.CreateDirectory(Folder + "/packaged/Resources/Store");
        // Has to be written before Open, which points the game at this folder and starts the
        // store. A product that isn't listed, such as "nothing", has an empty price text.
        File.WriteAllText(Folder + "/packaged/Resources/Store/prices.json", """{ "hard_20": 1.99, "hard_60": 4.99, "hard_150": 9.99 }""");
        Open();
    }

    public override void Dispose()
    {
        Folders.Packaged = packaged;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void GoodsComeOnceForEachPaidPurchase()
    {
        var gold = Balance.Hard.Value;
        Assert.Matches(@"^\d+\.\d\d? USD$", MyIAP.instance.GetLocalizedPriceString("hard_20"));
        Assert.Equal("", MyIAP.instance.GetLocalizedPriceString("nothing"));

        Ask("hard_20", 1);
        // A refusal runs no payout callback: the gold stays as it was, and hard_20 is missing from
        // paidOut below.
        Answer(false);
        Assert.Equal(gold, Balance.Hard.Value);

        // The first answer comes after the second question.
        Ask("hard_60", 2);
        Ask("hard_150", 3);
        // Settles hard_60, the older of the two questions, for 60 gold. The second answer adds
        // 150, which makes 210.
        Answer(true);
        Assert.Equal(gold + 60, Balance.Hard.Value);
        Answer(true);
        Assert.Equal(gold + 210, Balance.Hard.Value);
        Assert.Equal(["hard_60", "hard_150"], paidOut);
        Assert.Equal(["hard_60", "hard_150"], MyIAP.instance.GetPurchasedProduct());
    }

    [Fact]
    public void WhatWasPaidForBeforeACrashComesAtTheNextStart()
    {
        var gold = Balance.Hard.Value;
        Ask("hard_20", 1);
        Ask("hard_20", 1);
        // The program ends between the payments and the game's answer.
        Store.Service.Begin(new Deaf(), [new("hard_20", ProductKind.Consumable, new Dictionary<string, string>())]);
        // The listener that now hears the store returns false for each payment, so both stay
        // unsettled. The restart has to bring 2 × 20 gold.
        Loop.Step();
        Answer(true);
        Answer(true);

        Restart();
        Assert.Equal(gold + 40, Balance.Hard.Value);

        // By now both payments are settled, so another start must add nothing to the 40.
        Restart();
        Assert.Equal(gold + 40, Balance.Hard.Value);
    }

    /// <summary>The player is saved, and the game ends before anybody has noted that the payment is settled.</summary>
    [Fact]
    public void ACrashBetweenTheGoodsAndTheirReceiptGivesNothingTwice()
    {
        var gold = Balance.Hard.Value;
        var preferences = "";
        // The preferences are copied at the moment of payment, before the goods are asked for.
        // Writing this copy back later takes away whatever was noted after it.
        MyIAP.instance.Buy("hard_20").OnBuy(() =>
        {
            preferences = File.ReadAllText(Folder + "/preferences.json");
            SocketControllerGame.Get.Send(new CM_BANK_BUY(1, 1));
        });
        questions.Dequeue()(true);
        // The old preferences return while the saved player stays, so the payment looks open again
        // although its gold is there. The result must be 20, not 40.
        Restart(() => File.WriteAllText(Folder + "/preferences.json", preferences));
        Assert.Equal(gold + 20, Balance.Hard.Value);
    }

    [Fact]
    public void GoodsThatTheDiskRefusedComeAtTheNextStart()
    {
        var gold = Balance.Hard.Value;
        // A file where the next save wants a folder, once the last one has none there.
        DAOHelper.Finish();
        File.WriteAllText(Folder + "/Save.next", "");
        Ask("hard_20", 1);
        Answer(true);
        Assert.Equal(gold + 20, Balance.Hard.Value);
        // Back at the start screen the store reports it again, and the disk is no better.
        MyIAP.instance.Init();
        // Gives the store time to report the unsettled payment again within the same session,
        // where its gold has already been added.
        for (var i = 0; i < 4; i++) Loop.Step();
        Assert.Equal(gold + 20, Balance.Hard.Value);

        // The obstacle goes away between the reset and the new start. The gold must be there once
        // after this start, and the one after it must not add to it.
        Restart(() => File.Delete(Folder + "/Save.next"));
        Assert.Equal(gold + 20, Balance.Hard.Value);
        Restart();
        Assert.Equal(gold + 20, Balance.Hard.Value);
    }

    /// <summary>Numbers are transactions of one product that the store reports.</summary>
    [Theory]
    [InlineData("ask 1 1", 1)]
    [InlineData("ask 1 restart 1", 1)]
    [InlineData("ask restart 1 1 restart 1", 1)]
    [InlineData("ask lost 1 connected 1 1", 1)]
    [InlineData("ask 1 ask 1 2", 2)]
    [InlineData("ask ask 1 2 restart 2 1", 2)]
    [InlineData("1 2 1 restart 3", 3)]
    public void HoweverOftenAPaymentIsReportedItsGoodsComeOnce(string steps, int times)
    {
        var gold = Balance.Hard.Value;
        Report(steps.Split(' '));
        // Each different transaction number is worth 20 gold once. In "ask 1 ask 1 2" number 1
        // comes twice and number 2 once, which makes 40.
        Assert.Equal(gold + (20 * times), Balance.Hard.Value);
        Restart();
        Assert.Equal(gold + (20 * times), Balance.Hard.Value);
    }

    /// <summary>
    /// A step "ask" only presses buy and leaves the question unanswered. A number goes straight to
    /// ProcessPurchase as a paid transaction, so payments can arrive without a press, repeatedly or
    /// while the connection is down.
    /// </summary>
    private void Report(string[] steps)
    {
        foreach (var step in steps)
        {
            switch (step)
            {
                case "ask": Ask("hard_20", 1); break;
                case "restart": Restart(); break;
                case "lost": SocketControllerGame.Get.ClearSocket("test", true); break;
                case "connected": SocketControllerGame.Get.ConnectToNewSocket(emulatorOffline: true); break;
                default: MyIAP.instance.ProcessPurchase(new(step, new("hard_20", ProductKind.Consumable, 1.99m, "USD"))); break;
            }
            Loop.Step();
            Loop.Step();
        }
    }

    /// <summary>
    /// The real folder comes back first, because Open needs the tables again. The crash action runs
    /// after the services are reset and before the start, so the new session finds the files as
    /// that action left them.
    /// </summary>
    private void Restart(Action? crash = null)
    {
        Folders.Packaged = packaged;
        Services.ResetAll();
        crash?.Invoke();
        Start();
        Open();
    }

    private void Open()
    {
        SocketControllerGame.Get.ConnectToNewSocket(emulatorOffline: true);
        Loop.Step();
        EnterGame();
        // Tables are read where they are first asked for.
        Assert.NotEmpty(BankTemplates.Instance.Templates);
        // This class puts nothing but the prices into the folder, so the switch has to wait until
        // the bank tables are loaded.
        Folders.Packaged = Folder + "/packaged";
        Store.Service = new SimulatedStore { Ask = (_, answer) => questions.Enqueue(answer) };
        MyIAP.instance.Init();
        for (var i = 0; i < 4; i++) Loop.Step();
    }

    /// <summary>
    /// The callback asks the server for the goods once the store reports the payment. Product and
    /// item must belong together, as hard_20 with 1 and hard_60 with 2.
    /// </summary>
    private void Ask(string product, int item) => MyIAP.instance.Buy(product).OnBuy(() =>
    {
        paidOut.Add(product);
        SocketControllerGame.Get.Send(new CM_BANK_BUY(1, item));
    });

    /// <summary>
    /// Throws if no question is waiting. A question left over from earlier would be answered first.
    /// </summary>
    private void Answer(bool agreed)
    {
        questions.Dequeue()(agreed);
        Loop.Step();
        Loop.Step();
    }

    private sealed class Deaf : IStoreListener
    {
        public void OnInitialized(IStoreController controller) { }
        public void OnInitializeFailed(StoreFailure reason, string message) { }
        public bool ProcessPurchase(StorePurchase purchase) => false;
        public void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason) { }
        public void OnDeferred(StoreProduct product) { }
    }
}
