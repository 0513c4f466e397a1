using Haulvane.Engine;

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

    public override bool SetIntencity(float intencity)
    {
        if (!base.SetIntencity(intencity)) return false;
        Audio.SetParameter("rain", Intencity);
        return true;
    }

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
