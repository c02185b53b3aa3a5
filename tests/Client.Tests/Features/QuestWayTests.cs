using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the way to a quest's next prize is told.</summary>
public sealed class QuestWayTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(60, 904, 1, "7 wins to go")]
    [InlineData(60, 904, 1.5f, "5 wins to go")]
    [InlineData(60, 1299, 1, "1 win to go")]
    // Older servers don't say what a win brings.
    [InlineData(0, 920, 1, "220/600")]
    public void The_next_prize_says_how_far_it_is(int win, int points, float momentum, string text)
    {
        SampleLobby.Fill();
        Quests.Open(points);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        quest.winPoints = win;
        (quest.currentMomentumStage!.factor, quest.currentMomentumStage.endDate) = (momentum, quest.endDate);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(2);
        var next = Bg.C.popups.activePopup!.Node.FindAll<QuestDieView>().Find(die => die.stageModel.index == 3)!;
        Assert.Equal(text, next.Node.Descendant("wayLeft")!.Get<Label>()!.Text);
    }
}
