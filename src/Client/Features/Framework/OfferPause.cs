namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Keeps offers apart: a player who clicks several times on what is too expensive gets one, and the next only after a pause.
/// </summary>
/// <param name="seconds">The length of the pause.</param>
public sealed class OfferPause(float seconds)
{
    private bool _isRunning;

    /// <summary>Begins a pause. False while the last one still runs, so that no offer is due.</summary>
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
