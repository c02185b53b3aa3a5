/*
 * Answers the battle pass messages from fixed numbers and a few fields. Each method marked Answer
 * builds the reply to one message code, as an array whose values count by position. Progress
 * builds both tracks from _stage and _previous and then moves these on, so its reply depends on
 * how often it was asked. SetTestPlanInGrace sets the flags that Plan and EndPlanAward read, so it
 * has to be called before those replies are built.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>Plays battle passes without a server. Each time the progress is asked for, the player is a stage further.</summary>
public sealed class TestBattlepassComms : MockComms
{
    /// <summary>
    /// Length of both tracks and also the ceiling of _stage, which thus ends one past the last
    /// index, 98.
    /// </summary>
    private const int Stages = 99;
    private const int Threshold = 500;
    private const int Balance = 150;
    private const int InGame = 12;
    private const int PlanTime = 36000;
    private const int GraceTime = 42000;

    private int _stage = 18;
    private int _previous = 5;
    private bool _isPlanInGrace;
    private bool _endPlanGoods;
    private bool _endPlanVault;

    private static CompositeParam None => new();

    /// <summary>Sets whether the pass has ended, and what it then pays.</summary>
    public void SetTestPlanInGrace(bool isPlanInGrace, bool endPlanGoods, bool endPlanVault) =>
        (_isPlanInGrace, _endPlanGoods, _endPlanVault) = (isPlanInGrace, endPlanGoods, endPlanVault);

    [Answer("F1")]
    private object[] Plan(MMessage request) =>
        [
            0,
            1111,
            request.GetInt(0),
            _isPlanInGrace ? 0 : PlanTime,
            GraceTime,
            0, // rewards that wait
            Balance,
            Threshold,
            9.99,
            0,
            "",
            "",
            "",
            QuillmarMessages.Group(
                new[] { "battlepass", "battlepass" },
                new[] { "battlepass-icon", "battlepass-button" }
            ),
        ];

    [Answer("F2")]
    private static object[] InGameAward() =>
        [
            BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN,
            0,
            0,
            3,
            Threshold,
            Balance + InGame,
            0,
            Bg.M.game.gameId,
            InGame,
        ];

    [Answer("F4")]
    private object[] Progress(MMessage request)
    {
        var keys = Goods((GoodBattlepass.CODE, 5));
        // Track fills its arrays at once, so the states are fixed before the fields move on below.
        // The second reply then uses 19 for _stage and 18 for _previous.
        var answer = new object[]
        {
            0,
            "I",
            Track(keys, isLocked: false),
            Track(keys, isLocked: true),
            _stage,
            Balance,
            Threshold,
            false,
            Goods((GoodCoins.CODE, 1)),
            true,
            1000,
            2000,
            Goods((GoodCoins.CODE, 1000)),
            "",
            _previous,
            100,
            false,
            0,
            0,
            Threshold,
            request.GetInt(0),
        };
        (_previous, _stage) = (_stage, Math.Min(_stage + 1, Stages));
        return answer;
    }

    [Answer("F5")]
    private static object[] StageAward(MMessage request) =>
        [0, 1111, request.GetInt(1), request.GetInt(2), 0, Goods((GoodCoins.CODE, 500)), request.GetInt(0)];

    [Answer("F6")]
    private object[] EndPlanAward()
    {
        // A flag that is off puts an empty param in the reply instead of leaving the value out, so
        // the later values keep their positions.
        var prizes = Goods((GoodCoins.CODE, 500), (GoodGem.CODE, 10));
        var goods = _endPlanGoods ? prizes : None;
        return [0, 1000, goods, _endPlanVault ? prizes : None, goods];
    }

    [Answer("F8")]
    private static object[] Offer(MMessage request) => [0, Vouchers(10), 7.99, 0, "", "", "", request.GetInt(0)];

    /// <summary>Takes a cheat without an effect, so that it doesn't change the player's own pass on the server.</summary>
    [Answer("FX")]
    private static object[]? Cheat() => null;

    private Param[] Track(CompositeParam goods, bool isLocked) =>
        [
            .. Enumerable
                .Range(0, Stages)
                .Select(stage => QuillmarMessages.Group(isLocked ? "L" : StateOf(stage), goods)),
        ];

    private string StateOf(int stage) =>
        stage == 0 ? "C"
        : stage < _stage && stage < _previous ? "A"
        : stage < _stage ? "C"
        : stage == _stage ? "I"
        : "L";

    /// <summary>Creates as many vouchers as asked for, each for two games with a stake of 500 coins.</summary>
    private static CompositeParam Vouchers(int amount) =>
        new() { Params = [.. Enumerable.Repeat(QuillmarMessages.Group(GoodVoucher.CODE, 2, 10, 500, "C"), amount)] };

    private static CompositeParam Goods(params (string Code, long Quantity)[] goods) =>
        new() { Params = [.. goods.Select(good => QuillmarMessages.Group(good.Code, good.Quantity, 0))] };
}
