using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>An orb in the bank, and the dimple in which it lies.</summary>
public sealed class FormulaBankOrbView : FormulaBaseOrbView
{
    /// <summary>The sorting order of things that fly, so that they pass over the rest of the lounge.</summary>
    public const int InAir = 1;

    private const float FlightTime = 0.32f;
    private const float JumpHeight = 60;

    private static readonly Ease FlightEase = Ease.Bezier(.45f, 0, .2f, 1);

    [FromView]
    private readonly Button _placeOrbButton = null!;

    [FromView]
    private readonly Picture _orbGlow = null!,
        _orbReflection = null!;

    [FromView]
    private readonly Node _moveContainer = null!;

    private int _orbIndex;
    private Tween? _flight;

    public void Init(BaseFormulaController controller, int orbIndex, Action<int> onOrbClick)
    {
        Init(controller);
        _orbIndex = orbIndex;
        _placeOrbButton.OnClick.Add(() => onOrbClick(orbIndex));
        UpdateView();
        _anim.Play("empty");
    }

    /// <summary>
    /// Updates the orb, unless it is flying. An orb whose place in the code was found becomes invisible, but keeps its room in
    /// the bank.
    /// </summary>
    public override void UpdateView()
    {
        _orbData = _iFormula.GetBankOrbModelData(_orbIndex);
        if (_orbData == null || _flight != null)
            return;
        Node.Alpha = isConfirmed ? 0 : 1;
        UpdateOrbSprite(_orbData.colorId);
        var isAvailable = _orbData.state == FormulaOrbModel.eBankOrbState.available;
        // The strips that count prizes keep off active buttons, and so off the places to which laid orbs return.
        (_placeOrbButton.Node.Active, _placeOrbButton.Interactable) = (!isConfirmed, isAvailable);
        _anim.Play(isAvailable ? "idle_availble" : ANIMATION_IDLE_NOT_CONFIRMED);
    }

    public void PlaySpawnAnimation(double delay)
    {
        if (_orbData?.state == FormulaOrbModel.eBankOrbState.available)
            this.Tween().Wait(delay).OnDone(() => _anim.Play("spawn"));
    }

    /// <summary>Lets the orb fly to a place in the row. There it vanishes, since the row shows it from then on.</summary>
    public IEnumerator MoveToCurrentGuessOrbPosition(SKPoint target)
    {
        _placeOrbButton.Interactable = false;
        _anim.Play("place_orb");
        var flight = Fly(Node.WorldCenter, target);
        yield return flight;
        // The orb may have been taken back meanwhile, or belong to an earlier bank.
        if (IsDestroyed || _flight != flight)
            yield break;
        Land();
        _anim.Play(ANIMATION_IDLE_NOT_CONFIRMED);
    }

    /// <summary>Lets the orb fly back into the bank, from the row or from wherever it is in the air.</summary>
    public IEnumerator MoveBackToOrigin(SKPoint start)
    {
        _anim.Play("undo_orb");
        yield return Fly(_flight != null ? _moveContainer.WorldPosition : start, Node.WorldCenter);
        if (!IsDestroyed)
            Land();
    }

    protected override void UpdateOrbSprite(int colorId)
    {
        base.UpdateOrbSprite(colorId);
        if (BaseFormulaController.IsOrbIdEmpty(colorId))
            return;
        _orbGlow.Sprite = _iFormula.GetOrbGlowSprite(colorId);
        _orbReflection.Sprite = _iFormula.GetOrbReflectionSprite(colorId);
    }

    private Tween Fly(SKPoint from, SKPoint to)
    {
        _flight?.Kill();
        _moveContainer.SortingOrder = InAir;
        _flight = this.Tween().Number(0, 1, FlightTime, Show, FlightEase);
        Show(0);
        return _flight;

        void Show(double share) => _moveContainer.WorldPosition = FormulaThrow.At(from, to, share, JumpHeight);
    }

    private void Land()
    {
        _flight = null;
        _moveContainer.SortingOrder = null;
        _moveContainer.Position = default;
    }
}
