namespace Kestrune.LocalServer;

/// <summary>Sits at one side of a game and says what it does next, and after how much thought.</summary>
public sealed class Computer(Game game, Side side, Persona persona, Pace pace, Random? random = null)
{
    // Between two moves that differ by this much, nobody hesitates.
    private const double ClearLead = 0.1;

    private readonly Brain _brain = new(Judgement.Default);
    private readonly CubeSense _cube = new(game.Rules);
    private readonly Random _random = random ?? new();
    private readonly Queue<Step> _plan = [];

    /// <summary>The next action, or nothing while the game waits for the other side.</summary>
    public (TimeSpan After, Action Act)? Next()
    {
        if (game.Phase is Phase.Opening or Phase.Over || game.Awaited != side)
            return null;
        var (time, act) = game.Phase switch
        {
            Phase.ToRoll => Begin(),
            Phase.ToAnswer => Answer(game.Offered!.Value),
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
        if (persona.OffersDoubles && game.CanDouble(side) && WantsToDouble(_brain.Expect(game.Turn.Board), game.Cube))
            return (pace.Thinking.OfferDouble, () => game.OfferDouble(side));
        return (pace.Thinking.Roll, () => game.RollDice(side));
    }

    private bool WantsToDouble(Chances chances, Cube cube) =>
        _cube.GainOfDoubling(chances, cube, side) + persona.Courage > 0;

    private (Span, Func<bool>) Answer(Offer offer)
    {
        var chances = _brain.Expect(game.Turn.Board);
        if (side != game.Mover)
            chances = chances.Turned();
        var answer =
            _cube.GainOfTaking(chances, game.Cube, offer.Value, side) + persona.Courage < 0 ? DoubleAnswer.Decline
            : MayRedouble(offer) && WantsToDouble(chances, new(offer.Value, side)) ? DoubleAnswer.AcceptAndRedouble
            : DoubleAnswer.Accept;
        return (pace.Thinking.AnswerDouble, () => game.AnswerDouble(side, answer));
    }

    private bool MayRedouble(Offer offer) => offer.By == game.Mover && game.Rules.CanRaise(offer.Value);

    private (Span, Func<bool>) Move()
    {
        if (game.Turn.Dice.IsEmpty)
            return (pace.Thinking.Done, () => game.EndTurn(side));
        var time = _plan.Count == 0 ? Plan() : pace.Thinking.Step;
        var (from, to) = (_plan.Peek().From, _plan.Peek().To);
        return (time, () => _plan.TryDequeue(out _) && game.Move(side, from, to));
    }

    /// <summary>Decides on the whole move, and returns how hard that was.</summary>
    private Span Plan()
    {
        var candidates = _brain.Rank(game.Turn.Start.Board, game.Roll!.Value, persona.LooksAhead);
        var best = candidates.MaxBy(candidate => candidate.Worth + Mood());
        foreach (var step in best.Move.Steps)
            _plan.Enqueue(step);

        var lead = candidates.Count == 1 ? ClearLead : candidates[0].Worth - candidates[1].Worth;
        var hardness = 1 - Math.Clamp(lead / ClearLead, 0, 1);
        var (easy, hard) = (pace.Thinking.EasyMove, pace.Thinking.HardMove);
        return new(easy.From + hardness * (hard.From - easy.From), easy.To + hardness * (hard.To - easy.To));
    }

    /// <summary>Misjudgement: mostly small, now and then a real slip.</summary>
    private double Mood() =>
        (persona.Carelessness + persona.Fatigue * game.Turns)
        * (_random.NextDouble() + _random.NextDouble() + _random.NextDouble() - 1.5);
}
