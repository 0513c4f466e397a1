using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Admin;

/// <summary>Forgets the player with everything that is stored of him. The logs stay.</summary>
internal static class AccountReset
{
    private const string Logs = "Logs";

    public static void ResetComplite()
    {
        ServerEmulator.OnDisconnect();
        // Who is still there would be saved once more on the way out.
        (ServerEmulator.Player, ServerEmulator.Account) = (null, null);
        ConnectionManager.Instance.LoadStartScreen("ADMIN_PACKET_RESET");
        Preferences.DeleteAll();
        Secrets.DeleteAll();
        WorldInfo.Reset();
        QuestsData.Reset();
        PlayerResourceData.RestoreAll();
        QuestNavigation.Reset();
        DAOHelper.Finish();
        DeleteFolders(Folders.Persistent);
    }

    /// <summary>A setting may name any folder: there is more than the game's in these.</summary>
    internal static bool IsForeign(string folder) =>
        folder.Length == 0 || Path.GetFullPath(folder) is var full && (full == Path.GetPathRoot(full) || full == Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));

    /// <summary>Those that lie in the data folder itself; links stay, and what they lead to.</summary>
    internal static void DeleteFolders(string folder)
    {
        if (IsForeign(folder))
        {
            Log.Error($"Nothing is deleted in \"{folder}\".");
            return;
        }
        foreach (var inside in new DirectoryInfo(folder).GetDirectories())
        {
            if (inside.Name == Logs || inside.LinkTarget != null) continue;
            try { inside.Delete(recursive: true); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Error($"{inside.FullName} stays: {e.Message}"); }
        }
    }
}
