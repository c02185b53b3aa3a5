using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>What the player's checkers have done in this turn. A step taken back forgets the last one.</summary>
public sealed class StepsOfTurn<T> : IEnumerable<T>
{
    private readonly Stack<T> _steps = [];
    private readonly Action _onChange;

    /// <param name="listeners">End it.</param>
    /// <param name="onChange">There are more of them, or fewer.</param>
    public StepsOfTurn(Listeners listeners, Action onChange)
    {
        _onChange = onChange;
        var game = Bg.C.game;
        listeners.Add(game, nameof(game.onUndoStart), () => isUndoing = true);
        listeners.Add(game, nameof(game.onUndoEnd), OnUndo);
        listeners.Add(game, nameof(game.onTurnStart), OnTurnStart);
    }

    /// <summary>A step is being taken back: what moves meanwhile is none.</summary>
    public bool isUndoing { get; private set; }

    public void Add(T step)
    {
        if (isUndoing)
            return;
        _steps.Push(step);
        _onChange();
    }

    public IEnumerator<T> GetEnumerator() => _steps.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void OnUndo()
    {
        isUndoing = false;
        _steps.TryPop(out _);
        _onChange();
    }

    private void OnTurnStart()
    {
        _steps.Clear();
        _onChange();
    }
}
