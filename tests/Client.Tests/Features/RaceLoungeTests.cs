using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The race's lounge, with boats that have moved since the player last saw them.</summary>
public sealed class RaceLoungeTests : IDisposable
{
    private readonly ClientStage _client = new();

    public RaceLoungeTests()
    {
        Races.Prepare([11, 15, 5, 9, 3], seen: [8, 2, 5, 0, 0]);
        Bg.C.raceEvolution.OpenPopup(show: true, fifo: true).Done();
    }

    private static bool IsWaterHeard => Scene.Current.System<Sounds>().IsPlaying("race-race_racer_progress");

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_water_is_heard_as_long_as_the_players_boat_sails()
    {
        Assert.True(_client.Stage.RunUntil(() => IsWaterHeard, 10));
        Assert.True(_client.Stage.RunUntil(() => !IsWaterHeard, 1.5));
    }
}
