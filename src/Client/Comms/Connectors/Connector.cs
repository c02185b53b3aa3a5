namespace Kestrune.Client.Comms;

/// <summary>A second client for the game server, for tests of the connection.</summary>
public abstract class Connector(string host, int port, CommandsManager commands)
{
    /// <summary>An address at which no server answers.</summary>
    private const string Nowhere = "XXX";

    private readonly string m_org_host = host;

    public Action? Client_connected { get; set; }

    public Action? Client_sent_done { get; set; }

    /// <summary>Whether the log shows each message as it came.</summary>
    public bool showRawMessage { get; set; }

    protected string m_host { get; private set; } = host;

    protected int m_port { get; } = port;

    protected Encoder m_encoder { get; } = new();

    protected Decoder m_decoder { get; } = new();

    protected Action<bool>? m_connect_callback { get; set; }

    protected Scene Scene { get; } = Scene.Current;

    public abstract void Connect(Action<bool> callback);

    public abstract void Disconnect();

    public abstract void Send(MMessage message);

    public abstract bool IsConnected();

    /// <summary>Called by the owner in every frame.</summary>
    public virtual void OnUpdate() { }

    /// <summary>Chooses where the next connections go: to the real host, or to an address without a server.</summary>
    public void ModifyHostName(bool isReal) => m_host = isReal ? m_org_host : Nowhere;

    protected void Take(byte[] payload)
    {
        var message = m_decoder.Decode(payload);
        if (showRawMessage)
            Log($"***** Raw message={System.Text.Encoding.UTF8.GetString(payload)}");
        LogMessage("Received", message);
        commands.ExecuteCommand(message);
    }

    protected void LogMessage(string what, MMessage message)
    {
        if (message.Code != CommandsBuilder.ECHO_CODE && LocalDataController.Instance?.Show_message_debug == true)
            Log($"{FormatUtils.GetLogTime()} Message {what}: {message}");
    }

    protected static void Log(string line) => LoggerController.Instance?.Log(Module.Comm, line);

    protected static void LogError(string line) => LoggerController.Instance?.LogError(Module.Comm, line);
}
