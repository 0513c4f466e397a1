/*
 * Puts markers by hand into the lists of a UIMapMarkersManager, calls UpdateMarkersDistance once
 * and judges the anchored places that result. One test compares the signs with each other, the
 * other compares their boxes with the box of a town's name.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public class MapSignTests : UITest
{
    /// <summary>The first two part, and would come to lie on the third.</summary>
    [Fact]
    public void No_sign_of_the_map_slides_under_another()
    {
        var signs = new SceneObject("Signs").Add<UIMapMarkersManager>();
        // 0 and 20 are the close pair, and 85 is the one they could be pushed onto. 300 is 215
        // away from its nearest neighbour and therefore must keep its exact place.
        foreach (var x in new[] { 0, 20, 85, 300 })
        {
            var sign = new SceneObject("Sign").Add<UIWorldPointMarker>();
            sign.Object.Add<UiRect>().Anchored = new(x, 0);
            signs.WorldPointMarkers.Add(sign);
        }
        signs.UpdateMarkersDistance();
        var places = signs.WorldPointMarkers.ConvertAll(s => s.RectTransform.Anchored);
        Assert.Equal(new Vector2(300, 0), places[3]);
        for (var i = 0; i < places.Count; i++)
            for (var j = i + 1; j < places.Count; j++) Assert.True(Vector2.Distance(places[i], places[j]) > signs.OverlapDistance - 1, $"{places[i]} {places[j]}");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(6)]
    public void The_name_of_a_town_is_read_however_many_signs_stand_there(int count)
    {
        var (signs, size) = (new SceneObject("Signs").Add<UIMapMarkersManager>(), new Vector2(44, 52));
        for (var i = 0; i < count; i++)
        {
            // No place is set, so the signs and the town all start from the same point.
            var sign = new SceneObject("Sign").Add<UIWorldPointMarker>();
            sign.Object.Add(new UiRect { SizeDelta = size });
            signs.WorldPointMarkers.Add(sign);
        }
        var town = new SceneObject("Town").Add<UiRect>().Object;
        var name = new UINodeMarker { CanvasGroup = town.Add<UiGroup>(), Text = town.Add<UiLabel>() };
        name.Text.Text = "Brunnfeld";
        town.Add(name);
        signs.NodeMarkers.Add(name);
        signs.UpdateMarkersDistance();
        Assert.DoesNotContain(signs.WorldPointMarkers, s => BoxOf(s, size).Overlaps(BoxOf(name, name.TextSize)));

        // Centred on the anchor in X and standing on it in Y: a sign of 44 by 52 at (0, 0) covers
        // -22 to 22 and 0 to 52.
        static Box2 BoxOf(UIMapMarker marker, Vector2 size) => new(marker.RectTransform.Anchored.X - size.X / 2, marker.RectTransform.Anchored.Y, size.X, size.Y);
    }
}
