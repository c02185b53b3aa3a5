using Kestrune.Client.Core;
using Kestrune.Client.Meta;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Play;
using Kestrune.Wire;

namespace Kestrune.Gallery;

/// <summary>The dice quest, as the server's own desk tells of it.</summary>
public static class Quests
{
    [Exhibit(After = 2.5)]
    public static void DiceQuest(Node screen) => Show(points: 480, collected: 1);

    [Exhibit(After = 2.5)]
    public static void DiceQuestBegins(Node screen) => Show(points: 0);

    [Exhibit(After = 5)]
    public static void DiceQuestCompleted(Node screen) => Show(points: 2000, collected: 3);

    [Exhibit]
    public static void QuestInfo(Node screen)
    {
        SampleLobby.Fill();
        Open(points: 0);
        Bg.C.popups.ShowPopup(QuestInfoPopup.Create(Bg.C.quest.ResolveCurrentQuest()!), true, true);
    }

    [Exhibit(After = 6)]
    public static void SummaryQuest(Node screen) => End(points: 200);

    [Exhibit(After = 6.5)]
    public static void SummaryQuestStage(Node screen) => End(points: 340);

    [Exhibit(After = 10)]
    public static void SummaryQuestDone(Node screen) => End(points: 1990);

    /// <summary>A double has brought a bag.</summary>
    [Exhibit(After = 2)]
    public static void GameQuestBag(Node screen)
    {
        var desk = Open(points: 200);
        Games.Open(_ =>
        {
            desk.Play(new GameJoined(desk.Player, 1, Tables.Load().Cheapest));
            Bg.C.quest.AwardQuestBoost(new(Bg.M.game.currentDiceQuestId, 1, 4, 1.5f));
        });
        Bg.M.game.currentDiceQuestId = Bg.C.quest.ResolveCurrentQuest()!.id;
    }

    public static DeskStand<QuestDesk> Open(long points, int collected = 0)
    {
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new QuestDesk(host));
        desk.Desk.Do(desk.Player, (_, progress) => progress.Points = points);
        desk.LogIn();
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        foreach (var stage in quest.questStages.Take(collected).ToList())
            desk.Ask("B4", 1, QuillmarMessages.Group(quest.id, stage.stageId));
        return desk;
    }

    private static void Show(long points, int collected = 0)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Open(points, collected);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
    }

    /// <summary>A won game has counted for the quest.</summary>
    private static void End(long points)
    {
        var desk = Open(points);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        var stage = quest.currentStage!;
        Endings.End(
            "R",
            before: () =>
            {
                desk.Finish(Tables.Load().Cheapest, hasWon: true);
                desk.Ask("D1");
                Bg.M.game.lastDiceQuestStageModel = stage;
                (Bg.M.game.currentDiceQuestId, Bg.M.game.questMomentumFactor) = (quest.id, 1.5f);
            }
        );
    }
}
