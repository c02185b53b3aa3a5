/*
 * Shows that a game's result and its rewards reach the disk in one step. Two players play several
 * short games while the test keeps copying the database files, and each copy stands for what a
 * kill at that moment would leave. After the server has stopped, the copies are opened as stores,
 * and the number of games and the coins in the piggy bank are compared across them.
 */
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests what a killed server would leave, by copies of its files that are made while it runs.</summary>
public sealed class KillTests : IDisposable
{
    private const int Table = 102;
    private const int Games = 4;

    /// <summary>
    /// SQLite keeps recent commits in the write-ahead log until they are moved to the main file, so
    /// a copy without it would miss them.
    /// </summary>
    private static readonly string[] Files = ["server.db", "server.db-wal"];

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_game_is_paid_together_with_all_that_it_brings()
    {
        var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = Path.Combine(_folder, "server"),
                Debug = true,
                Experience = Levels.Start(3),
                Pace = Pace.Instant with { Search = new(600, 600) },
            }
        );
        var left = new List<string>();
        await using (server)
        {
            using var one = new Player(server.Port);
            using var other = new Player(server.Port);
            var id = (await one.Ask("L1", "one", 2)).GetLong(0);
            await other.Ask("L1", "other", 2);
            await one.Ask("K1");
            for (var game = 0; game < Games; game++)
            {
                // The game isn't awaited yet, so that the copies fall into its course. The await
                // after the loop brings up any exception from it.
                var end = EndGame(one, other, id);
                for (; !end.IsCompleted; await Task.Delay(1))
                    left.Add(CopyFiles(left.Count));
                await end;
            }
        }

        // A half-stored game would repeat the number of games or the sum in the piggy bank, which both grow with every game.
        var states = left.Select(Read).Distinct().ToList();
        // At least one copy is made before each game ends, so 0, 1, 2 and 3 played games are seen,
        // which makes four states. If the pairs were (0, 0), (1, 10) and (2, 20), a torn (2, 10)
        // would make four states with three different numbers of games, and the next check would
        // fail.
        Assert.True(states.Count >= Games);
        Assert.Equal(states.Count, states.DistinctBy(state => state.Played).Count());
        Assert.Equal(states.Count, states.DistinctBy(state => state.Piggy).Count());
    }

    /// <summary>Begins and ends a game between two players: both get a board with one checker each, so the side on turn wins.</summary>
    private static async Task EndGame(Player one, Player other, long idOfOne)
    {
        await one.Ask("L2", Table);
        await other.Ask("L2", Table);
        var isOneWhite = (await one.Receive("G2")).GetLong(1, 0) == idOfOne;
        await one.Receive("G3");
        // The first G3 has to be read before the board is replaced, because the side on turn is
        // taken from the G3 that follows X1.
        one.Send("X1", 1000, BoardCounts.Of(Positions.Parse("1 / 1"), Side.White));
        var isWhitesTurn = (await one.Receive("G3")).GetInt(1) == (int)Side.White;
        // Player one moves if both values agree, which includes the case that he is Black and it
        // is Black's turn.
        var mover = isWhitesTurn == isOneWhite ? one : other;
        await mover.Ask("G4", 0, 0, 0);
        // The single checker stands on point 1 for White, which is point 24 when it is Black's.
        mover.Send("G4", 3, QuillmarMessages.Group(isWhitesTurn ? 1 : 24), 0);
        await one.Receive("G5");
        await other.Receive("G5");
    }

    private string CopyFiles(int number)
    {
        var copy = Directory.CreateDirectory(Path.Combine(_folder, $"{number}")).FullName;
        foreach (var file in Files)
        {
            // The server has these files open for writing, so the copy must allow that sharing, or
            // Windows would refuse to open them.
            using var from = new FileStream(
                Path.Combine(_folder, "server", file),
                FileMode.Open,
                FileAccess.Read,
                FileShare.ReadWrite | FileShare.Delete
            );
            using var to = File.Create(Path.Combine(copy, file));
            from.CopyTo(to);
        }
        return copy;
    }

    private static (int Played, long Piggy) Read(string folder)
    {
        using var store = Store.Open(folder);
        return store.Do(work =>
        {
            // The account with the lowest id is the same one in all copies. Before the first
            // payment there is no piggy bank, which counts as 0.
            var account = Accounts.ReadAll(work).MinBy(account => account.Id)!;
            return (account.Games.Played, (long?)work.Read<JsonObject>("piggy", account.Id)?["coins"] ?? 0);
        });
    }
}
