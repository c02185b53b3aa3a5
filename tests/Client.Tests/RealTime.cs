using System.Net;
using System.Net.Sockets;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>
/// Gives the network and the server real time between two frames of a clock that the test moves. On a busy machine that takes
/// longer, so that no request times out before its answer could have come.
/// </summary>
internal sealed class RealTime
{
    private const int MostWork = 2000;

    [ThreadStatic]
    private static RealTime? _own;

    private readonly Socket _near = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly byte[] _drop = new byte[1];

    private RealTime()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        _near.Connect(listener.LocalEndpoint);
        var far = listener.AcceptSocket();
        far.NoDelay = true;
        _ = Task.Run(() => Return(far));
    }

    public static void Pass(GameServer? server, params ReadOnlySpan<Scene> scenes)
    {
        var way = _own ??= new RealTime();
        way.Echo();
        if (!IsAnybodyAtWork(server, scenes))
            return;
        for (var i = 0; i < MostWork && IsAnybodyAtWork(server, scenes); i++)
            Thread.Sleep(1);
        way.Echo();
    }

    private static bool IsAnybodyAtWork(GameServer? server, ReadOnlySpan<Scene> scenes)
    {
        foreach (var scene in scenes)
            if (scene.Main.HasErrands)
                return true;
        return server is { IsAtWork: true };
    }

    /// <summary>
    /// Sends a byte to a socket of this process and waits for it to come back. By then, what was sent earlier has arrived, too.
    /// </summary>
    private void Echo()
    {
        _near.Send(_drop);
        _near.Receive(_drop);
    }

    private static async Task Return(Socket far)
    {
        var drop = new byte[1];
        while (await far.ReceiveAsync(drop) > 0)
        {
            // The server hands a message on to the thread pool twice, so the byte has to queue there twice, too.
            await Task.Yield();
            await Task.Yield();
            await far.SendAsync(drop);
        }
    }
}
