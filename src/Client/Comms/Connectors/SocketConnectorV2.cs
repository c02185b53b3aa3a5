/*
 * Runs a connection through a Link, whose events are collected by polling. Connect only starts the
 * attempt; OnUpdate later takes the events and passes them to OnConnected, OnDisconnected or Take.
 * Without calls of OnUpdate, neither the connect callback nor payloads arrive.
 */
namespace Kestrune.Client.Comms;

/// <summary>Connects over the link that the game uses too. The link's events are handled in every frame.</summary>
public sealed class SocketConnectorV2 : Connector
{
    private readonly Link m_client;

    public SocketConnectorV2(string host, int port, CommandsManager commands)
        : base(host, port, commands) =>
        m_client = new Link(
            TCPClient.Call,
            Scene.Clock.Source,
            () => Scene.Main.Post(() => { }),
            error => Scene.Main.Post(() => LogError(error.Message))
        );

    public override void Connect(Action<bool> callback)
    {
        m_connect_callback = callback;
        m_client.Connect(m_host, m_port);
    }

    public override void Disconnect() => m_client.Disconnect();

    public override bool IsConnected() => m_client.Connected;

    public override void Send(MMessage message)
    {
        // The encoded message goes to the link without AddLength, unlike in SocketConnector.
        if (!m_client.Send(m_encoder.Encode(message)))
        {
            LogError("Cannot send to socket: there is no connection");
            return;
        }
        LogMessage("Sent", message);
        Client_sent_done?.Invoke();
    }

    public override void OnUpdate()
    {
        // Empties the queue in one call. A type other than Data and Connected counts as a
        // disconnect.
        while (m_client.TryTake(out var next))
            if (next.Type == LinkEventType.Data)
                Take(next.Payload!);
            else if (next.Type == LinkEventType.Connected)
                OnConnected();
            else
                OnDisconnected();
    }

    private void OnConnected()
    {
        Log($"Socket connected to: {m_host}");
        // Cleared before the call, so that a callback that connects again keeps its new one, and a
        // later loss doesn't report false for an attempt that succeeded.
        var callback = m_connect_callback;
        m_connect_callback = null;
        callback?.Invoke(true);
        Client_connected?.Invoke();
    }

    private void OnDisconnected()
    {
        Log("Socket disconnected");
        m_connect_callback?.Invoke(false);
    }
}
