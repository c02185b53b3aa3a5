using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Kestrune.Client.Tests;

/// <summary>Ports for servers that go away and come back.</summary>
internal static class Ports
{
    // Below the ports that systems give to new connections.
    private const int First = 20_000;
    private const int Count = 12_000;

    // A socket that nothing refers to would be closed.
    private static readonly ConcurrentBag<Socket> _claims = [];

    private static int _last = Random.Shared.Next(Count);

    /// <summary>
    /// Returns a free port of this machine. No other test gets it before this process ends, nor does another run of the tests,
    /// even while no server listens there.
    /// </summary>
    public static int Take()
    {
        while (true)
        {
            var place = new IPEndPoint(IPAddress.Loopback, First + Interlocked.Increment(ref _last) % Count);
            // The servers listen for TCP, so the same number for UDP is free to say that the port is taken.
            var claim = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                claim.Bind(place);
                using var listener = new TcpListener(place);
                listener.Start();
                _claims.Add(claim);
                return place.Port;
            }
            catch (SocketException)
            {
                claim.Dispose();
            }
        }
    }
}
