/*
 * Holds a TCP connection to a server and cuts its byte stream into payloads. Connect starts
 * ConnectAsync, which on success posts OnConnected to Scene.Main and then stays in the receive
 * loop until the stream ends or fails. OnFailed turns to IPv6 when IPv4 fails and no family has
 * worked yet. Socket awaits may resume on other threads, so results and payloads are handed over
 * through Scene.Main.Post.
 */
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Kestrune.Client.Comms;

/// <summary>Connects over a plain socket, with IPv4 or IPv6 addresses.</summary>
public sealed class SocketConnector(string host, int port, CommandsManager commands) : Connector(host, port, commands)
{
    private const int TimeoutMilliseconds = 3000;

    /// <summary>
    /// Held by IsConnected and by the read itself: a read between the check's Poll and its look at
    /// Available could empty the socket, and an open connection would count as closed.
    /// </summary>
    private readonly Lock m_reading = new();
    private Socket? m_client;
    private AddressFamily? m_addressFamily;

    /// <summary>Whether the connection is open. While data is being read, it would look closed, so this waits.</summary>
    public override bool IsConnected()
    {
        lock (m_reading)
            return m_client is { Connected: true } client && SocketExtensions.IsConnected(client);
    }

    /// <summary>Whether this machine has only IPv6 addresses, so that it can't reach servers that have only IPv4.</summary>
    public static bool IsIpV6Socket()
    {
        var kinds = NetworkInterface
            .GetAllNetworkInterfaces()
            .Where(network => network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .Select(own => own.Address.AddressFamily)
            .ToHashSet();
        // Without any address the result is false. IPv4 and IPv6 together give false too; IPv6
        // alone gives true.
        return kinds.Count > 0 && !kinds.Contains(AddressFamily.InterNetwork);
    }

    public override void Connect(Action<bool> callback)
    {
        m_connect_callback = callback;
        Log($"Connecting to {m_host}:{m_port}...");
        _ = ConnectAsync(m_addressFamily ?? AddressFamily.InterNetwork);
    }

    public override void Disconnect()
    {
        if (!IsConnected())
            return;
        // This also ends a pending read, whose exception ReceiveAsync catches and logs.
        m_client!.Dispose();
        Log("Socket disconnected");
    }

    public override void Send(MMessage message)
    {
        if (!IsConnected())
            return;
        try
        {
            m_client!.Send(ByteUtils.AddLength(m_encoder.Encode(message)));
            LogMessage("Sent", message);
            Client_sent_done?.Invoke();
        }
        catch (SocketException error)
        {
            LogError($"Cannot send to socket: {error.Message}");
        }
    }

    private async Task ConnectAsync(AddressFamily family)
    {
        // A socket's family is fixed, so each attempt makes its own socket. The local variable
        // keeps this attempt on that socket even if m_client is replaced meanwhile.
        var client = m_client = new Socket(family, SocketType.Stream, ProtocolType.Tcp)
        {
            SendTimeout = TimeoutMilliseconds,
            ReceiveTimeout = TimeoutMilliseconds,
            NoDelay = true,
        };
        try
        {
            await client.ConnectAsync(m_host, m_port).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            client.Dispose();
            Scene.Main.Post(() => OnFailed(error, family));
            return;
        }
        m_addressFamily = family;
        Scene.Main.Post(OnConnected);
        await ReceiveAsync(client).ConfigureAwait(false);
    }

    private void OnConnected()
    {
        Log("Connect Complete CallBack");
        Log($"Socket connected to: {m_client!.RemoteEndPoint}");
        m_connect_callback?.Invoke(true);
        Client_connected?.Invoke();
    }

    private void OnFailed(Exception error, AddressFamily family)
    {
        // When the first IPv4 attempt fails, the caller hears nothing yet; false follows if IPv6
        // fails too. Once a family has worked, Connect starts with it and a failure is reported at
        // once.
        if (m_addressFamily == null && family == AddressFamily.InterNetwork)
        {
            Log("Trying to connect to IpV6 network...");
            _ = ConnectAsync(AddressFamily.InterNetworkV6);
            return;
        }
        LogError($"Cannot connect socket: {error.Message}");
        m_connect_callback?.Invoke(false);
    }

    private async Task ReceiveAsync(Socket client)
    {
        // New for each connection, so that half a payload from an earlier one can't mix in.
        var state = new StateObject();
        try
        {
            // A count of 0 means that the other end closed the stream. One read can complete no
            // payload or several: 1500 bytes need at least two reads of the 1024-byte buffer.
            while (await ReceiveAsync(client, state.Buffer).ConfigureAwait(false) is > 0 and var count)
                foreach (var payload in state.Take(count))
                    Scene.Main.Post(() => Take(payload));
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Scene.Main.Post(() => LogError($"Cannot receive from socket: {error.Message}"));
        }
    }

    private async Task<int> ReceiveAsync(Socket client, byte[] buffer)
    {
        // Without this wait, reading would hold the lock until data comes, and IsConnected would hang. It often ends too early, when
        // the last reading has already taken the data.
        do await client.ReceiveAsync(Memory<byte>.Empty).ConfigureAwait(false);
        while (!client.Poll(0, SelectMode.SelectRead));
        lock (m_reading)
            return client.Receive(buffer);
    }
}
