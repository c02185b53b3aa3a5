using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// A player who comes every day, plays at a suitable table and takes everything that the server gives. The server's own
/// desks answer, without a network; only the games are recorded ones.
/// </summary>
internal sealed class Visitor : IDisposable
{
    public const string Games = "games";
    public const string Purchases = "purchases";

    private const int StakesInPurse = 20;

    private static readonly TimeSpan GameTime = TimeSpan.FromMinutes(6);

    private readonly FakeTimeProvider _time = new(DateTimeOffset.Parse("2026-03-02T09:00:00Z"));
    private readonly Store _store;
    private readonly Tables _tables = Tables.Load();
    private readonly List<MMessage> _heard = [];
    private readonly List<string> _faults = [];
    private readonly Session _session;
    private readonly Accounts _accounts;
    private readonly CommandTable _commands;
    private readonly ApiTable _api;
    private readonly Login _login;
    private readonly MessagePlan _messages;
    private readonly Payments _payments;
    private readonly IGameFollower[] _followers;
    private readonly Capability[] _desks;
    private readonly Random _random;
    private int _games;

    public Visitor(int seed, int level = 1)
    {
        _random = new(seed);
        _store = Store.InMemory(_time);
        _session = new(_heard.Add);
        var sessions = new Sessions();
        _accounts = new(_store, _time, Levels.Start(level), level > 1 ? StakesInPurse * Levels.Stake(level) : 0);
        _commands = new(_faults.Add);
        _api = new(sessions, _faults.Add, _time);
        var host = new FeatureHost(_store, sessions, _time) { Luck = seed, Log = _faults.Add };
        var features = FeatureDesks.Open(host);
        _followers = [host.Boosters, .. features];
        var bonuses = BonusPlan.Load() with { Chance = new(seed) };
        _desks = [host.Boosters, .. features, new BonusDesk(_store, sessions, bonuses, new(_store, bonuses), _time)];
        _login = new(_store, _accounts, _tables, sessions, _time, _desks, _faults.Add);
        foreach (var desk in _desks.Append(_login))
            _commands.Add(desk);
        _messages = MessagePlan.Load() with
        {
            Others = [.. features.SelectMany(feature => feature.Packages)],
            Chance = new(seed),
        };
        new MessageDesk(_store, _messages, new(_store), _time, []).Register(_api);
        _payments = new(_store, _messages, _time);
        foreach (var feature in features)
            feature.Register(_api);
        LogIn();
    }

    public Account Account => _accounts.Get(_session.PlayerId);

    public DateTimeOffset Time => _time.GetUtcNow();

    /// <summary>The table that the lobby recommends to the player.</summary>
    public Table Table => _tables.Suiting(Account.Level, Account.Coins);

    /// <summary>
    /// The message that leads to the room with rules of its own in which the player plays once it is open; empty for a player who
    /// stays in the cities.
    /// </summary>
    public string Room { get; init; } = "";

    /// <summary>How many games the player can play in the time of a full one.</summary>
    public int GamesAtATime => RoomTable?.GamesInFullOne ?? 1;

    /// <summary>The failures that the server has reported.</summary>
    public IReadOnlyList<string> Faults => _faults;

    /// <summary>The coins that each source has brought the player today; negative if it has cost some.</summary>
    public Dictionary<string, long> Sources { get; } = [];

    /// <summary>The gems and the picker's hammers that each source has brought the player since the first day.</summary>
    public Dictionary<string, (long Gems, long Hammers)> Things { get; } = [];

    /// <summary>The codes of messages by which the player has got something out of a feature.</summary>
    public HashSet<string> Claimed { get; } = [];

    /// <summary>The sum of all coins that were won or lost in the player's games.</summary>
    public long Moved { get; private set; }

    /// <summary>How far the player has come in the present plan of each feature, as the server has stored it.</summary>
    public Dictionary<string, JsonObject> Progress =>
        _store.Do(work =>
            _desks
                .OfType<FeatureDesk>()
                .Select(feature => (feature.Name, Kept: work.Read<JsonObject>(feature.Name, _session.PlayerId)))
                .Where(feature => feature.Kept?["progress"] != null)
                .ToDictionary(feature => feature.Name, feature => feature.Kept!["progress"]!.AsObject())
        );

    public void Dispose()
    {
        foreach (var desk in _desks)
            desk.Stop();
        _store.Dispose();
    }

    public void Wait(TimeSpan time) => _time.Advance(time);

    /// <summary>Sets the player's clock, on or back.</summary>
    public void SetClock(DateTimeOffset time) => _time.AdjustTime(time);

    /// <summary>Waits until the next morning, and forgets the coins that this day has brought.</summary>
    public void Sleep()
    {
        Wait(_time.GetUtcNow().Date.AddDays(1).AddHours(8) - _time.GetUtcNow().DateTime);
        Sources.Clear();
    }

    /// <summary>Logs the player in and leaves the session at once, so that the server doesn't send what goes on in games.</summary>
    public void LogIn() =>
        Count(
            "new purse",
            () =>
            {
                Ask("L1", "visitor", 2, 1000000);
                _login.Leave(_session);
            }
        );

