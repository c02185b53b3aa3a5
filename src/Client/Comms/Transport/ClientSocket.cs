namespace Kestrune.Client.Comms;

/// <summary>One connection to a game server that carries messages. All events come on the main thread.</summary>
public abstract class ClientSocket
{
    protected readonly Encoder _encoder = new();
    protected readonly Decoder _decoder = new();

    public enum SocketProtocol
    {
        Tcp = 0,
        Websocket = 1,
    }

    public event Action? onConnected;

    public event Action? onDisconnected;

    /// <summary>This end has hung up; <see cref="onDisconnected"/> follows.</summary>
    public event Action? onBeginDisconnect;

    public event Action<MMessage>? onReceive;

    public event Action<Exception>? onError;

    public abstract SocketProtocol socketProtocol { get; }

    /// <summary>Begins to connect; the outcome is told by an event.</summary>
    public abstract void Connect(string host, int port);

    public abstract void Disconnect();

    /// <summary>False when the message can't go out; nobody keeps it for later.</summary>
    public abstract bool Send(MMessage message);

    public abstract bool IsConnected();

    /// <summary>What the log says before the reason why a message was left.</summary>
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

    /// <summary>A message that can't be read or handled is noted and left; the next one has its turn.</summary>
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
