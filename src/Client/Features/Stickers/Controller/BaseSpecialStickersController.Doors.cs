using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The part of the special stickers' controller that opens doors, shows what lies behind them, and leads to the next wall.
/// </summary>
public abstract partial class BaseSpecialStickersController
{
    private readonly List<Routine> _shows = [];

    private int _currentUnlockingDoorIndex;

    /// <summary>
    /// How many doors are still showing their goods. There can be several, since the player can open others meanwhile.
    /// </summary>
    private int _isInDelivery;

    private bool _isInFtue;

    /// <summary>
    /// Whether a new wall was requested and isn't in sight yet. At midnight, the same wall comes again with shut doors.
    /// </summary>
    public bool isMovingTier { get; private set; }

    /// <summary>Raised when the player has chosen a door, and the server is asked to open it.</summary>
    public Signal onDoorMessageSent { get; } = new();

    /// <summary>Raised when the player has seen everything that an opened door brings.</summary>
    public Signal onDoorUnlocked { get; } = new();

    /// <summary>Whether the lounge can close, because it shows nothing and waits for no answer.</summary>
    public bool canCloseFeature => isInteractable && _isInDelivery == 0;

    /// <summary>Whether the player still sees what was won, also while other doors can be opened.</summary>
    protected override bool isHeldByShow => base.isHeldByShow || _isInDelivery > 0;

    /// <summary>Asks the server to open a door, which costs a pick. A player without picks is told so.</summary>
    public void TrySendUnlockDoorMessage(int doorIndex)
    {
        var name = GetType().Name;
        if (_isInFtue)
            QuillmarLogger.Info($"{name} player in ftue ");
        else if (IsDoorUnlocked(doorIndex))
            QuillmarLogger.Info($"{name} Door {doorIndex} is already unlocked");
        else if (!canOpenAnyDoor)
        {
            GetSubView<ISpecialStickersInsufficientTextView>()?.ShowInsufficientAnimation();
            QuillmarLogger.Info($"{name} Insufficient picks to open door {doorIndex}");
        }
        else if (isInteractable)
        {
            _currentUnlockingDoorIndex = doorIndex;
            Hold("a door", comms.SendUnlockDoorCommand(doorIndex));
            onDoorMessageSent.Raise();
        }
    }

    public void OnUnlockDoorMessageReceived(SpecialStickersDoorUnlockModel result)
    {
        var sticker = TryGetStickerFromGoods(result.stageAwardedGoods);
        if (sticker == null)
            _owed.Add(result.stageAwardedGoods);
        if (result.duplicationBarAwardedGoods is { } paid)
            _owed.Add(paid);
        var prize = progress is { } wall
            ? GetNewTotalPrizeIndex(wall.collectedGoodsIndexes, result.collectedGoodsIndexes)
            : -1;
        UpdateProgressFromDoorUnlock(result);
        TryUpdateStickerPicksBalance(result.picksBalance);
        ReportEventDoorOpen(result.stageAwardedGoods);
        if (sticker != null)
            ReportEventStickerAwarded(sticker);
        if (isLoungeOpen && activePlan != null)
            Show(StartUnlockDoorRoutine(result, _currentUnlockingDoorIndex, prize, sticker));
    }

    /// <summary>Locks the doors during the introduction, or unlocks them.</summary>
    public void LockDoorsForFtue(bool value) => _isInFtue = value;

