using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>What every world scene holds so that others drive on its roads.</summary>
internal static class TrafficScene
{
    public static SceneObject Make()
    {
        var traffic = new SceneObject("Traffic");
        var spawner = new SimpleSpawner { ParentObject = new SceneObject("Cars", traffic.Transform).Transform };
        traffic.Add(spawner);
        traffic.Add(new TrafficLodController { _spawner = spawner });
        traffic.Add<CrossroadsInstaller>();
        return traffic;
    }
}
