namespace Kestrune.Client.Game;

/// <summary>
/// Runs games in which the first double multiplies the stake by 4 or 8. A tooltip explains this when the player can first
/// double.
/// </summary>
public class GameControllerWild : GameController
{
    private bool _shownTooltip;

    public override void ShowButtonsOnStartTurn()
    {
        base.ShowButtonsOnStartTurn();
        if (_shownTooltip)
            return;
        _shownTooltip = true;
        Bg.Report("show tooltip on variant");
        if (GameVariantHelper.IsInVariant(GameVariantHelper.variant.wild))
            gameView!.buttons.ActivateWildTooltip();
        else if (GameVariantHelper.IsInVariant(GameVariantHelper.variant.wilder))
            gameView!.buttons.ActivateWilderTooltip();
    }
}
