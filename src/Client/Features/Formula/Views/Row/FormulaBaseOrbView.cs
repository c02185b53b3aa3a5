using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>Base of an orb somewhere in the lounge. What it looks like in each state stands in its view.</summary>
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

    /// <summary>Shows how the controller says that it stands.</summary>
    public abstract void UpdateView();

    /// <summary>A place without an orb keeps the last one, which isn't seen.</summary>
    protected virtual void UpdateOrbSprite(int colorId)
    {
        if (!BaseFormulaController.IsOrbIdEmpty(colorId))
            _orbIcon.Sprite = _iFormula.GetOrbSprite(colorId);
    }
}
