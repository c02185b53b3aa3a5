namespace Kestrune.Client.Comms;

/// <summary>The game servers, one of which is tried at a time.</summary>
public class ClientSelector(List<CommsModel.ServerInfo> servers, ClientSocket.SocketProtocol protocol)
{
    private CommsModel.ServerInfo _currentServer = servers[0];

    public string host => _currentServer.host;

    public int port => _currentServer.port;

    public ClientSocket.SocketProtocol socketProtocol => protocol;

    /// <summary>After the last comes the first again.</summary>
    public void NextServer() => _currentServer = servers[(servers.IndexOf(_currentServer) + 1) % servers.Count];

    public ClientSocket CreateTcpClient() => new TCPClient();
}
