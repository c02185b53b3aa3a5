using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>Shows the found code over the lounge until the player takes its prize.</summary>
public sealed class FormulaBrokenView : LoungeNotice<BaseFormulaController>, IFormulaBrokenView
{
    private const float LeaveTime = 0.25f;

    [FromView]
    private readonly Node _orbs = null!;

    [FromView]
    private readonly Template _orb = null!;

    private bool _isAnswered;

    public IEnumerator ShowCodeRoutine(IReadOnlyList<FormulaOrbModel> code, QuillmarGoodsList goods)
    {
        _orbs.DestroyChildren();
        foreach (var found in code)
        {
            var pictures = _orb.Create(_orbs).FindAll<Picture>();
            pictures[0].Sprite = controller.GetOrbGlowSprite(found.colorId);
            pictures[1].Sprite = controller.GetOrbSprite(found.colorId);
        }
        _isAnswered = false;
        Show(FormulaLounge.SOUND_MULTIORB_DIMMED_TO_COLORED, goods);
        yield return Wait.Until(() => _isAnswered);
        MakeRoom();
        yield return Wait.Seconds(LeaveTime);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanChanged, GiveWay);
    }

    protected override void OnClick() => _isAnswered = true;

    /// <summary>Closes the view when the plan or the progress has changed, since the next code may be there already.</summary>
    private void GiveWay()
    {
        _isAnswered = true;
        Hide();
    }
}
