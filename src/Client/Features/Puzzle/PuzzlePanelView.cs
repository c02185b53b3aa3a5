namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// The puzzle's panel in games. Some checkers carry puzzle pieces, which the player gets by moving them. The bar counts these
/// checkers.
/// </summary>
public sealed class PuzzlePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_MOVE_CHECKER;

    protected override bool hasEventCap => false;

    protected override int cap => Math.Max(1, balance + Left);

    protected override int balance => (int)(found / Math.Max(1, tableConfig?.itemsFactor ?? 1));

    /// <summary>The seconds in which the last pieces fly to the panel, before a notice counts them all.</summary>
    private const float LandingTime = 1.5f;

    /// <summary>The seconds for which a notice that slides in can be read.</summary>
    private const float NoticeTime = 2;

    private int Left => _awardModel?.moveCheckersNotYetCollected.Count ?? 0;

    /// <summary>
    /// Shows the pieces that an event of the game has brought. After the last one, a notice shows how many there were.
    /// </summary>
    protected override void HandleEvents(AwardDataModel award)
    {
        base.HandleEvents(award);
        if (Left == 0 && award.moveCheckersCollectedThisTurn.Count > 0)
            Timer.Delay(LandingTime, ShowAll, () => !isDisplayed);
    }

    /// <summary>Writes how checkers bring puzzle pieces, or that none of them carries pieces any more.</summary>
    protected override void SetTooltipText(Label text)
    {
        if (_awardModel is { moveCheckersNotYetCollected: [] })
            text.AddTextFieldAndLocalise("ingame tooltip cap reached");
        else
            base.SetTooltipText(text);
    }

    private void ShowAll()
    {
        var notice = PuzzleItemNotification.Create(Bg.V.gameEffectsLayer);
        notice.SetPuzzleItemText($"{found}");
        if (tableConfig is { itemsFactor: > 1 })
            notice.PlayOpenAnim();
        else
            notice.SlideInAndOut(NoticeTime);
    }
}
