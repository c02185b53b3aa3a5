using System.Collections.Concurrent;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>All games on this server: starts, stores and finds them.</summary>
internal sealed class Matches(
    Store store,
    Accounts accounts,
    Tables tables,
    IReadOnlyList<IGameFollower> followers,
    ServerOptions options
)
{
    private readonly ConcurrentDictionary<long, Match> _byPlayer = [];
    private volatile bool _isPaused;

    /// <summary>Returns the id of the tournament in which a player is, or 0.</summary>
    public Func<long, long> FindTournament { get; set; } = _ => 0;

    public Store Store => store;

    public TimeProvider Time => options.Time;

    public Pace Pace => options.Pace;

    public IReadOnlyList<IGameFollower> Followers => followers;

    public Action<string> Log => options.Log;

    /// <summary>The player's running game, or the last one, as long as the server still knows it; otherwise null.</summary>
    public Match? Find(long player) => _byPlayer.GetValueOrDefault(player);

    public Match? FindRunning(long player) => Find(player) is { IsOver: false } match ? match : null;

    /// <summary>Seats two players and begins their game.</summary>
    /// <param name="isFirstWhite">
    /// Whether the first of the two players is white in any case; otherwise the game's id decides.
    /// </param>
    /// <param name="areFriends">Whether one of the players has invited the other.</param>
    /// <param name="isForFun">Whether the players were told that they play without coins.</param>
    public void Start(
        Table table,
        Seat one,
        Seat other,
        long firstGame = 0,
        bool isFirstWhite = false,
        bool areFriends = false,
        bool isForFun = false
    ) => Start(table, one, other, firstGame, host: null, isFirstWhite, areFriends, isForFun);

    /// <summary>Begins a game that belongs to a host, such as a tournament. The game itself costs the players no coins.</summary>
    public Match Start(IGameHost host, Seat one, Seat other) =>
        Start(host.Table, one, other, firstGame: 0, host, KeepsColours(host), areFriends: false, isForFun: false);

    /// <summary>Whether the players keep their colours from game to game, as in lessons and matches.</summary>
    private static bool KeepsColours(IGameHost host) => host.Lesson is not null || host.MatchTo > 0;

    private Match Start(
        Table table,
        Seat one,
        Seat other,
        long firstGame,
        IGameHost? host,
        bool isFirstWhite,
        bool areFriends,
        bool isForFun
    )
    {
        var gate = host?.Gate ?? new();
        // Everybody who hears of the game waits for its lock until it has begun.
        lock (gate)
            return store.Do(work =>
            {
                // For a friend's game or a rematch players must have the coins anyway, so a voucher would be spent for nothing.
                var takesVouchers = host is null && !areFriends && firstGame == 0;
                foreach (var seat in new[] { one, other })
                {
                    seat.Card = seat.Card.With(TournamentRecord.Read(work, seat.Card.Id));
                    if (takesVouchers && seat.IsPerson && Vouchers.Redeem(work, seat.Card.Id, table.Bet))
                        seat.Voucher = table.Bet;
                }
                var id = work.Count("games");
                var maxLoss = host is null ? SetAside(work, id, table, isForFun, one, other) : table.MaxLoss;
                // If the colours didn't depend on the game's id, people would always be white against the server's own opponents.
                Seat[] seats = id % 2 == 0 || isFirstWhite ? [one, other] : [other, one];
                var game = new Game(Rules(table, maxLoss), host?.Lesson?.DiceFrom(1, DiceOf(id)) ?? DiceOf(id), Time);
                var saved = new SavedMatch
                {
                    Id = id,
                    FirstId = firstGame == 0 ? id : firstGame,
                    Table = table.Id,
                    Host = host?.Id ?? 0,
                    AreFriends = areFriends,
                    MaxLoss = maxLoss,
                    Boost = table.ExperienceAt(Time.GetUtcNow()),
                    HaveMetTooOften =
                        host is null
                        && one.IsPerson
                        && other.IsPerson
                        && !Encounters.Note(work, one.Card.Id, other.Card.Id),
                    Seats = seats,
                    Game = game.State,
                };
                work.Write(SavedMatch.Kind, id, saved);
                var match = new Match(this, saved, table, game, gate, host);
                Afterwards.Do(() => Seat(match));
                match.Begin();
                Afterwards.Do(() =>
                {
                    if (_isPaused)
                        match.PauseClocks(true);
                });
                return match;
            });
    }

    /// <summary>Reserves what the players may lose to each other, so that they can't spend it during the game.</summary>
    /// <returns>The most coins that each player can lose.</returns>
    private static long SetAside(Transaction work, long game, Table table, bool isForFun, params Seat[] seats)
    {
        var people = seats.Where(seat => seat.IsPerson).ToList();
        // The players' coins may have changed since they sat down.
        foreach (var seat in people)
            seat.Card = seat.Card with { Coins = Accounts.Read(work, seat.Card.Id).Coins };
        var maxLoss = isForFun ? 0 : Math.Min(table.MaxLoss, seats.Min(seat => seat.Card.Coins));
        if (people.Count > 1)
            maxLoss = Math.Min(
                maxLoss,
                Spoils.LeftAt(table, work, seats[0].Card.Id, seats[1].Card.Id, work.Time.GetUtcNow())
            );
        foreach (var seat in people)
            Accounts.Change(work, seat.Card.Id, player => player.Begin(game, table, maxLoss));
        return maxLoss;
    }

    /// <summary>Goes on with the games that were running when the server stopped.</summary>
    /// <param name="findHost">Returns the host with an id, such as a tournament; null if it is gone.</param>
    public void Resume(Func<long, IGameHost?> findHost)
    {
        foreach (var saved in store.Do(work => work.ReadAll<SavedMatch>(SavedMatch.Kind)))
            try
            {
                Resume(saved, saved.Host == 0 ? null : findHost(saved.Host));
            }
            catch (Exception error) when (error is not IOException)
            {
                // One old game that can't go on mustn't keep the server from starting.
                store.Do(work => work.SetAside(SavedMatch.Kind, saved.Id, error.Message));
            }
    }

    private void Resume(SavedMatch saved, IGameHost? host)
    {
        var table =
            (saved.Host == 0 ? tables.Find(saved.Table) : host?.Table)
            ?? throw new InvalidOperationException("Its table is gone.");
        var dice = DiceOf(saved.Id + saved.Game.Turns);
        dice = host?.Lesson?.DiceFrom(saved.Game.NextThrow, dice) ?? dice;
        var match = new Match(
            this,
            saved,
            table,
            new Game(Rules(table, saved.MaxLoss), dice, Time, saved.Game),
            host?.Gate ?? new(),
            host
        );
        host?.TakeUp(match);
        Seat(match).Resume();
    }

    /// <summary>
    /// Stops the clocks of all games against the server's own opponents, also of new ones, or lets them run on.
    /// </summary>
    public void PauseClocks(bool isPaused)
    {
        _isPaused = isPaused;
        foreach (var match in _byPlayer.Values)
            match.PauseClocks(isPaused);
    }

    public void Stop()
    {
        foreach (var match in _byPlayer.Values)
            match.Stop();
    }

    /// <summary>
    /// Tells a player's game that the player is no longer online. A running game waits for them as long as its clocks allow.
    /// </summary>
    public void Leave(Session session)
    {
        if (Find(session.PlayerId) is not { } match)
            return;
        match.Leave(session);
        if (match.IsSettled)
            _byPlayer.TryRemove(KeyValuePair.Create(session.PlayerId, match));
    }

    /// <summary>Stores a running game. If the disk fails, the game goes on without being stored.</summary>
    public void Keep(Match match)
    {
        var saved = match.State;
        try
        {
            store.Do(work => work.Write(SavedMatch.Kind, match.Id, saved));
        }
        catch (IOException error)
        {
            Log($"Game {match.Id} wouldn't outlive the server: {error.Message}");
        }
    }

    /// <summary>Pays out a game, together with all else that it brings the players, in one transaction.</summary>
    /// <param name="tell">Called within the transaction with the new coins and experience of the winner and of the loser.</param>
    public void Settle(Match match, GameResult result, Action<Settled, Settled> tell)
    {
        store.Do(work =>
        {
            var (winner, loser) = Settlement.Pay(work, match, result, Time.GetUtcNow());
            tell(winner, loser);
        });
        foreach (var seat in match.Seats.Where(seat => seat.Session is null))
            _byPlayer.TryRemove(KeyValuePair.Create(seat.Card.Id, match));
    }

    /// <summary>
    /// Keeps the messages with a game's result until the client has confirmed it, since the connection may be lost, or the program
    /// closed, before the player sees it.
    /// </summary>
    public void KeepResult(Seat seat, Seat opponent, long game, IEnumerable<MMessage> messages) =>
        store.Do(work =>
        {
            KeptResult.Write(work, seat.Card.Id, opponent.Card.Id, game, messages);
            if (seat.Session is { } session)
                Afterwards.Do(() => session.LastResult = game);
        });

    /// <summary>
    /// Sends a player the result of their last game. Nothing is sent if that was another game, or if the client has the result.
    /// </summary>
    public void SendResult(Session session, long game)
    {
        if (session.LastResult == game)
            return;
        session.LastResult = game;
        foreach (var message in store.Do(work => KeptResult.Read(work, session.PlayerId, game)))
            session.Send(message);
    }

    /// <inheritdoc cref="KeptResult.FindGame"/>
    public long FindUnseen(long player) => store.Do(work => KeptResult.FindGame(work, player));

    /// <summary>Notes that a player sees a result. If the disk fails, the next login leads to it once more.</summary>
    public void ConfirmResult(long player, long game)
    {
        try
        {
            store.Do(work => KeptResult.Confirm(work, player, game));
        }
        catch (IOException error)
        {
            Log($"The result of game {game} may be told twice: {error.Message}");
        }
        if (Find(player) is { } match && match.Id == game)
            match.OnResultSeen(player);
    }

    /// <summary>Makes the server forget that the two players are in this game.</summary>
    public void Remove(Match match)
    {
        foreach (var seat in match.Seats)
            _byPlayer.TryRemove(KeyValuePair.Create(seat.Card.Id, match));
    }

    public long Coins(Seat seat) => seat.IsPerson ? Coins(seat.Card.Id) : seat.Card.Coins;

    public long Coins(long player) => accounts.Get(player).Coins;

    /// <summary>The score of the games that a player and a friend have played by invitation.</summary>
    public Duels Score(Seat player, Seat friend) =>
        store.Do(work => Friends.Score(work, player.Card.Id, friend.Card.Id));

    /// <summary>Whether two players can still win this many coins from each other today.</summary>
    public bool MayPlayFor(long coins, long one, long other) =>
        store.Do(work => Spoils.Left(work, one, other, Time.GetUtcNow()) >= coins);

    /// <summary>Whether a player can pay the stake of a table with a voucher.</summary>
    public bool HasVoucher(long player, Table table) => store.Do(work => Vouchers.Count(work, player, table.Bet) > 0);

    /// <summary>Whether two players have had so many games today that the next one only brings its stake.</summary>
    public bool HaveMetTooOften(long one, long other) => store.Do(work => Encounters.WereEnough(work, one, other));

    public bool HasDice(long player, int id) => store.Do(work => Skins.HasDice(work, player, id));

    /// <summary>What others see of a player now.</summary>
    public PlayerCard Card(Seat seat) =>
        seat.IsPerson ? Card(seat.Card.Id) : store.Do(work => Opponents.Renew(work, seat.Card));

    /// <summary>What others see of a person now.</summary>
    public PlayerCard Card(long person) => PlayerCard.Of(accounts.Get(person));

    /// <summary>Seats one of the server's own opponents against a player.</summary>
    /// <param name="persona">The opponent to be seated; null for one who suits the table.</param>
    public Seat FindOpponent(PlayerCard player, Table table, Persona? persona = null) =>
        store.Do(work =>
            persona is null
                ? Opponents.Meet(work, player, table, Time.GetUtcNow(), Chance)
                : Opponents.SitDown(work, persona, table, Time.GetUtcNow())
        );

    private Match Seat(Match match)
    {
        foreach (var seat in match.Seats.Where(seat => seat.IsPerson))
            _byPlayer[seat.Card.Id] = match;
        return match;
    }

    /// <summary>The random numbers behind the mistakes and thinking times of the server's own opponents in a game.</summary>
    public Random Mood(long game) => options.Seed is { } seed ? new(seed + (int)game) : new();

    /// <summary>The random numbers that choose a player's opponents; always the same ones if the server has a seed.</summary>
    private Random Chance => options.Seed is { } seed ? new(seed) : Random.Shared;

    private Dice DiceOf(long game) => options.Seed is { } seed ? Dice.Seeded(seed + (int)game * 7919) : Dice.Fair;

    private GameRules Rules(Table table, long maxLoss) =>
        GameRules.Of(table) with
        {
            MaxLoss = maxLoss,
            TurnTime = TimeSpan.FromSeconds(table.TurnTime + Pace.Grace),
            ReserveTime = TimeSpan.FromSeconds(table.GlobalTime),
            AnswerTime = TimeSpan.FromSeconds(Pace.Answer + Pace.Grace),
        };
}
