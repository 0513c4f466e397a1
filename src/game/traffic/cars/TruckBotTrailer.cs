using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Couples the trailer of a traffic lorry when the lorry starts.</summary>
public sealed class TruckBotTrailerConnect : Component
{
    public SceneObject? Trailer;

    protected override void OnStart()
    {
        if (Trailer == null) return;
        Trailer.GetInChildren<Joint>(true)!.Other = Get<Body>();
        Trailer.SetActive(true);
        if (Trailer.Get<TruckBotTrailerSelect>() is { } select) select._TrafficCarAI = Get<TrafficCarAI>();
    }
}

/// <summary>On the trailer: one of its bodies is shown, and whoever sees it sees its lorry.</summary>
public sealed class TruckBotTrailerSelect : Component
{
    private static readonly Dice dice = new(Environment.TickCount + 10);

    public TrafficCarAI? _TrafficCarAI;
    public SceneObject[] TrailersBodys = [];

    protected override void OnStart()
    {
        if (TrailersBodys.Length > 0) TrailersBodys[dice.Next(0, TrailersBodys.Length)].SetActive(true);
    }
}
