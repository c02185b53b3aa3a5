using System.Net.Http.Json;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests how players get vouchers, and how these pay the stakes of games.</summary>
public sealed class VoucherTests : IAsyncLifetime
{
    private const int Table = 101;
    private const int Stake = 100;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly FakeTimeProvider _time = new(DateTimeOffset.Parse("2026-01-01T12:00:00Z"));
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() => _server = await Start();

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    // The player's coins, whether the player gives up, the coins afterwards, and what the game is said to have brought.
    [InlineData(0, true, 0, 0)]
    [InlineData(0, false, 2 * Stake, 2 * Stake)]
    [InlineData(500, true, 500, 0)]
    [InlineData(500, false, 500 + 2 * Stake, 2 * Stake)]
    public async Task A_voucher_pays_the_stake_of_one_game(int coins, bool givesUp, int after, int brought)
    {
        using var player = await LogIn("player", coins, vouchers: 2);
        using var other = await LogIn("other", coins: 500, vouchers: 0);
        await other.Ask("L2", Table);
        Assert.Equal(0, (await player.Ask("L2", Table)).GetInt(0));
        var game = (await player.Receive("G2")).GetLong(0);
        Assert.Equal(1, await Count(player));
        Assert.Equal(0, (await player.Ask("GA")).GetInt(1));

        // The game, and what the voucher has paid, outlive the server.
        await _server.DisposeAsync();
        _server = await Start();
        using var back = await Player.LogIn(_server, "player");
        using var rival = await Player.LogIn(_server, "other");
        await back.Ask("G1", game);
        (givesUp ? back : rival).Send("G6", 0, "C");
        var end = await back.Receive("G5");
        var own = end.GetComp(givesUp ? 2 : 1);
        Assert.Equal((after, brought), (own.GetInt(1), own.GetInt(11)));
        Assert.Equal(1, await Count(back));
    }

    /// <summary>A voucher pays the stake and nothing for points, which nobody can lose or win beyond the coins in the game.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2000)]
    public async Task A_voucher_is_worth_its_stake_at_a_table_for_points(bool givesUp, int after)
    {
        const int pointsTable = 971;
        using var player = await LogIn("player", coins: 0, vouchers: 1, stake: 1000);
        using var other = await LogIn("other", coins: 100_000, vouchers: 0);
        await other.Ask("L2", pointsTable);
        Assert.Equal(0, (await player.Ask("L2", pointsTable)).GetInt(0));
        await player.Receive("G2");
        (givesUp ? player : other).Send("G6", 0, "C");
        Assert.Equal(after, (await player.Receive("G5")).GetComp(givesUp ? 2 : 1).GetInt(1));
    }

    [Fact]
    public async Task A_voucher_outlives_a_search_whose_connection_is_lost()
    {
        using (var player = await LogIn("player", coins: 0, vouchers: 1))
            Assert.Equal(0, (await player.Ask("L2", Table)).GetInt(0));
        using var back = await Player.LogIn(_server, "player");
        _time.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(1, await Count(back));
    }

    [Fact]
    public async Task Without_a_game_the_voucher_stays()
    {
        using var player = await LogIn("player", coins: 0, vouchers: 1);
        Assert.Equal(0, (await player.Ask("L2", Table)).GetInt(0));
        await player.Ask("L5");
        Assert.Equal(1, await Count(player));
        // It pays at no other table, and not for ever.
        Assert.Equal(1, (await player.Ask("L2", Table + 1)).GetInt(0));
        _time.Advance(TimeSpan.FromDays(31));
        Assert.Equal(0, await Count(player));
        Assert.Equal(1, (await player.Ask("L2", Table)).GetInt(0));
    }

    /// <summary>The player has vouchers for two stakes, and gets more for one of them while the clock is wrong.</summary>
    [Theory]
    [InlineData(400)]
    [InlineData(-9000)]
    public void Vouchers_stay_when_others_come_while_the_clock_is_wrong(int days)
    {
        var (store, right) = (Store.InMemory(_time), _time.GetUtcNow());
        var player = new Accounts(store, _time, 0).SignIn("player", 0).Id;
        Give(stake: 100);
        Give(stake: 250);
        _time.AdjustTime(right.AddDays(days));
        Give(stake: 250);
        _time.AdjustTime(right);
        Assert.Equal(
            (3, true),
            store.Do(work => (Vouchers.Count(work, player, 100), Vouchers.Count(work, player, 250) >= 3))
        );

        void Give(int stake) => store.Do(work => Vouchers.Give(work, player, stake, 3));
    }

    /// <summary>A player with a voucher needs the stake of a rematch in coins, and so keeps the voucher.</summary>
    [Fact]
    public async Task A_rematch_takes_no_voucher()
    {
        using var player = await LogIn("player", coins: 500, vouchers: 2);
        using var other = await LogIn("other", coins: 500, vouchers: 0);
        await other.Ask("L2", Table);
        await player.Ask("L2", Table);
        var game = (await player.Receive("G2")).GetLong(0);
        other.Send("G6", 0, "C");
        await player.Receive("G5");
        player.Send("L6", game, 0);
        await other.Receive("L6");
        other.Send("L6", game, 1);
        Assert.NotEqual(game, (await player.Receive("G2")).GetLong(0));
        Assert.Equal(1, await Count(player));
    }

    [Theory]
    // The player's level, the worth in coins, and the vouchers: as few as possible that are worth exactly as much, for a table that
    // is open to the player.
    [InlineData(1, 1_000, 4, 250)]
    [InlineData(5, 2_000, 2, 1_000)]
    [InlineData(8, 2_000, 1, 2_000)]
    [InlineData(13, 8_000, 2, 4_000)]
    [InlineData(22, 50_000, 1, 50_000)]
    [InlineData(28, 150_000, 2, 75_000)]
    [InlineData(72, 50_000_000, 2, 25_000_000)]
    public void A_prize_of_vouchers_is_for_a_table_that_the_player_can_enter(
        int level,
        int coins,
        int count,
        int stake
    ) =>
        Assert.Equal(
            new Good(Good.Voucher, count, stake),
            new Good(Good.MeasuresInVouchers, 200).For(coins / 2).UsableAt(level)
        );

    private async Task<Player> LogIn(string name, int coins, int vouchers, int stake = Stake)
    {
        var player = new Player(_server.Port);
        var token = (await player.Ask("L1", name, 2, 1000000)).GetString(2);
        await Cheat("setCoinsBalance", new { quy = coins });
        await Cheat(
            "giveGoods",
            new
            {
                code = Good.Voucher,
                quantity = vouchers,
                id = stake,
            }
        );
        return player;

        async Task Cheat(string command, object values)
        {
            using var http = new HttpClient { BaseAddress = _server.Address };
            http.DefaultRequestHeaders.Add("Auth-Token", token);
            (await http.PostAsJsonAsync($"api/admin/inventory/{command}", values)).EnsureSuccessStatusCode();
        }
    }

    private static async Task<int> Count(Player player) =>
        (await player.Ask("V1"))
            .GetComp(0)
            .OfType<CompositeParam>()
            .Where(held => held.Count > 1)
            .Sum(held => held.GetInt(2));

    private Task<GameServer> Start() =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Time = _time,
                Experience = Levels.Start(20),
                Pace = Pace.Instant with { Search = new(2, 2) },
            }
        );
}
