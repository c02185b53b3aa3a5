namespace Kestrune.Client.Tournaments;

/// <summary>
/// Base of the short messages between two games of a round. They close by themselves in time for the next game.
/// </summary>
public abstract class TournamentGamePopup : BgPopupBase
{
    [FromView]
    private readonly TextField _mainTitle = null!;

    protected TournamentGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    protected static TournamentRoundModel round => Bg.M.tournament.activeRound!;

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        SetDuration(Math.Max(0.1f, round.secondsToNextGames * 0.5f - scaleFromCenterAnimTime));
    }

    /// <param name="set">The set that the winner has reached, counted from the end of the round: 0 is the last one.</param>
    protected void ShowTitle(int set)
    {
        var game = round.numGameSets - set - 1;
        if (round.finalRound)
            _mainTitle.SetTextMapping(TournamentRoundModel.KeyOfStage(set + 1));
        else
            _mainTitle.SetTextMapping("tournament title round txt", round.roundIndex + 1, game);
    }
}
