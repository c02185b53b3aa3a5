using System.Collections.Concurrent;
using System.Threading.Channels;

namespace Kestrune.Client.Comms;

/// <summary>
/// A connection that sends and receives payloads in the background. Its owner takes the events on the main thread.
/// </summary>
/// <param name="dial">Connects to a server, and gives a stream of frames.</param>
/// <param name="time">The clock that limits the time for connecting.</param>
/// <param name="woken">Called on any thread when there is an event.</param>
/// <param name="failed">Called on any thread with the error that has ended a connection.</param>
public sealed class Link(
    Func<string, int, CancellationToken, Task<Stream>> dial,
    TimeProvider time,
    Action woken,
    Action<Exception> failed
)
{
    private static readonly TimeSpan ConnectTime = TimeSpan.FromSeconds(10);

    private readonly ConcurrentQueue<LinkEvent> _events = new();
    private Connection? _current;
    private int _count;

    public bool Connected => _current is { IsOpen: true };

    /// <summary>Starts a connection. An earlier one is closed, and has no more events.</summary>
    public void Connect(string host, int port)
    {
        _current?.Close();
        var connection = _current = new Connection(this, ++_count);
        _ = Task.Run(() => connection.RunAsync(host, port));
    }

    /// <summary>Closes the connection, or ends the attempt to make one.</summary>
    public void Disconnect() => _current?.Close();

    /// <summary>Sends a payload. False when there is no connection, or the payload is too long.</summary>
    public bool Send(byte[] payload) => Connected && Frame.TryPack(payload, out var frame) && _current!.Write(frame);

    public bool TryTake(out LinkEvent next)
    {
        while (_events.TryDequeue(out next))
            if (next.Connection == _count)
                return true;
        return false;
    }

    private void Add(LinkEvent news)
    {
        _events.Enqueue(news);
        woken();
    }

    private async Task<Stream> Call(string host, int port, CancellationToken end)
    {
        using var limit = new CancellationTokenSource(ConnectTime, time);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, end);
        return await dial(host, port, either.Token);
    }

    private sealed class Connection(Link link, int number)
    {
        private readonly CancellationTokenSource _end = new();
        private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
        private volatile bool _isMade;

        public bool IsOpen => _isMade && !_end.IsCancellationRequested;

        public bool Write(byte[] frame) => _outgoing.Writer.TryWrite(frame);

        public void Close() => _end.Cancel();

        public async Task RunAsync(string host, int port)
        {
            try
            {
                await using var stream = await link.Call(host, port, _end.Token);
                _isMade = true;
                link.Add(new(number, LinkEventType.Connected));
                await TalkAsync(stream);
            }
            catch (OperationCanceledException) { }
            catch (Exception error)
            {
                link.Fail(error);
            }
            finally
            {
                Close();
                link.Add(new(number, LinkEventType.Disconnected));
            }
        }

        private async Task TalkAsync(Stream stream)
        {
            var (reading, writing) = (ReadAsync(stream), WriteAsync(stream));
            try
            {
                await await Task.WhenAny(reading, writing);
            }
            finally
            {
                Close();
                await Task.WhenAll(reading, writing).ContinueWith(_ => { }, TaskScheduler.Default);
            }
        }

        private async Task ReadAsync(Stream stream)
        {
            var reader = new FrameReader(stream);
            while (await reader.ReadAsync(_end.Token) is { } payload)
                link.Add(new(number, LinkEventType.Data, payload));
        }

        private async Task WriteAsync(Stream stream)
        {
            await foreach (var frame in _outgoing.Reader.ReadAllAsync(_end.Token))
                await stream.WriteAsync(frame, _end.Token);
        }
    }

    private void Fail(Exception error) => failed(error);
}
