namespace Kestrune.Client.Features.Album;

/// <summary>The boosters that make the player's packs better for a while.</summary>
public class BoosterModel
{
    private List<BoosterTimerModel> _boosterTimers = [];

    public Signal onBoosterTimersUpdate { get; } = new();

    public List<BoosterTimerModel> boosterTimers
    {
        get => _boosterTimers;
        set
        {
            _boosterTimers = value;
            onBoosterTimersUpdate.Raise();
        }
    }

    /// <summary>The first booster that still runs; null when there is none.</summary>
    public BoosterTimerModel? GetBoosterTimer() => boosterTimers.Find(timer => timer.isRunning);
}

/// <summary>Whether a booster is new or already runs.</summary>
public enum BoosterTimerState
{
    NEW = 1,
    RUNNING = 2,
}

/// <summary>A booster that makes the player's packs better until it ends.</summary>
/// <param name="type">The kind of booster, whose picture has the same number.</param>
public sealed class BoosterTimerModel(int type, long endDate)
{
    private BoosterTimerState _state = BoosterTimerState.NEW;

    public Signal onboosterTimerStateUpdate { get; } = new();

    public int type { get; } = type;

    public long endDate { get; } = endDate;

    public bool isRunning => DateUtils.UnixTimestamp() < endDate;

    public BoosterTimerState boosterTimerState
    {
        get => _state;
        set
        {
            _state = value;
            onboosterTimerStateUpdate.Raise();
        }
    }
}
