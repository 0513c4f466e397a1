using Haulvane.Content.Screens;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Quests;

public class LockTests : EmulatorFixture
{
    [Fact]
    public void A_trailer_of_the_third_level_is_bought_with_exactly_its_price_and_only_when_asked()
    {
        EnterGame();
        Player.setExperience(1_000_000);
        EmuServices.Experience.calculateLevelFromExp(Player);
        var panels = LockPanels.Make();
        new ScreenCanvas { Children = [panels] }.Build(null);
        var trailer = LockPanels.Wire(panels)._blockTrailer!;
        Assert.Equal(2500, trailer.SetCondition(new() { trailer_id = 2, trailer_level = 3 })!.price!.GetAmount());
        trailer.Show();
        Player.account.CurrencySoft = 2500;
        EmuPackets.SM_CHANGE_SOFT(2500);
        Send(new CM_PING());

        // The first level comes from elsewhere: nobody has pressed yet.
        Send(new CM_TRAILER_BUY(2, 1));
        for (var i = 0; i < 5; i++) Send(new CM_PING());
        Assert.Equal((1, 2000), (PlayerTrailerList.GetTrailer(2)!.Level.Value, Player.account.CurrencySoft));
        trailer.ClickBtnBuy();
        for (var i = 0; i < 5; i++) Send(new CM_PING());
        Assert.Equal((3, 0), (PlayerTrailerList.GetTrailer(2)!.Level.Value, Player.account.CurrencySoft));
    }
}
