namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A game that counts for the quest.</summary>
public sealed class LavaQuestInGameModel
{
    public long gameId { get; set; }

    /// <summary>Gems that make its loss good.</summary>
    public long reviveCost { get; set; }

    public int currentStage { get; set; }

    public int stagesThreshold { get; set; }
}

/// <summary>What a finished quest has paid.</summary>
public sealed class LavaQuestPrizeCollectModel
{
    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The player has bought himself back.</summary>
public sealed class LavaQuestReviveModel
{
    public long gemBalance { get; set; }
}
