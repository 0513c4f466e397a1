using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Stands in for keyboard and mouse, with or without a window. Everything counts from the next frame on.</summary>
public static class SyntheticInput
{
    /// <summary>The real keyboard, mouse and focus are not heard, so that neither a hand nor another window disturbs a test.</summary>
    public static bool IsAlone { get; set; }

    public static void Down(Key key) => InputState.Report(new(InputKind.KeyDown, (int)key));
    public static void Up(Key key) => InputState.Report(new(InputKind.KeyUp, (int)key));

    /// <summary>In pixels from the bottom left.</summary>
    public static void Move(Vector2 pixel) => InputState.Report(new(InputKind.Move, Position: pixel));

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public static void ButtonDown(int button = 0) => InputState.Report(new(InputKind.ButtonDown, button));
    public static void ButtonUp(int button = 0) => InputState.Report(new(InputKind.ButtonUp, button));

    /// <summary>Notches forwards.</summary>
    public static void Wheel(float notches) => InputState.Report(new(InputKind.Wheel, Amount: notches));

    public static void Type(string text)
    {
        foreach (var rune in text.EnumerateRunes()) InputState.Report(new(InputKind.Type, rune.Value));
    }
}
