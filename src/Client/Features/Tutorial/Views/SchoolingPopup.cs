using System.Collections;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The lounge between the lessons: the player's face moves on to the next stage, the teacher says something about it, then the
/// next lesson can begin. After the last one there is a chest.
/// </summary>
public sealed class SchoolingPopup : BgPopupBase, IFeaturePopup
{
    [FromView]
    private readonly SchoolingLoungeMainView _stagesView = null!;

    [FromView]
    private readonly Node _sequenceContainer = null!;

    [FromView]
    private readonly Node _buttons = null!;

    [FromView]
    private readonly Button _playButton = null!;

    [FromView]
    private readonly Button _quitTutorialButton = null!;

    [FromView]
    private readonly SchoolingQuitTutorialView _quitView = null!;

    [FromView]
    private readonly SchoolingLoungeWinScreenView _winScreen = null!;

    public SchoolingQuitTutorialView quitView => _quitView;

    public SchoolingLoungeWinScreenView winScreen => _winScreen;

    private static SchoolingController Schooling => Bg.C.schooling;

    public override void OnBackButtonClick() => Schooling.OnBackClick();

    protected override void Init()
    {
        base.Init();
        _playButton.SetTextMapping("schooling play button view");
        _quitTutorialButton.SetTextMapping("schooling quit button view");
        _quitView.Init(() => Schooling.OnClickSkipTutorial(false));
        _buttons.Active = false;
        _winScreen.HideView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Schooling.isInteractable = true;
        Schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_AMBIENT, loop: true);
        listeners.Add(_playButton.OnClick, Play);
        listeners.Add(_quitTutorialButton.OnClick, Quit);
        if (isFirstTimeAdded)
            Run(Enter());
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // Otherwise the lobby's music is back already.
        if (Schooling.isTutorialActive)
            Bg.C.sound.StopBackgroundSound();
    }

    private IEnumerator Enter()
    {
        var isNew = Schooling.HasSequenceToShow;
        yield return _stagesView.UpdateView(isNew && !Schooling.tutorialComplete);
        if (isNew)
        {
            // A skin without the scene keeps nobody from the next lesson.
            var scene = Schooling
                .GetPostGameSequenceTemplate()
                ?.Create<SchoolingLoungeSequenceView>(_sequenceContainer);
            while (scene is { IsDestroyed: false })
                yield return null;
            Schooling.OnSequenceEnded();
        }
        if (Schooling.tutorialComplete)
            _winScreen.ShowView();
        else
            _buttons.Active = true;
    }

    private void Play()
    {
        _playButton.LockForAWhile();
        Schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_PLAY_BUTTON_CLICKED);
        Schooling.StartSchoolingGame();
    }

    private void Quit()
    {
        _quitTutorialButton.LockForAWhile();
        Schooling.baseFeature.PlaySound(SchoolingBaseFeature.SOUND_QUIT_TUTORIAL_BUTTON_CLICKED);
        _quitView.Show();
    }
}

internal static class SchoolingButtons
{
    private const float RESTORE_BUTTON_INTERACTABLE_DELAY = 1.5f;

    /// <summary>A second click on what takes a moment does nothing.</summary>
    public static void LockForAWhile(this Button button)
    {
        button.Interactable = false;
        Timer.Delay(RESTORE_BUTTON_INTERACTABLE_DELAY, () => button.Interactable = true, () => button.IsDestroyed);
    }
}
