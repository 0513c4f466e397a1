using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>An upright wall: x runs to the right for who stands before it, y up, both from its lower left corner.</summary>
internal readonly record struct Wall(Vector3 Corner, Vector3 Right, float Width)
{
    public Vector3 Out => Vector3.Cross(Right, Vector3.UnitY) * -1;

    public Vector3 At(float x, float y, float before = 0) => Corner + Right * x + Vector3.UnitY * y + Out * before;

    public void Panel(MeshBuilder b, float x, float y, float width, float height, float before, Rgba color) =>
        b.Quad(At(x, y, before), At(x + width, y, before), At(x + width, y + height, before), At(x, y + height, before), color, Out);

    /// <summary>A box that stands out of the wall.</summary>
    public void Block(MeshBuilder b, float x, float y, float width, float height, float from, float to, Rgba color)
    {
        Panel(b, x, y, width, height, to, color);
        b.Quad(At(x, y + height, from), At(x + width, y + height, from), At(x + width, y + height, to), At(x, y + height, to), color, Vector3.UnitY);
        b.Quad(At(x, y, from), At(x + width, y, from), At(x + width, y, to), At(x, y, to), color * 0.8f, -Vector3.UnitY);
        b.Quad(At(x, y, from), At(x, y + height, from), At(x, y + height, to), At(x, y, to), color * 0.92f, -Right);
        b.Quad(At(x + width, y, from), At(x + width, y + height, from), At(x + width, y + height, to), At(x + width, y, to), color * 0.92f, Right);
    }
}
