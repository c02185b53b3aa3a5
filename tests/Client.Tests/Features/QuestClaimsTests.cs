using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the prizes of a quest's stages are collected, and how the next quest takes its place.</summary>
public sealed class QuestClaimsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>A refusal doesn't name its stage, but answers come in the order of the requests.</summary>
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

    /// <summary>The first answer ends the waiting for all, so that a lost connection isn't noticed by the other requests.</summary>
    [Fact]
    public void Those_without_an_answer_can_be_asked_for_again_after_a_lost_connection()
    {
        Bg.C.comms.mocks.Add(new SilentServer());
        var heard = new List<string>();
        foreach (var stage in new[] { 7, 3 })
            Bg.C.quest.SendClaimStageReward(1, stage, goods => heard.Add($"{stage}: {goods != null}"));
        Answers.Receive("B4{0,1,{1,7},{{C,50}},2000}");
        Bg.C.onDisconnected.SafeInvoke();
        Assert.Equal(["7: True", "3: False"], heard);
    }

    /// <summary>The first request's time runs out while the second one waits. The player is told of the lost connection anyway.</summary>
    [Fact]
    public void One_that_is_asked_for_again_after_a_lost_connection_is_shown()
    {
        Bg.C.comms.mocks.Add(new SilentServer());
        var heard = new List<bool>();
        Ask();
        _client.Run(8);
        Bg.C.onDisconnected.SafeInvoke();
        Ask();
        _client.Run(4);
        Assert.Null(Bg.C.popups.activePopup);
        Answers.Receive("B4{0,1,{1,3},{{C,50}},2000}");
        Assert.Equal([false, true], heard);

        void Ask() => Bg.C.quest.SendClaimStageReward(1, 3, goods => heard.Add(goods != null));
    }

    /// <summary>The popup that asked first may have been closed meanwhile.</summary>
    [Fact]
    public void Whoever_asks_last_gets_the_answer()
    {
        Bg.C.comms.mocks.Add(new SilentServer());
        var heard = new List<string>();
        foreach (var popup in new[] { "closed", "open" })
            Bg.C.quest.SendClaimStageReward(1, 3, goods => heard.Add($"{popup}: {goods?.GetGoodsCoinsValue()}"));
        Answers.Receive("B4{0,1,{1,3},{{C,50}},2000}");
        Assert.Equal(["open: 50"], heard);
    }

    /// <summary>A double that ends the game brings a bag, whose points are in the sum that comes with the game's end.</summary>
    [Fact]
    public void A_bag_counts_once_though_the_game_ends_with_it()
    {
        Quests.Open(points: 230);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        Answers.Receive($"D5{{{Bg.M.player.user_id},101,{quest.id},1,6,1}}");
        Assert.Equal(236, quest.currentQuestPoints);
        Bg.C.quest.UpdateDiceQuestStagesData(quest.id, QuillmarMessages.Group(1, 0, 296, 300));
        _client.Run();
        Assert.Equal(296, quest.currentQuestPoints);
    }

    [Fact]
    public void A_refusal_is_told_over_the_quest()
    {
        Bg.C.comms.mocks.Add(new SilentServer());
        SampleLobby.Fill();
        Quests.Open(points: QuestPlan.Load().Stages[0].Points);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(3);
        var popup = Bg.C.popups.activePopup!.Node;
        _client.Click(popup.FindAll<Button>().First(button => button.Node.Name == "collectBtn").Node);
        Answers.Receive("B4{2,1}");
        _client.Run(0.5);
        Assert.NotNull(popup.Find<MessagePopup>());
    }

    /// <summary>The client asks for the next quest even if the player hasn't completed the last one.</summary>
    [Theory]
    [InlineData(QuestModel.DICE_QUEST_STATUS_RUNNING)]
    [InlineData(2)]
    public void The_next_quest_is_asked_for_when_one_has_ended(int status)
    {
        var server = new SilentServer();
        Bg.C.comms.mocks.Add(server);
        Quests.Open(points: 0);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        (quest.status, quest.endDate) = (status, DateUtils.UnixTimestamp() + 5);
        Bg.M.quests.onQuestUpdate.SafeInvoke();
        _client.Run(4);
        Assert.Equal(0, server.Asked);
        _client.Run(4);
        Assert.Equal(1, server.Asked);
    }

    [Fact]
    public void A_popup_of_a_quest_that_is_over_gives_way_to_the_next_one()
    {
        SampleLobby.Fill();
        var desk = Quests.Open(points: 0);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(2);
        var (popup, shown) = (Bg.C.popups.activePopup!, Bg.C.quest.ResolveCurrentQuest()!);
        // A new message about the quest that is shown leaves its popup open.
        desk.Ask("D1");
        _client.Run(2);
        Assert.Same(popup, Bg.C.popups.activePopup);

        shown = Bg.C.quest.ResolveCurrentQuest()!;
        shown.endDate = DateUtils.UnixTimestamp() - 1;
        Bg.M.quests.quests =
        [
            new()
            {
                id = shown.id + 1,
                questType = shown.questType,
                skinId = shown.skinId,
                status = shown.status,
                endDate = shown.endDate + 100,
                stagesNum = shown.stagesNum,
                questStages = shown.questStages,
            },
        ];
        _client.Run(2);
        Assert.IsType<DynamicQuestPopup>(Bg.C.popups.activePopup);
        Assert.NotSame(popup, Bg.C.popups.activePopup);
    }

    [Fact]
    public void A_completed_quest_still_says_how_long_its_prizes_wait()
    {
        SampleLobby.Fill();
        Quests.Open(points: QuestPlan.Load().Stages[^1].Points, kind: "C");
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(2);
        Assert.Equal(1, Bg.C.popups.activePopup!.Node.Descendant("timer")!.Alpha);
    }

    [Theory]
    [InlineData("D")]
    [InlineData("N")]
    public void Prizes_in_sight_are_taken_before_the_next_quest_begins(string kind)
    {
        var server = new SilentServer();
        Bg.C.comms.mocks.Add(server);
        SampleLobby.Fill();
        Quests.Open(points: QuestPlan.Load().Stages[0].Points, kind: kind);
        Bg.C.quest.ResolveCurrentQuest()!.endDate = DateUtils.UnixTimestamp() + 4;
        Bg.M.quests.onQuestUpdate.SafeInvoke();
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        _client.Run(7);
        Assert.Equal(0, server.Asked);
        Bg.C.popups.activePopup!.Close();
        _client.Run(2);
        Assert.Equal(1, server.Asked);
    }

    private sealed class SilentServer : MockComms
    {
        private readonly object?[]? _answer = null;

        /// <summary>How often the client has asked for the quest.</summary>
        public int Asked { get; private set; }

        [Answer("B4")]
        private object?[]? Wait() => _answer;

        [Answer("D1")]
        private object?[]? Count()
        {
            Asked++;
            return _answer;
        }
    }
}
