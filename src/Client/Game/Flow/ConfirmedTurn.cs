namespace Kestrune.Client.Game;

/// <summary>
/// The player's moves are on the board before the server has seen them. This remembers the last position that it has
/// confirmed, in case that it refuses one.
/// </summary>
public sealed class ConfirmedTurn
{
    private readonly Queue<Position> _played = [];
    private Position? _confirmed;

    private static GameModel game => Bg.M.game;

    /// <summary>The turn goes on, and the server hears what the player does.</summary>
    public bool isOpen => _confirmed != null;

    /// <summary>The model is what the server has just told.</summary>
    public void Keep()
    {
        _played.Clear();
        _confirmed = Position.Current;
    }

    /// <summary>The player has made a step in the model, and the server is to hear of it.</summary>
    public void Play() => _played.Enqueue(Position.Current);

    /// <summary>The server has made the step too.</summary>
    /// <returns>False when the model doesn't have it, since an earlier one was refused.</returns>
    public bool Confirm()
    {
        if (!_played.TryDequeue(out var position))
            return false;
        _confirmed = position;
        return true;
    }

    /// <summary>The turn is over, or the connection: there is nothing to return to.</summary>
    public void End()
    {
        _played.Clear();
        _confirmed = null;
    }

    /// <summary>Puts the model back to what the server has confirmed.</summary>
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
