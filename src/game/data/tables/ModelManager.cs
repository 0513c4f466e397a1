using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Where the data tables lie, and which version of them is in use.</summary>
public static class ModelManager
{
    static ModelManager() => Services.OnReset(static () => DeployVersion = "");

    /// <summary>Offline the tables come with the program, online from the deploy server.</summary>
    public static string DeployPath => (BuildSettings.Get.EmulatorOffline ? Folders.Packaged : Folders.Persistent) + "/deploys";

    public static string DeployVersion { get; set; } = "";
}
