/*
 * Runs the client on a ClientStage and checks when the lounge of Bg.C.monopoly accepts input. Hold
 * blocks the lounge until the returned handle is disposed, the promise passed in is settled, or
 * the routine that took the hold fails. Changes of interactability land in _heard, so [false,
 * true] stands for one block and one release. Tests move time on with Run, which places a step
 * inside or after a wait.
 */
using System.Collections;
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>When a lounge accepts input, and what holds it.</summary>
public sealed class LoungeHoldTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly List<bool> _heard = [];

    /// <summary>
    /// Field initialisers run before this body, so the stage has been made by the time Bg.C is
    /// used.
    /// </summary>
    public LoungeHoldTests() => Feature.onInteractableChange.Add(_heard.Add);

    private static FeatureControllerBase Feature => Bg.C.monopoly;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("ends")]
    [InlineData("fails")]
    [InlineData("is stopped")]
    [InlineData("loses its lounge")]
    public void Whatever_becomes_of_a_show_frees_the_lounge(string fate)
    {
        // Show waits 0.2 s. The first run of 0.1 s stops inside that wait, where a stop or the
        // loss of the lounge strikes; the second brings the total to 0.3 s, past its end.
        var show = Feature.baseFeature.StartRoutine(Show());
        _client.Run(0.1);
        Assert.False(Feature.isInteractable);
        if (fate == "is stopped")
            show.Stop();
        if (fate == "loses its lounge")
            Feature.ExitFeature();
        _client.Run(0.2);
        Assert.Equal([false, true], _heard);

        IEnumerator Show()
        {
            // Leaving the iterator by its end or by an exception disposes the hold. A stopped
            // routine gets there only when its iterator is disposed.
            using var hold = Feature.Hold("a show");
            yield return Wait.Seconds(0.2);
            if (fate == "fails")
                throw new InvalidOperationException("This view is broken.");
        }
    }

    /// <summary>A show that has failed must not leave the lounge waiting for a prize that nobody can take.</summary>
    [Fact]
    public void What_ends_in_another_place_ends_with_a_show_that_fails_on_the_way()
    {
        Feature.baseFeature.StartRoutine(Show());
        _client.Run(0.1);
        Assert.Equal([false, true], _heard);

        static IEnumerator Show()
        {
            // The handle is dropped, so nothing here disposes it: the release has to come from the
            // failure of the routine.
            Feature.Hold("a prize that waits to be taken");
            yield return null;
            throw new InvalidOperationException("This view is broken.");
        }
    }

    [Fact]
    public void A_lounge_that_nobody_has_seen_holds_nobody_up()
    {
        var desk = Answers.From(host => new DiceBoardDesk(host));
        desk.LogIn();
        desk.Ask("Q4");
        Bg.C.popups.ShowPopup(MessagePopup.Create("Something else comes first."), removeCurrent: true, fifo: false);
        Feature.OpenPopup(show: false, fifo: true).Done(_ => { });
        _client.Run(0.2);
        Assert.True(Feature.isLoungeOpen);
        // Not disposed in this test. The lounge must become free because its popup, queued behind
        // the message, is cleared before it was shown.
        Feature.Hold("a show");
        Bg.C.popups.ClearAllPopups();
        _client.Run(0.1);
        Assert.True(Feature.isInteractable);
    }

    /// <summary>A player who has just paid to go on, for example, mustn't be sent back to the lobby.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_another_login_a_lounge_closes_when_its_show_is_over_unless_the_player_goes_on(bool goesOn)
    {
        var desk = Answers.From(host => new DiceBoardDesk(host));
        desk.LogIn();
        desk.Ask("Q4");
        Feature.OpenPopup(show: true, fifo: true).Done(_ => { });
        _client.Run(2);
        var show = Feature.Hold("a show");
        Bg.C.popups.ClearSeenPopups();
        // This promise is already settled and holds nothing back, yet the request alone must keep
        // the lounge open after the show.
        if (goesOn)
            Feature.Hold("a request", Promise.Resolved());
        _client.Run(1);
        Assert.True(Feature.isLoungeOpen);
        show.Dispose();
        _client.Run(5);
        Assert.Equal(goesOn, Feature.isLoungeOpen);
    }

    [Fact]
    public void An_answer_frees_only_what_waited_for_it()
    {
        var request = new Promise();
        Feature.Hold("a request", request);
        var show = Feature.Hold("a show");
        request.Reject(new TimeoutException());
        Assert.Equal("a show 0 s", Feature.holders);
        show.Dispose();
        // A second disposal, like a promise settled beforehand, must raise no change: _heard would
        // grow beyond two entries.
        show.Dispose();
        Feature.Hold("a request that was answered at once", Promise.Resolved());
        Assert.Equal([false, true], _heard);
    }
}
