namespace Kestrune.LocalServer.Play.Tests;

public sealed class OpponentTests
{
    [Fact]
    public async Task Who_finds_nobody_plays_against_the_servers_own_opponents()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        await using (
            var server = await GameServer.StartAsync(
                new()
                {
                    DataFolder = folder,
                    Pace = Pace.Instant,
                    Seed = 3,
                }
            )
        )
        {
            using var player = new TablePlayer(server, "lonely", 101, 1) { Drops = 20 };
            await player.LogIn();
            for (var game = 0; game < 6; game++)
                await player.Play();
        }
        Directory.Delete(folder, recursive: true);
    }
}
