using System.Globalization;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The rows of snakes and ladders in the cheat panel. Tiles are counted from 0, tiers from 1.</summary>
[CheatClass("Snakes and ladders")]
public sealed partial class SnlTester : FeatureTester<SnlTester>
{
    private const int ManiaDice = 4;

    private static BgSnLController Snl => Bg.C.snl;

    private static ISnLCommunications Comms => Snl.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Snl.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Snl.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Snl.OpenInfo();

    [CheatMethod]
    public static void SendPlanRequest() => Comms.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendExclusiveProgressRequest() => Comms.SendGetExclusiveStageDataCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgeUserPlan, SendPlanRequest);

    [CheatMethod]
    public static void SendCompleteFtueCommand() => Comms.SendFinishFtueCommand();

    [CheatMethod]
    public static void SetRollAmountRegular(int rollAmount) => Change(() => Comms.SetRollBalance(rollAmount));

    /// <summary>Rolls this number at once.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetNextDiceValue(int rollAmount) =>
        Roll(() => Comms.SetNextRollValue(rollAmount, Snl.isExclusiveStageActive));

    /// <summary>Rolls a dice mania of four dice at once.</summary>
    /// <param name="numbers">The numbers, such as 2,5,5,1.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void SetNextDiceMania(string numbers)
    {
        var values = new List<int>();
        foreach (var text in numbers.Split(','))
            if (int.TryParse(text, CultureInfo.InvariantCulture, out var value))
                values.Add(value);
            else
            {
                QuillmarLogger.Error("string parse failed.");
                return;
            }
        if (values.Count == ManiaDice)
            Roll(() => Comms.SetNextDiceMania(values));
    }

    [CheatMethod]
    public static void SetPlayerTileIndex(int tileIndex)
    {
        if (!IsFree())
            return;
        var isExclusive = Snl.isExclusiveStageActive;
        Comms.SetPlayerTileIndex(tileIndex, isExclusive);
        // The mock has told the new tile already, and would answer with the first one.
        if (Comms is not TestSnlComms)
            Timer.Delay(Refresh, isExclusive ? SendExclusiveProgressRequest : SendProgressRequest);
    }

    [CheatMethod]
    public static void SetTierRegular(int tier) => Change(() => Comms.SetTier(tier, isExclusive: false));

    /// <summary>Takes the player into the exclusive stage of this number.</summary>
    [CheatMethod]
    public static void SetTierExclusive(int tier) =>
        Cheat(() => Comms.SetTier(tier, isExclusive: true), SendExclusiveProgressRequest);

    [CheatMethod]
    public static void SetDiceManiaBalance(int balance) => Change(() => Comms.SetDiceManiaBalance(balance));

    /// <summary>Sets how often the present tier can still open the exclusive stage.</summary>
    [CheatMethod]
    public static void SetExclusiveItemBalance(int balance) => Comms.SetExclusiveItemBalance(balance);

    /// <summary>Sets how many of the present tier's boxes still hold something.</summary>
    [CheatMethod]
    public static void SetRandomGoodItemBalance(int balance) => Comms.SetRandomGoodItemBalance(balance);

    /// <summary>Switches between answers of the server and of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Snl.comms = Switch(Comms, () => new TestSnlComms(Snl, this));
        PurgePlan();
    }

    /// <summary>Opens the lounge with a board that needs no server.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenSnLWithMockData()
    {
        if (Comms is not TestSnlComms)
            ToggleMockData();
        OpenPopup();
    }

    private static void Change(Action cheat) => Cheat(cheat, SendProgressRequest);

    private static void Roll(Action roll)
    {
        if (IsFree())
            roll();
    }

    private static bool IsFree()
    {
        if (!Snl.isInteractable)
            QuillmarLogger.Error($"snl controller is currently not interactable: {Snl.holders}");
        return Snl.isInteractable;
    }
}
