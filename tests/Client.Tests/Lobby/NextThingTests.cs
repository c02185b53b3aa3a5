using Kestrune.Client.Tests.Features;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>A player who has much to do in the lobby is called to one thing at a time.</summary>
public sealed class NextThingTests() : FeatureJourney(experience: Levels.Start(14))
{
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
        AssertOrder();
        // A new road has nothing to do yet.
        Bg.M.player.level = Bg.M.lobby.MilestoneMinLevel;
        AssertOrder("milestone");

        Bg.V.lobby!.hourlyBonus.Collect();
        Await(() => !Bg.V.lobby.hourlyBonus.isReady);
        Live(0.5);
        var next = Assert.Single(Calling);

        next.UpdateIndicator(0);
        Live(0.5);
        Assert.NotSame(next, Assert.Single(Calling));
    }

    /// <summary>What the level has opened, then all that waits, then the others.</summary>
    private static void AssertOrder(string? newest = null)
    {
        var panel = Bg.V.lobby!.sideGamesContainer.Find<MetaPanelView>()!;
        panel.Arrange();
        var buttons = panel.Node.Children.ToList();
        if (newest != null)
            Assert.Equal(newest, buttons[0].Name);
        var isWaiting = buttons.Skip(1).Select(button => button.Find<ButtonIndicator>() != null).ToList();
        Assert.Equal(isWaiting.OrderDescending(), isWaiting);
    }
}
