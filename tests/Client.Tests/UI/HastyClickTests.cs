/*
 * Guards against clicks that were aimed at the board but land on a popup. The first test finds a
 * button as soon as it is shown, clicks it early and late, and expects only the late click to
 * count. The second lets a popup settle and checks that its buttons keep clear of three areas
 * where a player may just have clicked, in some cases with the Hebrew layout. Both hang exhibits
 * in a headless scene and read the active popup from the global popup manager.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Checks that late clicks on a board or a puzzle don't press buttons of a popup that has just opened.</summary>
public sealed class HastyClickTests
{
    /// <summary>
    /// The places where the last click of a turn may fall, in the scene's coordinates. The home
    /// board, for example, reaches from x = 598 to 970 and from y = 406 to 682.
    /// </summary>
    private static readonly SKRect HomeBoard = SKRect.Create(598, 406, 372, 276),
        OwnWell = SKRect.Create(986, 380, 66, 298),
        Done = SKRect.Create(1096, 348, 172, 84);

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
    [InlineData("OutOfPieces", "play")]
    public void A_click_that_was_meant_for_what_lies_behind_costs_nothing(string exhibit, string name)
    {
        using var stage = new Headless();
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        Button? button = null;
        // Polls until the button is active in the tree, for at most 5 seconds, so the times below
        // count from its first appearance.
        Assert.True(stage.RunUntil(() => (button = Find(name)) != null, 5));
        var clicks = 0;
        button!.OnClick.Add(() => clicks++);

        // A click after 0.45 seconds must be ignored, and one about 0.6 seconds later must work.
        // The button's guard has to end between the two.
        stage.Run(0.45);
        Click();
        Assert.Equal(0, clicks);
        stage.Run(0.6);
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

    [Theory]
    [InlineData("SummaryGammon", false)]
    [InlineData("SummaryGammon", true)]
    [InlineData("SummaryOffer", true)]
    [InlineData("SummaryGains", true)]
    [InlineData("TourneyWin", false)]
    [InlineData("TourneyWin", true)]
    [InlineData("TourneyWinRound", true)]
    [InlineData("SeriesEndRoundLost", true)]
    [InlineData("GameDoubleOffered", false)]
    [InlineData("GameRedoubleOffered", false)]
    public void Nothing_can_be_pressed_where_the_last_checker_was_clicked(string exhibit, bool isFromTheRight)
    {
        using var stage = new Headless();
        var shown = Exhibit.All.Single(e => e.Name == exhibit);
        shown.Hang(stage.Scene, isFromTheRight ? BgLang.Hebrew : BgLang.English);
        // Buttons may still move while the popup comes, so their bounds are read a second after
        // the exhibit's own time.
        stage.Run(shown.After + 1);
        var popup = Bg.C.popups.activePopup!.Node;
        // Buttons that can't be hit are left out, since a click on them would do nothing.
        foreach (var button in popup.FindAll<Button>().Where(button => button.Node.Hittable))
        {
            var box = button.Node.WorldBounds;
            Assert.False(HomeBoard.IntersectsWith(box), $"{button.Node.Path} at {box}");
            Assert.False(OwnWell.IntersectsWith(box), $"{button.Node.Path} at {box}");
            Assert.False(Done.IntersectsWith(box), $"{button.Node.Path} at {box}");
        }
    }

    /// <summary>
    /// Gives null while there is no manager, no active popup or no such node, and also while the
    /// node or a parent is inactive, so it can be polled from the first frame on.
    /// </summary>
    private static Button? Find(string name) =>
        Bg.C.popups?.activePopup?.Node.Descendant(name) is { IsActiveInTree: true } node ? node.Get<Button>() : null;
}
