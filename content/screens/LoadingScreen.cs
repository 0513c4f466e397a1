/*
 * Builds the loading screen's canvas and hands its pieces to CanvasLoading, which receives the
 * images, texts and groups it works on. Make first creates the images and texts as variables, then
 * places them in a tree of pieces, and builds the canvas. Only after that does it add the
 * components that refer to built objects, such as the turning wheel. StartItems offers the result
 * as Prefabs/CanvasLoading.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

// The worlds have places of their own.
using Place = Haulvane.Game.UI.Place;

/// <summary>A landscape in evening light, the name of the game, and a hazard-striped bar on its way.</summary>
internal static class LoadingScreen
{
    public static SceneObject Make()
    {
        // These pictures take no hits, so they do not catch the pointer. The back and black images
        // are made without this helper and do not switch hits off.
        UiImage Picture(Sprite sprite, ImageKind kind = ImageKind.Whole) => new() { Sprite = sprite, Kind = kind, TakesHits = false };
        var back = new UiImage { Sprite = Resources.Reference<Sprite>("UI/Loading/LoadingScreen_Garage") };
        var (logo, wheel) = (Picture(Skin.Shape("livery")), Picture(Skin.Icon("tyre")));
        // Keeps logo and wheel from being stretched to their boxes; the logo's, at 86 by 72, is
        // not square.
        logo.KeepAspect = wheel.KeepAspect = true;
        var track = Picture(Skin.Plate("well-10"));
        var fill = Picture(Skin.Plate("hatch"), ImageKind.Filled);
        // The bar is filled along its length, so progress can be shown through the fill while the
        // piece keeps the size of its track.
        fill.FillKind = FillKind.Length;
        var black = new UiImage { Color = Rgba.Black };
        var header = new Text { Name = "Header", Place = Place.OnScreen(100, 596, 900, 44, Edge.BottomLeft), Style = TypeStyle.Body.Sized(26) };
        var info = new Text { Name = "Info", Place = Place.OnScreen(832, 606, 400, 28, Edge.BottomRight), Color = Palette.Sand, Align = TextAlign.Right };
        // One group spans the name, the header and the info line, so CanvasLoading can treat all
        // three through a single reference.
        var texts = new UiGroup();
        var screen = new Piece
        {
            Name = "Screen",
            Children =
            [
                new Piece { Name = "Back", Parts = [back, new UiAspect { Ratio = 16f / 9, FillsParent = true }] },
                new Piece { Name = "Shade", Place = Place.AcrossBottom(0, 300), Parts = [new UiImage { Color = Palette.Ink.Fade(0), LowerColor = Palette.Ink.Fade(0.85f), TakesHits = false }] },
                new Piece { Name = "Logo", Place = Place.OnScreen(48, 40, 86, 72), Parts = [logo] },
                new Piece { Name = "Wheel", Place = Place.OnScreen(50, 600, 36, 36, Edge.BottomLeft), Children = [new Piece { Name = "Tyre", Parts = [wheel] }] },
                new Piece { Name = "Texts", Parts = [texts], Children = [new Text("HAULVANE") { Name = "Name", Place = Place.OnScreen(144, 34, 500, 84), Style = TypeStyle.Hero.Sized(76) }, header, info] },
                new Piece { Name = "Track", Place = Place.AcrossBottom(48, 20, 48, 48), Parts = [track], Children = [new Piece { Name = "Fill", Parts = [fill] }] },
            ],
        };
        // The black piece is a sibling of the screen and not its child, so it can be shown while
        // the screen is hidden. It starts hidden.
        var canvas = new ScreenCanvas
        {
            Name = "CanvasLoading", Order = 1000,
            Children = [screen, new Piece { Name = "Black", IsHidden = true, Parts = [black] }],
        };
        // Build has to come before the lines below: they read Object and Get from the pieces,
        // which need the built tree. The null stands for no parent, as this canvas is a root.
        canvas.Build(null);
        wheel.Color = Palette.Orange;
        // However long a step takes, something moves.
        wheel.Object.Add(new SimpleRotation { _direction = new(0, 0, -360), _speed = 1.6f, _transforms = [wheel.Transform], _unscaled = true });
        // The info label gets a component of its own, while the header is written through
        // CanvasLoading.
        info.Object.Add(new UIInfo { _text = info.Get<UiLabel>() });
        canvas.Object.Add(new CanvasLoading
        {
            _screen = screen.Object, _back = back, _logo = logo, _engine = wheel, _backFilled = track, _filledImage = fill, _black = black, _texts = texts, _textHeader = header.Get<UiLabel>(),
        });
        return canvas.Object;
    }
}
