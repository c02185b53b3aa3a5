/*
 * Feeds messages to the formula's controller and checks its state, its events and what it sends.
 * The constructor logs in at a local FormulaDesk and asks for the progress, so each test begins in
 * tier 1 with 12 guesses. From there a test passes in handwritten messages through Answers.Receive
 * or lets the desk answer. TD carries the progress, TE the result of a guess and TH that of a
 * purchase, while TA brings the plan. Heard takes the place of the connection where a test must
 * see which requests leave the client.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;
using static Kestrune.Client.Features.Formula.FormulaOrbModel.eBankOrbState;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the formula's messages.</summary>
public sealed class FormulaControllerTests : IDisposable
{
    /// <summary>
    /// The parts of a TE message that tell of orbs: the current row, the bank, and the progress of
    /// the miss booster as 8 of 10. An orb is a state and a colour, and colour -1 marks an empty
    /// place.
    /// </summary>
    private const string Orbs = "{{0,4},{1,2},{0,-1}},{{0,1},{2,2},{1,4},{7,6}},{8,10}";

    private readonly ClientStage _client = new();
    private readonly DeskStand<FormulaDesk> _desk;
    private readonly List<string> _errors = [];

    public FormulaControllerTests()
    {
        _desk = Answers.From(host => new FormulaDesk(host));
        _desk.LogIn();
        _desk.Ask("TD");
        // Listening begins after the login, so the list holds what the test's own messages cause.
        Formula.onErrorMessage.Add(error => _errors.Add(error.Code));
    }

    private static BgFormulaController Formula => Bg.C.formula;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_player_who_comes_in_finds_a_plan_and_a_code()
    {
        Assert.True(Formula.isPlanActive);
        Assert.Equal(
            (1, 12, 3, 100),
            (
                Formula.currentTier,
                Formula.mainCurrencyBalance,
                Formula.currentGuessRowOrbsCount,
                Formula.tierJackpotGoodAmount
            )
        );
        Assert.Equal((20, 3, 1), (Formula.maxHistoryRecord, Formula.rewardAmount, Formula.indicatorCount));
        Assert.Equal(3, Formula.storeGoods.Count);
        Assert.False(Formula.TryGetFirstAffordableStoreItemIndex(out _));
        // With 170 to spend, the first offer at 200 is too dear and the second at 150 is not, so
        // the index is 1.
        Answers.Receive("TH{0,170,0,{{200,{}},{150,{{G,5,0}}}},{{C,1000,0}}}");
        Assert.True(Formula.TryGetFirstAffordableStoreItemIndex(out var offer));
        Assert.Equal((1, 170), (offer, Formula.shopCurrencyBalance));
        // Five billion does not fit into 32 bits, so the balance must stay a long from the parser
        // to the controller.
        Answers.Receive("TA{0,1,500,5000000000,20,{},3}");
        Assert.Equal(5_000_000_000, Formula.mainCurrencyBalance);
    }

    [Fact]
    public void A_newcomer_without_gifts_and_history_is_told_nothing_of_them()
    {
        // This message ends before any history. The missing part must read as empty and must not
        // be reported as an error.
        Answers.Receive("TD{0,A,1,{{0,4}},{{1,2}},170,12,{8,10},{},{{200,{}}},{{C,1000,0}}}");
        Assert.Equal((170, 0, 0), (Formula.shopCurrencyBalance, Formula.tierHistory.Count, _errors.Count));
    }

    /// <summary>The first progress in a plan may already tell orbs for the store, which one purchase can spend.</summary>
    [Fact]
    public void The_first_purchase_in_a_plan_changes_the_shown_balance()
    {
        // A plan with another id drops the old progress, which is null until the next TD arrives.
        Answers.Receive("TA{0,2,500,12,20,{},3}");
        Assert.Null(Formula.progress);
        Answers.Receive("TD{0,A,1,{{0,4}},{{1,2}},170,12,{8,10},{},{{170,{}}},{{C,1000,0}}}");
        List<long> shown = [];
        // The listener is added after the 170 have arrived, so it hears the purchase alone, which
        // spends them all and must be told once.
        Formula.onShopCurrencyBalanceChanged.Add(() => shown.Add(Formula.shopCurrencyBalance));
        Answers.Receive("TH{0,0,0,{{170,{}}},{{C,1000,0}}}");
        Assert.Equal([0], shown);
    }

    [Fact]
    public void A_row_that_goes_on_says_no_more_than_where_the_orbs_lie()
    {
        Answers.Receive($"TE{{0,2,9,{Orbs},{{}},{{}},{{}},{{}},0}}");
        // The codes differ between row and bank: 1 means confirmed in the row but not confirmed in
        // the bank, where 2 means confirmed.
        Assert.Equal([notConfirmed, confirmed, empty], Formula.currentGuessRow.Select(orb => orb.state));
        // An unknown state leaves the orb available.
        Assert.Equal([available, confirmed, notConfirmed, available], Formula.bankOrbs.Select(orb => orb.state));
        // No judged row is in the message, so the history stays empty although the guesses fall to
        // 9.
        Assert.Equal(
            (9, 0.8f, 0),
            (Formula.mainCurrencyBalance, Formula.missBoosterProgression, Formula.tierHistory.Count)
        );
        Assert.True(Formula.isInteractable);
    }

    /// <summary>The explanation of the gifts must point to one that the player can still win.</summary>
    [Fact]
    public void A_gift_below_a_found_orb_is_gone()
    {
        // Gifts lie at places 1 and 2. The message judges the orb at place 1 as found and hands
        // out its gift, so 2 is the one left to point to.
        Formula.progress!.giftIndexes = [1, 2];
        Answers.Receive($"TE{{0,2,9,{Orbs},{{}},{{{{1,{{{{G,1,0}}}}}}}},{{}},{{{{0,1}},{{1,2}},{{0,6}}}},2}}");
        Assert.True(Formula.TryGetFirstGiftIndex(out var gift));
        Assert.Equal((2, 1), (gift, Formula.giftIndexes.Count));
    }

    /// <summary>The lounge is closed, but everything that the row has won counts.</summary>
    [Fact]
    public void A_judged_row_joins_the_others_and_what_it_brings_is_counted_once()
    {
        // Each message sets the guesses to 9 and brings 3, so they end at 12 however often it
        // comes; the 2 named with the gift are not added on top. The first colour of each row is
        // its number, which shows the order: of rows 0 to 24 the last 20 are kept, so the oldest
        // is 5 and the newest 24.
        for (var i = 0; i < 25; i++)
            Answers.Receive(
                $"TE{{0,2,9,{Orbs},{{{{FG,3,0}}}},{{{{1,{{{{FG,2,0}}}}}}}},{{}},{{{{0,{i}}},{{1,2}},{{0,6}}}},2}}"
            );
        _client.Run(0.1);
        Assert.Equal(12, Formula.mainCurrencyBalance);
        Assert.Equal(20, Formula.tierHistory.Count);
        Assert.Equal((5, 24), (Formula.tierHistory[0][0].colorId, Formula.lastTierHistoryRow![0].colorId));
        Answers.Receive($"TE{{0,2,11,{Orbs},{{}},{{}},{{{{FS,60,0}}}},{{{{1,4}},{{1,2}},{{1,6}}}},2}}");
        _client.Run(0.1);
        Assert.Equal(60, Formula.shopCurrencyBalance);
        Answers.Receive("TG{0,6,77}");
        // The guesses from a game at the table are added to what the last row left: 11 + 6 = 17.
        Assert.Equal((17, 77), (Formula.mainCurrencyBalance, Formula.awardedFormulaGuessesModel!.gameId));
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData("TE{0,2,9,{{0,4}},{{0,1}},{8,10},{},{},{},{}}", "TE")]
    [InlineData("TE{2}", "TE")]
    [InlineData("TD{0,I,2,{{0,1}},{},0,5,{1,10},{},{{100,{}}},{}}", "TD")]
    [InlineData("TC{1}", null)]
    public void What_cannot_be_read_changes_nothing(string message, string? reported)
    {
        // The hold stands for a request under way and is never disposed here. A reported error
        // must free the lounge again, or the player would be stuck, while a message that reports
        // nothing leaves the hold in place. Tier and guesses keep their values from the login in
        // either case.
        Formula.Hold("a request");
        Answers.Receive(message);
        Assert.Equal(reported == null ? [] : [reported], _errors);
        Assert.Equal(reported != null, Formula.isInteractable);
        Assert.Equal((1, 12), (Formula.currentTier, Formula.mainCurrencyBalance));
    }

    /// <summary>While the server judges an orb, another click could cost a guess or runes for something that is gone by then.</summary>
    [Fact]
    public void Clicks_made_meanwhile_do_nothing()
    {
        List<string> sent = [];
        Answers.Receive("TH{0,300,0,{{100,{{C,1,0}}},{150,{{G,1,0}}}},{{C,1,0}}}");
        _client.Run(0.1);
        // The connection is replaced after the offers have arrived, so the list holds the clicks
        // alone.
        Formula.comms = new Heard(sent);
        Formula.TrySendOrbGuessCommand(0);
        Formula.TrySendOrbGuessCommand(1);
        Formula.TrySendOrbUndoCommand(0);
        Formula.TrySendStoreExchangeCommand(0);
        // The first guess is still waiting, which is why the three clicks after it are dropped.
        // The desk's TE settles its promise, and after a short run the next click is sent.
        _desk.Ask("TE", 0);
        _client.Run(0.1);
        Formula.TrySendStoreExchangeCommand(1);
        Assert.Equal(["guess 0", "buy 1"], sent);
    }

    [Theory]
    // The plans in which the introduction was shown, and whether it is due in the present one.
    [InlineData("", true)]
    [InlineData("7,9", true)]
    [InlineData("7,9,12", false)]
    public void First_steps_are_shown_in_three_plans_at_most(string shown, bool isDue)
    {
        // The plans are stored as one text, divided by commas. Three of them use up the
        // introduction, whichever plan is active now.
        Formula.baseFeature.SaveStringValue("Formula_main_ftue_shown", shown);
        Assert.Equal(isDue, Formula.needToShowMainFtue);
        Formula.OnMainFtueFinish();
        Assert.False(Formula.needToShowMainFtue);
        Formula.ResetAllFtues();
        Assert.True(Formula.needToShowMainFtue);
        // After the reset the introduction would be due again, but a row in which orbs already lie
        // shows that the player knows the way.
        Answers.Receive($"TE{{0,2,9,{Orbs},{{}},{{}},{{}},{{}},0}}");
        Assert.False(Formula.needToShowMainFtue);
    }

    /// <summary>Notes what is sent to the server, and leaves the answers to the test.</summary>
    private sealed class Heard(List<string> sent) : IFormulaCommunications
    {
        public void SendGetFormulaPlanCommand() { }

        public void SendGetTableConfigCommand() { }

        public IPromise SendGetFormulaPlanProgressCommand() => Ask("TD", "progress");

        public IPromise SendGuessBallCommand(int ballBoardIndex) => Ask("TE", $"guess {ballBoardIndex}");

        public IPromise SendUndoBallCommand(int ballBoardIndex) => Ask("TF", $"undo {ballBoardIndex}");

        public IPromise SendExchangeStorePrizeCommand(int goodIndex) => Ask("TH", $"buy {goodIndex}");

        public void PurgePlan() { }

        public void SetTierOrderId(int stage) { }

        public void SetMainCurrency(int amount) { }

        public void SetMissesBoosterBalance(int balance) { }

        public void AlmostCompleteTier() { }

        public void SetStoreItemsBalance(int balance) { }

        public void GetTierSolution() { }

        private IPromise Ask(string code, string request)
        {
            sent.Add(request);
            // The promise waits for the next message with this code, so a request stays open until
            // the test lets one arrive. That is how a test decides how long the controller is
            // busy.
            return Bg.C.commander.OnNextExecution(code);
        }
    }
}
