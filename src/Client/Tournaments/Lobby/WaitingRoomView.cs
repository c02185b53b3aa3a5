/*
 * Presents the round a player has bought into: its title, its prize and the players who wait.
 * Create hands over the round, and OnAdded fills the view from it and passes it on to the players'
 * list. The frame's close button and the back button both end in Close, which cancels the buy-in.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>
/// Shown after the player has entered a round of a knock-out tournament, until its pyramid is shown. A player who leaves before
/// the round begins gets back what was paid.
/// </summary>
public class WaitingRoomView : TourneyRoundModelViewBase
{
    [FromView]
    private readonly TourneyFrameView _frame = null!;

    [FromView]
    private readonly WaitingRoomPlayersView _playersView = null!;

    [FromView]
    private readonly MultiImage _ringImg = null!,
        _prize = null!,
        _ticket = null!;

    [FromView]
    private readonly TextField _name = null!,
        _prizeAmount = null!;

    public static WaitingRoomView Create(TournamentRoundModel round, Node parent)
    {
        var view = Bg.assets.templates.waitingRoom.Instantiate<WaitingRoomView>(parent);
        view.SetModel(round);
        return view;
    }

    public override void OnBackButtonClick() => Close();

    protected override void OnAdded()
    {
        base.OnAdded();
        _frame.SetModel(tournament);
        _playersView.SetModel(round);
        // KeyOfStage counts from the end, so a last round of 3 sets passes 2 and is titled as a
        // quarter-final, and one of 1 set passes 0, the final. Other rounds show their number,
        // which is the index from 0 plus one.
        if (round.finalRound)
            _name.SetTextMapping(TournamentRoundModel.KeyOfStage(round.numGameSets - 1));
        else
            _name.SetTextMapping("tournaments round title", round.roundIndex + 1);
        foreach (var part in new[] { _ticket.Node, _ringImg.Node, _prizeAmount.Node, _prize.Node })
            part.Active = false;
        if (round.finalRound)
            SetRingImage(_ringImg);
        if (round.winnerCoins > 0)
            SetPrizeImageAndAmount(_prize, _prizeAmount);
        Bg.C.sound.PlaySfx("WAITING_ROOM");
        listeners.Add(_frame.closeBtn.OnClick, Close);
    }

    private void Close() => Bg.C.tournament.CancelBuyIn(round);
}
