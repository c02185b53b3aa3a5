/*
 * Runs both games of the new alternative plan, told apart by the lesson's tier order. The
 * constructor creates the script only if tutorial type and plan type agree, and the base class
 * starts and notifies it. The ending then depends on the stage.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The two games for players who know backgammon: one whose explanations can be skipped, and one without any.</summary>
public sealed class GameControllerTutorialNewAlternative : GameControllerTutorialBase
{
    public const int FIRST_GAME_TIER_ORDER = 1;
    public const int SECOND_GAME_TIER_ORDER = 2;

    public GameControllerTutorialNewAlternative()
    {
        Bg.Report("[NEW_FTUE] GameControllerTutorialNewAlternative ctor entered");
        // Set for both games, so moves and finished turns are reported in the second one too.
        _isFirstGame = true;
        var lesson = gameModel.tutorialModel;
        if (
            lesson?.tutorialType != GameVariantHelper.VARIANT_TUTORIAL_VARIANT_ALTERNATIVE
            || Schooling.planType != ePlanType.newAlternative
        )
        {
            Bg.ReportError(
                $"[NEW_FTUE] {GetType().Name} ctor guard failed tutorialModel={lesson} type={lesson?.tutorialType} planType={Schooling.planType}"
            );
            // Leaves the script null, so the base class explains nothing and hints follow its
            // rule.
            return;
        }
        tooltipsController = new SchoolingTooltipGameControllerGameNewAlternative();
        Bg.Report(
            $"[NEW_FTUE] GameControllerTutorialNewAlternative tooltip controller created tierOrderId={lesson.tierOrderId}"
        );
    }

    /// <summary>
    /// Without a lesson this is 0, which matches neither game, so EndGame takes the usual ending.
    /// </summary>
    private int Stage => gameModel.tutorialModel?.tierOrderId ?? 0;

    private SchoolingTooltipGameControllerGameNewAlternative? Script =>
        tooltipsController as SchoolingTooltipGameControllerGameNewAlternative;

    public void SkipTutorial()
    {
        Bg.Report("[NEW_FTUE] GameControllerTutorialNewAlternative.SkipTutorial");
        Script?.SkipTutorial();
        // CanShowHint depends on whether the script is teaching, so the button is refreshed after
        // the skip.
        gameView?.moveHintsButton?.UpdateView();
    }

    /// <summary>
    /// Whether the player can get a hint now. There are no hints in the first two turns while the game is being explained.
    /// </summary>
    public override bool CanShowHint() =>
        Script is { isTeaching: false } ? gameModel.isPlayersTurn : base.CanShowHint();

    public override void EndGame()
    {
        Bg.Report(
            $"[NEW_FTUE] GameControllerTutorialNewAlternative.EndGame tierOrderId={Stage} showEndGame={gameModel.showEndGame}"
        );
        if (Stage == FIRST_GAME_TIER_ORDER)
        {
            // Replaces the usual ending. EndWith shows no popup without a view or when showEndGame
            // is false, but the progress is requested either way.
            EndWith(SchoolingNewAlternativeEndGamePopup.Create);
            Schooling.SendGetPlanProgressCommand();
            return;
        }
        ClearTooltipsAtEnd();
        if (Stage == SECOND_GAME_TIER_ORDER)
            Schooling.MarkNewAlternativeFtueCompleted();
        base.EndGame();
    }
}
