using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;
using CommandTable = Kestrune.LocalServer.CommandTable;

namespace Kestrune.Gallery;

/// <summary>The server's desk of one feature with a single player. It needs no network and stores nothing on disk.</summary>
public sealed class DeskStand<T>
    where T : FeatureDesk
{
    private const double HighLevel = 1e7;

    /// <summary>The player's highest stake, so low that games at the cheapest table still count for features.</summary>
    private const int HighestBet = 200;

    private readonly CommandTable _commands = new(failure => throw new InvalidOperationException(failure));
    private readonly ApiTable _api;
    private readonly Session _session;
    private readonly Boosters _boosters;
    private readonly Store _store;

    /// <param name="open">Creates the desk.</param>
    /// <param name="time">The clock of the desk and its player.</param>
    /// <param name="hear">Receives the messages that the desk sends to the player.</param>
    /// <param name="experience">The experience with which the player begins; by default enough for every feature.</param>
    public DeskStand(Func<FeatureHost, T> open, TimeProvider time, Action<MMessage> hear, double experience = HighLevel)
    {
        var (store, sessions) = (Store.InMemory(time), new Sessions());
        Host = new FeatureHost(store, sessions, time);
        _store = store;
        _boosters = Host.Boosters;
        Desk = open(Host);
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

    public FeatureHost Host { get; }

    public T Desk { get; }

    public long Player { get; }

    public Account Account => _store.Do(work => Accounts.Read(work, Player));

    public long Coins => Account.Coins;

    /// <summary>How many of a good the player owns.</summary>
    public long Count(string key) => _store.Do(work => new Belongings(work, Player).Count(key));

    /// <summary>The coins among the given goods, with measures turned into coins by the player's own measure.</summary>
    public long CoinsIn(params IEnumerable<Good> goods) =>
        goods
            .SelectMany(good => good.Content)
            .Select(good => good.For(Account.PrizeMeasure))
            .Where(good => good.Code == Good.Coins)
            .Sum(good => good.Quantity);

    /// <summary>How much tables give the player for side features.</summary>
    public Feed Feed => Feed.Of(Account);

    /// <summary>Logs the player in: pays what is owed, and lets the desk send what it sends after every login.</summary>
    public void LogIn()
    {
        _store.Do(work => Desk.PayOwed(work, Player));
        _boosters.OnLogin(_session);
        Desk.OnLogin(_session);
    }

    /// <summary>Sets the player's experience, as if they had played meanwhile.</summary>
    public void Grow(double experience) => Change(account => account.Experience = experience);

    public void Change(Action<Account> change) => _store.Do(work => Accounts.Change(work, Player, change));

    /// <summary>Hands the desk a message from the player.</summary>
    public void Ask(string code, params object?[] values) =>
        _commands.Execute(_session, QuillmarMessages.Create(code, values));

    /// <summary>Tells the desk what has happened in a game of backgammon.</summary>
    public void Play(GameNews news)
    {
        foreach (var follower in new IGameFollower[] { _boosters, Desk })
            follower.OnGame(news);
    }

    /// <summary>Tells the desk that the player has ended a game of backgammon.</summary>
    /// <returns>What the game has brought beyond coins.</returns>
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

    /// <summary>Gives the player a package that the desk sells, as if it had been paid for.</summary>
    /// <returns>Whether the player may have the package.</returns>
    public bool Sell(LocalServer.Package package) =>
        _store.Do(work =>
        {
            if (package.IsFor?.Invoke(new(work, Player)) == false)
                return false;
            package.GiveTo(work, Player);
            return true;
        });

    /// <summary>Hands the desk a command that the player sends over HTTP, and returns the answer.</summary>
    public JsonObject Post(string command, JsonObject? request = null) => _api.Answer(command, request ?? [], _session);
}
