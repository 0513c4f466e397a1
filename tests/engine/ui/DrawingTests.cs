/*
 * Checks the meshes made for the interface: that an unchanged one is not built again, and that
 * colours, clips, fills and the immediate layer come out right. The first test looks at the mesh
 * itself through Update; the others read single pixels from PaintedPicture. Box places from the
 * top left, while At counts its y from the bottom, so in a height of 720 the y of 618 is row 101.
 */
namespace Haulvane.Engine.Tests;

public class UiDrawingTests : UiTest
{
    [Fact]
    public void Rest_costs_neither_work_nor_garbage()
    {
        for (var i = 0; i < 200; i++) Box("cell", i % 20 * 60, i / 20 * 60, 50, 50, null, new UiImage { Color = Rgba.Hex("#453930") }, new UiLabel { Text = "x" });
        for (var i = 0; i < 100; i++)
        {
            var list = Box("row", 0, 0, 100, 30, null, new UiList { Down = false }, new UiFit { Width = FitKind.Preferred });
            Box("text", 0, 0, 0, 0, list.Transform, new UiLabel { Text = "Fuel " + i }, new UiFit { Width = FitKind.Preferred });
        }
        var mesh = Update();
        // The layout settles first; from then on neither the version may rise nor memory be used.
        for (var i = 0; i < 50; i++) Update();
        var version = mesh.Version;
        Assert.Equal(0, Yardstick.Garbage(() => { for (var i = 0; i < 20; i++) Update(); }));
        Assert.Equal(version, mesh.Version);
        Assert.Single(mesh.Parts);
    }

    [Fact]
    public void Colours_grades_groups_and_clips_are_seen()
    {
        var window = Box("window", 100, 100, 100, 100, null, new UiClip(), new UiGroup { Opacity = 0.5f });
        Box("tile", 50, 0, 100, 100, window.Transform, new UiImage { Color = new Rgba(2, 0, 0), LowerColor = Rgba.Black });
        var picture = PaintedPicture.Take();
        // Near the top the red of almost 2 is cut to 1, and half opacity over black leaves 0.5. At
        // 530, nine tenths down, about 0.2 is left and halved. The x of 140 lies beside the tile,
        // 210 beyond the clip.
        Assert.Equal(0.5f, picture.At(160, 618).R, 1);
        Assert.InRange(picture.At(160, 530).R, 0.05f, 0.2f);
        Assert.Equal(0, picture.At(140, 618).R);
        Assert.Equal(0, picture.At(210, 618).R);
    }

    [Theory]
    [InlineData(FillKind.Across, 0.25f, 120, 560, true)]
    [InlineData(FillKind.Across, 0.25f, 180, 560, false)]
    [InlineData(FillKind.Up, 0.25f, 150, 530, true)]
    [InlineData(FillKind.Up, 0.25f, 150, 600, false)]
    [InlineData(FillKind.Round, 0.75f, 170, 600, true)]
    [InlineData(FillKind.Round, 0.75f, 110, 550, true)]
    [InlineData(FillKind.Round, 0.75f, 110, 600, false)]
    public void Fills_cover_their_share(FillKind kind, float fill, int x, int y, bool covered)
    {
        // The gauge spans 100 to 200 across and 520 to 620 up. A quarter thus ends at 125 across
        // or 545 up, and Round at 0.75 leaves out the upper left quarter.
        Box("gauge", 100, 100, 100, 100, null, new UiImage { Kind = ImageKind.Filled, FillKind = kind, Fill = fill });
        Assert.Equal(covered ? 1 : 0, PaintedPicture.Take().At(x, y).R, 2);
    }

    [Fact]
    public void The_immediate_layer_shows_what_was_drawn_in_this_frame_above_all_else()
    {
        Box("veil", 0, 0, 1280, 720, null, new UiImage { Color = Rgba.Black });
        Loop.Step();
        ImmediateLayer.Rectangle(10, 10, 20, 20, new Rgba(1, 0, 0));
        ImmediateLayer.Text(40, 10, 100, 20, "now", 16, Rgba.White);
        Assert.Equal(1, PaintedPicture.Take().At(20, 700).R, 3);
        // Nothing is drawn anew in these frames, so the black veil must show again.
        Loop.Step();
        Loop.Step();
        Assert.Equal(0, PaintedPicture.Take().At(20, 700).R);
    }

    private UiCanvasMesh Update()
    {
        // The same order as in PaintedPicture.Take: the mesh is made from rectangles already laid
        // out. The loop is not stepped, so nothing else is measured.
        UiCanvas.Sort();
        UiLayout.Now();
        return UiSystem.Prepare(Canvas)!;
    }
}
