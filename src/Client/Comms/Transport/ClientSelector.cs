namespace Kestrune.Client.Comms;

/// <summary>Chooses the game server for the next attempt to connect, and creates the client.</summary>
public class ClientSelector(List<CommsModel.ServerInfo> servers, ClientSocket.SocketProtocol protocol)
{
    private CommsModel.ServerInfo _currentServer = servers[0];

    public string host => _currentServer.host;

    public int port => protocol == ClientSocket.SocketProtocol.Websocket ? _currentServer.wsPort : _currentServer.port;

    public ClientSocket.SocketProtocol socketProtocol => protocol;

    /// <summary>Switches to the next server; after the last one, the first comes again.</summary>
    public void NextServer() => _currentServer = servers[(servers.IndexOf(_currentServer) + 1) % servers.Count];

    /// <param name="secure">Whether web sockets are encrypted.</param>
    public ClientSocket CreateClient(bool secure) =>
        protocol == ClientSocket.SocketProtocol.Websocket ? new WSClient2023 { secure = secure } : CreateTcpClient();

    public ClientSocket CreateTcpClient() => new TCPClient();
}
