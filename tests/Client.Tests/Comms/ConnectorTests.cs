/*
 * Talks to a local server through bare connectors, over a plain socket (SocketConnector) or the
 * game's link (SocketConnectorV2). Answers go to one shared QueuedCommands, whose commands write
 * what they receive into _heard. Nothing arrives by itself: Await has to run the stage's frames
 * and update the connectors until a condition holds. The message table checks the exact text of
 * requests without using the connection.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>A bare connection to the server, without the game around it.</summary>
public sealed class ConnectorTests : IDisposable
{
    private const int Crowd = 100;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly ClientStage _client = new(hasTexts: false);
    private readonly List<string> _heard = [];
    private readonly QueuedCommands _commands = new();
    private readonly GameServer _server;

    public ConnectorTests()
    {
        // Echoes and errors are noted on arrival, whereas L1 and L3 are registered for the Other
        // queue, which can hold them back.
        _commands.RegisterCommand("XX", new EchoCommand(() => _heard.Add("XX")));
        _commands.RegisterCommand("E4", new ErrorCommand(_heard.Add));
        foreach (var code in (string[])["L1", "L3"])
            _commands.RegisterCommand(
                code,
                new QuillmarSocketsCommand(message => _heard.Add(message.Code), QueueTypes.Other, code)
            );
        // Started on another thread, because this one blocks until the server is ready and can't
        // run frames for its continuations meanwhile.
        _server = Task.Run(() => GameServer.StartAsync(new() { DataFolder = _folder })).GetAwaiter().GetResult();
    }

    /// <summary>
    /// The leaderboard's first argument is translated: 0 is written as 1, 2 as 2 and 3 as 10. The
    /// second, 7, is kept only in the first case and becomes 0 in the others. A null is written as
    /// an empty field.
    /// </summary>
    public static TheoryData<string, string> Messages =>
        new()
        {
            { "SA{7,t,3}", Text(CommandsBuilder.BuildStartArenaMatch(7, "t", 3)) },
            { "C1{7,t,3}", Text(CommandsBuilder.BuildConnectTableCommand(7, "t", 3)) },
            { "CE{9,1}", Text(CommandsBuilder.BuildRematchCommand(9, 1)) },
            { "L1{1,7,5,f,ip}", Text(CommandsBuilder.BuildGetLeaderboard(0, 7, 5, "f", "ip")) },
            { "L1{2,0,5,f,ip}", Text(CommandsBuilder.BuildGetLeaderboard(2, 7, 5, "f", "ip")) },
            { "L1{10,0,5,f,ip}", Text(CommandsBuilder.BuildGetLeaderboard(3, 7, 5, "f", "ip")) },
            { "L2{5,f,ip,-3,,1}", Text(CommandsBuilder.BuildUpdateLeaderboard(5, "f", "ip", -3, null, 1)) },
            { "L3{f,{1,2}}", Text(CommandsBuilder.BuildUpdateUserFriendsForLeaderboard("f", [1, 2])) },
        };

    public void Dispose()
    {
        // The folder goes last, since it is the server's data folder and the server has to be
        // closed first.
        _client.Dispose();
        Task.Run(async () => await _server.DisposeAsync()).Wait();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [MemberData(nameof(Messages))]
    public void Messages_are_written_as_ever(string expected, string message) => Assert.Equal(expected, message);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Requests_that_the_server_doesnt_know_are_refused_and_the_connection_goes_on(bool isOverLink)
    {
        var connector = Connect(isOverLink);
        connector.Send(CommandsBuilder.BuildQuitCommand(9));
        connector.Send(CommandsBuilder.BuildSendDataCommand(9, 1, "x"));
        connector.Send(CommandsBuilder.BuildReconnectCommand(9, 7));
        // Long answers arrive in pieces, which the connector must put together.
        connector.Send(QuillmarMessages.Create("L1", "a guest of another kind", 2, 1000000));
        connector.Send(QuillmarMessages.Create("L3", -1));
        // The echo is sent last and marks the end: once it is answered, the earlier requests have
        // been dealt with, and _heard shows them in order.
        connector.Send(CommandsBuilder.BuildEchoCommand("there?"));
        Await(() => _heard.Contains("XX"), connector);
        Assert.Equal(["E4", "E4", "E4", "L1", "XX"], _heard);
        // The rooms (L3) wait in a queue until it is enabled.
        _commands.EnableCommandsQueue(QueueTypes.Other);
        Assert.Equal("L3", _heard[^1]);
        // Clearing and enabling again must add nothing, so the count stays at the five entries
        // from before plus the one L3.
        _commands.ClearCommandsQueues();
        _commands.EnableCommandsQueue(QueueTypes.Other);
        Assert.Equal(6, _heard.Count);

        connector.Disconnect();
        // The end of the connection is awaited, as it may need further updates to show.
        Await(() => !connector.IsConnected(), connector);
    }

    [Fact]
    public void A_server_answers_everybody_in_a_crowd()
    {
        // Even numbers go over the link and odd ones over the socket, 50 of each, and all of them
        // stay open together.
        Connector[] crowd = [.. Enumerable.Range(0, Crowd).Select(i => Connect(i % 2 == 0))];
        foreach (var connector in crowd)
            connector.Send(CommandsBuilder.BuildEchoCommand("there?"));
        Await(() => _heard.Count(code => code == "XX") == Crowd, crowd);
    }

    [Fact]
    public void A_host_can_be_out_of_reach_for_a_while()
    {
        var connector = new SocketConnector("127.0.0.1", _server.Port, _commands);
        connector.ModifyHostName(isReal: false);
        // Null means that no outcome has come yet, which has to be told apart from a failed
        // attempt.
        bool? isConnected = null;
        connector.Connect(outcome => isConnected = outcome);
        Await(() => isConnected == false);
        // The same connector must be able to connect after its failure, once the host name is real
        // again.
        connector.ModifyHostName(isReal: true);
        connector.Connect(outcome => isConnected = outcome);
        Await(() => isConnected == true);
    }

    [Fact]
    public void Developers_see_whether_a_server_answers()
    {
        ConnectorTester.instance.AskServer("127.0.0.1", _server.Port);
        // Nothing is expected to listen on port 9, so this address stands for a server that can't
        // be reached.
        ConnectorTester.instance.AskServer("127.0.0.1", 9);
        var log = "";
        _client.Stage.RunUntilReal(
            () =>
            {
                // Each round adds the newly composed log to the text, so reports that arrive at
                // different times are found together.
                log += Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);
                return Array.TrueForAll(["a socket", "the game's link"], HasToldOf);
            },
            _server,
            () => log
        );

        // Both addresses must have been tried in the given way, one with success and one without.
        bool HasToldOf(string way) =>
            log.Contains($"127.0.0.1:{_server.Port} over {way}: answers after")
            && log.Contains($"127.0.0.1:9 over {way}: can't be reached");
    }

    private static string Text(MMessage message) => System.Text.Encoding.UTF8.GetString(new Encoder().Encode(message));

    private Connector Connect(bool isOverLink)
    {
        Connector connector = isOverLink
            ? new SocketConnectorV2("127.0.0.1", _server.Port, _commands)
            : new SocketConnector("127.0.0.1", _server.Port, _commands);
        // Only success ends the wait; a failed attempt leaves this false and runs into the time
        // limit of Await.
        var isConnected = false;
        connector.Connect(outcome => isConnected = outcome);
        Await(() => isConnected, connector);
        return connector;
    }

    private void Await(Func<bool> condition, params Connector[] connectors)
    {
        // The limit is in real milliseconds, because the network doesn't follow the stage's clock.
        var end = Environment.TickCount64 + WholeClient.MostRealTime;
        while (!condition())
        {
            Assert.True(Environment.TickCount64 < end, $"heard only {string.Join(' ', _heard)}");
            _client.Run();
            foreach (var connector in connectors)
                connector.OnUpdate();
            // A short rest leaves the server's threads time to work between two frames.
            Thread.Sleep(1);
        }
    }
}
