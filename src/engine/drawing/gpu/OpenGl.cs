using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>What the window library doesn't pass on of the graphics library.</summary>
internal static unsafe class OpenGl
{
    private static readonly nint library = NativeLibrary.TryLoad(FileName, out var found) ? found : 0;

    private static string FileName => OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <summary>0 where there is none.</summary>
    public static nint Find(string function) => library != 0 && NativeLibrary.TryGetExport(library, function, out var found) ? found : 0;

    /// <summary>For the framebuffer in use, which has only depth: by the letter of OpenGL 3.3 it counts as unfinished until it says so, and nothing is drawn.</summary>
    public static void DrawOnlyDepth()
    {
        foreach (var function in (ReadOnlySpan<string>)["glDrawBuffer", "glReadBuffer"])
            if (Find(function) is not 0 and var choose) ((delegate* unmanaged<uint, void>)choose)(0);
    }
}
