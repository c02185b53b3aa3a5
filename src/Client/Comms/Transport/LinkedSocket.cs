namespace Kestrune.Client.Comms;

/// <summary>A connection over a link. What has arrived is handed on late in every frame, all of it, in order.</summary>
public abstract class LinkedSocket : ClientSocket
{
    protected LinkedSocket()
    {
        var scene = Scene.Current;
        // The post is empty: it only wakes a window that sleeps, so that a frame comes and with it the late update.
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

    /// <summary>What the log says of a message that can't go out.</summary>
    protected abstract string SendFailure { get; }

    /// <summary>Calls a server, on any thread.</summary>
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
