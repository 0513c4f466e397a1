/*
 * Checks which trigger and contact notices components receive, when, and how often. An Ear is
 * added to an object and writes each notice into Heard as a short text, so that a test can compare
 * the whole sequence after some steps. Notices are sent by physics steps, which means that nothing
 * arrives before Stage.Steps has run with a time scale above zero.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class NoticeTests
{
    public NoticeTests() => Stage.Clear();

    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        public float Hardest, Lasting;
        public Action<Contact>? OnTouch;

        protected internal override void OnTriggerEnter(Collider other) => Heard.Add("in " + other.Name);
        protected internal override void OnTriggerExit(Collider other) => Heard.Add("out " + other.Name);

        protected internal override void OnContactBegin(Contact c)
        {
            Heard.Add("hit " + c.OtherObject.Name);
            // Takes the part of the relative velocity that runs along the normal, so sliding along
            // a surface adds nothing. Hardest starts at 0 and therefore never becomes negative.
            foreach (var p in c.Points) Hardest = MathF.Max(Hardest, Vector3.Dot(c.RelativeVelocity, p.Normal));
            OnTouch?.Invoke(c);
        }

        protected internal override void OnContactLast(Contact c) => Lasting++;
    }

    private static Ear Trigger(Vector3 place, Vector3 size, int layer = 0)
    {
        var box = Stage.Box(place, size, "Trigger");
        box.IsTrigger = true;
        box.Object.Layer = layer;
        return box.Object.Add<Ear>();
    }

    [Fact]
    public void A_trigger_around_a_standing_truck_reports_at_the_next_step_and_again_when_made_again()
    {
        Stage.Ground(-50, -50, 100, (_, _) => 0);
        var truck = Stage.Mass(new Vector3(0, 1, 0), new Vector3(2, 2, 6), 8000, "Truck");
        Stage.Steps(200);
        Assert.True(truck.IsAsleep);

        var ear = Trigger(default, new Vector3(20));
        Assert.Empty(ear.Heard);
        // Frames at scale 0 run no physics step, so even five of them must not report the truck.
        Time.Scale = 0;
        Stage.Steps(5);
        Assert.Empty(ear.Heard);
        Time.Scale = 1;
        Stage.Steps(10);
        Assert.Equal(["in Truck"], ear.Heard);

        Objects.Destroy(ear.Object);
        Stage.Steps(2);
        // The ear went together with its trigger, so it hears no "out"; the list can still be read
        // because the test holds the component.
        Assert.Equal(["in Truck"], ear.Heard);
        ear = Trigger(default, new Vector3(20));
        Stage.Steps(2);
        Assert.Equal(["in Truck"], ear.Heard);

        // Here the other side goes while the ear lives on, and that has to be reported as leaving.
        Objects.Destroy(truck.Object);
        Stage.Steps(3);
        Assert.Equal(["in Truck", "out Truck"], ear.Heard);
    }

    [Fact]
    public void Triggers_see_solids_with_a_foreign_body_on_layers_that_meet()
    {
        Physics.SetMeets(7, 8, false);
        var (ear, deaf) = (Trigger(default, new Vector3(20)), Trigger(default, new Vector3(20), 7));
        // Neither this box nor the trigger has a body, so it is never reported although it lies
        // inside.
        Stage.Box(default, Vector3.One, "Fixed");
        var still = Stage.Mass(new Vector3(3, 0, 0), Vector3.One, name: "Kinematic");
        still.Kinematic = true;
        still.Object.Layer = 8;
        var carrier = Stage.Mass(new Vector3(-3, 0, 0), Vector3.One, name: "Carrier");
        carrier.Kinematic = true;
        // This trigger hangs below the carrier and so belongs to its body, which it must not
        // report. Its being a trigger also keeps it out of the other ears' lists.
        var own = Trigger(new Vector3(-3, 0, 0), Vector3.One);
        own.Transform.SetParent(carrier.Transform);
        Stage.Steps(2);
        Assert.Equal(["in Carrier", "in Kinematic"], ear.Heard.Order());
        Assert.Equal(["in Carrier"], deaf.Heard);
        Assert.Empty(own.Heard);

        // The carrier moves from one place inside the trigger to another, which gives no notice;
        // only the body sent to 100 has left.
        carrier.Position = new Vector3(3, 0, 0);
        still.Position = new Vector3(100, 0, 0);
        ear.Heard.Clear();
        Stage.Steps(1);
        Assert.Equal(["out Kinematic"], ear.Heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_head_on_hit_counts_its_speed_on_both_sides_and_begins_once(bool fixedWall)
    {
        var wall = Stage.Box(new Vector3(0, 2, 10), new Vector3(20, 4, 2), "Wall");
        Body? other = null;
        if (!fixedWall)
        {
            other = wall.Object.Add<Body>();
            other.Mass = 20000;
            other.Freeze = Freeze.All & ~Freeze.Z;
        }
        var car = Stage.Mass(new Vector3(0, 2, 0), new Vector3(2, 1, 4), 1500, "Car");
        car.Freeze = Freeze.Y | Freeze.Turns;
        var (a, b) = (car.Object.Add<Ear>(), wall.Object.Add<Ear>());
        Body? met = null;
        a.OnTouch = c => met = c.OtherBody;
        car.Velocity = new Vector3(0, 0, 12);
        for (var i = 0; i < 100; i++)
        {
            // An impulse of 120 on 1500 kg adds 0.08 m/s per step. This steady pressure keeps the
            // car on the wall, so the contact lasts instead of ending and beginning again.
            if (a.Heard.Count > 0) car.Push(new Vector3(0, 0, 1500 * 4 * 0.02f), car.Position);
            Stage.Steps(1);
        }
        Assert.Equal(["hit Wall"], a.Heard);
        Assert.Equal(["hit Car"], b.Heard);
        Assert.Same(other, met);
        // The full 12 m/s is the speed before the impact was solved. Both sides get it as a
        // positive number, so normal and velocity are turned to suit each receiver.
        Assert.Equal(12, a.Hardest, 0.01f);
        Assert.Equal(a.Hardest, b.Hardest, 0.001f);
        // The gap of 7 m is closed at 0.24 m per step, so the touch comes at about step 30 and
        // leaves some 70 steps of contact.
        Assert.True(a.Lasting > 55 && a.Lasting == b.Lasting, $"{a.Lasting} {b.Lasting}");
    }

    [Fact]
    public void A_grazing_contact_counts_nothing()
    {
        Stage.Box(new Vector3(0, -1, 0), new Vector3(100, 2, 100), "Floor");
        var car = Stage.Mass(new Vector3(0, 0.5f, 0), new Vector3(2, 1, 4), 1500, "Car");
        car.Velocity = new Vector3(0, 0, 12);
        var ear = car.Object.Add<Ear>();
        Stage.Steps(20);
        Assert.Equal(["hit Floor"], ear.Heard);
        // Of the 12 m/s along the floor nothing may count; the tolerance covers the 0.2 m/s that
        // gravity adds in a step.
        Assert.Equal(0, ear.Hardest, 0.25f);
    }
}
