namespace Kestrune.Client.Game;

/// <summary>
/// Runs games in which the first double multiplies the stake by 4 or 8. A tooltip explains this when the player can first
/// double.
/// </summary>
public class GameControllerWild : GameController
{
    /// <summary>The last turn, counted for both players, in which a player may have the first chance to double.</summary>
    private const int LastFirstChance = 3;

    public override void ShowButtonsOnStartTurn()
    {
        base.ShowButtonsOnStartTurn();
        if (!IsFirstChance)
            return;
        Bg.Report("show tooltip on variant");
        if (GameVariantHelper.IsInVariant(GameVariantHelper.variant.wild))
            gameView!.buttons.ActivateWildTooltip();
        else if (GameVariantHelper.IsInVariant(GameVariantHelper.variant.wilder))
            gameView!.buttons.ActivateWilderTooltip();
    }

    private bool IsFirstChance =>
        gameModel is { doubleValue: 1, globalTurnsCount: <= LastFirstChance }
        && gameModel.PlayerCanDoubleBet()
        && gameModel.MaxLossNotReached();
}
