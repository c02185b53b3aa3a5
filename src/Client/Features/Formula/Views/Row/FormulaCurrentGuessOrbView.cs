using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>A place in the row into which the player lays orbs.</summary>
public sealed class FormulaCurrentGuessOrbView : FormulaBaseOrbView
{
    /// <summary>The speed of a spark that flies to the stone, in units a second.</summary>
    private const float ParticleSpeed = 900;

    private const float ParticleJumpHeight = 70;

    [FromView]
    private readonly Button _undoOrbButton = null!;

    [FromView]
    private readonly Picture _brokenOrbIcon = null!,
        _glowOrbIcon = null!;

    [FromView]
    private readonly Node _giftIndication = null!,
        _particleStartPosition = null!;

    private int _orbIndex;

    /// <summary>The index of the bank's orb that is flying to this place of the row; null when none is.</summary>
    private int? _expected;

    public SKPoint giftIndicatorPosition => _giftIndication.WorldCenter;

    public void Init(BaseFormulaController controller, int orbIndex, Action<int> onUndoClick)
    {
        Init(controller);
        _orbIndex = orbIndex;
        _undoOrbButton.OnClick.Add(() => onUndoClick(orbIndex));
        UpdateView();
    }

    /// <summary>Sets which orb of the bank is flying to this place of the row; null when it was taken back.</summary>
    public void Expect(int? bankOrbIndex) => _expected = bankOrbIndex;

    public bool IsExpecting(int bankOrbIndex) => !IsDestroyed && _expected == bankOrbIndex;

    public override void UpdateView()
    {
        _orbData = _iFormula.GetCurrentGuessRowOrbModelData(_orbIndex);
        if (_orbData == null)
            return;
        UpdateOrbSprite(_orbData.colorId);
        _undoOrbButton.Interactable = !isConfirmed;
        _anim.Play(
            isConfirmed ? ANIMATION_IDLE_CONFIRMED
            : _expected != null || BaseFormulaController.IsOrbIdEmpty(_orbData.colorId) ? "idle_empty"
            : ANIMATION_IDLE_NOT_CONFIRMED
        );
        _giftIndication.Active = _iFormula.HasGiftGoodAtIndex(_orbIndex) && !isConfirmed;
    }

    public void HideGiftIndicator() => _giftIndication.Active = false;

    /// <summary>Shows the orb that has flown to this place of the row.</summary>
    public IEnumerator PlaceOrb(int colorId)
    {
        _expected = null;
        UpdateOrbSprite(colorId);
        return _anim.PlaySingleState("place_orb");
    }

    public IEnumerator PlayTransitionToConfirmedAnimation() => _anim.PlaySingleState("transition_to_confirmed");

    public IEnumerator PlayTransitionToFailedAnimation() => _anim.PlaySingleState("transition_to_failed");

    /// <summary>Lets a spark fly from the correct orb to the stone, where the orb's socket lights up.</summary>
    public IEnumerator FlyParticlesToConfirmedSlotRoutine(FormulaCorrectOrbslotView targetSlot, int colorId)
    {
        if (_iFormula.GetConfirmedParticlesTemplate() is not { } template)
            yield break;
        var services = _iFormula.baseFeature;
        var spark = template.Create<FormulaConfirmParticleView>(_particleStartPosition);
        spark.InitColor(colorId);
        services.PlaySound(FormulaLounge.SOUND_PARTICLE_TRAIL_MOVEMENT);
        yield return spark.PlayIntroAnimation();
        if (IsDestroyed || targetSlot.IsDestroyed)
            yield break;
        var target = targetSlot.topPosition;
        var time = SKPoint.Distance(spark.Node.WorldPosition, target) / ParticleSpeed;
        spark.moveYContainer.Tween().Jump(spark.moveYContainer.LocalPosition, ParticleJumpHeight, time);
        yield return spark.Node.Tween().MoveWorld(target, time, Ease.InOutSine);
        if (IsDestroyed || targetSlot.IsDestroyed)
            yield break;
        services.PlaySound(FormulaLounge.SOUND_CORRECT_PARTICLES_SLOT_HIT);
        spark.PlayCircleAnimation();
        services.PlaySound(FormulaLounge.SOUND_NEW_ORBS_FILL_IN_RUNESOTNE);
        yield return targetSlot.FillSlot(colorId);
        if (!IsDestroyed)
            spark.Node.Destroy();
    }

    protected override void UpdateOrbSprite(int colorId)
    {
        base.UpdateOrbSprite(colorId);
        if (BaseFormulaController.IsOrbIdEmpty(colorId))
            return;
        _brokenOrbIcon.Sprite = _iFormula.GetBrokenOrbSprite(colorId);
        _glowOrbIcon.Sprite = _iFormula.GetOrbGlowSprite(colorId);
    }
}

/// <summary>A spark that flies from a correctly guessed orb to the stone, in the orb's colour.</summary>
public sealed class FormulaConfirmParticleView : Component
{
    [FromView]
    private readonly Emitter _effectParticleSystem = null!;

    [FromView]
    private readonly Panel _light = null!;

    [FromView]
    private readonly Node _moveYContainer = null!;

    public Node moveYContainer => _moveYContainer;

    public void InitColor(int colorId)
    {
        var color = OrbPainter.ColorOf(colorId);
        _effectParticleSystem.Colors = new Shades((0, color), (1, SKColors.White));
        _light.Painter = new GlowPainter { Color = color };
    }

    public IEnumerator PlayIntroAnimation() => Node.Get<Animator>().PlaySingleState("intro");

    public void PlayCircleAnimation() => Node.Get<Animator>()!.Play("circle");
}
