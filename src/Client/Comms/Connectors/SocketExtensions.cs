using System.Net.Sockets;

namespace Kestrune.Client.Comms;

/// <summary>Tells whether plain sockets are still open.</summary>
public static class SocketExtensions
{
    /// <summary>Whether a socket is open. One that is ready to be read, but has no data, was closed by the other end.</summary>
    public static bool IsConnected(Socket socket)
    {
        try
        {
            return !(socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }
}
