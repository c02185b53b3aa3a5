namespace Kestrune.LocalServer;

/// <summary>What a game waits for.</summary>
public enum Phase
{
    Opening,
    ToRoll,
    ToMove,
    ToAnswer,
    Over,
}

/// <summary>
/// One game from the opening throw to its result. Each action of a side returns whether it was accepted. What happens is told as
/// events. The game does no waiting of its own: call <see cref="CheckTime"/> when <see cref="Due"/> has passed.
/// </summary>
public sealed class Game
{
    private readonly Dice _dice;
    private readonly GameClock _clock;
    private Offer _offer;
    private bool _mayDouble;
    private bool _rollsAgain;
    private Roll? _bonus;
    private bool _isOnReserve;
    private Roll? _loaded;

    public Game(GameRules rules, Dice dice, TimeProvider time)
    {
        Rules = rules;
        _dice = dice;
        _clock = new(rules, time);
        OpeningThrows = dice.ThrowForStart();
        Mover = OpeningThrows[^1].First > OpeningThrows[^1].Second ? Side.White : Side.Black;
        Turn = new(Mover == Side.White ? rules.Start : rules.Start.Turned(), []);
    }

    /// <summary>Goes on with a stored game, even in the middle of a turn.</summary>
    public Game(GameRules rules, Dice dice, TimeProvider time, GameState state)
    {
        Rules = rules;
        _dice = dice;
        _clock = new(rules, time, state.Reserves);
        _offer = state.Offer;
        _mayDouble = state.MayDouble;
        _rollsAgain = state.RollsAgain;
        _bonus = state.Bonus;
        OpeningThrows = state.OpeningThrows;
        Phase = state.Phase;
        Mover = state.Mover;
        Turn = new(BoardCounts.Read(state.Board, Mover), [.. state.Dice]);
        Roll = state.Roll;
        Cube = state.Cube;
        Turns = state.Turns;
        foreach (var step in state.Steps)
            Turn = Turn.Step(step[0], step[1]) ?? Turn;
        _clock.StartTurn(Mover, TimeSpan.Zero, state.Spent < rules.TurnTime ? state.Spent : rules.TurnTime);
        if (Phase == Phase.ToAnswer)
            _clock.StartAnswer(Awaited);
    }

    public event Action<GameEvent>? Happened;

    public GameRules Rules { get; }

    /// <summary>The opening throws, white's die first. The last one decides who begins, and is that side's first roll.</summary>
    public IReadOnlyList<Roll> OpeningThrows { get; }

    public Phase Phase { get; private set; }

    public Side Mover { get; private set; }

    /// <summary>The position as the mover sees it, with the dice that are still to be played.</summary>
    public Turn Turn { get; private set; }

    /// <summary>
    /// The roll of the present turn; null before the side rolls, and when it can't roll since its checker can't leave the bar.
    /// </summary>
    public Roll? Roll { get; private set; }

    public Cube Cube { get; private set; } = Cube.Centred;

    /// <summary>How many turns have begun, those of both sides together.</summary>
    public int Turns { get; private set; }

    public GameResult? Result { get; private set; }

    /// <summary>The double that waits for an answer; null when there is none.</summary>
    public Offer? Offered => Phase == Phase.ToAnswer ? _offer : null;

    /// <summary>The side that the game waits for.</summary>
    public Side Awaited => Phase == Phase.ToAnswer ? _offer.By.Other() : Mover;

    /// <summary>The time until <see cref="CheckTime"/> has something to do; null while no clock runs.</summary>
    public TimeSpan? Due =>
        Phase switch
        {
            _ when _clock.IsStill => null,
            Phase.Opening or Phase.Over => null,
            Phase.ToAnswer => _clock.Answer + _clock.Reserve(Awaited),
            _ => _isOnReserve ? _clock.Reserve(Mover) : _clock.Turn,
        };

    /// <summary>Whether the clocks stand still. Both sides can then play on without losing time.</summary>
    public bool IsUntimed
    {
        get => _clock.IsStill;
        set => _clock.IsStill = value;
    }

