/*
 * Keeps the loaded banks in the order of loading, each with a count of its uses, and finds events
 * in them for SoundPlayer. A bank leaves the list when Unload has been called as often as Load.
 * IsNamed holds the one rule for names, so posting, stopping and breaking agree on what a name
 * means.
 */
namespace Haulvane.Engine;

/// <summary>The loaded banks, counted, and their events.</summary>
internal static class SoundBanks
{
    public const int Good = 0, Missing = 1, NoDevice = 2;
    private static readonly List<LoadedBank> loaded = [];

    static SoundBanks() => Services.OnReset(Reset);

    /// <summary>Where banks come from; a test puts its own in.</summary>
    public static Func<string, SoundBank?> Source { get; set; } = FromContent;

    public static int Load(string name)
    {
        if (Named(name) is { } there) { there.Uses++; return Good; }
        if (Source(name) is not { } bank) return Missing;
        loaded.Add(new LoadedBank(name, bank));
        return Good;
    }

    public static void Prepare(string name)
    {
        // Reading Frames decodes the sample and keeps the result, work that would otherwise fall
        // into the first Post. The bank is not counted as loaded.
        foreach (var layer in Source(name)?.Events.SelectMany(e => e.Layers) ?? []) _ = layer.Sample?.Frames;
    }

    public static void Unload(string name)
    {
        // An unknown name is ignored; only the last use goes on to remove the bank and stop its
        // sounds.
        if (Named(name) is not { } there || --there.Uses > 0) return;
        loaded.Remove(there);
        SoundPlayer.StopAll(there.Bank);
    }

    /// <summary>By "bank/event" or the event's name alone; then the bank loaded last wins.</summary>
    public static (SoundBank Bank, SoundEvent Event)? Find(string name)
    {
        for (var i = loaded.Count - 1; i >= 0; i--)
            foreach (var e in loaded[i].Bank.Events)
                if (IsNamed(name, loaded[i].Bank, e)) return (loaded[i].Bank, e);
        return null;
    }

    public static bool IsNamed(string name, SoundBank bank, SoundEvent e)
    {
        if (!name.AsSpan().EndsWith(e.Name, StringComparison.OrdinalIgnoreCase)) return false;
        if (name.Length == e.Name.Length) return true;
        // Not empty, as equal lengths have returned above. For event "Horn", "Cars/Horn" leaves
        // "Cars/" and fits bank "Cars"; "BigHorn" leaves "Big" and fails for want of the slash.
        var rest = name.AsSpan(0, name.Length - e.Name.Length);
        return rest[^1] == '/' && rest[..^1].Equals(bank.Name, StringComparison.OrdinalIgnoreCase);
    }

    private static LoadedBank? Named(string name) => loaded.Find(b => b.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static SoundBank? FromContent(string name) => Resources.Load<SoundBank>("Sounds/" + name);

    private static void Reset()
    {
        loaded.Clear();
        Source = FromContent;
    }

    private sealed class LoadedBank(string name, SoundBank bank)
    {
        public string Name => name;
        public SoundBank Bank => bank;
        public int Uses = 1;
    }
}
