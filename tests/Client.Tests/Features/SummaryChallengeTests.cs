using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What a game's result shows of the challenge for which the game counted.</summary>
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
        Bg.M.lobby.missions.Values.Single().endDate = Now.Seconds + 10;
        Assert.True(_client.Stage.RunUntil(() => Header?.Node.Find<ProgressBar>() is { value: > 0 }, most: 9));
        var (bar, end) = (Header!.Node.Find<ProgressBar>()!, Header.Node.Descendant("expiredContainer")!);
        Assert.True(_client.Stage.RunUntil(() => end.Active || bar.value == 0, most: 15));
        Assert.True(end.Active);
    }
}
