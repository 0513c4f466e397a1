using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>What must be there before the first scene. No table of texts is, so the words stand here.</summary>
public static class StartChecks
{
    private static bool IsRussian => Platform.SystemLanguage == "ru";

    /// <summary>The data folder for this process alone.</summary>
    /// <returns>A problem when there can't be such a folder. One that only can't be written to still shows what the player has; he is told that nothing is saved.</returns>
    public static (RunningGame? Game, bool IsTaken, string? Problem) Claim()
    {
        string folder;
        try { folder = Folders.Persistent; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return (null, false, (IsRussian
                ? "Игре нужна папка для сохранений, но её не удалось создать. Проверьте диск и права доступа."
                : "The game needs a folder for its saves, and it can't be made. Please check the disk and your rights.") + "\n" + e.Message);
        }
        var game = RunningGame.Claim(folder);
        if (game == null) TellTaken();
        return (game, game == null, null);
    }

    public static void TellTaken() =>
        Console.WriteLine(IsRussian ? "Игра уже запущена: её окно выходит вперёд." : "The game is running already: its window comes to the front.");

    /// <summary>Null when the content lies beside the program, and says what build this is: without that, an offline game would look for its server.</summary>
    public static string? WithoutContent()
    {
        if (Directory.Exists(Folders.Packaged)) return BuildSettings.Exists ? null : DamagedContent(BuildSettings.fileName);
        return (IsRussian
            ? "Нет папки с содержимым игры. Установите игру заново, а из исходников соберите её командой ./play."
            : "The game's content is missing. Please install the game again, or build it with ./play.") + "\n" + Folders.Packaged;
    }

    /// <param name="name">Of what is missing in it.</param>
    public static string DamagedContent(string name) => (IsRussian
        ? $"Содержимое игры повреждено: нет файла \"{name}\", или он испорчен. Установите игру заново."
        : $"The game's content is damaged: \"{name}\" is missing or broken. Please install the game again.") + "\n" + Folders.Packaged;
}
