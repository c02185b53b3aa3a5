namespace Kestrune.Client.Features.Slots;

/// <summary>The reels of the store's slot machine. Their owner decides on which symbols they stop.</summary>
public sealed class SlotMachine : Component
{
    [FromView]
    private readonly SlotMachineReel[] _reelViews = null!;

    private readonly SlotMachineConfig _config = new();

    public int reelCount => _reelViews.Length;

    public void SetReelSymbols(int reelIndex, IEnumerable<int> ids, int? center = null) =>
        _reelViews[reelIndex].SetReelSymbols(ids, center);

    public IEnumerable<int> GetReelSymbols(int reelIndex) => _reelViews[reelIndex].symbols.Select(symbol => symbol.id);

    /// <summary>Starts the reels one after the other.</summary>
    public void Spin()
    {
        for (var i = 0; i < reelCount; i++)
            After(_config.reelSpinDelay * i, _reelViews[i].StartSpin);
    }

    /// <param name="results">For each reel the index of the symbol on which it stops.</param>
    /// <param name="stopped">Called when the last reel has stopped.</param>
    public void StopSpin(IReadOnlyList<int> results, Action? stopped = null)
    {
        for (var i = 0; i < reelCount; i++)
        {
            var (reel, result, isLast) = (_reelViews[i], results[i], i == reelCount - 1);
            After(_config.reelStopSpinDelay * i, () => reel.StopSpin(result, isLast ? stopped : null));
        }
    }

    protected override void OnCreate()
    {
        foreach (var reel in _reelViews)
            reel.Config = _config;
    }

    private void After(double seconds, Action act) => this.Tween().Wait(seconds).OnDone(act);
}
