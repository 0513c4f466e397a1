using System.Globalization;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

/// <summary>
/// Drives every way from zone to zone of a world in thought, and writes the lengths into the log as a table. The content build makes
/// with it what the quests pay for; the game itself never starts it.
/// </summary>
public sealed class ZonePathDistanceFinder : Component, IObserver<PathInfo>
{
    /// <summary>A distance of 1 in the result.</summary>
    public const float MetresInUnit = 100;

    public PatcheType Path;
    private readonly StringBuilder result = new();
    private Navigator? _navigator;
    private ZoneTemplate[] _templates = [];
    private ZoneTemplate? _zoneFrom, _zoneTo;
    private int _idFrom, _idTo, id;

    /// <summary>The whole table once it is complete.</summary>
    public string? Result { get; private set; }

    /// <summary>Why there will be none.</summary>
    public Exception? Failure { get; private set; }

    public void Initialize()
    {
        _navigator = new NavigatorBuilder(5, 5).AddFindPathThread().AddFindPathLengthThread().Build();
        _templates = ZoneTemplates.Instance.GetZones((int)Path);
        id = _idFrom = _idTo = 0;
        result.Clear().Append("id,from_zone,to_zone,patch_id,distance");
        Find();
    }

    /// <summary>The next pair, or the end.</summary>
    public void Find()
    {
        if (_idFrom == _idTo) _idTo++;
        if (_idFrom >= _templates.Length - 1 && _idTo >= _templates.Length - 1)
        {
            Log.Temp(Result = result.ToString());
            return;
        }
        (_zoneFrom, _zoneTo) = (_templates[_idFrom], _templates[_idTo]);
        _navigator!.StartCalculation(_zoneFrom.TruckPosition(), _zoneTo.TruckPosition(), this);
    }

    public void OnCompleted()
    {
        var distance = Math.Round((double)(_navigator!.PathInfo.PathLength / MetresInUnit), 2, MidpointRounding.ToEven);
        result.Append(CultureInfo.InvariantCulture, $"\n{++id},{_zoneFrom!.id},{_zoneTo!.id},{_zoneFrom.patch_id},{(float)distance}");
        if (++_idTo >= _templates.Length) (_idFrom, _idTo) = (_idFrom + 1, 0);
        Find();
    }

    public void OnNext(PathInfo value) { }

    public void OnError(Exception error)
    {
        Failure = error;
        Log.Error("OnError: " + error.Message);
    }
}
