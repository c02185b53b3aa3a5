namespace Kestrune.Client.Features.Tutorial;

/// <summary>Asks whether the player really wants to leave the tutorial.</summary>
public sealed class SchoolingQuitTutorialView : Component, ILaidOver
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _leaveButton = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    private Node? _stepsAside;

    /// <param name="onQuitAction">Called when the player wants to leave.</param>
    /// <param name="stepsAside">A node that is hidden while the player is asked.</param>
    public void Init(Action onQuitAction, Node? stepsAside = null)
    {
        _stepsAside = stepsAside;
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

    public void Show() => Ask(true);

    public void HideView() => Ask(false);

    bool ILaidOver.CloseIfOpen()
    {
        var wasOpen = _container.Active;
        HideView();
        return wasOpen;
    }

    private void Ask(bool isAsked)
    {
        _container.Active = isAsked;
        if (_stepsAside != null)
            _stepsAside.Active = !isAsked;
    }

    private static void Click(Button button)
    {
        button.LockForAWhile();
        Bg.C.schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_PLAY_BUTTON_CLICKED);
    }
}
