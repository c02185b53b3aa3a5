/*
 * Plays out the boss, double prize, wheel and prison tiles, and the ways out of prison. The
 * landing handlers expect loaded progress; they take the server's answer to a roll, update the
 * shared progress where needed, and wait for the animations of those views that exist. Paying gems
 * and watching an ad meet in one method, which frees the player in the model first and then starts
 * the animation. Leaving by a roll works the other way round: the model changes only after the
 * animation.
 */
using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The part of the dice board's controller for special tiles: the boss, the prison, the wheel and double prizes.
/// </summary>
public abstract partial class BaseMonopolyController
{
    /// <summary>The seconds that the camera takes to show the whole board before a wheel covers it.</summary>
    private const float BeforeWheel = 0.35f;

    private IEnumerator OnLandedOnAttackBossTile(MonopolyRollDiceModel roll)
    {
        // The roll carries the total damage, not that of this hit: with a maximum of 100, a total
        // of 80 leaves the boss alive and 100 beats him.
        var isAlive = roll.bossAccumulatedDamage < bossMaxHealth;
        if (GetSubView<IBossAnimator>() is { } boss)
            yield return isAlive ? boss.OnBossTakenDamage() : boss.OnBossDeath();
        // From here on hasToDecide is true, because the tier's prize waits to be collected.
        if (!isAlive)
            progress!.tierState = MonopolyProgressModel.STATE_COMPLETE;
        onBossHealthChanged.Raise(isAlive);
    }

    private void OnLandedOnDoubleTile(MonopolyRollDiceModel roll, bool doubleWasActiveAlready)
    {
        progress!.doublePrizeEndDate = roll.doublePrizeEndDate;
        StartDoublePrizeTimer(roll.doublePrizeEndDate);
        // The caller has to pass the earlier state, since the date stored above already makes
        // isDoublePrizeActive true. A renewed double prize restarts the timer without this signal.
        if (!doubleWasActiveAlready)
            onDoublePrizeStart.Raise();
        ReportEvent(QuillmarMonopolyEvents.MonopolyDoubleTile_2x);
    }

    private IEnumerator OnLandedOnWheelTile(MonopolyRollDiceModel roll, bool isDoubled)
    {
        if (GetSubView<IFeatureWheel>() is not { } wheel || progress!.spinGoods is not { } wedges)
            yield break;
        var camera = GetCameraView();
        if (camera != null)
            yield return camera.ChangeToCenterCamera(BeforeWheel, Ease.InOutSine);
        yield return wheel.InitWithSpinStart(baseFeature, isDoubled, wedges, roll.spinIndex, roll.goods ?? new());
        camera?.ReturnToApporiateNormalCamera();
    }

    private IEnumerator OnLandedOnPrisonTile(MonopolyRollDiceModel roll)
    {
        // Must come before the check, because isInPrison is worked out from this date.
        progress!.prisonEndDate = roll.prisonEndDate;
        if (!isInPrison)
            yield break;
        CheckImsMonopolyGems();
        StartPrisonTimer(roll.prisonEndDate);
        if (GetSubView<IPrison>() is { } prison)
            yield return prison.EnterPrisonRoutine();
        ReportEvent(QuillmarMonopolyEvents.MonopolyEnterPrison);
    }

    /// <summary>
    /// Shows how the player leaves the prison after a roll: with the right number, or because the price has fallen to 0.
    /// </summary>
    private IEnumerator LeavePrisonByRoll(MonopolyProgressModel known, MonopolyRollDiceModel roll)
    {
        if (GetSubView<IPrison>() is not { } prison)
            yield break;
        onLeavingPrison.Raise();
        // With a required 6, a rolled 6 plays the roll's animation, and a 3 the one for a price of
        // 0.
        yield return roll.dice1 == known.outOfPrisonRequiredRoll
            ? prison.LeavePrisonByRollRoutine(roll.dice1)
            : prison.LeavePrisonByGemsReachingZeroRoutine();
        known.prisonEndDate = 0;
        StartPrisonTimer(0);
    }

    public void TryPayGemsToEscapePrison()
    {
        // A balance equal to the price is enough. Nothing is deducted here; the new balance comes
        // with the server's answer.
        if (gemBalance < prisonGemCost)
        {
            OnInsufficentGems();
            return;
        }
        Hold("gems for the prison", comms.SendPrisonPayGemCommand());
    }

    public void OnPayPrisonGemsMessageReceived(MonopolyPrisonPayGemModel payment)
    {
        if (progress != null)
            UpdatePayGemPrisonData(payment);
    }

    protected virtual void UpdatePayGemPrisonData(MonopolyPrisonPayGemModel payment)
    {
        progress!.gemBalance = payment.gemsBalance;
        onGemBalanceChange.Raise();
        UpdateModelAfterLeavingPrisonFromGemsOrAd();
    }

    public void OnPrisonAdWatchComplete() => UpdateModelAfterLeavingPrisonFromGemsOrAd();

    private void UpdateModelAfterLeavingPrisonFromGemsOrAd()
    {
        if (progress is not { } known)
            return;
        // A date of 0 makes isInPrison false at once, before the routine below shows anything.
        known.prisonEndDate = known.outOfPrisonPrice = 0;
        StartPrisonTimer(0);
        baseFeature.StartRoutine(GetOutOfPrisonGemsOrAdRoutine());
    }

    private IEnumerator GetOutOfPrisonGemsOrAdRoutine()
    {
        // Held until the routine ends, so it spans the whole animation.
        using var way = Hold("the way out of prison");
        onLeavingPrison.Raise();
        if (GetSubView<IPrison>() is { } prison)
            yield return prison.LeavePrisonByPayingGemsOrAd();
    }
}
