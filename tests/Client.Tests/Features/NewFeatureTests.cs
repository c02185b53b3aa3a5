using Kestrune.LocalServer;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player whose first game brings a level that opens features.</summary>
public sealed class NewFeatureTests() : FeatureJourney(experience: Levels.Start(2) - 1)
{
    [Theory]
    [InlineData("newGameBtn")]
    [InlineData("rematchBtn")]
    public void What_a_new_level_opens_counts_only_after_the_lobby_has_introduced_it(string next)
    {
        PlayGame();
        Await(() => Bg.M.player.level == 2);
        var last = Bg.M.game.gameId;
        // Not every opponent wants a rematch.
        Insist(
            () =>
                Bg.C.game.GetSummary() is { } result
                && (Seat.Press(result.Node, next) || Seat.Press(result.Node, "newGameBtn")),
            () => Bg.M.game.gameId != last && !Bg.C.game.IsSummaryDisplayed()
        );
        Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        Assert.Equal((null, 0), (Bg.C.picker.awardData, Bg.C.missions.gameMissionId));

        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        PlayGame();
        Assert.Equal($"{Bg.M.game.gameId}", Bg.C.picker.awardData?.gameId);
        Assert.NotEqual(0, Bg.C.missions.gameMissionId);
    }
}
