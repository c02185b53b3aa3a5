namespace Kestrune.Client.Features.Formula;

/// <summary>A plan of the formula: codes to break, one after the other, each longer or of more colours than the last.</summary>
public sealed class FormulaPlanModel : FeaturePlan<FormulaProgressModel>
{
    /// <summary>Judged rows that are kept.</summary>
    public int maxHistoryRecord { get; set; }

    /// <summary>Guesses that the player has.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>What a full bar brings in games.</summary>
    public int guessesAwardedPerFillBar { get; set; }
}

/// <summary>How the player stands before the present code.</summary>
public sealed class FormulaProgressModel
{
    /// <summary>In the server's words.</summary>
    public string tierState { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    /// <summary>A place each, the first one first.</summary>
    public List<FormulaOrbModel> bankOrbs { get; set; } = [];

    /// <summary>As long as the code.</summary>
    public List<FormulaOrbModel> currentGuessRowState { get; set; } = [];

    /// <summary>What the store takes.</summary>
    public long shopCurrencyBalance { get; set; }

    /// <summary>Guesses.</summary>
    public long mainCurrencyBalance { get; set; }

    public FormulaMissProgressModel boosterMissProgress { get; set; } = new();

    /// <summary>Places of the row under which a gift lies.</summary>
    public List<int> giftIndexes { get; set; } = [];

    public List<FormulaStoreGoodsModel> storeGoods { get; set; } = [];

    /// <summary>The prize for the code.</summary>
    public QuillmarGoodsList tierJackpot { get; set; } = new();

    /// <summary>Judged rows of this code, the oldest first.</summary>
    public List<List<FormulaOrbModel>> tierHistory { get; set; } = [];
}

/// <summary>An orb, or the place for one: in the bank, in the row, or in a judged row.</summary>
public sealed class FormulaOrbModel
{
    public enum eBankOrbState
    {
        /// <summary>In the bank, and free.</summary>
        available = 0,

        /// <summary>Laid into the row, and not judged yet; in a judged row: wrong there.</summary>
        notConfirmed = 1,

        /// <summary>Right where it lies.</summary>
        confirmed = 2,

        /// <summary>No orb.</summary>
        empty = 3,
    }

    public eBankOrbState state { get; set; }

    /// <summary>Counted from 1; -1 without an orb.</summary>
    public int colorId { get; set; }
}

/// <summary>Wrong orbs that bring guesses, once there are enough of them.</summary>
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
