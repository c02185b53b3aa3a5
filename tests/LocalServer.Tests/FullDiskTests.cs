/*
 * Fills the disk while a store or a running server is at work, makes room again, and checks that
 * failed work has left no trace and that play goes on. The first test calls Fill on a store, and
 * the others use the server's Mischief while players talk to it by messages. A request that can't
 * be saved is answered with an internal error or a refusal instead of silence. The sums of coins
 * then show whether a payment was lost or made twice.
 */
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that nobody loses a coin when the disk is full, and that everything goes on when there is room again.</summary>
public sealed class FullDiskTests : IDisposable
{
    private const int Purse = 2000;
    private const int Cup = 2001;
    private const int Price = 200;

    /// <summary>
    /// xUnit creates an instance for each test, so no two tests share a folder.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <summary>
    /// Runs after the test method, whose using statements have closed the store or server by then.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Everybody_is_answered_and_nothing_is_half_done()
    {
        const int writers = 100;
        using var store = Store.Open(_folder);
        store.Fill(isFull: true);
        var text = new string('x', 20_000);
        bool Write(int writer)
        {
            try
            {
                // Both writes belong to one piece of work, so either both are kept or neither is.
                store.Do(work =>
                {
                    work.Write("first", writer, text);
                    work.Write("second", writer, text);
                });
                return true;
            }
            catch (IOException)
            {
                // Only a failed write counts as an answer of false. Any other exception fails the
                // test.
                return false;
            }
        }
        // Asks for as many threads as there are writers, so that many of them wait for the disk
        // together.
        bool[] WriteAll() =>
            [.. Enumerable.Range(0, writers).AsParallel().WithDegreeOfParallelism(writers).Select(Write)];

        // The timeout turns a writer who is never answered into a failure instead of a test that
        // hangs.
        Assert.DoesNotContain(true, await Task.Run(WriteAll).WaitAsync(Player.Timeout));
        // Failed work mustn't be visible to later readers either, though they ask the same open
        // store.
        Assert.Empty(store.Do(work => work.ReadAll<string>("first")));
        store.Fill(isFull: false);
        Assert.DoesNotContain(false, await Task.Run(WriteAll).WaitAsync(Player.Timeout));
        Assert.Equal(writers, store.Do(work => work.ReadAll<string>("second")).Count);
    }

    [Fact]
    public async Task A_game_is_paid_when_there_is_room_again()
    {
        await using var server = await GameServer.StartAsync(new() { DataFolder = _folder, Debug = true });
        using var one = new Player(server.Port);
        using var other = new Player(server.Port);
        await one.Ask("L1", "one", 2);
        await other.Ask("L1", "other", 2);
        await one.Ask("L2", 101);
        await other.Ask("L2", 101);
        await one.Receive("G2");

        server.Mischief.FillDisk(isFull: true);
        one.Send("G6", 0, "C");
        await one.Receive(ServerError.Internal);
        server.Mischief.FillDisk(isFull: false);
        // Nobody repeats the request. The server itself ends the game once there is room, and 100
        // coins pass from one player to the other.
        var end = await other.Receive("G5");
        Assert.Equal((Purse + 100, Purse - 100), (end.GetLong(1, 1), end.GetLong(2, 1)));
    }

