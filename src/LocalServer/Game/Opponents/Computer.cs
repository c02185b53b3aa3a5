namespace Kestrune.LocalServer;

/// <summary>Sits at one side of a game and says what it does next, and after how much thought.</summary>
/// <param name="game">The game.</param>
/// <param name="side">Where it sits.</param>
/// <param name="persona">Who it is.</param>
/// <param name="pace">How long people think.</param>
/// <param name="random">Where its moods come from.</param>
/// <param name="stakes">What the game is about, if not its coins.</param>
public sealed class Computer(
    Game game,
    Side side,
    Persona persona,
    Pace pace,
    Random? random = null,
    Stakes? stakes = null
)
{
    // Between two moves that differ by this much, nobody hesitates; nor where no move is worse than another by that much.
    private const double ClearLead = 0.1;
    private const double Trifle = 0.05;

    /// <summary>Chances that nobody counts on any more, in stakes.</summary>
    private const double Hopeless = 0.01;

    /// <summary>The most checkers that one throw bears off.</summary>
    private const int OneThrow = 4;

    private readonly Brain _brain = new(Judgement.Default);
    private readonly CubeSense _cube = new(stakes ?? Stakes.Coins(game.Rules));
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

    private Stakes Stakes => _cube.Stakes;

    // The first turn's clock has more time, as long as the clients show who starts.
    private TimeSpan Introduction =>
        game.Turns == 1 && game.TurnLeft > game.Rules.TurnTime ? game.TurnLeft - game.Rules.TurnTime : TimeSpan.Zero;

    /// <summary>Whoever has come so far bears off his last checkers himself.</summary>
    private bool IsNearlyOver => game.Turn.Board.Their[Checkers.Off] >= Checkers.Total - OneThrow;

    private (Span, Func<bool>) Begin()
    {
        _plan.Clear();
        var outlook = Foresee();
        if (persona.Resigns && !IsNearlyOver && IsLost(outlook))
            return (pace.Thinking.Resign, () => game.Leave(side, Ending.Resigned));
        if (persona.OffersDoubles && game.CanDouble(side) && _cube.ShouldDouble(outlook, game.Cube, side, Courage()))
            return (pace.Thinking.OfferDouble, () => game.OfferDouble(side));
        return (pace.Thinking.Roll, () => game.RollDice(side));
    }

    private (Span, Func<bool>) Answer(Offer offer)
    {
        var outlook = Foresee();
        var answer =
            !_cube.ShouldTake(outlook, game.Cube, offer.Value, side, Courage()) ? DoubleAnswer.Decline
            : MayRedouble(offer) && _cube.ShouldDouble(outlook, new(offer.Value, side), side, persona.Courage)
                ? DoubleAnswer.AcceptAndRedouble
            : DoubleAnswer.Accept;
        return (pace.Thinking.AnswerDouble, () => game.AnswerDouble(side, answer));
    }

    private bool MayRedouble(Offer offer) => offer.By == game.Mover && game.Rules.CanRaise(offer.Value);

    /// <summary>This side's chances after each roll of the mover.</summary>
    private IReadOnlyList<Prospect> Foresee()
    {
        var premiums = Stakes.At(game.Cube.Value);
        return side == game.Mover
            ? _brain.Foresee(game.Turn.Board, premiums)
            : [.. _brain.Foresee(game.Turn.Board, premiums.Turned()).Select(prospect => prospect.Turned())];
    }

    /// <summary>Whether playing on can neither win the game nor change what losing it costs.</summary>
    private bool IsLost(IReadOnlyList<Prospect> outlook)
    {
        var chances = outlook.Aggregate(new Chances(), (sum, next) => sum + next.Chances * next.Likelihood);
        if (chances.Win > Hopeless)
            return false;
        var cube = game.Cube.Value;
        var price = Stakes.Lost(cube * (int)game.ResultOfLeaving(side, Ending.Resigned).Win);
        return Math.Abs(Stakes.Expect(chances, cube) - price) < Hopeless * Stakes.Unit(cube);
    }

    private (Span, Func<bool>) Move()
    {
        if (game.Turn.Dice.IsEmpty)
            return (pace.Thinking.Done, () => game.EndTurn(side));
        // Whoever has been interrupted in the middle of a move thinks about all of it again.
        if (_plan.Count == 0 && game.Turn.HasSteps)
            return (pace.Thinking.Step, () => game.Undo(side));
        var time = _plan.Count == 0 ? Plan() : pace.Thinking.Step;
        var (from, to) = (_plan.Peek().From, _plan.Peek().To);
        return (time, () => _plan.TryDequeue(out _) && game.Move(side, from, to));
    }

    /// <summary>Decides on the whole move, and returns how hard that was.</summary>
    private Span Plan()
    {
        var board = game.Turn.Board;
        var candidates = _brain.Rank(board, game.Roll!.Value, persona.LooksAhead, Stakes.At(game.Cube.Value));
        var chosen = new Oversight(Carelessness, _random).Choose(candidates);
        foreach (var step in chosen.Move.Steps)
            _plan.Enqueue(step);

        var hardness = 0.0;
        if (candidates.Count > 1)
        {
            var lead = candidates[0].Worth - candidates[1].Worth;
            var risk = candidates[0].Worth - candidates[^1].Worth;
            hardness = Math.Clamp(1 - lead / ClearLead, 0, 1) * Math.Min(risk / Trifle, 1);
        }
        var (easy, hard) = (pace.Thinking.EasyMove, pace.Thinking.HardMove);
        return new(easy.From + hardness * (hard.From - easy.From), easy.To + hardness * (hard.To - easy.To));
    }

    private double Carelessness => persona.Carelessness + persona.Fatigue * game.Turns;

    /// <summary>Whoever plays carelessly doesn't count exactly what a cube is worth either.</summary>
    private double Courage() => persona.Courage + Carelessness * (_random.NextDouble() - 0.5) / 2;
}
