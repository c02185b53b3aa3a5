namespace Kestrune.Client.Game;

/// <summary>
/// Remembers the last position that the server has confirmed. The board shows the player's moves before the server has seen them,
/// and the server may refuse them.
/// </summary>
public sealed class ConfirmedTurn
{
    private readonly Queue<Position> _played = [];
    private Position? _confirmed;
    private bool _isLeft;

    private static GameModel game => Bg.M.game;

    /// <summary>
    /// Whether there is a confirmed position to return to. There is none between turns, nor after <see cref="Leave"/>.
    /// </summary>
    public bool isOpen => _confirmed != null;

    /// <summary>Whether the client has stopped playing this game until the server sends it anew.</summary>
    public bool isLeft => _isLeft;

    /// <summary>Remembers the model's position as confirmed. Called when it agrees with the server's.</summary>
    public void Keep()
    {
        _played.Clear();
        _confirmed = _isLeft ? null : Position.Current;
    }

    /// <summary>Remembers the position after a step of the player that the server has yet to confirm.</summary>
    public void Play() => _played.Enqueue(Position.Current);

    /// <summary>Takes the player's oldest unconfirmed step as confirmed. Called when the server has accepted it.</summary>
    /// <returns>False if the step was taken back already, together with an earlier one that the server refused.</returns>
    public bool Confirm()
    {
        if (_isLeft)
            return true;
        if (!_played.TryDequeue(out var position))
            return false;
        _confirmed = position;
        return true;
    }

    /// <summary>Ends the turn: from now on there is no position to return to.</summary>
    public void End()
    {
        _played.Clear();
        _confirmed = null;
    }

    /// <summary>Keeps the player from playing on, until the server has sent the game anew.</summary>
    public void Leave()
    {
        _isLeft = true;
        End();
    }

    /// <summary>Returns the model to the last position that the server has confirmed.</summary>
    /// <returns>False when there is no such position, or it is the opponent's turn.</returns>
    public bool Restore()
    {
        _played.Clear();
        if (_confirmed is not { } position || game.isOpponentsTurn)
            return false;
        game.SetCheckers(position.Checkers);
        game.validDices = [.. position.Valid];
        game.undoDices = [.. position.Used];
        return true;
    }

    private sealed record Position(int[] Checkers, int[] Valid, int[] Used)
    {
        public static Position Current => new([.. game.checkers], [.. game.validDices], [.. game.undoDices]);
    }
}
