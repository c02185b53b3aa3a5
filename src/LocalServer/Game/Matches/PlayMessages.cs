using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Reads and writes "G4" messages, the steps of a game.</summary>
/// <remarks>
/// Points are counted from 1 to 24 as white sees them, but from 0 in the message that tells of a move between two points.
/// </remarks>
internal sealed class PlayMessages(Match match)
{
    private const int Accepted = 0;
    private const int Refused = 1;
    private const int DoubleRefused = 3;
    private const int OfferDouble = 0;
    private const string NoNumber = "";

    private static readonly CompositeParam Nothing = new();

    private readonly Brain _brain = new(Judgement.For(match.Game.Rules));

    private Game Game => match.Game;

    /// <summary>Does what a player's message asks for. False when the rules don't allow it now.</summary>
    public bool Do(Side side, MMessage request)
    {
        switch ((PlayType)request.GetInt(0))
        {
            case PlayType.Roll:
                if (match.HasDice(side, request.GetInt(1)))
                    match.Seat(side).Dice = request.GetInt(1);
                return Game.RollDice(side);
            case PlayType.Move:
                return IsPoint(request.GetInt(1, 0))
                    && IsPoint(request.GetInt(1, 1))
                    && Game.Move(side, side.Point(request.GetInt(1, 0)), side.Point(request.GetInt(1, 1)));
            case PlayType.Enter:
                return IsPoint(request.GetInt(1, 0)) && Game.Move(side, Checkers.Bar, side.Point(request.GetInt(1, 0)));
            case PlayType.BearOff:
                return IsPoint(request.GetInt(1, 0)) && Game.Move(side, side.Point(request.GetInt(1, 0)), Checkers.Off);
            case PlayType.Done:
                return Game.EndTurn(side);
            case PlayType.Undo:
                return Game.Undo(side);
            case PlayType.Double:
                return IsOffer(request)
                    ? Game.OfferDouble(side)
                    : Game.AnswerDouble(side, (DoubleAnswer)request.GetInt(1));
            default:
                return false;
        }
    }

    /// <summary>
    /// The message for a player whose request was refused. It has no number, since clients don't count it.
    /// </summary>
    public object[] Refusal(MMessage request)
    {
        // With this status the client lets the turn go on, so it is only sent while the game is on.
        var status = IsOffer(request) && !match.IsOver ? DoubleRefused : Refused;
        return Message((PlayType)request.GetInt(0), Nothing, NoNumber, status);
    }

    /// <summary>The message that tells a player or watcher of an event.</summary>
    public object[] Describe(GameEvent happened, Seat listener)
    {
        var side = happened.Side;
        return happened switch
        {
            DiceRolled roll => Roll(roll, listener),
            CheckerMoved step => Message(TypeOf(step.From, step.To), Path(step), listener.NextNumber()),
            TurnEnded => Message(PlayType.Done, Nothing, listener.NextNumber()),
            StepUndone => Message(
                PlayType.Undo,
                QuillmarMessages.Group([.. GameMessages.Board(Game).Select(count => (object)count)]),
                listener.NextNumber()
            ),
            DoubleOffered offer => Double(listener, new(side, offer.Value)),
            DoubleAnswered answer => Double((int)answer.Answer, side, answer.Value, NoNumber),
            _ => throw new ArgumentException($"{happened} is no step.", nameof(happened)),
        };
    }

    /// <summary>
    /// The message about a double that waits for its answer. A redouble is also the answer to the double before.
    /// </summary>
    public object[] Double(Seat listener, Offer offer) =>
        offer.By == Game.Mover
            ? Double(OfferDouble, offer.By, offer.Value, listener.NextNumber())
            : Double((int)DoubleAnswer.AcceptAndRedouble, offer.By, offer.Value, NoNumber);

    /// <summary>
    /// The steps of the best move for a person who has rolled, from the position before the turn's first step; none for anybody else.
    /// </summary>
    public IEnumerable<CompositeParam> Advise(Side side)
    {
        if (side != Game.Mover || !match.Seat(side).IsPerson || Game.Roll is not { } roll)
            return [];
        var premiums = Premiums.Full with { Pip = (float)Game.Rules.StakeForPoint / Game.Cube.Value };
        var moves = _brain.Rank(Game.Turn.Start.Board, roll, looksAhead: true, premiums);
        return moves.Count == 0 ? [] : [.. moves[0].Move.Steps.ToArray().Select(step => Hint(side, step))];
    }

