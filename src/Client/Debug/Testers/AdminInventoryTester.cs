using System.Text.Json.Nodes;

namespace Kestrune.Client.Debug;

/// <summary>Sets what belongs to the player's account, on the server first and then here.</summary>
[CheatClass("Inventory")]
public sealed class AdminInventoryTester : FeatureTester<AdminInventoryTester>
{
    private const string COMMAND_INVENTORY_PREFIX = "admin/inventory";
    private const string COMMAND_LEVEL_PREFIX = "admin/level";
    private const string COMMAND_BONUS_PREFIX = "admin/bonus";
    private const string COMMAND_SLOTS_PREFIX = "admin/slots";

    private RestClient _client = null!;

    [CheatMethod]
    public void SetCoins(long balance) =>
        Set(COMMAND_INVENTORY_PREFIX, "setCoinsBalance", "quy", balance, () => Bg.M.player.balance = balance);

    [CheatMethod]
    public void SetGems(int balance) =>
        Set(COMMAND_INVENTORY_PREFIX, "setGemsBalance", "quy", balance, () => Bg.M.player.gemBalance = balance);

    /// <summary>Anything that players win, by the letters of its kind: hammers are PR.</summary>
    [CheatMethod]
    public void GiveGoods(string code, int quantity, int id = 0) =>
        Send(
            COMMAND_INVENTORY_PREFIX,
            "giveGoods",
            new()
            {
                ["code"] = code,
                ["quantity"] = quantity,
                ["id"] = id,
            },
            LogIn
        );

    /// <summary>For ten minutes, games bring twice as much of the feature whose plans have this number; 5 is the picker.</summary>
    [CheatMethod]
    public void StartBooster(int featureType) =>
        Set(COMMAND_INVENTORY_PREFIX, "startBooster", "feature", featureType, () => { });

    /// <summary>The slot machine with five reels owes them when it is opened next.</summary>
    [CheatMethod]
    public void SetFreeSlotGames(int games) => Set(COMMAND_SLOTS_PREFIX, "setFreeGames", "games", games);

    /// <summary>The player logs in anew, since features open with the levels.</summary>
    [CheatMethod]
    public void SetLevel(int level) => Set(COMMAND_LEVEL_PREFIX, "setLevel", "level", level, LogIn);

    [CheatMethod]
    public void SetXp(int xp) => Set(COMMAND_LEVEL_PREFIX, "setXp", "xp", xp, LogIn);

    /// <summary>Known only here: for which tables the player is taken to be ready.</summary>
    [CheatMethod]
    public void SetGpsLevel(int gpsLevel) => Bg.M.player.gpsLevel = gpsLevel;

    /// <summary>Known only here: what offers are chosen by.</summary>
    [CheatMethod]
    public void SetUvsLevel(int uvsLevel) => Bg.M.player.uvsLevel = uvsLevel;

    /// <param name="hourlyStageId">Counted from 0; behind the last one comes the wheel.</param>
    [CheatMethod]
    public void SetHourlyBonus(int hourlyStageId) =>
        Set(COMMAND_BONUS_PREFIX, "setHourlyBonusStage", "hourlyStageId", hourlyStageId);

    /// <param name="seconds">Until it can be collected.</param>
    [CheatMethod]
    public void SetHourlyBonusTime(int seconds) => Set(COMMAND_BONUS_PREFIX, "setHourlyBonusTime", "seconds", seconds);

    protected override void OnCreate()
    {
        _client = Node.Add<RestClient>();
        _client.baseUrl = Bg.M.comms.url.restCheatsHost;
    }

    private static void LogIn() => Bg.C.lobby.LoginRequest(true).Done();

    private void Set(string prefix, string command, string key, long value, Action? accepted = null) =>
        Send(prefix, command, new() { [key] = value }, accepted);

    private void Send(string prefix, string command, JsonObject values, Action? accepted)
    {
        _client.Login_token = Bg.M.player.token;
        _client
            .SendRequest(command, values, signRequest: true, prefix)
            .Done(
                _ => accepted?.Invoke(),
                error => RuntimeConsole.Error($"failed to retrieve data from rest command : {error.Message}")
            );
    }
}
