namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Creates the messages by which developers change their own tile matching. The values of each are sent as one group.
/// </summary>
public sealed class TileMatchingDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X9";
    private const int PURGE_PLAN = 0;
    private const int SET_MAIN_CURRENCY_BALANCE = 1;
    private const int SET_HAMMER_BOOSTER_BALANCE = 2;
    private const int SET_TWIN_BOOSTER_BALANCE = 3;
    private const int SET_PLUS_ONE_BOOSTER_BALANCE = 4;
    private const int SET_IN_GAME_ITEMS = 5;
    private const int SET_BOOSTER_BAR_POINTS = 6;
    private const int SET_BOOSTER_BAR_GOOD = 7;
    private const int SET_TIER_BAR_ITEMS = 8;
    private const int SET_TILES_CONTAINER = 9;
    private const int SET_MOMENTUM = 10;
    private const int SET_TIER = 11;
    private const int FLIP_RIGGED_TILE = 12;
    private const int ALMOST_COMPLETE_TIER = 13;
    private const int ALMOST_COMPLETE_PLAN = 14;

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    public static MMessage SetMainCurrency(int currency) => Create(SET_MAIN_CURRENCY_BALANCE, currency);

    public static MMessage SetBoosterBalanceHammer(int amount) => Create(SET_HAMMER_BOOSTER_BALANCE, amount);

    public static MMessage SetBoosterBalanceTwin(int amount) => Create(SET_TWIN_BOOSTER_BALANCE, amount);

    public static MMessage SetBoosterBalancePlusOne(int amount) => Create(SET_PLUS_ONE_BOOSTER_BALANCE, amount);

    public static MMessage SetInGameItems(int amount) => Create(SET_IN_GAME_ITEMS, amount);

    public static MMessage SetBoosterBarPoints(int amount) => Create(SET_BOOSTER_BAR_POINTS, amount);

    /// <param name="boosterType">The code of the booster's good.</param>
    public static MMessage SetBoosterBarGood(string? boosterType) => Create(SET_BOOSTER_BAR_GOOD, boosterType ?? "");

    public static MMessage SetTierBarItems(int amount) => Create(SET_TIER_BAR_ITEMS, amount);

    /// <param name="tiles">The fruits by their letters and numbers, such as "C1,C1,C3". Other tiles are left out.</param>
    /// <param name="extraSlotEnabled">Whether the last place is open.</param>
    /// <param name="momentumMultiplierValue">The factor by which the momentum multiplies the stars of matches.</param>
    public static MMessage SetTilesContainer(string tiles, bool extraSlotEnabled, int momentumMultiplierValue) =>
        Create(
            SET_TILES_CONTAINER,
            QuillmarMessages.Group([.. tiles.Split(',').Select(Quote)]),
            extraSlotEnabled,
            momentumMultiplierValue
        );

    public static MMessage SetMomentum(int momentumValue) => Create(SET_MOMENTUM, momentumValue);

    public static MMessage SetTier(int tier) => Create(SET_TIER, tier);

    /// <summary>Makes the given tile the one that the player draws next.</summary>
    public static MMessage FlipRiggedTile(string tile) => Create(FLIP_RIGGED_TILE, Quote(tile));

    public static MMessage AlmostCompleteTier() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_TIER);

    public static MMessage AlmostCompletePlan() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_PLAN);

    private static MMessage Create(int cheat, params object?[] values) =>
        QuillmarMessages.Create(CODE, cheat, QuillmarMessages.Group(values));

    private static string Quote(string tile) => $"\"{tile}\"";
}
