namespace Kestrune.Client.Features.Piggy;

/// <summary>What the piggy bank tells the player.</summary>
public enum PiggyState
{
    NEW = 1,
    RUNNING = 2,
    MULTIPLIER = 3,
    CAP_REMINDER = 4,
    TIME_REMINDER = 5,
}
