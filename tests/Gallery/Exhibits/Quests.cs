using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The dice quest, with answers from the server's own desk.</summary>
public static class Quests
{
    [Exhibit(After = 2.5)]
    public static void DiceQuest(Node screen) => Show(points: 904, collected: 1);

    /// <summary>A quest with nothing to collect, in which the button of the dearest table stands out.</summary>
    [Exhibit(After = 2.5)]
    public static void DiceQuestOnTheWay(Node screen) => Show(points: 904, collected: 2);

    [Exhibit(After = 2.5)]
    public static void DiceQuestBegins(Node screen) => Show(points: 0);

    /// <summary>The card of the second stop stands beside the great prize.</summary>
    [Exhibit(After = 2.5)]
    public static void DiceQuestSecondStop(Node screen) => Show(points: 480, collected: 1);

    /// <summary>A quest whose stages pay two things at once.</summary>
    [Exhibit(After = 2.5)]
    public static void DiceQuestTwoPrizes(Node screen) =>
        Show(points: 480, change: quest => quest.questStages.ForEach(stage => stage.goods!.Goods.Add(new GoodGem(3))));

    [Exhibit(After = 5)]
    public static void DiceQuestCompleted(Node screen) => Show(points: 4000, collected: 3);

    [Exhibit(After = 2.5)]
    public static void CannonQuest(Node screen) => Show(points: 736, collected: 1, kind: "C");

    /// <summary>A cannon without a ball.</summary>
    [Exhibit(After = 2.5)]
    public static void CannonQuestEmpty(Node screen) => Show(points: 904, collected: 2, kind: "C");

    [Exhibit(After = 2.5)]
    public static void SagaQuest(Node screen) => Show(points: 800, collected: 1, kind: "S");

    [Exhibit(After = 5)]
    public static void SagaQuestCompleted(Node screen) => Show(points: 4000, collected: 3, kind: "S");

    [Exhibit(After = 2.5)]
    public static void PromoQuest(Node screen) => Show(points: 800, collected: 1, kind: "N");

    /// <summary>Games have brought the player from the first stage into the third.</summary>
    [Exhibit(After = 2.6)]
    public static void PromoQuestTravels(Node screen) =>
        Show(points: 904, kind: "N", change: quest => quest.shownPoints = 60);

    [Exhibit(After = 2.5)]
    public static void PromoQuestBegins(Node screen) => Show(points: 0, kind: "N");

    /// <summary>A quest in which only the great prize is left to win.</summary>
    [Exhibit(After = 2.5)]
    public static void PromoQuestLastStage(Node screen) => Show(points: 3500, collected: 4, kind: "N");

    /// <summary>The prizes of a player whose stakes are millions.</summary>
    [Exhibit(After = 2.5)]
    public static void PromoQuestMillions(Node screen) =>
        Show(
            points: 904,
            kind: "N",
            change: quest => quest.questStages.ForEach(stage => stage.goods!.GetGood<GoodCoins>()?.Quantity *= 50_000)
        );

    /// <summary>A quest whose time is up, with prizes that can still be collected.</summary>
    [Exhibit(After = 2.5)]
    public static void PromoQuestOver(Node screen) =>
        Show(points: 904, kind: "N", change: quest => quest.endDate = Now.Seconds);

    [Exhibit(After = 2.5)]
    public static void PromoQuestCompleted(Node screen) => Show(points: 4000, collected: 5, kind: "N");

    [Exhibit]
    public static void QuestStageGoods(Node screen)
    {
        var goods = new QuillmarGoodsList([
            new GoodCollectiblePack(1, maxRarity: 3),
            new GoodCollectiblePack(1, maxRarity: 3, isJoker: true),
            new GoodVoucher(1, entryCost: 500),
        ]);
        Views
            .Create("quests/stageGoods", screen)
            .Get<SeasonalStageView>()!
            .Init(SeasonalStageView.State.Active, new() { index = 2, goods = goods });
    }

    [Exhibit]
    public static void QuestInfo(Node screen) => ShowInfo("D");

