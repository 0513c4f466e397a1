/*
 * Tries user interface pieces one at a time on a bare canvas: grouped pictures, the dark cover
 * with its lifted objects, the speech plate, fitted text and road pictures. The constructor makes
 * the canvas, and `Box` and `Image` hang simple pictures on it. Where a result depends on layout
 * or on updates of components, the test steps the loop before it reads positions, sizes or
 * colours.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.UI;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Quests;

/// <summary>Pieces that any screen may use and none does yet.</summary>
public class SidePanelTests : UITest
{
    private readonly SceneObject canvas;

    public SidePanelTests()
    {
        canvas = new("Canvas");
        canvas.Add<UiCanvas>();
    }

    private SceneObject Box(string name, float x, Transform? parent = null)
    {
        var box = new SceneObject(name, parent ?? canvas.Transform) { Layer = Layers.UI };
        box.Add(new UiRect { SizeDelta = new(40, 40), Anchored = new(x, 0) });
        box.Add(new UiImage());
        return box;
    }

    private OverlappingImage Image(float x)
    {
        var box = Box("Image", x);
        return (OverlappingImage)box.Add(new OverlappingImage { Graphic = [box.Get<UiImage>()!] });
    }

    [Fact]
    public void Pictures_that_cover_each_other_stand_side_by_side_until_they_part()
    {
        var pattern = new SceneObject("Group", canvas.Transform) { Layer = Layers.UI };
        pattern.Add(new UiRect());
        pattern.Add(new UiList { Down = false });
        pattern.Add(new UiFit { Width = FitKind.Preferred, Height = FitKind.Preferred });
        pattern.Add<OverlappingGroup>();
        // The pattern stays inactive, as it only serves as the model for the groups that appear.
        pattern.SetActive(false);
        var (a, b, c) = (Image(0), Image(20), Image(300));
        var groups = new OverlappingUI { Panel = canvas, GroupPrefab = pattern, Images = [a, b, c] };
        canvas.Add(groups);
        Run(0.1f);
        // Boxes 40 wide at 0 and 20 overlap, and the one at 300 stands free. The two grouped
        // pictures turn transparent while the group stands for them, and the third keeps its
        // colour.
        var group = Assert.Single(groups.Groups);
        Assert.Equal([a, b], group.Images);
        Assert.Equal((0f, 0f, 1f), (a.Graphic[0].Color.A, b.Graphic[0].Color.A, c.Graphic[0].Color.A));
        Assert.Equal((a.Transform.Position.X + b.Transform.Position.X) / 2, group.Transform.Position.X, 1f);

        c.Get<UiRect>()!.Anchored = new(30, 0);
        Run(0.1f);
        // At 30 the third box overlaps both others, so it has to join them in one group instead of
        // opening a second.
        Assert.Equal(3, Assert.Single(groups.Groups).Images.Count);

        (a.Get<UiRect>()!.Anchored, b.Get<UiRect>()!.Anchored, c.Get<UiRect>()!.Anchored) = (new(-400, 0), new(400, 0), new(0, 300));
        Run(0.2f);
        Assert.Empty(groups.Groups);
        // A group that dissolves must undo what it did to its pictures: their full colour returns
        // and they no longer count as stacked.
        Assert.All(new[] { a, b, c }, image => Assert.Equal((1f, false), (image.Graphic[0].Color.A, image.IsInStack)));
    }

    [Fact]
    public void What_is_lifted_above_the_dark_returns_to_its_place()
    {
        var (dark, layer) = (Box("Dark", 0), Box("Layer", 0));
        var row = Box("Row", 100);
        SceneObject first = Box("First", 0, row.Transform), lifted = Box("Lifted", 10, row.Transform), last = Box("Last", 20, row.Transform);
        var panel = new PanelFtueBlackout { _panel = dark, _imageBlack = dark.Get<UiImage>(), _parent = layer.Transform };
        canvas.Add(panel);
        Loop.Step();
        var place = lifted.Transform.Position;
        panel.ShowBlackout();
        panel.AddObject(lifted);
        // Adding it twice must not make the layer its remembered home, or `Hide` would leave it
        // there instead of between its neighbours.
        panel.AddObject(lifted);
        Assert.Equal((layer.Transform, 0.6f), (lifted.Transform.Parent, dark.Get<UiImage>()!.Color.A));
        Assert.Equal(0, Vector3.Distance(place, lifted.Transform.Position), 0.5f);
        panel.Hide();
        Assert.Equal([first.Transform, lifted.Transform, last.Transform], row.Transform.Children);
        Assert.False(dark.Active);

        var mark = PanelFtueSelected.CreateEmpty(lifted.Transform, Vector3.One);
        Assert.Same(mark, PanelFtueSelected.GetObject(lifted.Transform));
        PanelFtueSelected.ClearChild(lifted.Transform);
        // The mark is gone at once, without a step of the loop in between.
        Assert.Null(lifted.Child(PanelFtueSelected.NAME));
    }

    [Fact]
    public void The_plate_grows_upwards_for_a_long_speech()
    {
        SceneObject menu = Box("Menu", 0), plate = Box("Plate", 0, menu.Transform), speech = new("Speech", plate.Transform) { Layer = Layers.UI };
        plate.Get<UiRect>()!.SizeDelta = new(600, 144);
        speech.Add(new UiRect { SizeDelta = new(600, 68) });
        var label = (UiLabel)speech.Add(new UiLabel { FontSize = 20 });
        var window = new UIDialogsWindow { MenuObject = menu, TapToContinueImage = menu.Get<UiImage>(), TextPlaneTransform = plate.Get<UiRect>(), SpeechText = label };
        new SceneObject("Dialogs", canvas.Transform).Add(window);
        Loop.Step();
        window.Init();
        // Two lines fit the plate's 144, so four add two line heights at font size 20. The closing
        // case goes back to two lines, which shows that the plate also shrinks to its first height
        // and does not just grow.
        foreach (var (lines, height) in new[] { (1, 144f), (2, 144f), (4, 144f + 2 * 20 * label.LineHeight), (2, 144f) })
        {
            label.Text = string.Join('\n', Enumerable.Repeat("Mind the cheese.", lines));
            window.CheckTextPlaneHeight();
            Assert.Equal(height, plate.Get<UiRect>()!.SizeDelta.Y, 0.01f);
        }
    }

    [Fact]
    public void Every_line_of_a_dialog_is_written_as_large_as_its_usual_text_allows()
    {
        var speech = new SceneObject("Speech", canvas.Transform) { Layer = Layers.UI };
        speech.Add(new UiRect { SizeDelta = new(300, 60) });
        var label = (UiLabel)speech.Add(new UiLabel { Text = "Hello!", FontSize = 30, BestFitMin = 10 });
        Loop.Step();
        Assert.Equal(30, label.FittedSize);
        speech.Add(new UIDialogsTextSizeFitter { Text = label, TextForBestFit = "Take them this cheese, and leave some of it for them." });
        Loop.Step();
        Assert.Equal("Hello!", label.Text);
        // The long text, not the shown one, decides the size: it cannot fit 300 by 60 at size 30,
        // so even the short greeting shrinks, but not below the minimum of 10.
        Assert.InRange(label.FittedSize, 10, 29);
    }

    [Fact]
    public void Roads_have_their_pictures_only_from_the_large_map_to_the_road()
    {
        var (paint, picture) = (new Material("Unlit"), new RenderTexture(1, 1));
        // The window type is static, so it is set first to make the step to the map a real change.
        CurrentWindow.ActiveWindowType.Value = CurrentWindow.WindowType.ROAD;
        canvas.Add(new UIMapRoadController { RoadMaterials = [new() { Material = paint, Texture = picture }] });
        // The order of the cases matters: the map sets the picture, cancelling a mission leaves
        // it, the road removes it and the pause leaves it removed.
        foreach (var (type, expected) in new[] { (CurrentWindow.WindowType.MAP, picture), (CurrentWindow.WindowType.MISSION_CANCEL, picture), (CurrentWindow.WindowType.ROAD, null), (CurrentWindow.WindowType.PAUSE, null) })
        {
            CurrentWindow.ActiveWindowType.Value = type;
            Assert.Same(expected, paint.Texture("_MainTex"));
        }
    }
}
