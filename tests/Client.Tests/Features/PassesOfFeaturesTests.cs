/*
 * Checks how the pass of a single feature gets along with the main one when it can't open, is
 * offered, or still owes prizes. The client runs on a stage without a server: the desk's answers
 * are handed over when a test asks for them, and time passes only when the stage runs. The
 * constructor loads the common goods and logs in, so each test starts with both plans known.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The battle passes of single features, beside the main one.</summary>
public sealed class PassesOfFeaturesTests : IDisposable
{
    private const int Main = BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN;
    private const int DiceBoard = BattlepassPlanTypes.PLAN_TYPE_MONOPOLY;

    private readonly ClientStage _client = new();
    private readonly DeskStand<BattlepassDesk> _desk;

    public PassesOfFeaturesTests()
    {
        Bg.C.goods.LoadCommonBundle();
        _desk = Answers.From(host => new BattlepassDesk(host));
        _desk.LogIn();
    }

    private static BgBattlepassController Pass => Bg.C.battlepass;

    public void Dispose() => _client.Dispose();

    /// <summary>The feature's pass is over, or the server doesn't answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_features_pass_that_doesnt_open_leaves_the_main_one_in_the_lobby(bool isOver)
    {
        if (isOver)
            Pass.model.ClearPlanModel(DiceBoard);
        Pass.TryOpenFeatureBattlepass(DiceBoard, addToQueue: false);
        // Nothing answers during these thirty seconds, so with the plan still known this is the
        // case of the silent server.
        _client.Run(30);
        Assert.Equal(Main, Pass.plan?.planType);
    }

    [Fact]
    public void The_offer_of_a_features_pass_shows_the_time_of_that_pass()
    {
        Pass.model.ClearPlanModel(Main);
        var plan = Pass.model.GetPlanByType(DiceBoard)!;
        // Three hours and one minute are 10860 seconds, which the label has to show as 03:01:00.
        plan.planTimer.StartTimerByDuration(3 * 3600 + 60);
        _desk.Ask("F8", DiceBoard);
        Assert.True(_client.Stage.RunUntil(() => Offer is { isDisplayed: true }, most: 20));
        Assert.Contains("03:01:00", Offer!.Node.Descendant("timerTxt")!.Get<Label>()!.Text, StringComparison.Ordinal);
        _client.Run(1);
        _client.Save("offer-of-a-feature");
    }

    /// <summary>The player has asked for it in the feature's lounge, and goes on there.</summary>
    [Fact]
    public void What_a_features_pass_still_owes_is_paid_while_the_main_one_runs()
    {
        // This popup stands in for the feature's lounge. It must be the active one again after the
        // popup with the owed prizes has been closed.
        var lounge = MessagePopup.Create("The feature's lounge");
        Bg.C.popups.AddPopUp(lounge, fifo: false);
        _client.Run(1);
        Answers.Receive("F6{0,100,{{C,5}},{},{}}");
        Assert.True(
            _client.Stage.RunUntil(() => Bg.C.popups.activePopup is BattlepassEndGamePopupHandler { isDisplayed: true })
        );
        Bg.C.popups.activePopup!.Close();
        _client.Run(3);
        // The end of the feature's pass must not take the main plan away.
        Assert.NotNull(Pass.plan);
        Assert.Equal(lounge, Bg.C.popups.activePopup);
    }

    private static BattlepassOfferPopup? Offer => Bg.C.popups.activePopup as BattlepassOfferPopup;
}
