namespace Kestrune.Client.Comms;

/// <summary>The game servers, one of which is tried at a time, and how they are spoken to.</summary>
public class ClientSelector(List<CommsModel.ServerInfo> servers, ClientSocket.SocketProtocol protocol)
{
    private CommsModel.ServerInfo _currentServer = servers[0];

    public string host => _currentServer.host;

    public int port => protocol == ClientSocket.SocketProtocol.Websocket ? _currentServer.wsPort : _currentServer.port;

    public ClientSocket.SocketProtocol socketProtocol => protocol;

    /// <summary>After the last comes the first again.</summary>
    public void NextServer() => _currentServer = servers[(servers.IndexOf(_currentServer) + 1) % servers.Count];

    /// <param name="secure">Whether the servers' pages are encrypted, and so their web sockets.</param>
    public ClientSocket CreateClient(bool secure) =>
        protocol == ClientSocket.SocketProtocol.Websocket ? new WSClient2023 { secure = secure } : CreateTcpClient();

    public ClientSocket CreateTcpClient() => new TCPClient();
}
