namespace Kestrune.Client.Features.Tutorial;

/// <summary>One of the five lessons, which are played without a stake, a cube, a chat or profiles.</summary>
public sealed class GameControllerSchoolingBase : GameControllerTutorialBase
{
    /// <summary>The seconds in which the last checker reaches the tray.</summary>
    private const float LastFlight = 0.7f;

    private readonly bool _allowAutoMove;

    public GameControllerSchoolingBase()
    {
        _stopFirstRoll = true;
        if (
            gameModel.tutorialModel
            is not { tutorialType: GameVariantHelper.VARIANT_TUTORIAL_VARIANT_ONBOARDING } lesson
        )
        {
            Bg.ReportError($"{GetType().Name} something went wrong ,this controller should not be created");
            return;
        }
        tooltipsController = lesson.tierOrderId switch
        {
            1 => new SchoolingTooltipGameControllerGameOne(),
            2 => new SchoolingTooltipGameControllerGameTwo(),
            3 => new SchoolingTooltipGameControllerGameThree(),
            4 => new SchoolingTooltipGameControllerGameFour(),
            5 => new SchoolingTooltipGameControllerGameFive(),
            _ => null,
        };
        if (tooltipsController == null)
            Bg.ReportError(
                $"{GetType().Name} something went wrong ,this controller should not be created,invalid tier order id{lesson.tierOrderId}"
            );
        _stopFirstRoll = lesson.tierOrderId <= 3;
        _isFirstGame = lesson.tierOrderId == 1;
        _allowAutoMove = lesson.tierOrderId is 4 or 5;
    }

    /// <summary>The seconds before the game starts: fewer than usual, since the opponent is always the teacher.</summary>
    public override float DelayOfNewPair => 2;

    public override bool CanShowGameBetView() => false;

    public override bool CanShowDoubleCubeToolTip() => false;

    public override bool CanReplaceDiceSkin() => false;

    public override bool CanOpenPlayerProfile() => false;

    public override bool CanUseChat() => false;

    public override bool CanShowPlayerGameView() => false;

    public override bool CanShowBalanceContainerInFindGamePopup() => false;

    /// <summary>
    /// Whether forced moves are made for the player and the turn then ends by itself. True only in the last two lessons.
    /// </summary>
    public override bool CanSendAutoDoneAfterAutoMoves() => _allowAutoMove;

    public override bool CanShowHint() => gameModel.isPlayersTurn && tooltipsController?.CanShowHint() != false;

    public override void StartGame(bool isReconnect, bool canPlayerRollDice, bool beforeFirstTurn)
    {
        base.StartGame(isReconnect, canPlayerRollDice, beforeFirstTurn);
        if (!isReconnect || beforeFirstTurn || _allowAutoMove || gameModel.dices.Count == 0)
            return;
        // In these lessons, moves from before a lost connection can't be taken back. One or three moves left suggest that there
        // were some.
        var left = gameModel.validDices.Count;
        if (left > 0 && left != gameModel.dices.Count && left != 4)
            gameView?.buttons.HideUndoButton();
    }

    public override void AutoRollDice()
    {
        Bg.Report($"{GetType().Name} {nameof(AutoRollDice)} ");
        // The first turn's dice are decided already, and the introduction has a button of its own that shows them.
        if (gameModel.globalTurnsCount == 1)
            base.AutoRollDice();
        else
            ShowButtonsOnStartTurn();
    }

    /// <summary>
    /// Called when the player has borne off a checker. In the first three lessons, the last checker ends the turn by itself.
    /// </summary>
    public override void OnPlayCommandPlayerBearOffChecker()
    {
        base.OnPlayCommandPlayerBearOffChecker();
        if (_allowAutoMove || !rules.IsBoardEmpty())
            return;
        gameView?.buttons.HideUndoButton();
        Timer.Delay(LastFlight, InThisGame(SendDone));
    }

    public override void EndGame() => EndWith(SchoolingEndGameSummaryPopup.Create);
}
