namespace Kestrune.Client.Features.Formula;

/// <summary>The answer when an orb was laid into the row. The last orb of a row lets the server judge all of them.</summary>
public sealed class FormulaGuessOrbModel
{
    /// <summary>The orb's place in the bank.</summary>
    public int bankOrbIndex { get; set; }

    /// <summary>The orb's place in the row.</summary>
    public int currentGuessOrbIndex { get; set; }

    /// <summary>The guesses that are left, without those from a full bar of misses.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>The row after this orb. Once it was judged, only the right orbs are left in it.</summary>
    public List<FormulaOrbModel> currentGuessRowState { get; set; } = [];

    public List<FormulaOrbModel> bankOrbs { get; set; } = [];

    public FormulaMissProgressModel boosterMissProgress { get; set; } = new();

    /// <summary>The prize of the bar of misses; null when the bar isn't full.</summary>
    public QuillmarGoodsList? missesBoosterGood { get; set; }

    public List<FormulaGiftGoodsModel>? giftGoods { get; set; }

    /// <summary>The prize for the code; null while the code isn't found.</summary>
    public QuillmarGoodsList? tierGoods { get; set; }

    /// <summary>The judged row; null while there are free places.</summary>
    public List<FormulaOrbModel>? lastFormulaAttempt { get; set; }
}

/// <summary>A gift that lay under a place of the row.</summary>
public sealed class FormulaGiftGoodsModel
{
    public int orbIndex { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}

/// <summary>The answer when an orb was taken back from the row.</summary>
public sealed class FormulaUndoGuessModel
{
    public int currentGuessOrbIndex { get; set; }

    public int bankOrbIndex { get; set; }

    public long mainCurrencyBalance { get; set; }

    public List<FormulaOrbModel> guessRowState { get; set; } = [];

    public List<FormulaOrbModel> availableOrbs { get; set; } = [];
}

/// <summary>The answer to a purchase in the store.</summary>
public sealed class FormulaExchangeStorePrizeModel
{
    public long shopCurrencyBalance { get; set; }

    public long coinsBalance { get; set; }

    /// <summary>The offers of the store after the purchase.</summary>
    public List<FormulaStoreGoodsModel> storeGoods { get; set; } = [];

    public QuillmarGoodsList goodsReward { get; set; } = new();
}
