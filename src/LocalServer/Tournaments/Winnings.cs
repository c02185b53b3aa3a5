namespace Kestrune.LocalServer.Tournaments;

/// <summary>What a game of a tournament has brought both players, and the winner's record.</summary>
internal sealed record Winnings(Settled Winner, Settled Loser, TournamentRecord Record)
{
    /// <summary>Pays both players of a finished game, and stores what it changes in the round and in their records.</summary>
    public static Winnings Pay(
        Transaction work,
        Heat heat,
        Match match,
        GameResult result,
        bool isFinal,
        DateTimeOffset now,
        Action<Settled, Settled> tell
    )
    {
        if (!Accounts.Settle(work, $"game {match.Id}"))
            throw new InvalidOperationException($"Game {match.Id} was settled before.");
        work.Delete(SavedMatch.Kind, match.Id);
        if (isFinal)
            work.Delete(HeatState.Kind, heat.Id);
        else
            heat.Keep(work);
        var (winner, loser) = (match.Seat(result.Winner), match.Seat(result.Winner.Other()));
        // A match has cost its buy-in once, however many games it takes.
        var lost = heat.Tournament.IsSeries && !isFinal ? 0 : heat.Round.BuyIn;
        Settlement.NoteMeeting(work, match, result, lost, now);
        if (isFinal)
            heat.NoteSecond(work, loser);
        var (first, second) = isFinal ? (heat.Round.Winner, heat.Round.Second) : (0, 0);
        var winnings = new Winnings(
            Settlement.Credit(work, match, result, winner, first, now),
            Settlement.Credit(work, match, result, loser, second, now),
            TournamentRecord.Change(work, winner.Card.Id, record => Note(record, heat, isFinal))
        );
        tell(winnings.Winner, winnings.Loser);
        return winnings;
    }

    private static void Note(TournamentRecord record, Heat heat, bool isFinal)
    {
        if (!isFinal)
            return;
        var (tournament, rounds) = (heat.Tournament, heat.Tournament.Rounds);
        if (heat.Round == tournament.Final)
            TournamentRecord.Count(record.Wins, tournament.Id);
        else if (heat.Round.WinnerTicket)
            record.AddTicket(rounds[rounds.Index().First(entry => entry.Item == heat.Round).Index + 1]);
    }
}
