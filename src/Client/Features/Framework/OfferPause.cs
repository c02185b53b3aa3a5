namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Keeps offers apart: a player who clicks several times on something too expensive gets one offer, and the next only after a
/// pause.
/// </summary>
/// <param name="seconds">The length of the pause.</param>
public sealed class OfferPause(float seconds)
{
    private bool _isRunning;

    /// <summary>Begins the pause, unless it is running already.</summary>
    /// <returns>Whether an offer may be made now.</returns>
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
