namespace Kestrune.Client.Game;

/// <summary>
/// The player's moves are on the board before the server has seen them. This remembers the last position that it has
/// confirmed, in case that it refuses one.
/// </summary>
public sealed class ConfirmedTurn
{
    private readonly Queue<Position> _played = [];
    private Position? _confirmed;
    private bool _isLeft;

    private static GameModel game => Bg.M.game;

    /// <summary>The turn goes on, and the server hears what the player does.</summary>
    public bool isOpen => _confirmed != null;

    /// <summary>The server was asked how the game stands, and its answer will replace this one.</summary>
    public bool isLeft => _isLeft;

    /// <summary>The model is what the server has just told.</summary>
    public void Keep()
    {
        _played.Clear();
        _confirmed = _isLeft ? null : Position.Current;
    }

    /// <summary>The player has made a step in the model, and the server is to hear of it.</summary>
    public void Play() => _played.Enqueue(Position.Current);

    /// <summary>The server has made the step too.</summary>
    /// <returns>False when the model doesn't have it, since an earlier one was refused.</returns>
    public bool Confirm()
    {
        if (_isLeft)
            return true;
        if (!_played.TryDequeue(out var position))
            return false;
        _confirmed = position;
        return true;
    }

    /// <summary>The turn is over: there is nothing to return to.</summary>
    public void End()
    {
        _played.Clear();
        _confirmed = null;
    }

    /// <summary>From now on the player can't do anything in this game; he comes back into it anew.</summary>
    public void Leave()
    {
        _isLeft = true;
        End();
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
