/*
 * Builds and returns the messages that ask the server to change a player's snakes and ladders.
 * Each public method hands a command number and its arguments to Create, which puts them behind
 * the feature's code. Methods with isExclusive choose between two numbers, as the regular board
 * and the exclusive stage have separate commands.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>The messages of cheats that change a player's snakes and ladders on the server.</summary>
public sealed class SnLDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "ZX";
    /// <summary>
    /// The command number goes out as the first value of a message, so these numbers must stay the
    /// same as those that the server reads.
    /// </summary>
    private const int PURGE_PLAN = 0;
    private const int SET_NEXT_REGULAR_VALUE = 1;
    private const int SET_NEXT_EXCLUSIVE_VALUE = 2;
    private const int SET_TIER_REGULAR = 3;
    private const int SET_TIER_EXCLUSIVE = 4;
    private const int SET_ROLL_BALANCE_REGULAR = 5;
    private const int SET_NEXT_DICE_MANIA = 6;
    private const int SET_PLAYER_LOCATION_REGULAR = 7;
    private const int SET_PLAYER_LOCATION_EXCLUSIVE = 8;
    private const int SET_DICE_MANIA_BALANCE = 9;
    private const int SET_BALANCE_EXCLUSIVE_ITEM = 10;
    private const int SET_BALANCE_RANDOM_GOOD_ITEM = 11;

    public static MMessage PurgeUserPlan() => Create(PURGE_PLAN);

    /// <summary>A cheat that rolls this number at once.</summary>
    public static MMessage SetNextRoll(int diceValue, bool isExclusive) =>
        Create(isExclusive ? SET_NEXT_EXCLUSIVE_VALUE : SET_NEXT_REGULAR_VALUE, Math.Clamp(diceValue, 1, 6));

    public static MMessage SetUserTier(int tier, bool isExclusive) =>
        Create(isExclusive ? SET_TIER_EXCLUSIVE : SET_TIER_REGULAR, tier);

    public static MMessage SetRollBalance(int rollsAmount) => Create(SET_ROLL_BALANCE_REGULAR, rollsAmount);

    /// <summary>A cheat that rolls a dice mania with these numbers at once.</summary>
    public static MMessage SetNextDiceMania(IReadOnlyList<int> nextRolls) => Create(SET_NEXT_DICE_MANIA, nextRolls);

    public static MMessage SetPlayerTileLocation(int tileIndex, bool isExclusive) =>
        Create(isExclusive ? SET_PLAYER_LOCATION_EXCLUSIVE : SET_PLAYER_LOCATION_REGULAR, tileIndex);

    public static MMessage SetDiceManiaBalance(int balance) => Create(SET_DICE_MANIA_BALANCE, balance);

    public static MMessage SetExclusiveItemBalance(int balance) => Create(SET_BALANCE_EXCLUSIVE_ITEM, balance);

    public static MMessage SetRandomGoodItemBalance(int balance) => Create(SET_BALANCE_RANDOM_GOOD_ITEM, balance);

    /// <summary>
    /// A list counts as one value and isn't spread out: SetNextDiceMania with 2,5,5,1 gives two
    /// values, the number 6 and the list.
    /// </summary>
    private static MMessage Create(params object?[] values) => QuillmarMessages.Create(CODE, values);
}
