using System.Collections.Concurrent;
using System.Text.Json;

namespace Kestrune.LocalServer.Play;

/// <summary>All games that are played here: starts them, keeps them on disk, and pays them out.</summary>
internal sealed class Matches(
    Store store,
    Accounts accounts,
    Tables tables,
    IReadOnlyList<IGameFollower> followers,
    ServerOptions options
)
{
    private readonly ConcurrentDictionary<long, Match> _byPlayer = [];

    public TimeProvider Time => options.Time;

    public Pace Pace => options.Pace;

    public IReadOnlyList<IGameFollower> Followers => followers;

    public Action<string> Log => options.Log;

    /// <summary>The game that a player sits at, running or just over.</summary>
    public Match? Find(long player) => _byPlayer.GetValueOrDefault(player);

    public Match? FindRunning(long player) => Find(player) is { IsOver: false } match ? match : null;

    /// <summary>Seats two players; a first game of 0 means that they meet for the first time.</summary>
    public void Start(Table table, Seat one, Seat other, long firstGame = 0)
    {
        var id = store.Do(work => work.Count("games"));
        // Who plays white changes from game to game.
        Seat[] seats = id % 2 == 0 ? [one, other] : [other, one];
        var maxLoss = Math.Min(table.MaxLoss, Math.Min(one.Card.Coins, other.Card.Coins));
        var rules = Rules(table, maxLoss);
        var game = new Game(rules, Dice(id), Time);
        var saved = new SavedMatch
        {
            Id = id,
            FirstId = firstGame == 0 ? id : firstGame,
            Table = table.Id,
            MaxLoss = maxLoss,
            Seats = seats,
            Game = game.State,
        };
        Seat(new Match(this, saved, table, game)).Begin();
    }

    /// <summary>Goes on with the games that were running when the server stopped.</summary>
    public void Resume()
    {
        foreach (var saved in ReadKept())
        {
            if (tables.Find(saved.Table) is not { } table)
                continue;
            var game = new Game(Rules(table, saved.MaxLoss), Dice(saved.Id + saved.Game.Turns), Time, saved.Game);
            Seat(new Match(this, saved, table, game)).Resume();
        }
    }

    public void Stop()
    {
        foreach (var match in _byPlayer.Values)
            match.Stop();
    }

    /// <summary>A player's connection is gone. A running game waits for him as long as its clocks allow.</summary>
    public void Leave(Session session)
    {
        if (Find(session.PlayerId) is not { } match)
            return;
        match.Leave(session);
        if (match.IsOver)
            _byPlayer.TryRemove(KeyValuePair.Create(session.PlayerId, match));
    }

    public void Keep(Match match) =>
        store.Do(work =>
        {
            work.Write(
                SavedMatch.Kind,
                match.Id,
                new SavedMatch
                {
                    Id = match.Id,
                    FirstId = match.FirstId,
                    Table = match.Table.Id,
                    MaxLoss = match.Game.Rules.MaxLoss,
                    Seats = [.. match.Seats],
                    Game = match.Game.State,
                }
            );
            return true;
        });

    public (Settled Winner, Settled Loser) Settle(Match match, GameResult result)
    {
        var settled = Settlement.Pay(store, match, result, Time.GetUtcNow());
        foreach (var seat in match.Seats.Where(seat => seat.Session is null))
            _byPlayer.TryRemove(KeyValuePair.Create(seat.Card.Id, match));
        return settled;
    }

    public long Coins(Seat seat) => Card(seat).Coins;

    /// <summary>A player as he is now.</summary>
    public PlayerCard Card(Seat seat) => seat.IsPerson ? PlayerCard.Of(accounts.Get(seat.Card.Id)) : seat.Card;

    private List<SavedMatch> ReadKept()
    {
        try
        {
            return store.Do(work => work.ReadAll<SavedMatch>(SavedMatch.Kind));
        }
        catch (JsonException error)
        {
            // An old game is no reason to let nobody play.
            Log($"The games of an earlier server can't be read: {error.Message}");
            return [];
        }
    }

    private Match Seat(Match match)
    {
        foreach (var seat in match.Seats.Where(seat => seat.IsPerson))
            _byPlayer[seat.Card.Id] = match;
        return match;
    }

    private Dice Dice(long game) =>
        options.Seed is { } seed ? Play.Dice.Seeded(seed + (int)game * 7919) : Play.Dice.Fair;

    private GameRules Rules(Table table, long maxLoss) =>
        new()
        {
            Variant = table.Variant switch
            {
                "W" => Variant.Wild,
                "L" => Variant.Wilder,
                "X" => Variant.LuckySeven,
                _ => Variant.Plain,
            },
            Bet = table.Bet,
            MaxLoss = maxLoss,
            MaxCube = table.MaxDouble,
            TurnTime = TimeSpan.FromSeconds(table.TurnTime + Pace.Grace),
            ReserveTime = TimeSpan.FromSeconds(table.GlobalTime),
            AnswerTime = TimeSpan.FromSeconds(Pace.Answer + Pace.Grace),
        };
}
