/*
 * Feeds soft currency packets into SocketControllerGame and checks when a screen built on
 * BaseGameSocketController hears them. Adapter notes the balance at the moment its handler runs,
 * and adapters are destroyed between the packets to see who still listens.
 */
using Google.Protobuf;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.UI;

public class ScreenPatternTests : UITest
{
    private sealed class Adapter : BaseGameSocketController
    {
        /// <summary>
        /// Static, hence shared by both adapters, and cleared before the test begins.
        /// </summary>
        public static readonly List<int> Heard = [];

        public override void AddStartListener() => _controllerGame!.PacketHandler.CHANGE_SOFT += PacketRecived;
        public override void RemoveStartListener() => _controllerGame!.PacketHandler.CHANGE_SOFT -= PacketRecived;
        public override void AddListener() { }
        public override void RemoveListener() { }

        /// <summary>
        /// Reads the balance instead of the packet: 50 can only be noted here if the balance was
        /// updated first.
        /// </summary>
        private void PacketRecived(SM_CHANGE_SOFT_DATA data) => Heard.Add(Balance.Soft.Value);
    }

    [Fact]
    public void A_screen_hears_the_server_after_the_mirror_and_leaves_nothing_behind()
    {
        Adapter.Heard.Clear();
        _ = MainThread.singleton;
        // The idle one is never initialised, and destroying it must not cost the other its
        // listener.
        var (screen, idle) = (new SceneObject("Screen").Add<Adapter>(), new SceneObject("Idle").Add<Adapter>());
        screen.Init();
        void Receive(int amount)
        {
            // The packet number and a zero byte go before the protobuf body.
            SocketControllerGame.Get.OnEmuMessageRecived([(byte)SM_CHANGE_SOFT.PacketID, 0, .. new SM_CHANGE_SOFT_DATA { SoftRest = amount }.ToByteArray()]);
            Loop.Step();
            Loop.Step();
        }
        Receive(50);
        Objects.DestroyNow(idle.Object);
        Receive(60);
        Objects.DestroyNow(screen.Object);
        Receive(70);
        Assert.Equal([50, 60], Adapter.Heard);
        Assert.Equal(70, Balance.Soft.Value);
    }
}
