/*
 * Checks the two edges of Wait.Seconds inside loops: a remainder too small to matter, and a wait
 * of zero that repeats for ever. Both routines run on a stage whose clock the test moves by hand.
 */
using System.Collections;

namespace Kestrune.Stage.Tests;

/// <summary>Waits of routines for some time.</summary>
public sealed class WaitTests
{
    [Fact]
    public void A_loop_that_waits_for_the_rest_of_a_time_leaves_a_frame_that_comes_a_hair_too_early()
    {
        using var stage = new Headless();
        stage.Run();
        var (end, rounds) = (stage.Scene.Clock.Time + 1, 0);
        var routine = stage.Scene.Routines.Start(Rest());
        // Stops 5 ticks, or half a microsecond, before the end, so the loop wakes with a tiny
        // remainder and has to wait once more.
        stage.Time.Advance(TimeSpan.FromSeconds(1) - TimeSpan.FromTicks(5));
        stage.Scene.Step();
        stage.Run();
        Assert.True(routine.IsDone);
        Assert.InRange(rounds, 1, 3);

        IEnumerator Rest()
        {
            // The limit of 1000 rounds ends the loop even if the clock stands still, so a failure
            // shows in the count instead of hanging the test.
            while (stage.Scene.Clock.Time < end && rounds++ < 1000)
                yield return Wait.Seconds(end - stage.Scene.Clock.Time);
        }
    }

    /// <summary>Otherwise a loop whose waits are all over at once would stop the whole program.</summary>
    [Fact]
    public void A_routine_that_waits_for_nothing_any_more_fails_alone()
    {
        using var stage = new Headless();
        var problems = new List<Problem>();
        stage.Scene.Failed += problems.Add;
        var routine = stage.Scene.Routines.Start(Spin());
        stage.Run();
        Assert.True(routine.HasFailed);
        Assert.Single(problems);

        static IEnumerator Spin()
        {
            while (true)
                yield return Wait.Seconds(0);
        }
    }
}
