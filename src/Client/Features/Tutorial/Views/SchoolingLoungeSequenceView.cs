/*
 * Steps through the children of _steps with a single next button. Show makes one child active and
 * notes the time, against which OnStageClicked checks the next click. The node destroys itself
 * after the last step, and SchoolingLounge waits for exactly that before it goes on.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows what the teacher says after a lesson, one speech bubble at a time, and closes after the last one.</summary>
public sealed class SchoolingLoungeSequenceView : BgViewBehaviour
{
    private const double LeastTime = 0.5;

    [FromView]
    private readonly Node _steps = null!;

    [FromView]
    private readonly Button _schoolingFtueNextButton = null!;

    private int _currentStep;
    private double _lastStep;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_schoolingFtueNextButton.OnClick, OnStageClicked);
        Show(0);
    }

    private void OnStageClicked()
    {
        // Drops clicks within half a second of the last step, so that a double click can't skip a
        // bubble unread.
        if (Scene.Clock.Time - _lastStep < LeastTime)
            return;
        if (_currentStep == _steps.Children.Count - 1)
            Node.Destroy();
        else
            Show(_currentStep + 1);
    }

    private void Show(int step)
    {
        (_currentStep, _lastStep) = (step, Scene.Clock.Time);
        for (var i = 0; i < _steps.Children.Count; i++)
            _steps.Children[i].Active = i == step;
        Bg.C.schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_SEQUENCE_GENERAL_TOOLTIP_APPEAR);
        Bg.C.schooling.ReportFirstSequenceMessage(step);
        Node.Get<Animator>()?.Play("step");
    }
}
