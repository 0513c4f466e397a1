/*
 * Keeps whole numbers, floats and texts in one table in memory and stores them as JSON in the
 * persistent folder. The methods that read or change a value go through Values, which loads the
 * file at the first call and again after the folder was set anew. Changes stay in memory, marked
 * by a flag, until Save writes them. The lock "gate" guards the fields, and "writing" lets one
 * Save run at a time; Save takes "writing" first and "gate" within it, and that order must stay.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Haulvane.Engine;

/// <summary>The preferences in memory, and their file.</summary>
internal static class PreferenceStore
{
    /// <summary>
    /// Table has fields only, so without IncludeFields nothing would be stored. The named literals
    /// let NaN and the infinities through, which would otherwise make Save throw.
    /// </summary>
    private static readonly JsonSerializerOptions format = new()
    {
        WriteIndented = true,
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>
    /// A thread that holds "gate" may take it again, as Forget does when Values calls it.
    /// </summary>
    private static readonly Lock gate = new(), writing = new();
    private static readonly Dictionary<string, object> values = [];
    private static string? folder;
    private static bool changed;

    /// <summary>There may be a file in the shut folder. It is read once that opens.</summary>
    private static bool isShut;

    static PreferenceStore() => Services.OnReset(Forget);

    private static string FilePath => Path.Combine(folder!, "preferences.json");

    public static T Get<T>(string key, T fallback) where T : notnull
    {
        // A value of another type counts as missing: after Set("a", 3), asking for a float gives
        // the fallback.
        lock (gate) return Values().TryGetValue(key, out var v) && v is T found ? found : fallback;
    }

    public static void Set<T>(string key, T value) where T : notnull
    {
        lock (gate)
        {
            // An equal value of the same type leaves the flag alone, so Save has nothing to write.
            // A float 1 over an integer 1 is a change.
            if (Values().TryGetValue(key, out var old) && old is T same && EqualityComparer<T>.Default.Equals(same, value)) return;
            values[key] = value;
            changed = true;
        }
    }

    public static bool Has(string key) { lock (gate) return Values().ContainsKey(key); }

    public static void Delete(string key) { lock (gate) changed |= Values().Remove(key); }

    public static void DeleteAll()
    {
        lock (gate)
        {
            changed |= Values().Count > 0;
            values.Clear();
        }
    }

    /// <summary>Whoever reads a value meanwhile does not wait for the disk.</summary>
    public static void Save()
    {
        lock (writing)
        {
            var table = new Table();
            string path;
            lock (gate)
            {
                if (!changed) return;
                // Must come before the copy: a file that has become readable since would otherwise
                // be overwritten unread.
                ReadIfOpened();
                foreach (var (key, value) in values)
                {
                    // Only these three types have a table; a value of any other would fail at the
                    // last cast.
                    if (value is int i) table.Integers[key] = i;
                    else if (value is float f) table.Numbers[key] = f;
                    else table.Texts[key] = (string)value;
                }
                (path, changed) = (FilePath, false);
            }
            try
            {
                Files.WriteWhole(path, JsonSerializer.SerializeToUtf8Bytes(table, format));
                // The file now holds our own values. Were the flag left set, the next access would
                // read them back over newer ones.
                lock (gate) isShut = false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // Marked again so that the next Save tries once more; the caller gets no
                // exception.
                lock (gate) changed = true;
                PlatformLog.Error($"The preferences could not be saved: {e.Message}");
            }
        }
    }

    /// <summary>As at the start of a process: what was not saved is gone.</summary>
    private static void Forget()
    {
        lock (gate)
        {
            values.Clear();
            folder = null;
            changed = isShut = false;
        }
    }

    private static Dictionary<string, object> Values()
    {
        // Compares the string object, not its text, so setting even the same path again drops
        // unsaved values and reads the file anew.
        if (!ReferenceEquals(folder, Folders.Persistent))
        {
            Forget();
            // Set before Read, which builds its path from it.
            folder = Folders.Persistent;
            Read();
        }
        ReadIfOpened();
        return values;
    }

    private static void ReadIfOpened()
    {
        if (isShut && File.Exists(FilePath)) Read();
    }

    /// <summary>What is stored wins over what was set while nobody could read it.</summary>
    private static void Read()
    {
        isShut = false;
        try
        {
            var table = JsonSerializer.Deserialize<Table>(Files.ReadWhole(FilePath), format) ?? throw new JsonException("It is empty.");
            // Checked before anything is copied, so a refused file leaves no half of its values.
            // This meets a part written as null; one left out keeps its empty table.
            if (table is not { Integers: not null, Numbers: not null, Texts: not null }) throw new JsonException("A part of it is missing.");
            foreach (var (key, value) in table.Integers) values[key] = value;
            foreach (var (key, value) in table.Numbers) values[key] = value;
            foreach (var (key, value) in table.Texts) values[key] = value;
        }
        catch (Exception e) when (Files.IsMissing(e)) { }
        catch (UnauthorizedAccessException e) when (!File.Exists(FilePath))
        {
            isShut = true;
            PlatformLog.Error($"The preferences can't be read yet: {e.Message}");
        }
        // One that can't be read may be whole, and the next save would write over it.
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            PlatformLog.Error($"The preferences are damaged and start anew; the old file is kept as {Path.GetFileName(Files.KeepAside(FilePath))}. {e.Message}");
        }
    }

    /// <summary>
    /// Separate tables keep the types apart, since a float 1 and an integer 1 look alike in JSON.
    /// Sorting gives the same order at every save.
    /// </summary>
    private sealed class Table
    {
        public SortedDictionary<string, int> Integers = new(StringComparer.Ordinal);
        public SortedDictionary<string, float> Numbers = new(StringComparer.Ordinal);
        public SortedDictionary<string, string> Texts = new(StringComparer.Ordinal);
    }
}
