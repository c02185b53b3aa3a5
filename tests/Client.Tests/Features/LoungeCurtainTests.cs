using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>The curtain behind which lounges lay out the next tier.</summary>
public sealed class LoungeCurtainTests() : FeatureJourney(experience: Levels.Start(40))
{
    private static readonly string[] Names = ["bingo", "formula", "picker", "stickers", "tiles"];

    /// <summary>Clicks go through a curtain that is still opening, and would meet what the player can't see yet.</summary>
    [Fact]
    public void No_lounge_accepts_clicks_before_its_curtain_is_open()
    {
        var seen = new List<string>();
        foreach (var name in Names)
        {
            var feature = Bg.C.GetFeature(name);
            Await(() => feature.isPlanActive && IsLobbyClear());
            feature.OpenPopup();
            Await(() => feature.popup is { isDisplayed: true });
            Live(1);
            var curtain = feature.GetSubView<TransitionScreenView>()!;
            feature.baseFeature.StartRoutine(curtain.TransitionToIdleOn());
            Live(1);
            feature.onPlanChanged.Raise();
            var isHeld = !feature.isInteractable;
            Live(0.3);
            seen.Add($"{name}: {isHeld && !feature.isInteractable}");
            Await(() => feature.isInteractable);
            feature.ExitFeature();
            Await(() => feature.popup == null);
        }
        Assert.Equal(Names.Select(name => $"{name}: True"), seen);
    }
}
