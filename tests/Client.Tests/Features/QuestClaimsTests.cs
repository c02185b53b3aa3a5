using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>Prizes of several stages that are collected at once.</summary>
public sealed class QuestClaimsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>A refusal doesn't say for which stage it is; answers come in the order of the questions.</summary>
    [Fact]
    public void One_that_is_refused_leaves_the_others_alone()
    {
        Bg.C.comms.mocks.Add(new SilentServer());
        var heard = new List<string>();
        foreach (var stage in new[] { 7, 3 })
            Bg.C.quest.SendClaimStageReward(
                1,
                stage,
                goods => heard.Add($"{stage}: {goods?.GetGoodsCoinsValue() ?? 0}")
            );
        Answers.Receive("B4{1,1}");
        Assert.Equal(["7: 0"], heard);
        Answers.Receive("B4{0,1,{1,3},{{C,50}},2000}");
        Assert.Equal(["7: 0", "3: 50"], heard);
    }

    private sealed class SilentServer : MockComms
    {
        private readonly object?[]? _answer = null;

        [Answer("B4")]
        private object?[]? Wait() => _answer;
    }
}
