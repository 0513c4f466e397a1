/*
 * Runs one endless routine that keeps the detail level of registered groups in step with the main
 * camera. Managers add and remove themselves as their cells come and go. Each pass lists their
 * groups in a shared snapshot, then works through it over several frames. A change of quality
 * restarts the walk from the beginning.
 */
using System.Collections;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.World;

/// <summary>Walks over all detail groups, the nearest first and some in each frame, and has each choose its level.</summary>
public static class LodGroupLoader
{
    private const int ITERATION_IN_UPDATE = 15;
    private static readonly List<LodGroupManager> _lodGroupManagers = [], _managerSnapshot = [];
    private static readonly List<LodGroup> _lodSnapshot = [], near = [];
    private static IDisposable? _qualityDisposables;
    private static Routine? _updateDisposables;
    private static double stepSeen;

    // Behind a pausing window no step comes.
    private static readonly Wait nextStep = Wait.Until(static () => Time.Scale == 0 || Time.FixedNow > stepSeen);

    static LodGroupLoader() => Services.OnReset(Clear);

    /// <summary>
    /// Forgets managers registered earlier, so it has to run before the cells add theirs. The
    /// subscription delivers the present quality at once, and that starts the first walk.
    /// </summary>
    public static void Initialize()
    {
        Clear();
        _qualityDisposables = Observable.EveryValueChanged(typeof(LodGroupLoader), static _ => SettingsData.Quality.Value).Subscribe(static _ =>
        {
            _updateDisposables?.Dispose();
            _updateDisposables = Routines.Start(UpdateLODLevel());
        });
    }

    public static void Clear()
    {
        _updateDisposables?.Dispose();
        _qualityDisposables?.Dispose();
        (_updateDisposables, _qualityDisposables) = (null, null);
        _lodGroupManagers.Clear();
        _managerSnapshot.Clear();
        _lodSnapshot.Clear();
    }

    public static void AddObject(LodGroupManager manager) => _lodGroupManagers.Add(manager);

    public static void Remove(LodGroupManager manager) => _lodGroupManagers.Remove(manager);

    private static IEnumerator UpdateLODLevel()
    {
        while (true)
        {
            if (Camera.Main is { } camera)
            {
                List(camera.Transform.Position);
                var updated = 0;
                for (var i = 0; i < _lodSnapshot.Count; i++)
                {
                    // Frames pass between batches, so a group listed earlier may have gone with
                    // its cell.
                    if (!_lodSnapshot[i].Exists()) continue;
                    if (!camera.Exists()) break;
                    Update(_lodSnapshot[i], camera);
                    // The counter is raised before the comparison: the 16th group makes it 16 <=
                    // 15, which fails, so 16 groups are updated before each wait.
                    if (++updated <= ITERATION_IN_UPDATE) continue;
                    updated = 0;
                    yield return Wait.EndOfFrame;
                }
                _lodSnapshot.Clear();
            }
            stepSeen = Time.FixedNow;
            yield return nextStep;
        }
    }

    private static void Update(LodGroup group, Camera camera)
    {
        // The order matters: without a camera no level is computed, and new quality settings reset
        // the active level to -1, which the last call then replaces.
        group.SetCamera(camera);
        group.SetQuality();
        group.ComputeLodLevel();
    }

    /// <summary>Groups of the cells around the camera by distance, then all others as they stand.</summary>
    private static void List(Vector3 eye)
    {
        _managerSnapshot.AddRange(_lodGroupManagers);
        foreach (var manager in _managerSnapshot)
        {
            if (!manager.Exists()) continue;
            manager.UpdateDistance(eye);
            // Height is ignored, so a camera far above a cell still counts as inside it.
            var isAround = manager.Distance <= 0;
            foreach (var group in manager.LodGroups)
            {
                if (!group.Exists()) continue;
                if (isAround) group.UpdateDistance(eye);
                (isAround ? near : _lodSnapshot).Add(group);
            }
        }
        near.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        _lodSnapshot.InsertRange(0, near);
        near.Clear();
        _managerSnapshot.Clear();
    }
}
