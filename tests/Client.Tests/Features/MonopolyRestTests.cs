/*
 * Checks the dice board's HTTP variant against a scripted server, which gives its prepared answers
 * in the order in which they were queued. The constructor loads a plan, its configurations and the
 * player's progress, so each test begins with three requests made and no answers left. Tests then
 * look at the values read from the JSON, or at the path and body of what was sent. An answer must
 * be queued before the command that needs it.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Kestrune.Embedding;

namespace Kestrune.Client.Tests.Features;

/// <summary>The dice board over HTTP, against a server with prepared answers.</summary>
public sealed class MonopolyRestTests : IDisposable
{
    private const string Plan =
        """{"getActivePlan":{"sts":"S","pId":4,"sDe":1,"eDe":4000000000,"bAs":["winter"],"dBl":7,"chs":{"a":{"rarity":3},"b":{"rarity":1,"potentialGoods":[{"gTe":"C","quy":5}]}}}}""";

    private const string Progress = """
        {"getUserPlanProgress":{"sts":"S","pSs":"I","tSe":"I","cTOd":2,"nTPJt":4,"dBe":12,"nRAd":3,"pTLn":1,"bHTd":100,"bHBe":25,"gITd":100,"gIBe":120,
        "gBd":[{"tileLocation":9,"monopolyTile":{"gTe":"BF","id":57,"quy":1}},{"monopolyTile":{"gTe":"C","quy":50}},{"monopolyTile":{"gTe":"??"}}],
        "tJPs":[{"gTe":"C","quy":500}],"sGs":[{"gTe":"C","quy":1},{"gTe":"G","quy":2},{"gTe":"C","quy":3}],"fSs":0,"iMRs":5}}
        """;

    private readonly ClientStage _client = new();
    private readonly ScriptedServer _server = new();
    private readonly MonopolyRestComms _comms;

    public MonopolyRestTests()
    {
        QuillmarRestClient.dp = "salt";
        Board.comms = _comms = new MonopolyRestComms(_server.Address, Board);
        // Asking for the plan uses up two answers, because the client goes on to ask for the
        // configurations. Both are therefore queued before the command is sent.
        _server.Answer(200, Plan).Answer(200, """{"getInGameConfigurations":{"sts":"S","pId":4,"iGCn":{}}}""");
        _comms.SendGetMonopolyPlanCommand();
        Await(() => Board.tableConfigs != null);
        _server.Answer(200, Progress);
        _comms.SendGetPlanProgressCommand();
        Await(() => Board.progress != null);
    }

    private static BgMonopolyController Board => Bg.C.monopoly;

    public void Dispose()
    {
        // The client goes first, so it doesn't run on without its server.
        _client.Dispose();
        _server.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Answers_say_the_same_as_the_messages_of_the_game_server()
    {
        // The legend is in the order of rarity, although the plan names rarity 3 before 1.
        Assert.Equal([1, 3], Board.activePlan!.goLegend!.Select(chest => chest.chestRarity));
        // The boss has 100 points and has taken 25, which leaves 75.
        Assert.Equal((12, 3, 75), (Board.currentDiceAmount, Board.diceAwardedAmount, Board.bossRemainingHealth));
        // A tile's number is its place in the list: the first is tile 0 despite its tileLocation
        // of 9. The unknown goods "??" count as an empty tile.
        Assert.Equal(
            [eTileType.go, eTileType.realGood, eTileType.empty],
            Enumerable.Range(0, 3).Select(Board.GetTileType)
        );
        Assert.Equal([1, 2, 3], Board.progress!.spinGoods!.Select(wedge => wedge.Goods[0].Quantity));
        // The bar counts as full with 120 of 100 points, so a surplus does no harm.
        Assert.Equal((true, 5, true), (Board.hasNewPlanFtue, Board.ftueAwardedDice, Board.isGoBarFull));
        // Request 0 is the one for the plan, made in the constructor.
        Assert.Equal("""{"aSId":-1}""", Body(0));
    }

    [Fact]
    public void Every_request_has_its_own_command()
    {
        Ask("rollDice", "{}", () => _comms.SendRollDiceCommand());
        Ask("collectPrize", """{"jTe":0}""", () => _comms.SendCollectTierCommand());
        Ask("collectPrize", """{"jTe":1}""", () => _comms.SendCollectPlanCommand());
        Ask("goCompleted", "{}", _comms.SendGoCollectCommand);
        Ask("handleOutOfPrison", "{}", () => _comms.SendPrisonPayGemCommand());
        Ask("handleFtueDone", "{}", _comms.SendFtueEndCommand);
        Ask("cheats/setNextRollValue", """{"nRl":9}""", () => _comms.SendSetNextDiceValueCheatCommand(9));
    }

    [Fact]
    public void A_roll_is_played_and_a_refused_one_frees_the_board()
    {
        // The player stands on tile 1 with 12 rolls, so a 1 takes him to tile 2 and leaves 11.
        _server.Answer(200, """{"rollDice":{"sts":"S","dRe":1,"dBa":11,"tLn":2,"nTLn":2,"gIb":20}}""");
        Board.OnRollDiceClick(false);
        Assert.False(Board.isInteractable);
        Await(() => Board.isInteractable);
        Assert.Equal((2, 11, 20), (Board.playerCurrentTile, Board.currentDiceAmount, Board.goBarBalance));

        var errors = new List<string>();
        // Added after the first roll, so the list holds only what the refused one reports.
        Board.onErrorMessage.Add(error => errors.Add(error.Error));
        _server.Answer(200, """{"rollDice":{"sts":"E","eNr":2}}""");
        Board.OnRollDiceClick(false);
        Await(() => Board.isInteractable);
        Assert.Equal(["Quillmar Monopoly Server returned 'Unknown Action' error"], errors);
    }

    [Fact]
    public void A_cheat_is_looked_at_afterwards_even_when_it_failed()
    {
        var first = _server.Requests.Count;
        // The cheat itself gets the 500. The others answer the requests for plan, configurations
        // and progress that follow, in this order.
        _server.Answer(500, "").Answer(200, Plan).Answer(200, "{}").Answer(200, Progress);
        _comms.SendSetRollsCheatCommand(30);
        // The constructor has already made one such request, so the second is the look after the
        // cheat.
        Await(() => _server.Requests.Count(request => request.Path == "/monopoly/getUserPlanProgress") == 2);
        Assert.Equal("/monopoly/cheats/setRollsBalance", _server.Requests[first].Path);
        Assert.Equal("""{"rBl":30}""", Body(first));
        Assert.Equal("/monopoly/getActivePlan", _server.Requests[first + 1].Path);
    }

    /// <summary>
    /// The count taken before sending is also the index of the new request. The path is read from
    /// the last request and the body from that index, which are the same as long as the command
    /// sends one request.
    /// </summary>
    private void Ask(string command, string body, Action send)
    {
        var count = _server.Requests.Count;
        _server.Answer(200, "{}");
        send();
        Await(() => _server.Requests.Count > count);
        Assert.Equal(($"/monopoly/{command}", body), (_server.Requests[^1].Path, Body(count)));
    }

    /// <summary>
    /// Parsing and writing the body again removes differences in white space, so only the content
    /// is compared.
    /// </summary>
    private string Body(int request) => JsonNode.Parse(_server.Requests[request].Body)!.ToJsonString();

    /// <summary>
    /// The compiler passes the condition's source text as "what", so a wait that fails can name it.
    /// </summary>
    private void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        _client.Stage.RunUntilReal(condition, what: what);
}
