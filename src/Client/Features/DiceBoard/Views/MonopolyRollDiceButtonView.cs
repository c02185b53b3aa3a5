/*
 * Links the automatic rolling of the base class to the dice board. Controller signals refresh the
 * number of dice, try the next automatic roll when a turn ends, or stop the run. The picture of
 * the die is visible only while the board is interactable and no automatic run is on, so
 * SetAutoRoll and OnInteractableChange both update it through ShowDie.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The button that rolls the die.</summary>
public sealed class MonopolyRollDiceButtonView : BaseAutoRollButtonView<BaseMonopolyController>, IRollButton
{
    [FromView]
    private readonly Panel _autoFill = null!;

    [FromView]
    private readonly Node _die = null!;

    protected override int currentDiceAmount => controller.currentDiceAmount;

    protected override int ftueAwardedDiceAmount => controller.ftueAwardedDice;

    /// <summary>Whether the player has a roll. Rolls given by the introduction only count once it is over.</summary>
    protected override bool HasRollCurrency => currentDiceAmount > ftueAwardedDiceAmount;

    /// <summary>Whether automatic rolls can go on, because the player has nothing to decide.</summary>
    protected override bool CanContinueAutoRoll => !controller.hasToDecide;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanChanged, () => UpdateDiceAmount(isAnimated: false));
        Listen(controller.onDicesAmountChanged, () => UpdateDiceAmount(isAnimated: false));
        Listen(controller.onTurnEnd, TryAutoRoll);
        // Combining both values lets a run go on while the boss lives and ends it when the boss
        // dies, but never starts one.
        Listen(controller.onBossHealthChanged, isAlive => SetAutoRoll(isAutoRoll && isAlive));
        Listen(controller.onErrorMessage, _ => TurnOffAutoRoll());
        Listen(controller.onPlanTimerEnd, TurnOffAutoRoll);
        Listen(controller.onMainFtueClose, () => OnMainFtueEnd(controller.ftueAwardedDice));
    }

    protected override void OnRollInputSuccessfull()
    {
        if (!isAutoRoll)
            services.PlaySound("monopoly_roll_button");
        controller.OnRollDiceClick(isAutoRoll);
    }

    protected override void SetAutoRoll(bool value)
    {
        base.SetAutoRoll(value);
        // ShowDie reads isAutoRoll, so it has to follow the base call that receives the new value.
        ShowDie(controller.isInteractable);
    }

    /// <summary>
    /// The ring is full during an automatic run, whatever the share. Otherwise a share of 0.4 fills
    /// 0.4 of it.
    /// </summary>
    protected override void OnAutoRollTimerUpdate(float share) =>
        _autoFill.Painter = new RingPainter
        {
            Width = 11,
            Value = isAutoRoll ? 1 : share,
            Track = Css.Rgba(4, 60, 40, .28f),
            Face = Css.Color("#d9ffee"),
        };

    protected override void OnInteractableChange(bool isFree)
    {
        ShowDie(isFree);
        base.OnInteractableChange(isFree);
    }

    private void ShowDie(bool isThere)
    {
        var isShown = isThere && !isAutoRoll;
        // Tested before Active is overwritten below, so the die pops up only when it was hidden,
        // not at each repeated call.
        if (isShown && !_die.Active)
            _die.Tween().Scale(1, 0.22, Ease.OutBack, from: 0.3);
        _die.Active = isShown;
    }
}
