using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// One game at a table: takes the messages of both players, tells both what happens, and minds the clocks. Whatever changes the
/// game runs under one lock.
/// </summary>
internal sealed partial class Match
{
    private const int TurnTimeOver = 2;
    private const int ClocksStopped = 5;
    private const int ClocksRunOn = 6;

    // A player can send this many chat texts within the period; further ones are dropped.
    private const int MostChats = 5;
    private static readonly TimeSpan ChatPeriod = TimeSpan.FromSeconds(5);

    private readonly Lock _gate;
    private readonly IGameHost? _host;
    private readonly Matches _matches;
    private readonly SavedMatch _saved;
    private readonly Alarm _clock;
    private readonly Alarm _thought;
    private readonly List<Computer> _computers = [];
    private readonly PlayMessages _play;
    private readonly Reporter _reporter;
    private readonly Allowance[] _chats;
    private readonly long _begun;
    private readonly int _turnsBefore;

    public Match(Matches matches, SavedMatch saved, Table table, Game game, Lock gate, IGameHost? host)
    {
        (_matches, _saved, _host, _gate) = (matches, saved, host, gate);
        (Table, Game) = (table, game);
        (_begun, _turnsBefore) = (matches.Time.GetTimestamp(), game.Turns);
        _clock = new(matches.Time, _gate, matches.Log);
        _thought = new(matches.Time, _gate, matches.Log);
        _play = new(this);
        // Lessons count for no other feature, so nobody follows them.
        _reporter = new(this, Lesson is null ? matches.Followers : [], matches.Store, matches.Log);
        _chats = [new(matches.Time, MostChats, ChatPeriod), new(matches.Time, MostChats, ChatPeriod)];
        foreach (var side in Enum.GetValues<Side>())
        {
            if (Seat(side).Persona is { } persona)
                _computers.Add(
                    new(game, side, Facing(Seat(side.Other()), persona), matches.Pace, matches.Mood(Id), StakesOf(side))
                );
        }
        game.Happened += Tell;
    }

    public long Id => _saved.Id;

    /// <summary>The id of the first game in a row of rematches; the game's own id if it isn't a rematch.</summary>
    public long FirstId => _saved.FirstId;
    public Table Table { get; }
    public Game Game { get; }

    /// <summary>Whether one player has invited the other, so that the game counts in their score against each other.</summary>
    public bool AreFriends => _saved.AreFriends;

    /// <inheritdoc cref="SavedMatch.Boost"/>
    public double Boost => _saved.Boost;

    /// <summary>Whether the two players have met so often today that the game only brings its stake.</summary>
    public bool HaveMetTooOften => _saved.HaveMetTooOften;

    /// <summary>
    /// Whether the winner only gets coins, since opponents have left the winner's games at once too often today. Set when the
    /// game is paid.
    /// </summary>
    public bool IsLeftAgain { get; set; }

    /// <summary>
    /// Whether the game only brings its stake, since it is between two people who have met too often, or play faster than
    /// people can.
    /// </summary>
    public bool IsForStakeAlone => HaveMetTooOften || Seats.All(seat => seat.IsPerson) && IsTooQuick;

    private bool IsTooQuick =>
        _matches.Time.GetElapsedTime(_begun).TotalSeconds < (Game.Turns - _turnsBefore) * _matches.Pace.ShortestTurn;

    /// <summary>The seconds for answering a double that players are shown; the server allows a little more.</summary>
    public int AnswerTime => (int)_matches.Pace.Answer;

    /// <summary>The seconds that are left for answering the offered double, as players are shown them.</summary>
    public int AnswerLeft => (int)Math.Max(1, Math.Ceiling(Game.AnswerLeft.TotalSeconds - _matches.Pace.Grace));

    public bool IsOver => Game.Phase == Phase.Over;

    /// <summary>Whether the loser gives up the whole match, and not only this game.</summary>
    public bool IsForfeited { get; private set; }

