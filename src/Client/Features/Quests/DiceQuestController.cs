using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// The dice quest: knows how far the player has come, collects what stages pay, and leads to the quest's popup. What the
/// server says of it stands in <see cref="QuestsModel"/>.
/// </summary>
public sealed partial class DiceQuestController
{
    public const int RED_DICE_SKIN_ID = 1;

    /// <summary>Seconds in which a prize has flown.</summary>
    private const float DeliveryTime = 4;

    private readonly FeatureTimer _timer = new();

    /// <summary>The next quest begins when this one ends, also for whoever has done all of it.</summary>
    private readonly FeatureTimer _nextQuestTimer = new();

    /// <summary>The stages whose prizes are on their way, and who waits for them: the first was asked for first.</summary>
    private readonly List<(int Stage, Action<QuillmarGoodsList?> Callback)> _claims = [];

    /// <summary>The quest whose popup has given way already.</summary>
    private int _left;

    public DiceQuestController()
    {
        _nextQuestTimer.onPlanTimerEnd.Add(() => Timer.Delay(1).Done(AskForNextQuest));
        Quests.onQuestUpdate += HandleQuestTimer;
        HandleQuestTimer();
    }

    public Signal<int> onPlanTimerUpdate => _timer.onPlanTimerUpdate;

    public Signal onPlanTimerEnd => _timer.onPlanTimerEnd;

    public int remainingSeconds => _timer.remainingSeconds;

    /// <summary>The last prize was collected: the message service hears of it when the popup closes.</summary>
    public bool TriggerQuestCompletionEvent { get; set; }

    private static QuestsModel Quests => Bg.M.quests;

    /// <summary>The quest that the player is on, or has yet to collect.</summary>
    public QuestModel? ResolveCurrentQuest() => Quests.quests.FirstOrDefault();

    public QuestModel? GetRunningDiceQuest()
    {
        var now = Now.Seconds;
        return Quests.quests.Find(quest =>
            quest.status == QuestModel.DICE_QUEST_STATUS_RUNNING && quest.startDate < now && now < quest.endDate
        );
    }

    public QuestModel? GetDiceQuestById(int id) => Quests.quests.Find(quest => quest.id == id);

    /// <summary>The quest for which the present game counts; none when it counts for none.</summary>
    public QuestModel? ResolveGameDiceQuest() =>
        Bg.M.game.currentDiceQuestId is > 0 and var id
        && GetDiceQuestById(id) is { status: QuestModel.DICE_QUEST_STATUS_RUNNING } quest
            ? quest
            : null;

    public bool HasRunningGameQuest([NotNullWhen(true)] out QuestModel? quest) =>
        (quest = ResolveGameDiceQuest()) != null;

    /// <summary>The first dice that everybody plays for; they wait for him.</summary>
    public bool IsRedDiceQuest() =>
        ResolveCurrentQuest() is { skinId: RED_DICE_SKIN_ID } quest && quest.questType == QuestType.Dice;

    public bool IsCompletedButNotAwardedQuest() => ResolveCurrentQuest() is { isCompleted: true };

