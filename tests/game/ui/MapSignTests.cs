using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Map;

namespace Haulvane.Game.Tests.UI;

public class MapSignTests : UITest
{
    /// <summary>The first two part, and would come to lie on the third.</summary>
    [Fact]
    public void No_sign_of_the_map_slides_under_another()
    {
        var signs = new SceneObject("Signs").Add<UIMapMarkersManager>();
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
}
