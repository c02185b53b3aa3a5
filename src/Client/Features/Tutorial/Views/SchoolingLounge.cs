using System.Collections;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The lounge between the lessons: the player's picture moves to the next stage, the teacher says something about it, and the
/// next lesson can begin. After the last one there is a chest.
/// </summary>
public sealed partial class SchoolingLounge : Component
{
    [FromView]
    private readonly SchoolingLoungeMainView _stagesView = null!;

    [FromView]
    private readonly Node _sequenceContainer = null!;

    [FromView]
    private readonly Node _title = null!;

    [FromView]
    private readonly Node _buttons = null!;

    [FromView]
    private readonly Button _playButton = null!;

    [FromView]
    private readonly Button _quitTutorialButton = null!;

    /// <summary>What a player sees who has won all lessons: a button for each of them.</summary>
    [FromView]
    private readonly Node _again = null!;

    [FromView]
    private readonly Button[] _againButtons = null!;

    [FromView]
    private readonly SchoolingQuitTutorialView _quitView = null!;

    [FromView]
    private readonly SchoolingLoungeWinScreenView _winScreen = null!;

    public SchoolingQuitTutorialView quitView => _quitView;

    public SchoolingLoungeWinScreenView winScreen => _winScreen;

    /// <summary>Whether the player has opened the lounge to repeat lessons, and not to go on with them.</summary>
    public bool isForRepeating => _again.Active;

    private static SchoolingController Schooling => Bg.C.schooling;

    /// <summary>
    /// Called when the lounge has opened. Shows the player's stage, lets the teacher speak, and leads to the next lesson or the
    /// prize.
    /// </summary>
    public void Init()
    {
        _playButton.SetTextMapping(TEXT_KEY_PLAY_BUTTON_VIEW);
        _quitTutorialButton.SetTextMapping(TEXT_KEY_QUIT_BUTTON_VIEW);
        _playButton.OnClick.Add(Play);
        _quitTutorialButton.OnClick.Add(Quit);
        _quitView.Init(() => Schooling.OnClickSkipTutorial(false));
        for (var i = 0; i < _againButtons.Length; i++)
        {
            var lesson = i;
            _againButtons[i].OnClick.Add(() => Schooling.RepeatLesson(lesson));
        }
        _buttons.Active = false;
        _again.Active = Schooling.canRepeatLessons;
        _winScreen.HideView();
        Run(Enter());
    }

    private IEnumerator Enter()
    {
        if (isForRepeating)
        {
            yield return _stagesView.UpdateView(false);
            yield break;
        }
        var isNew = Schooling.HasSequenceToShow;
        yield return _stagesView.UpdateView(isNew && !Schooling.tutorialComplete);
        if (isNew)
        {
            // If the skin has nothing for the teacher to say, the next lesson can begin all the same.
            var scene = Schooling
                .GetPostGameSequenceTemplate()
                ?.Create<SchoolingLoungeSequenceView>(_sequenceContainer);
            yield return Wait.While(() => scene is { IsDestroyed: false });
            Schooling.OnSequenceEnded();
        }
        if (Schooling.tutorialComplete)
        {
            _winScreen.ShowView();
            // The prize's counters would otherwise keep away from the title, though the prize hides it.
            _title.Active = false;
        }
        else
            _buttons.Active = true;
        if (Schooling.wantsNextLesson && !Schooling.tutorialComplete)
            Play();
        Schooling.wantsNextLesson = false;
    }

    private void Play()
    {
        _playButton.LockForAWhile();
        Schooling.baseFeature.PlaySound(SOUND_PLAY_BUTTON_CLICKED);
        Schooling.StartSchoolingGame();
    }

    private void Quit()
    {
        _quitTutorialButton.LockForAWhile();
        Schooling.baseFeature.PlaySound(SOUND_QUIT_TUTORIAL_BUTTON_CLICKED);
        _quitView.Show();
    }
}
