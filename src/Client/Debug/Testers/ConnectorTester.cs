namespace Kestrune.Client.Debug;

/// <summary>
/// Cheats that ask a server whether it is there, over two connections beside the game's own. If these get no answer either, the
/// fault is hardly in the game's connection.
/// </summary>
[CheatClass("Server")]
public sealed class ConnectorTester : FeatureTester<ConnectorTester>
{
    /// <summary>The seconds after which a server counts as silent.</summary>
    private const float AnswerTimeout = 5;

    private readonly List<Connector> _connectors = [];

    protected override bool Idle => _connectors.Count == 0;

    /// <summary>Asks all game servers whether they are there, and logs their answers.</summary>
    [CheatMethod]
    public void AskGameServers()
    {
        foreach (var server in Bg.M.comms.serverInfo)
            AskServer(server.host, server.port);
    }

    /// <summary>Asks a server whether it is there, and logs the answer.</summary>
    [CheatMethod]
    public void AskServer(string host, int port)
    {
        Ask($"{host}:{port} over a socket", commands => new SocketConnector(host, port, commands));
        Ask($"{host}:{port} over the game's link", commands => new SocketConnectorV2(host, port, commands));
    }

    protected override void OnUpdate()
    {
        foreach (var connector in _connectors.ToArray())
            connector.OnUpdate();
    }

    private void Ask(string way, Func<CommandsManager, Connector> create)
    {
        var commands = new QueuedCommands();
        var connector = create(commands);
        var (start, hasEnded) = (Scene.Clock.RealTime, false);
        commands.RegisterCommand(
            BgCommander.ResolveCode<EchoCommand>(),
            new EchoCommand(() => End($"answers after {(Scene.Clock.RealTime - start) * 1000:0} ms"))
        );
        foreach (var code in CommandsBuilder.Errors)
            commands.RegisterCommand(code, new ErrorCommand(error => End($"refuses to answer: {error}")));
        connector.showRawMessage = true;
        _connectors.Add(connector);
        connector.Connect(isConnected =>
        {
            if (isConnected)
                connector.Send(CommandsBuilder.BuildEchoCommand("there?"));
            else
                End($"can't be reached{(SocketConnector.IsIpV6Socket() ? ", and there is no IPv4 here" : "")}");
        });
        Timer.Delay(AnswerTimeout, () => End("is silent"));

        void End(string outcome)
        {
            if (hasEnded)
                return;
            hasEnded = true;
            Bg.Report($"{way}: {outcome}");
            _connectors.Remove(connector);
            connector.Disconnect();
        }
    }
}
