using Kestrune.Client.Core;
using Kestrune.Client.Game;
using Kestrune.Client.Meta;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a game brings the quest on, and its end pays dice or a board.</summary>
public sealed class QuestJourneyTests : FeatureJourney
{
    private static DynamicQuestPopup? Popup => Bg.C.popups.GetActivePopup<DynamicQuestPopup>();

    private static QuestModel? Quest => Bg.C.quest.ResolveCurrentQuest();

    [Fact]
    public void A_game_brings_the_quest_on()
    {
        Await(() => Quest != null);
        PlayUntil(() => Bg.C.game.IsSummaryDisplayed());
        Assert.True(Quest!.currentQuestPoints >= 25);
        var panel = Bg.C.game.GetSummary()!.Node.Find<DiceQuestEndGameProgressView>(includeInactive: true)!;
        Await(() => panel.Node.Descendant("container")!.Active);
    }

    [Fact]
    public void The_last_stage_pays_everything_and_the_quest_is_over()
    {
        Await(() => Quest != null);
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<System.Text.Json.Nodes.JsonObject>("dice", player)!;
            kept["progress"]!["points"] = 2000;
            work.Write("dice", player, kept);
            return true;
        });
        Await(() => Quest?.status == QuestModel.DICE_QUEST_STATUS_COMPLETED);
        var (kind, skin) = (Quest!.questType!.name, Quest.skinId);
        Press(Bg.V.lobby!.sideGamesContainer.Descendant("quest")!, "btn");
        Await(() => Popup?.Node.Descendant("collectButton") is { IsActiveInTree: true });
        Live(4);
        Press(Popup!.Node.Descendant("completedView")!, "collectButton");
        Await(() => Quest == null && Popup == null);
        Live(6);
        var (coins, gems) = (Bg.M.player.balance, Bg.M.player.gemBalance);
        Assert.Equal(
            (coins, gems, 1L),
            Own(goods => (goods.Count(Good.Coins), (int)goods.Count(Good.Gems), goods.Count(kind, skin)))
        );
        Await(() => (kind == Good.Dice ? Bg.M.player.diceSkinId : Bg.M.player.selectedBoardId) == skin);
    }
}
