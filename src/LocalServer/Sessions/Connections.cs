/*
 * Reduces a game socket or a web socket to streams, an abort action and two tokens, so that one
 * private method can serve both. That method starts the session's writer, then reads frames and
 * awaits the answer to each before it takes the next. When reading ends, it closes the session,
 * reports it through left and gives the writer a short time to empty its queue before it cuts the
 * connection.
 */
using System.Net;
using System.Net.Sockets;
using Kestrune.Wire;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Kestrune.LocalServer;

/// <summary>Serves the players' connections, by game socket or web socket: reads messages and has them answered.</summary>
internal sealed class Connections(Func<Session, MMessage, ValueTask> answer, Action<Session> left)
{
    private const int MaxRequest = 16 * 1024;
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Shared by all connections served here, so it has to cope with calls from several threads at
    /// once.
    /// </summary>
    private readonly Decoder _decoder = new();

    public Task ServeAsync(ConnectionContext connection)
    {
        NoticeDeadPeers(connection);
        // Without this feature the token stays the default one, which is never cancelled.
        var stopping = connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested;
        var (input, output) = (connection.Transport.Input.AsStream(), connection.Transport.Output.AsStream());
        var address = (connection.RemoteEndPoint as IPEndPoint)?.Address;
        return ServeAsync(address, input, output, connection.Abort, connection.ConnectionClosed, stopping ?? default);
    }

    /// <summary>Serves a player who connects through a web socket, and passes on all other requests.</summary>
    public async Task ServeAsync(HttpContext context, RequestDelegate next)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            await next(context);
            return;
        }
        await using var stream = new WebSocketFrames(await context.WebSockets.AcceptWebSocketAsync(), MaxRequest);
        var stopping = context.RequestServices.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping;
        await ServeAsync(
            context.Connection.RemoteIpAddress,
            stream,
            stream,
            context.Abort,
            context.RequestAborted,
            stopping
        );
    }

    private async Task ServeAsync(
        IPAddress? address,
        Stream input,
        Stream output,
        Action abort,
        CancellationToken hungUp,
        CancellationToken stopping
    )
    {
        var session = new Session { House = House.Of(address), HungUp = hungUp };
        // Runs beside the reading, so that messages can leave while the next request is awaited.
        var writing = session.WriteAsync(output);
        try
        {
            // Reading stops when the session is dropped, its writer ends or the server stops. A
            // hang-up isn't linked here, so requests that have already arrived can still be
            // answered.
            using var end = CancellationTokenSource.CreateLinkedTokenSource(session.Ended, stopping);
            await ReadAsync(session, input, end.Token);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or InvalidDataException) { }
        finally
        {
            // Completes the queue, without which the writer would never finish, and makes the
            // session closed before left sees it.
            session.Close();
            left(session);
            // Whichever task ends first decides: a writer that needs more than a second counts as
            // stuck, and dropping the session cancels its pending write.
            var isStuck = await Task.WhenAny(writing, Task.Delay(Farewell)) != writing;
            if (isStuck)
                session.Drop();
            // Messages that still wait for a client that doesn't read would keep the connection open for ever.
            if (isStuck || session.IsUnread)
                abort();
            // The streams must stay open until the writer is done; the web socket's is disposed
            // once this method returns.
            await writing;
        }
    }

    private async Task ReadAsync(Session session, Stream input, CancellationToken end)
    {
        var reader = new FrameReader(input, MaxRequest);
        // A null payload ends the loop.
        while (await reader.ReadAsync(end) is { } payload)
        {
            // A frame that can't be decoded costs the client only an error message; reading goes
            // on.
            if (_decoder.TryDecode(payload, out var message, out _))
                await answer(session, message);
            else
                session.Send(ServerError.MessageFormat);
        }
    }

    // Lets the system ask the other end whether it is still there, since a client sends nothing while it is minimised.
    private static void NoticeDeadPeers(ConnectionContext connection)
    {
        if (connection.Features.Get<IConnectionSocketFeature>()?.Socket is not { } socket)
            return;
        Set(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, 1);
        // With 10 seconds of silence and then 3 probes 5 seconds apart, a dead peer is noticed
        // after about 25 seconds.
        Set(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 10);
        Set(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 5);
        Set(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);

        // Older systems don't know all of these options, and do without.
        void Set(SocketOptionLevel level, SocketOptionName option, int value)
        {
            // Each option is tried on its own, so one that is refused doesn't keep the others from
            // being set.
            try
            {
                socket.SetSocketOption(level, option, value);
            }
            catch (SocketException) { }
        }
    }
}
