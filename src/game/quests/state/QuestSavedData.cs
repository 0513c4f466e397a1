/*
 * Keeps the choices made for started quests in a list and mirrors that list in a file. Deserialize
 * replaces the list with what the file holds; SaveState and DeleteState change only the list, and
 * BinSerialize has to follow for a change to last. Quests are found by the id of their template.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Quests;

/// <summary>Remembers what random quests under way were started with: the server does not know it.</summary>
public static class QuestSavedData
{
    private static readonly List<QuestSavedDataTemplate> templates = [];

    /// <summary>
    /// The bytes last written successfully, against which BinSerialize compares; null until the
    /// first write after a load or reset.
    /// </summary>
    private static byte[]? written;

    /// <summary>
    /// The fields are static and outlive a session, so a reset has to empty them.
    /// </summary>
    static QuestSavedData() => Services.OnReset(static () => { templates.Clear(); written = null; });

    public static IReadOnlyList<QuestSavedDataTemplate> Templates => templates;

    private static string FilePath => Folders.Persistent + "/Quests/QuestStateData.bin";

    /// <summary>A damaged file counts as none: at worst a delivery gets another cargo and another end.</summary>
    public static void Deserialize()
    {
        templates.Clear();
        written = null;
        // A missing file simply leaves the list empty. One that can't be read is logged and kept
        // aside, so that the next save doesn't destroy it. Empty entries are dropped, as LoadState
        // reads the id of each.
        try { templates.AddRange((Records.Read<QuestSavedDataContainer>(Files.ReadWhole(FilePath)).Templates ?? []).OfType<QuestSavedDataTemplate>()); }
        catch (Exception e) when (Files.IsMissing(e)) { }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException) { Log.Error($"The choices of random quests are lost ({e.Message}); their file is kept as {Files.KeepAside(FilePath)}."); }
    }

    public static void BinSerialize()
    {
        var bytes = Records.Write(new QuestSavedDataContainer { Templates = [.. templates] });
        // Asked at every change of any quest.
        if (written.AsSpan().SequenceEqual(bytes)) return;
        // Remembered only after success: a failed write leaves the old bytes, so the next call
        // tries again.
        if (FileIOManager.BytesConvertToFile(bytes, FilePath)) written = bytes; else Log.Error("The choices of random quests can't be saved.");
    }

    public static QuestSavedDataTemplate? LoadState(int id) => templates.Find(t => t.Template == id);

    public static void SaveState(QuestState quest)
    {
        // Removing the old entry first keeps one per id; otherwise LoadState would go on finding
        // the older choice.
        DeleteState(quest.Template.id);
        templates.Add(new()
        {
            Template = quest.Template.id, FinishPoints = [.. quest.FinishPoints.Select(p => p.id)], TrailerTemplate = quest.TrailerTemplate?.id ?? 0,
            CargoTemplate = quest.CargoTemplate?.id ?? 0, TrailerSkinTemplate = quest.TrailerSkinTemplate?.id ?? 0,
        });
    }

    public static void DeleteState(int questStateId)
    {
        if (LoadState(questStateId) is { } known) templates.Remove(known);
    }

    public static void Delete()
    {
        if (File.Exists(FilePath)) File.Delete(FilePath);
    }

    [RecordName("Game.Quests.QuestSavedData+QuestSavedDataContainer")]
    internal sealed class QuestSavedDataContainer { public List<QuestSavedDataTemplate>? Templates; }

    /// <summary>One started quest, by the ids of what was chosen; 0 is none.</summary>
    [RecordName("Game.Quests.QuestSavedData+QuestSavedDataTemplate")]
    public sealed class QuestSavedDataTemplate
    {
        public int Template;
        public List<int> FinishPoints = [];
        public int TrailerTemplate, CargoTemplate, TrailerSkinTemplate;
    }
}
