namespace Haulvane.Content.Vehicles;

/// <summary>What one sees of a trailer, before anything is wired.</summary>
internal static class TrailerShapes
{
    public static Model Build(TrailerPlan plan, Grade grade)
    {
        var model = new Model(grade);
        new TrailerFrame(model, plan).Build();
        switch (plan.Load)
        {
            case Load.Curtain or Load.Reefer: new BoxBody(model, plan).Build(); break;
        }
        return model;
    }
}
