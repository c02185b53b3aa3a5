/*
 * Connects players to a running server, switches on a failure by name and checks what reaches the
 * player. The tests of broken answers and broken data share the fixture's server, while the test
 * of stopping starts its own, since it has to dispose of it.
 */
using System.Diagnostics;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the failures that developers can let the server have.</summary>
public sealed class MischiefTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Theory]
    [InlineData("maintenance", "[Message: code=L7, params=1]")]
    [InlineData("banned", "[Message: code=E8, params=]")]
    [InlineData("unknown-code", "[Message: code=ZZ, params=1]")]
    [InlineData("drop", null)]
    public async Task A_login_can_go_wrong(string trick, string? answer)
    {
        // The trick is keyed by the code of the player's message, so it takes the place of the
        // answer to L1. An expected null means that Receive yields no message at all.
        fixture.Server.Mischief.Instead["L1"] = trick;
        using var player = new Player(fixture.Server.Port);
        player.Send("L1", "device");
        Assert.Equal(answer, (await player.Receive())?.ToString());

        // The server outlives this case, so the trick must end here; a login on a new connection
        // then shows that L1 is answered again.
        fixture.Server.Mischief.Stop();
        using var again = new Player(fixture.Server.Port);
        Assert.Equal("L1", (await again.Ask("L1", "device")).Code);
    }

    [Theory]
    [InlineData("rubbish")]
    [InlineData("nonsense")]
    public async Task What_is_sent_can_be_broken(string trick)
    {
        using var player = await Player.LogIn(fixture.Server, "victim");
        // D2 is awaited before the trick begins, so that the login itself arrives whole.
        await player.Receive("D2");
        fixture.Server.Mischief.Play(trick);
        await Assert.ThrowsAsync<FormatException>(player.Receive);
    }

    /// <summary>
    /// The test tries up to five times, since a busy machine may be slow once. A server that waits for its players is
    /// slow each time.
    /// </summary>
    [Fact]
    public async Task A_server_with_players_stops_without_waiting_for_them()
    {
        var times = new List<TimeSpan>();
        do
        {
            var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
            var server = await GameServer.StartAsync(new() { DataFolder = folder });
            using var player = await Player.LogIn(server, "device");
            var watch = Stopwatch.StartNew();
            await server.DisposeAsync();
            times.Add(watch.Elapsed);
            await Assert.ThrowsAsync<EndOfStreamException>(() => player.Receive("L7"));
            Directory.Delete(folder, recursive: true);
        } while (times[^1] >= GameServer.StopTime && times.Count < 5);
        // Only the last try counts: the loop ends at the first one below StopTime, or after the
        // fifth.
        Assert.True(times[^1] < GameServer.StopTime);
    }
}
