namespace Kestrune.Client.Features.Formula;

/// <summary>The part of the formula's controller that tells the state of the formula.</summary>
public abstract partial class BaseFormulaController
{
    public const int EMPTY_ORB_COLOR_ID = -1;

    private const int DEFAULT_MAX_HISTORY_ROWS = 20;
    private const int INVALID_INDEX = -1;

    /// <summary>How many guesses the player has, without won ones that are still being shown.</summary>
    public long mainCurrencyBalance => activePlan == null ? 0 : Bg.M.goods.Total(FormulaGuessGood.CODE);

    /// <summary>The player's balance of the currency for the store, which found codes bring.</summary>
    public long shopCurrencyBalance => activePlan == null ? 0 : Bg.M.goods.Total(FormulaStoreGood.CODE);

    public bool canAffordGuess => mainCurrencyBalance > 0;

    /// <summary>1 while a plan runs and the player has guesses, otherwise 0.</summary>
    public override int indicatorCount => isPlanActive && canAffordGuess ? 1 : 0;

    /// <summary>How many guesses the player wins for filling the bar in a game.</summary>
    public override int rewardAmount => activePlan?.guessesAwardedPerFillBar ?? 0;

    public string tierState => progress?.tierState ?? "";

    /// <summary>The number of the present code, from 1; 0 before the player's progress is known.</summary>
    public int currentTier => progress?.currentTier ?? 0;

    public bool isFirstTier => currentTier == 1;

    public QuillmarGoodsList? tierJackpot => progress?.tierJackpot;

    public long tierJackpotGoodAmount => AmountOfFirst(tierJackpot);

    /// <summary>The places of the row into which the player lays orbs: one for each orb of the code.</summary>
    public IReadOnlyList<FormulaOrbModel> currentGuessRow => progress?.currentGuessRowState ?? [];

    public int currentGuessRowOrbsCount => currentGuessRow.Count;

    public IReadOnlyList<FormulaOrbModel> bankOrbs => progress?.bankOrbs ?? [];

    public FormulaMissProgressModel? missBoosterProgress => progress?.boosterMissProgress;

    public int missBoosterBalance => missBoosterProgress?.balance ?? 0;

    public int missBoosterCap => missBoosterProgress?.cap ?? 0;

    /// <summary>How full the bar of misses is, from 0 to 1.</summary>
    public float missBoosterProgression => missBoosterCap == 0 ? 0 : (float)missBoosterBalance / missBoosterCap;

    public IReadOnlyList<int> giftIndexes => progress?.giftIndexes ?? [];

    /// <summary>The latest judged rows of the present code, the oldest first.</summary>
    public IReadOnlyList<List<FormulaOrbModel>> tierHistory => progress?.tierHistory ?? [];

    public List<FormulaOrbModel>? lastTierHistoryRow => tierHistory.LastOrDefault();

    public int maxHistoryRecord => activePlan?.maxHistoryRecord ?? DEFAULT_MAX_HISTORY_ROWS;

    public IReadOnlyList<FormulaStoreGoodsModel> storeGoods => progress?.storeGoods ?? [];

    public bool HasAffordableStoreItemForPurchase => TryGetFirstAffordableStoreItemIndex(out _);

    public bool HasAnyGift => giftIndexes.Count > 0;

    public bool HasConfirmedOrbInCurrentGuessRow =>
        currentGuessRow.Any(orb => orb.state == FormulaOrbModel.eBankOrbState.confirmed);

    public static bool IsOrbIdEmpty(int colorId) => colorId == EMPTY_ORB_COLOR_ID;

    /// <summary>The price of an offer in the store; 0 if the offer doesn't exist.</summary>
    public int GetPriceForStoreItem(int index) => storeGoods.ElementAtOrDefault(index)?.price ?? 0;

    public QuillmarGoodsList? GetGoodsForStoreItem(int index) => storeGoods.ElementAtOrDefault(index)?.goods;

    public bool CanAffordStoreItem(int index) =>
        storeGoods.ElementAtOrDefault(index) is { } offer && shopCurrencyBalance >= offer.price;

    public bool TryGetFirstAffordableStoreItemIndex(out int index)
    {
        index = Enumerable.Range(0, storeGoods.Count).FirstOrDefault(CanAffordStoreItem, INVALID_INDEX);
        return index != INVALID_INDEX;
    }

    public bool HasGiftGoodAtIndex(int index) => giftIndexes.Contains(index);

    public bool TryGetFirstGiftIndex(out int index)
    {
        index = giftIndexes.FirstOrDefault(INVALID_INDEX);
        return HasAnyGift;
    }

    /// <returns>The orb; null for a place that doesn't exist, which is logged.</returns>
    public FormulaOrbModel? GetCurrentGuessRowOrbModelData(int index) =>
        Find(currentGuessRow, index, nameof(GetCurrentGuessRowOrbModelData));

    /// <returns>The orb; null for a place that doesn't exist, which is logged.</returns>
    public FormulaOrbModel? GetBankOrbModelData(int index) => Find(bankOrbs, index, nameof(GetBankOrbModelData));

    public bool IsCurrentGuessRowOrbConfirmed(int index) =>
        currentGuessRow.ElementAtOrDefault(index)?.state == FormulaOrbModel.eBankOrbState.confirmed;

    public int GetEmptyGuessRowOrbCount() =>
        currentGuessRow.Count(orb => orb.state == FormulaOrbModel.eBankOrbState.empty);

    private static long AmountOfFirst(QuillmarGoodsList? goods) => goods?.Goods.FirstOrDefault()?.Quantity ?? 0;

    private FormulaOrbModel? Find(IReadOnlyList<FormulaOrbModel> orbs, int index, string operation)
    {
        if (orbs.ElementAtOrDefault(index) is { } orb)
            return orb;
        QuillmarLogger.Error($"{GetType().Name} {operation} couldn't find orb model for index {index}");
        return null;
    }
}
