using System.Numerics;
using Haulvane.Engine;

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
        string[] lines = ["Доставка груза: осталось 128 км, штраф 1 450", "Thưởng giao hàng đúng giờ: 2.500 km", "ट्रक की मरम्मत पूर्ण हुई", "ส่งสินค้าถึงที่หมายแล้ว", "配送完了:報酬を受け取りました 화물 배송 完成了", "ﺔﻨﺣﺎﺸﻟﺍ"];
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
}
