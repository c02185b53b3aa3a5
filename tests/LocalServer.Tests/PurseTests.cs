/*
 * Checks on which logins a player's coins are filled up to 2000 and how the client is told. Each
 * call of LogInWith starts a new server on the same folder and fake clock, so balances and days
 * carry over between starts. SetCoins changes the stored account while no server runs, and
 * advancing the clock past midnight makes a new day.
 */
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests when players get new coins for those that they have lost.</summary>
public sealed class PurseTests : IDisposable
{
    private const int Cup = 2001;
    /// <summary>
    /// Entering the cup takes this much: 250 coins become 50.
    /// </summary>
    private const int Price = 200;
    private const int Purse = 2000;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    /// <summary>
    /// Starts at noon UTC, which leaves twelve hours until the day changes.
    /// </summary>
    private readonly FakeTimeProvider _time = new(DateTimeOffset.Parse("2026-03-02T12:00:00Z"));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>A player with fewer coins than a newcomer has gets the rest with the first login of a day, and is told so.</summary>
    [Fact]
    public async Task Every_day_begins_with_a_full_purse()
    {
        // The purse depends on the day's first login: 350 coins are filled up by 1650, but 0 later
        // that day stays 0. On the third day the first login has 2001 and needs nothing, and that
        // day's later login with 0 gets nothing either.
        Assert.Equal((Purse, 0), await LogInWith(null));
        Assert.Equal((50, 0), await LogInWith(50));
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal((Purse, Purse - 350), await LogInWith(350));
        Assert.Equal((0, 0), await LogInWith(0));
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal((Purse + 1, 0), await LogInWith(Purse + 1));
        Assert.Equal((0, 0), await LogInWith(0));
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal((Purse, Purse), await LogInWith(0));
    }

    [Fact]
    public async Task A_new_purse_is_told_beside_a_code_from_a_link()
    {
        await LogInWith(null);
        SetCoins(0);
        _time.Advance(TimeSpan.FromDays(1));
        await using var server = await GameServer.StartAsync(Options);
        using var player = new Player(server.Port);
        player.Send("L1", "gambler", 2, 1000000, "", "", "", "", "", "WELCOME");
        // Receive passes over other messages, so this checks that the purse comes before the
        // code's bonus.
        Assert.Equal("purse", (await player.Receive("B1")).GetComp(8).GetString(0));
        Assert.Equal("WELCOME", (await player.Receive("B1")).GetComp(8).GetString(0));
    }

    [Fact]
    public async Task What_was_paid_for_a_tournament_still_counts()
    {
        await LogInWith(null);
        SetCoins(Price + 50);
        // The clock now stands a few seconds before midnight, so the entry is paid on the old day;
        // the minute added below leads into the next.
        _time.Advance(TimeSpan.FromHours(11.999));
        await using var server = await GameServer.StartAsync(Options);
        using (var player = await Player.LogIn(server, "gambler"))
            Assert.Equal(50, (await player.Ask("T2", Cup, 1)).GetInt(5));
        _time.Advance(TimeSpan.FromMinutes(1));
        using var again = new Player(server.Port);
        var login = await again.Ask("L1", "gambler", 2);
        // By this, clients know that today's purse is still to come.
        var yesterday = _time.GetUtcNow().ToUnixTimeSeconds() / 86_400 - 1;
        // The day has changed, yet the balance is still 50 and the day number is yesterday's, so
        // no purse was given. Days are whole multiples of 86,400 seconds since 1970.
        Assert.Equal((50, yesterday), (login.GetInt(3), login.GetInt(15)));
        // The 200 paid and the 50 left make 250.
        Assert.Equal(Price + 50, (await again.Ask("T3")).GetInt(2));
    }

    private ServerOptions Options => new() { DataFolder = _folder, Time = _time };

    /// <returns>The player's coins after the login, and how many of them the server says it has added.</returns>
    private async Task<(int Coins, int Told)> LogInWith(int? coins)
    {
        if (coins is { } left)
            SetCoins(left);
        // Started after SetCoins has closed its store, as both use the same folder.
        await using var server = await GameServer.StartAsync(Options);
        using var player = new Player(server.Port);
        var balance = (await player.Ask("L1", "gambler", 2)).GetInt(3);
        var bonus = await player.Receive("B1");
        // B1 comes with a login in either case; part 8 is empty when no coins were added.
        if (bonus.IsEmpty(8))
            return (balance, 0);
        var paid = bonus.GetComp(8);
        // The balance in the bonus equals that of the login, so the login's answer already
        // includes the purse.
        Assert.Equal(("purse", -1, balance), (paid.GetString(0), paid.GetInt(1), paid.GetInt(4)));
        return (balance, paid.GetInt(2));
    }

    private void SetCoins(int coins)
    {
        using var store = Store.Open(_folder);
        var accounts = new Accounts(store, _time);
        accounts.Change(accounts.SignIn("gambler", 0).Id, account => account.Coins = coins);
    }
}
