namespace Kestrune.Client.Features.Quests;

/// <summary>A stage of a quest, with the points at which it starts and ends.</summary>
public class QuestStageModel
{
    public const string COLLECTABLE = "C";
    public const string AWARDED = "A";

    public int questId { get; set; }

    public int stageId { get; set; }

    /// <summary>The number of the stage, from 1.</summary>
    public int index { get; set; }

    /// <summary>"C" when the prize waits, "A" when it was collected, null before the stage is complete.</summary>
    public string? state { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    public long startingDicePoints { get; set; }

    public long targetDicePoints { get; set; }

    public List<int> uvsLevels { get; set; } = [];

    /// <summary>How much of the stage is done, from 0 to 1, when the player has a number of points.</summary>
    public float CompletionAt(long points) =>
        targetDicePoints <= startingDicePoints
            ? 0
            : Math.Clamp((float)(points - startingDicePoints) / (targetDicePoints - startingDicePoints), 0, 1);
}