    /// <summary>Whether a person has declined a rematch. A lost connection doesn't count.</summary>
    public bool IsRematchRefused => _rematch?.IsRefused == true;

    /// <summary>The pip count of the side that is ahead in the race.</summary>
    public int PipsLeft => Game.Seen(Side.White) is var board ? Math.Min(board.Own.Pips, board.Their.Pips) : 0;

    public Seat Seat(Side side) => Seats[(int)side];

    public IReadOnlyList<Seat> Seats => _saved.Seats;

    /// <summary>The game in the form in which it is stored.</summary>
    public SavedMatch State => _saved with { Game = Game.State };

    public Lesson? Lesson => _host?.Lesson;

    /// <summary>A player's present coins, which may have changed since the game began.</summary>
    public long Coins(Side side) => _matches.Coins(Seat(side));

    /// <summary>The player's wins and losses against a friend; none in a game that began without an invitation.</summary>
    public Duels Duels(Side side) => AreFriends ? _matches.Score(Seat(side), Seat(side.Other())) : new();

    /// <summary>Whether the player owns the dice with this id.</summary>
    public bool HasDice(Side side, int id) => _matches.HasDice(Seat(side).Card.Id, id);

    /// <summary>Begins the game and tells both players of it. Called within the transaction that stores the game.</summary>
    public void Begin()
    {
        lock (_gate)
        {
            var start = GameMessages.Start(this, _reporter.AskAims);
            foreach (var seat in Seats)
                seat.Send("G2", start);
            foreach (var side in Enum.GetValues<Side>())
            {
                _reporter.Join(side);
                // A tournament's next game also begins without a player who has lost the connection.
                if (Seat(side) is { IsPerson: true, Session: null })
                    Miss(side);
            }
            Game.Begin(_matches.Pace.Opening(isRematch: _host is not null || FirstId != Id, Game.OpeningThrows.Count));
        }
        Afterwards.Do(() =>
        {
            lock (_gate)
                Wait();
        });
    }

    /// <summary>Goes on with a stored game, before anybody is connected to it.</summary>
    public void Resume()
    {
        lock (_gate)
        {
            Game.Begin(TimeSpan.Zero);
            Wait();
        }
    }

    /// <summary>
    /// Stops the clocks, such as while the player uses another program, or lets them run on. In a game between two people they
    /// always run, so that nobody has to wait.
    /// </summary>
    public void PauseClocks(bool isPaused)
    {
        if (Seats.Count(seat => seat.IsPerson) > 1)
            return;
        lock (_gate)
        {
            Game.CheckTime();
            Game.IsUntimed = isPaused;
            TellBoth("G8", Id, (int)Game.Mover, isPaused ? ClocksStopped : ClocksRunOn);
            Wait();
        }
    }

    public void Stop()
    {
        lock (_gate)
        {
            Game.Happened -= Tell;
            _clock.Clear();
            _thought.Clear();
            _rematch?.Stop();
            KeepTurn();
        }
    }

    public void Play(Session session, MMessage request)
    {
        lock (_gate)
        {
            var side = SideOf(session.PlayerId);
            try
            {
                if (Seat(side).Session != session || !_play.Do(side, request))
                {
                    session.Send("G4", _play.Refusal(request));
                    return;
                }
            }
            catch (IOException)
            {
                Wait();
                throw;
            }
            Wait();
        }
    }

    public void Chat(long player, int text)
    {
        lock (_gate)
        {
            var side = SideOf(player);
            if (_chats[(int)side].Take())
                TellBoth("G7", Id, (int)side, text);
        }
    }

    /// <summary>Changes the position for a test.</summary>
    public void Rearrange(Board seenByWhite)
    {
        lock (_gate)
        {
            if (!Game.CanRearrange)
                throw new FormatException("A board can be set only during a turn.");
            if (seenByWhite.IsWon || seenByWhite.Turned().IsWon)
                throw new FormatException("A board needs checkers of both sides.");
            if (seenByWhite.Own.Left > Checkers.Most || seenByWhite.Their.Left > Checkers.Most)
                throw new FormatException($"A side has at most {Checkers.Most} checkers.");
            TellBoth("X1", BoardCounts.Of(seenByWhite, Side.White));
            Game.Rearrange(seenByWhite);
            Wait();
        }
    }

