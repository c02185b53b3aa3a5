namespace Kestrune.Client.Tournaments;

/// <summary>
/// Received when the player's round has changed: who waits for its start, or who has reached which place of the
/// pyramid.
/// </summary>
public class TourneyRoundUpdateCommand : CommandBase
{
    private const int ROUND_STATE_IDX = 1;
    private const int PLAYERS_IDX = 2;

    public override string Code => "T4";

    public override void Execute(MMessage message)
    {
        // Without a round the client has only just logged in again, and will get the whole tournament.
        if (Bg.M.tournament.activeRound is not { } round)
            return;
        var players = message.GetComp(PLAYERS_IDX);
        var state = message.GetString(ROUND_STATE_IDX);
        // A state comes again when somebody leaves. The next games begin no later for that.
        var isKnown = state == round.roundState;
        round.roundState = state;
        if (state is "F" or "B" && !isKnown)
            round.endGameRoundTime = (float)Scene.Current.Clock.RealTime;
        switch (state)
        {
            case "W" or "C":
                round.SetWaitingPlayers(players);
                break;
            case "F" when Bg.M.tournament.IsRegular:
                round.SetPyramidPos(players);
                if (!isKnown)
                    Bg.V.ShowTournamentPyramid(false).Done();
                break;
            case "F":
                Bg.V.seriesFindPlayer?.StartCountdown();
                break;
            case "B" when Bg.M.tournament.IsRegular:
                if (!isKnown)
                    EndSet(round);
                round.SetPyramidPos(players);
                break;
            case "R":
                round.SetPyramidPos(players);
                break;
        }
    }

    private static void EndSet(TournamentRoundModel round)
    {
        if (Bg.M.game.isWatchGame)
            Bg.C.comms.Send(BgMessages.Create<WatchCommand>(Bg.M.game.gameId, 0));
        round.showWatchButton = false;
        foreach (var view in Bg.V.tourneytPyramid?.pipsViews ?? [])
            view.HideWatchButton();
    }
}
