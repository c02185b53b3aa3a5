namespace Kestrune.LocalServer.Play;

/// <summary>Sits at one side of a game and says what it does next, and after how much thought.</summary>
internal sealed class Computer(Game game, Side side, Persona persona, Pace pace)
{
    private readonly Random _random = new();
    private readonly Queue<Step> _plan = [];

    /// <summary>The next action, or nothing while the game waits for the other side.</summary>
    public (TimeSpan After, Action Act)? Next()
    {
        if (game.Phase is Phase.Opening or Phase.Over || game.Awaited != side)
            return null;
        var (time, act) = game.Phase switch
        {
            Phase.ToRoll => Begin(),
            Phase.ToAnswer => (pace.Thinking.AnswerDouble, () => game.AnswerDouble(side, DoubleAnswer.Accept)),
            _ => Move(),
        };
        return (time.Pick(_random) * persona.Tempo + Introduction, () => act());
    }

    // The first turn's clock has more time, as long as the clients show who starts.
    private TimeSpan Introduction =>
        game.Turns == 1 && game.TurnLeft > game.Rules.TurnTime ? game.TurnLeft - game.Rules.TurnTime : TimeSpan.Zero;

    private (Span, Func<bool>) Begin()
    {
        _plan.Clear();
        return (pace.Thinking.Roll, () => game.RollDice(side));
    }

    private (Span, Func<bool>) Move()
    {
        if (game.Turn.Dice.IsEmpty)
            return (pace.Thinking.Done, () => game.EndTurn(side));
        var isFirst = _plan.Count == 0;
        if (isFirst)
        {
            foreach (var step in Brain.Advise(game))
                _plan.Enqueue(step);
        }
        var (from, to) = (_plan.Peek().From, _plan.Peek().To);
        return (
            isFirst ? pace.Thinking.EasyMove : pace.Thinking.Step,
            () => _plan.TryDequeue(out _) && game.Move(side, from, to)
        );
    }
}
