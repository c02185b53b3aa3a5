namespace Kestrune.Client.Features.Stickers;

/// <summary>A plan of the special stickers, in which one wall of doors follows another.</summary>
public sealed class SpecialStickersPlanModel : FeaturePlan<SpecialStickersProgressModel>
{
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";

    /// <summary>The state of the plan, as the server writes it.</summary>
    public string planState { get; set; } = "";

    /// <summary>How many picks the player had when the server sent the plan.</summary>
    public long picksBalance { get; set; }

    /// <summary>The seconds from the server's message until all doors are shut again.</summary>
    public long dailyDuration { get; set; }

    /// <summary>The server's answer for the last door opened since this plan was received; null when there was none.</summary>
    public SpecialStickersDoorUnlockModel? doorUnlockModel { get; set; }

    public bool isCompleted => planState is STATE_COMPLETE or STATE_AWARDED;
}

/// <summary>The player's progress in a plan of the special stickers, and at the present wall.</summary>
public sealed class SpecialStickersProgressModel
{
    /// <summary>The seconds from the server's message until all doors are shut again.</summary>
    public long dailyTimerDuration { get; set; }

    public long picksBalance { get; set; }

    /// <summary>All prizes of the wall. Only the server knows behind which doors they are.</summary>
    public List<QuillmarGoodsList> stageGoods { get; set; } = [];

    /// <summary>The indexes in <see cref="stageGoods"/> of the prizes that were won.</summary>
    public List<int> collectedGoodsIndexes { get; set; } = [];

    /// <summary>The indexes of the open doors.</summary>
    public List<int> openedBoxesIndexes { get; set; } = [];

    /// <summary>The number of double stickers in the bar.</summary>
    public int duplicationBalance { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>The prize for a full bar of double stickers.</summary>
    public QuillmarGoodsList? duplicationBarGoods { get; set; }

    /// <summary>What all gold stickers together add to the album's prize.</summary>
    public QuillmarGoodsList shinyCardAlbumJackpot { get; set; } = new();

    /// <summary>The number of the present wall, from 1.</summary>
    public int currentTierOrderId { get; set; }
}

/// <summary>The answer to the request to open a door.</summary>
public sealed class SpecialStickersDoorUnlockModel
{
    /// <summary>The state of the plan after the door was opened.</summary>
    public string planState { get; set; } = "";

    /// <summary>The state of the wall after the door was opened.</summary>
    public string tierState { get; set; } = "";

    public long picksBalance { get; set; }

    /// <summary>The prize behind the door.</summary>
    public QuillmarGoodsList stageAwardedGoods { get; set; } = new();

    public List<int> collectedGoodsIndexes { get; set; } = [];

    public List<int> openedBoxesIndexes { get; set; } = [];

    /// <summary>The number of double stickers in the bar after the door was opened.</summary>
    public int duplicationBarCount { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>The prize that the next full bar of double stickers brings.</summary>
    public QuillmarGoodsList? duplicationBarGvItems { get; set; }

    /// <summary>The prize that the bar of double stickers has paid; null when this door hasn't filled it.</summary>
    public QuillmarGoodsList? duplicationBarAwardedGoods { get; set; }
}
