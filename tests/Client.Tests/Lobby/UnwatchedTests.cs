using Kestrune.Client.Tests.Features;
using Kestrune.Gallery;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>How little the game does while the player is in another program.</summary>
public sealed class UnwatchedTests
{
    /// <summary>
    /// While somebody looks, all these views move by themselves: lights, hands, flames, waves, or rows that take turns.
    /// </summary>
    [Theory]
    [InlineData("AlbumPrize")]
    [InlineData("Bingo")]
    [InlineData("CalendarOfAWeek")]
    [InlineData("LessonTap")]
    [InlineData("LobbyFull")]
    [InlineData("Race")]
    [InlineData("SlotsWin")]
    [InlineData("StoreReels")]
    [InlineData("SummaryGains")]
    [InlineData("VillageAttacked")]
    public void A_view_comes_to_rest(string name)
    {
        using var stage = new Headless(640, 360);
        Exhibit.Find(name)!.Hang(stage.Scene);
        stage.Scene.IsWatched = false;
        stage.Run(26, 1.0 / 20);
        var (frames, drawn) = stage.Doze(10);
        // Clocks and other times still have to change.
        Assert.True(frames <= 45 && drawn <= 22, $"{frames}, {drawn}: {string.Join(", ", stage.Scene.Restless)}");
    }

    /// <summary>The lobby with every feature, and a server that is asked each second whether it is still there.</summary>
    public sealed class Lobby() : FeatureJourney(Levels.Start(30))
    {
        [Fact]
        public void A_full_lobby_seldom_wakes()
        {
            Await(IsLobbyClear);
            // Time runs ahead of the server's answers here, which would look like a slow connection and be drawn.
            Bg.V.lobby!.Node.Descendant("connectionQualityLevel")!.Active = false;
            Live(30);
            Await(IsLobbyClear);
            var stage = Room.First.Client.Stage;
            stage.Scene.IsWatched = false;
            stage.Doze(1);
            var (frames, drawn) = stage.Doze(10);
            // The clock of a table's special day still ticks. The server's time, which the game follows, stays behind this one, so
            // countdowns tick a few times more than they do for players.
            Assert.True(frames <= 55 && drawn <= 15, $"{frames}, {drawn}: {string.Join(", ", stage.Scene.Restless)}");
        }
    }
}
