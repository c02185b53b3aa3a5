using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// One game at a table: takes the messages of both players, tells both what happens, and minds the clocks. Everything
/// here happens under one lock.
/// </summary>
internal sealed partial class Match
{
    private const int TurnTimeOver = 2;

    // More talk than this isn't passed on.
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
        // What is done in a lesson counts for nothing else.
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

    /// <summary>The first game that these two played in a row.</summary>
    public long FirstId => _saved.FirstId;
    public Table Table { get; }
    public Game Game { get; }

    /// <summary>One has invited the other, and the game counts between the two.</summary>
    public bool AreFriends => _saved.AreFriends;

    /// <summary>These two have played too often today for the game to bring more than its stake.</summary>
    public bool HaveMetTooOften => _saved.HaveMetTooOften;

    /// <summary>The winner was left at once, and not for the first time today. Known when the game is paid.</summary>
    public bool IsLeftAgain { get; set; }

    /// <summary>The game brings nothing else, also when two programs play it that are done in a second.</summary>
    public bool IsForStakeAlone => HaveMetTooOften || Seats.All(seat => seat.IsPerson) && IsTooQuick;

    private bool IsTooQuick =>
        _matches.Time.GetElapsedTime(_begun).TotalSeconds < (Game.Turns - _turnsBefore) * _matches.Pace.ShortestTurn;

    /// <summary>The seconds that the players are told they have to answer a double.</summary>
    public int AnswerTime => (int)_matches.Pace.Answer;

    public bool IsOver => Game.Phase == Phase.Over;

    /// <summary>The loser doesn't play on, whatever the game was a part of.</summary>
    public bool IsForfeited { get; private set; }

    /// <summary>One of them didn't want another game with the other.</summary>
    public bool IsRematchRefused => _rematch?.IsRefused == true;

    /// <summary>What the side that is ahead still has to go.</summary>
    public int PipsLeft => Game.Seen(Side.White) is var board ? Math.Min(board.Own.Pips, board.Their.Pips) : 0;

    public Seat Seat(Side side) => Seats[(int)side];

    public IReadOnlyList<Seat> Seats => _saved.Seats;

    /// <summary>The game as it can be kept.</summary>
    public SavedMatch State => _saved with { Game = Game.State };

    public Lesson? Lesson => _host?.Lesson;

    /// <summary>What a player has now; he may have shopped since he sat down.</summary>
    public long Coins(Side side) => _matches.Coins(Seat(side));

    /// <summary>How a player has fared against this friend; nothing among strangers.</summary>
    public Duels Duels(Side side) => AreFriends ? _matches.Score(Seat(side), Seat(side.Other())) : new();

    /// <summary>Whether the player owns these dice.</summary>
    public bool HasDice(Side side, int id) => _matches.HasDice(Seat(side).Card.Id, id);

    /// <summary>A part of the work that writes the game down.</summary>
    public void Begin()
    {
        lock (_gate)
        {
            var start = GameMessages.Start(this, _reporter.AskAims);
            foreach (var seat in Seats)
                seat.Send("G2", start);
            foreach (var side in Enum.GetValues<Side>())
                _reporter.Join(side);
            Game.Begin(_matches.Pace.Opening(isRematch: _host is not null || FirstId != Id, Game.OpeningThrows.Count));
        }
        Afterwards.Do(() =>
        {
            lock (_gate)
                Wait();
        });
    }

    /// <summary>Goes on with a game that was kept; nobody follows it yet.</summary>
    public void Resume()
    {
        lock (_gate)
        {
            Game.Begin(TimeSpan.Zero);
            Wait();
        }
    }

    /// <summary>
    /// The clocks stand still while the program of the only person here is out of sight, as they do when it is closed.
    /// Whoever plays against somebody else can't make him wait.
    /// </summary>
    public void Rest(bool value)
    {
        if (Seats.Count(seat => seat.IsPerson) > 1)
            return;
        lock (_gate)
        {
            Game.CheckTime();
            Game.IsUntimed = value;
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

    /// <summary>Another position, for tests.</summary>
    public void Rearrange(Board seenByWhite)
    {
        lock (_gate)
        {
            if (!Game.CanRearrange)
                throw new FormatException("A board can be set only during a turn.");
            TellBoth("X1", BoardCounts.Of(seenByWhite, Side.White));
            Game.Rearrange(seenByWhite);
            Wait();
        }
    }

    /// <summary>Decides the next throw, for tests; one who is to throw may have it at once.</summary>
    public void Load(long player, Roll roll, bool isThrown)
    {
        lock (_gate)
        {
            Game.Load(roll);
            if (isThrown && Game.RollDice(SideOf(player)))
                Wait();
        }
    }

    /// <summary>What the turn under way has seen since its dice fell. On a full disk the game goes on from there.</summary>
    private void KeepTurn()
    {
        if (!IsOver)
            _matches.Keep(this);
    }

    /// <summary>Whoever is still at his first level learns to move first, and about the cube later.</summary>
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

    /// <summary>Whatever the game waits for next: a clock, or the server's own opponent.</summary>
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
