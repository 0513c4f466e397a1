using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>A link without a socket, for a client whose server is the emulator: it opens at once.</summary>
public sealed class EmulatorNetwork : AbstractNetwork
{
    private bool disposed_;

    public override void Connect(string url, int port)
    {
        Log.Temp($"[VirtualNetwork::Connect] connecting to {url}:{port}");
        ConnectionCompleted = true;
        OnOpened();
    }

    /// <summary>Client packets reach the emulator past this link.</summary>
    public override bool Send(byte[] command) => !disposed_;

    public override void Update(float deltaTime)
    {
    }

    public override void Close(string? command) => OnClosed(command);

    public override void Dispose()
    {
        if (!disposed_)
        {
            disposed_ = true;
            Close("Dispose");
            base.Dispose();
        }
    }
}
