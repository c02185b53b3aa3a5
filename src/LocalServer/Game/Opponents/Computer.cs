namespace Kestrune.LocalServer;

/// <summary>Plays one side of a game: says what it does next, and after how much thought.</summary>
/// <param name="persona">The opponent who plays this side.</param>
/// <param name="pace">How long the server's own opponents think.</param>
/// <param name="random">The random numbers behind mistakes and thinking times; null for new ones in each game.</param>
/// <param name="stakes">What the side plays for; null for coins.</param>
public sealed class Computer(
    Game game,
    Side side,
    Persona persona,
    Pace pace,
    Random? random = null,
    Stakes? stakes = null
)
{
    /// <summary>The lead of the best move over the second, in stakes, from which on no thought is needed.</summary>
    private const double ClearLead = 0.1;

    /// <summary>The difference in stakes between the best and the worst move below which a choice needs less thought.</summary>
    private const double Trifle = 0.05;

    /// <summary>
    /// This side resigns only if its chance to win is at most this, and if playing on changes the expected loss by less than
    /// this share of a plain game.
    /// </summary>
    private const double Hopeless = 0.01;

    /// <summary>The most checkers that one throw bears off.</summary>
    private const int OneThrow = 4;

    private readonly Brain _brain = new(Judgement.For(game.Rules));
    private readonly CubeSense _cube = new(stakes ?? Stakes.Coins(game.Rules));
    private readonly Random _random = random ?? new();
    private readonly Queue<Step> _plan = [];

    /// <summary>Whether this side couldn't roll in its last turn, since its checker couldn't leave the bar.</summary>
    private bool _wasShutOut;

    /// <summary>The side's next action and the time before it; null when the game doesn't wait for this side.</summary>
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
        return (time.Pick(_random) * persona.Tempo + Introduction + Notice, () => act());
    }

    private Stakes Stakes => _cube.Stakes;

    // The time for which clients still show the players and the opening throws. The clock of the first turn allows for it.
    private TimeSpan Introduction =>
        game.Turns == 1 && game.TurnLeft > game.Rules.TurnTime ? game.TurnLeft - game.Rules.TurnTime : TimeSpan.Zero;

    // The time for which clients tell that nothing can be moved. The notice would otherwise lie over the other side's turn. While a
    // checker can't leave the bar, clients tell it only in the first turn.
    private TimeSpan Notice =>
        game.Phase == Phase.ToMove
        && game.Turn is { Dice.IsEmpty: true, HasSteps: false }
        && !(_wasShutOut && game.Roll is null)
            ? TimeSpan.FromSeconds(pace.NoMove)
            : TimeSpan.Zero;

    /// <summary>Whether one roll can bear off as many checkers as the opponent has left; this side doesn't resign then.</summary>
    private bool IsNearlyOver => game.Turn.Board.Their.Left <= OneThrow;

    /// <summary>By how many pips this side is ahead; negative if it is behind.</summary>
    private int Lead => game.Seen(side) is var board ? board.Their.Pips - board.Own.Pips : 0;

    private (Span, Func<bool>) Begin()
    {
        _plan.Clear();
        var outlook = Foresee();
        if (persona.Resigns && !IsNearlyOver && IsLost(outlook))
            return (pace.Thinking.Resign, () => game.Leave(side));
        if (
            persona.OffersDoubles
            && game.CanDouble(side)
            && _cube.ShouldDouble(outlook, game.Cube, side, Courage(), Lead)
        )
            return (pace.Thinking.OfferDouble, () => game.OfferDouble(side));
        return (pace.Thinking.Roll, () => game.RollDice(side));
    }

    private (Span, Func<bool>) Answer(Offer offer)
    {
        var outlook = Foresee();
        var answer =
            !_cube.ShouldTake(outlook, game.Cube, offer.Value, side, Courage(), Lead) ? DoubleAnswer.Decline
            : MayRedouble(offer) && _cube.ShouldDouble(outlook, new(offer.Value, side), side, persona.Courage, Lead)
                ? DoubleAnswer.AcceptAndRedouble
            : DoubleAnswer.Accept;
        return (pace.Thinking.AnswerDouble, () => game.AnswerDouble(side, answer));
    }

    private bool MayRedouble(Offer offer) => offer.By == game.Mover && game.Rules.CanRaise(offer.Value);

    /// <summary>This side's chances after each possible roll of the side whose turn it is.</summary>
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
        var left = game.ResultOfLeaving(side);
        var price = Stakes.Lost(cube * (int)left.Win) - Stakes.Pip(cube) * left.Points;
        return Math.Abs(Stakes.Expect(chances, cube) - price) < Hopeless * Stakes.Unit(cube);
    }

    private (Span, Func<bool>) Move()
    {
        if (game.Turn.Dice.IsEmpty)
            return (pace.Thinking.Done, End);
        // A move that was interrupted in the middle is taken back and chosen again.
        if (_plan.Count == 0 && game.Turn.HasSteps)
            return (pace.Thinking.Step, () => game.Undo(side));
        var time = _plan.Count == 0 ? Plan() : pace.Thinking.Step;
        var (from, to) = (_plan.Peek().From, _plan.Peek().To);
        return (time, () => _plan.TryDequeue(out _) && game.Move(side, from, to));
    }

    private bool End()
    {
        _wasShutOut = game.Roll is null;
        return game.EndTurn(side);
    }

    /// <summary>Chooses the whole move, and returns how long that takes: the harder the choice, the longer.</summary>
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

    private double Carelessness =>
        game.Turns <= persona.FlawlessTurns ? 0 : persona.Carelessness + persona.Fatigue * game.Turns;

    /// <summary>
    /// By how much this side overrates a doubled game, in stakes. For careless players, chance adds or takes off something.
    /// </summary>
    private double Courage() => persona.Courage + Carelessness * (_random.NextDouble() - 0.5) / 2;
}
