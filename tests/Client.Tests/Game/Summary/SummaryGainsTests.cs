/*
 * Watches the rows of gains beside a summary while the stage's clock runs, and checks when they
 * fill, leave and move. Both tests start a prepared ending from Endings, wait in AwaitResult until
 * the summary is displayed, and only then read Rows, which needs a summary to exist. They look at
 * the scene through conditions that RunUntil evaluates as time passes.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Game;

/// <summary>The rows beside a game's result, of which two are in sight at a time.</summary>
public sealed class SummaryGainsTests : IDisposable
{
    private readonly ClientStage _client = new();

    /// <summary>
    /// Looked up at the first use and then kept, so it must not be read before AwaitResult has
    /// returned.
    /// </summary>
    private Node Rows => field ??= Bg.C.game.GetSummary()!.Node.Descendant("gains")!.Child("rows")!;

    private double Time => _client.Stage.Scene.Clock.Time;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Each_bar_fills_in_sight_and_soon_and_can_be_read_then()
    {
        Endings.SummaryShows(_client.Stage.Root);
        AwaitResult();
        var start = Time;
        var (values, begun) = (new Dictionary<ProgressBar, float>(), new Dictionary<ProgressBar, double>());
        var shown = new Dictionary<Node, double>();
        // The condition never becomes true, so the stage runs for the whole 16 seconds and the
        // condition serves to look at the rows along the way.
        _client.Stage.RunUntil(
            () =>
            {
                foreach (var row in Rows.Children)
                {
                    // The time is renewed as long as the row is on show, so it ends up as the last
                    // such moment. A row that can't be hit must have been on show before, or the
                    // lookup throws.
                    if (row.Get<GainShowView>() is { isOnShow: true })
                        shown[row] = Time;
                    else if (!row.Hittable)
                        Assert.True(
                            Time - shown[row] > 1.9,
                            $"{row.Name} leaves {Time - shown[row]:0.0} seconds later."
                        );
                    foreach (var bar in row.FindAll<ProgressBar>())
                    {
                        // A bar seen for the first time is compared with itself, which gives a
                        // rise of 0 and so no start.
                        var rise = bar.value - values.GetValueOrDefault(bar, bar.value);
                        values[bar] = bar.value;
                        // A bar that is set jumps, and one that fills takes small steps.
                        if (rise is <= 0 or > 0.1f)
                            continue;
                        Assert.True(row.Alpha > 0, $"{row.Name} fills out of sight after {Time - start:0.0} seconds.");
                        // Later steps of the same bar don't replace its first time.
                        begun.TryAdd(bar, Time - start);
                    }
                }
                return false;
            },
            most: 16
        );
        // The momentum and the piggy bank, the quest, and at last the challenge and the race.
        Assert.Equal(5, begun.Count);
        // The starts are sorted and paired with their limits: two bars by 2 seconds, the third by
        // 5, the fourth by 8 and the fifth by 9. Zip stops at the shorter list, so the count is
        // checked first.
        Assert.All(begun.Values.Order().Zip([2, 2, 5, 8, 9]), bar => Assert.InRange(bar.First, 0, bar.Second));
    }

    [Fact]
    public void A_late_row_moves_none_in_sight()
    {
        Endings.SummaryGains(_client.Stage.Root);
        AwaitResult();
        Assert.True(_client.Stage.RunUntil(() => InSight().Length == 2, most: 1));
        var before = InSight();
        var race = Rows.Child("race")!.Child("container")!;
        Assert.False(race.Active);
        Assert.True(_client.Stage.RunUntil(() => race.Active, most: 2));
        _client.Stage.Run(0.5);
        // Names and heights are compared exactly, so a row that shifts, leaves or joins the two
        // fails the test.
        Assert.Equal(before, InSight());

        (string, float)[] InSight() =>
            [.. Rows.Children.Where(row => row.Alpha > 0).Select(row => (row.Name, row.Position.Y))];
    }

    private void AwaitResult() =>
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.GetSummary() is { isDisplayed: true }, most: 9));
}
