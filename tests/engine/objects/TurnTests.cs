/*
 * Pins down the conventions for rotations: the axes, signs and order of Euler angles, and how a
 * direction becomes a turn. The last test applies them to transforms that change their parent.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class TurnTests
{
    /// <summary>
    /// At pitches of 90 and 270 yaw and roll turn about the same line, so many pairs describe one
    /// turn; the cases expect all of it as yaw and a roll of 0.
    /// </summary>
    [Theory]
    [InlineData(30, 200, 0)]
    [InlineData(350, 10, 40)]
    [InlineData(0, 0, 359)]
    [InlineData(90, 45, 0)]
    [InlineData(270, 300, 0)]
    public void Euler_angles_read_back(float x, float y, float z)
    {
        var read = Turn.ToEuler(Turn.FromEuler(x, y, z));
        // Near straight up or down the forward direction hardly changes with the pitch, so this
        // angle reads back less exactly.
        Assert.Equal(x, read.X, 0.05);
        Assert.Equal(y, read.Y, 0.01);
        Assert.Equal(z, read.Z, 0.01);
    }

    [Fact]
    public void Yaw_turns_right_pitch_looks_down_and_roll_comes_first()
    {
        Vector3 Forward(float x, float y, float z) => Vector3.Transform(Vector3.UnitZ, Turn.FromEuler(x, y, z));
        Assert.True((Forward(0, 90, 0) - Vector3.UnitX).Length() < 1e-5f);
        // Forward becomes straight down, so adding the up axis leaves nothing.
        Assert.True((Forward(90, 0, 0) + Vector3.UnitY).Length() < 1e-5f);
        // In a product of quaternions the right factor acts first: roll, then pitch, then yaw.
        var oneAfterTheOther = Turn.FromEuler(0, 70, 0) * Turn.FromEuler(20, 0, 0) * Turn.FromEuler(0, 0, 50);
        Assert.True(Turn.Angle(oneAfterTheOther, Turn.FromEuler(20, 70, 50)) < 0.1f);
    }

    /// <summary>
    /// Straight up and straight down are parallel to the up axis handed to Look, where it gives no
    /// sideways direction.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(0, 1, 0)]
    [InlineData(0, -1, 0)]
    [InlineData(-3, 2, 0.5f)]
    public void Look_and_between_bring_forward_onto_the_direction(float x, float y, float z)
    {
        var direction = Vector3.Normalize(new Vector3(x, y, z));
        Assert.True((Vector3.Transform(Vector3.UnitZ, Turn.Look(direction, Vector3.UnitY)) - direction).Length() < 1e-4f);
        Assert.True((Vector3.Transform(Vector3.UnitZ, Turn.Between(Vector3.UnitZ, direction)) - direction).Length() < 1e-4f);
    }

    [Fact]
    public void A_new_parent_keeps_the_world_pose()
    {
        var parent = new SceneObject("parent");
        parent.Transform.Pose = new Pose(new Vector3(5, 0, 0), Turn.FromEuler(0, 90, 0));
        parent.Transform.LocalScale = new Vector3(2);
        var child = new SceneObject("child");
        child.Transform.Pose = new Pose(new Vector3(1, 2, 3), Turn.FromEuler(10, 20, 30));
        child.Transform.SetParent(parent.Transform);
        Assert.True((child.Transform.Position - new Vector3(1, 2, 3)).Length() < 1e-4f);
        Assert.True(Turn.Angle(child.Transform.Rotation, Turn.FromEuler(10, 20, 30)) < 0.1f);
        // The parent is scaled by 2, so the child's local scale has to become 0.5 for its world
        // scale to stay 1.
        Assert.True((child.Transform.Scale - Vector3.One).Length() < 1e-4f);
        Assert.True((child.Transform.ToLocalPoint(child.Transform.ToWorldPoint(Vector3.One)) - Vector3.One).Length() < 1e-4f);
    }
}
