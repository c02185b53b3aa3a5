namespace Kestrune.Client.Features.Framework;

/// <summary>Whoever clicks a few times on what he can't afford is offered more of it once, and again only after a pause.</summary>
/// <param name="seconds">How long the pause is.</param>
public sealed class OfferPause(float seconds)
{
    private bool _isRunning;

    /// <summary>False while the last offer is too fresh for another one.</summary>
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
