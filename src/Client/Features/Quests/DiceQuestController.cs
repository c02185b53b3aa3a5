using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// The dice quest: knows the player's progress, collects the prizes of stages, and opens the quest's popup. What the server has
/// told is in <see cref="QuestsModel"/>.
/// </summary>
public sealed partial class DiceQuestController
{
    public const int RED_DICE_SKIN_ID = 1;

    /// <summary>The seconds for which a collected prize is shown before the next quest is asked for.</summary>
    private const float DeliveryTime = 4;

    private readonly FeatureTimer _timer = new();

    /// <summary>Counts down to the next quest, which begins when the present one ends.</summary>
    private readonly FeatureTimer _nextQuestTimer = new();

    /// <summary>The unanswered requests for prizes, the earliest first.</summary>
    private readonly List<Claim> _claims = [];

    /// <summary>The id of the quest whose popup was last closed or replaced because the quest was over.</summary>
    private int _left;

    public DiceQuestController()
    {
        _nextQuestTimer.onPlanTimerEnd.Add(() => Timer.Delay(1).Done(AskForNextQuest));
        Quests.onQuestUpdate += HandleQuestTimer;
        Bg.C.onDisconnected += GiveUpClaims;
        HandleQuestTimer();
    }

    public Signal<int> onPlanTimerUpdate => _timer.onPlanTimerUpdate;

    public Signal onPlanTimerEnd => _timer.onPlanTimerEnd;

    public int remainingSeconds => _timer.remainingSeconds;

    /// <summary>The seconds until the next quest begins; 0 when that isn't known.</summary>
    public int secondsToNextQuest => _nextQuestTimer.remainingSeconds;

    /// <summary>
    /// Whether the message service has yet to be told that the quest's last prize was collected. This happens when the popup
    /// closes.
    /// </summary>
    public bool TriggerQuestCompletionEvent { get; set; }

    private static QuestsModel Quests => Bg.M.quests;

    /// <summary>The present quest, or one whose prizes have yet to be collected; null for none.</summary>
    public QuestModel? ResolveCurrentQuest() => Quests.quests.FirstOrDefault();

    public QuestModel? GetRunningDiceQuest()
    {
        var now = Now.Seconds;
        return Quests.quests.Find(quest =>
            quest.status == QuestModel.DICE_QUEST_STATUS_RUNNING && quest.startDate < now && now < quest.endDate
        );
    }

    public QuestModel? GetDiceQuestById(int id) => Quests.quests.Find(quest => quest.id == id);

    /// <summary>The running quest for which the present game counts; null for none.</summary>
    public QuestModel? ResolveGameDiceQuest() =>
        Bg.M.game.currentDiceQuestId is > 0 and var id
        && GetDiceQuestById(id) is { status: QuestModel.DICE_QUEST_STATUS_RUNNING } quest
            ? quest
            : null;

    public bool HasRunningGameQuest([NotNullWhen(true)] out QuestModel? quest) =>
        (quest = ResolveGameDiceQuest()) != null;

    /// <summary>Whether the present quest has the red dice as its great prize.</summary>
    public bool IsRedDiceQuest() => ResolveCurrentQuest() is { isGalleryQuest: true };

    public bool IsCompletedButNotAwardedQuest() =>
        ResolveCurrentQuest() is { isCompleted: true } quest && !quest.IsAllAwarded();

