namespace Kestrune.Client.Features.Stickers;

/// <summary>A plan of the special stickers: walls of doors, one after the other, until the album has all its gold stickers.</summary>
public sealed class SpecialStickersPlanModel : FeaturePlan<SpecialStickersProgressModel>
{
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";

    /// <summary>In the server's words.</summary>
    public string planState { get; set; } = "";

    /// <summary>Picks that the player has.</summary>
    public long picksBalance { get; set; }

    /// <summary>Seconds until the doors are shut again.</summary>
    public long dailyDuration { get; set; }

    /// <summary>What the last opened door has brought.</summary>
    public SpecialStickersDoorUnlockModel? doorUnlockModel { get; set; }

    public bool isCompleted => planState is STATE_COMPLETE or STATE_AWARDED;
}

/// <summary>The present wall.</summary>
public sealed class SpecialStickersProgressModel
{
    /// <summary>Seconds until the doors are shut again.</summary>
    public long dailyTimerDuration { get; set; }

    public long picksBalance { get; set; }

    /// <summary>All prizes of the wall. Behind which doors they lie only the server knows.</summary>
    public List<QuillmarGoodsList> stageGoods { get; set; } = [];

    /// <summary>Prizes that were won, by their place in <see cref="stageGoods"/>.</summary>
    public List<int> collectedGoodsIndexes { get; set; } = [];

    /// <summary>Opened doors.</summary>
    public List<int> openedBoxesIndexes { get; set; } = [];

    /// <summary>Double stickers in the bar.</summary>
    public int duplicationBalance { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>What a full bar brings.</summary>
    public QuillmarGoodsList? duplicationBarGoods { get; set; }

    /// <summary>What all gold stickers together add to the prize of the album.</summary>
    public QuillmarGoodsList shinyCardAlbumJackpot { get; set; } = new();

    /// <summary>Counted from 1.</summary>
    public int currentTierOrderId { get; set; }
}

/// <summary>A door was opened.</summary>
public sealed class SpecialStickersDoorUnlockModel
{
    /// <summary>Of the plan, after it.</summary>
    public string planState { get; set; } = "";

    /// <summary>Of the wall, after it.</summary>
    public string tierState { get; set; } = "";

    public long picksBalance { get; set; }

    /// <summary>What lay behind the door.</summary>
    public QuillmarGoodsList stageAwardedGoods { get; set; } = new();

    public List<int> collectedGoodsIndexes { get; set; } = [];

    public List<int> openedBoxesIndexes { get; set; } = [];

    /// <summary>Double stickers in the bar, after it.</summary>
    public int duplicationBarCount { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>What a full bar brings.</summary>
    public QuillmarGoodsList? duplicationBarGvItems { get; set; }

    /// <summary>What the bar has brought; none when this door hasn't filled it.</summary>
    public QuillmarGoodsList? duplicationBarAwardedGoods { get; set; }
}
