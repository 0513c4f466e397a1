using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>The system's clipboard; without a window one of the game's own.</summary>
public static class Clipboard
{
    private static string own = "";

    /// <summary>Empty when nothing lies there, or a picture.</summary>
    public static string Text
    {
        get => Screen.IsOpen ? Raylib.GetClipboardText_() ?? "" : own;
        set { if (Screen.IsOpen) Raylib.SetClipboardText(value); else own = value; }
    }
}
