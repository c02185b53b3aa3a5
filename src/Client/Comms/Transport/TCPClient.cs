/*
 * Supplies LinkedSocket with a raw TCP stream, which the static Call also opens without an
 * instance.
 */
using System.Net.Sockets;

namespace Kestrune.Client.Comms;

/// <summary>A connection to the game server over TCP.</summary>
public class TCPClient : LinkedSocket
{
    public override SocketProtocol socketProtocol => SocketProtocol.Tcp;

    protected override string SendFailure => "Socekt Send While Disconnected error!";

    /// <summary>Connects to a server over plain TCP.</summary>
    public static async Task<Stream> Call(string host, int port, CancellationToken end)
    {
        // NoDelay sends small frames at once instead of gathering them.
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(host, port, end);
            // Disposing the stream closes the socket too, so Link needs only the stream.
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            // No stream owns the socket after a failed or cancelled connect.
            socket.Dispose();
            throw;
        }
    }

    protected override Task<Stream> Dial(string host, int port, CancellationToken end) => Call(host, port, end);
}
