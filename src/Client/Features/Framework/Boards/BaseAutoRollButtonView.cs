using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Raises signals when the button on the same node is pressed and let go.</summary>
public sealed class PointerHandlerHook : Component, IPointerPress
{
    public Signal onPointerDown { get; } = new();

    public Signal onPointerUp { get; } = new();

    public void OnPointerDown(PointerEvent e) => onPointerDown.Raise();

    public void OnPointerUp(PointerEvent e) => onPointerUp.Raise();
}

/// <summary>
/// Base of buttons that roll once when they are tapped. Held for a second, they roll by themselves, turn after turn, until they
/// are pressed again or rolls can't go on.
/// </summary>
public abstract class BaseAutoRollButtonView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    private const float _timeUntilClickIsInvalid = 0.25f;
    private const float _waitUntilStartShowingFill = 0.2f;
    private const float _timeUntilAutoRoll = 1;
    private const float CountTime = 1;

    [FromView]
    private readonly Button _rollButton = null!;

    [FromView("rollButton")]
    private readonly PointerHandlerHook _pointerHandlerHook = null!;

    [FromView]
    private readonly Label _diceAmount = null!,
        _ftueAwardedAmount = null!;

    [FromView]
    private readonly Node _buyIcon = null!,
        _regularRollImage = null!,
        _autoRollImage = null!,
        _ftueHand = null!;

    [FromView]
    private readonly Animator _diceAwardAnim = null!;

    private Routine? _holdCoro;
    private double _currentHeldTime;
    private int _prevDiceAmount;

    /// <summary>
    /// Whether the click at the end of this press is ignored, because the press was long, or has started or stopped the automatic
    /// rolls.
    /// </summary>
    private bool _isPressUsed;

    public bool isAutoRoll { get; private set; }

    protected abstract int currentDiceAmount { get; }

    /// <summary>The rolls that the introduction gives. The button counts them only when the introduction has ended.</summary>
    protected abstract int ftueAwardedDiceAmount { get; }

    protected virtual bool HasRollCurrency => currentDiceAmount > 0;

    /// <summary>Whether the player can roll now: the lounge is free, isn't closing, and its plan still runs.</summary>
    private bool CanRoll => controller is { isInteractable: true, isLoungeOpen: true, isTimeUp: false };

    /// <summary>Whether the automatic rolls may go on after a turn.</summary>
    protected abstract bool CanContinueAutoRoll { get; }

    /// <summary>Shows or hides the hand that points at the button.</summary>
    public void SetFtueHand(bool isActive) => _ftueHand.Active = isActive;

    /// <summary>Rolls, or offers rolls to a player who has none.</summary>
    protected abstract void OnRollInputSuccessfull();

    /// <param name="share">How long the button has been held, from 0 to 1. At 1 it begins to roll by itself.</param>
    protected abstract void OnAutoRollTimerUpdate(float share);

    protected override void OnModel()
    {
        _pointerHandlerHook.onPointerDown.Add(OnPointerDown);
        _pointerHandlerHook.onPointerUp.Add(OnPointerUp);
        _rollButton.OnClick.Add(OnClick);
        Listen(controller.onInteractableChange, OnInteractableChange);
        UpdateDiceAmount(isAnimated: false);
        SetAutoRoll(false);
    }

    protected override void OnDisable() => EndPress();

    /// <summary>Called when the lounge accepts input again (true), or begins to wait for an answer or a show (false).</summary>
    protected virtual void OnInteractableChange(bool isFree)
    {
        if (isFree && isAutoRoll)
            services.StartRoutine(RollOn());
    }

    /// <summary>
    /// Called at the end of a turn: rolls again if the button rolls by itself, unless something such as the explanation covers the
    /// board.
    /// </summary>
    protected void TryAutoRoll()
    {
        if (!isAutoRoll)
            return;
        if (CanContinueAutoRoll && controller.popup is not { popupsOnTop.Count: > 0 })
            TryRoll();
        else
            TurnOffAutoRoll();
    }

    protected void TurnOffAutoRoll() => SetAutoRoll(false);

    protected virtual void SetAutoRoll(bool value)
    {
        isAutoRoll = value;
        (_autoRollImage.Active, _regularRollImage.Active) = (value, !value);
        OnAutoRollTimerUpdate(0);
    }

    protected void UpdateDiceAmount(bool isAnimated)
    {
        var amount = Math.Max(0, currentDiceAmount - ftueAwardedDiceAmount);
        _buyIcon.Active = !HasRollCurrency;
        if (isAnimated)
            services.CountNumbers(_diceAmount, _prevDiceAmount, amount, CountTime, "X", "");
        else
            _diceAmount.Text = $"X{Currency.Short(amount)}";
        _prevDiceAmount = amount;
    }

    /// <summary>Called at the end of the introduction: adds its rolls to the shown number.</summary>
    protected void OnMainFtueEnd(int awardedFtueRolls) => services.StartRoutine(AwardDice(awardedFtueRolls));

    private void OnPointerDown()
    {
        _isPressUsed = isAutoRoll;
        if (isAutoRoll)
            TurnOffAutoRoll();
        else
            _holdCoro = Run(HoldRoutine());
    }

    private void OnPointerUp()
    {
        if (_holdCoro == null)
            return;
        _isPressUsed = _currentHeldTime > _timeUntilClickIsInvalid;
        EndPress();
    }

    /// <summary>Called for a click, and for a key that presses the button.</summary>
    private void OnClick()
    {
        if (_isPressUsed)
            _isPressUsed = false;
        else if (isAutoRoll)
            TurnOffAutoRoll();
        else
            TryRoll();
    }

    private void TryRoll()
    {
        SetFtueHand(false);
        if (CanRoll)
            OnRollInputSuccessfull();
        if (!HasRollCurrency)
            TurnOffAutoRoll();
    }

    /// <summary>Rolls after something that was no turn, such as a new board, if the button rolls by itself.</summary>
    private IEnumerator RollOn()
    {
        // The end of a turn, which comes in the same frame, has already rolled on.
        yield return null;
        if (CanRoll)
            TryAutoRoll();
    }

    private IEnumerator HoldRoutine()
    {
        for (_currentHeldTime = 0; _currentHeldTime < _timeUntilAutoRoll; _currentHeldTime += Scene.Clock.RealDelta)
        {
            if (_currentHeldTime > _waitUntilStartShowingFill)
                OnAutoRollTimerUpdate((float)_currentHeldTime / _timeUntilAutoRoll);
            yield return null;
        }
        _isPressUsed = true;
        SetAutoRoll(true);
        EndPress();
        TryRoll();
    }

    private void EndPress()
    {
        _holdCoro?.Stop();
        _holdCoro = null;
        OnAutoRollTimerUpdate(0);
    }

    private IEnumerator AwardDice(int awarded)
    {
        _ftueAwardedAmount.Text = $"+{awarded}";
        _rollButton.Interactable = false;
        try
        {
            yield return _diceAwardAnim.PlaySingleState("award");
        }
        finally
        {
            _rollButton.Interactable = true;
        }
        UpdateDiceAmount(isAnimated: true);
        SetFtueHand(true);
    }
}
