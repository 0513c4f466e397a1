/*
 * Shows text and canvases in four settings: a list on the screen, signs in the world, an immediate
 * overlay, and canvases tied to a surface or a camera. Scripts assembles its objects by hand from
 * components, while WorldCanvas describes them as Piece trees and lets Build create them. Overlay
 * is the one part here that works after the stage method has returned.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Playthrough.Stages;

/// <summary>The interface by itself.</summary>
public static class InterfaceStages
{
    [Stage("scripts", Ground = false)]
    private static void Scripts()
    {
        var canvas = new SceneObject("Canvas").Add<UiCanvas>();
        canvas.Object.Add<UiRect>();
        var back = new SceneObject("Back", canvas.Transform);
        back.Add(new UiRect().Stretch(24, 24, 24, 24));
        back.Add(new UiImage { Color = Rgba.Hex("#2B231E"), LowerColor = Rgba.Hex("#1B1613") });
        var list = new SceneObject("Lines", back.Transform);
        list.Add(new UiRect().Stretch(24, 24, 24, 24));
        list.Add(new UiList { StretchesWidth = true });
        // The samples cover Cyrillic, Vietnamese marks, Devanagari, Thai, and Japanese with Korean
        // and Chinese. The Arabic one is stored in shaped letter forms and already in
        // left-to-right display order, so typing it anew in reading order would make it a
        // different test.
        string[] lines = ["Доставка груза: осталось 128 км, штраф 1 450", "Thưởng giao hàng đúng giờ: 2.500 km", "ट्रक की मरम्मत पूर्ण हुई", "ส่งสินค้าถึงที่หมายแล้ว", "配送完了:報酬を受け取りました 화물 배송 完成了", "ﺔﻨﺣﺎﺸﻟﺍ"];
        // Three sizes times six lines give 18 rows, grouped by size.
        foreach (var size in new[] { 16f, 20, 36 })
            foreach (var text in lines)
            {
                var o = new SceneObject("Line", list.Transform);
                o.Add<UiRect>();
                o.Add(new UiLabel { Text = text, FontSize = size, Color = Rgba.Hex("#F3EADB") });
                o.Add(new UiFit { Height = FitKind.Preferred });
            }
    }

    /// <summary>Letters in the world near and far, and the layer over everything.</summary>
    [Stage("world-text", At = "0,1.5,6", From = "0,4,14")]
    private static void WorldText()
    {
        for (var i = 0; i < 6; i++)
        {
            // Depth grows with the square of i, 0, 2, 8, 18, 32 and 50, so one view holds letters
            // both near and far. The sideways and upward steps keep the signs from hiding one
            // another.
            var text = new SceneObject("Sign " + i) { Transform = { Position = new Vector3(i * 1.4f - 4, 1 + i * 0.5f, i * i * 2) } }.Add<TextRenderer>();
            (text.Text, text.Size, text.Color) = ("ALDERBROOK 12 km\nกรุงเทพ 北京 " + i, 0.6f, Rgba.Hex("#15100D"));
        }
        new SceneObject("Overlay").Add<Overlay>();
    }

    private sealed class Overlay : Component
    {
        protected override void OnFrame()
        {
            ImmediateLayer.Rectangle(20, 20, 300, 60, Rgba.Black.Fade(0.6f));
            ImmediateLayer.Text(20, 20, 300, 60, "Drawn anew in every frame", 20, Rgba.White);
        }
    }

    /// <summary>A canvas on a surface in the world, and one bound to a camera that draws into a part of the picture.</summary>
    [Stage("world-canvas", At = "0,1.5,0", From = "25,8,7")]
    private static void WorldCanvas()
    {
        // The board is laid out in 300 by 180 units; the scale of 0.01 below turns that into 3 by
        // 1.8 in the world, and the x of -1.5 is half that width.
        var board = new Piece
        {
            Name = "Board", Place = Place.At(0, 0, 300, 180), Plate = "glass",
            Children =
            [
                new Text("Next fuel <color=#E99107>12 km</color>") { Place = Place.Across(20, 40, 16, 16), Style = TypeStyle.Heading },
                new Button("ROUTE") { Kind = ButtonKind.Go, Place = Place.AcrossBottom(20, 56, 16, 16), Icon = "route" },
            ],
            Parts = [new UiCanvas { Kind = CanvasKind.World }],
        }.Build(null).Transform;
        (board.LocalScale, board.Position) = (new Vector3(0.01f), new Vector3(-1.5f, 2.4f, 0));
        // Stands at z = 8 and is turned by 180 degrees, so it looks back at the board's side of
        // the scene.
        var mirror = new SceneObject("Mirror") { Transform = { Position = new Vector3(0, 2, 8), Rotation = Turn.FromEuler(0, 180, 0) } }.Add<Camera>();
        (mirror.Depth, mirror.Part) = (1, new Vector4(0.7f, 0.7f, 0.28f, 0.28f));
        var canvas = new UiCanvas { Kind = CanvasKind.Camera, Camera = mirror };
        new Piece
        {
            Name = "Mirror text", Parts = [canvas],
            Children = [new Text("Outlined") { Place = Place.At(20, 20, 1000, 200), Style = TypeStyle.Hero.Sized(120), Outline = Palette.Ink }],
        }.Build(null);
    }
}
