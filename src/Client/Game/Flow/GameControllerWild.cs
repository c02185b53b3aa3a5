namespace Kestrune.Client.Game;

/// <summary>Games in which the cube starts high; each kind explains that once.</summary>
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
