/*
 * Assembles a traffic car from its CarLooks: the constructor makes the root and hull, then the
 * wheels, then three levels of detail and the smoke. The wheels have to come before the levels,
 * because the nearest level lists their models among what it shows. The farther levels have their
 * wheels drawn into the chassis instead. Level also fills Bodies, BrakeLights and the turn lights
 * on the way.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content.Vehicles;

/// <summary>The template of a traffic car: body, hull, wheels and three levels of detail. Whatever drives it is added to <see cref="Root"/> with the parts named here.</summary>
internal sealed class CarRig
{
    private readonly CarLooks looks;
    /// <summary>
    /// One material for the bodies of the three levels, so a change to it shows at whichever is
    /// seen.
    /// </summary>
    private readonly Material paint = Paint();
    private readonly Grade near;

    public CarRig(CarLooks looks)
    {
        // Wheels and Level read both looks and near, so these are set first.
        this.looks = looks;
        // Lorries and buses are rich enough one grade lower.
        near = looks.IsBig ? Grade.Medium : Grade.High;
        Root = new SceneObject(looks.Name) { Tag = "TrafficCar", Layer = GameLayers.Traffic };
        Root.Add<Body>().Mass = 1500;
        Hull = Root.Add<BoxCollider>();
        (Hull.Center, Hull.Size, Hull.Grip) = (looks.Outline.Center, looks.Outline.Size, 0.3f);
        CenterOfMass = VehicleRig.Spot("Centre of mass", new(0, looks.WheelRadius + 0.1f, looks.Axles.Average()), Root);
        // The first axle is the front one; the others all count as back axles.
        FrontWheels = Wheels(looks.Axles[0]);
        BackWheels = [.. looks.Axles[1..].SelectMany(Wheels)];
        // For a big vehicle near - 1 is already Low, so its two farther levels are drawn at the
        // same grade; the middle one still has brake lights.
        Levels = [Level(0, near), Level(1, near - 1), Level(2, Grade.Low)];
        Smoke = CrashSmoke();
    }

    public SceneObject Root { get; }
    public BoxCollider Hull { get; }
    public SceneObject CenterOfMass { get; }

    /// <summary>Their models turn with them at the nearest level: each has a child "Wheel LOD0".</summary>
    public SimpleWheel[] FrontWheels { get; }
    public SimpleWheel[] BackWheels { get; }

    /// <summary>Near, middle, far: what is shown at each.</summary>
    public SceneObject[][] Levels { get; }

    /// <summary>The painted renderer of every level.</summary>
    public List<MeshRenderer> Bodies { get; } = [];

    /// <summary>Seen while it brakes.</summary>
    public List<MeshRenderer> BrakeLights { get; } = [];

    /// <summary>Each holds the lights of that side.</summary>
    public SceneObject LeftTurn { get; private set; } = null!;
    /// <summary>
    /// Like the left one it is null until Level has run for number 0.
    /// </summary>
    public SceneObject RightTurn { get; private set; } = null!;

    private static Material Paint()
    {
        var paint = Looks.Paint("Car paint", Rgba.White, Grade.High);
        paint.Set("_CarColors", CarColors.Picture());
        return paint;
    }

    public Particles Smoke { get; }

    private SceneObject[] Level(int number, Grade grade)
    {
        var level = new SceneObject($"LOD{number}", Root.Transform);
        var model = new Model(grade);
        looks.Draw(model);
        // Mirrored about its own middle first and moved out to the right side after that;
        // BothSides then makes the left one. model.Chassis has to be fetched inside the lambda,
        // since reading it sets the place for the side being drawn.
        if (number > 0) foreach (var axle in looks.Axles) model.BothSides(_ => looks.DrawWheel(model.Chassis, Solids.Mirror * Matrix4x4.CreateTranslation(looks.OuterTrack(axle), looks.WheelRadius, axle), axle, grade));
        Bodies.Add(model.ShowBody(level, paint));
        model.ShowChassis(level, paint);
        model.ShowLampsAsOne(level);
        model.ShowGlow(level);
        if (number == 2) return [level];

        // Without stop lamps there is no light, so BrakeLights can hold fewer than two. It is the
        // renderer that is switched off here, not its object.
        if (model.ShowLight(Lamp.Stop, level) is { } brakes)
        {
            brakes.Enabled = false;
            BrakeLights.Add(brakes);
        }
        // The turn lights hang on the root and are not part of the level's list. The wheel models
        // are, so that they can be hidden together with the level.
        if (number == 0)
        {
            LeftTurn = Turn("Left turn", Lamp.Left, model);
            RightTurn = Turn("Right turn", Lamp.Right, model);
            return [level, .. FrontWheels.Concat(BackWheels).Select(w => w.Object.Child("Wheel LOD0")!)];
        }
        return [level];
    }

    /// <summary>
    /// Gives an object even when the model lacks such lamps; it is then empty, and callers need no
    /// check for null.
    /// </summary>
    private SceneObject Turn(string name, Lamp lamp, Model model)
    {
        var turn = new SceneObject(name, Root.Transform);
        model.ShowLight(lamp, turn);
        turn.SetActive(false);
        return turn;
    }

    private SimpleWheel[] Wheels(float axle) =>
    [
        .. new[] { -1, 1 }.Select(side =>
        {
            // The wheel turns about the middle of its tread.
            var inwards = looks.IsBig ? 0.16f : 0.1f;
            var place = VehicleRig.Spot(side < 0 ? "Left wheel" : "Right wheel", new(side * (looks.OuterTrack(axle) - inwards), looks.WheelRadius, axle), Root);
            var b = new MeshBuilder();
            // Shifted outwards by what the pivot was moved in, and mirrored after that on the
            // right. With an outer track of 0.9 a car's pivot is at 0.8 and the drawn origin at
            // 0.9, where the farther levels have it.
            looks.DrawWheel(b, Matrix4x4.CreateTranslation(-inwards, 0, 0) * (side > 0 ? Solids.Mirror : Matrix4x4.Identity), axle, near);
            var model = new SceneObject("Wheel LOD0", place.Transform).Add<MeshRenderer>();
            (model.Mesh, model.SharedMaterials) = (b.Finished("Wheel"), [Looks.Own]);
            var wheel = new SimpleWheel { Radius = looks.WheelRadius };
            place.Add(wheel);
            return wheel;
        }),
    ];

    private Particles CrashSmoke()
    {
        // Near the front end of the outline. With a rate of 0 it gives no smoke until something
        // raises the rate.
        var smoke = VehicleRig.Spot("Smoke", new(0, looks.Outline.Min.Y + 0.6f, looks.Outline.Max.Z - 0.5f), Root).Add<Particles>();
        (smoke.Rate, smoke.LifeSeconds, smoke.StartSize, smoke.EndSize) = (0, 2.5f, 0.4f, 2.2f);
        (smoke.StartColor, smoke.EndColor) = (new Rgba(0.3f, 0.3f, 0.31f, 0.5f), new Rgba(0.55f, 0.55f, 0.56f, 0));
        (smoke.StartVelocity, smoke.VelocitySpread) = (new Vector3(0, 1.4f, 0), new Vector3(0.4f));
        return smoke;
    }
}
