using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>Rain is heard as strongly as it falls, and only from afar in a tunnel.</summary>
public sealed class RainSound : WeathebleObjects
{
    private const string Bank = "Weather", Rain = "Rain";
    private const float InTunnel = 0.12f, FadeMilliseconds = 800;
    private bool isLoaded;

    public override void StartClear(float intencity, bool inTunnel) => Approach(0, intencity);
    public override void StartOvercast(float intencity, bool inTunnel) => Approach(0, intencity);
    public override void StartRainy(float intencity, bool inTunnel) => Approach(inTunnel ? InTunnel : 1, intencity);

    /// <summary>Not behind the opening titles, which lead into the garage.</summary>
    protected override void OnFrame() => Audio.SetParameter("rain", CanvasLoading.IsGameSeen ? Intencity : 0);

    protected override void OnEnable()
    {
        base.OnEnable();
        Audio.SetParameter("rain", Intencity);
        isLoaded = Audio.LoadBank(Bank) == 0;
        if (isLoaded) Audio.Post(Rain);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!isLoaded) return;
        isLoaded = false;
        Audio.Stop(Rain, null, FadeMilliseconds);
        Audio.UnloadBank(Bank);
    }
}
