using System.Threading.Channels;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// The connection of a client. Any thread can send to it at any time; messages leave in the order in which they were sent.
/// </summary>
/// <param name="listener">Gets the messages in place of a client; null for a real connection.</param>
public sealed class Session(Action<MMessage>? listener = null)
{
    // A client that is this many bytes behind isn't reading any more.
    private const long MaxWaiting = 1024 * 1024;

    private static readonly Encoder Encoder = new();

    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>();
    private readonly CancellationTokenSource _ended = new();
    private long _waiting;
    private volatile bool _isUnheard;

    /// <summary>The lock that is held while a request of the client is answered, and while its player is deleted.</summary>
    internal Lock Gate { get; } = new();

    /// <summary>The id of the player who is logged in on this connection; 0 for none.</summary>
    public long PlayerId { get; internal set; }

    /// <summary>The secret id of the device, by which the server recognises the player; empty before the login.</summary>
    internal string Device { get; set; } = "";

    /// <summary>The <see cref="House"/> from which the client connects; empty for this machine.</summary>
    internal string House { get; init; } = "";

    /// <summary>The token that identifies this login in the player's HTTP requests.</summary>
    public string Token { get; internal set; } = "";

    /// <summary>The bonus code that the client has sent with the login; empty for none.</summary>
    public string BonusCode { get; internal set; } = "";

    /// <summary>The coins with which the player's purse was filled up at the login; 0 for none.</summary>
    public long NewCoins { get; internal set; }

    /// <summary>The player's measure when the client was last told what bonuses are worth.</summary>
    internal long ToldMeasure { get; set; }

    /// <summary>The id of the last game whose result was sent to the client since the login; 0 for none.</summary>
    internal long LastResult { get; set; }

    public bool IsLoggedIn => PlayerId != 0;

    /// <summary>Whether the connection was closed. It then takes no more messages to send, and answers none.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Whether the connection was dropped because the client had stopped reading.</summary>
    internal bool IsUnread { get; private set; }

    internal CancellationToken Ended => _ended.Token;

    /// <summary>Cancelled when the client has hung up, though earlier messages may still have to be answered.</summary>
    internal CancellationToken HungUp { get; init; }

    public void Send(string code, params object?[] values) => Send(QuillmarMessages.Create(code, values));

    /// <summary>
    /// Sends a message to the client. Within a transaction, the message leaves when the transaction is on disk.
    /// </summary>
    public void Send(MMessage message) => Afterwards.Do(() => SendNow(message));

    private void SendNow(MMessage message)
    {
        if (listener != null)
            listener(new Decoder().Decode(Encoder.Encode(message)));
        else if (!Frame.TryPack(Encoder.Encode(message), out var frame))
            throw new InvalidOperationException($"A message {message.Code} is too long to be sent.");
        else
            SendBytes(frame);
    }

    /// <summary>Ends the connection once everything that was sent before has left.</summary>
    public void Close()
    {
        IsClosed = true;
        _outgoing.Writer.TryComplete();
    }

    /// <summary>Ends the connection at once, as a cut cable would.</summary>
    public void Drop()
    {
        Close();
        _ended.Cancel();
    }

    /// <summary>Runs work, and drops every message that it sends to the client.</summary>
    internal void DoUnheard(Action work)
    {
        _isUnheard = true;
        work();
        _isUnheard = false;
    }

    internal void SendBytes(byte[] bytes)
    {
        if (_isUnheard)
            return;
        if (Interlocked.Add(ref _waiting, bytes.Length) <= MaxWaiting)
            _outgoing.Writer.TryWrite(bytes);
        else
        {
            IsUnread = true;
            Drop();
        }
    }

    internal async Task WriteAsync(Stream output)
    {
        try
        {
            await foreach (var frame in _outgoing.Reader.ReadAllAsync(Ended))
            {
                await output.WriteAsync(frame, Ended);
                Interlocked.Add(ref _waiting, -frame.Length);
            }
        }
        catch (Exception error) when (error is OperationCanceledException or IOException) { }
        finally
        {
            await _ended.CancelAsync();
        }
    }
}
