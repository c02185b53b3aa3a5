using System.Net.Sockets;
using Kestrune.Wire;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;

namespace Kestrune.LocalServer;

/// <summary>Serves each connection of the game socket: reads its messages and has them answered.</summary>
internal sealed class Connections(Func<Session, MMessage, ValueTask> answer, Action<Session> left)
{
    private const int MaxRequest = 16 * 1024;
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(1);

    private readonly Decoder _decoder = new();

    public async Task ServeAsync(ConnectionContext connection)
    {
        NoticeDeadPeers(connection);
        var session = new Session();
        var writing = session.WriteAsync(connection.Transport.Output);
        try
        {
            var stopping = connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested;
            using var end = CancellationTokenSource.CreateLinkedTokenSource(session.Ended, stopping ?? default);
            await ReadAsync(session, connection.Transport.Input.AsStream(), end.Token);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or InvalidDataException) { }
        finally
        {
            session.Close();
            left(session);
            var isStuck = await Task.WhenAny(writing, Task.Delay(Farewell)) != writing;
            if (isStuck)
                session.Drop();
            // What still waits on its way to somebody who doesn't read would keep the connection open for ever.
            if (isStuck || session.IsUnread)
                connection.Abort();
            await writing;
        }
    }

    private async Task ReadAsync(Session session, Stream input, CancellationToken end)
    {
        var reader = new FrameReader(input, MaxRequest);
        while (await reader.ReadAsync(end) is { } payload)
        {
            if (_decoder.TryDecode(payload, out var message, out _))
                await answer(session, message);
            else
                session.Send(ServerError.MessageFormat);
        }
    }

    // A client sends nothing while it is minimised, so silence says nothing: the system asks the other end instead.
    private static void NoticeDeadPeers(ConnectionContext connection)
    {
        if (connection.Features.Get<IConnectionSocketFeature>()?.Socket is not { } socket)
            return;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 10);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 5);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);
    }
}