    [Exhibit]
    public static void QuestInfoSaga(Node screen) => ShowInfo("S");

    [Exhibit]
    public static void QuestInfoPromo(Node screen) => ShowInfo("N");

    private static void ShowInfo(string kind)
    {
        SampleLobby.Fill();
        Open(points: 0, kind: kind);
        QuestInfoPopup
            .CreateAsync(Bg.C.quest.ResolveCurrentQuest()!)
            .Then(popup => Bg.C.popups.ShowPopup(popup, true, true))
            .Done();
    }

    [Exhibit(After = 2.6)]
    public static void SummaryQuestMomentum(Node screen) => End(points: 200);

    [Exhibit(After = 10)]
    public static void SummaryQuest(Node screen) => End(points: 200);

    [Exhibit(After = 7)]
    public static void SummaryQuestStage(Node screen) => End(points: 280);

    [Exhibit(After = 15)]
    public static void SummaryQuestDone(Node screen) => End(points: 3990);

    /// <summary>A double in a game has brought the player a bag of points for the quest.</summary>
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

    /// <summary>The quest's panel in a game was clicked and explains itself.</summary>
    [Exhibit(After = 3)]
    public static void GameQuestMomentum(Node screen)
    {
        GameQuestBag(screen);
        FrameHooks.OnEnterFrame(
            100,
            () => screen.Scene.Root.Descendant("quest")!.Descendant("tooltipBtn")!.Get<Button>()!.Click()
        );
    }

    /// <param name="points">The points that the player has.</param>
    /// <param name="collected">The number of stages whose prizes were collected.</param>
    /// <param name="kind">The kind of quest: "D" for dice, "C" for a cannon, "S" for a saga, "N" for a promotion.</param>
    /// <param name="looks">The bundle with the quest's pictures; null for that of the plan.</param>
    public static DeskStand<QuestDesk> Open(long points, int collected = 0, string kind = "D", string? looks = null)
    {
        Bg.C.goods.LoadCommonBundle();
        var plan = QuestPlan.Load();
        var quest = Array.Find(plan.Quests, quest => quest.Kind == kind)!;
        quest = quest with { Looks = looks ?? quest.Looks };
        var desk = Answers.From(host => new QuestDesk(host, plan with { Quests = [quest] }));
        desk.Enrich();
        desk.Desk.Do(desk.Player, (_, progress) => progress.Points = points);
        desk.LogIn();
        var model = Bg.C.quest.ResolveCurrentQuest()!;
        foreach (var table in model.tableList.Select(Tables.Load().Find))
            SampleLobby.AddSpecialTable(table!);
        foreach (var stage in model.questStages.Take(collected).ToList())
            desk.Ask("B4", 1, QuillmarMessages.Group(model.id, stage.stageId));
        return desk;
    }

    /// <param name="change">Changes the quest before it is shown.</param>
    private static void Show(long points, int collected = 0, string kind = "D", Action<QuestModel>? change = null)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Open(points, collected, kind);
        change?.Invoke(Bg.C.quest.ResolveCurrentQuest()!);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
    }

    /// <summary>Shows the end of a won game that has counted for the quest.</summary>
    private static void End(long points)
    {
        var desk = Open(points);
        var quest = Bg.C.quest.ResolveCurrentQuest()!;
        var stage = quest.currentStage!;
        Endings.End(
            "R",
            before: () =>
            {
                var table = Tables.Load().Cheapest;
                for (var i = 0; i < 2; i++)
                    desk.Play(new DiceThrown(desk.Player, 1, table, new(4, 4)));
                desk.Finish(table, hasWon: true);
                (Bg.M.game.boostBagId, Bg.M.game.boostBagsAmount) = (1, 2);
                Bg.M.game.lastDiceQuestMomentumModel = quest.currentMomentumStage!;
                desk.Ask("D1");
                Bg.M.game.lastDiceQuestStageModel = stage;
                (Bg.M.game.currentDiceQuestId, Bg.M.game.questMomentumFactor) = (quest.id, 1.5f);
            }
        );
    }
}
