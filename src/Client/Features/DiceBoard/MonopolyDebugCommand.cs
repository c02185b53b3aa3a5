namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Creates the messages of cheats that change a player's dice board on the server.</summary>
public sealed class MonopolyDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X8";
    private const int SET_ROLLS = 0;
    private const int SET_BOSS_HP = 1;
    private const int SET_TIER = 2;
    private const int SET_NEXT_DICE_VALUE = 3;
    private const int PURGE_PLAN = 4;
    private const int FILL_GO_BAR_PERCENTAGE = 5;
    private const int FILL_IN_GAME_BAR = 6;
    private const int FILL_GO_BAR_WITH_ITEMS = 7;
    private const int LAND_ON_TILE = 8;

    public static MMessage SetRolls(int rollsAmount) => QuillmarMessages.Create(CODE, SET_ROLLS, rollsAmount);

    /// <summary>Creates the message that sets the boss's health, from the health that he should have left.</summary>
    public static MMessage SetBossHp(int bossHealth)
    {
        var most = Bg.C.monopoly.bossMaxHealth;
        return QuillmarMessages.Create(CODE, SET_BOSS_HP, Math.Clamp(most - bossHealth, 0, most));
    }

    public static MMessage SetUserTier(int tier) => QuillmarMessages.Create(CODE, SET_TIER, tier);

    /// <summary>Creates the message that lets the server roll this number at once.</summary>
    public static MMessage SetNextDiceValue(int diceValue) =>
        QuillmarMessages.Create(CODE, SET_NEXT_DICE_VALUE, Math.Clamp(diceValue, 1, 6));

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    public static MMessage SetGoBarFillPercentage(int goBarFillAmount) =>
        QuillmarMessages.Create(CODE, FILL_GO_BAR_PERCENTAGE, Math.Clamp(goBarFillAmount, 0, 100));

    /// <summary>Creates the message that adds this many items to the bar that games fill.</summary>
    public static MMessage FillInGameBar(int amount) => QuillmarMessages.Create(CODE, FILL_IN_GAME_BAR, amount);

    public static MMessage SetGoBarFillWithItems(int amount) =>
        QuillmarMessages.Create(CODE, FILL_GO_BAR_WITH_ITEMS, amount);

    /// <summary>Creates the message that lets the token roll onto this tile from the one before it.</summary>
    public static MMessage LandOnTile(int tileId) => QuillmarMessages.Create(CODE, LAND_ON_TILE, tileId);
}
