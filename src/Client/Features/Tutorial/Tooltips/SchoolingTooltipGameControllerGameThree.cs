namespace Kestrune.Client.Features.Tutorial;

/// <summary>The third lesson: hit a single checker, and see what becomes of it.</summary>
public sealed class SchoolingTooltipGameControllerGameThree : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_OPPONENT_EAT_TOOLTIP = "Opponent eat save key";

    private const int FIRST_TURN_COUNT = 1;
    private const float OPPONENT_BAR_TIMEOUT = 5;

    public enum eTooltipsGame3
    {
        TURN_1_MOVE_1 = 0,
        OPPONENT_BAR = 1,
        OPPONENT_BAR_2 = 2,
        TURN_1_MOVE_2 = 3,
    }

    protected override SceneObjectRef startingSequence => Bg.assets.templates.schoolingGameTwoThreeHowToPlay;

    public override bool CanShowHint() => !IsTurn(FIRST_TURN_COUNT);

    public override void OnRollDiceCompleteWithValidDices() => HideUndoBefore(FIRST_TURN_COUNT + 1);

    public override void OnStartTurn() => TryDisplayTooltip();

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (!IsTurn(FIRST_TURN_COUNT))
            return;
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_5_hit_opponent);
            LeadMove(Find(eTooltipsGame3.TURN_1_MOVE_1), 13, 9);
        }
        else if (validDiceCount == 1 && !GetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP))
            Explain(
                eTooltipsGame3.OPPONENT_BAR,
                SchoolingTooltipGameView.About.OpponentBar,
                () => Explain(eTooltipsGame3.OPPONENT_BAR_2, SchoolingTooltipGameView.About.WayIn, OnExplained)
            );
        else if (validDiceCount == 1)
            LeadMove(Find(eTooltipsGame3.TURN_1_MOVE_2), 9, 8);
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP, false);

    protected override void OnReconnect()
    {
        base.OnReconnect();
        HideUndoBefore(FIRST_TURN_COUNT + 1);
    }

    private Node? Find(eTooltipsGame3 id) => tooltipView?.GetTooltip(id);

    private void Explain(eTooltipsGame3 id, SchoolingTooltipGameView.About about, Action then) =>
        tooltipView?.ShowTooltipEndedByUserClickAndTimedOut(Find(id), then, OPPONENT_BAR_TIMEOUT, about);

    private void OnExplained()
    {
        SetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP, true);
        TryDisplayTooltip();
    }
}
