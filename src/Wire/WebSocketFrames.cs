using System.Net.WebSockets;

namespace Kestrune.Wire;

/// <summary>
/// A web socket as a stream of frames, so that code written for a plain socket works over it too. On the wire each payload is one
/// binary message, whose length the web socket knows itself.
/// </summary>
public sealed class WebSocketFrames(WebSocket socket, int maxPayload = Frame.MaxPayload) : Stream
{
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(1);

    // One byte longer than the longest message allowed, so that a longer one is noticed.
    private readonly byte[] _message = new byte[maxPayload + 1];
    private ReadOnlyMemory<byte> _unread;

    public override bool CanRead => true;

    public override bool CanWrite => true;

    public override bool CanSeek => false;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    /// <exception cref="InvalidDataException">A message is too long.</exception>
    /// <exception cref="IOException">The connection was lost without a closing handshake.</exception>
    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        try
        {
            if (_unread.IsEmpty)
                _unread = await ReceiveAsync(cancellationToken);
        }
        catch (WebSocketException error)
        {
            throw new IOException(error.Message, error);
        }
        var count = Math.Min(buffer.Length, _unread.Length);
        _unread[..count].CopyTo(buffer);
        _unread = _unread[count..];
        return count;
    }

    /// <param name="buffer">One whole frame.</param>
    /// <param name="cancellationToken">Cancels the write, and closes the connection too.</param>
    /// <exception cref="IOException">The connection is closed or was lost.</exception>
    public override async ValueTask WriteAsync(
        ReadOnlyMemory<byte> buffer,
        CancellationToken cancellationToken = default
    )
    {
        try
        {
            await socket.SendAsync(
                buffer[Frame.HeaderLength..],
                WebSocketMessageType.Binary,
                endOfMessage: true,
                cancellationToken
            );
        }
        catch (WebSocketException error)
        {
            throw new IOException(error.Message, error);
        }
    }

    public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
        ReadAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
        WriteAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Flush() { }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    /// <summary>Closes the connection, with a closing handshake if the other end still listens.</summary>
    public override async ValueTask DisposeAsync()
    {
        try
        {
            using var limit = new CancellationTokenSource(Farewell);
            if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, limit.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException) { }
        socket.Dispose();
        await base.DisposeAsync();
    }

    /// <summary>Receives the next message as a frame; no bytes when the other end has closed the connection.</summary>
    private async Task<ReadOnlyMemory<byte>> ReceiveAsync(CancellationToken cancel)
    {
        for (var length = 0; length < _message.Length; )
        {
            var part = await socket.ReceiveAsync(_message.AsMemory(length), cancel);
            if (part.MessageType == WebSocketMessageType.Close)
                return default;
            length += part.Count;
            if (part.EndOfMessage && Frame.TryPack(_message.AsSpan(0, length), out var frame))
                return frame;
        }
        throw new InvalidDataException($"A message is longer than {maxPayload} bytes.");
    }
}
