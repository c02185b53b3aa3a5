/*
 * Listens for one click from the moment the view is added, reports it, and passes it to the
 * running game's controller; with another kind of controller, the click is reported and nothing
 * else happens.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The button that ends the explanations of a game. It works once.</summary>
public sealed class SchoolingNewAlternativeSkipButton : BgViewBehaviour
{
    [FromView]
    private readonly Button _skipButton = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _skipButton.SetTextMapping(SchoolingLounge.TEXT_KEY_NEW_ALT_STARTING_SEQUENCE_SKIP);
        listeners.AddOnce(_skipButton.OnClick, OnSkipClicked);
    }

    private static void OnSkipClicked()
    {
        Bg.Report("[NEW_FTUE] skip button clicked");
        (Bg.C.game as GameControllerTutorialNewAlternative)?.SkipTutorial();
    }
}
