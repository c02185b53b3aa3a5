using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;
using CommandTable = Kestrune.LocalServer.CommandTable;

namespace Kestrune.Gallery;

/// <summary>The server's desk of one feature with a single player before it: no network, and nothing kept.</summary>
public sealed class DeskStand<T>
    where T : FeatureDesk
{
    private const double HighLevel = 1e7;

    /// <summary>For who has played for so much, the cheapest table still counts, though for little.</summary>
    private const int HighestBet = 200;

    private readonly CommandTable _commands = new(failure => throw new InvalidOperationException(failure));
    private readonly ApiTable _api;
    private readonly Session _session;
    private readonly Boosters _boosters;
    private readonly Store _store;

    /// <param name="open">Makes the desk.</param>
    /// <param name="time">The player's clock.</param>
    /// <param name="hear">Gets what the desk says.</param>
    /// <param name="experience">What the player begins with; without a word enough for every feature.</param>
    public DeskStand(Func<FeatureHost, T> open, TimeProvider time, Action<MMessage> hear, double experience = HighLevel)
    {
        var (store, sessions) = (Store.InMemory(time), new Sessions());
        var host = new FeatureHost(store, sessions, time);
        _store = store;
        _boosters = host.Boosters;
        Desk = open(host);
        Desk.Register(_commands);
        _api = new ApiTable(sessions, _ => { }, time);
        Desk.Register(_api);
        Cheats.Register([Desk], _commands, _api);
        var accounts = new Accounts(store, time, experience);
        Player = accounts.SignIn("a player", 0).Id;
        accounts.Change(Player, account => account.Games.HighestBet = HighestBet);
        _session = new Session(hear);
        sessions.Enter(_session, Player);
    }

    public T Desk { get; }

    public long Player { get; }

    public Account Account => _store.Do(work => Accounts.Read(work, Player));

    public long Coins => Account.Coins;

    /// <summary>How much of something the player owns.</summary>
    public long Count(string key) => _store.Do(work => new Belongings(work, Player).Count(key));

    /// <summary>What these goods are in coins for the player.</summary>
    public long CoinsIn(params IEnumerable<Good> goods) =>
        goods
            .Select(good => good.For(Account.PrizeMeasure))
            .Where(good => good.Code == Good.Coins)
            .Sum(good => good.Quantity);

    /// <summary>What tables give the player.</summary>
    public Feed Feed => Feed.Of(Account);

    /// <summary>The player comes in, and hears what the feature tells everybody who does.</summary>
    public void LogIn()
    {
        _store.Do(work => Desk.PayOwed(work, Player));
        _boosters.OnLogin(_session);
        Desk.OnLogin(_session);
    }

    /// <summary>The player has come to a higher level meanwhile.</summary>
    public void Grow(double experience) => Change(account => account.Experience = experience);

    public void Change(Action<Account> change) => _store.Do(work => Accounts.Change(work, Player, change));

    /// <summary>Changes what is stored of the player, as an older version may have left it.</summary>
    public void Rewrite<TStored>(string kind, Action<TStored> change)
        where TStored : class =>
        _store.Do(work =>
        {
            var stored = work.Read<TStored>(kind, Player)!;
            change(stored);
            work.Write(kind, Player, stored);
            return true;
        });

    /// <summary>The player sends a message.</summary>
    public void Ask(string code, params object?[] values) =>
        _commands.Execute(_session, QuillmarMessages.Create(code, values));

    /// <summary>Something happens in a real game.</summary>
    public void Play(GameNews news)
    {
        foreach (var follower in new IGameFollower[] { _boosters, Desk })
            follower.OnGame(news);
    }

    /// <summary>A real game ends.</summary>
    /// <returns>What it has brought beyond coins.</returns>
    public List<ResultPart> Finish(Table table, bool hasWon, Win height = Win.Regular, int cube = 1) =>
        [
            .. ((IGameFollower)Desk).OnResult(
                new(
                    Player,
                    1,
                    table,
                    hasWon,
                    (hasWon ? 1 : -1) * table.Bet * cube * (int)height,
                    new(hasWon ? Side.White : Side.Black, height, Ending.PlayedOut, cube)
                )
            ),
        ];

    /// <summary>The player pays for something that the desk sells.</summary>
    /// <returns>Whether he could have it.</returns>
    public bool Sell(LocalServer.Package package) =>
        _store.Do(work =>
        {
            if (package.IsFor?.Invoke(work, Player) == false)
                return false;
            package.GiveTo(work, Player);
            return true;
        });

    /// <summary>The player sends a command over HTTP.</summary>
    public JsonObject Post(string command, JsonObject? request = null) => _api.Answer(command, request ?? [], _session);
}
