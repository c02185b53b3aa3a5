using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Game;

/// <summary>The rows beside a game's result, of which two are in sight at a time.</summary>
public sealed class SummaryGainsTests
{
    [Fact]
    public void Each_bar_fills_in_sight_and_soon()
    {
        using var client = new ClientStage();
        Endings.SummaryShows(client.Stage.Root);
        Assert.True(client.Stage.RunUntil(() => Bg.C.game.GetSummary() is { isDisplayed: true }, most: 9));
        var (rows, start) = (Bg.C.game.GetSummary()!.Node.Descendant("gains")!.Child("rows")!, Time());
        var (values, begun) = (new Dictionary<ProgressBar, float>(), new Dictionary<ProgressBar, double>());
        client.Stage.RunUntil(
            () =>
            {
                foreach (var row in rows.Children)
                foreach (var bar in row.FindAll<ProgressBar>())
                {
                    var rise = bar.value - values.GetValueOrDefault(bar, bar.value);
                    values[bar] = bar.value;
                    // A bar that is set jumps, and one that fills takes small steps.
                    if (rise is <= 0 or > 0.1f)
                        continue;
                    Assert.True(row.Alpha > 0, $"{row.Name} fills out of sight after {Time() - start:0.0} seconds.");
                    begun.TryAdd(bar, Time() - start);
                }
                return false;
            },
            most: 12
        );
        // The momentum and the piggy bank, the quest, the race, and at last the challenge.
        Assert.Equal(5, begun.Count);
        Assert.All(begun.Values.Order().Zip([2, 2, 4, 5, 8]), bar => Assert.InRange(bar.First, 0, bar.Second));

        double Time() => client.Stage.Scene.Clock.Time;
    }
}
