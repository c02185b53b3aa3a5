namespace Kestrune.Client.Comms;

/// <summary>
/// The connection to the game server: chooses a server, watches the connection, and restores it when it is lost. After too many
/// attempts, or for a reason such as maintenance, the connection is shut down.
/// </summary>
public class CommsController
{
    private readonly Listeners _listeners = new();
    private State _current = State.Disconnected;
    private ClientSelector? _selector;
    private ClientSocket? _client;
    private ClientSocketMonitor? _monitor;
    private BackgroundTimer? _preConnectDelayTimer;
    private int _connectionAttmeptCount;
    private double _lastConnectionAttemptTime;
    private bool _hadDisconnect;
    private bool _disableAutoReconnect;

    public CommsController()
    {
        if (!reconnectParams.IsValid())
            LogError($"BAD reconnectParams. reconnect{reconnectParams} error:{reconnectParams.Validate()}");
    }

    /// <summary>The states of the connection. Once terminated, it only comes back through <see cref="Revive"/>.</summary>
    public enum State
    {
        Disconnected = 0,
        Connecting = 1,
        Connected = 2,
        Terminated = 3,
    }

    /// <summary>The reasons for which the connection can be shut down.</summary>
    public enum TerminationReason
    {
        MaxReconnectAttempts = 0,
        UserConnectedFromOtherDevice = 1,
        Maintenance = 2,
        Inactivity = 3,
        UserBanned = 4,
        CountryBanned = 5,
        UserConnectedFromStore = 6,
    }

    /// <summary>The reasons for which the connection can be lost.</summary>
    public enum DisconnectReason
    {
        Unknown = 0,
        NotConnected = 1,
        SlowConnection = 2,
        ClosedInBackground = 3,
    }

    public event Action? onConnected;

    public event Action? onDisconnected;

    public event Action? onBeginDisconnect;

    /// <summary>Raised when the connection was shut down; <see cref="terminationReason"/> tells why.</summary>
    public event Action? onShutdown;

    public event Action<double>? onPing;

    public BgCommander commander { get; } = new();

    /// <summary>
    /// Mocks that answer some requests in the server's place, for developers. There is at most one of each type.
    /// </summary>
    public HashSet<MockComms> mocks { get; } =
        new(new LambdaComparer<MockComms>((a, b) => a.GetType() == b.GetType(), mock => mock.GetType().GetHashCode()));

    public TerminationReason terminationReason { get; set; }

    public DisconnectReason disconnectReason { get; private set; }

    public State state
    {
        get => _current;
        private set
        {
            var old = _current;
            _current = value;
            if (value != State.Connecting)
            {
                BackgroundTimer.Dispose(ref _preConnectDelayTimer);
                _hadDisconnect |= value == State.Terminated || (old, value) == (State.Connected, State.Disconnected);
            }
            Log($"Change State from:{old} to:{value}");
        }
    }

    public bool isConnected => _client?.IsConnected() == true;

    public static ConnectionParams connectionParams => Bg.initParams.connection;

    public static ReconnectProfile reconnectParams => connectionParams.reconnect;

    public bool HadDisconnect() => _hadDisconnect;

    public bool IsReconnected() => isConnected && _hadDisconnect;

    public bool IsFirstConnection() => isConnected && !_hadDisconnect;

    /// <summary>Prepares the connection. Called once the addresses of the servers are known.</summary>
    public void Init()
    {
        var servers = Bg.M.comms.serverInfo;
        Log($"Init Start .servers:{string.Join(";", servers)}");
        _selector = new ClientSelector(servers, connectionParams.socketProtocol);
        var client = _client = _selector.CreateClient(
            secure: Bg.M.comms.url.xmlConfig.StartsWith(Uri.UriSchemeHttps, StringComparison.OrdinalIgnoreCase)
        );
        _listeners.Add(client, nameof(client.onConnected), OnConnected);
        _listeners.Add(client, nameof(client.onDisconnected), () => OnDisconnected(DisconnectReason.Unknown));
        _listeners.Add(client, nameof(client.onBeginDisconnect), OnBeginDisconnect);
        _listeners.Add<MMessage>(client, nameof(client.onReceive), commander.ExecuteCommand);
        _listeners.Add<Exception>(client, nameof(client.onError), e => LogError($"OnError. error:{e.Message}"));

        _monitor = new ClientSocketMonitor(client, this)
        {
            noResponseTimeout = connectionParams.NoResponseTimeout,
            slowConnectionTimeout = connectionParams.SlowConnectionTimeout,
        };
        _monitor.onNoResponse += Disconnect;
        _monitor.onConnectionSpeedChange += _ => Bg.M.comms.responseLatency = _monitor.responseLatency;
        _monitor.onPing += time => onPing.SafeInvoke(time);
        state = State.Disconnected;
        _hadDisconnect = false;
        Log($"Init Done. clientSocket:{client.GetType().Name}");
    }

