using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>When a player gets new coins for those that he has lost.</summary>
public sealed class PurseTests : IDisposable
{
    private const int Cup = 2001;
    private const int Price = 200;
    private const int Purse = 2000;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly FakeTimeProvider _time = new(DateTimeOffset.Parse("2026-03-02T12:00:00Z"));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_lost_purse_is_replaced_once_a_day()
    {
        Assert.Equal(Purse, await LogInWith(50));
        Assert.Equal(50, await LogInWith(50));
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(100, await LogInWith(100));
        Assert.Equal(Purse, await LogInWith(99));
    }

    [Fact]
    public async Task What_was_paid_for_a_tournament_still_counts()
    {
        SetCoins(Price + 50);
        await using var server = await GameServer.StartAsync(Options);
        using (var player = await Player.LogIn(server, "gambler"))
            Assert.Equal(50, (await player.Ask("T2", Cup, 1)).GetInt(5));
        using var again = new Player(server.Port);
        Assert.Equal(50, (await again.Ask("L1", "gambler", 2)).GetInt(3));
        Assert.Equal(Price + 50, (await again.Ask("T3")).GetInt(2));
    }

    private ServerOptions Options => new() { DataFolder = _folder, Time = _time };

    private async Task<int> LogInWith(int coins)
    {
        SetCoins(coins);
        await using var server = await GameServer.StartAsync(Options);
        using var player = new Player(server.Port);
        return (await player.Ask("L1", "gambler", 2)).GetInt(3);
    }

    private void SetCoins(int coins)
    {
        using var store = Store.Open(_folder);
        var accounts = new Accounts(store, _time);
        accounts.Change(accounts.SignIn("gambler", 0).Id, account => account.Coins = coins);
    }
}
