namespace Kestrune.Client.Debug;

/// <summary>Sets what belongs to the player's account, on the server first and then here.</summary>
[CheatClass("Inventory")]
public sealed class AdminInventoryTester : FeatureTester<AdminInventoryTester>
{
    private static BgAdminRestDebugComms RestComms => new(Bg.M.comms.url.restCheatsHost);

    [CheatMethod]
    public static void SetCoins(long balance) =>
        RestComms.SetCoinsBalance(balance, () => Bg.M.player.balance = balance);

    [CheatMethod]
    public static void SetGems(int balance) =>
        RestComms.SetGemsBalance(balance, () => Bg.M.player.gemBalance = balance);

    /// <summary>Anything that players win, by the letters of its kind: hammers are PR.</summary>
    [CheatMethod]
    public static void GiveGoods(string code, int quantity, int id = 0) =>
        RestComms.GiveGoods(code, quantity, id, LogIn);

    /// <summary>For ten minutes, games bring twice as much of the feature whose plans have this number; 5 is the picker.</summary>
    [CheatMethod]
    public static void StartBooster(int featureType) => RestComms.StartBooster(featureType);

    /// <summary>The slot machine with five reels owes them when it is opened next.</summary>
    [CheatMethod]
    public static void SetFreeSlotGames(int games) => RestComms.SetFreeSlotGames(games);

    /// <summary>The player logs in anew, since features open with the levels.</summary>
    [CheatMethod]
    public static void SetLevel(int level) => RestComms.SetLevel(level, LogIn);

    [CheatMethod]
    public static void SetXp(int xp) => RestComms.SetXp(xp, LogIn);

    /// <summary>The stake for which the player is taken to be ready.</summary>
    [CheatMethod]
    public static void SetGpsLevel(int gpsLevel) =>
        RestComms.SetGpsLevel(gpsLevel, () => Bg.M.player.gpsLevel = gpsLevel);

    /// <summary>How much the player is worth: from 2 on he may write to the support.</summary>
    [CheatMethod]
    public static void SetUvsLevel(int uvsLevel) => RestComms.SetUvs(uvsLevel, () => Bg.M.player.uvsLevel = uvsLevel);

    /// <param name="hourlyStageId">Counted from 0; behind the last one comes the wheel.</param>
    [CheatMethod]
    public static void SetHourlyBonus(int hourlyStageId) => RestComms.SetHourlyBonus(hourlyStageId);

    /// <param name="seconds">Until it can be collected.</param>
    [CheatMethod]
    public static void SetHourlyBonusTime(int seconds) => RestComms.SetHourlyBonusTime(seconds);

    private static void LogIn() => Bg.C.lobby.LoginRequest(true).DoneQuietly();
}