    /// <returns>False when there is a connection, when one is being made, and after a shutdown.</returns>
    public bool BeginConnect()
    {
        Log("BeginConnect");
        if (isConnected || state != State.Disconnected)
            return false;
        state = State.Connecting;
        var delay = PreConnectDelay();
        if (delay <= 0)
        {
            Log($"BeginConnect Will Connect to:{_selector!.host} {_selector.port} immediatelly");
            Connect();
            return true;
        }
        Log($"BeginConnect Will Connect to:{_selector!.host} {_selector.port} after delay:{delay}");
        _preConnectDelayTimer = BackgroundTimer.Delay(delay, Connect);
        _preConnectDelayTimer.onStop += () =>
        {
            if (state != State.Connecting)
                LogError("reconnectDelayTimer onStop while not state != connecting");
        };
        return true;
    }

    /// <summary>
    /// Called when the player is logged in: sets the number of attempts to connect back to 0. A connection alone isn't enough for
    /// that, or a server that hangs up on everybody would be called without a pause.
    /// </summary>
    public void OnLoggedIn() => (_connectionAttmeptCount, terminationReason) = (0, default);

    /// <summary>Connects anew, to the next server.</summary>
    public void BeginReconnect()
    {
        Log("BeginReconnect");
        if (isConnected)
            _client!.Disconnect();
        else if (state != State.Disconnected)
            LogError("Reconnect Not Supported from current state");
        else
            Reconnect();
    }

    public void Disconnect()
    {
        if (!isConnected)
        {
            LogError("Disconnect Aborted while not connected.");
            return;
        }
        Log("Disconnect while isConnected.");
        _client!.Disconnect();
    }

    /// <summary>Loses the connection, which then comes back by itself. For developers.</summary>
    public void SimulateDisconnectReconnect()
    {
        if (BgConsts.IsProdcution)
            return;
        Log("SimulateDisconnectReconnect");
        _disableAutoReconnect = false;
        Disconnect();
    }

    /// <summary>Loses the connection, which doesn't come back by itself. For developers.</summary>
    public void SimulateDisconnect()
    {
        if (BgConsts.IsProdcution)
            return;
        Log("SimulateDisconnect");
        _disableAutoReconnect = isConnected;
        Disconnect();
    }

    /// <summary>Ends the connection, which only comes back through <see cref="Revive"/>.</summary>
    public void ShutDown(TerminationReason reason)
    {
        if (state == State.Terminated)
            return;
        var wasConnected = isConnected;
        Terminate(reason);
        LogError($"Comms ShutDown due to reason:{reason}");
        if (wasConnected)
            new Listeners().AddOnce(_client!, nameof(_client.onDisconnected), () => onShutdown.SafeInvoke());
        _client?.Disconnect();
        if (!wasConnected)
            onShutdown.SafeInvoke();
    }

    /// <summary>Connects again after a shutdown, unless the client was shut out for a ban.</summary>
    /// <returns>False when the connection wasn't shut down, or can't be restored.</returns>
    public bool Revive()
    {
        if (state != State.Terminated)
        {
            Bg.ReportError("Why revive when not terminated ???????");
            return false;
        }
        if (terminationReason is TerminationReason.UserBanned or TerminationReason.CountryBanned)
        {
            Bg.ReportError("Why revive when not UserConnectedFromStore ???????");
            return false;
        }
        state = State.Disconnected;
        _connectionAttmeptCount = 0;
        // Otherwise the connection would end at once, though the maintenance may be over.
        Bg.M.lobby.inMaintenance = false;
        _listeners.Enable();
        BeginReconnect();
        return true;
    }

