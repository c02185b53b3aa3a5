/*
 * Opens two gallery scenes about missions on a headless stage and sets the missions' dates close
 * to the present, so that a countdown can be watched within seconds. The stage runs until a view
 * has appeared, and then its nodes are read.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The challenge that a game's result shows, and the countdown to the next challenges.</summary>
public sealed class SummaryChallengeTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static SummaryChallengeHeaderView? Header =>
        Bg.C.game.GetSummary()?.Node.Find<SummaryChallengeHeaderView>();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_challenges_count_is_shown_until_the_mission_is_over()
    {
        Missions.SummaryChallenge(_client.Stage.Root);
        // Single also checks that the scene has just one mission. It ends soon enough for the
        // second wait below to see it.
        Bg.M.lobby.missions.Values.Single().endDate = Now.Seconds + 10;
        Assert.True(_client.Stage.RunUntil(() => Header?.Node.Find<ProgressBar>() is { value: > 0 }, most: 9));
        var (bar, end) = (Header!.Node.Find<ProgressBar>()!, Header.Node.Descendant("expiredContainer")!);
        // The wait ends at whichever comes first, so a bar that is emptied before the end is shown
        // fails the next line.
        Assert.True(_client.Stage.RunUntil(() => end.Active || bar.value == 0, most: 15));
        Assert.True(end.Active);
    }

    [Fact]
    public void Whoever_has_met_all_challenges_sees_when_the_next_ones_begin()
    {
        Missions.ActiveChallengeNone(_client.Stage.Root);
        // 100 seconds are 1:40. Even after 9 seconds of waiting and one more, 1:30 is left, so the
        // text still begins with 00:01.
        Bg.M.lobby.missions[2] = new() { id = 2, startDate = Now.Seconds + 100 };
        Assert.True(_client.Stage.RunUntil(() => Bg.C.popups.activePopup is { isDisplayed: true }, most: 9));
        _client.Stage.Run(1);
        Assert.StartsWith("00:01:", Bg.C.popups.activePopup!.Node.Descendant("timerTxt")!.Find<Label>()!.Text);
    }
}
