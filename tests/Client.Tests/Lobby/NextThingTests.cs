/*
 * Checks that one badge at most isn't quiet: none while the hourly bonus is ready, one after it is
 * collected, and another when that one's count drops to 0.
 */
using Kestrune.Client.Tests.Features;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>When several buttons in the lobby have badges, only one badge at a time is bright and wiggles.</summary>
public sealed class NextThingTests() : FeatureJourney(experience: Levels.Start(14))
{
    /// <summary>
    /// Collected anew at each use, since badges come and go while the client runs.
    /// </summary>
    private static List<ButtonIndicator> Waiting =>
        [
            .. Bg.V.lobby!.footerView.Node.FindAll<ButtonIndicator>(),
            .. Bg.V.lobby.sideGamesContainer.FindAll<ButtonIndicator>(),
        ];

    private static IEnumerable<ButtonIndicator> Calling => Waiting.Where(badge => !badge.isQuiet);

    [Fact]
    public void Of_all_that_waits_one_thing_calls_and_the_hourly_bonus_comes_first()
    {
        Await(IsLobbyClear);
        Await(() => Waiting.Count > 4);
        Live(0.5);
        Assert.Empty(Calling);
        Bg.V.lobby!.hourlyBonus.Collect();
        Await(() => !Bg.V.lobby.hourlyBonus.isReady);
        Live(0.5);
        var next = Assert.Single(Calling);

        next.UpdateIndicator(0);
        Live(0.5);
        var second = Assert.Single(Calling);
        Assert.NotSame(next, second);

        // The first badge has something to say again, but the turn stays with the second.
        next.UpdateIndicator(1);
        Live(0.5);
        Assert.Same(second, Assert.Single(Calling));
    }
}