    /// <summary>Collects the hourly bonus and the prizes of the race.</summary>
    public void Look()
    {
        Count("hourly bonus", () => Ask("B3", 2));
        Count("race", () => ClaimAll(Claims.Race));
    }

    /// <summary>Opens all features, uses up what games have brought there, and takes everything that waits for the player.</summary>
    public void Collect()
    {
        Count("messages", CollectGifts);
        Count("quests", CollectStages);
        Count("missions", CollectChallenges);
        foreach (var feature in Claims.All.Keys)
            Collect(feature);
    }

    /// <summary>Uses up what games have brought one feature, and takes everything that waits there.</summary>
    public void Collect(string feature) => Count(feature, () => ClaimAll(Claims.All[feature]));

    /// <summary>The player's level and coins, and what the day has brought.</summary>
    public override string ToString()
    {
        var sources = Sources.Where(source => source.Value != 0).OrderByDescending(source => source.Value);
        return $"level {Account.Level}, {Account.Coins:N0} coins are {Account.Coins / Table.Bet} stakes of {Table.Bet:N0}; "
            + $"games moved {Moved:N0} so far; today "
            + string.Join(", ", sources.Select(source => $"{source.Key} {source.Value:N0}"));
    }

    /// <summary>Plays the dearest tournament that the player can well afford, if there is one.</summary>
    public void EnterTournament(Func<bool> wins)
    {
        var tournament = Tournament.All.LastOrDefault(tournament =>
            tournament.Level <= Account.Level && tournament.Rounds[0].BuyIn * StakesInPurse <= Account.Coins
        );
        if (tournament is null)
            return;
        foreach (var round in tournament.Rounds)
        {
            var sets = Enumerable.Range(0, round.Sets).TakeWhile(_ => wins()).Count();
            var prize =
                sets == round.Sets ? round.Winner
                : sets == round.Sets - 1 ? round.Second
                : 0;
            _accounts.Change(_session.PlayerId, account => account.Coins += prize - round.BuyIn);
            Add("tournaments", prize - round.BuyIn);
            if (sets < round.Sets)
                return;
        }
    }

    /// <summary>Turns both slot machines this many times, for the stakes that they propose.</summary>
    public void TurnReels(int times) =>
        Count(
            "slot machines",
            () =>
            {
                foreach (var machine in new[] { "ThreeReels", "FiveReels" })
                {
                    var state = _api.Answer($"init{machine}Slot", [], _session);
                    if (state["bLt"] is not { } bets)
                        return;
                    var bet = (int)bets[(int)state["iTIx"]!]!;
                    for (var turn = 0; turn < times; turn++)
                        _api.Answer($"spin{machine}Slot", new() { ["tBt"] = bet }, _session);
                }
            }
        );

    /// <summary>How many stakes of the player's table a package pays.</summary>
    public long WorthOf(string package) => _messages.FindPackage(package)!.For(Account).Goods[Good.Coins] / Table.Bet;

    /// <summary>Buys a package as the store shows it to the player.</summary>
    public void Buy(string package) =>
        Count(
            Purchases,
            () =>
            {
                var shown = _messages.FindPackage(package)!.For(Account);
                var payment = _payments.Begin(_session.PlayerId, shown)!;
                _payments.End(payment.Token, PaymentState.Paid);
                _payments.Deliver(_session.PlayerId, payment.Token);
            }
        );

    /// <summary>Plays a game, at the dearest table for which the player has a voucher, if there is one.</summary>
    public void Play(bool wins)
    {
        var free = _tables.Rooms.SelectMany(room => room.Tables).Reverse().FirstOrDefault(Redeem);
        var table = free ?? RoomTable ?? Table;
        var recorded = RecordedGame.At(table, _random);
        SitDown(table);
        Count(
            "playing",
            () =>
            {
                foreach (var news in recorded.News(_session.PlayerId, _games, table, recorded.SideOf(wins)))
                    Follow(news);
            }
        );
        Wait(GameTime / table.GamesInFullOne);
        Follow(Settle(table, recorded.Result with { Ending = Ending.PlayedOut }, wins, isFree: free != null));
    }

    /// <summary>Gives a game up after a few turns, at the cheapest table of all or at the cheapest that counts for features.</summary>
    public void GiveUp(bool atCheapest)
    {
        const int turns = 5;
        var least = atCheapest ? 0 : Feed.Of(Account).Least;
        var table = _tables.Rooms.SelectMany(room => room.Tables).First(table => table.Bet >= least);
        var recorded = RecordedGame.At(table, _random);
        SitDown(table);
        var left = turns;
        foreach (var news in recorded.News(_session.PlayerId, _games, table, recorded.SideOf(wins: false)))
        {
            Follow(news);
            if (news is TurnPlayed && --left == 0)
                break;
        }
        Wait(TimeSpan.FromMinutes(2));
        var result = recorded.Result with { Cube = 1, Win = Win.Regular, Ending = Ending.Resigned };
        Follow(Settle(table, result, wins: false) with { Turns = 2 * turns });
    }

