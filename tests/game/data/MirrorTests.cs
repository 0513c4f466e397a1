/*
 * Feeds server messages to the static client-side mirrors (trucks, styling, balance, inventory,
 * quests) and checks what they then hold and announce. A test hands a hand-made message to a
 * mirror's PacketRecived, or sets the balance directly, then reads the mirror, a subscription or
 * the recorded events. The mirrors are static, so the constructor resets the services and reloads
 * the packed tables before each test; without that, one test's trucks or items would leak into the
 * next.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Tests.Data;

public class MirrorTests : IClassFixture<RealTables>
{
    public MirrorTests()
    {
        // xUnit builds a new instance for each test, so this reset runs before each one, whereas
        // the class fixture is built only once.
        Haulvane.Engine.Services.ResetAll();
        RealTables.Use(RealTables.Packed);
    }

    [Fact]
    public void Trucks_keep_their_record_and_show_installed_upgrades_only()
    {
        // The upgrade must carry at least one stat, or there would be nothing to compare below.
        var upgrade = TruckImprovementTemplates.Instance.Templates.First(t => t.truck_id == 1 && t.stats!.stat_list.Length > 0);
        var stat = (StatEnum)upgrade.stats!.stat_list[0].stat;
        // Truck 99 is named active but isn't in the list, so the mirror has to fall back to truck
        // 1, which is.
        PlayerTrucksList.PacketRecived(new SM_TRUCKS_LIST_DATA { ActiveTruckId = 99, TrucksList = { new TruckInfo { TemplateId = 1, Level = 1 } } });
        Assert.Equal(1, PlayerTrucksList.ActiveTruckId);
        var truck = PlayerTrucksList.GetActiveTruck()!;
        var plain = truck.GetStatContainer().GetStatValueUI(stat);
        SM_IMPROVEMENT_ADD_DATA Add(long time) => new() { Improvement = new() { ImprovementId = upgrade.id, InstallTime = time } };
        // An install time of long.MaxValue still lies ahead, so the upgrade is owned but adds
        // nothing yet; with time 1 it counts.
        PlayerTrucksList.PacketRecived(Add(long.MaxValue));
        Assert.Equal(plain, truck.GetStatContainer().GetStatValueUI(stat));
        PlayerTrucksList.PacketRecived(new SM_IMPROVEMENT_UPDATE_DATA { Improvement = new() { ImprovementId = upgrade.id, InstallTime = 1 } });
        Assert.NotEqual(plain, truck.GetStatContainer().GetStatValueUI(stat));

        var levels = new List<int>();
        // Subscribing delivers the current level at once, which is why 1 stands before 2 in the
        // list.
        using var watch = truck.Level.Subscribe(levels.Add);
        PlayerTrucksList.PacketRecived(new SM_TRUCK_UPDATE_DATA { TruckInfo = new() { TemplateId = 1, Level = 2 } });
        // The update must change the existing record in place, or subscribers would keep watching
        // a dead one.
        Assert.Same(truck, PlayerTrucksList.GetTruck(1));
        Assert.Equal([1, 2], levels);
        // Nothing is asserted after this: deleting an unknown improvement passes if it doesn't
        // throw.
        PlayerTrucksList.PacketRecived(new SM_IMPROVEMENT_DELETE_DATA { ImprovementId = 123456 });
    }

    [Fact]
    public void The_last_active_item_of_a_category_replaces_the_default()
    {
        var wheels = StylingTemplates.Instance.Templates.Where(t => t.truck_id == 1 && t.shop_category == StylingType.Wheels).ToArray();
        // All wheels arrive as active, so the order of the message decides and the last one wins.
        PlayerStyling.PacketRecived(new SM_STYLING_LIST_DATA { StylingInfo = { wheels.Select(w => new StylingInfo { StylingId = w.id, IsActive = true }) } });
        Assert.Equal(wheels[^1], Assert.Single(PlayerStyling.GetActiveTuckStyling(1), t => t.shop_category == StylingType.Wheels));
    }

    [Fact]
    public void Currencies_are_quiet_about_equal_messages_and_both_parts_of_a_price_count()
    {
        var heard = 0;
        Balance.SetSoft(100);
        Balance.SetHard(4);
        // Skip(1) drops the value delivered on subscribing, so only real changes are counted.
        using var watch = Balance.Soft.Skip(1).Subscribe(_ => heard++);
        Balance.SetSoft(100);
        Balance.SetSoft(101);
        Assert.Equal(1, heard);
        // Soft 100 is covered by 101, but hard 5 exceeds 4, and one missing part is enough to
        // refuse.
        Assert.False(Balance.CanBuy(new Price { price_soft = new() { amount = 100 }, price_hard = new() { amount = 5 } }));
        Assert.True(Balance.CanBuy(new Price { price_fuel = new() { amount = 5000 } }));
    }

    [Fact]
    public void Items_are_counted_and_each_message_is_told_once()
    {
        var heard = new List<string>();
        Events.instance.AddListener<InventoryItemAdded>(e => heard.Add("+" + e.ItemInfo.ItemAmount));
        Events.instance.AddListener<InventoryItemUpdated>(e => heard.Add("=" + e.ItemInfo.ItemAmount));
        Events.instance.AddListener<InventoryItemDeleted>(e => heard.Add("-" + e.ID));
        static ItemInfo Item(int id, int amount) => new() { ItemId = id, ItemAmount = amount };
        int Held() => PlayerInventory.GetItemsByResourceID(PlayerInventory.FuelID).Sum(i => i.Count);

        // Two items in one list give a single event, "=4", and item 999 doesn't count as fuel.
        PlayerInventory.PacketRecived(new SM_ITEMS_LIST_DATA { ItemInfo = { Item(1, 4), Item(999, 1) } });
        // The event carries the 2 of the message, while the amount held becomes 4 + 2 = 6. An
        // update replaces instead: 6 turns into 5.
        PlayerInventory.PacketRecived(new SM_ITEM_ADD_DATA { ItemInfo = Item(1, 2) });
        Assert.Equal(6, Held());
        PlayerInventory.PacketRecived(new SM_ITEM_UPDATE_DATA { ItemInfo = Item(1, 5) });
        PlayerInventory.PacketRecived(new SM_ITEM_UPDATE_DATA { ItemInfo = Item(999, 3) });
        Assert.Equal(5, Held());
        PlayerInventory.PacketRecived(new SM_ITEM_DELETE_DATA { ItemId = 1 });
        Assert.Equal(0, Held());
        Assert.Equal(["=4", "+2", "=5", "=3", "-1"], heard);
    }

    [Fact]
    public void Quest_records_stay_one_per_quest_and_tell_when_a_lock_opens()
    {
        QuestsData.Reset();
        TruckAnalytics.Instance.StartSession();
        QuestInfo Info(int id, QuestStatusEnum status) => new() { QuestId = id, QuestStatus = status };
        // Quest 7 comes twice and must leave one record.
        QuestsData.PacketRecived(new SM_QUESTS_LIST_DATA { QuestInfo = { Info(7, QuestStatusEnum.Invisible), Info(8, QuestStatusEnum.Visible), Info(7, QuestStatusEnum.Available) } });
        QuestsData.AddQuestInfo(Info(8, QuestStatusEnum.Available));
        Assert.Equal([7, 8], QuestsData.QuestsStateData.Select(q => q.QuestId));
        // Only quest 8, going from Visible to Available through AddQuestInfo, is reported; the
        // change of quest 7 inside the list is not.
        Assert.Equal("8", Assert.Single(AnalyticsRecorder.Events, e => e.Name == "QUEST_LOCK_PASSED").Values["quest_id"]);
        Assert.Equal(QuestStatusEnum.Invisible, QuestsData.GetStatus(99));
    }
}
