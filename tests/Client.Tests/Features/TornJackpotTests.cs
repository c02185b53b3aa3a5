using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>Tests a small jackpot of the picker whose prize is still being shown when the next plan begins.</summary>
public sealed class TornJackpotTests() : FeatureJourney(experience: Levels.Start(5))
{
    [Fact]
    public void A_jackpot_that_pays_as_the_plan_ends_is_shown_to_its_end()
    {
        Await(() => Bg.C.picker.isPlanActive && IsLobbyClear());
        GoToEnd(Bg.C.picker, 12);
        OpenLounge("picker");
        // Answers take as long as from a distant server. The next plan is asked for a second after the end.
        Room.Server.Mischief.Delay = TimeSpan.FromSeconds(0.1);
        Await(() => Bg.C.picker.remainingSeconds <= 1);
        Live(1.2);
        var row = Bg.C.picker.GetSubView<IMiniJackpotGroup>()!;
        var show = Bg.C.picker.baseFeature.StartRoutine(row.CollectionRoutine(0, new(new GoodCoins(50)), 1));
        Await(() => show.IsDone);
        Assert.False(show.HasFailed);
    }
}
