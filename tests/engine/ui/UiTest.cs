using System.Numerics;

namespace Haulvane.Engine.Tests;

/// <summary>A canvas of 1280 x 720 with a unit for each pixel, and a hand for the pointer.</summary>
public abstract class UiTest
{
    protected UiTest()
    {
        Services.ResetAll();
        Screen.Pretend(1280, 720);
        Canvas = new SceneObject("Canvas").Add<UiCanvas>();
    }

    protected UiCanvas Canvas { get; }

    /// <summary>Places count from the upper left corner of the parent, downwards.</summary>
    protected UiRect Box(string name, float x, float y, float width, float height, Transform? parent = null, params Component[] parts)
    {
        var o = new SceneObject(name, parent ?? Canvas.Transform);
        var rect = (UiRect)o.Add(new UiRect().Hang(0, 1, x, -y, width, height));
        foreach (var part in parts) o.Add(part);
        return rect;
    }

    protected static void Move(float x, float yDown) { SyntheticInput.Move(new Vector2(x, Screen.Height - yDown)); Loop.Step(); }
    protected static void Press(float x, float yDown) { Move(x, yDown); SyntheticInput.ButtonDown(); Loop.Step(); }
    protected static void Release() { SyntheticInput.ButtonUp(); Loop.Step(); }
    protected static void Click(float x, float yDown) { Press(x, yDown); Release(); }

    protected static void Run(float seconds)
    {
        for (var i = 0; i < (int)MathF.Round(seconds * 20); i++) Loop.Step(0.05f);
    }
}
