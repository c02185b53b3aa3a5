using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>What happens in the open lounge: the jumps, the fall or the prize, and joining again.</summary>
public abstract partial class BaseLavaQuestController
{
    /// <summary>The seconds before the lounge closes, in which the player sees the last coins arrive.</summary>
    private const double AfterPrize = 1.2;

    private OwedGoods? _prize;

    /// <summary>Whether the lounge shows the board, and not the invitation to join a group.</summary>
    private bool _isBoardShown;

    /// <summary>Loads the player's picture; the callback gets null when there is none.</summary>
    public abstract void GetUserImage(Action<Sprite?> callback);

    /// <summary>Loads the picture of another competitor; the callback gets null when there is none.</summary>
    public abstract void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> callback);

    /// <summary>
    /// Called when the lounge has opened. The board shows what has happened since the last visit; then the player sees the fall
    /// or the prize, if there is one.
    /// </summary>
    public void OnLoungeFinish()
    {
        needToShowMetaButtonProgressNotification = false;
        _isBoardShown = isAssignedToLavaQuest;
        onLoungeReady.Raise();
        baseFeature.StartRoutine(OnLoungeLoadingFinishRoutine());
    }

    /// <summary>Joins a group of competitors, for the first time or after a fall into the lava.</summary>
    public void AssignToLavaQuest()
    {
        if (isInteractable && (!isAssignedToLavaQuest || questStatusFailed))
            Hold("a group", comms.SendJoinLavaQuestCommand());
    }

    public void OnJoinLavaQuestMessageReceived(LavaQuestJoinModel joined)
    {
        activePlan?.reviveCost = joined.reviveCost;
        UpdateProgressData(joined);
        ShowBoard();
        onPlanChanged.Raise();
        ReportEventJoin();
        SendGetTableConfigCommand();
    }

    public void CollectReward()
    {
        if (isInteractable)
            Hold("the prize", comms.SendCollectPlanCommand());
    }

    public void OnCollectPrizeReceived(LavaQuestPrizeCollectModel collected)
    {
        // An answer that comes twice would otherwise pay the prize twice.
        if (questStatus == LavaQuestStatus.Awarded)
            return;
        ReportEventLavaWin();
        activePlan?.questStatus = LavaQuestStatus.Awarded;
        UpdateTableConfigs(null);
        onPlanChanged.Raise();
        var goods = collected.goods ?? new();
        _prize ??= new(this);
        _prize.Add(goods);
        if (isLoungeOpen)
            baseFeature.StartRoutine(LavaCollectionRoutine(_prize, goods));
    }

    private void ShowBoard()
    {
        _isBoardShown = true;
        onAssignedToLavaQuest.Raise();
    }

    private IEnumerator OnLoungeLoadingFinishRoutine()
    {
        using var way = Hold("the way over the stones");
        if (hasMoveToMake && GetSubView<ILavaQuestBoardView>() is { } board)
            yield return board.MovementRoutine();
        // The sign about the fall or the prize hangs in the banner's place.
        if (questStatus is LavaQuestStatus.Failed or LavaQuestStatus.Completed)
            GetSubView<ILavaQuestMainBannerView>()?.DisableContainer();
        if (questStatusFailed)
        {
            GetSubView<ILavaQuestBoardView>()?.DisableContainer();
            GetSubView<ILavaLosingScreenView>()?.Show();
            comms.SendSawFailedScreenCommand();
            SendGetPlanCommand();
        }
        else if (questStatus == LavaQuestStatus.Completed)
            GetSubView<ILavaQuestWinScreenView>()?.Show();
    }

    private IEnumerator LavaCollectionRoutine(OwedGoods prize, QuillmarGoodsList goods)
    {
        using var show = Hold("the prize");
        if (GetSubView<ILavaQuestWinScreenView>() is { } win)
            yield return win.CollectionRoutine(prize, goods);
        yield return Wait.Seconds(AfterPrize);
        ExitFeature();
    }

    /// <summary>
    /// Called when the plan comes while the lounge is open: brings the lounge up to date, since a lost connection may have
    /// swallowed an answer.
    /// </summary>
    private void CatchUp()
    {
        Release();
        if (questStatus == LavaQuestStatus.Awarded)
            ExitFeature();
        else if (isAssignedToLavaQuest && !questStatusFailed)
            comms.SendGetPlanProgressCommand();
    }
}