    public void SendGetDiceQuestDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetDiceQuestDataCommand>());

    public void SendGetBoardsDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetBoardsCommand>());

    public void SendGetDiceDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetDiceCommand>());

    /// <summary>Resolved when the server has answered, whatever it said.</summary>
    public IPromise SetFavoredDiceId(int id) =>
        Bg.C.comms.SendAsync(BgMessages.Create<SetFavoredDiceCommand>(id)).ToPromise();

    /// <summary>Asks which tables have a boost for the quest.</summary>
    public void UpdateBoostOnTables() => Bg.C.comms.Send(BgMessages.Create<GetQuestBoostConfigCommand>());

    /// <param name="callback">Told what was paid; nothing when it wasn't, so that the player may try again.</param>
    public void SendClaimStageReward(int questId, int stageId, Action<QuillmarGoodsList?> callback)
    {
        // It is on its way already, and the popup that has asked for it may have closed since.
        if (_claims.FindIndex(claim => claim.Stage == stageId) is >= 0 and var asked)
        {
            _claims[asked] = (stageId, callback);
            return;
        }
        _claims.Add((stageId, callback));
        Bg.C.comms.SendAsync(
                BgMessages.Create<ClaimGoodsCommand>(
                    ClaimGoodsCommand.FEATURE_ID_QUEST_STAGE,
                    new[] { questId, stageId }
                )
            )
            .Done(
                _ => { },
                error =>
                {
                    Bg.ReportError($"The stage {stageId} can't be collected: {error.Message}");
                    Settle(stageId, null);
                }
            );
    }

    /// <summary>The server has answered a claim. A refusal doesn't say which: it is that which has waited longest.</summary>
    public void OnClaimStageRewardResponse(int questId, int stageId, QuillmarGoodsList? goods)
    {
        if (goods == null)
        {
            if (_claims.Count > 0)
                Settle(_claims[0].Stage, null);
            return;
        }
        if (GetDiceQuestById(questId) is { } quest)
        {
            quest.questStages.Find(stage => stage.stageId == stageId)?.state = QuestStageModel.AWARDED;
            if (quest.questStages.LastOrDefault()?.stageId == stageId)
                AnnounceCompletion(quest);
        }
        if (!Settle(stageId, goods))
            Bg.C.goods.UpdateGoods(goods);
        Timer.Delay(DeliveryTime).Done(AskForNextQuest);
        Quests.onQuestUpdate.SafeInvoke();
    }

    /// <param name="questId">One that is known.</param>
    /// <param name="group">Number of the stage, its first points, the present ones and its last.</param>
    public void UpdateDiceQuestStagesData(int questId, CompositeParam group)
    {
        if (GetDiceQuestById(questId) is not { } quest)
            return;
        quest.currentStageIndex = group.GetInt(0) - 1;
        quest.currentQuestPoints = group.GetLong(2);
        if (quest.currentStage is { } stage)
            (stage.startingDicePoints, stage.targetDicePoints) = (group.GetLong(1), group.GetLong(3));
        SetTags(quest);
    }

    /// <summary>Remembers a step forward, as stage and points, until the quest's views show it.</summary>
    public void CreateProgressToken(int questId, (int Step, long Progress) before, (int Step, long Progress) after)
    {
        if (GetDiceQuestById(questId) is { } quest && after.Progress > before.Progress)
            quest.shownPoints = Math.Min(quest.shownPoints ?? before.Progress, before.Progress);
    }

    /// <summary>What texts call a kind of quest.</summary>
    public static string WordOf(QuestType? type) =>
        type == QuestType.Board ? "board"
        : type == QuestType.Cannon ? "cannon"
        : type == QuestType.Saga ? "saga"
        : "dice";

    public static string ResolveCallToActionTextKey(QuestModel quest) =>
        $"{WordOf(quest.questType)} {quest.skinId} title txt";

    /// <summary>Tells the notifications where the player is.</summary>
    public void SetTags(QuestModel? quest)
    {
        var isRunning = quest?.status == QuestModel.DICE_QUEST_STATUS_RUNNING;
        Bg.C.notifications.SetIntTag("dice_id", isRunning ? quest!.id : -1);
        Bg.C.notifications.SetIntTag("dice_stage", isRunning ? quest!.currentStageIndex + 1 : -1);
    }

    public void OpenDiceQuest(bool show, bool fifo) =>
        CreatePopup()
            .Done(
                popup =>
                {
                    if (show)
                        Bg.C.popups.ShowPopup(popup, removeCurrent: true, fifo);
                    else
                        Bg.C.popups.AddPopUp(popup, fifo);
                },
                error =>
                    Bg.ReportError(
                        $"{Scene.Current.Clock.Frame}DiceQuestController.OpenDiceQuest error:{error.Message}"
                    )
            );

    /// <summary>Rejected when there is no quest.</summary>
    public IPromise<BgPopupBase> CreatePopup()
    {
        if (ResolveCurrentQuest() is not { } quest)
            return Promises.Reject<BgPopupBase>("No Running diceQuest Model, aborting SeasonalDiceQuestPopup");
        // Its tables join it when they are there.
        Bg.C.tables.ResquestTablesAsync(quest.tableList).DoneQuietly();
        return quest.questType == QuestType.Promo
            ? QuestBonanzaPopup.CreatePopup(quest)
            : DynamicQuestPopup.CreateAsync(quest).Then(BgPopupBase (popup) => popup);
    }

    /// <summary>
    /// Once a quest is over, the next one begins when it is asked for: not before the player has taken the prizes that he sees.
    /// </summary>
    public void AskForNextQuest()
    {
        if (ResolveCurrentQuest() is not { } quest || quest.endDate > Now.Seconds)
            return;
        var hasPrize =
            Bg.C.popups.activePopup is DynamicQuestPopup or QuestBonanzaPopup
            && (
                quest.questStages.Exists(stage => stage.state == QuestStageModel.COLLECTABLE)
                || Bg.C.popups.activePopup.Node.Find<QuestCompletedView>() != null
            );
        if (!hasPrize)
            SendGetDiceQuestDataCommand();
    }

    /// <summary>The popup of a quest that is over gives way to the next one's.</summary>
    public void LeadOn(BgPopupBase popup, QuestModel shown)
    {
        var next = ResolveCurrentQuest();
        if (shown.endDate > Now.Seconds || next?.id == shown.id || _left == shown.id)
            return;
        _left = shown.id;
        if (next == null)
            popup.Close();
        else
            OpenDiceQuest(show: true, fifo: true);
    }

    /// <summary>The popup of the quest closes: if the last prize was collected, the message about it comes.</summary>
    public void AnnounceLeaving()
    {
        if (!TriggerQuestCompletionEvent)
            return;
        TriggerQuestCompletionEvent = false;
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_QUEST_COMPLETION, true);
    }

    /// <summary>Asks for the message about a quest that is done, so that it is there when the popup closes.</summary>
    private void AnnounceCompletion(QuestModel quest)
    {
        TriggerQuestCompletionEvent = true;
        Bg.C.ims.RequestQuestCompletionData(quest.id).DoneQuietly();
    }

    private bool Settle(int stageId, QuillmarGoodsList? goods)
    {
        var index = _claims.FindIndex(claim => claim.Stage == stageId);
        if (index < 0)
            return false;
        var callback = _claims[index].Callback;
        _claims.RemoveAt(index);
        callback(goods);
        return true;
    }

    private void HandleQuestTimer()
    {
        _timer.StartTimer(GetRunningDiceQuest()?.endDate ?? 0);
        _nextQuestTimer.StartTimer(ResolveCurrentQuest()?.endDate ?? 0);
    }
}
