using System.Net;
using System.Net.Sockets;

namespace Kestrune.Client.Tests;

/// <summary>Ports for servers that go away and come back: no connection that begins meanwhile is given one of them.</summary>
internal static class Ports
{
    private const int First = 20_000;
    private const int Count = 12_000;

    private static int _last = Random.Shared.Next(Count);

    /// <summary>One that nobody else has.</summary>
    public static int Take()
    {
        while (true)
            try
            {
                var port = First + Interlocked.Increment(ref _last) % Count;
                using var listener = new TcpListener(IPAddress.Loopback, port);
                listener.Start();
                return port;
            }
            catch (SocketException) { }
    }
}
