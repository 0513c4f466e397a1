namespace Haulvane.Content;

/// <summary>The level ground of a world's yards and stations, as its plan sets them beside the streets.</summary>
internal static class Lots
{
    public static LevelGround Of(WorldPlan plan, Site site)
    {
        var size = WorldPlan.SizeOf(site.Kind);
        return new(plan.Middle(site), WorldPlan.Forward(plan.Heading(site)), size.X / 2, size.Y / 2, plan.PlaceOf(site.Place).Height);
    }
}
