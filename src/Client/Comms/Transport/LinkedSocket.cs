namespace Kestrune.Client.Comms;

/// <summary>
/// A connection to the game server over a <see cref="Link"/>. The payloads that have arrived are handled late in every frame.
/// </summary>
public abstract class LinkedSocket : ClientSocket
{
    protected LinkedSocket()
    {
        var scene = Scene.Current;
        // The empty action wakes a sleeping window, so that there is a frame in which the payloads are handled.
        link = new Link(
            Dial,
            scene.Clock.Source,
            () => scene.Main.Post(() => { }),
            error => scene.Main.Post(() => OnError(error))
        );
        var notifier = new Node(nameof(ApplicationQuitNotifier), scene.Root).Add<ApplicationQuitNotifier>();
        notifier.onApplicationQuit += link.Disconnect;
        FrameHooks.onLateFrame += OnDataReceived;
    }

    protected Link link { get; }

    public override void Connect(string host, int port) => link.Connect(host, port);

    public override void Disconnect()
    {
        link.Disconnect();
        OnBeginDisconnect();
    }

    public override bool IsConnected() => link.Connected;

    public override bool Send(MMessage message)
    {
        if (link.Send(_encoder.Encode(message)))
            return true;
        Bg.ReportError(SendFailure);
        return false;
    }

    /// <summary>The words in the log when a message can't be sent.</summary>
    protected abstract string SendFailure { get; }

    /// <summary>Opens a stream to a server. Called on a background thread.</summary>
    protected abstract Task<Stream> Dial(string host, int port, CancellationToken end);

    private void OnDataReceived()
    {
        while (link.TryTake(out var next))
            if (next.Type == LinkEventType.Connected)
                OnConnected();
            else if (next.Type == LinkEventType.Disconnected)
                OnDisconnected();
            else
                Try(() => OnReceive(_decoder.Decode(next.Payload!)));
    }
}
