namespace Kestrune.LocalServer;

/// <summary>A player's coins and experience after a game, and what the game has changed.</summary>
public sealed record Settled(long Coins, long Won, double Experience, Earnings Earned, int LevelBonus);

/// <summary>Pays out a game: both players' coins and the end of the stored game are one transaction.</summary>
internal static class Settlement
{
    public static (Settled Winner, Settled Loser) Pay(
        Transaction work,
        Match match,
        GameResult result,
        DateTimeOffset now
    )
    {
        var winner = match.Seat(result.Winner);
        var loser = match.Seat(result.Winner.Other());
        // A developer may have taken the loser's coins with a cheat meanwhile.
        var coins = Math.Min(match.Game.Rules.Coins(result), CoinsOf(work, loser));
        if (!Accounts.Settle(work, $"game {match.Id}"))
            throw new InvalidOperationException($"Game {match.Id} was settled before.");

        work.Delete(SavedMatch.Kind, match.Id);
        if (match.AreFriends)
            Friends.Note(work, winner.Card.Id, loser.Card.Id, coins);
        NoteMeeting(work, match, result, coins, now);
        return (Credit(work, match, result, winner, coins, now), Credit(work, match, result, loser, -coins, now));
    }

    /// <summary>Notes a game between two people, for the limits on what players can win from others in a day.</summary>
    public static void NoteMeeting(Transaction work, Match match, GameResult result, long coins, DateTimeOffset now)
    {
        var (winner, loser) = (match.Seat(result.Winner), match.Seat(result.Winner.Other()));
        if (!winner.IsPerson || !loser.IsPerson)
            return;
        Spoils.Note(work, winner.Card.Id, loser.Card.Id, coins, now);
        match.IsLeftAgain =
            result.IsLeftAtOnce(match.Table, match.Game.Turns) && Leavers.Note(work, winner.Card.Id, loser.Card.Id);
    }

    /// <summary>
    /// Credits a player, or one of the server's own opponents, with what the game has brought: coins, experience and the
    /// statistics.
    /// </summary>
    public static Settled Credit(
        Transaction work,
        Match match,
        GameResult result,
        Seat seat,
        long won,
        DateTimeOffset now
    )
    {
        var hasWon = seat == match.Seat(result.Winner);
        var earned = Earnings.Of(match, result, hasWon);
        if (!seat.IsPerson)
        {
            var card = seat.Card;
            Opponents.Learn(work, card.Id, earned.Total, now, won, hasWon);
            return new(card.Coins + won, won, Opponents.Renew(work, card).Experience, earned, 0);
        }
        var bonus = 0;
        var account = Accounts.Change(
            work,
            seat.Card.Id,
            player =>
            {
                bonus = player.Learn(earned.Total);
                player.Coins += won;
                player.LastGame = now;
                Note(player.Games, seat, match, result.Cube, won, hasWon);
            }
        );
        return new(account.Coins, won, account.Experience, earned, bonus);
    }

    private static long CoinsOf(Transaction work, Seat seat) =>
        seat.IsPerson ? Accounts.Read(work, seat.Card.Id).Coins : seat.Card.Coins;

    private static void Note(GameRecord games, Seat seat, Match match, int cube, long coins, bool hasWon)
    {
        games.Played++;
        games.Won += hasWon ? 1 : 0;
        games.Streak = hasWon ? games.Streak + 1 : 0;
        games.DoublesOffered += seat.DoublesOffered;
        games.DoublesAccepted += seat.DoublesAccepted;
        // Friends can play for nothing when they have reached their limit, so the table's stake may not have been played for. A
        // stake that a voucher has paid doesn't count, since prizes grow with the stakes that players dare.
        if (seat.Voucher == 0)
            games.HighestBet = Math.Max(games.HighestBet, (int)Math.Min(match.Table.Bet, match.Game.Rules.MaxLoss));
        games.HighestDouble = Math.Max(games.HighestDouble, cube > 1 ? cube : 0);
        games.BiggestWin = Math.Max(games.BiggestWin, coins);
        games.Tables.Add(match.Table.Id);
    }
}
