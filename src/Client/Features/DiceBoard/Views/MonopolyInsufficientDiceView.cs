using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Offers rolls to a player who wants to roll and has none.</summary>
public sealed class MonopolyInsufficientDiceView : LoungeModule<BaseMonopolyController>
{
    /// <summary>The seconds from the end of automatic rolls to the offer of more rolls.</summary>
    private const float _imsActivationDelay = 1;

    private const float Pause = 2;

    private bool _isWaiting;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, controller.CheckImsMonopolyRolls);
        Listen(controller.onInsufficientDice, OnInsufficientDice);
        controller.CheckImsMonopolyRolls();
    }

    private void OnInsufficientDice(bool isAutoRoll)
    {
        if (_isWaiting || controller.currentDiceAmount > 0 || controller.hasNewPlanFtue)
            return;
        _isWaiting = true;
        services.StartRoutine(Offer(isAutoRoll ? _imsActivationDelay : 0));
    }

    private IEnumerator Offer(float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        controller.OpenPurchaseDiceView();
        yield return Wait.Seconds(Pause);
        _isWaiting = false;
    }
}
