namespace Kestrune.Client.Features.Framework;

/// <summary>What an event of a game brings for a feature; each feature fills what its messages say.</summary>
public class AwardDataModel
{
    public int planId { get; set; }

    public string gameId { get; set; } = "";

    /// <summary>By the number that the feature's tables give it.</summary>
    public int gameEvent { get; set; }

    /// <summary>Below 1 when only the state is told.</summary>
    public int awardedItemsAmount { get; set; }

    /// <summary>In the whole game so far.</summary>
    public int awardedGameItemsAmount { get; set; }

    public int gameItemsBalance { get; set; }

    /// <summary>Items that the next stage takes.</summary>
    public int stageThreshold { get; set; }

    public int awardedCurrencyPerBarFill { get; set; }

    public int inGameEventOccuredBalance { get; set; }

    /// <summary>More of these events bring nothing in one game.</summary>
    public int inGameEventOccuredCap { get; set; }

    /// <summary>-1 for none.</summary>
    public int iconAssetIndex { get; set; } = -1;

    public int chestAssetIndex { get; set; }

    /// <summary>Points of the board on which something lies, in one of three forms.</summary>
    public List<string> goodsTrianglesPositionsString { get; set; } = [];

    public List<int> goodsTrianglesPositions { get; set; } = [];

    public string goodPositionRawString { get; set; } = "";

    public int currentTurnLightningBalance { get; set; }

    public List<MoveCheckerData> moveCheckersNotYetCollected { get; set; } = [];

    public List<MoveCheckerData> moveCheckersCollectedThisTurn { get; set; } = [];

    public int luckyDieValue { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float progress => stageThreshold < 1 ? 1 : Math.Clamp((float)gameItemsBalance / stageThreshold, 0, 1);
}
