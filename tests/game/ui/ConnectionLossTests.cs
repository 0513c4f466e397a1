/*
 * Cuts the link to a logged-in client and watches the overlay, the world's clock and the login
 * flow. Disposing what LogIn returns is the cut; a second LogIn plays the server that is back,
 * while StopServers makes the attempts fail. The overlay is a shared instance, so the constructor
 * gives it a panel and a label of its own before initializing it.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

/// <summary>A server that cuts the link, and comes back or not.</summary>
public sealed class ConnectionLossTests : LoginFixture
{
    private readonly UIConnectionError overlay;
    private readonly UiLabel attempt;

    public ConnectionLossTests()
    {
        overlay = UIConnectionError.Instance;
        var panel = new SceneObject("Panel", overlay.Transform);
        panel.SetActive(false);
        attempt = new SceneObject("Attempt", panel.Transform).Add<UiLabel>();
        (overlay._panelNoConnection, overlay._textTry) = (panel, attempt);
        overlay.Initialize();
        Pause.AddListener();
        CurrentWindow.UpdateWindow();
    }

    private bool IsShown => overlay._panelNoConnection!.ActiveSelf;

    /// <summary>
    /// Each row pairs where the player was with the packet the client must send on its return and
    /// the answer that lets it in.
    /// </summary>
    [Theory]
    [InlineData(PlayerStatus.ROAD, CM_ENTER_ROAD.PacketID, SM_ENTER_ROAD.PacketID)]
    [InlineData(PlayerStatus.LOBBY, CM_ENTER_LOBBY.PacketID, SM_ENTER_LOBBY.PacketID)]
    public void A_cut_link_freezes_the_world_until_the_player_is_back(PlayerStatus status, short question, short answer)
    {
        var game = LogIn();
        WorldInfo.SetStatus(status);
        // The world must be running first, or the zero below would prove nothing about the cut.
        RunUntil(() => Time.Scale == 1);
        game.Dispose();
        RunUntil(() => IsShown);
        Assert.Equal((0, "loading.trying 1"), (Time.Scale, attempt.Text));
        // Another window must not set the world going below.
        Pause.PauseEnd();
        Assert.Equal(0, Time.Scale);

        // The new link alone is not enough: the world stands still until the question has come and
        // been answered.
        using var again = LogIn(start: false);
        Assert.Equal(question, again.Receive().Id);
        Assert.Equal(0, Time.Scale);
        again.Send(TestServer.Frame(answer));
        RunUntil(() => !IsShown);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void After_the_last_attempt_it_returns_to_the_start()
    {
        SceneLoader.instance.Initialize();
        LogIn().Dispose();
        StopServers();
        var shown = new List<string>();
        RunUntil(() =>
        {
            // Runs again and again while waiting, so a text is noted only when it differs from the
            // last one.
            if (attempt.Text.Length > 0 && (shown.Count == 0 || shown[^1] != attempt.Text)) shown.Add(attempt.Text);
            return !_flow.InGame;
        }, seconds: 300, frame: 0.1f);
        // Counts from 1 to the maximum in order, so a skipped or repeated attempt fails here.
        Assert.Equal(Enumerable.Range(1, UIConnectionError.MAX_RECONNECTION).Select(n => "loading.trying " + n), shown);
        Assert.False(_flow.InGame || IsShown);
        Assert.Equal(31, _outcomes.Count(o => o == "error"));
        Assert.Contains(Lines, line => line.Contains("CANT_RESTORE_CONNECTION"));
    }
}
