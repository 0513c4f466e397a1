using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>What the reload needs to know of a table.</summary>
public interface ITemplateHolder
{
    void Reload();
}

/// <summary>
/// The holder of one table. It lives for the whole process and reads its file at the first use; each load replaces all records.
/// Indexes of derived holders are field initialisers, since the first load runs before their constructors.
/// </summary>
public abstract class TemplateHolder<T> : ITemplateHolder
{
    protected readonly string deployFileName;

    protected TemplateHolder(string deployFileName)
    {
        this.deployFileName = deployFileName;
        Reload();
    }

    /// <summary>In file order.</summary>
    public T[] Templates { get; set; } = [];

    public void Reload()
    {
        Templates = TableFile.Read<T>(ModelManager.DeployPath, deployFileName);
        try { AfterReload(); }
        catch (Exception e) when (e is not TableException) { throw new TableException(deployFileName, e.Message, e); }
    }

    /// <summary>Tidies the table of a folder: reads it, and writes back what is worth keeping.</summary>
    public void ReSave(string path)
    {
        Templates = TableFile.Read<T>(path, deployFileName);
        AfterReSave();
        if (!FileIOManager.StringConvertToFile(JsonHelper.ToJson(Templates), $"{path}/{deployFileName}")) Log.Error($"Data table \"{deployFileName}\" can't be written to {path}.");
    }

    /// <summary>Runs after every load.</summary>
    protected virtual void AfterReload() { }

    /// <summary>Drops what is not to be written back.</summary>
    protected virtual void AfterReSave() { }
}

/// <summary>The one instance of a holder. A first load that fails is not remembered: the next use reads the file again.</summary>
public sealed class Table<T>(Func<T> make) where T : class
{
    private T? value;

    public T Get()
    {
        if (value != null) return value;
        value = make();
        TableReset.Add(() => value = null);
        return value;
    }
}

internal static class TableReset
{
    private static readonly List<Action> resets = [];

    static TableReset() => Services.OnReset(All);

    public static void Add(Action reset) => resets.Add(reset);

    /// <summary>All tables are read anew at their next use; for tests that change the deploy folder.</summary>
    public static void All()
    {
        foreach (var reset in resets.ToArray()) reset();
        resets.Clear();
    }
}

/// <summary>A table that is missing or damaged, by name.</summary>
public sealed class TableException(string name, string reason, Exception? inner = null)
    : Exception($"Data table \"{name}\" can't be read: {reason}", inner)
{
    public string Table => name;
}

internal static class TableFile
{
    public static T[] Read<T>(string folder, string name)
    {
        var text = FileIOManager.FileConvertToString(folder + "/" + name);
        if (text.Length == 0) throw new TableException(name, "the file is missing or empty");
        try { return JsonHelper.FromJson<T>(text); }
        catch (Exception e) when (e is System.Text.Json.JsonException or NotSupportedException) { throw new TableException(name, e.Message, e); }
    }
}
