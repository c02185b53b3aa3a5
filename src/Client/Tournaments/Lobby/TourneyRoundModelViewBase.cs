namespace Kestrune.Client.Tournaments;

/// <summary>Base of views that show a round and what is won there.</summary>
public abstract class TourneyRoundModelViewBase : BgViewBehaviour
{
    public TournamentRoundModel round { get; private set; } = null!;

    protected static TournamentModel tournament => Bg.M.tournament;

    protected static string?[] levelsArr => tournament.levelsArr;

    protected static int numRounds => tournament.rounds?.Count ?? 0;

    /// <summary>
    /// The index of the round's prize in <see cref="levelsArr"/>: gold for the final, silver for the round before it,
    /// else bronze.
    /// </summary>
    protected int roundPrizeLevelIndex => Math.Max(0, levelsArr.Length - numRounds - 1 + round.roundIndex);

    protected string? nextRoundPrizeLevelName => levelsArr.ElementAtOrDefault(roundPrizeLevelIndex + 1);

    public void SetModel(TournamentRoundModel round) => this.round = round;

    /// <summary>Shows the ticket that the winner of the round gets, if there is one.</summary>
    public void SetTicketImage(MultiImage image)
    {
        if (!round.winnerGetTicket || string.IsNullOrEmpty(nextRoundPrizeLevelName))
            return;
        image.SetTicketSprite(nextRoundPrizeLevelName, small: false);
        image.Node.Active = true;
    }

    public void SetRingImage(MultiImage image)
    {
        image.SetSprite($"ring_{Bg.M.lobby.GetTableById(tournament.room, tournament.id)?.trophyId}");
        image.Node.Active = true;
    }

    public void SetPrizeImageAndAmount(MultiImage prize, TextField amount)
    {
        prize.SetSprite(levelsArr.ElementAtOrDefault(roundPrizeLevelIndex));
        amount.text = Currency.Short(round.winnerCoins);
        prize.Node.Active = amount.Node.Active = true;
    }
}
