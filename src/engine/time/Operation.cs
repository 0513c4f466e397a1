namespace Haulvane.Engine;

/// <summary>Work that goes on over frames by itself, from the next frame on. Yield it from a routine to wait for it, or look at its state.</summary>
public abstract class Operation
{
    protected Operation() => Routines.Drive(this);

    public bool Done { get; protected set; }
    public bool Succeeded { get; protected set; }

    /// <summary>Does what is to do in this frame and calls <see cref="Finish"/> at the end.</summary>
    internal abstract void Step();

    private protected void Finish(bool succeeded) => (Succeeded, Done) = (succeeded, true);

    /// <summary>Whether work on another thread has ended. Frames stepped by hand are over in no time, so there one frame waits for it.</summary>
    private protected static bool IsOver(Task work)
    {
        if (!Screen.IsOpen) ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        return work.IsCompleted;
    }

    internal void Fail(Exception e)
    {
        PlatformLog.Exception(e, GetType().Name);
        Finish(false);
    }
}
