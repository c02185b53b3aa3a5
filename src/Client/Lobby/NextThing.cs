namespace Kestrune.Client.Lobby;

/// <summary>
/// Chooses which badge on the lobby's shelf or events may draw attention; all others stay quiet. The shelf comes before the
/// events, but a badge that was chosen stays so until it is gone. While the hourly bonus is ready, no badge may.
/// </summary>
public sealed class NextThing : Component
{
    [FromView]
    private readonly HourlyBonusView _hourlyBonusView = null!;

    [FromView]
    private readonly Node _footerView = null!;

    [FromView("sideGamesContainer")]
    private readonly EventWalls _events = null!;

    private ButtonIndicator? _chosen;
    private bool _isChoosing;

    /// <summary>The badge that may draw attention now; null when none waits, or the hourly bonus comes first.</summary>
    public ButtonIndicator? calling { get; private set; }

    /// <summary>Chooses the badge again at the end of the frame, since many may come or go at once.</summary>
    public void Choose()
    {
        if (_isChoosing)
            return;
        _isChoosing = true;
        FrameHooks.OnEndOfFrame(() =>
        {
            _isChoosing = false;
            if (!IsDestroyed)
                Settle();
        });
    }

    private void Settle()
    {
        List<ButtonIndicator> waiting = [.. _footerView.FindAll<ButtonIndicator>(), .. _events.badges];
        if (_chosen == null || !waiting.Contains(_chosen))
            _chosen = waiting.FirstOrDefault();
        calling = _hourlyBonusView.isReady ? null : _chosen;
        foreach (var badge in waiting)
            badge.isQuiet = badge != calling;
        _events.ShowOthers(calling);
    }
}
