using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The special stickers: a wall of twelve doors with a prize behind each, one of them a gold sticker for the album. Opening a
/// door costs a pick, which players win in games, and the sticker leads to the next wall. At midnight all doors shut, and the
/// prizes are shuffled. The server decides everything; this class shows its answers step by step.
/// </summary>
public abstract partial class BaseSpecialStickersController
    : FeatureController<SpecialStickersPlanModel, SpecialStickersProgressModel>
{
    private const string STICKER_FTUE_PLAN_SHOWN_KEY = "special_sticker_ftue_shown";
    private const int MAX_FTUE_SHOW_COUNT = 3;
    private const string MIX_PANEL_SHINY_ENTER = "Shiny_Enter";
    private const string MIX_PANEL_PICKER_DOOR_OPEN = "Picker_Door_Open";
    private const string MIX_PANEL_STICKER_AWARDED = "Sticker_Awarded";

    private readonly FeatureTimer _dailyTimer = new();
    private readonly OwedGoods _owed;

    private bool _isEntered;

    /// <summary>The number of picks from games that the lobby hasn't shown yet.</summary>
    private int _newPicks;

    protected BaseSpecialStickersController()
        : base("stickers")
    {
        _owed = new(this);
        onDailyTimerEnd.Add(OnDailyTimerEnd);
        onLoungeReady.Add(OnLoungeReady);
        onLoungeReady.Add(ReportEventShinyEnter);
    }

    public ISpecialStickersCommunications comms { get; set; } = null!;

    /// <summary>The picks from the last game that has brought any; null if none has.</summary>
    public AwardedEndGameModel? awardedPicksModel { get; private set; }

    public Signal<int> onDailyTimerUpdate => _dailyTimer.onPlanTimerUpdate;

    public Signal onDailyTimerEnd => _dailyTimer.onPlanTimerEnd;

    /// <summary>Whether to show the introduction now, which players see in three plans at most.</summary>
    public bool needToShowStickersLoungeFtue =>
        activePlan is { } plan
        && baseFeature.NeedToShowFtueByPlanId(STICKER_FTUE_PLAN_SHOWN_KEY, MAX_FTUE_SHOW_COUNT, plan.id)
        && !IsAnyDoorUnlocked
        && canOpenAnyDoor;

    public void MarkFtueCompleted()
    {
        if (activePlan is { } plan)
            baseFeature.SaveFtuePlanID(STICKER_FTUE_PLAN_SHOWN_KEY, plan.id);
    }

    public void ResetStickersFtueStoredList() => baseFeature.SaveStringValue(STICKER_FTUE_PLAN_SHOWN_KEY, "");

    public override string ambientSound => SpecialStickersLounge.SOUND_AMBIENT;

    protected override double openPopupCooldown => 60;

    public override void OnPlanMessageReceived(SpecialStickersPlanModel plan)
    {
        TryUpdateStickerPicksBalance(plan.picksBalance);
        StartDailyTimer(plan.dailyDuration);
        base.OnPlanMessageReceived(plan);
    }

    /// <summary>Stores the player's progress. Whatever is still being shown is broken off, since this answer is newer.</summary>
    public override void OnPlanProgressMessageReceived(SpecialStickersProgressModel received)
    {
        AbandonShows();
        TryUpdateStickerPicksBalance(received.picksBalance);
        StartDailyTimer(received.dailyTimerDuration);
        base.OnPlanProgressMessageReceived(received);
        // The last sticker may have been among what was broken off.
        TryShowEnd();
    }

    /// <summary>Adds the picks that a game has brought to the player's balance.</summary>
    public void OnAwardedPicksMessageReceived(AwardedEndGameModel award)
    {
        if (awardData is { } game)
        {
            game.awardedItemsAmount = award.awardedFeatureCurrency;
            award.gameId = long.TryParse(game.gameId, out var id) ? id : 0;
        }
        awardedPicksModel = award;
        _newPicks += award.awardedFeatureCurrency;
        Bg.M.goods.Add(new(new GoodStickerPicks(award.awardedFeatureCurrency)));
    }

    public bool hasNewPicks => _newPicks > 0;

    /// <summary>Returns the number of picks from games that the lobby hasn't shown yet, and counts them as shown.</summary>
    public int TakeNewPicks()
    {
        var picks = _newPicks;
        _newPicks = 0;
        return picks;
    }

    public override void OnErrorReceived(string code, string error)
    {
        isMovingTier = false;
        base.OnErrorReceived(code, error);
    }

    public override void OnRequestFailed(string code, string error)
    {
        isMovingTier = false;
        base.OnRequestFailed(code, error);
        // Only the server knows whether the door is open.
        if (isLoungeOpen && code == "DD")
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>
    /// Called for the Escape key and the close button. Collects a found sticker, or ends the introduction. If there is neither,
    /// tries to close the lounge.
    /// </summary>
    public override void OnBackClick()
    {
        if (GetSubView<ISpecialStickersCollectStickerView>() is { isWaiting: true } sticker)
            sticker.OnCollectClicked();
        else if (GetSubView<ISpecialStickersFtue>() is { isActive: true } steps)
            steps.CompleteFtue();
        else if (GetSubView<ISpecialStickersPlanCompletedView>() is { isShown: true })
            ExitFeatureAfterPlanCompleted();
        else if (canCloseFeature)
            base.OnBackClick();
    }

    /// <summary>Leaves the lounge after the last sticker was found.</summary>
    public void ExitFeatureAfterPlanCompleted()
    {
        QuillmarLogger.Info($"{GetType().Name} ExitFeatureAfterPlanCompleted");
        ExitFeature();
    }

    protected abstract void ReportMixPanelEvent(string name, Dictionary<string, object?> data);

    protected override void SendGetPlanCommand() => comms.SendGetPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    internal override void OnLoungeLeft()
    {
        isMovingTier = _isInFtue = _isEntered = false;
        base.OnLoungeLeft();
        _isInDelivery = 0;
        _shows.Clear();
    }

    protected override void ResetUserData()
    {
        _dailyTimer.RemoveTimer();
        awardedPicksModel = null;
        _newPicks = 0;
        base.ResetUserData();
    }

    private void StartDailyTimer(long duration) => _dailyTimer.StartTimerByDuration(duration);

    /// <summary>
    /// Called at midnight, when all doors shut. Shows the shut doors in an open lounge; otherwise just requests the plan.
    /// </summary>
    private void OnDailyTimerEnd()
    {
        if (isLoungeOpen)
            baseFeature.StartRoutine(ResetWall());
        else
            SendGetPlanCommand();
    }

    /// <summary>Lays out the wall with shut doors, after the prizes of the open ones were shown.</summary>
    private IEnumerator ResetWall()
    {
        var wall = progress;
        yield return Wait.Until(() => canCloseFeature);
        // The plan may have ended with the day, or a found sticker may have led to a wall of the new day.
        if (!isPlanActive || progress != wall)
            yield break;
        if (GetSubView<ISpecialStickersFtue>() is { isActive: true } steps)
            steps.CompleteFtue();
        yield return MoveTier();
    }

    /// <param name="total">How many picks the player has, with those that are still to be shown.</param>
    private static void TryUpdateStickerPicksBalance(long total) => Bg.M.goods.Set(GoodStickerPicks.CODE, total);

    private void ReportEventShinyEnter()
    {
        if (_isEntered)
            return;
        _isEntered = true;
        ReportMixPanelEvent(MIX_PANEL_SHINY_ENTER, new() { ["Picks_Balance"] = stickerPicksBalance });
    }

    private void ReportEventDoorOpen(QuillmarGoodsList goods) =>
        ReportMixPanelEvent(
            MIX_PANEL_PICKER_DOOR_OPEN,
            new()
            {
                ["Good_Type"] = goods.Goods.FirstOrDefault()?.GetType().Name,
                ["Doors_Left_In_Board"] = numberOfDoors - (progress?.openedBoxesIndexes.Count ?? 0),
            }
        );

    private void ReportEventStickerAwarded(GoodSticker sticker) =>
        ReportMixPanelEvent(
            MIX_PANEL_STICKER_AWARDED,
            new() { ["Sticker_Set_ID"] = sticker.SetId, ["Is_New"] = sticker.IsNew }
        );
}
