using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The formula: a code of coloured orbs has to be found. Each orb that is laid into the row costs a guess; a full row is judged,
/// and what was right stays. The server decides everything; its answers are shown step by step here.
/// </summary>
public abstract partial class BaseFormulaController : FeatureController<FormulaPlanModel, FormulaProgressModel>
{
    private readonly OwedGoods _owed;

    private (long Guesses, long Store) _shownBalances;

    protected BaseFormulaController()
        : base("formula")
    {
        _owed = new(this);
        Bg.M.goods.onChange.Add(OnGoodsChange);
        onLoungeReady.Add(() => baseFeature.StartRoutine(TryShowFtues()));
    }

    public IFormulaCommunications comms { get; set; } = null!;

    /// <summary>The guesses won in the latest game that brought any; null when no game has.</summary>
    public AwardedEndGameModel? awardedFormulaGuessesModel { get; private set; }

    public Signal onMainCurrencyBalanceChanged { get; } = new();

    public Signal onShopCurrencyBalanceChanged { get; } = new();

    /// <summary>Raised when the player has received the goods of an offer from the store.</summary>
    public Signal onStorePrizeExchanged { get; } = new();

    /// <summary>Raised when an orb was laid, and is about to fly into the row.</summary>
    public Signal onGuessOrbSequenceStart { get; } = new();

    /// <summary>Raised when the orb that fills the row was laid, and is about to fly into it.</summary>
    public Signal onGuessFinalOrbSequenceStart { get; } = new();

    /// <summary>Raised when the judged row moves away, and the next one begins.</summary>
    public Signal onNewHistoryRowAnimationMoveStarted { get; } = new();

    /// <summary>Raised when an orb was taken back, and is about to fly into the bank.</summary>
    public Signal onUndoMoveStart { get; } = new();

    /// <summary>Raised when a judged row has moved to the others, or an orb has flown back into the bank.</summary>
    public Signal onMoveBankOrbToTargetComplete { get; } = new();

    public override string ambientSound => FormulaLounge.SOUND_AMBIENT;

    public override void OnPlanMessageReceived(FormulaPlanModel plan)
    {
        TryUpdateMainBalance(plan.mainCurrencyBalance);
        base.OnPlanMessageReceived(plan);
    }

    /// <summary>
    /// Stores the player's progress, and stops showing a judged row, since the progress is newer.
    /// </summary>
    public override void OnPlanProgressMessageReceived(FormulaProgressModel received)
    {
        AbandonShow();
        TryUpdateMainBalance(received.mainCurrencyBalance);
        Bg.M.goods.Set(FormulaStoreGood.CODE, received.shopCurrencyBalance);
        base.OnPlanProgressMessageReceived(received);
    }

    /// <summary>Called when a finished game has brought guesses.</summary>
    public void OnAwardedMainCurrencyMessageReceived(AwardedEndGameModel award)
    {
        awardedFormulaGuessesModel = award;
        Bg.M.goods.Add(new(new FormulaGuessGood(award.awardedFeatureCurrency)));
    }

    /// <summary>Shows the hidden code to developers.</summary>
    public void OnTierSolutionCheatMessageReceived(IReadOnlyList<int> solution) =>
        GetSubView<IErrorDialog>()
            ?.ShowDialog(
                "Solution",
                $"{string.Join(", ", solution)}\n{string.Join(", ", bankOrbs.Select(orb => orb.colorId))}\n"
                    + "1=Blue,2=Pink,3=Brown,4=Yellow,5=Green,6=Red,7=Purple,8=Cyan",
                null
            );

    /// <summary>Lets goods fly from the given node to the player's balances. Does nothing if they were added already.</summary>
    public IEnumerator DeliverGoods(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    protected override void SendGetPlanCommand() => comms.SendGetFormulaPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetFormulaPlanProgressCommand();

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        _offerPause.End();
    }

    protected override void ResetUserData()
    {
        awardedFormulaGuessesModel = null;
        base.ResetUserData();
    }

    /// <param name="total">The balance from the server, which contains guesses that aren't shown yet.</param>
    private static void TryUpdateMainBalance(long total) => Bg.M.goods.Set(FormulaGuessGood.CODE, total);

    private void OnGoodsChange()
    {
        var (guesses, store) = _shownBalances;
        _shownBalances = (mainCurrencyBalance, shopCurrencyBalance);
        if (guesses != mainCurrencyBalance)
            onMainCurrencyBalanceChanged.Raise();
        if (store != shopCurrencyBalance)
            onShopCurrencyBalanceChanged.Raise();
    }
}
