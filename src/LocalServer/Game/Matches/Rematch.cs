namespace Kestrune.LocalServer;

/// <summary>The steps in agreeing on a rematch, numbered as clients know them.</summary>
internal enum RematchAction
{
    Request = 0,
    Accept = 1,
    Decline = 2,
    DontWant = 3,
    Cancel = 4,
    TimeOut = 5,
}

/// <summary>
/// Decides after a game whether the same two players play another one. It is called under the lock of the finished game.
/// </summary>
internal sealed class Rematch(Matches matches, Match match, Alarm alarm)
{
    public const int OpponentLeft = 1;
    private const int Fine = 0;
    private const int TooFewCoins = 2;

    /// <summary>How long an offer waits for a player who doesn't come to see the result, such as one who has left the room.</summary>
    private static readonly TimeSpan UntilSeen = TimeSpan.FromMinutes(2);

    private Side? _askedBy;
    private bool _isClosed;

    public bool IsRefused { get; private set; }

    public void Stop()
    {
        _isClosed = true;
        alarm.Clear();
    }

    /// <summary>
    /// Waits for offers of a rematch, unless a player is away. One of the server's own opponents may offer one after a while.
    /// </summary>
    public void Begin()
    {
        foreach (var side in Enum.GetValues<Side>())
            if (match.Seat(side) is { IsPerson: true, Session: null })
                Leave(side);
        if (_isClosed)
            return;
        foreach (var side in Enum.GetValues<Side>())
        {
            if (
                match.Seat(side).Persona is { } persona
                && Random.Shared.NextDouble() < Persona.Find(persona).AsksForRematch
            )
                alarm.Set(
                    matches.Pace.Thinking.AskForRematch.Pick(Random.Shared),
                    () => Want(side, RematchAction.Request)
                );
        }
    }

    /// <summary>Ends the chance of a rematch, since a player has gone or turns to another game.</summary>
    public void Leave(Side side)
    {
        if (_isClosed)
            return;
        Stop();
        Answer(side.Other(), OpponentLeft, RematchAction.Request);
    }

    public void Act(Side side, RematchAction action)
    {
        if (_isClosed || action is < RematchAction.Request or > RematchAction.Cancel)
            Answer(side, OpponentLeft, action);
        else if (action is RematchAction.Request or RematchAction.Accept)
            Want(side, action);
        else
        {
            IsRefused = action is RematchAction.Decline or RematchAction.DontWant;
            Close(side, action);
        }
    }

    private void Want(Side side, RematchAction action)
    {
        if (!CanPay(side))
            Answer(side, TooFewCoins, action);
        else if (!CanPay(side.Other()))
            Tell(side, RematchAction.DontWant, by: side.Other());
        else if (_askedBy == side.Other())
            Start(side);
        else
            Ask(side);
    }

    private void Ask(Side side)
    {
        _askedBy = side;
        var other = match.Seat(side.Other());
        if (other.Persona is { } persona)
            alarm.Set(
                matches.Pace.Thinking.Rematch.Pick(Random.Shared),
                () => Decide(side.Other(), Persona.Find(persona))
            );
        // The time to answer begins only with the result, which may still wait behind the news of a new level.
        else if (matches.FindUnseen(other.Card.Id) == match.Id)
            AwaitAnswer(side, UntilSeen);
        else
            AwaitAnswer(side, Patience);
        TellBoth(side, RematchAction.Request);
    }

    /// <summary>
    /// Begins the time for answering an offer of a rematch, since the player who was asked sees the game's result only now.
    /// </summary>
    public void OnResultSeen(Side side)
    {
        if (!_isClosed && _askedBy == side.Other())
            AwaitAnswer(side.Other(), Patience);
    }

    private TimeSpan Patience => TimeSpan.FromSeconds(matches.Pace.Rematch);

    private void AwaitAnswer(Side asking, TimeSpan patience) =>
        alarm.Set(patience, () => Close(asking, RematchAction.TimeOut));

    private void Decide(Side side, Persona persona)
    {
        if (Random.Shared.NextDouble() < persona.Rematch)
            Start(side);
        else
            Close(side, RematchAction.Decline);
    }

    private void Start(Side side)
    {
        var (one, other) = (match.Seat(Side.White), match.Seat(Side.Black));
        // If the disk is full, no game begins, and nobody hears of one.
        Afterwards.Wait(() =>
        {
            TellBoth(side, RematchAction.Accept);
            matches.Start(
                match.Table,
                one.ForNextGame(matches.Card(one)),
                other.ForNextGame(matches.Card(other)),
                match.FirstId,
                areFriends: match.AreFriends,
                isForFun: IsForFun
            );
            return true;
        });
        Stop();
    }

    private void Close(Side side, RematchAction action)
    {
        Stop();
        TellBoth(side, action);
    }

    /// <summary>Whether the game was played without coins, so that a rematch is, too.</summary>
    private bool IsForFun => match.Game.Rules.MaxLoss == 0;

    private bool CanPay(Side side) => IsForFun || match.Coins(side) >= match.Table.Bet;

    private void TellBoth(Side by, RematchAction action) =>
        match.TellBoth("L6", match.FirstId, Fine, (int)action, match.Seat(by).Card.Id, Seconds);

    private void Tell(Side side, RematchAction action, Side by, int status = Fine) =>
        match.Seat(side).Send("L6", match.FirstId, status, (int)action, match.Seat(by).Card.Id, Seconds);

    private void Answer(Side side, int status, RematchAction action) => Tell(side, action, by: side, status);

    private int Seconds => (int)matches.Pace.Rematch;
}