    /// <summary>
    /// Lets won goods fly from the container to the player's balances. Does nothing if the balances have them already.
    /// </summary>
    public IEnumerator DeliverGoods(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    private void UpdateProgressFromDoorUnlock(SpecialStickersDoorUnlockModel result)
    {
        if (activePlan is not { } plan)
            return;
        plan.doorUnlockModel = result;
        plan.planState = result.planState;
        if (plan.progress is not { } wall)
            return;
        wall.collectedGoodsIndexes = result.collectedGoodsIndexes;
        wall.openedBoxesIndexes = result.openedBoxesIndexes;
        wall.duplicationBalance = result.duplicationBarCount;
        wall.duplicationBarThreshold = result.duplicationBarThreshold;
        wall.duplicationBarGoods = result.duplicationBarGvItems;
    }

    private IEnumerator StartUnlockDoorRoutine(
        SpecialStickersDoorUnlockModel result,
        int doorIndex,
        int prizeIndex,
        GoodSticker? sticker
    )
    {
        if (prizeIndex >= 0)
            GetSubView<ISpecialStickersTotalPrizesView>()?.MarkCollectedPrize(prizeIndex);
        if (sticker == null)
            yield return OpenDoorDeliverGoodRoutine(result.stageAwardedGoods, doorIndex);
        else
            yield return OpenDoorDeliverStickerRoutine(doorIndex, sticker);
        onDoorUnlocked.Raise();
    }

    /// <summary>
    /// Opens a door, and lets its goods fly. If there is no chest among them, the player can open other doors meanwhile.
    /// </summary>
    private IEnumerator OpenDoorDeliverGoodRoutine(QuillmarGoodsList goods, int doorIndex)
    {
        using var chest = goods.GetGood<GoodBag>() == null ? null : Hold("a chest");
        _isInDelivery++;
        try
        {
            yield return GetSubView<ISpecialStickersMainBoardView>()?.CollectDoorGoodRoutine(doorIndex, goods);
        }
        finally
        {
            _isInDelivery--;
            _owed.Pay(goods);
        }
    }

    /// <summary>Shows a found sticker. Then the next wall follows, or the end of the plan.</summary>
    private IEnumerator OpenDoorDeliverStickerRoutine(int doorIndex, GoodSticker sticker)
    {
        using var show = Hold("a sticker");
        try
        {
            yield return GetSubView<ISpecialStickersCollectStickerView>()?.ShowStickerCollectView(sticker, doorIndex);
            yield return HandlePostStickerCollection(sticker);
        }
        finally
        {
            _owed.Pay();
        }
    }

    private IEnumerator HandlePostStickerCollection(GoodSticker sticker)
    {
        if (TryShowEnd())
            yield break;
        if (!sticker.IsNew)
            yield return GetSubView<ISpecialStickersDuplicationBarView>()?.UpdateDuplicationBarRoutine();
        yield return MoveTier();
    }

    /// <summary>Tells the player that all stickers are found, if that is so. After that, the player can only leave.</summary>
    private bool TryShowEnd()
    {
        if (!isPlanCompleted || GetSubView<ISpecialStickersPlanCompletedView>() is not { } end)
            return false;
        end.Show();
        Hold("the end of the plan");
        return true;
    }

    /// <summary>Hides the wall, and asks the server for what follows.</summary>
    private IEnumerator MoveTier()
    {
        using var way = Hold("the next wall");
        yield return GetSubView<TransitionScreenView>()?.TransitionToIdleOn();
        HoldUntilAnswered("the next wall", AskForNextWall);
    }

    private IPromise AskForNextWall()
    {
        isMovingTier = true;
        return comms.SendGetPlanProgressCommand();
    }

    /// <summary>Called when the curtain has opened. If there is a new wall behind it, its doors shut.</summary>
    private void OnLoungeReady()
    {
        if (!isMovingTier)
            return;
        isMovingTier = false;
        GetSubView<ISpecialStickersMainBoardView>()?.PlayDoorsAnimationAfterMoveTier();
    }

    private void Show(IEnumerator steps)
    {
        _shows.RemoveAll(show => show.IsDone);
        _shows.Add(baseFeature.StartRoutine(steps));
    }

    /// <summary>Breaks off everything that is being shown, and pays its goods.</summary>
    private void AbandonShows()
    {
        var shows = _shows.ToArray();
        _shows.Clear();
        foreach (var show in shows)
            if (!show.IsDone)
                show.Stop();
    }
}