    /// <summary>The game in the form in which it is stored.</summary>
    public GameState State =>
        new()
        {
            OpeningThrows = OpeningThrows,
            Phase = Phase,
            Mover = Mover,
            Board = BoardCounts.Of(Turn.Start.Board, Mover),
            Dice = [.. Turn.Start.Dice],
            Roll = Roll,
            Cube = Cube,
            Offer = _offer,
            MayDouble = _mayDouble,
            RollsAgain = _rollsAgain,
            Bonus = _bonus,
            Turns = Turns,
            Steps = Turn.Steps,
            // Time that was added for showing the opening isn't missing later.
            Spent = _clock.Turn < Rules.TurnTime ? Rules.TurnTime - _clock.Turn : TimeSpan.Zero,
            Reserves = [_clock.Reserve(Side.White), _clock.Reserve(Side.Black)],
        };

    public TimeSpan TurnLeft => _clock.Turn;

    /// <inheritdoc cref="GameClock.Answer"/>
    public TimeSpan AnswerLeft => _clock.Answer;

    public TimeSpan ReserveLeft(Side side) => _clock.Reserve(side);

    public Board Seen(Side side) => side == Mover ? Turn.Board : Turn.Board.Turned();

    /// <summary>Begins the first turn, if it hasn't begun yet.</summary>
    /// <param name="show">
    /// The time that clients need to show the players and the opening throws. The first turn gets it in addition to its own.
    /// </param>
    public void Begin(TimeSpan show)
    {
        if (Phase == Phase.Opening)
            StartTurn(Mover, Turn.Board, mayDouble: false, show);
    }

    public bool CanDouble(Side side) =>
        Phase == Phase.ToRoll && side == Mover && _mayDouble && Cube.IsOpenTo(side) && Rules.CanRaise(Cube.Value);

    public bool RollDice(Side side)
    {
        if (!IsAwaited(side, Phase.ToRoll))
            return false;
        var roll = _loaded ?? _bonus ?? (Turns == 1 ? OpeningThrows[^1] : _dice.Throw());
        _loaded = null;
        var moves = new LegalMoves().Find(Turn.Board, roll);
        Roll = roll;
        Turn = Turn.With(Turn.Board, moves);
        Phase = Phase.ToMove;
        _rollsAgain = Rules.Variant == Variant.LuckySeven && roll.Sum == 7 && moves.Count > 0;
        Tell(new DiceRolled(side, roll, Turn.Dice, moves.Count == 1 ? [.. moves[0].Steps] : []));
        return true;
    }

    /// <summary>Moves a checker from one place to another, both counted in the side's own direction.</summary>
    public bool Move(Side side, int from, int to)
    {
        if (!IsAwaited(side, Phase.ToMove) || Turn.Step(from, to) is not { } next)
            return false;
        var hit = Turn.Board.HasBlot(to);
        Turn = next;
        Tell(new CheckerMoved(side, from, to, hit, next.Board.Own[from]));
        if (Turn.Board.IsWon)
            End(side, Ending.PlayedOut, GameResult.HeightOf(Turn.Board));
        return true;
    }

    public bool Undo(Side side)
    {
        if (!IsAwaited(side, Phase.ToMove) || Turn.Undo() is not { } before)
            return false;
        Turn = before;
        Tell(new StepUndone(side));
        return true;
    }

    public bool EndTurn(Side side)
    {
        if (!IsAwaited(side, Phase.ToMove) || !Turn.Dice.IsEmpty)
            return false;
        Tell(new TurnEnded(side));
        if (_rollsAgain && Roll is { } seven)
            StartTurn(side, Turn.Board, mayDouble: false, TimeSpan.Zero, seven.ToDoubleOfHigher());
        else
            StartTurn(side.Other(), Turn.Board.Turned(), mayDouble: true, TimeSpan.Zero);
        return true;
    }

    public bool OfferDouble(Side side)
    {
        if (!IsAwaited(side, Phase.ToRoll) || !CanDouble(side))
            return false;
        _mayDouble = false;
        Offer(side);
        Tell(new DoubleOffered(side, _offer.Value));
        return true;
    }

