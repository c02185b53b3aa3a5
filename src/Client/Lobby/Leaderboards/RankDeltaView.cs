namespace Kestrune.Client.Lobby;

/// <summary>Shows on a leaderboard's tab how the player's rank has moved: an arrow, and the number of places.</summary>
public sealed class RankDeltaView : Component
{
    [FromView]
    private readonly Node _rise = null!,
        _fall = null!;

    [FromView]
    private readonly TextField _places = null!;

    /// <param name="delta">The number of places by which the rank has risen; below 0 when it has fallen. 0 hides the view.</param>
    public void Show(int delta)
    {
        Node.Active = delta != 0;
        (_rise.Active, _fall.Active) = (delta > 0, delta < 0);
        _places.text = Currency.Short(Math.Abs(delta));
    }
}
