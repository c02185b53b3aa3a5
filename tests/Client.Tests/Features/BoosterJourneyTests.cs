/*
 * Plays a game between the client and the local server to show that a booster doubles the items a
 * table brings, and that the game keeps the doubling after the lobby has lost it.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a booster doubles the hammers that a game brings.</summary>
public sealed class BoosterJourneyTests : FeatureJourney
{
    private const int Picker = ServiceTypeHelper.PLAN_TYPE_PICKER_ID;

    /// <summary>
    /// Null until the table's configuration has come. Null &gt; 0 is false, so this can be awaited
    /// from the start.
    /// </summary>
    private static float? TableFactor => Bg.C.picker.GetTableConfig(Bg.M.lobby.rooms[0].tables[0])?.itemsFactor;

    [Fact]
    public void A_booster_doubles_what_games_bring_and_a_game_keeps_it_to_its_end()
    {
        var boosters = Bg.C.boosters;
        Await(() => TableFactor > 0);
        var usual = TableFactor!.Value;
        Give(new Good(Good.Booster, 60, Picker));
        Await(() => boosters.IsFeatureInGameBoosterActiveInLobby(Picker) && TableFactor == 2 * usual);
        Assert.InRange(boosters.FeatureInGameBoosterRemainingSeconds(Picker), 1, 60);

        PlayUntil(() => Bg.M.game.gameId != 0 && boosters.IsFeatureInGameBoosterActiveInGame(Picker));
        // The lobby's booster runs out during the game and the table falls back to its usual
        // factor, yet the award below must still be double.
        Await(() => !boosters.IsFeatureInGameBoosterActiveInLobby(Picker) && TableFactor == usual);
        Assert.True(boosters.IsFeatureInGameBoosterActiveInGame(Picker));
        Room.Play(_ => Bg.C.picker.awardData?.awardedItemsAmount > 0);
        Assert.Equal(2 * usual, Bg.C.picker.awardData!.awardedItemsAmount);
    }
}
