/*
 * Switches the garage scene between its plain and its furnished arrangement. Apply reads poses
 * from a JSON resource, moves the points they name and hides the plain backdrop, noting each old
 * pose and each object it hides; Restore works from those notes and then empties them. The
 * transforms are gathered once, when the layout object is made, so Apply finds only what was
 * gathered then. LobbyBackground marks objects to hide, and turns its material with the camera.
 */
using System.Numerics;
using System.Text.Json;
using Haulvane.Engine;

namespace Haulvane.Game.Garage;

/// <summary>Moves the garage's points to their places in the furnished room, and back.</summary>
public sealed class FurnishedGarageLayout(Scene scene)
{
    private const string FileName = "FurnishedGarageLayout";
    /// <summary>
    /// The layout classes have fields and no properties, and the serializer passes over fields by
    /// default: without this, poses would stay empty and nothing would move.
    /// </summary>
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };
    private readonly List<Transform> transforms = [.. scene.Roots.SelectMany(r => r.SelfAndDescendants()).Select(o => o.Transform)];
    private readonly Dictionary<Transform, (Vector3 Position, Quaternion Rotation)> original = [];
    private readonly List<SceneObject> backgrounds = [];

    public sealed class Pose
    {
        public string name = "";
        public Numbers position = new(), rotation = new();
    }

    /// <summary>A position, or the four numbers of a rotation.</summary>
    public sealed class Numbers { public float x, y, z, w; }

    public sealed class Layout { public Pose[] poses = []; }

    public void Apply()
    {
        foreach (var pose in Read().poses)
        {
            var point = transforms.Find(t => t.Object.Name == pose.name) ?? throw new InvalidOperationException("Missing garage point: " + pose.name);
            // Add throws on a point noted before, so a name may stand only once in the layout, and
            // a second Apply needs a Restore in between.
            original.Add(point, (point.LocalPosition, point.LocalRotation));
            point.LocalPosition = new(pose.position.x, pose.position.y, pose.position.z);
            point.LocalRotation = new(pose.rotation.x, pose.rotation.y, pose.rotation.z, pose.rotation.w);
        }
        foreach (var t in transforms)
        {
            // Objects that are off already aren't noted, so Restore won't switch them on.
            if (!t.Object.ActiveSelf || t.Object.Name is not ("Garage_UI_Basin" or "ReflectionPlane") && t.Object.Get<LobbyBackground>() == null) continue;
            backgrounds.Add(t.Object);
            t.Object.SetActive(false);
        }
    }

    public void Restore()
    {
        foreach (var (point, (position, rotation)) in original)
            if (point.Object.Exists()) (point.LocalPosition, point.LocalRotation) = (position, rotation);
        foreach (var background in backgrounds) if (background.Exists()) background.SetActive(true);
        original.Clear();
        backgrounds.Clear();
    }

    private static Layout Read()
    {
        var text = Resources.Text(FileName) ?? throw new InvalidOperationException("Missing furnished garage layout");
        // The text "null" is valid JSON but gives no object; throwing inside the try turns it into
        // the same InvalidDataException as broken text.
        try { return JsonSerializer.Deserialize<Layout>(text, format) ?? throw new JsonException("It is empty."); }
        catch (JsonException e) { throw new InvalidDataException($"{FileName} is damaged: {e.Message}", e); }
    }
}

/// <summary>Turns the plain garage's backdrop along with the camera.</summary>
public sealed class LobbyBackground : Component
{
    public Material? Material;
    public Camera? Camera;

    protected override void OnStart() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        if (Material == null || !Camera.Exists()) return;
        var yaw = Camera.Transform.Euler.Y;
        // Lifts a negative angle by a full turn, then goes from degrees to radians: a yaw of -90
        // becomes 270, which is about 4.712.
        Material.Set("_TurnAngle", (yaw < 0 ? yaw + 360 : yaw) * 0.017453292f);
    }
}
