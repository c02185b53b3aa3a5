/*
 * Explains a double roll once and shows how many moves are left during that turn. Rolls, moves,
 * bearing off and undo all lead to TryDisplayTooltip, so the number is refreshed after each of
 * them. ShowMovesLeft writes it into the view, and OnDone and ClearAllTooltips take it away.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The second lesson: two equal dice give four moves. The player moves freely, and sees how many moves are left.
/// </summary>
public sealed class SchoolingTooltipGameControllerGameTwo : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_DOUBLE_TOOLTIP_SHOWN = "Show double tooltip save key";

    private const int SECOND_TURN_COUNT = 3;

    /// <summary>The explanations of the second lesson.</summary>
    public enum eTooltipsGame2
    {
        DOUBLE = 0,
        DOUBLE_VIEW = 1,
    }

    protected override SceneObjectRef startingSequence => Bg.assets.templates.schoolingGameTwoThreeHowToPlay;

    public override bool CanShowHint() => true;

    public override void ClearAllTooltips()
    {
        base.ClearAllTooltips();
        ShowMovesLeft(false);
    }

    public override void OnMoveChceker() => TryDisplayTooltip();

    public override void OnBearOffChecker() => TryDisplayTooltip();

    public override void OnUndo() => TryDisplayTooltip();

    public override void OnRollDiceCompleteWithValidDices() => TryDisplayTooltip();

    public override void OnDone() => ShowMovesLeft(false);

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        // The turn and the presence of dice decide, not whether the dice are equal, so the lesson
        // relies on a double being rolled in turn 3.
        var isLesson = IsTurn(SECOND_TURN_COUNT) && isPlayerTurn && game.dices.Count > 0;
        if (isLesson && !GetBool(SAVE_KEY_DOUBLE_TOOLTIP_SHOWN))
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_4_double);
            // The flag is saved when the explanation ends, not when it opens. Moves made meanwhile
            // may come here again, but the view ignores a tooltip that is already active.
            tooltipView?.ShowTooltipEndedByUserClick(
                tooltipView.GetTooltip(eTooltipsGame2.DOUBLE),
                () => SetBool(SAVE_KEY_DOUBLE_TOOLTIP_SHOWN, true),
                SchoolingTooltipGameView.About.Dice
            );
        }
        // This runs in other turns as well, where false removes a number left from the lesson.
        ShowMovesLeft(isLesson);
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_DOUBLE_TOOLTIP_SHOWN, false);

    /// <summary>
    /// Null tells the view to show no number, which differs from 0, the count when all moves are
    /// used up.
    /// </summary>
    private void ShowMovesLeft(bool isOn) =>
        (isOn ? tooltipView : tooltipsView)
            ?.GetTooltip(eTooltipsGame2.DOUBLE_VIEW)
            ?.Get<SchoolingDoubleView>()
            ?.UpdateView(isOn ? validDiceCount : null);
}
