using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The machine that rolls the dice: a reel, the button, and the meter of the dice mania. When the meter is full, the next roll
/// has several dice, and the machine shows one reel for each.
/// </summary>
public sealed class SnLRegularDiceRollView
    : BaseAutoRollButtonView<BaseSnLController>,
        IRegularRollButton,
        IDiceManiaView
{
    private const float REEL_TIMEOUT_SECONDS = 60;
    private const float _delayBetweenReelSpinsStart = 0.2f;
    private const float _delayAfterReelEndedBeforeAnotherCanFinish = 0.1f;
    private const float _delayBeforeDelivery = 0.1f;
    private const float _fillDuration = 1;

    /// <summary>The speed of the token that flies to the meter, in units a second.</summary>
    private const float _movementSpeed = 900;

    /// <summary>The seconds in which the player can read all numbers, before the additional reels disappear.</summary>
    private const float _delayBeforeCollapse = 0.7f;

    /// <summary>How far the board shakes when the additional reels have come out, in units.</summary>
    private const float _shakeForce = 5;
    private const float _shakeTime = 0.4f;

    /// <summary>The height of each row with two additional reels in a dice mania.</summary>
    private const float RowHeight = 104;

    /// <summary>The height that the frame adds to the reels, with the part that is hidden behind the machine.</summary>
    private const float Rail = 66;

    private static readonly Ease _deliveryMovement = Ease.Bezier(0.45f, 0, 0.2f, 1);

    [FromView]
    private readonly Node _container = null!,
        _expansion = null!,
        _autoFill = null!,
        _diceManiaDeliveryObject = null!;

    /// <summary>The additional reels of a dice mania, from left to right and from top to bottom.</summary>
    [FromView]
    private readonly SnLDieReelView[] _dieReels = null!;

    /// <summary>The reel that every roll uses, even one with a single die.</summary>
    [FromView]
    private readonly SnLDieReelView _dieReel = null!;

    [FromView]
    private readonly ProgressBar _meter = null!;

    private float _previousProgression = -1;
    private bool _isExpanded;
    private int _reelsToStop;

    public float progression =>
        controller.diceManiaThreshold > 0
            ? Math.Clamp((float)controller.diceManiaBalance / controller.diceManiaThreshold, 0, 1)
            : 0;

    protected override int currentDiceAmount => controller.regularRollsAmount;

    protected override int ftueAwardedDiceAmount => controller.ftueAwardedRegularRolls;

    protected override bool HasRollCurrency => controller.CanUseRollRegular();

    protected override bool CanContinueAutoRoll => controller is { isInteractable: true, isPrizeWaiting: false };

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator RollRoutine(IReadOnlyList<int> diceValues)
    {
        if (diceValues.Count > 1)
            yield return Expand(diceValues.Count);
        // The reels stop one after the other, and the reel that every roll uses is the last.
        SnLDieReelView[] reels = [.. _dieReels.Where(reel => reel.Node.Active && _isExpanded), _dieReel];
        reels = reels[^Math.Min(reels.Length, diceValues.Count)..];
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_START, loop: true);
        _reelsToStop = reels.Length;
        try
        {
            for (var i = 0; i < reels.Length; i++)
            {
                reels[i].StartSpin(diceValues[i] - 1, canEnd: i == 0);
                if (i + 1 < reels.Length)
                    yield return Wait.Seconds(_delayBetweenReelSpinsStart);
            }
            yield return WaitForReels(reels);
        }
        finally
        {
            services.StopSound(SnLLounge.SOUND_ROLL_MACHINE_START);
            // The reels of a turn that is broken off would otherwise spin on.
            Array.ForEach(reels, reel => reel.AllowSpinToEnd());
        }
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_END);
        if (_isExpanded)
            yield return Collapse();
    }

    public IEnumerator DiceManiaDelivery(int tileIndex)
    {
        services.PlaySound(SnLLounge.SOUND_DICE_MANIA_DELIVERY_START);
        if (controller.GetRegularBoardview()?.TryGetTile(tileIndex, out var tile) == true)
        {
            tile.PlayTileGoodsAnimation(true);
            yield return Wait.Seconds(_delayBeforeDelivery);
            var token = _diceManiaDeliveryObject;
            token.Active = true;
            try
            {
                token.WorldPosition = tile.characterPositionTransform.WorldCenter;
                token.Get<Animator>()?.Play("startDelivery");
                var way = token.Parent!.FromWorld(_meter.Node.WorldCenter);
                yield return token
                    .Tween()
                    .MoveLocal(way, (way - token.LocalPosition).Length / _movementSpeed, _deliveryMovement);
                UpdateView();
                services.PlaySound(SnLLounge.SOUND_DICE_MANIA_DELIVERY_END);
                yield return token.Get<Animator>().PlaySingleState("endDelivery");
            }
            finally
            {
                token.Active = false;
            }
        }
        UpdateView();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        Listen(controller.onRegularDiceChangeAmount, UpdateView);
        Listen(controller.onDiceManiaBalanceChange, UpdateView);
        Listen(controller.onRegularTurnEnd, TryAutoRoll);
        Listen(controller.onTurnEnd, TidyUp);
        Listen(controller.onMainFtueClose, OnMainFtueEnd);
        Listen(controller.onErrorMessage, _ => TurnOffAutoRoll());
        Listen(controller.onTimerEndTimeToCloseFeature, TurnOffAutoRoll);
        foreach (var reel in (SnLDieReelView[])[.. _dieReels, _dieReel])
            reel.onSpinEnd.Add(() => _reelsToStop--);
        _expansion.Active = _diceManiaDeliveryObject.Active = false;
        UpdateView();
    }

    protected override void OnRollInputSuccessfull()
    {
        if (!isAutoRoll)
            services.PlaySound(SnLLounge.SOUND_BUTTON_ROLL);
        controller.OnRegularRollDiceClick(isAutoRoll);
    }

    /// <summary>Starts or ends automatic rolls, and keeps the screen on for as long as they run.</summary>
    protected override void SetAutoRoll(bool value)
    {
        if (isAutoRoll != value)
            AppTools.KeepScreenOn(value);
        base.SetAutoRoll(value);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (isAutoRoll)
            AppTools.KeepScreenOn(false);
    }

    protected override void OnAutoRollTimerUpdate(float share)
    {
        _autoFill.Active = share > 0;
        _autoFill.Width = share * _autoFill.Parent!.Width;
    }

    private void UpdateView()
    {
        _container.Active = !controller.isExclusiveStageActive;
        if (!_container.Active)
        {
            TurnOffAutoRoll();
            return;
        }
        UpdateProgress(progression);
        UpdateDiceAmount(isAnimated: false);
    }

    private void UpdateProgress(float value)
    {
        _meter.SetText($"{MathF.Round(value * controller.diceManiaThreshold)}/{controller.diceManiaThreshold}");
        if (value == _previousProgression)
            return;
        if (_previousProgression < 0)
            _meter.SetValue(value);
        else
        {
            _meter.SetValueAnimated(value, _fillDuration);
            Anim.Play("glow");
        }
        _previousProgression = value;
        Anim.Set("full", controller.isDiceManiaFull);
    }

    /// <summary>Closes the machine and ends automatic rolls, if the turn was broken off.</summary>
    private void TidyUp()
    {
        if (_isExpanded)
            services.StartRoutine(Collapse());
        if (isAutoRoll && controller.isInteractable)
            TurnOffAutoRoll();
    }

    private IEnumerator Collapse()
    {
        yield return Wait.Seconds(_delayBeforeCollapse);
        _isExpanded = false;
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_COLLAPSE);
        yield return Anim.PlaySingleState("transitionToRegular");
    }

    private IEnumerator Expand(int reels)
    {
        for (var i = 0; i < _dieReels.Length; i++)
            _dieReels[i].Node.Active = _dieReels.Length - i < reels;
        _expansion.Height = reels / 2 * RowHeight + Rail;
        UpdateProgress(0);
        _isExpanded = true;
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_EXPAND);
        yield return Anim.PlaySingleState("transitionToDiceMania");
        if (controller.GetCameraView() is IFeatureCameraView camera)
            services.StartRoutine(camera.DoShake(_shakeForce, _shakeTime));
    }

    private IEnumerator WaitForReels(SnLDieReelView[] reels)
    {
        for (var next = 1; next <= reels.Length; next++)
        {
            var running = reels.Length - next;
            yield return Wait.Until(() => _reelsToStop <= running, REEL_TIMEOUT_SECONDS);
            if (_reelsToStop > running)
            {
                QuillmarLogger.Error($"{GetType().Name} REEL SPIN TIMED OUT");
                yield break;
            }
            if (running == 0)
                yield break;
            yield return Wait.Seconds(_delayAfterReelEndedBeforeAnotherCanFinish);
            reels[next].AllowSpinToEnd();
        }
    }
}
