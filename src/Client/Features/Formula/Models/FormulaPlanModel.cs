namespace Kestrune.Client.Features.Formula;

/// <summary>A plan of the formula: codes that are found one after the other.</summary>
public sealed class FormulaPlanModel : FeaturePlan<FormulaProgressModel>
{
    /// <summary>How many judged rows are kept at most.</summary>
    public int maxHistoryRecord { get; set; }

    /// <summary>How many guesses the player had when the server sent the plan.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>How many guesses the player wins for filling the bar in a game.</summary>
    public int guessesAwardedPerFillBar { get; set; }
}

/// <summary>The player's progress with the present code.</summary>
public sealed class FormulaProgressModel
{
    /// <summary>The state of the code, as the server writes it.</summary>
    public string tierState { get; set; } = "";

    /// <summary>The number of the present code, from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>The orbs of the bank, by their places.</summary>
    public List<FormulaOrbModel> bankOrbs { get; set; } = [];

    /// <summary>The places of the row into which the player lays orbs: one for each orb of the code.</summary>
    public List<FormulaOrbModel> currentGuessRowState { get; set; } = [];

    /// <summary>The player's balance of the currency for the store when the server sent the progress.</summary>
    public long shopCurrencyBalance { get; set; }

    /// <summary>How many guesses the player had when the server sent the progress.</summary>
    public long mainCurrencyBalance { get; set; }

    public FormulaMissProgressModel boosterMissProgress { get; set; } = new();

    /// <summary>The places of the row, from 0, below which a gift still lies.</summary>
    public List<int> giftIndexes { get; set; } = [];

    public List<FormulaStoreGoodsModel> storeGoods { get; set; } = [];

    /// <summary>The prize for finding the code.</summary>
    public QuillmarGoodsList tierJackpot { get; set; } = new();

    /// <summary>The latest judged rows of this code, the oldest first.</summary>
    public List<List<FormulaOrbModel>> tierHistory { get; set; } = [];
}

/// <summary>An orb in the bank, in the row or in a judged row, or an empty place of the row.</summary>
public sealed class FormulaOrbModel
{
    /// <summary>Where an orb lies, and what is known of it.</summary>
    public enum eBankOrbState
    {
        /// <summary>The orb lies in the bank, and can be laid.</summary>
        available = 0,

        /// <summary>The orb lies in the row and isn't judged yet. In a judged row, the orb was wrong.</summary>
        notConfirmed = 1,

        /// <summary>The orb is right where it lies.</summary>
        confirmed = 2,

        /// <summary>The place has no orb.</summary>
        empty = 3,
    }

    public eBankOrbState state { get; set; }

    /// <summary>The number of the colour, from 1; -1 without an orb.</summary>
    public int colorId { get; set; }
}

/// <summary>The bar of misses, which wrong orbs fill. A full one brings guesses.</summary>
public sealed class FormulaMissProgressModel
{
    public int balance { get; set; }

    public int cap { get; set; }
}

/// <summary>An offer of the store.</summary>
public sealed class FormulaStoreGoodsModel
{
    public int price { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}
