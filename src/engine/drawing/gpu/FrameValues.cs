/*
 * Holds the values that one picture shares and writes them into a program's uniforms. Once the
 * fields are filled, Changed raises Stamp; GpuProgram.SetFrame compares it with the stamp it sent
 * last and calls Send only when they differ. Send writes to the program in use, which must be the
 * one that the given places were looked up in.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Uniforms that are the same for everything in one picture, in the order of <see cref="FrameValues.Names"/>.</summary>
internal enum FrameValue
{
    /// <summary>
    /// Each value is an index into Names and into a program's places, so a new one goes at the same
    /// position in both lists. Count stays last: 16 here, the length of those places.
    /// </summary>
    WorldToClip, ClipToWorld, Eye, SunDirection, SunLight, SkyLight, GroundLight, Zenith, Horizon, SunGlow, Air, Weather, Lens,
    ShadowNear, ShadowFar, ShadowInfo, Count,
}

/// <summary>What all programs know of the picture being made.</summary>
internal sealed class FrameValues
{
    public static readonly string[] Names =
    [
        "worldToClip", "clipToWorld", "eye", "sunDirection", "sunLight", "skyLight", "groundLight", "zenith", "horizon", "sunGlow", "air", "weather", "lens",
        "shadowNear", "shadowFar", "shadowInfo",
    ];

    /// <summary>In the order of their texture units.</summary>
    public static readonly string[] Samplers = ["noise", "shadowMap", "lampDepth1", "lampDepth2", "lampDepth3", "lampDepth4"];

    public Matrix4x4 WorldToClip = Matrix4x4.Identity, ShadowNear;
    public Vector3 Eye;
    public DayLight Light;
    public Vector4 Air, Weather, Lens, ShadowFar, ShadowInfo;

    /// <summary>Grows with every picture.</summary>
    public int Stamp { get; private set; } = 1;

    /// <summary>
    /// Without this call a program that has already sent the present stamp keeps its old values.
    /// </summary>
    public void Changed() => Stamp++;

    public void Send(int[] places)
    {
        GpuProgram.SetMatrix(At(FrameValue.WorldToClip), WorldToClip);
        // Inverted only for programs that use it; a matrix without an inverse leaves the former
        // value in place.
        if (At(FrameValue.ClipToWorld) >= 0 && Matrix4x4.Invert(WorldToClip, out var inverse)) GpuProgram.SetMatrix(At(FrameValue.ClipToWorld), inverse);
        Set(FrameValue.Eye, Eye);
        Set(FrameValue.SunDirection, Light.Direction);
        Set(FrameValue.SunLight, Light.Sunlight);
        Set(FrameValue.SkyLight, Light.Sky);
        Set(FrameValue.GroundLight, Light.Ground);
        Set(FrameValue.Zenith, Light.Zenith);
        Set(FrameValue.Horizon, Light.Horizon);
        Set(FrameValue.SunGlow, Light.Glow);
        GpuProgram.SetVector(At(FrameValue.Air), PropertyKind.Vec4, Air);
        GpuProgram.SetVector(At(FrameValue.Weather), PropertyKind.Vec4, Weather);
        GpuProgram.SetVector(At(FrameValue.Lens), PropertyKind.Vec4, Lens);
        // A program without shadowInfo is taken to have no use for the other shadow values either.
        if (At(FrameValue.ShadowInfo) < 0) return;
        GpuProgram.SetMatrix(At(FrameValue.ShadowNear), ShadowNear);
        GpuProgram.SetVector(At(FrameValue.ShadowFar), PropertyKind.Vec4, ShadowFar);
        GpuProgram.SetVector(At(FrameValue.ShadowInfo), PropertyKind.Vec4, ShadowInfo);

        int At(FrameValue v) => places[(int)v];
        void Set(FrameValue v, Vector3 value) => GpuProgram.SetVector(At(v), PropertyKind.Vec3, new Vector4(value, 0));
    }
}
