/*
 * Checks the bingo's REST comms against a scripted server that hands out queued answers and
 * records the requests. The constructor connects the client's controller to that server, and Start
 * loads plan and progress, which makes up the first two requests. Tests then queue an answer, act,
 * and wait in real time until the request or its effect is there, so answers must be queued in the
 * order in which requests will come. One test builds a second controller around Host, which writes
 * down what the controller asks of the game around it.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Kestrune.Embedding;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The bingo over HTTP, against a server with prepared answers.</summary>
public sealed class BingoRestTests : IDisposable
{
    private const string Plan =
        """{"getActivePlan":{"sts":"S","pId":4,"sDe":1,"eDe":4000000000,"bAs":["winter"],"nTs":5,"nBs":10,"pGLt":[{"gTe":"C","quy":500}]}}""";

    /// <summary>
    /// The answer sits under the name of its command. Tiles are given as short lists of indices
    /// counted from 0, which the client spreads over the 25 tiles of a card.
    /// </summary>
    private const string Progress = """
        {"getUserPlanProgress":{"sts":"S","pSe":"I","gBe":3,"bIBae":40,"sBDCt":1,"mBDCt":10,"nATs":2,
        "trs":[{"tSe":"I","nCBs":1,"nRBs":3,"tTs":[1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18,19,20,21,22,23,24,25],"dTs":[0,24],"bTs":[1],"sTs":[2],"mTs":[{"teIdxs":[1,2]}],
        "bmTs":[{"tIdx":2,"bPTIdxs":[1],"expTISs":60,"bCId":3},{"tIdx":1}],"cTs":[{"tIdx":1,"gLt":[{"gTe":"G","quy":2}]}]}],
        "mTrs":[{},{"tTs":[1,2],"dTs":[],"gLt":[{"gTe":"BB","id":3,"quy":1}]}],
        "dBTPs":2,"dBTd":8,"dBBS":[{"gTe":"BF","id":107,"quy":1},{"gTe":"BB","id":1,"quy":1}],
        "iBs":[{"gTe":"BB","id":2,"quy":4}],"fCd":false}}
        """;

    private readonly ClientStage _client = new();
    private readonly ScriptedServer _server = new();
    private readonly BingoRestComms _comms;

    public BingoRestTests()
    {
        QuillmarRestClient.dp = "salt";
        Bingo.comms = _comms = new BingoRestComms(_server.Address, Bingo);
    }

    private static BgBingoController Bingo => Bg.C.bingo;

    public void Dispose()
    {
        // The client goes first, so that it is not left running against a server that has closed.
        _client.Dispose();
        _server.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Answers_say_the_same_as_the_messages_of_the_game_server()
    {
        Start();
        var card = Bingo.GetTier(0)!;
        Assert.Equal([0, 24], Enumerable.Range(0, 25).Where(tile => card.markedTiles[tile]));
        // The one pair [1,2] is entered from both sides: tile 1 points to 2 and tile 2 to 1. A
        // tile without a partner holds -1.
        Assert.Equal([-1, 2, 1, -1], card.magnetizedTiles[..4]);
        // Of the two entries only the one for tile 2 has a bCId and becomes a bomb. The bare entry
        // for tile 1 leaves null.
        Assert.Equal([null, null, 3, null], card.bombedTiles[..4].Select(bomb => bomb?.id));
        Assert.Equal(2, card.cratedTiles[1]!.Goods[0].Quantity);
        // The empty first entry of mTrs is dropped, so a single small card remains.
        Assert.Equal("joker", Assert.Single(Assert.Single(Bingo.progress!.miniTiers).boostersWon).Key);
        // The order of dBBS decides: its first entry is the booster that the bar pays now, its
        // second the one after that.
        Assert.Equal(("crate", "blockBreaker"), (Bingo.currentBarBooster, Bingo.nextBarBooster));
        Assert.Equal((40, 4, true), (Bingo.bingoItemsCount, Bingo.GetBoosterCount("magnet"), Bingo.hasNewPlanFtue));
    }

    [Fact]
    public void Every_request_has_its_own_command()
    {
        Start();
        // The amount itself is not sent: 3 goes out as dBId 1, and 1 as dBId 0.
        Ask("drawBingoBall", """{"dBId":1}""", () => _comms.SendDrawBallCommand(3));
        Ask("drawBingoBall", """{"dBId":0}""", () => _comms.SendDrawBallCommand(1));
        Ask("useMagnetBooster", """{"trIdx":2,"teIdxs":[7,11]}""", () => _comms.SendUseMagnetCommand(2, 7, 11));
        Ask("useJokerBooster", """{"trIdx":0,"teIdx":4}""", () => _comms.SendUseJokerCommand(0, 4));
        Ask("collectTierJackpot", """{"tIdx":1}""", () => _comms.SendCollectTierCommand(1));
        Ask("cheat/drawCustomBingoBalls", """{"bLt":[5,6]}""", () => _comms.DrawBalls([5, 6]));
    }

    /// <summary>The answer may be a refusal, or impossible to read.</summary>
    [Theory]
    [InlineData("""{"drawBingoBall":{"sts":"E","eNr":3}}""")]
    [InlineData("""{"drawBingoBall":{"sts":"S"}}""")]
    [InlineData("")]
    public void A_draw_that_fails_leaves_the_lounge_usable(string answer)
    {
        Start();
        // A refusal, a success without content and an empty body must all release the lounge that
        // the draw has locked.
        _server.Answer(200, answer);
        Bingo.DrawBalls(1, 1);
        Assert.False(Bingo.isInteractable);
        Await(() => Bingo.isInteractable);
    }

    /// <summary>A lounge that can't go on without an answer repeats the request only if it has failed.</summary>
    [Theory]
    [InlineData(200, """{"getUserPlanProgress":{"sts":"E","eNr":3}}""", PromiseState.Resolved)]
    [InlineData(500, "", PromiseState.Rejected)]
    public void A_request_has_failed_when_its_answer_is_lost(int status, string answer, PromiseState state)
    {
        // A refusal with status 200 is still an answer, so the promise resolves; only the 500
        // rejects it.
        _server.Answer(status, answer);
        var request = _comms.SendGetPlanProgressCommand();
        Await(() => request.State != PromiseState.Pending);
        Assert.Equal(state, request.State);
    }

    /// <summary>The lounge waits for its next cards. Another answer would break off what the player does meanwhile.</summary>
    [Fact]
    public void A_lost_progress_is_asked_for_only_once_more()
    {
        SampleBingo.Open(progress => progress.planState = BingoProgressModel.STATE_COMPLETE);
        Await(() => Bingo.popup is { isDisplayed: true });
        // Requests are counted from here, so that those made while opening do not matter.
        var before = _server.Requests.Count;
        // The first request for progress fails and the repeated one succeeds, which makes two.
        _server.Answer(500, "").Answer(200, Progress);
        Bingo.OnPlanCollectionMessageReceived(new());
        Await(() => _server.Requests.Count == before + 2 && Bingo.isInteractable);
        // The extra time would bring a third request to light, if one were still planned.
        _client.Stage.Run(5);
        Assert.Equal(before + 2, _server.Requests.Count);
    }

    [Fact]
    public void A_cheat_is_looked_at_afterwards_even_when_it_failed()
    {
        Start();
        _server.Answer(500, "").Answer(200, Progress);
        _comms.SetBingoItems(50);
        // Start has made requests 0 and 1, so the cheat is number 2 and the look at its result
        // number 3.
        Await(() => _server.Requests.Count == 4);
        Assert.Equal("/bingo/cheat/setBingoInventoryBooster", _server.Requests[2].Path);
        Assert.Equal("""{"gTe":"BI","id":0,"quy":50}""", Body(2));
        Assert.Equal("/bingo/getUserPlanProgress", _server.Requests[3].Path);
    }

    [Fact]
    public void Another_host_shows_the_lounge_and_its_own_offers()
    {
        var host = new Node("host", _client.Stage.Root).Add(new Host());
        var (lounge, info) = (Views.Package.Template("bingo")!, Views.Package.Template("bingo/info")!);
        // The containers get their templates from the client's own package, so this controller
        // finds its views without a download.
        host.contentContainers.AddRange([
            new BingoContentContainer(lounge, info),
            new SharedContentContainer(info, info, info, info),
        ]);
        var bingo = new QuillmarBingoController(new(host), _server.Address, _server.Address);
        // The 404 is meant for the draw near the end. Nothing is queued for the progress that the
        // controller asks for after that failure.
        _server.Answer(200, Plan).Answer(200, Progress).Answer(404, "");
        bingo.comms.SendGetBingoPlanCommand();
        Await(() => bingo.isPlanActive);
        bingo.OpenPopup(QuillmarPopupAddMode.AddToQueueEnd);
        Await(() => host.Told.Contains("overlay AddToQueueEnd"));
        Assert.True(bingo.isLoungeOpen);
        // The joker is explained before the first offer.
        bingo.SetBoosterSelection("joker");
        Assert.DoesNotContain("offer B3", host.Told);
        bingo.GetSubView<BingoBoosterFTUEView>()!.Node.Find<Button>()!.Click();
        bingo.TryUpdateBoosterFromGoods(
            new(new GoodBingoBooster(2, 3), new GoodBingoBooster(1, 7), new GoodBingoBooster(1, 2))
        );
        // The two jokers are new, and one magnet joins the 4 from the progress. The booster with
        // id 7 is unknown and is passed over.
        Assert.Equal((2, 5), (bingo.GetBoosterCount("joker"), bingo.GetBoosterCount("magnet")));
        // The answer to a draw is lost, and so is the progress that is asked for then.
        var lost = new List<string>();
        bingo.onErrorMessage.Add(error => lost.Add(error.Code));
        bingo.DrawBalls(1, 1);
        Await(() => lost.Count == 2);
        Assert.Equal(["drawBingoBall", "getUserPlanProgress"], lost);
        bingo.ExitFeature();
        Assert.False(bingo.isLoungeOpen);
        // The whole list is compared, so a call that comes twice or out of order fails too.
        Assert.Equal(["loading", "overlay AddToQueueEnd", "loaded", "offer B3", "closed"], host.Told);
    }

    private void Start()
    {
        // Both answers are queued at once, in the order of the requests: the progress is asked for
        // only when the plan is active.
        _server.Answer(200, Plan).Answer(200, Progress);
        _comms.SendGetBingoPlanCommand();
        Await(() => Bingo.isPlanActive);
        _comms.SendGetPlanProgressCommand();
        Await(() => Bingo.progress != null);
    }

    private void Ask(string command, string body, Action send)
    {
        // The count before sending is also the index of the new request. The answer is empty, as
        // only what was sent is checked.
        var count = _server.Requests.Count;
        _server.Answer(200, "{}");
        send();
        Await(() => _server.Requests.Count > count);
        Assert.Equal(($"/bingo/{command}", body), (_server.Requests[^1].Path, Body(count)));
    }

    /// <summary>
    /// Parsing and writing anew removes differences in spacing, while the order of the keys still
    /// counts.
    /// </summary>
    private string Body(int request) => JsonNode.Parse(_server.Requests[request].Body)!.ToJsonString();

    /// <summary>
    /// Answers come over HTTP, so the wait runs on real time. The text of the condition is passed
    /// along to say what was waited for.
    /// </summary>
    private void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        _client.Stage.RunUntilReal(condition, what: what);

    /// <summary>
    /// Plays both the game around the bingo and the popup that the game opens for it. Calls that
    /// matter to the test leave a line in Told; the empty methods leave none and so cannot disturb
    /// the comparison.
    /// </summary>
    private sealed class Host : GameAdapter, IQuillmarPopupRef
    {
        public List<string> Told { get; } = [];

        public Node? Content => ViewObject;

        public Node ViewObject { get; private set; } = null!;

        public override string GetCdnBasePath() => "";

        public override string GetLoginToken() => "abc";

        public override QuillmarFeatureUserData GetUserData() => new();

        public override void ShowLoading(Action<Action<float>>? onPopupCreated) => Told.Add("loading");

        public override void CloseLoading() => Told.Add("loaded");

        public override void ExecuteActionByLocation(string iZoneLocation) => Told.Add($"offer {iZoneLocation}");

        public override IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode)
        {
            Told.Add($"overlay {addMode}");
            // Close destroys this node, so it has to be set before the popup is handed out. The
            // promise is resolved already, which spares the test a wait for the overlay.
            ViewObject = content;
            content.MoveTo(Node);
            return Promise.Resolved<IQuillmarPopupRef?>(this);
        }

        public void Close()
        {
            Told.Add("closed");
            ViewObject.Destroy();
        }

        public void SetTitle(string titleText) { }

        public void SetCloseButtonState(bool state) { }

        public void AddContent(Node content) { }
    }
}
