namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What an event in a game has brought for a feature. Each feature fills only the values that its messages contain.
/// </summary>
public class AwardDataModel
{
    public int planId { get; set; }

    public string gameId { get; set; } = "";

    /// <summary>The number of the event: one of the constants <c>IN_GAME_EVENT_…</c> of <see cref="GameController"/>.</summary>
    public int gameEvent { get; set; }

    /// <summary>How much this event has brought; 0 when the message only tells the present state.</summary>
    public int awardedItemsAmount { get; set; }

    /// <summary>The items that the whole game has brought so far; 0 when the server doesn't tell them.</summary>
    public int awardedGameItemsAmount { get; set; }

    public int gameItemsBalance { get; set; }

    /// <summary>How many items fill the bar; 0 when there is no bar.</summary>
    public int stageThreshold { get; set; }

    public int awardedCurrencyPerBarFill { get; set; }

    public int inGameEventOccuredBalance { get; set; }

    /// <summary>How many events of this kind count in one game; 0 for no limit.</summary>
    public int inGameEventOccuredCap { get; set; }

    /// <summary>The number of the item's picture; -1 for none.</summary>
    public int iconAssetIndex { get; set; } = -1;

    public int chestAssetIndex { get; set; }

    /// <summary>The points of the board on which something can be won, as the server writes them.</summary>
    public List<string> goodsTrianglesPositionsString { get; set; } = [];

    public List<int> goodsTrianglesPositions { get; set; } = [];

    public string goodPositionRawString { get; set; } = "";

    public int currentTurnLightningBalance { get; set; }

    public List<MoveCheckerData> moveCheckersNotYetCollected { get; set; } = [];

    public List<MoveCheckerData> moveCheckersCollectedThisTurn { get; set; } = [];

    public int luckyDieValue { get; set; }

    /// <summary>How much of one bar the <see cref="gameItemsBalance"/> fills, from 0 to 1; 1 when there is no bar.</summary>
    public float progress => stageThreshold < 1 ? 1 : Math.Clamp((float)gameItemsBalance / stageThreshold, 0, 1);
}
