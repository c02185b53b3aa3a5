/*
 * Checks how routines wait for an animator and how it reckons the duration of states, using a
 * small view with two states on a headless stage. Tests advance time with Run and compare it with
 * the lengths given in the view. Log messages are gathered in a list, so that a missing state can
 * be recognised by its message.
 */
using System.Collections;

namespace Kestrune.Client.Tests;

/// <summary>Routines that wait for an animator's states.</summary>
public sealed class AnimatorExtensionsTests : IDisposable
{
    /// <summary>
    /// The intro lasts 1.5 seconds and leads on to idle, which lasts 1, so one state ends at 1.5
    /// and two at 2.5.
    /// </summary>
    private const string View = """
        <view size="100 100">
          <state name="intro" length="1.5"><fade from="0" to="1" /><go to="idle" /></state>
          <state name="idle" length="1"><fade from="1" to=".5" /></state>
        </view>
        """;

    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public AnimatorExtensionsTests() => QuillmarLogger.OnLog += (text, _) => _log.Add(text);

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(1, 1.45, 1.6)]
    [InlineData(2, 2.45, 2.65)]
    public void A_routine_waits_for_so_many_states(int states, double before, double after)
    {
        var animator = _stage.Show<Animator>(View);
        var done = false;
        animator.Run(Steps());

        _stage.Run(before);
        Assert.False(done);
        // Runs only the rest, so that the total is "after": the routine must finish between the
        // two times.
        _stage.Run(after - before);
        Assert.True(done);

        IEnumerator Steps()
        {
            yield return animator.PlayStates("intro", states);
            done = true;
        }
    }

    [Fact]
    public void A_missing_state_is_logged_and_keeps_nobody_waiting()
    {
        var animator = _stage.Show<Animator>(View);
        var routine = animator.Run(animator.PlaySingleState("outro"));

        // No time has been run, so the routine must end at once when the state doesn't exist.
        Assert.True(routine.IsDone);
        Assert.Contains("could not find a state matching the string outro on layer 0 in animator small", _log);
    }

    [Fact]
    public void A_part_of_a_state_takes_its_share_of_the_time()
    {
        var animator = _stage.Show<Animator>(View);

        Assert.Equal(0.75, animator.PlayFromToNormalizedTimeAndReturnDuration("intro", 0.25f, 0.75f), 0.001);
        // The duration above is half of 1.5 seconds, but the remaining time counts to the state's
        // end: 1.5 * (1 - 0.25) = 1.125.
        Assert.Equal(1.125, animator.GetCurrentStateRemainingAnimationTime(), 0.001);
    }
}
