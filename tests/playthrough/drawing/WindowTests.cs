using Haulvane.Engine;

namespace Haulvane.Playthrough.Drawing;

public sealed class WindowTests : WorldPicture
{
    [Fact]
    public void SizeAndFullScreenCountFromTheNextFrameOn()
    {
        if (!HasWindow) return;
        var first = (Screen.Width, Screen.Height);
        Screen.SetSize(1000, 600);
        Assert.Equal(first, (Screen.Width, Screen.Height));
        Settle();
        Assert.Equal((1000, 600), (Screen.Width, Screen.Height));
        Screen.SetSize(1000, 600, fullScreen: true);
        Settle();
        Assert.Equal((Screen.DisplayWidth, Screen.DisplayHeight, true), (Screen.Width, Screen.Height, Screen.IsFullScreen));
        Square(new(0, 0, 10), 4, new Rgba(1, 0, 0));
        Assert.Equal("red", Name(Draw()(0.5f, 0.5f)));
        Screen.SetSize(first.Width, first.Height);
        Settle();
        Assert.Equal((first.Width, first.Height, false), (Screen.Width, Screen.Height, Screen.IsFullScreen));
    }

    /// <summary>The window's system answers a little later.</summary>
    private static void Settle()
    {
        for (var i = 0; i < 5; i++) { Loop.Step(); Thread.Sleep(30); }
    }
}
