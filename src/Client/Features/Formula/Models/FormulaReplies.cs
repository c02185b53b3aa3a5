namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The answer when the player has laid an orb into the row. If that has filled the row, the server has also judged it.
/// </summary>
public sealed class FormulaGuessOrbModel
{
    /// <summary>The laid orb's place in the bank, from 0.</summary>
    public int bankOrbIndex { get; set; }

    /// <summary>The laid orb's place in the row, from 0.</summary>
    public int currentGuessOrbIndex { get; set; }

    /// <summary>The guesses that the player has left, without those that a full bar of misses has just brought.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>The row after the orb was laid. If the row was judged, only the correct orbs are left in it.</summary>
    public List<FormulaOrbModel> currentGuessRowState { get; set; } = [];

    public List<FormulaOrbModel> bankOrbs { get; set; } = [];

    public FormulaMissProgressModel boosterMissProgress { get; set; } = new();

    /// <summary>The guesses that a full bar of misses has brought; null when the bar isn't full.</summary>
    public QuillmarGoodsList? missesBoosterGood { get; set; }

    public List<FormulaGiftGoodsModel>? giftGoods { get; set; }

    /// <summary>The prize for the code; null while the code isn't found.</summary>
    public QuillmarGoodsList? tierGoods { get; set; }

    /// <summary>The judged row; null while the row isn't full.</summary>
    public List<FormulaOrbModel>? lastFormulaAttempt { get; set; }
}

/// <summary>A gift that the player has won with the correct orb at a place of the row.</summary>
public sealed class FormulaGiftGoodsModel
{
    public int orbIndex { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}

/// <summary>The answer when the player has taken an orb back from the row.</summary>
public sealed class FormulaUndoGuessModel
{
    public int currentGuessOrbIndex { get; set; }

    public int bankOrbIndex { get; set; }

    public long mainCurrencyBalance { get; set; }

    public List<FormulaOrbModel> guessRowState { get; set; } = [];

    public List<FormulaOrbModel> availableOrbs { get; set; } = [];
}

/// <summary>The answer to a purchase in the formula's store.</summary>
public sealed class FormulaExchangeStorePrizeModel
{
    public long shopCurrencyBalance { get; set; }

    public long coinsBalance { get; set; }

    /// <summary>The offers of the store after the purchase.</summary>
    public List<FormulaStoreGoodsModel> storeGoods { get; set; } = [];

    public QuillmarGoodsList goodsReward { get; set; } = new();
}
