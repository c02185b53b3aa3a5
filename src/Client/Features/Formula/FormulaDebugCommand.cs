namespace Kestrune.Client.Features.Formula;

/// <summary>
/// Creates the messages of cheats that change a player's formula on the server, and handles the answer with the hidden code.
/// </summary>
public sealed class FormulaDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "TX";
    private const int PURGE_PLAN = 0;
    private const int SET_TIER_ORDER_ID = 1;
    private const int SET_MAIN_CURRENCY = 2;
    private const int SET_MISSES_BOOSTER_BALANCE = 3;
    private const int ALMOST_COMPLETE_TIER = 4;
    private const int SET_STORE_ITEMS_BALANCE = 5;
    private const int GET_TIER_SOLUTION = 6;

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    /// <summary>Creates the message that sets the number of the present code, from 1.</summary>
    public static MMessage SetTierOrderId(int stage) => QuillmarMessages.Create(CODE, SET_TIER_ORDER_ID, stage);

    public static MMessage SetMainCurrency(int balance) => QuillmarMessages.Create(CODE, SET_MAIN_CURRENCY, balance);

    public static MMessage SetMissesBoosterBalance(int balance) =>
        QuillmarMessages.Create(CODE, SET_MISSES_BOOSTER_BALANCE, balance);

    public static MMessage AlmostCompleteTier() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_TIER);

    public static MMessage SetStoreItemsBalance(int balance) =>
        QuillmarMessages.Create(CODE, SET_STORE_ITEMS_BALANCE, balance);

    public static MMessage GetTierSolution() => QuillmarMessages.Create(CODE, GET_TIER_SOLUTION);

    public override void Execute(MMessage message)
    {
        base.Execute(message);
        if (message.GetInt(0) == 0 && message.ContainsComp(1) && !message.IsEmptyComp(1))
            Bg.C.formula.OnTierSolutionCheatMessageReceived(message.GetComp(1).ToIntList());
    }
}
