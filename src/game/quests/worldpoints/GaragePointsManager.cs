/*
 * Keeps one marker in the world for each garage, with a look that follows the player's claim to
 * it. CreateAllPoints adds missing markers and checks the known ones; it runs at the start and
 * after each change of conditions, while UpdateGarages checks a single garage. A marker is never
 * altered in place but destroyed and made again.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Quests;

public sealed class GarageWorldPoint : WorldPoint<GaragePointTemplate>
{
    /// <summary>What the player's claim was when its marker was made.</summary>
    [NotScene] public GarageType Type;
}

/// <summary>Garages of the player and those for sale; a bought one changes its look.</summary>
public sealed class GaragePointsManager : WorldPointsManager<GaragePointTemplate>
{
    private readonly List<GarageWorldPoint> _garagePoints = [];

    public void SetActive(bool active) => Object.SetActive(active);

    public GarageWorldPoint? getPointByID(int ID) => _garagePoints.Find(p => p.PointTemplate.id == ID);

    public void CreateAllPoints()
    {
        foreach (var row in GaragePointsTemplates.Instance.Templates)
            if (getPointByID(row.id) == null) addPoint(row); else updatePoint(row.id);
    }

    public void addPoint(GaragePointTemplate row)
    {
        // The claim picks the prefab and is then stored on the point, so that updatePoint can tell
        // later whether it has changed.
        var type = PlayerGarage.Type(row);
        if (Make(row, "Prefabs/WorldPoints/GaragePointsMarkers/" + (type == GarageType.Sold ? "Marker_Garage_Buy" : "Marker_Garage")) is not GarageWorldPoint point) return;
        point.Type = type;
        _garagePoints.Add(point);
    }

    public void updatePoint(int ID)
    {
        // An unknown garage or an unchanged claim ends here, which makes repeated calls from
        // CreateAllPoints cheap.
        if (getPointByID(ID) is not { } point || PlayerGarage.Type(point.PointTemplate) == point.Type) return;
        // The old point leaves the list before addPoint runs, or getPointByID would go on finding
        // it first.
        _garagePoints.Remove(point);
        // What is destroyed reports no exit.
        if (CurrentWorldPoint.Value == point) CurrentWorldPoint.Value = null;
        Objects.Destroy(point.Object);
        addPoint(point.PointTemplate);
    }

    protected override void OnStart()
    {
        CreateAllPoints();
        PlayerGarage.UpdateGarages.Subscribe(updatePoint).AddTo(this);
        ConditionChecker.ObserveConditionsUpdate();
        ConditionChecker.ConditionUpdate.Subscribe(_ => CreateAllPoints()).AddTo(this);
    }
}
