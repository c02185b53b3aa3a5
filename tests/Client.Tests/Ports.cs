using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Kestrune.Client.Tests;

/// <summary>Finds free ports for the tests' servers, some of which are stopped and started again.</summary>
internal static class Ports
{
    // A socket that nothing refers to would be closed, and its port given away.
    private static readonly ConcurrentBag<Socket> _held = [];

    /// <summary>
    /// Asks the system for a free port. On Linux nobody else gets it before this process ends, even while no server listens there.
    /// </summary>
    public static int Take()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        // Only Linux lets a server listen at a port that another socket holds. Elsewhere the port is just free now.
        if (OperatingSystem.IsLinux())
            _held.Add(socket);
        else
            socket.Dispose();
        return port;
    }
}
