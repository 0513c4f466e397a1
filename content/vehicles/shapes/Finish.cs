using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>
/// The last step of every model: soft light over bevels and round parts, hard edges elsewhere.
/// Wide faces weigh more than narrow ones, so that they stay flat and their bevels shine.
/// </summary>
internal static class Finish
{
    /// <summary>Faces that meet at a flatter angle than this shade into each other.</summary>
    private const float SoftDegrees = 52;

    /// <param name="decal">Where on the decals' texture a point lies, by the side that its face looks to.</param>
    public static Mesh Finished(this MeshBuilder builder, string name, Func<Vector3, Vector3, Vector2>? decal = null)
    {
        var raw = builder.Build(name);
        var faces = Faces(raw);
        var meeting = new Dictionary<(int, int, int, int, uint), List<int>>();
        for (var f = 0; f < faces.Length; f++)
            for (var c = 0; c < 3; c++)
            {
                var key = KeyOf(raw, faces[f], c);
                if (!meeting.TryGetValue(key, out var list)) meeting[key] = list = [];
                list.Add(f);
            }

        var vertices = new List<Vertex>();
        var known = new Dictionary<(Vector3, uint, uint, Vector2), int>();
        var indices = new ushort[raw.Indices.Count];
        var soft = MathF.Cos(float.DegreesToRadians(SoftDegrees));
        for (var f = 0; f < faces.Length; f++)
            for (var c = 0; c < 3; c++)
            {
                var normal = Vector3.Zero;
                foreach (var other in meeting[KeyOf(raw, faces[f], c)])
                    if (Vector3.Dot(faces[other].Normal, faces[f].Normal) > soft) normal += faces[other].Normal * faces[other].Area;
                var vertex = raw.Vertices[raw.Indices[f * 3 + c]];
                vertex.Normal = Vertex.PackNormal(normal);
                if (decal != null) vertex.TexCoord = decal(vertex.Position, faces[f].Normal);
                var same = (vertex.Position, vertex.Normal, vertex.Color, vertex.TexCoord);
                if (!known.TryGetValue(same, out var index))
                {
                    known[same] = index = vertices.Count;
                    vertices.Add(vertex);
                }
                indices[f * 3 + c] = checked((ushort)index);
            }
        return new Mesh(name, [.. vertices], indices, raw.Parts);
    }

    /// <summary>The same a little fuller all round, to lie over the first.</summary>
    public static Mesh Swollen(Mesh mesh, float by) => new(mesh.Name, [.. mesh.Vertices.Select(v => v with { Position = v.Position + Vertex.UnpackNormal(v.Normal) * by })], [.. mesh.Indices], mesh.Parts);

    /// <summary>The nearer a face is to the road, the less sky it sees; what looks down sees none.</summary>
    public static Mesh Grounded(Mesh mesh)
    {
        return new(mesh.Name, [.. mesh.Vertices.Select(Shaded)], [.. mesh.Indices], mesh.Parts);

        static Vertex Shaded(Vertex v)
        {
            var up = Vertex.UnpackNormal(v.Normal).Y;
            var open = Num.InverseLerp(0.2f, 3.2f, v.Position.Y);
            var light = Num.Lerp(0.60f + 0.44f * MathF.Sqrt(open), 1, MathF.Max(0, up)) * (1 + 0.3f * MathF.Min(0, up));
            return v with { Color = Dim(v.Color) | Dim(v.Color >> 8) << 8 | Dim(v.Color >> 16) << 16 | v.Color & 0xFF000000 };

            uint Dim(uint channel) => (uint)MathF.Min(255, (channel & 255) * light);
        }
    }

    private static Face[] Faces(Mesh mesh)
    {
        var faces = new Face[mesh.Indices.Count / 3];
        var (part, end) = (0, mesh.Parts[0] / 3);
        for (var f = 0; f < faces.Length; f++)
        {
            while (f >= end) end += mesh.Parts[++part] / 3;
            Vector3 P(int c) => mesh.Vertices[mesh.Indices[f * 3 + c]].Position;
            var across = Vector3.Cross(P(1) - P(0), P(2) - P(0));
            faces[f] = new Face(f, part, Num.Normalize(across * 1000), across.Length());
        }
        return faces;
    }

    /// <summary>Corners belong together at the same place, of the same material and colour.</summary>
    private static (int, int, int, int, uint) KeyOf(Mesh mesh, Face face, int corner)
    {
        var v = mesh.Vertices[mesh.Indices[face.Index * 3 + corner]];
        var p = v.Position * 2000;
        return ((int)MathF.Round(p.X), (int)MathF.Round(p.Y), (int)MathF.Round(p.Z), face.Part, v.Color);
    }

    private readonly record struct Face(int Index, int Part, Vector3 Normal, float Area);
}
