namespace Kestrune.Client.Features.Quests;

/// <summary>A bag with points that the player has found in a game.</summary>
public class QuestBoostModel(int questId, int bagId, int questPoints, float momentumFactor)
{
    public int questId { get; } = questId;

    public int bagId { get; } = bagId;

    public int questPoints { get; } = questPoints;

    public int levelsPassed { get; set; }

    public float momentumFactor { get; set; } = momentumFactor;
}
