using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What one sees of a truck, before anything is wired.</summary>
internal static class TruckShapes
{
    public static Model Build(TruckPlan plan, Grade grade)
    {
        var model = new Model(grade);
        new Chassis(model, plan).Build();
        new EuropeanCab(model, plan).Build();
        return model;
    }
}
