namespace Kestrune.Client.Features.Quests;

/// <summary>A stage of the momentum, which multiplies a quest's points while the player keeps playing.</summary>
public class MomentumStageModel
{
    public int index { get; set; }

    public int currentPoints { get; set; }

    public int targetPoints { get; set; }

    public long endDate { get; set; }

    public float factor { get; set; }

    public float nextStageFactor { get; set; }

    public float percentageComplete => targetPoints < 1 ? 0 : (float)currentPoints / targetPoints;

    /// <summary>Sets the momentum back to its first stage, since the time for the next game is over.</summary>
    public void Expire()
    {
        if (index > 1)
            (index, factor, nextStageFactor) = (1, 1, 0);
        (currentPoints, endDate) = (0, -1);
    }
}
