namespace Haulvane.Engine;

/// <summary>What a routine can yield besides null (the next frame), another enumerator, a routine or an operation. One can be yielded again and again.</summary>
public abstract class Wait
{
    public static readonly Wait FixedStep = new Marker(), EndOfFrame = new Marker();

    public static Wait Seconds(float seconds) => new Clock(seconds, unscaled: false);

    /// <summary>Goes on at time scale 0.</summary>
    public static Wait RealSeconds(float seconds) => new Clock(seconds, unscaled: true);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>The time at which a wait that begins now is over, if it goes by a clock.</summary>
    internal virtual double Begin() => 0;

    internal virtual bool IsOver(double due) => true;

    private sealed class Marker : Wait;

    private sealed class Clock(float seconds, bool unscaled) : Wait
    {
        private double Now => unscaled ? Time.UnscaledNow : Time.Now;
        internal override double Begin() => Now + seconds;

        // A hair of tolerance, so that 0.1 s are three frames in spite of rounding.
        internal override bool IsOver(double due) => Now >= due - 1e-6;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool IsOver(double due) => condition();
    }
}
