using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>How a world is cut into cells: one grid for each quality. Stored as a resource that is named after the world.</summary>
public sealed class MSCollection
{
    /// <summary>Encloses the whole map.</summary>
    public Bounds MapBounds;
    public MSParent[] parents = [];

    public static MSCollection? Load(string fileName) => Resources.Load<MSCollection>(fileName);

    /// <summary>Whether a world has ground to drive on.</summary>
    public static bool HasCells(string world) =>
        Load(world)?.parents.FirstOrDefault()?.cells.FirstOrDefault() is { } cell && AssetBundleSceneLoader.Exists($"MapStreamer/{world}/{cell.sceneName}");
}

/// <summary>The cells of one quality.</summary>
public sealed class MSParent
{
    public SettingsData.Qualities Quality;
    public string prefix = "";
    public float sizeGrid = 300;

    /// <summary>Cells nearer than this are loaded; the square of metres.</summary>
    public float sqrtDistance = 90000;
    public SerializableBounds bounds;
    public List<MSCell> cells = [];

    public MSCellPosition GetCellPosition(Vector3 position)
    {
        var from = position - bounds.min;
        return new((int)MathF.Floor(from.X / sizeGrid), 0, (int)MathF.Floor(from.Z / sizeGrid));
    }

    /// <summary>The cell at a place; it is made when there is none yet.</summary>
    public MSCell GetCell(Vector3 position, SettingsData.Qualities quality)
    {
        var place = GetCellPosition(position);
        foreach (var known in cells)
            if (known.CellPos == place) return known;
        var cell = new MSCell { sceneName = $"{prefix}_x{place.x}_y{place.y}_z{place.z}_{quality}", CellPos = place };
        cells.Add(cell);
        return cell;
    }

    public MSCell? GetCell(string sceneName) => cells.Find(cell => cell.sceneName == sceneName);
}

/// <summary>A square of the world, which is a scene of its own.</summary>
public sealed class MSCell
{
    public string sceneName = "";
    public MSCellPosition CellPos;
    public SerializableBounds bounds;

    /// <summary>Squared metres on the map from the truck, as the last pass found it.</summary>
    public float distance;
}

public record struct MSCellPosition(int x, int y, int z);