    /// <summary>Sets the next roll for a test.</summary>
    /// <param name="isThrown">Whether the player throws this roll at once, if it is their turn to roll.</param>
    public void Load(long player, Roll roll, bool isThrown)
    {
        lock (_gate)
        {
            Game.Load(roll);
            if (isThrown && Game.RollDice(SideOf(player)))
                Wait();
        }
    }

    /// <summary>
    /// Stores the game before the server stops, since the steps of a turn aren't stored one by one. If the disk fails, the turn
    /// will begin again with its dice.
    /// </summary>
    private void KeepTurn()
    {
        if (!IsOver)
            _matches.Keep(this);
    }

    /// <summary>
    /// The habits of the server's own opponent in this game. Against a player on the first level the opponent doesn't begin to
    /// double, since such players still learn how to move.
    /// </summary>
    private static Persona Facing(Seat opponent, string persona) =>
        Persona.Find(persona) with
        {
            OffersDoubles = opponent is not { IsPerson: true, Card.Level: 1 },
        };

    private Stakes StakesOf(Side side) =>
        _host is { MatchTo: > 0 and var points }
            ? Stakes.Match(Game.Rules, points - Seat(side).Wins, points - Seat(side.Other()).Wins)
            : Stakes.Coins(Game.Rules);

    private Side SideOf(long player) => Seat(Side.White).Card.Id == player ? Side.White : Side.Black;

    /// <summary>
    /// Sets the timers for whatever comes next: the end of a clock, an action of the server's own opponent, or another attempt
    /// to store the result.
    /// </summary>
    private void Wait()
    {
        if (_unsettled is { } result)
            _clock.Set(Retry, () => Go(() => End(result)));
        else if (Game.Due is { } due)
            _clock.Set(due, () => Go(Game.CheckTime));
        else
            _clock.Clear();
        if (_computers.Select(computer => computer.Next()).FirstOrDefault(next => next is not null) is { } next)
            _thought.Set(next.After, () => Go(next.Act));
        else
            _thought.Clear();

        void Go(Action act)
        {
            try
            {
                act();
            }
            finally
            {
                Wait();
            }
        }
    }

    private void Tell(GameEvent happened)
    {
        _play.Count(happened);
        if (happened is TurnStarted or DiceRolled or DoubleOffered or DoubleAnswered)
            _matches.Keep(this);
        switch (happened)
        {
            case TurnStarted turn:
                TellTurn(turn);
                break;
            case TurnTimeUsedUp:
                TellBoth("G8", Id, (int)happened.Side, TurnTimeOver);
                break;
            case GameEnded { Result: var result }:
                if (result.Ending == Ending.Resigned)
                    TellBoth("G6", Id, (int)result.Winner.Other());
                Seat(result.Winner).Wins++;
                End(result);
                break;
            default:
                foreach (var seat in Listeners)
                    seat.Send("G4", _play.Describe(happened, seat));
                break;
        }
        _reporter.Hear(happened);
    }

    /// <summary>Tells a player who has just been sent the game that its clocks stand still, if they do.</summary>
    private void TellIfUntimed(Seat seat)
    {
        if (Game.IsUntimed)
            seat.Send("G8", Id, (int)Game.Mover, ClocksStopped);
    }

    private void TellTurn(TurnStarted turn)
    {
        foreach (var seat in Listeners)
            seat.StartNumbers();
        var reserve = (int)Math.Ceiling(Game.ReserveLeft(turn.Side).TotalSeconds);
        TellBoth(
            "G3",
            Id,
            (int)turn.Side,
            GameMessages.Board(Game),
            reserve,
            GameMessages.Owner(Game.Cube),
            !turn.CanMove
        );
    }
}
