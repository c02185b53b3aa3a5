/*
 * Builds each reply from made-up numbers and hands it to the controller's handler before the
 * request returns, so the returned promise is already resolved. Balances and the tier live in the
 * TestProgress that FormulaTester also holds, while the row is read from the controller, changed
 * in a copy and sent back with the reply. Colour n lies at place n - 1 of the bank and is right at
 * place n - 1 of the row, and the methods turn one into the other by adding or subtracting 1.
 */
using static Kestrune.Client.Features.Formula.FormulaOrbModel;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// Answers most of the formula's requests at once, without a server. The code always consists of the first colours in their
/// order.
/// </summary>
public sealed class TestFormulaComms(BaseFormulaController formula, FormulaTester.TestProgress test)
    : IFormulaCommunications
{
    public void SendGetFormulaPlanCommand() =>
        formula.OnPlanMessageReceived(
            new()
            {
                id = test.planId,
                dates = new(0, DateUtils.UnixTimestamp() + test.planDurationSeconds, 0, 0),
                assetPaths = AssetsPaths.Of(formula.name),
                mainCurrencyBalance = test.mainCurrencyBalance,
                maxHistoryRecord = 20,
                progress = CreateMockProgress(),
            }
        );

    public void SendGetTableConfigCommand() { }

    public IPromise SendGetFormulaPlanProgressCommand()
    {
        // The flag is used up by one request, so that asking again stays at the same code until it
        // is set anew.
        if (test.shouldProgressToNextTier)
            test.MoveToNextTier();
        test.shouldProgressToNextTier = false;
        formula.OnPlanProgressMessageReceived(CreateMockProgress());
        return Promise.Resolved();
    }

    /// <summary>
    /// Lays colour ballBoardIndex + 1 into the first empty place, and judges the row once none is
    /// empty. With four places and the colours 1, 3, 2 laid, index 3 adds colour 4: 1 and 4 are
    /// confirmed, so the new row is 1, empty, empty, 4, while lastFormulaAttempt keeps all four.
    /// The row must have an empty place, since FindIndex otherwise gives -1, which the indexer
    /// rejects.
    /// </summary>
    public IPromise SendGuessBallCommand(int ballBoardIndex)
    {
        var row = formula.currentGuessRow.ToList();
        var place = row.FindIndex(orb => orb.state == eBankOrbState.empty);
        row[place] = Orb(eBankOrbState.notConfirmed, ballBoardIndex + 1);
        var isFull = row.TrueForAll(orb => orb.state != eBankOrbState.empty);
        var judged = isFull ? row.Select((orb, index) => Judge(orb, index + 1)).ToList() : null;
        var isFound = judged?.TrueForAll(orb => orb.state == eBankOrbState.confirmed) == true;
        if (judged != null)
            row = [.. judged.Select(orb => orb.state == eBankOrbState.confirmed ? orb : Nothing())];
        // Booked before the reply goes out, so that a request for the progress made while it is
        // handled already gets the new balance and tier.
        if (isFound)
        {
            test.shopCurrencyBalance += test.tierJackpot;
            test.MoveToNextTier();
        }
        formula.OnGuessMessageReceived(
            new()
            {
                bankOrbIndex = ballBoardIndex,
                currentGuessOrbIndex = place,
                mainCurrencyBalance = --test.mainCurrencyBalance,
                currentGuessRowState = row,
                bankOrbs = Bank(row),
                boosterMissProgress = Misses(),
                tierGoods = isFound ? new(new FormulaStoreGood(test.tierJackpot)) : null,
                lastFormulaAttempt = judged,
            }
        );
        return Promise.Resolved();
    }

    /// <summary>
    /// The index is a place in the row, not in the bank. The colour is read before the place is
    /// emptied, because it leads back to the bank: colour 5 returns to place 4. The guess is given
    /// back too.
    /// </summary>
    public IPromise SendUndoBallCommand(int ballBoardIndex)
    {
        var row = formula.currentGuessRow.ToList();
        var color = row[ballBoardIndex].colorId;
        row[ballBoardIndex] = Nothing();
        formula.OnUndoMessageReceived(
            new()
            {
                currentGuessOrbIndex = ballBoardIndex,
                bankOrbIndex = color - 1,
                mainCurrencyBalance = ++test.mainCurrencyBalance,
                guessRowState = row,
                availableOrbs = Bank(row),
            }
        );
        return Promise.Resolved();
    }

    public IPromise SendExchangeStorePrizeCommand(int goodIndex)
    {
        test.shopCurrencyBalance -= test.storePrices[goodIndex];
        formula.OnExchangeStorePrizeMessageReceived(
            new()
            {
                shopCurrencyBalance = test.shopCurrencyBalance,
                storeGoods = Store(),
                goodsReward = new(test.storeGoods[goodIndex]),
            }
        );
        return Promise.Resolved();
    }

    /// <summary>
    /// Does nothing instead of throwing, so that the tester's PurgePlan goes on to request the plan
    /// and the progress again.
    /// </summary>
    public void PurgePlan() { }

    public void SetTierOrderId(int stage) => throw new NeedsServerException();

    public void SetMainCurrency(int amount) => throw new NeedsServerException();

    public void SetMissesBoosterBalance(int balance) => throw new NeedsServerException();

    public void AlmostCompleteTier() => throw new NeedsServerException();

    public void SetStoreItemsBalance(int balance) => throw new NeedsServerException();

    public void GetTierSolution() => throw new NeedsServerException();

    /// <summary>
    /// Starts with an empty row whatever the controller holds, so a request in the middle of a row
    /// offers the whole bank again, but gives no spent guesses back.
    /// </summary>
    private FormulaProgressModel CreateMockProgress()
    {
        List<FormulaOrbModel> row = [.. Enumerable.Range(0, test.boardSize).Select(_ => Nothing())];
        return new()
        {
            tierState = test.tierState,
            currentTier = test.currentTier,
            shopCurrencyBalance = test.shopCurrencyBalance,
            mainCurrencyBalance = test.mainCurrencyBalance,
            boosterMissProgress = Misses(),
            currentGuessRowState = row,
            bankOrbs = Bank(row),
            storeGoods = Store(),
            tierJackpot = new(new FormulaStoreGood(test.tierJackpot)),
        };
    }

    /// <summary>
    /// No request in this class changes these numbers, so wrong orbs leave the bar as it is.
    /// </summary>
    private FormulaMissProgressModel Misses() => new() { balance = test.missBoosterBalance, cap = test.missBoosterCap };

    /// <summary>
    /// Prices and goods are paired by index, and Zip stops at the shorter list: a price without a
    /// good makes no offer.
    /// </summary>
    private List<FormulaStoreGoodsModel> Store() =>
        [
            .. test.storePrices.Zip(
                test.storeGoods,
                (price, good) => new FormulaStoreGoodsModel { price = price, goods = new(good) }
            ),
        ];

    /// <summary>
    /// Derives the bank from the row: a colour that lies in the row takes its state there, and the
    /// others are available. Empty places never match, as their colour is -1 and the bank's start
    /// at 1. With 1 confirmed and 5 not yet judged, the bank shows the same for 1 and 5.
    /// </summary>
    private List<FormulaOrbModel> Bank(List<FormulaOrbModel> row) =>
        [
            .. Enumerable
                .Range(1, test.totalBallColors)
                .Select(color => Orb(row.Find(orb => orb.colorId == color)?.state ?? eBankOrbState.available, color)),
        ];

    private static FormulaOrbModel Judge(FormulaOrbModel orb, int right) =>
        Orb(orb.colorId == right ? eBankOrbState.confirmed : eBankOrbState.notConfirmed, orb.colorId);

    private static FormulaOrbModel Nothing() => Orb(eBankOrbState.empty, BaseFormulaController.EMPTY_ORB_COLOR_ID);

    private static FormulaOrbModel Orb(eBankOrbState state, int color) => new() { state = state, colorId = color };
}
