/*
 * Handles the hammer, the twin and the extra place, and the choice to pay or give up when the bar
 * is full. A click is checked first, then its request is sent and the promise given to Hold;
 * balances and bar change only when the answer arrives. The answer handlers store the new balance
 * before they touch the bar, then pass Show a routine that plays the change. Those for the hammer,
 * the twin and the revive stop after the balances if no progress is known.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Lets the player use the three boosters, and go on when the bar is full.</summary>
public abstract partial class BaseTileMatchingController
{
    /// <summary>Called for a click on the hammer's button: takes up the hammer, or puts it away.</summary>
    public void OnBoosterButtonHammerClick()
    {
        // Checked before CanUse, which returns false at a full bar: a hammer taken up through
        // OnReviveWithHammer could then not be put away with this button.
        if (isInteractable && GetSubView<IActiveHammerBoosterView>()?.isActive == true)
        {
            DisableHammerView();
            return;
        }
        if (!CanUse(GoodTileMatchingBoosterHammer.CODE))
            return;
        if (isTileBarEmpty)
        {
            Log("bar is empty showing cant use booster message");
            GetSubView<ITileNotificationView>()?.ShowHammerNotification();
        }
        else
            ShowHammerView();
    }

    /// <summary>Called for a click on a tile while the hammer is in use.</summary>
    public void OnTileClick(int tileIndex)
    {
        if (isInteractable)
            Hold("the hammer", comms.SendUseHammerBoosterCommand(tileIndex));
        else
            Log("controller is not interactable");
    }

    public void OnBoosterButtonTwinClick()
    {
        if (!CanUse(GoodTileMatchingBoosterTwin.CODE))
            return;
        if (isTileBarEmpty)
        {
            Log("bar is empty showing cant use booster message");
            GetSubView<ITileNotificationView>()?.ShowTwinNotification();
            return;
        }
        Hold("a twin", comms.SendUseTwinBoosterCommand());
    }

    public void OnBoosterButtonPlusOneClick()
    {
        if (!CanUse(GoodTileMatchingBoosterPlusOne.CODE))
            return;
        // Tested after the balance, so a player without this booster gets the offer even if the
        // bar is already expanded.
        if (isExtraTileEnabled)
        {
            Log("bar is already expanded showing cant use booster message");
            GetSubView<ITileNotificationView>()?.ShowPlusOneNotification();
            return;
        }
        Hold("another place", comms.SendUsePlusOneBoosterCommand());
    }

    /// <summary>Lets the player break a tile of a full bar with a hammer, which needs no gems.</summary>
    public void OnReviveWithHammer()
    {
        // CanUse would not do here: at a full bar it shows what waits and returns false.
        if (isInteractable && boosterAmountHammer > 0)
            ShowHammerView();
    }

    /// <summary>Pays gems to turn all tiles of a full bar into stars. A player with too few gems is offered some.</summary>
    public void OnReviveAccept()
    {
        if (!isInteractable)
        {
            Log("controller isnt interactable");
            return;
        }
        // Gems equal to the cost are enough: with a cost of 20, a balance of 20 sends the request
        // and 19 opens the offer.
        if (gemBalance < reviveGemCost)
        {
            Log("not enough gems opening purchase gems popup");
            OpenGemPurchaseView();
            return;
        }
        Hold("a full bar", comms.SendReviveAccept());
    }

    /// <summary>Gives up the tiles in a full bar.</summary>
    public void OnReviveDeny()
    {
        if (isInteractable)
            Hold("a full bar", comms.SendReviveDeny());
        else
            Log("controller isnt interactable");
    }

    public void OnUseHammerBoosterMessageReceived(TileMatchingUseHammerBoosterModel used)
    {
        UpdateBoosterBalance(GoodTileMatchingBoosterHammer.CODE, used.tileBreakerBoosterBalanace);
        OnBalancesTold(GoodTileMatchingBoosterHammer.CODE);
        // Comes before the check of the progress, so that the hammer is put away even when none is
        // known.
        DisableHammerView();
        if (progress is not { } known)
            return;
        FollowMomentum(used.tileContainerData);
        // The old tiles are kept for the routine, which has to know what stood to the right of the
        // broken tile after the container has been replaced.
        var before = known.tileContainer.tiles;
        known.tileContainer = used.tileContainerData;
        Show("the hammer", OnUseHammerBoosterRoutine(used.tileContainerData.tileInsertIndex, before));
    }

    /// <summary>Received when the player has used the twin booster. The twin is shown like a drawn tile.</summary>
    public void OnUseTileTwinBoosterMessageReceived(TileMatchingUseTwinBoosterModel used)
    {
        UpdateBoosterBalance(GoodTileMatchingBoosterTwin.CODE, used.twinBreakerBoosterBalanace);
        OnBalancesTold(GoodTileMatchingBoosterTwin.CODE);
        if (progress is not { } known)
            return;
        FollowMomentum(used.tileContainer);
        // The stars are the growth of the tier's balance: from 4 to 7 gives 3 to show.
        var (before, stars) = SetContainer(known, used.tileContainer, used.tierState, used.tierProgress);
        // IsFromBooster makes the routine place the twin without a tower and skip the introduction
        // of that tile.
        Show("a twin", TileDrawRoutine(new(before, used.tileContainer, stars) { IsFromBooster = true }));
    }

    public void OnUsePlusOneBoosterMessageReceived(int balance)
    {
        UpdateBoosterBalance(GoodTileMatchingBoosterPlusOne.CODE, balance);
        OnBalancesTold(GoodTileMatchingBoosterPlusOne.CODE);
        // The answer brings only a balance, so the known container is changed in place instead of
        // being replaced.
        if (tileContainer is { } container)
            container.isExtraTileEnabled = true;
        Show("another place", OnUsePlusOneBoosterExpandBarRoutine());
    }

    public void OnReviveMessageReceived(TileMatchingReviveModel revived)
    {
        onReviveCommandReceived.Raise();
        UpdateGemsFromModel(revived.gemBalance);
        if (progress is not { } known)
            return;
        if (revived.usedRevive)
            FollowMomentum(revived.tileContainer);
        var (before, stars) = SetContainer(known, revived.tileContainer, revived.tierState, revived.tierProgress);
        if (revived.usedRevive)
            Show("a full bar", ReviveAcceptRoutine(before.tiles, revived.tileContainer, stars));
        else
        {
            // Has to follow SetContainer, which starts the timer when the answer carries an end
            // date above 0. The drop is then shown from the index before the loss, since the known
            // container already holds the new one.
            _momentumTimer.RemoveTimer();
            Show("a full bar", ReviveDenyRoutine(before.momentumIndex));
        }
    }

    /// <summary>Puts the hammer away.</summary>
    public void DisableHammerView()
    {
        GetSubView<ITileContainerView>()?.DisableTilesHammerSelection();
        GetSubView<IActiveHammerBoosterView>()?.Hide();
        GetSubView<IHammerBoosterButtonView>()?.PullDown();
    }

    private void ShowHammerView()
    {
        GetSubView<ITileContainerView>()?.ShowTilesForHammerSelection();
        GetSubView<IActiveHammerBoosterView>()?.Show();
        GetSubView<IHammerBoosterButtonView>()?.PullUp();
    }

    /// <summary>
    /// Whether the player can use this booster now. If not, this may show what comes first, such as an uncollected prize, or an
    /// offer of boosters.
    /// </summary>
    private bool CanUse(string goodCode, [CallerMemberName] string method = "")
    {
        if (!isInteractable)
        {
            Log("controller is not interactable", method);
            return false;
        }
        if (ShowWhatWaits())
            return false;
        // The balance comes last, so a waiting prize or a full bar is shown before boosters are
        // offered.
        if (GetBoosterBalance(goodCode) > 0)
            return true;
        Log("no booster opening purchase window", method);
        OpenBoosterPurchasePopup(goodCode);
        return false;
    }

    private IEnumerator OnUseHammerBoosterRoutine(int broken, List<TileMatchingTileModel> before)
    {
        if (GetSubView<ITileContainerView>() is { } bar)
        {
            yield return bar.ShowHammerBoosterTileBreakAnimation(broken);
            // Tiles move only if one stood right of the broken tile. With tiles in places 0 to 2
            // and the rest empty, breaking place 1 shifts the tile of place 2, and breaking place
            // 2 shifts nothing.
            if (before.ElementAtOrDefault(broken + 1) is { isEmpty: false })
                yield return bar.ShiftTilesLeft(broken, 1, before);
        }
        resyncTilesAfterDrawSequenceEnd.Raise();
    }

    private IEnumerator OnUsePlusOneBoosterExpandBarRoutine()
    {
        if (GetSubView<ITileContainerView>() is { } bar)
            yield return bar.ShowUsePlusOneUnlockAnimation();
    }

    /// <summary>
    /// Ends like a draw through OnTileRoutineEnd, because the stars won here can complete the tier,
    /// which then raises onTierComplete.
    /// </summary>
    private IEnumerator ReviveAcceptRoutine(List<TileMatchingTileModel> before, TilesContainerModel after, int stars)
    {
        if (GetSubView<ITileContainerView>() is { } bar)
            yield return bar.DeliverAllTilesOnRevive(before, stars);
        OnTileRoutineEnd(after);
    }

    private IEnumerator ReviveDenyRoutine(int momentumIndex)
    {
        if (GetSubView<ITileContainerView>() is { } bar)
            yield return bar.ShowFailAnimationRoutine();
        // An index of 0 has nothing to drop from, so the drop is shown only from 1 upwards.
        if (momentumIndex > 0)
            yield return OnMomentumDropOffRoutine(momentumIndex);
        resyncTilesAfterDrawSequenceEnd.Raise();
    }
}
