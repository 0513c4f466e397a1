/*
 * Checks tweens, sequences and the animator by stepping the engine's loop by hand. The constructor
 * resets the services before each test, because they are shared by the whole process. Run then
 * moves time on in frames of 0.05 s, and the tests compare values and counted callbacks with what
 * that time should give.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class TweenTests
{
    public TweenTests() => Services.ResetAll();

    private static void Run(float seconds)
    {
        // Rounds to whole frames, so a product such as 13.9999 doesn't lose one.
        for (var i = 0; i < (int)MathF.Round(seconds * 20); i++) Loop.Step(0.05f);
    }

    [Fact]
    public void Complete_runs_the_end_once_inside_the_call_and_kill_never()
    {
        float a = 0, b = 0;
        int completions = 0, kills = 0;
        var first = Tweens.To(() => a, v => a = v, 10, 1).OnComplete(() => completions++);
        var second = Tweens.To(() => b, v => b = v, 10, 1).OnComplete(() => kills++);
        Run(0.5f);
        // No ease is set, and at half time the default has covered about three quarters: 10 * (1 -
        // 0.5 * 0.5) = 7.5.
        Assert.InRange(a, 7.4f, 7.6f);

        first.Complete();
        Assert.Equal((10f, 1), (a, completions));
        second.Kill();
        var rest = b;
        // Calls on tweens that have ended must change nothing: no second completion, and the
        // killed one neither jumps to its end nor moves on.
        first.Complete();
        first.Kill();
        second.Complete();
        Run(1);
        Assert.Equal((1, 0, rest), (completions, kills, b));
    }

    [Fact]
    public void Ends_silently_with_its_object()
    {
        var o = new SceneObject("truck");
        var calls = 0;
        // Steps add 100 and endings 1, so a wrong sum tells which callback ran.
        Tweens.Move(o.Transform, Vector3.UnitX, 0.2f).OnStep(() => calls += 100).OnComplete(() => calls++).OnEnd(() => calls++);
        Objects.Destroy(o);
        Run(1);
        Assert.Equal(0, calls);
    }

    [Fact]
    public void Start_value_is_read_at_the_first_step_and_no_duration_ends_there()
    {
        float value = 0;
        var done = false;
        Tweens.To(() => value, v => value = v, 10, 1).Ease(Ease.Linear);
        // Set after the tween was made but before its first step. Halfway from 6 to 10 is 8; a
        // start value read at creation would give 5.
        value = 6;
        Run(0.5f);
        Assert.Equal(8, value, 3);
        Tweens.To(() => value, v => value = v, 3, 0).OnComplete(() => done = true);
        Assert.False(done);
        Loop.Step(0.01f);
        Assert.True(done);
    }

    /// <summary>
    /// With 10 per stroke of one second, Restart at 2.5 s is halfway through its third stroke, at
    /// 5. BackAndForth is on its way back at 1.5 s and forward again at 2.25 s. GoOn adds the
    /// finished strokes: 20 + 5 = 25.
    /// </summary>
    [Theory]
    [InlineData(LoopKind.Restart, 2.5f, 5f)]
    [InlineData(LoopKind.BackAndForth, 1.5f, 5f)]
    [InlineData(LoopKind.BackAndForth, 2.25f, 2.5f)]
    [InlineData(LoopKind.GoOn, 2.5f, 25f)]
    public void Loops(LoopKind kind, float seconds, float expected)
    {
        float value = 0;
        var strokes = 0;
        Tweens.To(() => value, v => value = v, 10, 1).Ease(Ease.Linear).Loops(-1, kind).OnStroke(() => strokes++);
        Run(seconds);
        Assert.Equal(expected, value, 2);
        Assert.Equal((int)seconds, strokes);
    }

    [Fact]
    public void Interface_moves_while_the_world_stands_still()
    {
        Time.Scale = 0;
        var rect = new SceneObject("panel").Add<UiRect>();
        var car = new SceneObject("car").Transform;
        Tweens.PlaceX(rect, 40, 0.5f);
        Tweens.Move(car, Vector3.One, 0.5f);
        Run(1);
        Assert.Equal(40, rect.Anchored.X);
        Assert.Equal(Vector3.Zero, car.Position);
    }

    [Fact]
    public void Turns_the_short_way_and_about_own_axes()
    {
        var a = new SceneObject("a").Transform;
        a.Euler = new Vector3(0, 350, 0);
        // From 350 to 20 is 30 degrees across zero, so half time lies at 365, which reads as 5.
        // The long way round would pass 185.
        Tweens.Turn(a, new Vector3(0, 20, 0), 1).Ease(Ease.Linear);
        var b = new SceneObject("b").Transform;
        Tweens.TurnBy(b, new Vector3(0, 0, 360), 1).Ease(Ease.Linear);
        Run(0.5f);
        Assert.Equal(5, a.Euler.Y, 2);
        Assert.Equal(180, b.Euler.Z, 2);
        Run(0.5f);
        Assert.Equal(20, a.Euler.Y, 2);
        // A full turn ends where it began, so the rotations are compared, as an Euler angle might
        // read 0 or 360.
        Assert.True(Turn.Angle(Quaternion.Identity, b.Rotation) < 0.1f);
    }

    [Fact]
    public void Shake_ends_exactly_where_it_began()
    {
        var rect = new SceneObject("popup").Add<UiRect>();
        rect.Anchored = new Vector2(0.1f, 7.3f);
        var farthest = 0f;
        Tweens.ShakePlace(rect, 0.5f, 10).OnStep(() => farthest = MathF.Max(farthest, (rect.Anchored - new Vector2(0.1f, 7.3f)).Length()));
        Run(1);
        // Compares exactly: offsets added and taken away again could leave a rounding error, so
        // the start value itself has to be back.
        Assert.Equal(new Vector2(0.1f, 7.3f), rect.Anchored);
        Assert.InRange(farthest, 2, 10.01f);
    }

    [Fact]
    public void Sequence_plays_parts_in_time_and_back_again()
    {
        float a = 0, b = 0;
        var log = "";
        // On the time line a goes to 10 from 0 to 1 s, the text follows at 1 s and b runs from 1
        // to 2 s. The inserted tween overlaps them from 0.5 to 1.5 s and has the last word on a.
        var s = Tweens.Sequence().Append(Tweens.To(() => a, v => a = v, 10, 1)).Append(() => log += "middle ")
            .Append(Tweens.To(() => b, v => b = v, 10, 1)).Insert(0.5f, Tweens.To(() => a, v => a = v, -10, 1)).Keep().Paused();
        s.OnComplete(() => log += "end ");
        Run(1);
        Assert.Equal(0, a);
        Assert.Equal(2, s.Duration);

        s.Play();
        Run(1.5f);
        Assert.Equal((-10f, "middle "), (a, log));
        Assert.InRange(b, 7, 8);
        Run(1);
        Assert.Equal((10f, "middle end ", false), (b, log, s.IsPlaying));

        s.PlayBackwards();
        Run(2.1f);
        Assert.Equal((0f, 0f), (a, b));
        s.Replay();
        Run(2.1f);
        // The log holds two forward plays; playing backwards added no text.
        Assert.Equal((-10f, 10f, "middle end middle end "), (a, b, log));
    }

    [Theory]
    [InlineData(3, LoopKind.Restart, "tick tick tick ")]
    [InlineData(4, LoopKind.BackAndForth, "tick tick ")]
    public void A_repeated_sequence_reaches_its_end_each_time(int strokes, LoopKind kind, string expected)
    {
        float a = 0, most = 0;
        var log = "";
        // The 0.33 s don't fit whole frames, so a stroke ends within a frame. The highest value
        // written shows that the end was still reached before the next stroke began. Back and
        // forth, the callback runs on the two forward strokes of four.
        Tweens.Sequence().Append(Tweens.To(() => a, v => most = MathF.Max(most, a = v), 1, 0.33f)).Append(() => log += "tick ").Loops(strokes, kind);
        Run(0.4f);
        Assert.Equal(1, most);
        Run(2);
        Assert.Equal(expected, log);
    }

    [Fact]
    public void Kill_all_finds_the_target_and_the_bound_object()
    {
        var rect = new SceneObject("row").Add<UiRect>();
        float x = 0;
        // One tween has the rect as its target, the other is merely bound to it; one call must end
        // both.
        Tweens.PlaceX(rect, 100, 1);
        Tweens.To(() => x, v => x = v, 100, 1).BindTo(rect);
        Tweens.KillAll(rect);
        Run(1);
        Assert.Equal((0f, 0f), (x, rect.Anchored.X));
    }

    [Fact]
    public void Animator_plays_its_clips_and_calls_what_exists()
    {
        var o = new SceneObject("barrier");
        var arm = new SceneObject("arm", o.Transform);
        var listener = o.Add<Listener>();
        var clip = new PoseClip
        {
            Tracks = [new PoseTrack { Path = "arm", Keys = [new(0, Vector3.Zero, Quaternion.Identity, Vector3.One), new(1, Vector3.UnitY, Quaternion.Identity, Vector3.One)] }],
            Events = [new ClipEvent { At = 0.5f, Method = "Half" }, new ClipEvent { At = 0.6f, Method = "Nobody" }],
        };
        var animator = new Animator { States = [new() { Name = "closed" }, new() { Name = "open", Clip = clip, Next = "closed" }] };
        o.Add(animator);
        Assert.Equal("closed", animator.State);
        animator.Play("open");
        // Past both events: the one at 0.6 s names a method that no component has and must do no
        // harm.
        Run(0.7f);
        Assert.Equal(0.7f, arm.Transform.LocalPosition.Y, 2);
        Run(0.5f);
        // After 1.2 s the clip is over and its Next state has taken over. That state has no clip,
        // so the arm stays where the last key left it.
        Assert.Equal(("closed", 1, 1f), (animator.State, listener.Calls, arm.Transform.LocalPosition.Y));
    }

    [Fact]
    public void A_looping_clip_raises_each_event_once_a_round()
    {
        var o = new SceneObject("lamp");
        var listener = o.Add<Listener>();
        // Rounds end exactly with a frame.
        var clip = new PoseClip { Seconds = 0.5f, Loops = true, Events = [new ClipEvent { At = 0, Method = "Half" }] };
        o.Add(new Animator { Speed = 2.5f, States = [new() { Name = "on", Clip = clip }] });
        // Seven frames play 7 * 0.1 * 2.5 = 1.75 s of the clip. Rounds begin at 0, 0.5, 1 and 1.5
        // s, which makes four calls.
        for (var i = 0; i < 7; i++) Loop.Step(0.1f);
        Assert.Equal(4, listener.Calls);
    }

    private sealed class Listener : Component
    {
        public int Calls;
        /// <summary>
        /// Called by its name from the clip events, so renaming it breaks the tests.
        /// </summary>
        private void Half() => Calls++;
    }
}
