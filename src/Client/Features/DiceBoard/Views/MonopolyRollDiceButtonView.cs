using System.Collections;
using System.Globalization;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Rolls when it is tapped. Held for a second, it rolls by itself, turn after turn, until it is pressed again or there is something to
/// decide.
/// </summary>
public sealed class MonopolyRollDiceButtonView : LoungeModule<BaseMonopolyController>, IRollButton, IPointerPress
{
    private const float _timeUntilClickIsInvalid = 0.25f;
    private const float _waitUntilStartShowingFill = 0.2f;
    private const float _timeUntilAutoRoll = 1;
    private const float CountTime = 1;

    [FromView]
    private readonly Label _diceAmountText = null!,
        _awardedText = null!,
        _stopText = null!;

    [FromView]
    private readonly Panel _autoFill = null!;

    [FromView]
    private readonly Node _die = null!,
        _socket = null!,
        _buyIcon = null!,
        _ftueHand = null!;

    [FromView]
    private readonly Animator _diceAwardAnim = null!;

    private int _shownAmount;
    private Routine? _hold;
    private double _heldTime;

    /// <summary>The press has done what it should; its click doesn't roll.</summary>
    private bool _isPressUsed;

    public bool isAutoRoll { get; private set; }

    public void SetFtueHand(bool isActive) => _ftueHand.Active = isActive;

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Primary)
            return;
        _isPressUsed = isAutoRoll;
        if (isAutoRoll)
            SetAutoRoll(false);
        else
            _hold = Run(Hold());
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_hold == null)
            return;
        _isPressUsed = _heldTime > _timeUntilClickIsInvalid;
        EndPress();
    }

    protected override void OnModel()
    {
        Node.Get<Button>()!.OnClick.Add(OnClick);
        Listen(controller.onPlanChanged, () => UpdateAmount(isAnimated: false));
        Listen(controller.onDicesAmountChanged, () => UpdateAmount(isAnimated: false));
        Listen(controller.onInteractableChange, ShowDie);
        Listen(controller.onTurnEnd, TryAutoRoll);
        Listen(controller.onBossHealthChanged, isAlive => SetAutoRoll(isAutoRoll && isAlive));
        Listen(controller.onErrorMessage, _ => SetAutoRoll(false));
        Listen(controller.onPlanTimerEnd, () => SetAutoRoll(false));
        Listen(controller.onMainFtueClose, () => services.StartRoutine(AwardDice(controller.ftueAwardedDice)));
        UpdateAmount(isAnimated: false);
        SetAutoRoll(false);
    }

    protected override void OnDisable() => EndPress();

    /// <summary>Also by a key.</summary>
    private void OnClick()
    {
        if (_isPressUsed)
            _isPressUsed = false;
        else if (isAutoRoll)
            SetAutoRoll(false);
        else
            Roll();
    }

    private void Roll()
    {
        SetFtueHand(false);
        if (controller.isInteractable)
        {
            if (!isAutoRoll)
                services.PlaySound("roll button");
            controller.OnRollDiceClick(isAutoRoll);
        }
        if (controller.currentDiceAmount < 1)
            SetAutoRoll(false);
    }

    private IEnumerator Hold()
    {
        for (_heldTime = 0; _heldTime < _timeUntilAutoRoll; _heldTime += Scene.Clock.RealDelta)
        {
            ShowFill(_heldTime > _waitUntilStartShowingFill ? (float)_heldTime / _timeUntilAutoRoll : 0);
            yield return null;
        }
        _isPressUsed = true;
        SetAutoRoll(true);
        EndPress();
        Roll();
    }

    private void EndPress()
    {
        _hold?.Stop();
        _hold = null;
        ShowFill(isAutoRoll ? 1 : 0);
    }

    private void SetAutoRoll(bool value)
    {
        isAutoRoll = value;
        (_stopText.Node.Active, _socket.Active) = (value, !value);
        ShowFill(value ? 1 : 0);
        ShowDie(controller.isInteractable);
    }

    private void ShowFill(float share) =>
        _autoFill.Painter = new RingPainter
        {
            Width = 11,
            Value = share,
            Track = Css.Rgba(4, 60, 40, .28f),
            Face = Css.Color("#d9ffee"),
        };

    /// <summary>It has left the button while it is thrown.</summary>
    private void ShowDie(bool isThere)
    {
        var isShown = isThere && !isAutoRoll;
        if (isShown && !_die.Active)
            _die.Tween().Scale(1, 0.22, Ease.OutBack, from: 0.3);
        _die.Active = isShown;
    }

    /// <summary>It stops where there is something to decide.</summary>
    private void TryAutoRoll()
    {
        if (!isAutoRoll)
            return;
        if (
            controller.isInPrison
            || controller.tierState == MonopolyProgressModel.STATE_COMPLETE
            || controller.planState == MonopolyProgressModel.STATE_COMPLETE
        )
            SetAutoRoll(false);
        else
            Roll();
    }

    /// <summary>What the guide gives is counted when that is over.</summary>
    private void UpdateAmount(bool isAnimated)
    {
        var amount = controller.currentDiceAmount - controller.ftueAwardedDice;
        _buyIcon.Active = amount < 1;
        amount = Math.Max(0, amount);
        if (isAnimated)
            services.CountNumbers(_diceAmountText, _shownAmount, amount, CountTime, "X", "");
        else
            _diceAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"X{amount}");
        _shownAmount = amount;
    }

    private IEnumerator AwardDice(int awarded)
    {
        // The controller forgets the guide first.
        yield return null;
        _awardedText.Text = $"+{awarded}";
        yield return _diceAwardAnim.PlaySingleState("award");
        UpdateAmount(isAnimated: true);
        SetFtueHand(true);
    }
}
