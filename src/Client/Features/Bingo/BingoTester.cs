using System.Globalization;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The goods that the bingo's bar for repeated numbers can pay, by their names in the cheat panel.</summary>
public enum DuplicationBoosterCheatEnum
{
    Crate = 0,
    Manget = 1,
    Joker = 2,
    BlockBreaker = 3,
}

/// <summary>The cheats for the bingo. Cards and tiles are numbered from 0.</summary>
[CheatClass("Bingo")]
public sealed partial class BingoTester : FeatureTester<BingoTester>
{
    private const int MostPercent = 99;

    private static BgBingoController Bingo => Bg.C.bingo;

    private static IBingoCommunications Comms => Bingo.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Bingo.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Bingo.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Bingo.OpenInfo();

    /// <summary>Opens the bingo without a server, with four cards that are always the same.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenBingoWithMockData()
    {
        if (Comms is not TestBingoComms)
            ToggleUseMockData();
        OpenPopup();
    }

    /// <summary>Switches between the server and answers of the client itself, with four cards that are always the same.</summary>
    [CheatMethod]
    public void ToggleUseMockData()
    {
        Bingo.comms = Switch(Comms, () => new TestBingoComms(Bingo));
        SendMessage_H1();
        if (Comms is not TestBingoComms)
            Timer.Delay(Refresh, SendMessage_H2);
    }

    [CheatMethod]
    public static void SendMessage_H1() => Comms.SendGetBingoPlanCommand();

    [CheatMethod]
    public static void SendMessage_H2() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgeUserPlan, SendMessage_H1);

    [CheatMethod]
    public static void ResetDuplicationBar() => Change(comms => comms.ResetDuplicationBar());

    [CheatMethod]
    public static void ResetMainFtue() => Change(comms => comms.ResetMainFtue());

    [CheatMethod]
    public static void ResetLocalFtues()
    {
        string[] names =
        [
            .. Bingo.boosterControllers.Select(booster => booster.type),
            BaseBingoController.FTUE_NAME_ICE_TILE,
            BaseBingoController.FTUE_NAME_DUPLICATION,
            BaseBingoController.FTUE_NAME_PLUS_ONE,
            BaseBingoController.FTUE_NAME_BOMB_TILE,
        ];
        foreach (var name in names)
            Bingo.SetLocalFTUEState(BaseBingoController.FTUE_BOOSTER + name, false);
    }

    /// <param name="numbers">The numbers of the balls, separated by commas.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void DrawBalls(string numbers)
    {
        if (Bingo.isInteractable && Parse(numbers) is { } balls)
            Comms.DrawBalls(balls);
    }

    /// <param name="tiers">The numbers of the cards to fill, separated by commas.</param>
    [CheatMethod]
    public static void AwardTiers(string tiers)
    {
        if (Parse(tiers) is { } cards)
            Change(comms => comms.AwardTiers(cards));
    }

    [CheatMethod]
    public static void SetBingoItems(int amount) => Change(comms => comms.SetBingoItems(amount));

    /// <summary>Sets how many boosters of a kind the player has. Crates aren't boosters, and can't be set.</summary>
    [CheatMethod]
    public static void SetBingoBoosterCheat(DuplicationBoosterCheatEnum boosterCheat, int amount)
    {
        if (GoodOf(boosterCheat) is (GoodBingoBooster.CODE, var id))
            SetBingoBooster(id, amount);
    }

    public static void SetBingoBooster(int boosterId, int amount) =>
        Change(comms => comms.SetBingoBooster(boosterId, amount));

    [CheatMethod]
    public static void DuplicationBoosterDataCheat(DuplicationBoosterCheatEnum boosterCheat) =>
        SetCurrentDuplicationBooster(GoodOf(boosterCheat));

    public static void SetCurrentDuplicationBooster((string Type, int Id) data) =>
        Change(comms => comms.SetDuplicationBarBooster(data.Type, data.Id));

    [CheatMethod]
    public static void SetDuplicationBarPoints(int percent) =>
        Change(comms =>
            comms.SetDuplicationBarPoints(Math.Clamp(percent, 0, MostPercent) * Bingo.duplicationBarThreshold / 100)
        );

    /// <param name="tierIndex">The number of the card.</param>
    /// <param name="kind">Which tiles the bomb marks: 1 for the four beside it, 2 for its row, 3 for its column.</param>
    /// <param name="tileIndex">The number of the bomb's tile.</param>
    [CheatMethod]
    public static void SetBomb(int tierIndex, int kind, int tileIndex) =>
        Cheat(BingoDebugCommand.SetRandomBomb(tierIndex, kind, tileIndex), SendMessage_H2);

    [CheatMethod(ClosesPanel = true)]
    public static void TriggerBomb(int tierIndex, int tileIndex) =>
        Cheat(BingoDebugCommand.TriggerTierBomb(tierIndex, tileIndex));

    /// <summary>Shows what a joker does to a tile, without telling the server.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void UseJoker(int tierIndex, int tileIndex) =>
        Bingo.OnUseJokerBoosterMessageReceived(GetMockUseJokerBoosterModel(Bingo.progress!, tierIndex, tileIndex));

    [CheatMethod(ClosesPanel = true)]
    public static void UseMagnet(int tierIndex, int tileIndex_1, int tileIndex_2) =>
        Bingo.OnUseMagnetBoosterMessageReceived(
            GetMockUseMagnetBoosterModel(Bingo.progress!, tierIndex, tileIndex_1, tileIndex_2)
        );

    [CheatMethod(ClosesPanel = true)]
    public static void UseBlockBreaker(int tierIndex, int tileIndex) =>
        Bingo.OnUseBlockBreakerBoosterMessageReceived(
            GetMockUseBlockBreakerBoosterModel(Bingo.progress!, tierIndex, tileIndex)
        );

    private static (string Type, int Id) GoodOf(DuplicationBoosterCheatEnum booster) =>
        booster switch
        {
            DuplicationBoosterCheatEnum.Manget => (GoodBingoBooster.CODE, GoodBingoBooster.BOOSTER_MAGNET_ID),
            DuplicationBoosterCheatEnum.Joker => (GoodBingoBooster.CODE, GoodBingoBooster.BOOSTER_JOKER_ID),
            DuplicationBoosterCheatEnum.BlockBreaker => (
                GoodBingoBooster.CODE,
                GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID
            ),
            _ => (GoodFake.CODE, BingoGoodsExtension.BOOSTER_CRATE),
        };

    private static void Change(Action<IBingoCommunications> cheat) => Cheat(() => cheat(Comms), SendMessage_H2);

    private static List<int>? Parse(string numbers)
    {
        var parsed = new List<int>();
        foreach (var text in numbers.Split(','))
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                parsed.Add(number);
            else
            {
                QuillmarLogger.Error("string parse failed.");
                return null;
            }
        return parsed;
    }
}
