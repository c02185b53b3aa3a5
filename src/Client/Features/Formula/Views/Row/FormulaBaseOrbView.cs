using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>Base of the orbs in the bank, in the row and in judged rows.</summary>
public abstract class FormulaBaseOrbView : Component
{
    protected const string ANIMATION_IDLE_CONFIRMED = "idle_confirmed";
    protected const string ANIMATION_IDLE_NOT_CONFIRMED = "idle_not_confirmed";

    [FromView]
    private readonly Picture _orbIcon = null!;

    protected BaseFormulaController _iFormula { get; private set; } = null!;

    protected FormulaOrbModel? _orbData { get; set; }

    protected Animator _anim => Node.Get<Animator>()!;

    public SKPoint orbPosition => Node.WorldCenter;

    public bool isConfirmed => _orbData?.state == FormulaOrbModel.eBankOrbState.confirmed;

    protected void Init(BaseFormulaController controller) => _iFormula = controller;

    /// <summary>Shows the orb in its present state.</summary>
    public abstract void UpdateView();

    /// <summary>Sets the picture of the orb. An empty place keeps its last picture, which is invisible.</summary>
    protected virtual void UpdateOrbSprite(int colorId)
    {
        if (!BaseFormulaController.IsOrbIdEmpty(colorId))
            _orbIcon.Sprite = _iFormula.GetOrbSprite(colorId);
    }
}