    public void SendGetDiceQuestDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetDiceQuestDataCommand>());

    public void SendGetBoardsDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetBoardsCommand>());

    public void SendGetDiceDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetDiceCommand>());

    /// <summary>
    /// Tells the server which dice the player prefers. The promise is resolved by any answer, also by a refusal.
    /// </summary>
    public IPromise SetFavoredDiceId(int id) =>
        Bg.C.comms.SendAsync(BgMessages.Create<SetFavoredDiceCommand>(id)).ToPromise();

    /// <summary>Asks the server at which tables bags can be found.</summary>
    public void UpdateBoostOnTables() => Bg.C.comms.Send(BgMessages.Create<GetQuestBoostConfigCommand>());

    /// <summary>Asks the server for the prize of a stage. If the prize is refused or no answer comes, the player is told so.</summary>
    /// <param name="callback">Called with the paid prize; with null if it wasn't paid, so that the player can try again.</param>
    public void SendClaimStageReward(int questId, int stageId, Action<QuillmarGoodsList?> callback)
    {
        // This prize is already being asked for, perhaps by a popup that has closed since.
        if (FindClaim(stageId) is { } asked)
        {
            asked.Callback = callback;
            return;
        }
        var claim = new Claim(stageId) { Callback = callback };
        _claims.Add(claim);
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
                    Fail(claim);
                }
            );
    }

    /// <summary>
    /// Called when the server has answered a claim. A refusal doesn't name the stage, so it counts for the earliest claim.
    /// </summary>
    public void OnClaimStageRewardResponse(int questId, int stageId, QuillmarGoodsList? goods)
    {
        if (goods == null)
        {
            Fail(_claims.FirstOrDefault());
            return;
        }
        if (GetDiceQuestById(questId) is { } quest)
        {
            quest.questStages.Find(stage => stage.stageId == stageId)?.state = QuestStageModel.AWARDED;
            if (quest.questStages.LastOrDefault()?.stageId == stageId)
                AnnounceCompletion(quest);
        }
        if (!Settle(FindClaim(stageId), goods))
            Bg.C.goods.UpdateGoods(goods);
        Timer.Delay(DeliveryTime).Done(AskForNextQuest);
        Quests.onQuestUpdate.SafeInvoke();
    }

    /// <param name="group">
    /// The first four values are the number of the present stage (from 1), the points at the stage's start, the player's
    /// points, and the points at the stage's end.
    /// </param>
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

    /// <summary>
    /// Remembers the points that the player had before they rose, so that the quest's views can show the progress from there.
    /// </summary>
    public void CreateProgressToken(int questId, (int Step, long Progress) before, (int Step, long Progress) after)
    {
        if (GetDiceQuestById(questId) is { } quest && after.Progress > before.Progress)
            quest.shownPoints = Math.Min(quest.shownPoints ?? before.Progress, before.Progress);
    }

    /// <summary>The word for a kind of quest in the keys of texts.</summary>
    public static string WordOf(QuestType? type) =>
        type == QuestType.Board ? "board"
        : type == QuestType.Cannon ? "cannon"
        : type == QuestType.Saga ? "saga"
        : "dice";

    public static string ResolveCallToActionTextKey(QuestModel quest) =>
        $"{WordOf(quest.questType)} {quest.skinId} title txt";

    /// <summary>Tells the notification service the player's quest and stage.</summary>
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

    /// <summary>Creates the popup of the present quest. The promise is rejected when there is none.</summary>
    public IPromise<BgPopupBase> CreatePopup()
    {
        if (ResolveCurrentQuest() is not { } quest)
            return Promises.Reject<BgPopupBase>("No Running diceQuest Model, aborting SeasonalDiceQuestPopup");
        // The popup doesn't wait for the quest's tables, which appear in it once they are loaded.
        Bg.C.tables.ResquestTablesAsync(quest.tableList).DoneQuietly();
        return quest.questType == QuestType.Promo
            ? QuestBonanzaPopup.CreatePopup(quest)
            : DynamicQuestPopup.CreateAsync(quest).Then(BgPopupBase (popup) => popup);
    }

    /// <summary>
    /// Asks the server for the next quest if the present one is over or has paid all its prizes, unless the player still has to take
    /// prizes that are shown. The request waits for the lobby, since a game in which the quest ends still counts for it.
    /// </summary>
    public void AskForNextQuest()
    {
        var quest = ResolveCurrentQuest();
        var isRunning = (quest?.endDate ?? Quests.nextQuestDate) > Now.Seconds;
        if (Bg.V.HasGame() || (isRunning && quest?.IsAllAwarded() != true))
            return;
        var hasPrize =
            quest != null
            && Bg.C.popups.activePopup is DynamicQuestPopup or QuestBonanzaPopup
            && (
                quest.questStages.Exists(stage => stage.state == QuestStageModel.COLLECTABLE)
                || Bg.C.popups.activePopup.Node.Find<QuestCompletedView>() != null
            );
        if (!hasPrize)
            SendGetDiceQuestDataCommand();
    }

    /// <summary>Replaces the popup of a quest that is over with that of the next one, or closes it when there is none.</summary>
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

    /// <summary>
    /// Called when the quest's popup closes: shows the message about a completed quest if the last prize was collected.
    /// </summary>
    public void AnnounceLeaving()
    {
        if (!TriggerQuestCompletionEvent)
            return;
        TriggerQuestCompletionEvent = false;
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_QUEST_COMPLETION, true);
    }

    /// <summary>Asks for the message about a completed quest now, so that it is there when the popup closes.</summary>
    private void AnnounceCompletion(QuestModel quest)
    {
        TriggerQuestCompletionEvent = true;
        Bg.C.ims.RequestQuestCompletionData(quest.id).DoneQuietly();
    }

    /// <summary>
    /// Lets the player ask again for all prizes that weren't paid, since the lost connection won't bring their answers any more. The
    /// player is told of the connection only.
    /// </summary>
    private void GiveUpClaims()
    {
        foreach (var claim in _claims.ToArray())
            Settle(claim, null);
    }

    private void Fail(Claim? claim)
    {
        if (Settle(claim, null))
            QuestPrizes.Apologise();
    }

    private Claim? FindClaim(int stageId) => _claims.Find(claim => claim.Stage == stageId);

    /// <returns>False when nobody waits for this claim any more.</returns>
    private bool Settle(Claim? claim, QuillmarGoodsList? goods)
    {
        if (claim == null || !_claims.Remove(claim))
            return false;
        claim.Callback(goods);
        return true;
    }

    private void HandleQuestTimer()
    {
        _timer.StartTimer(GetRunningDiceQuest()?.endDate ?? 0);
        // When the player has taken all prizes, the server sends no quest until the next one begins.
        if ((ResolveCurrentQuest()?.endDate ?? Quests.nextQuestDate) is > 0 and var next)
            _nextQuestTimer.StartTimer(next);
    }

    /// <summary>A request for the prize of a stage.</summary>
    private sealed class Claim(int stage)
    {
        /// <summary>The id of the stage.</summary>
        public int Stage { get; } = stage;

        /// <summary>Called with the paid prize, or with null if it wasn't paid.</summary>
        public required Action<QuillmarGoodsList?> Callback { get; set; }
    }
}
