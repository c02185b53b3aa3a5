namespace Kestrune.Client.Features.Piggy;

/// <summary>The state of the older kind of piggy bank, which decides what it tells the player.</summary>
public enum PiggyState
{
    NEW = 1,
    RUNNING = 2,
    MULTIPLIER = 3,
    CAP_REMINDER = 4,
    TIME_REMINDER = 5,
}
