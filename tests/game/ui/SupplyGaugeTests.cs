/*
 * Checks that a supply gauge spreads its value over ten cells from first to last and writes a
 * whole-number count beside them.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public sealed class SupplyGaugeTests : UITest
{
    /// <summary>
    /// 49.5 of 100 is 4.95 of ten cells: four full, the fifth at 0.95, while the count rounds to
    /// 50. A maximum of zero must give empty cells, not a NaN from the division.
    /// </summary>
    [Theory]
    [InlineData(49.5f, 100, "50/100", "1 1 1 1 0.95 0 0 0 0 0")]
    [InlineData(0, 100, "0/100", "0 0 0 0 0 0 0 0 0 0")]
    [InlineData(0, 0, "0/0", "0 0 0 0 0 0 0 0 0 0")]
    public void Cells_fill_one_after_the_other(float value, float most, string count, string cells)
    {
        var gauge = new UIInventoryResourceIndicatorOld
        {
            ResourceCountText = new SceneObject("Count").Add<UiLabel>(), Cells = [.. Enumerable.Range(0, 10).Select(_ => new UIFillableCell { Filler = new SceneObject("Fill").Add<UiImage>() })],
        };
        gauge.SetIndicatorFill(value, most);
        Assert.Equal((count, cells), (gauge.ResourceCountText.Text, string.Join(' ', gauge.Cells.Select(c => MathF.Round(c.Filler!.Fill, 3)))));
    }
}
