namespace Kestrune.Client.Game;

/// <summary>
/// Remembers the last position that the server has confirmed. The player's moves are on the board before the server has
/// seen them, and it may refuse one.
/// </summary>
public sealed class ConfirmedTurn
{
    private readonly Queue<Position> _played = [];
    private Position? _confirmed;
    private bool _isLeft;

    private static GameModel game => Bg.M.game;

    /// <summary>Whether the turn goes on, so that the server hears what the player does.</summary>
    public bool isOpen => _confirmed != null;

    /// <summary>Whether the server was asked how the game stands; its answer will replace this one.</summary>
    public bool isLeft => _isLeft;

    /// <summary>Takes the present model as confirmed, since the server has just told it.</summary>
    public void Keep()
    {
        _played.Clear();
        _confirmed = _isLeft ? null : Position.Current;
    }

    /// <summary>Called when the player has made a step in the model and the server is to hear of it.</summary>
    public void Play() => _played.Enqueue(Position.Current);

    /// <summary>Called when the server has made a step that the player had made before.</summary>
    /// <returns>False when the model doesn't have the step, since an earlier one was refused.</returns>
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

    /// <summary>Keeps the player from doing anything more in this game, until they come back into it anew.</summary>
    public void Leave()
    {
        _isLeft = true;
        End();
    }

    /// <summary>Returns the model to the last position that the server has confirmed.</summary>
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
