/*
 * Plays one exhibit twice, each time in a headless scene of its own: once undisturbed and once
 * with a message popup laid over it for a while. Play describes the end state as text: the active
 * popup's type and close button, the features that can't be used, and the active nodes below the
 * popup. Both runs stop at the same scene time, so a difference between the two arrays means that
 * the cover has changed how the animation went on.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>Checks that a popup's animation ends as usual after another popup has covered it for a while.</summary>
public sealed class CoveredPopupTests
{
    private const double Covered = 12;
    private const double End = 45.5;

    [Theory]
    [InlineData("SnakesRoll", 2)]
    [InlineData("SnakesMania", 3)]
    [InlineData("FormulaJudged", 2)]
    [InlineData("FormulaGift", 3)]
    [InlineData("FormulaMissesPay", 3)]
    [InlineData("LuckyRingWon", 3)]
    [InlineData("LotteryWon", 3)]
    public void What_a_popup_shows_goes_on_when_it_is_seen_again(string exhibit, double at) =>
        Assert.Equal(Play(exhibit, null), Play(exhibit, at));

    /// <returns>What the active popup looks like in the end, and the features whose lounges can't be used then.</returns>
    private static string[] Play(string exhibit, double? coveredAt)
    {
        using var stage = new Headless();
        stage.Scene.Failed += problem => Assert.Fail(problem.ToString());
        Exhibit.Find(exhibit)!.Hang(stage.Scene);
        if (coveredAt is { } at)
        {
            stage.Run(at);
            var popup = Bg.C.popups.activePopup;
            var cover = MessagePopup.Create("lobby quit msg", 1);
            Bg.C.popups.DisplayPopup(cover, PopupDisplayMode.ShowAndKeep);
            stage.Run(Covered);
            cover.Close();
            // The same popup object has to come back before time goes on, as a new one of the same
            // type would start its animation afresh.
            Assert.True(stage.RunUntil(() => Bg.C.popups.activePopup == popup));
        }
        // The covered run has already spent time on the cover, so only the rest is played. With a
        // start at 3, at most 45.5 - 3 - 12 = 30.5 seconds remain.
        stage.Run(End - stage.Scene.Clock.Time);
        var shown = Bg.C.popups.activePopup!;
        return
        [
            $"{shown.GetType().Name} {shown.Node.Find<CloseButton>()?.button.IsUsable}",
            .. Bg.C.GetFeatures().Where(feature => !feature.isInteractable).Select(feature => feature.name),
            .. Describe(shown.Node),
        ];
    }

    private static IEnumerable<string> Describe(Node node) =>
        node
            .Children.Where(child => child.Active)
            .SelectMany(child =>
                Describe(child)
                    .Prepend(
                        $"{child.Path} {child.Get<Label>()?.Text} {child.Alpha:0.0} {child.Scale.X:0.0} {child.Position}"
                    )
            );
}
