/*
 * Raises the end of a plan by hand instead of waiting for it, and looks at what becomes of the
 * open lounge. Both tests use the steps of the inherited journey, in which `Await` lets the client
 * go on until a condition holds and `Live` lets some time pass.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>What happens to a lounge when the time of its plan is up.</summary>
public sealed class TimeUpTests() : FeatureJourney(experience: Levels.Start(20))
{
    [Theory]
    [InlineData("bingo")]
    [InlineData("achievements")]
    [InlineData("battlepass")]
    public void A_lounge_that_closes_by_itself_says_why(string name)
    {
        FeatureControllerBase feature = name switch
        {
            "bingo" => Bg.C.bingo,
            "achievements" => Bg.C.achievements,
            _ => Bg.C.battlepass,
        };
        Await(() => feature.isPlanActive && IsLobbyClear());
        feature.OpenPopup();
        Await(() => feature.popup is { isDisplayed: true });
        Live(1);
        // Each pass has a timer of its own.
        (feature == Bg.C.battlepass ? Bg.C.battlepass.plan!.planTimer.onPlanTimerEnd : feature.onPlanTimerEnd).Raise();
        Await(() => Bg.C.popups.activePopup is TimeUpPopup { isDisplayed: true });
        var message = (TimeUpPopup)Bg.C.popups.activePopup!;
        Assert.Equal(
            Bg.M.text.GetText($"{name} lobby name"),
            message.Node.Descendant("nameText")!.Get<TextField>()!.text
        );
        Press(message.Node, "okButton");
        Await(() => feature.isPlanActive && Bg.C.popups.activePopup != message);
        Assert.False(feature.isLoungeOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pass_that_ends_while_its_lounge_opens_closes_it(bool isThere)
    {
        var pass = Bg.C.battlepass;
        Await(() => pass.isPlanActive && IsLobbyClear());
        pass.OpenPopup();
        // Without this wait, the end is raised right after the lounge was asked for, so it can
        // come while the lounge is still on its way.
        if (isThere)
            Await(() => pass.isLoungeOpen);
        var last = pass.plan!;
        last.planTimer.onPlanTimerEnd.Raise();
        // The plan can be null between two plans, so the wait asks for a plan that is there and is
        // another object than the last one.
        Await(() => pass.plan is { } next && next != last);
        Live(2);
        Assert.Null(pass.popup);
    }
}
