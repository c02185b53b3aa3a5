namespace Kestrune.Client.Comms;

/// <summary>A connection to a game server that carries messages. All events are raised on the main thread.</summary>
public abstract class ClientSocket
{
    protected readonly Encoder _encoder = new();
    protected readonly Decoder _decoder = new();

    /// <summary>The protocols over which messages can travel.</summary>
    public enum SocketProtocol
    {
        Tcp = 0,
        Websocket = 1,
    }

    public event Action? onConnected;

    public event Action? onDisconnected;

    /// <summary>
    /// Raised when this client begins to disconnect. <see cref="onDisconnected"/> follows when the connection has ended.
    /// </summary>
    public event Action? onBeginDisconnect;

    public event Action<MMessage>? onReceive;

    public event Action<Exception>? onError;

    public abstract SocketProtocol socketProtocol { get; }

    /// <summary>Starts to connect. <see cref="onConnected"/> or <see cref="onDisconnected"/> tells the outcome.</summary>
    public abstract void Connect(string host, int port);

    public abstract void Disconnect();

    /// <summary>Sends a message. False when that isn't possible; the message isn't kept for later.</summary>
    public abstract bool Send(MMessage message);

    public abstract bool IsConnected();

    /// <summary>The start of the line in the log about a message that couldn't be handled.</summary>
    protected virtual string ReceiveFailure => "BgSocket: onDataRcvd - ERROR:";

    protected virtual void OnConnected() => onConnected?.Invoke();

    protected virtual void OnBeginDisconnect() => onBeginDisconnect?.Invoke();

    protected virtual void OnDisconnected() => onDisconnected?.Invoke();

    protected virtual void OnReceive(MMessage message)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(onReceive))
            Try(() => listener(message));
    }

    protected virtual void OnError(Exception error) => onError?.Invoke(error);

    /// <summary>
    /// Runs code that reads or handles a message. An error is only reported, so that the next message can be handled.
    /// </summary>
    protected void Try(Action handle)
    {
        try
        {
            handle();
        }
        catch (Exception error)
        {
            Bg.Report($"{ReceiveFailure}{error.Message}");
            OnError(error);
        }
    }
}
