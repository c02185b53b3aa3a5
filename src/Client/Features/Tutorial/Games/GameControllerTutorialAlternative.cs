/*
 * Runs one explained game by choosing its script in the constructor. With another tutorial type
 * the script stays null, and the base class then plays on without explanations.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>A single game with some explanations, which ends like any other.</summary>
public sealed class GameControllerTutorialAlternative : GameControllerTutorialBase
{
    public GameControllerTutorialAlternative()
    {
        _stopFirstRoll = _isFirstGame = true;
        if (gameModel.tutorialModel?.tutorialType == GameVariantHelper.VARIANT_TUTORIAL_VARIANT_ALTERNATIVE)
            tooltipsController = new SchoolingTooltipGameControllerGameAlternative();
        else
            Bg.ReportError($"{GetType().Name} something went wrong ,this controller should not be created");
    }

    public override void EndGame()
    {
        // Comes before the base ending, since the clearing works only while showEndGame is set.
        ClearTooltipsAtEnd();
        base.EndGame();
    }
}
