using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>Popups that come by themselves, while the hand still plays, and have buttons that cost something.</summary>
public sealed class HastyClickTests
{
    [Theory]
    [InlineData("TourneyWin", "actionButton")]
    [InlineData("TourneyWinRound", "actionButton")]
    [InlineData("TourneyLoose", "actionButton")]
    [InlineData("SeriesEndRoundLost", "actionButton")]
    [InlineData("SummaryGammon", "rematchBtn")]
    [InlineData("SummaryGammon", "newGameBtn")]
    [InlineData("SummaryLost", "rematchBtn")]
    [InlineData("GameDoubleOffered", "acceptButton")]
    [InlineData("GameDoubleOffered", "redoubleButton")]
    [InlineData("GameDoubleOffered", "resignButton")]
    [InlineData("GameRedoubleOffered", "acceptButton")]
    public void A_click_that_was_meant_for_the_board_costs_nothing(string exhibit, string name)
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        Button? button = null;
        Assert.True(stage.RunUntil(() => (button = Find(name)) != null, 5));
        var clicks = 0;
        button!.OnClick.Add(() => clicks++);

        stage.Run(0.45);
        Click();
        Assert.Equal(0, clicks);
        stage.Run(0.5);
        Click();
        Assert.Equal(1, clicks);

        void Click()
        {
            var pointer = stage.Scene.System<Pointer>();
            pointer.Press(button.Node.WorldCenter);
            stage.Run();
            pointer.Release(button.Node.WorldCenter);
            stage.Run();
        }
    }

    private static Button? Find(string name) =>
        Bg.C.popups?.activePopup?.Node.Descendant(name) is { IsActiveInTree: true } node ? node.Get<Button>() : null;
}
