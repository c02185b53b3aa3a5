namespace Kestrune.Client.Features.Formula;

/// <summary>An orb was laid into the row. The last one of a row lets all of it be judged.</summary>
public sealed class FormulaGuessOrbModel
{
    /// <summary>Where the orb came from.</summary>
    public int bankOrbIndex { get; set; }

    /// <summary>Where it lies now.</summary>
    public int currentGuessOrbIndex { get; set; }

    /// <summary>Guesses that are left, without what the full bar of misses brings.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>The row as it goes on: after a judgement only what was right.</summary>
    public List<FormulaOrbModel> currentGuessRowState { get; set; } = [];

    public List<FormulaOrbModel> bankOrbs { get; set; } = [];

    public FormulaMissProgressModel boosterMissProgress { get; set; } = new();

    /// <summary>What the bar of misses has brought; none when it isn't full.</summary>
    public QuillmarGoodsList? missesBoosterGood { get; set; }

    public List<FormulaGiftGoodsModel>? giftGoods { get; set; }

    /// <summary>The prize for the code; none while it isn't found.</summary>
    public QuillmarGoodsList? tierGoods { get; set; }

    /// <summary>The judged row; none while there are free places.</summary>
    public List<FormulaOrbModel>? lastFormulaAttempt { get; set; }
}

/// <summary>A gift that lay under a place of the row.</summary>
public sealed class FormulaGiftGoodsModel
{
    public int orbIndex { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}

/// <summary>An orb was taken back.</summary>
public sealed class FormulaUndoGuessModel
{
    public int currentGuessOrbIndex { get; set; }

    public int bankOrbIndex { get; set; }

    public long mainCurrencyBalance { get; set; }

    public List<FormulaOrbModel> guessRowState { get; set; } = [];

    public List<FormulaOrbModel> availableOrbs { get; set; } = [];
}

/// <summary>Something was bought in the store.</summary>
public sealed class FormulaExchangeStorePrizeModel
{
    public long shopCurrencyBalance { get; set; }

    public long coinsBalance { get; set; }

    /// <summary>What there is to buy now.</summary>
    public List<FormulaStoreGoodsModel> storeGoods { get; set; } = [];

    public QuillmarGoodsList goodsReward { get; set; } = new();
}
