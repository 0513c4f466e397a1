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
        Assert.True(licenses.add(1, bought));
        Assert.False(licenses.add(1, old));
        Assert.Equal(PersistentState.UPDATE_REQUIRED, bought.getDatabaseState().getState());
        Assert.Empty(licenses.getDeletedList());
    }
}
