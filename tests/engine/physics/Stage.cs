/*
 * Builds the scenes for the physics tests, each helper resting on the one before: Put makes an
 * object, Box gives it a collider, Mass adds a body to that. Clear has to come first in each test,
 * since the world is shared by all of them.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

/// <summary>An empty world, and hands to put things into it.</summary>
internal static class Stage
{
    public static void Clear() => Services.ResetAll();

    public static SceneObject Put(string name, Vector3 place, Transform? parent = null) => new(name, parent) { Transform = { Position = place } };

    public static BoxCollider Box(Vector3 place, Vector3 size, string name = "Box")
    {
        var o = Put(name, place);
        var box = o.Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    public static Body Mass(Vector3 place, Vector3 size, float mass = 1000, string name = "Mass")
    {
        var body = Box(place, size, name).Object.Add<Body>();
        body.Mass = mass;
        return body;
    }

    /// <summary>A cell of ground with its corner at x and z.</summary>
    public static GroundCollider Ground(float x, float z, float length, Func<float, float, float> height, int quads = 32)
    {
        var step = length / quads;
        var heights = new float[(quads + 1) * (quads + 1)];
        // Rows run along z and hold quads + 1 points each. Heights are sampled at world positions,
        // so neighbouring cells given the same function agree along their seam.
        for (var j = 0; j <= quads; j++)
            for (var i = 0; i <= quads; i++) heights[j * (quads + 1) + i] = height(x + i * step, z + j * step);
        var ground = Put("Ground", new Vector3(x, 0, z)).Add<GroundCollider>();
        ground.Set(heights, step);
        ground.Surface = "Asphalt";
        return ground;
    }

    /// <summary>
    /// At time scale 1 each frame is exactly one physics step.
    /// </summary>
    public static void Steps(int count) { for (var i = 0; i < count; i++) Loop.Step(0.02f); }

    public static T Tell<T>(SceneObject o) where T : Component, new() => o.Add<T>();
}
