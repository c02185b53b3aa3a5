using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank's rows in the cheat panel.</summary>
[CheatClass("Piggy")]
public sealed class PiggyEvolutionTester : FeatureTester<PiggyEvolutionTester, TestPiggyComms>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Bg.C.piggyEvolution.OpenPopup(show: true, fifo: false).Done();

    /// <summary>Switches between the older and the newer kind of piggy bank.</summary>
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

    /// <summary>Sets the coins in the piggy bank, as far as there is room, for this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetBalance(int balance)
    {
        var piggy = Bg.C.piggyEvolution;
        piggy.model.balance = Math.Min(piggy.cap, balance);
        piggy.onPiggyFillChanged.Raise();
    }

    /// <summary>Acts as if the player had claimed a bonus with coins for the piggy bank.</summary>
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

    /// <summary>Adds coins to the piggy bank as an advert would, for this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SeeRewardedAd(int balance) => Bg.C.piggyEvolution.OnAdCoinsReceived(balance);

    /// <summary>Adds coins as the end of a game would, as far as there is room, for this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetEndGamePiggyCoins(int coinsDelta)
    {
        var piggy = Bg.C.piggyEvolution;
        var delta = Math.Min(piggy.cap - piggy.balance, coinsDelta);
        piggy.OnEndGameMessageReceived(new(piggy.model.piggyId, Bg.M.game.gameId, piggy.balance + delta, delta));
    }

    /// <summary>Breaks the piggy bank without a purchase, for this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void BreakPiggy() =>
        Bg.C.piggyEvolution.OnPiggyBreakMessageReceived(Bg.C.piggyEvolution.GetPreviewGoods());

    protected override void OnMockDataValueChanged() => SendMessage_K1();
}
