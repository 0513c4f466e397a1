/*
 * Starts the music overlay without its picture and checks that it logs a single line naming
 * tf_disc and takes no header anchor.
 */
using Haulvane.Engine;
using Haulvane.Game.Tests.Net;
using Pellmark.Publisher;

namespace Haulvane.Game.Tests.Publisher;

public sealed class MusicTests : GameFixture
{
    [Fact]
    public void WithoutItsPictureThePlayerIsNotThereAndDisturbsNothing()
    {
        var packaged = Folders.Packaged;
        // The folder setting is shared, so the finally block restores it even when the overlay
        // throws.
        Folders.Packaged = Folders.Persistent;
        try
        {
            TruckTunefoldOverlay.ResetStatics();
            TruckTunefoldOverlay.Bootstrap();
            Loop.Step();
            Loop.Step();
        }
        finally { Folders.Packaged = packaged; }
        Assert.Contains("tf_disc", Assert.Single(Lines));
        Assert.False(TruckTunefoldOverlay.SetHeaderAnchor(null));
    }
}
