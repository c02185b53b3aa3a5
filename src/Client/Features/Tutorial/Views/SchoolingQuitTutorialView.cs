namespace Kestrune.Client.Features.Tutorial;

/// <summary>Asks whether the player really doesn't want to learn on.</summary>
public sealed class SchoolingQuitTutorialView : Component
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _leaveButton = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    public void Init(Action onQuitAction)
    {
        _leaveButton.OnClick.Add(() =>
        {
            Click(_leaveButton);
            onQuitAction();
        });
        _closeButton.OnClick.Add(() =>
        {
            Click(_closeButton);
            HideView();
        });
        HideView();
    }

    public void Show() => _container.Active = true;

    public void HideView() => _container.Active = false;

    private static void Click(Button button)
    {
        button.LockForAWhile();
        Bg.C.schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_PLAY_BUTTON_CLICKED);
    }
}
