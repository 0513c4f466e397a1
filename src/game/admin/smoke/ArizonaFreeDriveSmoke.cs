using System.Collections;
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Garage;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Admin;

/// <summary>
/// One run of the game without hands, for machines that build it: out of the garage onto a road of Arizona and back.
/// It ends the process with 0, or with 1 and the reason in the log. Start it in that world, which is else locked at first.
/// </summary>
public sealed class ArizonaFreeDriveSmoke : Component
{
    private const string SmokeArgument = "--haulvane-arizona-smoke", ProofArgument = "--haulvane-arizona-proof=", Mark = "ARIZONA_FREE_DRIVE_SMOKE: ";
    private const float TimeoutSeconds = 180, Settle = 1;
    private const int MostFrames = 120;

    private double _startedAt;

    /// <summary>The game is then silent, without adverts, and leaves the camera where it is.</summary>
    public static bool IsEnabled => Array.Exists(Platform.Arguments, a => a.Equals(SmokeArgument, StringComparison.OrdinalIgnoreCase));

    private bool IsLate => Time.RealTime - _startedAt > TimeoutSeconds;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install()
    {
        if (!IsEnabled) return;
        Audio.MasterVolume = 0;
        // Another window may take the focus meanwhile.
        SyntheticInput.IsAlone = true;
        var o = new SceneObject(nameof(ArizonaFreeDriveSmoke));
        Objects.Keep(o);
        o.Add<ArizonaFreeDriveSmoke>();
    }

    /// <summary>What stands behind the prefix; null without such an argument, or with nothing behind it.</summary>
    public static string? GetArgumentValue(string prefix) =>
        Array.Find(Platform.Arguments, a => a.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)) is { } argument && argument.Length > prefix.Length ? argument[prefix.Length..] : null;

    public static void Fail(string message)
    {
        Log.Error(Mark + "FAIL; " + message);
        Quit(1);
    }

    public static void Quit(int exitCode) => Platform.Quit(exitCode);

    protected override void OnStart()
    {
        _startedAt = Time.RealTime;
        StartRoutine(Run());
    }

    /// <summary>Whatever goes wrong ends the run: nobody is there to close it.</summary>
    private IEnumerator Run()
    {
        var drive = Drive();
        while (true)
        {
            try
            {
                if (!drive.MoveNext()) yield break;
            }
            catch (Exception e)
            {
                Fail(e.ToString());
                yield break;
            }
            yield return drive.Current;
        }
    }

    private IEnumerator Drive()
    {
        LobbyController? garage = null;
        while (!(garage.Exists() && garage is { IsFullMenu: true, IsGarageActive: true }))
        {
            if (IsLate) { Fail("initial garage did not become ready"); yield break; }
            garage = Objects.Find<LobbyController>();
            yield return null;
        }
        // The day's gifts come by themselves, and the road would wait for somebody to close them.
        if (ActiveWindowType.Value == WindowType.DAILY_GIFTS) ActiveWindow.Value!.Hide();
        garage.SetGarageActive(false);

        VehicleController? truck = null;
        while (!IsLate && !IsOnRoad(truck = Objects.Find<TruckSpawner>()?._vehicleChanger?.CurrentVehicle.Value)) yield return null;
        if (!IsOnRoad(truck)) { Fail("Arizona road, streamed territory, or grounded truck did not become ready"); yield break; }
        var at = truck!.Transform.Position;
        Log.Temp(string.Create(CultureInfo.InvariantCulture, $"{Mark}ROAD PASS; position=({at.X:F2}, {at.Y:F2}, {at.Z:F2}); grounded={truck.IsGrounded()}"));

        for (var frame = 0; frame < MostFrames && ActiveWindow.Value is { } window && ActiveWindowType.Value != WindowType.ROAD; frame++)
        {
            window.Hide();
            yield return null;
        }
        foreach (var root in Scenes.Get("UI_LevelUp")?.Roots ?? []) root.SetActive(false);
        foreach (var window in Objects.All<ManagedShowable>(true))
            if (window.Type != WindowType.ROAD) window.Object.SetActive(false);
        UIBlackout.instance.SetActive(false);
        yield return Wait.RealSeconds(Settle);

        if (GetArgumentValue(ProofArgument) is { } path)
        {
            // The world alone, without the interface.
            foreach (var canvas in Objects.All<UiCanvas>(true)) canvas.Object.SetActive(false);
            yield return Wait.EndOfFrame;
            Log.Temp($"{Mark}SCREENSHOT {(TakeProof(path) ? "PASS" : "FAILED")}; path={path}");
        }

        garage.SetGarageActive(true);
        yield return null;
        if (garage is { IsGarageActive: true, IsFullMenu: false })
        {
            Log.Temp(Mark + "RETURN PASS");
            Quit(0);
        }
        else Fail("return to lightweight garage failed");
    }

    private static bool IsOnRoad(VehicleController? truck) =>
        truck.Exists() && truck.IsGrounded() && Scenes.Loaded.Any(s => s.Path.Contains("/MapStreamer/Arizona/", StringComparison.OrdinalIgnoreCase));

    /// <summary>False when it can't be written there; the run goes on.</summary>
    private static bool TakeProof(string path)
    {
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.Delete(path);
            return Platform.SavePicture(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return false;
        }
    }
}
