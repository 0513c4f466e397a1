using System.Diagnostics;
using Raylib_cs;
using SkiaSharp;

namespace Haulvane.Engine;

/// <summary>A page of text in the window where there is no game to show it. It needs no content, and waits for a key or a click, or a minute.</summary>
public static class PlainPage
{
    private const int Margin = 80, MostSeconds = 60;

    public static void Show(string headline, string text)
    {
        PlatformLog.Error($"{headline} {text}");
        if (!Screen.IsOpen) return;
        Texture2D? page = null;
        var size = (0, 0);
        var began = Stopwatch.GetTimestamp();
        // After an ordinary end it is set already; the system's wish to stop sets it now.
        var wasQuitting = Platform.IsQuitting;
        Raylib.PollInputEvents();
        ForgetGame();
        do
        {
            // Put away it may have no size.
            var now = (Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));
            if (size != now)
            {
                size = now;
                if (page is { } old) Raylib.UnloadTexture(old);
                page = Load(Paint(headline, text, size.Item1, size.Item2));
            }
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            // A Mac's window may hold several pixels to each unit in which the library draws.
            Raylib.DrawTextureEx(page!.Value, default, 0, Raylib.GetScreenWidth() / (float)size.Item1, Color.White);
            WindowInput.Prepare();
            Raylib.EndDrawing();
            Thread.Sleep(15);
        }
        while (Platform.IsQuitting == wasQuitting && Stopwatch.GetElapsedTime(began).TotalSeconds < MostSeconds && !Raylib.WindowShouldClose() && Raylib.GetKeyPressed() == 0 && !IsClicked);
        Raylib.UnloadTexture(page.Value);
    }

    /// <summary>Of a tap on a touchpad only the end is seen.</summary>
    private static bool IsClicked => Raylib.IsMouseButtonPressed(MouseButton.Left) || Raylib.IsMouseButtonReleased(MouseButton.Left);

    /// <summary>As PNG.</summary>
    internal static byte[] Paint(string headline, string text, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xFF171A1D));
        // Large where there is room, as the game itself.
        var scale = Math.Max(1, Math.Min(width / 1280f, height / 720f));
        canvas.Scale(scale);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xFFF28A1E) };
        var y = height / scale * 0.3f;
        Write(headline, 40);
        paint.Color = new SKColor(0xFFF3EBDC);
        y += 20;
        Write(text, 24);
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();

        void Write(string words, float size)
        {
            using var font = new SKFont(SKTypeface.Default, size);
            foreach (var paragraph in words.Split('\n'))
                foreach (var line in Wrap(paragraph, font, width / scale - Margin * 2))
                {
                    y += size * 1.4f;
                    canvas.DrawText(line, Margin, y, SKTextAlign.Left, font, paint);
                }
        }
    }

    /// <summary>Breaks at spaces, and a path that is longer than a line anywhere.</summary>
    private static IEnumerable<string> Wrap(string text, SKFont font, float width)
    {
        while (text.Length > 0)
        {
            var fits = Math.Max(1, font.BreakText(text, Math.Max(width, 1)));
            if (fits < text.Length && text.LastIndexOf(' ', fits) is > 0 and var space) fits = space;
            yield return text[..fits].Trim();
            text = text[fits..].TrimStart();
        }
    }

    /// <summary>A game that has just ended leaves its own way of drawing behind, in which this page would stay black.</summary>
    private static void ForgetGame()
    {
        // The system may have given the window another size meanwhile.
        Target.Use(0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), false);
        Target.NoScissor();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.ActiveTextureSlot(0);
    }

    private static Texture2D Load(byte[] png)
    {
        var image = Raylib.LoadImageFromMemory(".png", png);
        var texture = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        return texture;
    }
}
