using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Follows the momentum, by which quick matches pay more, and lets the player choose the lucky die, which brings draws in games.
/// </summary>
public abstract partial class BaseTileMatchingController
{
    private readonly FeatureTimer _momentumTimer = new();

    /// <summary>Whether a prize is still to be collected, which keeps the momentum from ending.</summary>
    private bool isPrizeWaiting =>
        tierState == TileMatchingProgressModel.STATE_COMPLETE || planState == TileMatchingProgressModel.STATE_COMPLETE;

    public Signal<int> onMomentumTimerUpdate => _momentumTimer.onPlanTimerUpdate;

    public Signal onMomentumTimerEnd => _momentumTimer.onPlanTimerEnd;

    public int momentumRemainingSeconds => _momentumTimer.remainingSeconds;

    public void StartMomentumTimer(long endDate) => _momentumTimer.StartTimer(endDate);

    public void OpenSelectDieView()
    {
        if (!isInteractable)
            return;
        GetSubView<ITileMatchingDieSelectionView>()?.Open();
        onDieSelectionViewOpen.Raise();
    }

    /// <param name="index">The index of the lucky die: 0 for the one that shows a 1, 5 for a 6.</param>
    public void ChangeSelectedDieIndex(int index)
    {
        if (index != currentSelectedDieIndex)
            comms.SendSetLuckyDieCommand(index + 1);
    }

    public void OnSetInGameLuckyDieMessageReceived(int die)
    {
        if (progress == null)
            return;
        progress.choosenLuckyDieIndex = die - 1;
        onDieSelectionChanged.Raise();
    }

    /// <summary>Ends the momentum, but not while a prize is still to be collected.</summary>
    private void EndMomentum()
    {
        if (tileContainer is not { momentumIndex: > 0 and var reached } container || isPrizeWaiting)
            return;
        container.momentumIndex = 0;
        baseFeature.StartRoutine(OnMomentumDropOffRoutine(reached));
    }

    /// <summary>Ends the momentum if an answer tells a lower step, which means that it has ended on the server.</summary>
    private void FollowMomentum(TilesContainerModel told)
    {
        if (told.momentumIndex < currentMomentumIndex)
            EndMomentum();
    }

    private IEnumerator OnMomentumWentUpRoutine(int before, int reached)
    {
        if (GetSubView<ITileContainerMomentumView>() is { } steps)
            yield return steps.GoUpMomentum(reached);
        if (before == 0)
            GetMomentumImpactedViews().ForEach(view => view.OnMomentumStart());
    }

    private IEnumerator OnMomentumDropOffRoutine(int reached)
    {
        if (GetSubView<ITileContainerMomentumView>() is { } steps)
            yield return steps.DropMomentum(reached);
        GetMomentumImpactedViews().ForEach(view => view.OnMomentumEnd());
    }

    private List<IMomentumImpactedView> GetMomentumImpactedViews() =>
        popup?.Node.FindAll<IMomentumImpactedView>(includeInactive: true) ?? [];
}
