/*
 * Loads the bank of one sound, posts its event and steps the engine in thirtieths of a second
 * while the parameters move. The samples go to the loudspeaker, or into a list when a file is
 * wished or no device opens; only the list can be measured and saved. Arguments that name no bank
 * or event end in Help and code 1.
 */
using System.Globalization;
using Haulvane.Content;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Sounds;

/// <summary>Plays one sound of the game, or writes it to a file, and tells how loud it is and where its strength lies.</summary>
public static class SoundProgram
{
    private const float Frame = 1f / 30;

    public static int Run(string[] args)
    {
        if (args.Length == 0 || args[0].Split('/') is not [var bank, _]) return Help();
        if (SoundItems.All.FirstOrDefault(i => i.Path == "Sounds/" + bank) is not { } item) return Help();
        Folders.Packaged = SmallPackage.Make([item]);
        var (file, seconds) = (Option(args, "--file"), Range(Option(args, "--seconds") ?? "5").From);
        var heard = new List<float>();
        // With a file the device is not even opened, as the first condition decides.
        if (file != null || !Audio.Open()) Audio.Pretend(frames => { foreach (var f in frames) heard.Add(f); });
        if (Audio.LoadBank(bank) != 0) return Help();
        foreach (var state in Options(args, "--state")) Audio.SetState(state.Name, state.Value);
        // States and first values are set before the event is posted, so it starts with them.
        Set(args, 0);
        if (!Audio.Post(args[0])) return Help();
        for (var t = 0f; t < seconds; t += Frame)
        {
            // The share grows from 0 but stays below 1, so the second number is neared, not
            // reached.
            Set(args, t / seconds);
            Loop.Step(Frame);
            // A device plays in real time and needs the wait; collected samples do not.
            if (heard.Count == 0) Thread.Sleep(TimeSpan.FromSeconds(Frame));
        }
        // The channels take turns in the list, so each second sample gives one channel alone.
        if (heard.Count > 0) Console.WriteLine($"{args[0]}: {Spectrum.Of([.. heard.Where((_, i) => i % 2 == 0)])}");
        if (file != null) WaveFile.Save(file, heard);
        return 0;
    }

    private static int Help()
    {
        Console.WriteLine("sound <bank>/<event> [--set RPM=600,2000] [--set load=0,1] [--state camera=camera_salon] [--seconds 5] [--file out.wav]");
        foreach (var item in SoundItems.All) Console.WriteLine($"  {item.Path["Sounds/".Length..]}: {string.Join(", ", ((SoundBank)item.Make()).Events.Select(e => e.Name))}");
        return 1;
    }

    /// <summary>Two numbers are gone through from the first to the second.</summary>
    private static void Set(string[] args, float share)
    {
        foreach (var (name, value) in Options(args, "--set"))
        {
            // "600,2000" gives 1300 halfway; a single number is both ends and stays as it is.
            var (from, to) = Range(value);
            Audio.SetParameter(name, Num.Lerp(from, to, share));
        }
    }

    private static (float From, float To) Range(string text)
    {
        var numbers = text.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return (numbers[0], numbers[^1]);
    }

    private static string? Option(string[] args, string name) => Array.IndexOf(args, name) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : null;

    /// <summary>
    /// An option may come several times; "RPM=600,2000" becomes RPM and "600,2000".
    /// </summary>
    private static IEnumerable<(string Name, string Value)> Options(string[] args, string name) =>
        args.Index().Where(a => a.Item == name && a.Index + 1 < args.Length).Select(a => args[a.Index + 1].Split('=')).Select(p => (p[0], p[^1]));
}
