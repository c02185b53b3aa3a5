/*
 * Opens the lounge of a sample race and runs the client's clock to see how boats, sound and the
 * button to a game behave. The constructor sets the racers' present and last seen items and opens
 * the popup, so a test starts while the lounge is still loading. Some tests then change the race's
 * model and raise its events by hand, as messages would.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The race's lounge, with boats that have moved since the player last saw them.</summary>
public sealed class RaceLoungeTests : IDisposable
{
    private readonly ClientStage _client = new();

    public RaceLoungeTests()
    {
        SampleLobby.Fill();
        // Five racers, the player first: 11 items now, 8 when last seen. The gap between both
        // lists is the way the boats sail.
        Races.Prepare([11, 15, 5, 9, 3], seen: [8, 2, 5, 0, 0]);
        Bg.C.raceEvolution.OpenPopup(show: true, fifo: true).Done();
    }

    private static bool IsWaterHeard => Scene.Current.System<Sounds>().IsPlaying("race-race_racer_progress");

    public void Dispose()
    {
        // Checked after each test, so a problem reported by the client fails a test whose own
        // assertions hold.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_water_is_heard_as_long_as_the_players_boat_sails()
    {
        Assert.True(_client.Stage.RunUntil(() => IsWaterHeard, 10));
        // The sound has to stop again within 1.5 seconds of being heard, or it would outlast the
        // boat.
        Assert.True(_client.Stage.RunUntil(() => !IsWaterHeard, 1.5));
    }

    /// <summary>Even the boat of a racer who has reached the line meanwhile starts where it was seen last.</summary>
    [Fact]
    public void Each_boat_starts_where_it_was_seen_last()
    {
        var race = Bg.C.raceEvolution;
        // Puts the second racer on the line with goods, but leaves his last seen count at 2. His
        // boat must start from there.
        var first = race.TryGetRacer(1)!;
        (first.balance, first.goods) = (race.raceThreshold, new(new GoodCoins(5)));
        var isReady = false;
        // Added before the clock runs, so the moment isn't missed; the positions below must be
        // read before the boats move.
        race.onLoungeReady.Add(() => isReady = true);
        Assert.True(_client.Stage.RunUntil(() => isReady, 5));
        var starts = race.popup!.Node.FindAll<RacerView>()
            .ConvertAll(boat => boat.Node.Descendant("ship")!.LocalPosition.X);
        // Racer 3 was last seen with 0 items and marks the start, racer 0 with 8. Their distance
        // divided by 8 is the length of one item, so the boat seen with 5 must lie five such steps
        // from the start.
        var step = (starts[0] - starts[3]) / race.GetRacerPreviousBalance(0);
        for (var i = 0; i < starts.Count; i++)
            Assert.Equal(starts[3] + step * race.GetRacerPreviousBalance(i), starts[i], 0.5f);
    }

    [Fact]
    public void A_race_whose_racers_arent_told_yet_waits_for_them()
    {
        var race = Bg.C.raceEvolution;
        // Kept before the plan loses its progress, to be delivered later as if the server had sent
        // it.
        var told = race.progress!;
        Assert.True(_client.Stage.RunUntil(() => race.popup is { isDisplayed: true }, 5));
        race.activePlan!.progress = null;
        race.onPlanChanged.Raise();
        _client.Stage.Run(2);
        race.OnPlanProgressMessageReceived(told);
        // Hearing the water shows that the boats set off after all, once the racers were told.
        Assert.True(_client.Stage.RunUntil(() => IsWaterHeard, 10));
    }

    [Fact]
    public void Tables_promise_nothing_for_a_race_that_is_over()
    {
        var race = Bg.C.raceEvolution;
        // Gives the race an empty config first, so the null below comes from the timer's end and
        // not from a config that was missing anyway.
        race.OnConfigDataReceived(new());
        race.onPlanTimerEnd.Raise();
        Assert.Null(race.tableConfigs);
    }

    [Fact]
    public void The_way_to_a_game_is_there_as_long_as_the_race_goes_on()
    {
        // Filled within the first condition, as the node exists only when the popup has been
        // built; the second wait is for it to become visible.
        var play = default(Node);
        Assert.True(
            _client.Stage.RunUntil(() => (play = Bg.C.raceEvolution.popup?.Node.Descendant("play")) != null, 5)
        );
        Assert.True(_client.Stage.RunUntil(() => play!.IsActiveInTree, 5));
        Bg.C.raceEvolution.activePlan!.raceStatus = RacePlanModel.RACE_STATUS_COMPLETED;
        // Changing the status alone tells the view nothing, so the event is raised. The button
        // must be gone at once, without any time passing.
        Bg.C.raceEvolution.onTableConfigsChanged.Raise();
        Assert.False(play!.Active);
    }
}