    /// <summary>
    /// The steps that a side has played in its turn so far, as pairs of points; 0 is the bar, or off the board.
    /// </summary>
    public IEnumerable<CompositeParam> StepsOf(Side side) =>
        side == Game.Mover
            ? Game.Turn.Steps.Select(step => QuillmarMessages.Group(PointOf(side, step[0]), PointOf(side, step[1])))
            : [];

    /// <summary>Counts the doubles of the dice and of the cube, which are sent with the game's result.</summary>
    public void Count(GameEvent happened)
    {
        var seat = match.Seat(happened.Side);
        if (happened is DiceRolled { Roll.IsDouble: true })
            seat.DoublesRolled++;
        if (happened is DoubleOffered or DoubleAnswered { Answer: DoubleAnswer.AcceptAndRedouble })
            seat.DoublesOffered++;
        if (happened is DoubleAnswered { Answer: not DoubleAnswer.Decline })
            match.Seat(happened.Side.Other()).DoublesAccepted++;
    }

    private object[] Roll(DiceRolled happened, Seat listener)
    {
        var mover = match.Seat(happened.Side);
        var forced = happened.Forced.Select(step => Hint(happened.Side, step));
        var hints = listener == mover ? Advise(happened.Side) : [];
        var roll = happened.Roll;
        // In the first turn, the mover's own die stands last, since the mover's client puts the last one first.
        if (Game.Turns == 1 && happened.Side == Side.White)
            roll = new(roll.Second, roll.First);
        return
        [
            .. Message(PlayType.Roll, GameMessages.Dice(roll), "")[..5],
            happened.Playable,
            forced,
            listener.NextNumber(),
            mover.Dice,
            hints,
        ];
    }

    private object[] Double(int action, Side side, int value, object number) =>
        Message(
            PlayType.Double,
            QuillmarMessages.Group(
                action,
                (int)side,
                value,
                GameMessages.Owner(Game.Cube),
                match.Coins(Side.White),
                match.Coins(Side.Black),
                match.AnswerLeft,
                (int)Math.Ceiling(Game.ReserveLeft(Game.Awaited).TotalSeconds)
            ),
            number
        );

    private object[] Message(PlayType type, CompositeParam response, object number, int status = Accepted)
    {
        var white = Game.Seen(Side.White);
        var pips = QuillmarMessages.Group(white.Own.Pips, white.Their.Pips);
        return [match.Id, (int)type, pips, status, response, Nothing, Nothing, number];
    }

    private static CompositeParam Path(CheckerMoved step)
    {
        var (from, to) = (step.Side.Point(step.From), step.Side.Point(step.To));
        return TypeOf(step.From, step.To) switch
        {
            PlayType.Enter => QuillmarMessages.Group(to, step.Hit),
            PlayType.BearOff => QuillmarMessages.Group(from),
            _ => QuillmarMessages.Group(from - 1, to - 1, step.Hit),
        };
    }

    private static CompositeParam Hint(Side side, Step step)
    {
        var (from, to) = (side.Point(step.From), side.Point(step.To));
        return TypeOf(step.From, step.To) switch
        {
            PlayType.Enter => QuillmarMessages.Group((int)PlayType.Enter, to),
            PlayType.BearOff => QuillmarMessages.Group((int)PlayType.BearOff, from),
            _ => QuillmarMessages.Group((int)PlayType.Move, from, to),
        };
    }

    private static PlayType TypeOf(int from, int to) =>
        from == Checkers.Bar ? PlayType.Enter
        : to == Checkers.Off ? PlayType.BearOff
        : PlayType.Move;

    private static int PointOf(Side side, int place) => place is Checkers.Off or Checkers.Bar ? 0 : side.Point(place);

    private static bool IsPoint(int place) => place is >= 1 and <= 24;

    private static bool IsOffer(MMessage request) =>
        request.GetInt(0) == (int)PlayType.Double && request.GetInt(1) == OfferDouble;
}
