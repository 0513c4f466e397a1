using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>
/// Pictures of trucks, trailers and parts for the interface. They are taken from the models in a window, so they lie here as files;
/// "dotnet run --project tests/playthrough -- pictures" takes them anew.
/// </summary>
internal static class VehiclePictureItems
{
    private static readonly string[] sources = ["pictures"];

    /// <summary>Folders of pictures, and where tables ask for them ("Weels" so).</summary>
    private static readonly (string Folder, string Place)[] folders =
    [
        ("trucks", "UI/TrucksIcons/"), ("trailers", "UI/TrailerIcons/"), ("wheels", "UI/Styling/Weels/"), ("bullbars", "UI/Styling/Bullbars/"), ("lightbars", "UI/Styling/LightBars/"),
        ("skins", "UI/Styling/Skins/"), ("sets", "UI/Styling/Sets/"),
    ];

    public static IEnumerable<ContentItem> All =>
    [
        .. from folder in folders
           from file in Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "pictures", "vehicles", folder.Folder)).Order(StringComparer.Ordinal)
           select Item(folder.Place + Path.GetFileNameWithoutExtension(file), name => Texture.FromPng(name, File.ReadAllBytes(file))),
        .. new[] { "UI/TrailerIcons/", "UI/Styling/Bullbars/", "UI/Styling/LightBars/", "UI/Styling/Vinyl/", "UI/Styling/Skins/" }.Select(place => Item(place + "None", name => Painted(name, 128, Nothing))),
        Item("UI/Styling/Colour/Icon_Colour_White", name => Painted(name, 128, Colour)),
        .. MakersSigns.All.Keys.Select(maker => Item("UI/TrucksLogo/" + maker, name => Painted(name, 256, MakersSigns.All[maker]))),
    ];

    private static ContentItem Item(string path, Func<string, Texture> make) => new(path, () => Sprite.From(make(path[(path.LastIndexOf('/') + 1)..])), sources);

    /// <summary>The painter's plane reaches from -1 to 1.</summary>
    private static Texture Painted(string name, int size, Action<SKCanvas> paint) => PaintedTexture.Make(name, size, size, canvas =>
    {
        canvas.Translate(size / 2f, size / 2f);
        canvas.Scale(size / 2f);
        paint(canvas);
    });

    private static void Nothing(SKCanvas canvas)
    {
        using var line = new SKPaint { Color = SKColor.Parse("#A8998A"), IsAntialias = true, IsStroke = true, StrokeWidth = 0.13f };
        canvas.DrawCircle(0, 0, 0.56f, line);
        canvas.DrawLine(-0.38f, 0.38f, 0.38f, -0.38f, line);
    }

    /// <summary>White, so that it can take every paint; a light on it makes it round.</summary>
    private static void Colour(SKCanvas canvas)
    {
        using var ball = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(-0.25f, -0.3f), 1.15f, [SKColors.White, SKColor.Parse("#F2F2F2"), SKColor.Parse("#A8A8A8")], [0, 0.45f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawCircle(0, 0, 0.8f, ball);
    }
}