    [Fact]
    public async Task Who_waits_for_a_game_or_a_friend_doesnt_wait_in_vain()
    {
        const int table = 101;
        const int over = 3;
        const int declined = 4;
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Pace = Pace.Instant with { Search = new(600, 600) },
            }
        );
        using var one = await Player.LogIn(server, "one");
        using var other = new Player(server.Port);
        var id = (await other.Ask("L1", "other", 2)).GetLong(0);
        await other.Ask("LI", (await one.Ask("LJ")).GetString(1));
        await one.Ask("LK", 0, QuillmarMessages.Group(id));
        await one.Ask("LK", 1, QuillmarMessages.Group(table));
        await other.Receive("LK");

        server.Mischief.FillDisk(isFull: true);
        // The friend accepts, but the game can't be saved. The friend hears that the invitation is
        // over, and the one who invited hears a refusal, so neither goes on waiting.
        Assert.Equal((over, 3), await Answer(other, "LK", 3));
        Assert.Equal((0, declined), await Answer(one, "LK"));
        // Waiting alone at a table works on a full disk. The second player would start the game,
        // which fails, yet the first keeps the seat and gets the game when the second asks again.
        await one.Ask("L2", table);
        other.Send("L2", table);
        await other.Receive(ServerError.Internal);
        server.Mischief.FillDisk(isFull: false);
        await other.Ask("L2", table);
        await one.Receive("G2");

        static async Task<(int Status, int Deed)> Answer(Player player, string code, params object[] values)
        {
            var answer = values.Length > 0 ? await player.Ask(code, values) : await player.Receive(code);
            return (answer.GetInt(0), answer.GetInt(1));
        }
    }

    [Fact]
    public async Task Two_hundred_players_lose_no_coin()
    {
        const int players = 200;
        // Each player waits for the disk on a thread of the pool.
        ThreadPool.SetMinThreads(players, players);
        // These waits are far longer than the test, so that places bought in a tournament are
        // still waiting when they are counted.
        var pace = Pace.Instant with { Search = new(600, 600), Join = new(600, 600), Countdown = 600 };
        // The server has to be closed before the store is opened again from the same folder.
        await using (
            var server = await GameServer.StartAsync(
                new()
                {
                    DataFolder = _folder,
                    Debug = true,
                    Pace = pace,
                }
            )
        )
        {
            using var end = new CancellationTokenSource();
            var crowd = await Task.WhenAll(Enumerable.Range(0, players).Select(player => LogIn(server, player)));
            var gambles = crowd.Select(player => Gamble(player, end.Token)).ToList();
            for (var i = 0; i < 10; i++)
            {
                await Task.Delay(400);
                // Even rounds fill the disk and odd ones make room. The last round is 9, so the
                // players finish with room on the disk.
                server.Mischief.FillDisk(isFull: i % 2 == 0);
            }
            await end.CancelAsync();
            // Each player completes the round that has begun, and an exception in any of them
            // surfaces here.
            await Task.WhenAll(gambles);
        }

        using var store = Store.Open(_folder);
        // Bonuses for levels are new coins, so they are taken out before the sum is compared.
        var coins = store.Do(work => Accounts.ReadAll(work).Sum(account => account.Coins - BonusesOf(account.Level)));
        var places = store.Do(work => work.ReadAll<HeatState>(HeatState.Kind)).Sum(heat => heat.Players.Count);
        // Games only move coins between players, and a place still held stands for its price of
        // 200. So 200 purses of 2000 must still make 400,000.
        Assert.Equal(players * Purse, coins + places * Price);
    }

    /// <summary>The coins that the server has given a player for reaching this level and all before it.</summary>
    private static int BonusesOf(int level) =>
        Enumerable.Range(2, level - 1).Sum(reached => Levels.Bonus(reached, Levels.Stake(1)));

    private static async Task<Player> LogIn(GameServer server, int number)
    {
        var player = new Player(server.Port);
        await player.Ask("L1", $"{number}", 2);
        return player;
    }

    /// <summary>Buys places in a tournament and gives them back, sits down and gives up, whatever the answers are.</summary>
    private static async Task Gamble(Player player, CancellationToken end)
    {
        using var connection = player;
        while (!end.IsCancellationRequested)
        {
            player.Send("T2", Cup, 1);
            player.Send("T3");
            player.Send("L2", 101);
            // Waits for the answer to this message alone, so a refusal or an error of the requests
            // before it doesn't stop the round.
            await player.Ask("XX");
            player.Send("G6", 0, "C");
            await player.Ask("XX");
        }
    }

    [Fact]
    public async Task A_place_and_its_price_change_together()
    {
        var pace = new Pace { Join = new(600, 600) };
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Pace = pace,
            }
        );
        using var player = await Player.LogIn(server, "gambler");
        await player.Ask("T2", Cup, 1);
        server.Mischief.FillDisk(isFull: true);
        player.Send("T3");
        await player.Receive(ServerError.Internal);
        server.Mischief.FillDisk(isFull: false);
        // The failed return has kept the place, so it can be given back now. The purse would be
        // 200 short if the place had gone without its price, and 200 over if the price had been
        // paid twice.
        Assert.Equal(Purse, (await player.Ask("T3")).GetLong(2));
    }
}
