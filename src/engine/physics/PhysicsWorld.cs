using System.Numerics;

namespace Haulvane.Engine;

/// <summary>The rigid-body world behind <see cref="Physics"/>, <see cref="Body"/> and <see cref="Collider"/>.</summary>
internal static class PhysicsWorld
{
    public static void Add(Collider c) { }
    public static void Remove(Collider c) { }
    public static void Add(Body b) { }
    public static void Remove(Body b) { }
    public static void Changed(Body b) { }
    public static Pose PoseOf(Body b) => b.Transform.Pose;
    public static void Warp(Body b, Pose pose) => b.Transform.Pose = pose;
    public static Vector3 VelocityOf(Body b) => default;
    public static void SetVelocity(Body b, Vector3 v) { }
    public static Vector3 AngularVelocityOf(Body b) => default;
    public static void SetAngularVelocity(Body b, Vector3 v) { }
    public static void Push(Body b, Vector3 impulse, Vector3 point) { }
    public static Vector3 VelocityAt(Body b, Vector3 point) => default;
    public static RayHit? Ray(Vector3 origin, Vector3 direction, float length, int layers, bool triggers) => null;
    public static int SphereCast(Vector3 origin, float radius, Vector3 direction, float length, RayHit[] buffer, int layers, bool triggers) => 0;
    public static int OverlapBox(Vector3 center, Vector3 half, Quaternion rotation, Collider[] buffer, int layers, bool triggers) => 0;
    public static bool Overlap(Collider a, Pose poseA, Collider b, Pose poseB) => false;
    public static void SetMeets(int a, int b, bool meets) { }
    public static bool Meets(int a, int b) => true;
}
