namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank's rows in the cheat panel.</summary>
[CheatClass("Piggy")]
public sealed class PiggyEvolutionTester : FeatureTester<PiggyEvolutionTester, TestPiggyComms>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Bg.C.piggyEvolution.OpenPopup(show: true, fifo: false).Done();

    [CheatMethod]
    public static void SendMessage_K1() => Bg.C.piggyEvolution.SendGetPiggyDataCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(PiggyEvolutionDebugCommand.PurgeUserPlan(), SendMessage_K1);

    [CheatMethod]
    public static void SetPiggyTier(int tier) => Cheat(PiggyEvolutionDebugCommand.SetUserTier(tier), SendMessage_K1);

    [CheatMethod]
    public static void SetFillRate(int fillRate) =>
        Cheat(PiggyEvolutionDebugCommand.SetFillRate(fillRate), SendMessage_K1);

    /// <summary>Puts coins into the open piggy as a watched advert would. The server doesn't know of them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SeeRewardedAd(int balance) => Bg.C.piggyEvolution.OnAdCoinsReceived(balance);

    protected override void OnMockDataValueChanged() => SendMessage_K1();
}
