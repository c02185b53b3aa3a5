namespace Kestrune.Client.Tournaments;

/// <summary>Asks the server for the data of tournaments, and to enter or leave their rounds.</summary>
public class TournamentController
{
    /// <summary>The <see cref="TournamentRoundModel.buyInType"/> of a round that costs coins.</summary>
    public const string COINS = "C";

    /// <summary>The <see cref="TournamentRoundModel.buyInType"/> of a round that takes a ticket.</summary>
    public const string TICKET = "T";

    private const string SeriesTooltip = "SERIE_INFO_TOOLTIP";

    /// <summary>Whether the player has seen, on this device, how a match is scored.</summary>
    public bool serieInfoTooltipShown { get; private set; } = Bg.M.localData.LoadBool(SeriesTooltip, false);

    private static TournamentModel tournament => Bg.M.tournament;

    /// <summary>
    /// Asks the server for a tournament's data; the answer opens the tournament's lobby. If the request fails, the player can
    /// choose another table.
    /// </summary>
    public void GetTournamentData(int tableId)
    {
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(GetTournamentData)))
        {
            Bg.M.lobby.gameInProcces = false;
            return;
        }
        var leave = GameController.InThisGame(() =>
        {
            Bg.M.lobby.gameInProcces = false;
            // The player would otherwise stay at the game that has ended.
            if (Bg.C.comms.isConnected && Bg.V.lobby is not { isDisplayed: true })
                Bg.V.ShowLobby();
        });
        Bg.C.comms.SendAsync(BgMessages.Create<GetTournamentDataCommand>(tableId))
            .Done(
                _ => { },
                error =>
                {
                    Bg.ReportError($"The tournament {tableId} doesn't open: {error.Message}");
                    leave();
                }
            );
    }

    /// <param name="round">The round that the player wants to enter.</param>
    /// <param name="isRebuy">Whether the player enters from a popup at the end of a round; false from the tournament's lobby.</param>
    public void BuyIn(TournamentRoundModel round, bool isRebuy)
    {
        if (Bg.M.lobby.inMaintenance)
        {
            Bg.V.ShowLobby();
            return;
        }
        tournament.activeRound?.userLeftTheTournament = false;
        // An invitation that came with the last result would otherwise lie over the tournament, also over its lobby.
        if (Bg.C.playWithFriends.IsSliderDisplayed())
            Bg.C.playWithFriends.SendDeclineRequest();
        if (round.buyInType == TICKET || round.buyInType == COINS && Bg.M.player.totalBalance >= round.buyInAmount)
        {
            Bg.C.comms.SendAsync(BgMessages.Create<TournamentBuyInCommand>(round.tourneyId, round.id, isRebuy))
                .Catch(_ =>
                {
                    // The player would otherwise stay at the game that has ended.
                    if (!ActivateBuyIn(round) && Bg.V.HasGame() && Bg.C.game.gameEnded)
                        GetTournamentData(round.tourneyId);
                });
            return;
        }
        Bg.C.ims.HandleInsufficiantBalanceEvent(round.buyInAmount, true);
        // Since the lobby was last shown, the player may have used up a ticket.
        if (!ActivateBuyIn(round))
            GetTournamentData(round.tourneyId);
    }

    /// <summary>Enables the button of a round again, so that the player may try once more.</summary>
    /// <returns>Whether the lobby of a tournament is shown.</returns>
    public bool ActivateBuyIn(TournamentRoundModel round)
    {
        IReadOnlyList<TourneyLobbyRoundViewBase>? views =
            Bg.V.tourneyLobby is { isDisplayed: true } lobby ? lobby.roundsViews
            : Bg.V.seriesLobby is { isDisplayed: true } series ? series.roundsViews
            : null;
        views?.FirstOrDefault(view => view.round.id == round.id)?.ActivateBuyIn();
        return views != null;
    }

    public void CancelBuyIn(TournamentRoundModel activeRound) =>
        Bg.C.comms.Send(BgMessages.Create<TournamentCancelBuyInCommand>(activeRound.roundNum));

    /// <summary>Leaves the tournament between two games.</summary>
    public void QuitGame()
    {
        if (Bg.M.player.CheckUserIsLoggedIn($"{GetType().Name}.{nameof(QuitGame)}"))
            Bg.C.comms.Send(BgMessages.Create<QuitTourneyCommand>(tournament.activeRound!.roundNum));
    }

    /// <summary>
    /// Disables the rounds that cost coins while the player has a ticket for another round, so that the ticket is used first.
    /// </summary>
    public void CheckIfBuyinAvailable()
    {
        var rounds = tournament.rounds ?? [];
        var hasTicket = rounds.Exists(round => round is { buyInType: TICKET, numUserTickets: > 0 });
        foreach (var round in rounds.Where(round => round.buyInType == COINS))
            round.buyInNotAvailable = hasTicket;
    }

    public void SetInfoTooltipFlag()
    {
        serieInfoTooltipShown = true;
        Bg.M.localData.SaveBool(SeriesTooltip, true);
    }
}
