using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The fuse that burns towards the safe as the prizes of challenges are collected.</summary>
public sealed class ChallengesFuseTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>The popup asks for the challenges when it opens, and usually gets those that it already shows.</summary>
    [Fact]
    public void The_fuse_burns_on_when_the_same_challenges_are_told_again()
    {
        Missions.Challenges(_client.Stage.Root);
        Assert.True(_client.Stage.RunUntil(() => Popup is { isDisplayed: true }, most: 10));
        _client.Run(0.2);
        var fuse = Popup!.Node.Descendant("progressBar")!;
        Popup.ShowMissions();
        var before = fuse.Width;
        _client.Run(5);
        Assert.True(fuse.Width < before - 20, $"{before} to {fuse.Width}");
    }

    private static ChallengesPopup? Popup => Bg.C.popups.GetActivePopup<ChallengesPopup>();
}
