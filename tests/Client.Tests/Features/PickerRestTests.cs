/*
 * Drives the picker's controller from both ends: a scripted server hands out prepared answers, and
 * the nested Host writes what the controller asks of it into one list. A test queues the answers,
 * sends a command or opens the lounge, lets the stage run until a condition holds, and then checks
 * the controller's state, the requests sent or the end of the list. Answers have to be queued
 * before the request that needs them. Start brings the controller to an active plan with progress
 * and table settings, which is where many of the tests begin.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Kestrune.Embedding;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The picker in a program without the game, against a server with prepared answers.</summary>
public sealed class PickerRestTests : IDisposable
{
    /// <summary>
    /// The list bAs has one path and iAs has none, so the first test expects "winter" for the
    /// lounge and null for the game.
    /// </summary>
    private const string Plan =
        """{"getActivePlan":{"sts":"S","pId":4,"sDe":1,"eDe":4000000000,"pDe":3,"bAs":["winter"],"iAs":[]}}""";

    /// <summary>One answer to both requests that follow a plan, so that their order doesn't matter.</summary>
    private const string Progress = """
        {"getInGameConfigurations":{"sts":"S","pId":4,"iGCn":[{"dFr":{"ftr":2},"eGs":[{"eId":2,"itms":2}]}]},"getUserPlanProgress":{"sts":"S","pSe":"I","tSe":"I","cTOId":2,"nTs":5,"iThd":3,"iCd":1,"pBe":4294967301,"nPAd":3,"pMr":5,
        "bSe":[1,0,2],"mJs":[{"typ":30,"thd":3,"cld":1,"gLt":[{"gTe":"C","quy":600}]}],"tPs":[{"gTe":"C","quy":750}],"gBe":7}}
        """;

    private readonly ClientStage _client = new();
    private readonly ScriptedServer _server = new();
    private readonly Host _host;
    private readonly QuillmarPickerController _picker;

    public PickerRestTests()
    {
        QuillmarRestClient.dp = "salt";
        _host = new Node("host", _client.Stage.Root).Add(new Host());
        // The two templates are the views that the controller later asks the host for. Without
        // this container an opening fails, which one of the tests uses.
        _host.contentContainers.Add(
            new PickerContentContainer(Views.Package.Template("picker")!, Views.Package.Template("picker/info")!)
        );
        // The address makes the controller send its commands to the scripted server. Without one
        // it registers them with the host instead.
        _picker = new QuillmarPickerController(new(_host), _server.Address);
    }

    /// <summary>
    /// The problems are checked after both have been disposed, so that those of the shutdown count
    /// too. A test that provokes a problem has to clear the list itself.
    /// </summary>
    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Answers_say_the_same_as_the_messages_of_the_game_server()
    {
        Start();
        var progress = _picker.progress!;
        // The amount 4294967301 doesn't fit into an int and has to end at int.MaxValue. A plain
        // cast would give 5, since the number is 2^32 + 5.
        Assert.Equal(
            (2, 5, int.MaxValue, 7L),
            (progress.currentTier, progress.tiersAmount, progress.pickersAmount, progress.gemBalance)
        );
        Assert.Equal([1, 0, 2], progress.boxesState);
        Assert.Equal(
            (30, 1, 3),
            (progress.miniJackpots[0].type, progress.miniJackpots[0].currentItems, progress.miniJackpots[0].totalItems)
        );
        Assert.Equal(2, _picker.tableConfigs!.configs![0].itemsFactor);
        // The 750 comes from tPs. The 600 in the same answer belongs to the mini jackpot, so
        // mixing up the two lists would show here.
        Assert.Equal(750, progress.tierJackpotGoods.Goods[0].Quantity);
        Assert.Equal(
            ("winter", null),
            (_picker.activePlan!.assetPaths!.loungePath, _picker.activePlan.assetPaths.ingamePath)
        );
    }

    [Fact]
    public void Every_request_has_its_own_command()
    {
        Start();
        var comms = _picker.comms;
        Ask("openBox", """{"sBIx":4,"sMr":3}""", () => comms.SendOpenBoxCommand(4, 3));
        // Both prizes are collected with the same path, and only pzId tells them apart: 0 for the
        // tier, 1 for the plan.
        Ask("collectPrize", """{"pzId":0}""", () => comms.SendCollectTierCommand());
        Ask("collectPrize", """{"pzId":1}""", () => comms.SendCollectPlanCommand());
        // The 12 doesn't appear in the expected body here, whereas the next command sends it as
        // pId.
        Ask("cheat/setTier", """{"tOId":5}""", () => comms.SendSetTierCommand(12, 5));
        Ask(
            "cheat/setMiniJackpotItems",
            """{"pId":12,"mjTe":31,"quy":2}""",
            () => comms.SendSetMiniJackpotBalance(12, 31, 2)
        );
        Ask("cheat/almostCompleteTier", "\"\"", comms.SendAlmostCompleteTierCommand);
    }

    /// <summary>The answer may be a refusal, or impossible to read.</summary>
    [Theory]
    [InlineData("""{"openBox":{"sts":"E","eNr":4}}""", "Quillmar Picker Server returned 'Invalid Game Flow' error")]
    [InlineData("""{"openBox":{"sts":"S","bSe":[0]}}""", "There is no \"mJDa\".")]
    [InlineData("", "Quillmar Picker Server response is null.")]
    public void A_box_that_stays_closed_leaves_the_lounge_usable(string answer, string reason)
    {
        Start();
        _server.Answer(200, answer);
        // The click locks the lounge at once, before the stage has run. The failure has to unlock
        // it, whether it is a refusal, a missing field or an empty body.
        _picker.OnBoxClick(0);
        Assert.False(_picker.isInteractable);
        Await(() => _picker.isInteractable);
        // The controller passes the reason to OnCommsError, so the host's last entry is the whole
        // text and not the name of a command.
        Assert.Equal($"error {reason}", _host.Told[^1]);
    }

    [Fact]
    public void The_host_shows_the_lounge_and_offers_hammers_once()
    {
        _server.Answer(200, Plan).Answer(200, Progress).Answer(200, Progress).Answer(404, "");
        _picker.comms.SendGetPickerPlanCommand();
        Await(() => _picker.isPlanActive);
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueStart);
        Await(() => _host.Told.Contains("overlay AddToQueueStart"));
        _picker.OpenPurchasePickersView();
        _picker.OpenPurchasePickersView();
        // Leaving has to close the host's popup as well, which adds "closed" after the offer.
        _picker.ExitFeature();
        Assert.False(_picker.isLoungeOpen);
        Assert.Equal(["offer 31", "closed"], _host.Told[^2..]);

        _picker.OpenInfo();
        Await(() => _host.Told[^1] == "overlay AddToQueueEnd");
        // The host writes "overlay" before it hands over its popup, so the controller needs a
        // moment more before the button is clicked.
        _client.Run(0.1);
        _host.ViewObject.Find<CloseButton>()!.button.Click();
        Assert.Equal("closed", _host.Told[^1]);
    }

    /// <summary>The player leaves while the host still prepares its popup, which must not stay open without the lounge.</summary>
    [Fact]
    public void A_lounge_that_is_left_before_the_host_has_shown_it_is_closed_there()
    {
        Start();
        // This promise stays open until the test resolves it, so the controller has no popup that
        // it could close when the player leaves.
        var shown = new Promise();
        _host.Showing = () => shown;
        _server.Answer(200, Progress);
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueEnd);
        Await(() => _picker.isLoungeOpen);
        _picker.ExitFeature();
        Assert.Equal("overlay AddToQueueEnd", _host.Told[^1]);
        // Nothing runs between this and the check, so the controller has to close the popup
        // directly when it receives it.
        shown.Resolve();
        Assert.Equal("closed", _host.Told[^1]);
    }

    [Fact]
    public void A_lounge_that_the_host_refuses_can_be_opened_again()
    {
        Start();
        // Each of the two openings asks for the progress again and uses up one answer.
        _server.Answer(200, Progress).Answer(200, Progress);
        _host.Showing = () => Promise.Rejected(new InvalidOperationException("not now"));
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueEnd);
        // The refusal is reported to the player through ShowMessagePopup, and the lounge has to
        // count as closed by then.
        Await(() => _host.Told.Contains("message"));
        Assert.False(_picker.isLoungeOpen);
        _host.Showing = () => Promise.Resolved();
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueEnd);
        Await(() => _picker.isLoungeOpen);
    }

    [Fact]
    public void What_was_refused_leaves_nothing_behind()
    {
        Start();
        // The refused opening wanted to be first in the queue, but the next one must not.
        _server.Answer(200, """{"getUserPlanProgress":{"sts":"E","eNr":4}}""").Answer(200, Progress);
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueStart);
        Await(() => _host.Told.Contains("message"));
        _picker.OpenPopup();
        Await(() => _picker.isLoungeOpen);
        Assert.Equal("overlay AddToQueueEnd", _host.Told[^1]);
        _server.Answer(200, Progress);
        // The stage doesn't run between these three calls, so the player leaves before an answer
        // can be handled. The wish to be first has to go with the abandoned opening.
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueStart);
        _picker.ExitFeature();
        _picker.OpenPopup();
        Await(() => _picker.isLoungeOpen);
        Assert.Equal("overlay AddToQueueEnd", _host.Told[^1]);

        // ShowOverlay has already put the content under the host's node when it is refused. As the
        // controller gets no popup to close, the content has to be destroyed some other way, or it
        // would stay in the tree.
        _host.Showing = () => Promise.Rejected(new InvalidOperationException("not now"));
        _picker.OpenInfo();
        Await(() => _host.ViewObject.IsDestroyed);
    }

    /// <summary>The client waits 15 seconds for the host's views.</summary>
    [Fact]
    public void A_host_may_take_its_time_to_find_its_views()
    {
        Start();
        _server.Answer(200, Progress);
        _host.Searching = () => Promise.Delay(10);
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueEnd);
        Await(() => _host.Told.Contains("searching"));
        // The search takes 10 seconds from the entry "searching". After 9 the lounge must still be
        // closed, and it then opens within the limit of 15.
        _client.Run(9);
        Assert.False(_picker.isLoungeOpen);
        Await(() => _picker.isLoungeOpen);
    }

    [Fact]
    public void A_host_without_views_for_it_is_told_what_is_missing()
    {
        Start();
        var log = new List<string>();
        QuillmarLogger.OnLog += (line, _) => log.Add(line);
        _host.contentContainers.Clear();
        _server.Answer(200, Progress);
        _picker.OpenPickerPopup(QuillmarPopupAddMode.AddToQueueEnd);
        Await(() => _client.Problems.Count > 0);
        Assert.Contains(log, line => line.Contains("Unable to get PickerContentContainer. Make sure your"));
        // The failure was wanted here, and Dispose would otherwise report it.
        _client.Problems.Clear();
        Assert.False(_picker.isLoungeOpen);
    }

    /// <summary>A host with a connection of its own needs no address.</summary>
    [Fact]
    public void Without_an_address_the_messages_go_through_the_host()
    {
        var picker = new QuillmarPickerController(new(_host));
        // The controller registers its eight messages when it is created, so the test can play the
        // server by executing them.
        Assert.Equal(["P1", "P2", "P3", "P4", "P5", "P6", "P7", "P8"], _host.Commands.Keys.Order());
        // The 9 behind the nested lists is the number of picks that is checked next.
        _host.Commands["P1"].Execute(new StringDecoder().Decode("P1{0,4,1,4000000000,0,0,{{a},{b}},9,3}"));
        Assert.Equal(9, picker.currentPicksAmount);
        picker.OnBoxClick(2);
        picker.comms.SendAlmostCompleteTierCommand();
        // A click on a box sends P6 and locks the lounge. Only the message P6 executed below, in
        // the role of the answer, unlocks it.
        Assert.Equal(["sent P6", "sent X5"], _host.Told[^2..]);
        Assert.False(picker.isInteractable);
        _host.Commands["P6"].Execute(new StringDecoder().Decode("P6{0,0,8,{},{},{0},{{C,1,0}}}"));
        Assert.True(picker.isInteractable);
        // If the host never answers, the lounge can be used again after ten seconds.
        picker.OnBoxClick(3);
        // After 9 seconds the lock still holds, and after 9 + 2 = 11 it must be gone.
        _client.Run(9);
        Assert.False(picker.isInteractable);
        _client.Run(2);
        Assert.True(picker.isInteractable);
    }

    private void Start()
    {
        // The plan comes first because it is asked for first. The two answers after it are equal,
        // so it doesn't matter which of the next requests takes which.
        _server.Answer(200, Plan).Answer(200, Progress).Answer(200, Progress);
        _picker.comms.SendGetPickerPlanCommand();
        Await(() => _picker.isPlanActive);
        _picker.comms.SendGetPlanProgressCommand();
        // Progress and table settings come from different requests, so both have to be there
        // before a test goes on.
        Await(() => _picker is { progress: not null, tableConfigs: not null });
    }

    private void Ask(string command, string body, Action send)
    {
        // The number of requests so far is also the index of the next one, so earlier requests
        // from Start don't disturb the check.
        var count = _server.Requests.Count;
        _server.Answer(200, "{}");
        send();
        Await(() => _server.Requests.Count > count);
        Assert.Equal(($"/picker/{command}", body), (_server.Requests[count].Path, Body(count)));
    }

    /// <summary>
    /// Parsing and writing the body again removes differences in spacing. The order of the fields
    /// still counts.
    /// </summary>
    private string Body(int request) => JsonNode.Parse(_server.Requests[request].Body)!.ToJsonString();

    private void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        _client.Stage.RunUntilReal(condition, what: what);

    /// <summary>
    /// Adapter and popup are one object: ShowOverlay returns the host itself, so the controller's
    /// calls to Close end up in the same list as the rest. It knows one content at a time, the
    /// latest.
    /// </summary>
    private sealed class Host : GameAdapter, IQuillmarPopupRef
    {
        public List<string> Told { get; } = [];

        public Dictionary<string, Command> Commands { get; } = [];

        /// <summary>What the host has to do before it shows a popup.</summary>
        public Func<IPromise> Showing { get; set; } = () => Promise.Resolved();

        /// <summary>What the host has to do before it has the views; null if it has none to look for.</summary>
        public Func<IPromise>? Searching { get; set; }

        public Node? Content => ViewObject;

        /// <summary>
        /// Null until the first overlay is shown, so Close must not be called before that.
        /// </summary>
        public Node ViewObject { get; private set; } = null!;

        public override string GetCdnBasePath() => "";

        public override QuillmarFeatureUserData GetUserData() => new();

        public override void ShowLoading(Action<Action<float>>? onPopupCreated) { }

        public override void CloseLoading() { }

        public override void PopulateGoods(
            QuillmarGoodsList goods,
            Node container,
            Action<List<Node>?>? callback,
            string location
        ) { }

        public override void PlayAudioClip(Sound audioClip, bool loop) { }

        public override void ReportEvent(
            string eventName,
            IReadOnlyDictionary<string, object?> eventData,
            int? eventId = null
        ) { }

        /// <summary>
        /// Every event exists here, so the way to an offer is never cut off for want of one.
        /// </summary>
        public override bool HasEvent(string eventID) => true;

        public override void TriggerIMSEvent(string eventID, bool deleteAfterTriggering) =>
            Told.Add($"offer {eventID}");

        public override void OnCommsError(string command) => Told.Add($"error {command}");

        /// <summary>
        /// Add throws if a code is registered twice, so one host can serve only one controller that
        /// has no address.
        /// </summary>
        public override void RegisterCommand(string code, Command command) => Commands.Add(code, command);

        public override void SendMessage(MMessage message) => Told.Add($"sent {message.Code}");

        public override void LockCommandQueue(QueueTypes queueType) { }

        public override void UnlockCommandQueue(QueueTypes queueType) { }

        public override void ShowMessagePopup(string message) => Told.Add("message");

        /// <summary>
        /// The container is looked up only when the search is over, so a test can delay or refuse
        /// it with Searching.
        /// </summary>
        public override IPromise<T?> GetContentContainer<T>()
            where T : class
        {
            if (Searching == null)
                return base.GetContentContainer<T>();
            Told.Add("searching");
            return Searching().Then(() => base.GetContentContainer<T>());
        }

        /// <summary>
        /// The entry is written and the content moved before Showing is asked. A popup that is
        /// refused or still pending has therefore already left its traces in both.
        /// </summary>
        public override IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode)
        {
            Told.Add($"overlay {addMode}");
            ViewObject = content;
            content.MoveTo(Node);
            return Showing().Then(() => Promise.Resolved<IQuillmarPopupRef?>(this));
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
