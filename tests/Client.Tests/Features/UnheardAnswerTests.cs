/*
 * Plays each server request in a table once with its answer lost, then checks that client and
 * server agree. Each case runs in a fixed order: Prepare writes the needed goods or progress into
 * the server's store, Visit opens the feature, the request is sent while the mischief for its code
 * is set, and after the reconnection Visit opens the feature again. Requests holds one row for
 * each code, and Codes turns the keys into test cases. The balances on the client are compared
 * before and after for requests that surely cost something, and with the server's goods for all.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// The server has done what the player asked for, but the connection breaks before its answer arrives. The player comes back,
/// sees the result, and can go on.
/// </summary>
public sealed class UnheardAnswerTests() : FeatureJourney(experience: Levels.Start(30))
{
    /// <summary>
    /// SendGetStageAwardCommand and the Kind of "F5" share this number: the stage has to be set in
    /// the record "battlepass 14", the same pass whose award is asked for.
    /// </summary>
    private const int MainPass = 14;

    /// <summary>
    /// The key is the code under which the mischief is set, so it must be the code of the message
    /// that Ask sends. The lambdas read Bg.C only when they are called, whereas the Needed and
    /// State values are built once, together with the table.
    /// </summary>
    private static readonly Dictionary<string, Request> Requests = new()
    {
        ["A8"] = new("album", TakeOtherAlbum) { Kind = "album", State = ("isPaid", true) },
        ["AE"] = new("achievements", () => Bg.C.achievements.SendCollectDailyProgressBarGoodsCommand(0))
        {
            Needed = new(AchievementsDesk.DailyMedal, 900),
        },
        ["AS"] = new("album", () => Bg.C.album.OpenPack(0)) { Needed = new(Good.Pack, 3, 1) },
        ["BE"] = new("puzzle", OpenPiece) { Needed = new(PuzzleDesk.Pieces, 90) },
        ["CD"] = new("milestone", () => Bg.C.milestone.CollectStage(1)) { Kind = "Milestone", State = ("steps", 9000) },
        ["CE"] = new("milestone", () => Bg.C.milestone.CollectTier())
        {
            Kind = "Milestone",
            State = ("paid", Enumerable.Range(0, MilestonePlan.Load().Tiers[0].Stages.Length)),
        },
        ["DD"] = new("stickers", () => Bg.C.specialStickers.TrySendUnlockDoorMessage(5))
        {
            Needed = new(StickersDesk.Picks, 9),
        },
        ["F5"] = new("battlepass", () => Bg.C.battlepass.SendGetStageAwardCommand(MainPass, 0, false))
        {
            Kind = $"battlepass {MainPass}",
            State = ("stage", 3),
        },
        ["H3"] = new("bingo", () => Bg.C.bingo.DrawBalls(1, 1)) { Needed = new(BingoDesk.Ball, 9) },
        ["HD"] = new("tiles", () => Bg.C.tileMatching.TryDrawTile(0)) { Needed = new(TilesDesk.Draws, 9) },
        ["HJ"] = new("tiles", () => Bg.C.tileMatching.CollectTier()) { Kind = "TileMatching", State = ("stars", 9000) },
        ["IE"] = new("leagues", () => Bg.C.leagues.TrySendCollectCycleRewardMessage(0))
        {
            Kind = "leagues",
            State = ("results", new[] { new LeagueResult(0, 1, 1, LeagueOutcome.Stay, [new(Good.Coins, 700)]) }),
        },
        ["IF"] = new("leagues", () => Bg.C.leagues.TrySendCollectProgressBarMilestoneMessage(0))
        {
            Kind = "leagues",
            State = ("points", 90_000),
        },
        ["J4"] = new("crafting", () => Bg.C.crafting.ModifyBuilding(0)) { Needed = new(CraftingDesk.Token, 900) },
        ["J5"] = new("crafting", () => Bg.C.crafting.CollectSlotRole(1)) { Needed = new(CraftingDesk.Spin, 9) },
        ["P6"] = new("picker", () => Bg.C.picker.OnBoxClick(2)) { Needed = new(PickerDesk.Hammer, 9) },
        ["P7"] = new("picker", () => Bg.C.picker.comms.SendCollectTierCommand())
        {
            Kind = "picker",
            State = ("isTierWon", true),
        },
        ["PE"] = new("topical", () => Bg.C.topical.OpenChest()) { Kind = "topical", State = ("items", 900) },
        ["PG"] = new("topical", () => Bg.C.topical.CollectCheckPoint(0)) { Kind = "topical", State = ("hearts", 900) },
        ["Q5"] = new("diceboard", () => Bg.C.monopoly.OnRollDiceClick(false)) { Needed = new(DiceBoardDesk.Roll, 9) },
        ["Q6"] = new("diceboard", () => Bg.C.monopoly.comms.SendCollectTierCommand())
        {
            Kind = "monopoly",
            State = ("damage", 9000),
        },
        ["Q7"] = new("diceboard", () => Bg.C.monopoly.comms.SendGoCollectCommand())
        {
            Kind = "monopoly",
            State = ("points", 130),
        },
        ["QF"] = new("lava", () => Bg.C.lavaQuest.AssignToLavaQuest()),
        ["R5"] = new("race", () => Bg.C.raceEvolution.AssignToRace()),
        ["TE"] = new("formula", () => Bg.C.formula.TrySendOrbGuessCommand(0)) { Needed = new(FormulaDesk.Guesses, 9) },
        ["TH"] = new("formula", () => Bg.C.formula.TrySendStoreExchangeCommand(0))
        {
            Needed = new(FormulaDesk.Essence, 900),
        },
        ["Z5"] = new("snakes", () => Bg.C.snl.OnRegularRollDiceClick(false)) { Needed = new(SnakesDesk.Roll, 9) },
        ["Z8"] = new("snakes", () => Bg.C.snl.CollectTier()) { Kind = "SnL", State = ("tile", 99) },
    };

    /// <summary>
    /// A new row in Requests becomes a test case by itself. Only the code is handed to the test,
    /// which looks up the row again.
    /// </summary>
    public static TheoryData<string> Codes => [.. Requests.Keys];

    [Theory]
    [MemberData(nameof(Codes))]
    public void Who_comes_back_has_what_the_server_has_done_and_can_go_on(string code)
    {
        var request = Requests[code];
        var feature = Bg.C.GetFeature(request.Feature);
        Prepare(request);
        Visit(feature);
        // Taken after Prepare, so the goods given there are already counted and a later difference
        // comes from the request.
        var before = Shown();
        // Set only after the first visit, so that preparing and opening the feature run without
        // it.
        Room.Server.Mischief.Instead[code] = "unheard";
        // WatchConnection is called once, before the first Ask, and what it returns decides when
        // to stop. The lambda returns true whatever the request did, so its result says nothing
        // about success.
        Insist(
            () =>
            {
                request.Ask();
                return true;
            },
            until: WatchConnection()
        );
        // The mischief ends before the player returns, or a repeat of the same request could lose
        // its answer again.
        Room.Server.Mischief.Stop();
        // Both are needed: the second visit uses the feature's plan, which is more than an open
        // connection.
        Await(() => Bg.C.comms.isConnected && feature.isPlanActive);
        Live(6);
        Visit(feature);
        var shown = Shown();
        // The comparison with the server would also hold if nothing had been spent, so a request
        // with a certain cost must change the numbers too. For "J4", which is given 900 of
        // CraftingDesk.Token, the third number has to differ.
        if (request.IsPaid)
            Assert.NotEqual(before, shown);
        // Compares coins, gems and the counted good. For "PE", which needs no goods, the third
        // number is 0 on both sides and only coins and gems count.
        Assert.Equal(
            shown,
            Own(goods => (goods.Count(Good.Coins), goods.Count(Good.Gems), Owned(request.Counted, goods.Count)))
        );

        (long, long, long) Shown() =>
            (Bg.M.player.balance, Bg.M.player.gemBalance, Owned(request.Counted, Bg.M.goods.Total));
    }

    private void Prepare(Request request)
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            if (request.Needed is { } needed)
                new Belongings(work, player).Give([needed]);
            // Without a stored record the state is skipped. Otherwise the value goes into the
            // nested "progress" object if there is one, else into the record itself: "F5" sets
            // "stage" to 3 there.
            if (work.Read<JsonObject>(request.Kind, player) is { } kept)
            {
                (kept["progress"] ?? kept)[request.State.Name] = JsonSerializer.SerializeToNode(request.State.Value);
                // The change above touches only the node in memory; this stores it.
                work.Write(request.Kind, player, kept);
            }
            return true;
        });
        Await(() => Bg.C.comms.isConnected && Bg.C.GetFeature(request.Feature).isPlanActive);
    }

    /// <summary>
    /// Serves both as preparation and as proof that the player can go on, since it returns only
    /// once the feature is open and interactable.
    /// </summary>
    private void Visit(FeatureControllerBase feature)
    {
        // The album opens through a method of its own, which may return null; achievements and
        // leagues open a popup, and the others a lounge.
        if (feature is BgAlbumController album)
            Insist(() => album.OpenCurrentAlbumPopup() != null, () => album.popup is { isDisplayed: true });
        else if (feature.name is "achievements" or "leagues")
            Insist(
                () =>
                {
                    // A popup that is still displayed but already leaving does not count as open.
                    feature.OpenPopup();
                    return true;
                },
                () => feature.popup is { isDisplayed: true, isLeaving: false }
            );
        else
            OpenLounge(feature.name);
        Live(1);
        Await(() => feature.isInteractable);
    }

    /// <summary>
    /// The index is read at each call, so a repeated request asks for the piece that is cheapest by
    /// then.
    /// </summary>
    private static void OpenPiece() => Bg.C.puzzle.TrySendUnlockPuzzlePieceMessage(Bg.C.puzzle.lowestCostPieceIndex);

    /// <summary>
    /// Needs an active album. With id 4 active, it asks for album 5.
    /// </summary>
    private static void TakeOtherAlbum() => Bg.C.album.AssignReactivationAlbum(Bg.C.album.currentActiveAlbum!.id + 1);

    /// <summary>
    /// Null gives 0 on both sides of a comparison, which takes the good out of it.
    /// </summary>
    private static long Owned(string? code, Func<string, long> count) => code == null ? 0 : count(code);

    private sealed record Request(string Feature, Action Ask)
    {
        public Good? Needed { get; init; }

        /// <summary>The name under which the server stores the progress in which the test sets <see cref="State"/>.</summary>
        public string Kind { get; init; } = "";
        /// <summary>
        /// Stays at its default, with a null name, where a row sets no state; Prepare uses it only
        /// when it finds a record under Kind.
        /// </summary>
        public (string Name, object Value) State { get; init; }

        /// <summary>The good whose number is compared; null for packs, and for requests that need no goods.</summary>
        public string? Counted => Needed?.Code == Good.Pack ? null : Needed?.Code;

        /// <summary>Whether the request always costs some of the counted good. A roll may win back what it costs.</summary>
        public bool IsPaid =>
            Counted is PuzzleDesk.Pieces or CraftingDesk.Token or FormulaDesk.Guesses or FormulaDesk.Essence;
    }
}
