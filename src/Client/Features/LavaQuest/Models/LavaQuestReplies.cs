namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// Received when the player enters a game that counts for the lava quest. Without a game's id, it means that the
/// player has lost such a game, and hasn't paid or given up yet.
/// </summary>
public sealed class LavaQuestInGameModel
{
    public long gameId { get; set; }

    /// <summary>The gems that keep the player in the quest if the game is lost.</summary>
    public long reviveCost { get; set; }

    public int currentStage { get; set; }

    public int stagesThreshold { get; set; }
}

/// <summary>The answer when the player has collected the prize of the lava quest.</summary>
public sealed class LavaQuestPrizeCollectModel
{
    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The answer when the player has paid to stay in the lava quest.</summary>
public sealed class LavaQuestReviveModel
{
    public long gemBalance { get; set; }
}
