using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>What the panel says when it is clicked: how its bar is filled.</summary>
public partial class AwardGamePanelView
{
    private const float TooltipTime = 3;

    /// <summary>The keys of the explanations, by the event that fills the bar.</summary>
    private static readonly Dictionary<int, string> Explanations = new()
    {
        [GameController.IN_GAME_EVENT_HIT_OPPONENT] = "ingame tooltip event hit opponent",
        [GameController.IN_GAME_EVENT_ROLL_DOUBLE] = "ingame tooltip event roll double",
        [GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY] = "ingame tooltip event roll dice",
        [GameController.IN_GAME_EVENT_SUM_DICE] = "ingame tooltip event roll sum",
        [GameController.IN_GAME_EVENT_LAND_ON_SPOT] = "ingame tooltip event land on spot",
        [GameController.IN_GAME_EVENT_LAND_ON_SPOT_SNL] = "ingame tooltip event land on spot",
        [GameController.IN_GAME_EVENT_MOVE_CHECKER] = "ingame tooltip event move checker",
    };

    [FromView]
    private readonly Node _tooltipContainer = null!;

    [FromView]
    private readonly Label _tooltipText = null!;

    private Routine? _tooltipRoutine;

    private void ToggleTooltip()
    {
        _tooltipRoutine?.Stop();
        if (_tooltipContainer.Active)
            _tooltipContainer.Active = false;
        else
            _tooltipRoutine = Run(ShowTooltipRoutine());
    }

    private IEnumerator ShowTooltipRoutine()
    {
        SetTooltipText(_tooltipText);
        InGamePanelParentView.Explain(Node, _tooltipContainer);
        UpdateProgressBars(balance, animate: false);
        yield return Wait.Seconds(TooltipTime);
        _tooltipContainer.Active = false;
    }

    /// <summary>
    /// Replaces the booster in the table's factor with the game's own, since one may have begun or run out after the game began.
    /// </summary>
    private float GetBoosterFactorValue(float originalValue) =>
        originalValue
        / controller.tablesBooster
        * (hasBooster ? Bg.C.boosters.GetFeatureInGameBoosterFactorFromInGameData(controller.featureType) : 1);

    /// <summary>Writes which event fills the bar, and how much it brings, or that this game can bring no more.</summary>
    protected virtual void SetTooltipText(Label text)
    {
        // At a table that isn't known, an event counts once, apart from the game's booster.
        var factor = GetBoosterFactorValue(tableConfig?.itemsFactor ?? controller.tablesBooster);
        var (item, amount) = (controller.iconTag, FormattableString.Invariant($"x{factor}"));
        // With the picture, each event would seem to bring what only a full bar brings.
        var earned = onlyFullBarPays ? FormattableString.Invariant($"+{factor}") : item + amount;
        if (hasEventCap && isEventCapReached)
            text.AddTextFieldAndLocalise("ingame tooltip cap reached");
        else if (Explanations.TryGetValue(gameEventId, out var key))
            text.AddTextFieldAndLocalise(
                key,
                gameEventId switch
                {
                    // The factor multiplies the sum of the dice.
                    GameController.IN_GAME_EVENT_SUM_DICE => [amount],
                    GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY => [_awardModel?.luckyDieValue, earned],
                    GameController.IN_GAME_EVENT_LAND_ON_SPOT or GameController.IN_GAME_EVENT_LAND_ON_SPOT_SNL =>
                    [
                        item,
                        amount,
                    ],
                    _ => [earned],
                }
            );
    }
}
