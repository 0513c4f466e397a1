/*
 * Base for interface tests: it resets services, texts and folders, pretends a 1280 by 720 window,
 * and offers helpers that build pieces and drive the loop with synthetic input.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

/// <summary>A fresh process with a window of the reference size.</summary>
public abstract class UITest : IDisposable
{
    protected UITest()
    {
        Services.ResetAll();
        Localization.Reset();
        Folders.Reset();
        Screen.Pretend(1280, 720);
        Input.Enabled = true;
    }

    public void Dispose()
    {
        Services.ResetAll();
        GC.SuppressFinalize(this);
    }

    protected static SceneObject Show(params Piece[] pieces) => new ScreenCanvas { Children = pieces }.Build(null);

    protected static void Run(float seconds)
    {
        // The small tolerance keeps rounding from adding a frame: 0.1 seconds gives exactly six
        // steps.
        for (var t = 0f; t < seconds - 0.001f; t += 1f / 60) Loop.Step(1f / 60);
    }

    /// <summary>Counted from the upper left corner of the reference screen.</summary>
    protected static void Press(float x, float yDown)
    {
        // Input counts from the bottom, hence the flip. The move gets its own step, so the pointer
        // is over its target before the button goes down.
        SyntheticInput.Move(new Vector2(x, 720 - yDown));
        Loop.Step();
        SyntheticInput.ButtonDown();
        Loop.Step();
    }

    protected static void Release()
    {
        SyntheticInput.ButtonUp();
        Loop.Step();
    }
}
