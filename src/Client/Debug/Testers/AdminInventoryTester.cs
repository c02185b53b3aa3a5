namespace Kestrune.Client.Debug;

/// <summary>Cheats that let the server change the player's account.</summary>
[CheatClass("Inventory")]
public sealed class AdminInventoryTester : FeatureTester<AdminInventoryTester>
{
    private static BgAdminRestDebugComms RestComms => new(Bg.M.comms.url.restCheatsHost);

    [CheatMethod]
    public static void SetCoins(long balance) =>
        RestComms.SetCoinsBalance(balance, () => Bg.M.player.balance = Math.Max(0, balance));

    [CheatMethod]
    public static void SetGems(int balance) =>
        RestComms.SetGemsBalance(balance, () => Bg.M.player.gemBalance = Math.Max(0, balance));

    /// <summary>Gives the player goods of one kind, which is named by its code, such as PR for hammers.</summary>
    [CheatMethod]
    public static void GiveGoods(string code, int quantity, int id = 0) =>
        RestComms.GiveGoods(code, quantity, id, LogIn);

    /// <summary>Starts a booster of ten minutes, which doubles what games bring for a feature.</summary>
    /// <param name="featureType">The type of the feature's plans, such as 5 for the picker.</param>
    [CheatMethod]
    public static void StartBooster(int featureType) => RestComms.StartBooster(featureType);

    /// <summary>Gives the player free games on the slot machine with five reels.</summary>
    [CheatMethod]
    public static void SetFreeSlotGames(int games) => RestComms.SetFreeSlotGames(games);

    /// <summary>Changes the player's level, and logs in again, as levels open features.</summary>
    [CheatMethod]
    public static void SetLevel(int level) => RestComms.SetLevel(level, LogIn);

    [CheatMethod]
    public static void SetXp(int xp) => RestComms.SetXp(xp, LogIn);

    /// <summary>Changes the stake that the server considers usual for the player.</summary>
    [CheatMethod]
    public static void SetGpsLevel(int gpsLevel) =>
        RestComms.SetGpsLevel(gpsLevel, () => Bg.M.player.gpsLevel = gpsLevel);

    /// <summary>Changes the player's value level. From 2 on, the settings have a button for the support page.</summary>
    [CheatMethod]
    public static void SetUvsLevel(int uvsLevel) => RestComms.SetUvs(uvsLevel, () => Bg.M.player.uvsLevel = uvsLevel);

    /// <param name="hourlyStageId">The stage of the hourly bonus, counted from 0; 4 is the wheel.</param>
    [CheatMethod]
    public static void SetHourlyBonus(int hourlyStageId) => RestComms.SetHourlyBonus(hourlyStageId);

    /// <param name="seconds">The seconds until the hourly bonus can be collected.</param>
    [CheatMethod]
    public static void SetHourlyBonusTime(int seconds) => RestComms.SetHourlyBonusTime(seconds);

    /// <summary>Logs in again, so that the whole game knows what a cheat has changed.</summary>
    internal static void LogIn() => Bg.C.lobby.LoginRequest(true).DoneQuietly();
}
