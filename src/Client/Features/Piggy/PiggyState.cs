namespace Kestrune.Client.Features.Piggy;

/// <summary>How the piggy bank shows itself.</summary>
public enum PiggyState
{
    NEW = 1,
    RUNNING = 2,
    MULTIPLIER = 3,
    CAP_REMINDER = 4,
    TIME_REMINDER = 5,
}
