namespace Kestrune.Client.Features.Framework;

/// <summary>The steps that the player has made in this turn, without those that were taken back.</summary>
public sealed class StepsOfTurn
{
    private readonly List<Step> _steps = [];
    private readonly Action _onChange;

    /// <param name="listeners">The listeners to which this object adds its own. They are removed together.</param>
    /// <param name="onChange">Called when a step was made or taken back, or a turn has begun.</param>
    public StepsOfTurn(Listeners listeners, Action onChange)
    {
        _onChange = onChange;
        TakeUp(game.earlierSteps);
        var controller = Bg.C.game;
        listeners.Add(controller, nameof(controller.onStep), new Action<int, int>(Add));
        listeners.Add(controller, nameof(controller.onUndoEnd), onChange);
        listeners.Add(controller, nameof(controller.onTurnStart), OnTurnStart);
    }

    private static GameModel game => Bg.M.game;

    /// <summary>The steps that still count: one that was taken back has given its die back.</summary>
    private IEnumerable<Step> Valid => _steps.Where(step => step.Dice <= game.undoDices.Count);

    /// <summary>Whether a checker has come to this point in the turn, even if it has gone on.</summary>
    public bool HaveReached(int point) => Valid.Any(step => step.To == point);

    /// <summary>Whether a checker has left its point in the turn.</summary>
    /// <param name="checker">The checker's place in the stack; 0 is the lowest.</param>
    public bool HaveMoved(int point, int checker) => Valid.Any(step => step.From == point && step.Left <= checker);

    private void Add(int from, int to)
    {
        var dice = game.undoDices.Count;
        _steps.RemoveAll(step => step.Dice >= dice);
        _steps.Add(new(from, to, from > 0 ? game.OwnCheckersOn(from) : 0, dice));
        _onChange();
    }

    /// <summary>Restores the steps of a player who comes back in the middle of a turn, which the board already shows.</summary>
    private void TakeUp(List<List<int>> earlier)
    {
        for (var i = 0; i < earlier.Count; i++)
        {
            var (from, to, later) = (earlier[i][0], earlier[i][1], earlier.Skip(i + 1).ToList());
            var left =
                from > 0
                    ? game.OwnCheckersOn(from) + later.Count(s => s[0] == from) - later.Count(s => s[1] == from)
                    : 0;
            _steps.Add(new(from, to, left, i + 1));
        }
    }

    private void OnTurnStart()
    {
        _steps.Clear();
        _onChange();
    }

    /// <param name="From">The point that the checker has left.</param>
    /// <param name="To">The point to which the checker has gone.</param>
    /// <param name="Left">How many checkers have stayed on the point that it has left.</param>
    /// <param name="Dice">How many dice of the turn had been played after this step.</param>
    private readonly record struct Step(int From, int To, int Left, int Dice);
}