    /// <summary>Called when the game comes back from the background. Restores a connection that was lost there.</summary>
    public void Resume()
    {
        if (state == State.Terminated)
            return;
        Log("OnBackFromBackground");
        if (isConnected || state == State.Connecting)
            return;
        if (state == State.Connected)
        {
            Log("socket was disconnected in the background, calling OnDisconnected");
            OnDisconnected(DisconnectReason.ClosedInBackground);
        }
        else if (_hadDisconnect || _connectionAttmeptCount > 0)
            Reconnect();
    }

    /// <returns>False when the message wasn't sent. It isn't kept for later.</returns>
    public bool Send(MMessage message)
    {
        if (mocks.Any(mock => mock.Take(message)))
            return true;
        if (state != State.Connected)
        {
            LogError("SOCKET NOT CONNECTED SEND FAILED");
            return false;
        }
        if (!commander.IsSilentCommand(message.Code))
            Bg.Report($"SEND {commander.GetCommandName(message.Code)}:{WireLog.Sending(message)}");
        commander.SetCommandSendTime(message.Code, commander.GetNow());
        return _client!.Send(message);
    }

    public override string ToString() =>
        $"[ isConnected:{isConnected} state:{state} connectionAttmeptCount:{_connectionAttmeptCount}"
        + $" lastConnectionAttemptDate{_lastConnectionAttemptTime} reconnectParams:{reconnectParams}"
        + $" reconnectDelayTimer running:{_preConnectDelayTimer?.isRunning == true} host:{_selector?.host}"
        + $" port:{_selector?.port} impl:{_client?.GetType().Name}]";

    private float PreConnectDelay()
    {
        if (_connectionAttmeptCount == 0)
            return 0;
        var passed = commander.GetNow() - _lastConnectionAttemptTime;
        return reconnectParams.GetDelay(_connectionAttmeptCount) - (float)passed;
    }

    private void Connect()
    {
        if (state != State.Connecting || isConnected)
        {
            LogError("Connect CANCELLED as state changed durting connect delay");
            return;
        }
        Log(
            $"Connecting to host:{_selector!.host} port:{_selector.port} connectionAttmeptCount:{_connectionAttmeptCount}"
        );
        _client!.Connect(_selector.host, _selector.port);
        _lastConnectionAttemptTime = commander.GetNow();
        _connectionAttmeptCount++;
    }

    private void OnConnected()
    {
        Log($"OnConnected CONNECTED TO SERVER connectionAttmeptCount:{_connectionAttmeptCount}");
        disconnectReason = DisconnectReason.Unknown;
        state = State.Connected;
        onConnected.SafeInvoke();
    }

    private void OnBeginDisconnect()
    {
        Log("Disconnect Started");
        onBeginDisconnect.SafeInvoke();
    }

    private void OnDisconnected(DisconnectReason reason)
    {
        Log($"OnDisconnected? {reason}");
        disconnectReason = reason;
        var old = state;
        if (old is not (State.Connected or State.Connecting))
            return;
        state = State.Disconnected;
        if (old == State.Connected)
        {
            Log($"will invoke onDisconnected {reason}");
            _monitor!.Stop();
            commander.Reset();
            onDisconnected.SafeInvoke();
        }
        if (_disableAutoReconnect)
        {
            _disableAutoReconnect = false;
            Log("Manually disabled auto re connect on qa env");
            return;
        }
        Reconnect();
    }

    private void Reconnect()
    {
        Log("Reconnect");
        if (!Bg.isActive)
        {
            Log("Aborting disconnect since application is in background");
            return;
        }
        if (Bg.M.lobby.inMaintenance)
        {
            ShutDown(TerminationReason.Maintenance);
            return;
        }
        if (_connectionAttmeptCount < reconnectParams.maxReconnectAttempts)
        {
            _selector!.NextServer();
            Log("Switching Server");
            BeginConnect();
            return;
        }
        Terminate(TerminationReason.MaxReconnectAttempts);
        onShutdown.SafeInvoke();
    }

    private void Terminate(TerminationReason reason)
    {
        _listeners.Disable();
        _monitor?.Stop();
        terminationReason = reason;
        state = State.Terminated;
    }

    private void Log(string text) => Bg.Report($"COMMS {text} {this}");

    private void LogError(string text) => Bg.ReportError($"{GetType().Name} {text} {this}");
}
