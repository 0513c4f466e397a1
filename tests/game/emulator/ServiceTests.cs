/*
 * Tests two foundations of the emulator's services: how InstanceManager hands out instances, and
 * how a storage records changes for the class that writes them to rows. LicenseStorage stands for
 * the storages; it marks its items with a PersistentState and keeps removed ones in a list. Rows
 * receives the resulting calls and notes them instead of writing.
 */
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>What all services of the emulator stand on.</summary>
public class ServiceTests : EmulatorFixture
{
    public ServiceTests() => EnterGame();

    [Fact]
    public void A_service_is_found_by_its_interface_or_its_class()
    {
        Assert.Same(InstanceManager<ICurrencyService>.GetInstance(), InstanceManager<ICurrencyService>.GetInstance());
        Assert.Same(InstanceManager<CurrencyService>.GetInstance(), InstanceManager<CurrencyService>.GetInstance());
        // The type asked for is the key, so state kept in the interface's instance isn't seen
        // through the class.
        Assert.NotSame(InstanceManager<ICurrencyService>.GetInstance(), InstanceManager<CurrencyService>.GetInstance());
        Assert.Contains(nameof(IEmulator), Assert.Throws<InvalidOperationException>(InstanceManager<IEmulator>.GetInstance).Message);
    }

    [Fact]
    public void What_is_removed_and_bought_again_counts_as_changed()
    {
        var licenses = new LicenseStorage(Player, new() { [1] = new(LicenseTemplates.Instance.GetLicense(1)!, PersistentState.UPDATED) });
        var old = licenses.remove(1)!;
        Assert.Equal(PersistentState.DELETED, old.getDatabaseState().getState());
        Assert.Same(old, Assert.Single(licenses.getDeletedList()));
        Assert.Null(licenses.remove(1));
        var bought = new License(LicenseTemplates.Instance.GetLicense(1)!, PersistentState.NEW);
        // The removed license had been stored, so its replacement becomes an update instead of an
        // insert, and nothing is left to delete.
        Assert.True(licenses.add(1, bought));
        Assert.False(licenses.add(1, old));
        Assert.Equal(PersistentState.UPDATE_REQUIRED, bought.getDatabaseState().getState());
        Assert.Empty(licenses.getDeletedList());
    }

    [Fact]
    public void A_store_of_single_rows_hears_of_changes_once()
    {
        License Of(int id, PersistentState state) => new(LicenseTemplates.Instance.GetLicense(id)!, state);
        // One license for each case: 1 is removed, 2 is unchanged and writes nothing, 3 needs an
        // update, and 4 is added as new.
        var licenses = new LicenseStorage(Player, new() { [1] = Of(1, PersistentState.UPDATED), [2] = Of(2, PersistentState.UPDATED), [3] = Of(3, PersistentState.UPDATE_REQUIRED) });
        licenses.add(4, Of(4, PersistentState.NEW));
        licenses.remove(1);
        var rows = new Rows();
        rows.store(licenses);
        Assert.Equal(["update 3", "insert 4", "delete 1"], rows.Written);
        // The first store must have settled the states and the deleted list, or the three rows
        // would be written twice.
        rows.store(licenses);
        Assert.Equal(3, rows.Written.Count);
    }

    private sealed class Rows : PlayerDatabaseStorageDAO<License>
    {
        public readonly List<string> Written = [];
        protected override void insert(Player owner, License item) => Written.Add("insert " + item.getId());
        protected override void update(Player owner, License item) => Written.Add("update " + item.getId());
        protected override void delete(Player owner, License item) => Written.Add("delete " + item.getId());
    }
}
