/*
 * Puts the game into the offline emulator with a fixed language and world, then runs its checks in
 * one routine. VerifyPositions goes first and needs no window; then the world selection opens. If
 * an environment variable names a folder, each window size is set, checked by VerifyButtons and
 * saved as a picture, and the game quits. A failed Check throws, and the steps after it don't run.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;

namespace Haulvane.Game.Admin;

/// <summary>
/// Checks by itself that each world keeps the truck's pose, and how the world selection looks in five windows, with a picture of each.
/// It writes over the poses of the profile that it runs in.
/// </summary>
public sealed class WorldsPreview : Component
{
    private const string Proofs = "HAULVANES_PROOFS";
    /// <summary>
    /// SameTurn bounds the cosine of half the angle between two turns, so about 0.16 degrees still
    /// pass. SameColor is a squared distance: 0.00001 in one channel.
    /// </summary>
    private const float Opening = 2, Settle = 1, Near = 0.01f, SameTurn = 0.999999f, SameColor = 1e-10f;
    private const int ButtonCount = 4;
    private static readonly (int Width, int Height)[] sizes = [(2532, 1170), (2556, 1179), (2360, 1640), (1920, 1080), (3840, 2160)];

    /// <summary>There and back again.</summary>
    public static void VerifyPositions()
    {
        Vector3 swiss = new(-5555, 2, 2800), french = new(2500, 4, 1000);
        var turned = Turn.FromEuler(0, 125, 0);
        (WorldInfo.PlayerPosition, WorldInfo.PlayerRotation) = (swiss, turned);
        // Saving comes before Enter, which is expected to put the pose of the entered world in
        // place of this one.
        WorldInfo.SaveTravelPosition();
        Enter(PatcheType.France);
        WorldInfo.PlayerPosition = french;
        WorldInfo.SaveTravelPosition();
        Enter(PatcheType.Arizona);
        // Nothing was set since France, so the Swiss pose can only come from what was saved.
        Enter(PatcheType.Switzerland);
        // A quaternion and its negative are the same turn, hence the absolute value.
        Check(Vector3.Distance(WorldInfo.PlayerPosition, swiss) < Near && MathF.Abs(Quaternion.Dot(WorldInfo.PlayerRotation, turned)) > SameTurn, "Switzerland return position failed");
        Enter(PatcheType.France);
        Check(Vector3.Distance(WorldInfo.PlayerPosition, french) < Near, "France return position failed");
        Enter(PatcheType.Switzerland);
        Log.Temp("WORLDS_SAVE_ROUNDTRIP: PASS Switzerland > France > Arizona > Switzerland > France");
    }

    /// <summary>All of them are there, answer a press, and lie within the window.</summary>
    public static void VerifyButtons()
    {
        // Without a selection window the array is empty, and the count below fails instead of a
        // null reference.
        var buttons = Objects.Find<UIWorldSelection>()?.Object.AllInChildren<UiButton>().Where(b => b.Object.Active).ToArray() ?? [];
        Check(buttons.Length == ButtonCount, "World button count changed");
        foreach (var button in buttons)
        {
            Check(button.Get<WorldSelectionButton>() != null && (button.Target ?? button.Get<UiGraphic>()) != null, "World button is missing the canonical extension or skin");
            // Each of the three states must differ from Normal by itself; one that looks the same
            // is enough to fail.
            Check(Array.TrueForAll([button.PressedColor, button.Selected, button.Disabled], c => Differ(c, button.Normal)), "World button feedback is missing");
            var rect = button.Get<UiRect>()!;
            var (a, b) = (rect.ToScreen(rect.Rect.Min), rect.ToScreen(rect.Rect.Max));
            // Sorts the corners, whichever way the screen mapping turns them. One pixel of
            // rounding is allowed at the far edges only: at a width of 1920 a right edge of 1920.5
            // passes, a left edge of -0.5 doesn't.
            var (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
            Check(low.X >= 0 && low.Y >= 0 && high.X <= Screen.Width + 1 && high.Y <= Screen.Height + 1, "World button extends outside viewport");
        }
        Log.Temp(string.Create(CultureInfo.InvariantCulture, $"WORLDS_BUTTON_GATE: PASS {Screen.Width}x{Screen.Height}"));
    }

    protected override void OnStart() => StartRoutine(Run());

    private static IEnumerator Run()
    {
        Audio.MasterVolume = 0;
        BuildSettings.Get.EmulatorOffline = true;
        BuildSettings.Get.DropForcedPatch();
        Localization.instance.SetLanguage(nameof(Localization.LocalizationLanguage.RU));
        WorldInfo.CurrentPatch = PatcheType.Switzerland;
        VerifyPositions();
        UIWorldSelection.Show(static world => Log.Temp("WORLDS_PREVIEW_CLICK: " + world), null, false);
        yield return Wait.RealSeconds(Opening);

        // Without a folder the routine ends before Quit, and the selection stays open to be tried
        // by hand.
        if (Environment.GetEnvironmentVariable(Proofs) is not { Length: > 0 } folder) yield break;
        Directory.CreateDirectory(folder);
        foreach (var (width, height) in sizes)
        {
            Screen.SetSize(width, height);
            // The new size gets time to reach the layout, and the end of the frame is awaited so
            // that check and picture see a drawn one.
            yield return Wait.RealSeconds(Settle);
            yield return Wait.EndOfFrame;
            VerifyButtons();
            // Named by the size the screen really has, which may not be the one asked for.
            var path = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"worlds-{Screen.Width}x{Screen.Height}.png"));
            Check(Platform.SavePicture(path), "No picture was taken: " + path);
            yield return Wait.RealSeconds(Settle);
            Log.Temp(string.Create(CultureInfo.InvariantCulture, $"WORLDS_PREVIEW_CAPTURE: {path} actual={Screen.Width}x{Screen.Height}"));
        }
        Platform.Quit();
    }

    private static void Enter(PatcheType world) => WorldInfo.RestoreWorldPosition(PatchTemplates.Instance.GetPatch(world)!);

    /// <summary>
    /// Alpha counts too, so a state that only fades is a difference.
    /// </summary>
    private static bool Differ(Rgba a, Rgba b) => Vector4.DistanceSquared(new(a.R, a.G, a.B, a.A), new(b.R, b.G, b.B, b.A)) >= SameColor;

    private static void Check(bool holds, string otherwise) { if (!holds) throw new InvalidOperationException(otherwise); }
}
