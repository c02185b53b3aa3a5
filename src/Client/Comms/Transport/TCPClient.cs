namespace Kestrune.Client.Comms;

/// <summary>The connection over TCP. What has arrived is handed on late in every frame, all of it, in order.</summary>
public class TCPClient : ClientSocket
{
    private readonly TcpLink _client;

    public TCPClient()
    {
        var scene = Scene.Current;
        // The post is empty: it only wakes a window that sleeps, so that a frame comes and with it the late update.
        _client = new TcpLink(
            scene.Clock.Source,
            () => scene.Main.Post(() => { }),
            error => scene.Main.Post(() => OnError(error))
        );
        var notifier = new Node(nameof(ApplicationQuitNotifier), scene.Root).Add<ApplicationQuitNotifier>();
        notifier.onApplicationQuit += _client.Disconnect;
        FrameHooks.onLateFrame += OnDataReceived;
    }

    public override SocketProtocol socketProtocol => SocketProtocol.Tcp;

    public override void Connect(string host, int port) => _client.Connect(host, port);

    public override void Disconnect()
    {
        _client.Disconnect();
        OnBeginDisconnect();
    }

    public override bool IsConnected() => _client.Connected;

    public override bool Send(MMessage message)
    {
        if (_client.Send(_encoder.Encode(message)))
            return true;
        Bg.ReportError("Socekt Send While Disconnected error!");
        return false;
    }

    private void OnDataReceived()
    {
        while (_client.TryTake(out var next))
            if (next.Type == LinkEventType.Connected)
                OnConnected();
            else if (next.Type == LinkEventType.Disconnected)
                OnDisconnected();
            else
                Try(() => OnReceive(_decoder.Decode(next.Payload!)));
    }
}
