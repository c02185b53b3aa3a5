using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank's rows in the cheat panel.</summary>
[CheatClass("Piggy")]
public sealed class PiggyEvolutionTester : FeatureTester<PiggyEvolutionTester, TestPiggyComms>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Bg.C.piggyEvolution.OpenPopup(show: true, fifo: false).Done();

    /// <summary>Takes the piggy bank without tiers instead, as the configuration can, or the other one again.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ChangeVersion()
    {
        Bg.M.isNewPiggy = !Bg.M.isNewPiggy;
        Bg.C.piggy.StartGetPiggyDataCommandInterval();
        Bg.V.lobby?.Node.FindAll<OldPiggyNewPiggy>(includeInactive: true).ForEach(piggy => piggy.Choose());
    }

    [CheatMethod]
    public static void SendMessage_K1() => Bg.C.piggyEvolution.SendGetPiggyDataCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(PiggyEvolutionDebugCommand.PurgeUserPlan(), SendMessage_K1);

    [CheatMethod]
    public static void SetPiggyTier(int tier) => Cheat(PiggyEvolutionDebugCommand.SetUserTier(tier), SendMessage_K1);

    [CheatMethod]
    public static void SetFillRate(int fillRate) =>
        Cheat(PiggyEvolutionDebugCommand.SetFillRate(fillRate), SendMessage_K1);

    /// <summary>Has it hold so many coins, as far as there is room. The server doesn't know of them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetBalance(int balance)
    {
        var piggy = Bg.C.piggyEvolution;
        piggy.model.balance = Math.Min(piggy.cap, balance);
        piggy.onPiggyFillChanged.Raise();
    }

    /// <summary>What comes back when a bonus with coins for the piggy was claimed, and all that follows.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetPiggyRewardedAdBonus() =>
        Bg.C.ims.HandOver(
            BgIMSController.ParseClaimBonusResponse(
                new()
                {
                    ["sts"] = "s",
                    ["cBe"] = Bg.M.player.balance,
                    ["rGs"] = new JsonArray(
                        new JsonObject
                        {
                            ["gTe"] = GoodPiggyCoins.CODE,
                            ["quy"] = 200,
                            ["id"] = 0,
                        }
                    ),
                }
            )
        );

    /// <summary>Puts coins into the open piggy as a watched advert would. The server doesn't know of them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SeeRewardedAd(int balance) => Bg.C.piggyEvolution.OnAdCoinsReceived(balance);

    /// <summary>Puts coins into it as the end of a game would, as far as there is room. The server doesn't know of them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetEndGamePiggyCoins(int coinsDelta)
    {
        var piggy = Bg.C.piggyEvolution;
        var delta = Math.Min(piggy.cap - piggy.balance, coinsDelta);
        piggy.OnEndGameMessageReceived(new(piggy.model.piggyId, Bg.M.game.gameId, piggy.balance + delta, delta));
    }

    /// <summary>Breaks the open piggy without a purchase. What flies out of it is only shown.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void BreakPiggy() =>
        Bg.C.piggyEvolution.OnPiggyBreakMessageReceived(
            new(Bg.C.piggyEvolution.GetPreviewGoods().SelectMany(list => list.Goods))
        );

    protected override void OnMockDataValueChanged() => SendMessage_K1();
}
