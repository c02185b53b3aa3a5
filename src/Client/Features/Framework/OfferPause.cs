namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Keeps offers apart: a player who clicks several times on something too expensive gets one offer, and the next only after a
/// pause.
/// </summary>
/// <param name="seconds">The length of the pause.</param>
public sealed class OfferPause(float seconds)
{
    private bool _isRunning;

    /// <summary>
    /// Begins a pause after an offer. Returns false while the last pause still runs, so that there should be no offer.
    /// </summary>
    public bool TryBegin()
    {
        if (_isRunning)
            return false;
        _isRunning = true;
        Timer.Delay(seconds, End);
        return true;
    }

    public void End() => _isRunning = false;
}
