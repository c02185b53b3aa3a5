/*
 * Checks the link's state before it connects or disconnects, and dials a ClientWebSocket whose
 * traffic is handed on as a stream. Dial runs in the background and stores the socket;
 * OnDisconnected later reads it on the main thread to report an unusual close.
 */
using System.Net.WebSockets;

namespace Kestrune.Client.Comms;

/// <summary>A connection to the game server over a web socket, for networks that let only web pages through.</summary>
public class WSClient2023 : LinkedSocket
{
    private ClientWebSocket? _impl;

    /// <summary>Whether the connection is encrypted.</summary>
    public bool secure { get; init; } = true;

    public override SocketProtocol socketProtocol => SocketProtocol.Websocket;

    protected override string SendFailure => "WebSocket Send While Disconnected error!";

    protected override string ReceiveFailure => "WebSocket onDataRcvd ERROR:";

    public override void Connect(string host, int port)
    {
        // An attempt still under way doesn't count as connected, so a second call passes here, and
        // Link.Connect closes the earlier attempt.
        if (IsConnected())
        {
            Bg.ReportError("Connect invoked while connected, aborting");
            return;
        }
        Bg.Report($"websocket connecting to:{Address(host, port)}");
        base.Connect(host, port);
    }

    public override void Disconnect()
    {
        if (IsConnected())
        {
            base.Disconnect();
            return;
        }
        Bg.ReportError("Disconnect invoked while already disconnected");
        // An attempt to connect would otherwise go on.
        link.Disconnect();
    }

    protected override void OnDisconnected()
    {
        // CloseStatus is null after an attempt that never connected, so nothing is logged then.
        if (_impl?.CloseStatus is { } closeCode and not WebSocketCloseStatus.NormalClosure)
            Bg.ReportError($"WebSocket OnClose closeCode not normal:{closeCode}");
        base.OnDisconnected();
    }

    protected override async Task<Stream> Dial(string host, int port, CancellationToken end)
    {
        var socket = _impl = new ClientWebSocket();
        try
        {
            await socket.ConnectAsync(Address(host, port), end);
            return new WebSocketFrames(socket);
        }
        catch
        {
            // After a failed or cancelled connect there is no WebSocketFrames through which the
            // socket could be released.
            socket.Dispose();
            throw;
        }
    }

    private Uri Address(string host, int port) => new UriBuilder(secure ? "wss" : "ws", host, port).Uri;
}
