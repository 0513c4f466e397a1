/*
 * Checks what happens when the game is told to quit in the middle of a frame. A Witness component
 * quits from its own OnFrame and lists the callbacks it gets, so a single Loop.Step() runs the
 * whole ending. The persistent folder is held for the length of a test.
 */
namespace Haulvane.Engine.Tests;

public sealed class QuitTests : IDisposable
{
    private readonly PersistentFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void QuittingEndsTheFrameThenSavesAndDestroysInOrder()
    {
        var witness = new SceneObject("witness").Add<Witness>();
        Objects.Keep(witness.Object);
        Loop.Step();

        Assert.Equal(["frame", "late", "focus False", "quit", "destroy"], witness.Heard);
        Assert.True(Platform.HasEnded);
        Assert.Equal(3, Platform.ExitCode);
        Services.ResetAll();
        // ResetAll has come in between, so the value must have been saved to disk after OnDestroy
        // set it.
        Assert.Equal(1, Preferences.GetInt("saved in destroy"));
        Assert.False(Platform.IsQuitting);
    }

    [Fact]
    public void FocusLostBeforeIsNotReportedAgain()
    {
        // The focus is gone before the witness exists, so quitting has no change to report.
        Screen.IsFocused = false;
        var witness = new SceneObject("witness").Add<Witness>();
        Loop.Step();
        Assert.DoesNotContain("focus False", witness.Heard);
    }

    private sealed class Witness : Component
    {
        public readonly List<string> Heard = [];

        protected internal override void OnFrame()
        {
            Heard.Add("frame");
            Platform.Quit(3);
            // The second call must change nothing: the exit code stays 3.
            Platform.Quit(4);
        }

        protected internal override void OnLate() => Heard.Add("late");
        protected internal override void OnFocus(bool focused) => Heard.Add($"focus {focused}");
        protected internal override void OnQuit() => Heard.Add("quit");

        protected internal override void OnDestroy()
        {
            Heard.Add("destroy");
            Preferences.SetInt("saved in destroy", 1);
        }
    }
}
