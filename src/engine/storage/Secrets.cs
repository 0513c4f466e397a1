/*
 * Keeps a dictionary of texts in memory and mirrors it in one file in the persistent folder. The
 * public methods hold the gate and go through Values(), which loads the file at first use and
 * after a change of folder; a change then writes the whole dictionary. On Windows the bytes are
 * encrypted for the current user, elsewhere they are plain JSON in a file written with
 * onlyForUser.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Haulvane.Engine;

/// <summary>Texts that nobody but the user may read; never in the preferences or the log. Written at every change.</summary>
public static class Secrets
{
    private static readonly Lock gate = new();
    private static Dictionary<string, string> values = [];
    private static string? folder;

    /// <summary>There may be a file in the shut folder. It is read once that opens.</summary>
    private static bool isShut;

    /// <summary>
    /// Only the folder is forgotten; the next Values() finds a mismatch and reads the file again.
    /// </summary>
    static Secrets() => Services.OnReset(static () => { lock (gate) folder = null; });

    /// <summary>
    /// Needs Values() to have run first under the same lock, since the folder is null before that
    /// and after a reset.
    /// </summary>
    private static string FilePath => Path.Combine(folder!, "secrets");

    public static string? Get(string key) { lock (gate) return Values().GetValueOrDefault(key); }

    public static void Set(string key, string value)
    {
        lock (gate)
        {
            // An equal value costs no write.
            if (Values().TryGetValue(key, out var old) && old == value) return;
            Values()[key] = value;
            Write();
        }
    }

    public static void Delete(string key)
    {
        lock (gate) if (Values().Remove(key)) Write();
    }

    public static void DeleteAll()
    {
        lock (gate)
        {
            if (Values().Count == 0) return;
            values.Clear();
            Write();
        }
    }

    private static Dictionary<string, string> Values()
    {
        if (!ReferenceEquals(folder, Folders.Persistent))
        {
            (folder, values) = (Folders.Persistent, []);
            Read();
        }
        else if (isShut && File.Exists(FilePath)) Read();
        return values;
    }

    /// <summary>
    /// Assigns the dictionary only when all of the file could be read, so a missing file leaves it
    /// as it was: empty after a change of folder.
    /// </summary>
    private static void Read()
    {
        isShut = false;
        try
        {
            values = JsonSerializer.Deserialize<Dictionary<string, string>>(Unprotect(Files.ReadWhole(FilePath))) ?? [];
        }
        catch (Exception e) when (Files.IsMissing(e)) { }
        catch (UnauthorizedAccessException) when (!File.Exists(FilePath)) { isShut = true; }
        catch (Exception e) when (e is JsonException or CryptographicException or IOException or UnauthorizedAccessException)
        {
            // The message of the exception could quote a secret.
            PlatformLog.Error($"The file of secrets is damaged and starts anew; the old one is kept as {Path.GetFileName(Files.KeepAside(FilePath))}.");
        }
    }

    private static void Write()
    {
        try
        {
            // If this fails, the new values still hold in memory and the next change tries again.
            Files.WriteWhole(FilePath, Protect(JsonSerializer.SerializeToUtf8Bytes(values)), onlyForUser: true);
            isShut = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            PlatformLog.Error($"The secrets could not be saved: {e.Message}");
        }
    }

    private static byte[] Protect(byte[] plain) =>
        OperatingSystem.IsWindows() ? ProtectedData.Protect(plain, null, DataProtectionScope.CurrentUser) : plain;

    private static byte[] Unprotect(byte[] stored) =>
        OperatingSystem.IsWindows() ? ProtectedData.Unprotect(stored, null, DataProtectionScope.CurrentUser) : stored;
}