    /// <summary>
    /// The dearest table that the player is shown in the <see cref="Room"/> and can well afford; null while the room isn't open.
    /// </summary>
    private Table? RoomTable =>
        _messages
            .Messages.Where(message => message.Id == Room && message.Level <= Account.Level)
            .SelectMany(room => room.For(Account).Tables!)
            .Select(_tables.Find)
            .OrderBy(table => table!.Bet <= Table.Bet)
            .LastOrDefault();

    private bool Redeem(Table table)
    {
        if (!_store.Do(work => Vouchers.Redeem(work, _session.PlayerId, table.Bet)))
            return false;
        Add("vouchers", table.Bet);
        return true;
    }

    /// <summary>Begins a game from the lobby, so that all features of the player's level count in it.</summary>
    private void SitDown(Table table) =>
        _accounts.Change(
            _session.PlayerId,
            account =>
            {
                account.LevelInLobby = null;
                account.Begin(++_games, table, Math.Min(table.MaxLoss, account.Coins));
            }
        );

    private void Follow(GameNews news)
    {
        foreach (var follower in _followers)
            switch (news)
            {
                case GameJoined joined:
                    follower.OnStart(joined).Count();
                    break;
                case GameFinished finished:
                    follower.OnResult(finished).Count();
                    break;
            }
        foreach (var follower in _followers)
            follower.OnGame(news);
    }

    private GameFinished Settle(Table table, GameResult result, bool wins, bool isFree = false)
    {
        var rules = new GameRules
        {
            Bet = table.Bet,
            CoinsForPoint = table.CoinsForPoint,
            MaxLoss = Math.Min(table.MaxLoss, Account.Coins),
        };
        var coins = rules.Coins(result);
        var won = wins ? coins : -coins;
        var earned = Earnings.Of(table, result, wins) with { Boost = table.ExperienceAt(Time) };
        var bonus = 0;
        _accounts.Change(
            _session.PlayerId,
            account =>
            {
                bonus = account.Learn(result.Ending == Ending.Resigned ? 0 : earned.Total);
                account.Coins += won;
                account.Games.Played++;
                account.Games.HighestBet = Math.Max(account.Games.HighestBet, isFree ? 0 : table.Bet);
            }
        );
        Moved += coins;
        Add(Games, won);
        Add("levels", bonus);
        return new(_session.PlayerId, _games, table, wins, won, result);
    }

    private void CollectGifts()
    {
        var isFull = Ask("K1") is { Count: > 1 } piggy && piggy.GetLong(4) == piggy.GetLong(7);
        var offers = _messages.Messages.SelectMany(message => message.At(_time.GetUtcNow()).Offers);
        foreach (var gift in offers.Concat(_messages.Others).Where(gift => gift is { Price: 0, Cost: null }))
            if (isFull || !gift.Id.Contains("piggy"))
                _api.Answer("claimDynamicBonus", new() { ["aVe"] = new JsonObject { ["vae"] = gift.Id } }, _session);
    }

    private void CollectStages()
    {
        if (Ask("D1") is not [CompositeParam and [CompositeParam quest, ..], ..])
            return;
        var id = quest.GetInt(0);
        for (var stage = 1; stage <= 6; stage++)
            Ask("B4", 1, QuillmarMessages.Group(id, id * 100 + stage));
    }

    private void CollectChallenges()
    {
        foreach (var mission in Ask("M1")!.OfType<CompositeParam>().SelectMany(all => all).OfType<CompositeParam>())
        {
            for (var challenge = 1; challenge <= 4; challenge++)
                Ask("B4", 9, QuillmarMessages.Group(mission.GetInt(0), challenge));
            Ask("B4", 8, QuillmarMessages.Group(mission.GetInt(0)));
        }
    }

    private void ClaimAll(Claim[] claims)
    {
        foreach (var claim in claims.Where(claim => claim.IsOnce))
            Has(claim);
        while (claims.Count(claim => !claim.IsOnce && Has(claim)) > 0) { }
    }

    private bool Has(Claim claim)
    {
        var isPaid = Ask(claim.Code, claim.Values)?.GetInt(0) == 0;
        if (isPaid)
            Claimed.Add(claim.Code);
        return isPaid;
    }

    private MMessage? Ask(string code, params object[] values)
    {
        _heard.Clear();
        _commands.Execute(_session, QuillmarMessages.Create(code, values));
        return _heard.Find(message => message.Code == code);
    }

    private void Count(string source, Action act)
    {
        var before = _session.IsLoggedIn ? Own() : default;
        act();
        var after = Own();
        Add(source, after.Coins - before.Coins);
        var things = Things.GetValueOrDefault(source);
        Things[source] = (
            things.Gems + Math.Max(0, after.Gems - before.Gems),
            things.Hammers + Math.Max(0, after.Hammers - before.Hammers)
        );
    }

    private (long Coins, long Gems, long Hammers) Own() =>
        _store.Do(work =>
        {
            var goods = new Belongings(work, _session.PlayerId);
            return (goods.Count(Good.Coins), goods.Count(Good.Gems), goods.Count(PickerDesk.Hammer));
        });

    private void Add(string source, long coins) => Sources[source] = Sources.GetValueOrDefault(source) + coins;
}
