/*
 * Follows components from waking to their end by means of probes that write down their callbacks.
 * A test builds objects, runs frames with Step or Loop.Step, and compares the text from
 * Probe.Taken, which also empties the list, so each comparison covers only what happened since the
 * last. The tests cover destruction, activation, cloning, templates, failures and injection.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class LifeTests : EngineTest
{
    /// <summary>
    /// The list is static and would carry over calls from an earlier test.
    /// </summary>
    public LifeTests() => Probe.Calls.Clear();

    [Fact]
    public void Destroyed_is_gone_at_once_and_removed_before_the_frame_is_drawn()
    {
        var o = new SceneObject("car") { Tag = "TrafficCar", Layer = 7 };
        o.Transform.Position = new Vector3(1, 2, 3);
        var probe = o.Add<Probe>();
        Step(1);
        Probe.Taken();
        var atDrawing = "";
        // Taking the calls at drawing time shows that the end came before the frame was drawn and
        // not after it.
        Action look = () => atDrawing = Probe.Taken();
        Loop.Drawing += look;
        probe.InFrame = () => { Objects.Destroy(o); Assert.False(Objects.Exists(o)); Assert.False(probe.Exists()); };
        Loop.Step();
        Loop.Drawing -= look;

        Assert.Equal("car off, car ends", atDrawing);
        // One late call comes from the first frame and one from the frame of the destruction, so
        // OnLate still runs after Destroy in the same frame.
        Assert.Equal(2, probe.LateCount);
        Assert.False(((SceneObject?)null).Exists());
        o.Transform.Position = default;
        o.Name = "other";
        o.SetActive(false);
        // A destroyed object can still be read, but the writes above have changed nothing and
        // raised no error.
        Assert.Equal(("car", "TrafficCar", 7, new Vector3(1, 2, 3)), (o.Name, o.Tag, o.Layer, o.Transform.Position));
        // A component added to a dead object gets no callbacks, and a routine that would run
        // forever counts as done at once.
        Assert.True(o.Add<Probe>().StartRoutine(Forever()).Done);
        Assert.Equal("", Probe.Taken());
        Assert.Empty(Failures);
    }

    [Fact]
    public void DestroyNow_ends_children_first_inside_the_call_and_keeps_the_last_pose()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent.Transform);
        var other = new SceneObject("other", parent.Transform);
        parent.Transform.Position = new Vector3(10, 0, 0);
        child.Transform.LocalPosition = new Vector3(0, 0, 5);
        foreach (var o in new[] { parent, child, other }) o.Add<Probe>();
        Probe.Taken();

        Objects.Destroy(child);
        // The child is already waiting for its end. DestroyNow carries it out inside the call, and
        // the later frames must not end it again.
        Objects.DestroyNow(child);
        Assert.Equal("child off, child ends", Probe.Taken());
        Assert.Equal([other.Transform], parent.Transform.Children);
        Objects.DestroyNow(parent);
        Assert.Equal("other off, other ends, parent off, parent ends", Probe.Taken());
        parent.Transform.Position = new Vector3(50, 0, 0);
        // The child keeps the place it had when it ended, 10 from the parent plus its own 5;
        // moving the dead parent no longer carries it along.
        Assert.Equal(new Vector3(10, 0, 5), child.Transform.Position);
        Step(2);
        Assert.Equal("", Probe.Taken());
    }

    [Fact]
    public void An_inactive_child_wakes_once_at_its_first_activation()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        var child = new SceneObject("child", parent.Transform);
        var probe = child.Add<Probe>();
        Step(2);
        Assert.Equal("", Probe.Taken());
        parent.SetActive(true);
        // Waking and enabling happen inside SetActive, whereas starting waits for the next frame.
        Assert.Equal("child wakes, child on", Probe.Taken());
        parent.SetActive(false);
        parent.SetActive(true);
        // The second activation only enables, since waking happens once.
        Assert.Equal("child off, child on", Probe.Taken());
        Step(2);
        Assert.Equal("child starts", Probe.Taken());
        Assert.Equal(2, probe.FrameCount);
    }

    [Fact]
    public void A_component_added_disabled_wakes_but_is_not_enabled()
    {
        // Enabled is set before Add, so the component enters the object already disabled: it
        // wakes, but is neither enabled nor started.
        new SceneObject("o").Add(new Probe { Enabled = false });
        Step(2);
        Assert.Equal("o wakes", Probe.Taken());
    }

    [Fact]
    public void A_clone_wakes_whole_before_its_first_enable_inside_the_call_by_order()
    {
        var template = new SceneObject("truck", scene: Scenes.Templates);
        template.Add<Probe>();
        new SceneObject("wheel", template.Transform).Add<Probe>();
        new SceneObject("driver", template.Transform).Add<EarlyProbe>();
        new SceneObject("spare", template.Transform).Add<Probe>().Object.SetActive(false);
        template.Transform.LocalPosition = new Vector3(0, 1, 0);
        Step(2);
        Assert.Equal("", Probe.Taken());

        var copy = Objects.Clone(template);
        // All parts wake before any is enabled. The driver goes first through its Order of -10,
        // and the inactive spare does not appear.
        Assert.Equal("driver wakes, truck(Clone) wakes, wheel wakes, driver on, truck(Clone) on, wheel on", Probe.Taken());
        Assert.Equal(new Vector3(0, 1, 0), copy.Transform.Position);
        // The pose counts in the world, so the parent's height of 1 is not added.
        Assert.Equal(new Vector3(7, 0, 0), Objects.Clone(template, copy.Transform, new Pose(new(7, 0, 0), Quaternion.Identity)).Transform.Position);
        Probe.Taken();
        Step(1);
        // Order sorts the starts across objects, so the drivers of both clones come before either
        // truck.
        Assert.StartsWith("driver starts, driver starts, truck(Clone) starts", Probe.Taken());
    }

    [Fact]
    public void New_objects_in_a_template_never_wake()
    {
        var template = new SceneObject("template", scene: Scenes.Templates);
        new SceneObject("child", template.Transform).Add<Probe>();
        template.SetActive(false);
        template.SetActive(true);
        Step(1);
        Assert.Equal("", Probe.Taken());
        Assert.NotNull(template.GetInChildren<Probe>());
    }

    [Fact]
    public void A_throwing_component_stops_neither_its_neighbour_nor_its_own_next_frame()
    {
        var bad = new SceneObject("bad").Add(new Probe { InFrame = () => throw new InvalidOperationException("broken") }) as Probe;
        var good = new SceneObject("good").Add<Probe>();
        Step(5);
        // An exception in OnFrame costs the component neither its OnLate in that frame nor its
        // later frames.
        Assert.Equal((5, 5, 5), (bad!.FrameCount, good.FrameCount, bad.LateCount));
        Assert.Equal(5, Failures.Count(f => f.Contains("bad") && f.Contains("broken")));
    }

    [Fact]
    public void Members_are_injected_before_wake_in_scenes_clones_and_added_components()
    {
        Office? inScene = null, asleep = null;
        Scenes.Register("World/Town", () =>
        {
            // The office is made before the installer that binds its clerk, so injection has to
            // wait until the scene is built and still come before the waking.
            inScene = new SceneObject("early").Add<Office>();
            asleep = new SceneObject("asleep").Add<Office>();
            asleep.Object.SetActive(false);
            new SceneObject("installer").Add<ClerkInstaller>();
            return [];
        });
        Scenes.LoadNow("Town");
        var clerk = inScene!.ClerkAtWake;
        Assert.NotNull(clerk);
        Assert.Same(clerk, asleep!.Clerk);
        // The office never woke, yet it was injected, and its clone gets the same clerk.
        Assert.Same(clerk, Objects.Clone(asleep.Object).Get<Office>()!.Clerk);
        Assert.Same(clerk, new SceneObject("new").Add<Office>().ClerkAtWake);
        Assert.Empty(Failures);

        Scenes.Active.Container.Bind(new Clerk());
        // A second binding for the same type is reported as a failure, and the first stays in
        // force.
        Assert.Single(Failures);
        Assert.Same(clerk, Scenes.Active.Container.Resolve<Clerk>());
    }

    [Fact]
    public void Last_callbacks_find_their_neighbours_and_leave_nothing_behind()
    {
        var o = new SceneObject("o");
        var probe = o.Add<Probe>();
        o.Add<EarlyProbe>();
        var found = false;
        // During its last callback an object still finds its neighbours. What is created beneath
        // it at that moment has to go with it.
        probe.InDestroy = () => { found = o.Get<EarlyProbe>() != null; new SceneObject("late", o.Transform).Add<Probe>(); };
        Objects.Destroy(o);
        // Searching from outside no longer finds the component, although its callbacks are still
        // to come.
        Assert.Null(Objects.Find<EarlyProbe>());
        Step(1);
        Assert.True(found);
        Assert.Empty(Objects.All<Probe>(true));
    }

    private static System.Collections.IEnumerator Forever() { while (true) yield return null; }
}