    public bool AnswerDouble(Side side, DoubleAnswer answer)
    {
        if (!IsAwaited(side, Phase.ToAnswer))
            return false;
        switch (answer)
        {
            case DoubleAnswer.Accept:
                Cube = new(_offer.Value, side);
                Phase = Phase.ToRoll;
                _clock.ResumeTurn();
                break;
            // Only a turn's first double can be answered with a redouble, so that the cube can't race up in a single turn.
            case DoubleAnswer.AcceptAndRedouble when _offer.By == Mover && Rules.CanRaise(_offer.Value):
                Cube = new(_offer.Value, side);
                Offer(side);
                break;
            case DoubleAnswer.Decline:
                Decline(Ending.DoubleDeclined);
                return true;
            default:
                return false;
        }
        Tell(new DoubleAnswered(side, answer, _offer.Value));
        return true;
    }

    /// <summary>How the game would end if a side gave it up now.</summary>
    public GameResult ResultOfLeaving(Side side) =>
        new(side.Other(), HeightOfForfeit(side), Ending.Resigned, Cube.Value, Lead(side.Other()));

    /// <summary>Ends the game because a side gives it up.</summary>
    public bool Leave(Side side)
    {
        CheckTime();
        if (Phase == Phase.Over)
            return false;
        End(side.Other(), Ending.Resigned, HeightOfForfeit(side));
        return true;
    }

    /// <summary>Changes the position for a test. The present turn then begins anew, with the choice to double.</summary>
    public bool Rearrange(Board seenByWhite)
    {
        if (!CanRearrange)
            return false;
        var board = Mover == Side.White ? seenByWhite : seenByWhite.Turned();
        StartTurn(Mover, board, mayDouble: true, TimeSpan.Zero);
        return true;
    }

    public bool CanRearrange => Phase is Phase.ToRoll or Phase.ToMove;

    /// <summary>Sets the next roll for a test.</summary>
    public void Load(Roll roll) => _loaded = roll;

    /// <summary>
    /// Does what follows when a clock has run out: the reserve of the mover begins, or the game is lost. Whoever doesn't answer a
    /// double in time loses no more than by declining it.
    /// </summary>
    public void CheckTime()
    {
        if (Due > TimeSpan.Zero || Due is null)
            return;
        if (Phase == Phase.ToAnswer)
        {
            Decline(Ending.OutOfTime);
            return;
        }
        if (!_isOnReserve)
        {
            _isOnReserve = true;
            Tell(new TurnTimeUsedUp(Mover));
        }
        if (_clock.Reserve(Mover) == TimeSpan.Zero)
            End(Mover.Other(), Ending.OutOfTime, HeightOfForfeit(Mover));
    }

    private bool IsAwaited(Side side, Phase phase)
    {
        CheckTime();
        return Phase == phase && Awaited == side;
    }

    private void StartTurn(Side side, Board board, bool mayDouble, TimeSpan show, Roll? bonus = null)
    {
        var canMove = board.Own[Checkers.Bar] == 0 || !board.IsHomeClosed;
        Mover = side;
        Turn = new(board, []);
        Roll = null;
        Turns++;
        Phase = canMove ? Phase.ToRoll : Phase.ToMove;
        // In a lesson each throw is meant for a certain turn: the next turn would otherwise get the throw of this one.
        if (!canMove)
            _dice.Throw();
        _mayDouble = mayDouble;
        _rollsAgain = false;
        _bonus = bonus;
        _isOnReserve = false;
        _clock.StartTurn(side, show);
        Tell(new TurnStarted(side, canMove));
    }

    private void Offer(Side side)
    {
        _offer = new(side, Rules.Raised(Cube.Value));
        Phase = Phase.ToAnswer;
        _clock.StartAnswer(Awaited);
    }

    private void Decline(Ending ending)
    {
        var loser = Awaited;
        Tell(new DoubleAnswered(loser, DoubleAnswer.Decline, Cube.Value));
        End(loser.Other(), ending, Win.Regular);
    }

    private void End(Side winner, Ending ending, Win win)
    {
        _clock.Stop();
        Phase = Phase.Over;
        Result = new(winner, win, ending, Cube.Value, Lead(winner));
        Tell(new GameEnded(Result));
    }

    /// <inheritdoc cref="GameResult.HeightOfForfeit"/>
    private Win HeightOfForfeit(Side loser) => GameResult.HeightOfForfeit(Seen(loser));

    /// <summary>By how many pips a side is ahead of the other; 0 if it is behind.</summary>
    private int Lead(Side side) => Seen(side) is var board ? Math.Max(0, board.Their.Pips - board.Own.Pips) : 0;

    private void Tell(GameEvent happened) => Happened?.Invoke(happened);
}
