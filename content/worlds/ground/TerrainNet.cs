namespace Haulvane.Content;

/// <summary>
/// Chooses few triangles for the ground of a cell: large ones on even land, small ones where it bends. A triangle is halved
/// along its longest side as long as the land there is farther from it than allowed. The distances are worked out over the
/// whole world at once, so that neighbouring cells always split their common border in the same way.
/// </summary>
internal sealed class TerrainNet
{
    private const int Size = Terrain.Quads;
    private const int Triangles = Size * Size * 2 - 2, Parents = Triangles - Size * Size;

    /// <summary>Metres by which ground may be drawn too high under a road or yard at any quality: it would come through.</summary>
    private const float AllowedUnderRoad = 0.04f;

    private readonly Terrain terrain;
    private readonly float allowed;
    private readonly float[] near, far;

    /// <param name="allowed">Metres between the drawn and the true ground.</param>
    /// <param name="allowedFar">The same for the version seen from afar; its borders are those of the near one.</param>
    public TerrainNet(Terrain terrain, float allowed, float allowedFar)
    {
        (this.terrain, this.allowed) = (terrain, allowed);
        near = new float[terrain.Side * terrain.Side];
        Gather(near);
        far = new float[near.Length];
        for (var z = 0; z < terrain.Side; z++)
            for (var x = 0; x < terrain.Side; x++)
                if ((x % Size == 0 || z % Size == 0) && near[z * terrain.Side + x] > allowed) far[z * terrain.Side + x] = float.MaxValue;
        Gather(far);
        for (var i = 0; i < far.Length; i++) far[i] *= allowed / allowedFar;
    }

    /// <summary>Triangles of a cell as triples of (x, z) in the terrain's net, facing up.</summary>
    public List<(int X, int Z)> Cell(int cellX, int cellZ, bool fromAfar = false)
    {
        List<(int, int)> corners = [];
        var errors = fromAfar ? far : near;
        int x0 = cellX * Size, z0 = cellZ * Size;
        Split(0, 0, Size, Size, Size, 0);
        Split(Size, Size, 0, 0, 0, Size);
        return corners;

        void Split(int ax, int az, int bx, int bz, int cx, int cz)
        {
            int mx = (ax + bx) / 2, mz = (az + bz) / 2;
            if (Math.Abs(ax - cx) + Math.Abs(az - cz) > 1 && errors[(z0 + mz) * terrain.Side + x0 + mx] > allowed)
            {
                Split(cx, cz, ax, az, mx, mz);
                Split(bx, bz, cx, cz, mx, mz);
                return;
            }
            corners.Add((x0 + ax, z0 + az));
            corners.Add((x0 + bx, z0 + bz));
            corners.Add((x0 + cx, z0 + cz));
        }
    }

    /// <summary>Level by level from the smallest triangles up, each level in all cells before the next: a split needs those below it.</summary>
    private void Gather(float[] errors)
    {
        var side = terrain.Side;
        for (var last = Triangles + 2; last > 2; last /= 2)
            for (var cz = 0; cz < terrain.Cells; cz++)
                for (var cx = 0; cx < terrain.Cells; cx++)
                    for (var id = last / 2; id < last; id++)
                    {
                        var (ax, az, bx, bz) = Corners(id);
                        int mx = (ax + bx) / 2, mz = (az + bz) / 2, tipX = mx + mz - az, tipZ = mz + ax - mx;
                        int x0 = cx * Size, z0 = cz * Size, middle = (z0 + mz) * side + x0 + mx;
                        var tooHigh = (terrain[x0 + ax, z0 + az] + terrain[x0 + bx, z0 + bz]) / 2 - terrain[x0 + mx, z0 + mz];

                        // Beside a road every hand's breadth shows.
                        var road = terrain.RoadDistanceAt(x0 + mx, z0 + mz);
                        var error = MathF.Abs(tooHigh) * (road < 14 ? 3 : 1);
                        if (road < Terrain.Step) error = MathF.Max(error, tooHigh * allowed / AllowedUnderRoad);
                        if (id - 2 < Parents)
                        {
                            error = MathF.Max(error, errors[(z0 + (az + tipZ) / 2) * side + x0 + (ax + tipX) / 2]);
                            error = MathF.Max(error, errors[(z0 + (bz + tipZ) / 2) * side + x0 + (bx + tipX) / 2]);
                        }
                        errors[middle] = MathF.Max(errors[middle], error);
                    }
    }

    /// <summary>The long side of a triangle in the binary tree of halves.</summary>
    private static (int, int, int, int) Corners(int id)
    {
        int ax = 0, az = 0, bx = 0, bz = 0, cx = 0, cz = 0;
        if ((id & 1) != 0) bx = bz = cx = Size;
        else ax = az = cz = Size;
        while ((id >>= 1) > 1)
        {
            int mx = (ax + bx) / 2, mz = (az + bz) / 2;
            if ((id & 1) != 0) (bx, bz, ax, az) = (ax, az, cx, cz);
            else (ax, az, bx, bz) = (bx, bz, cx, cz);
            (cx, cz) = (mx, mz);
        }
        return (ax, az, bx, bz);
    }
}
