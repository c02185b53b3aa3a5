using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>Composes the longer messages that the server sends about tournaments.</summary>
internal static class TournamentMessages
{
    /// <summary>The number of the room that clients create for the tables of tournaments.</summary>
    private const int Room = 200;

    private static readonly CompositeParam Nothing = new();

    public static string Type(Tournament tournament) => tournament.IsSeries ? "S" : "R";

    public static string Letter(Stage stage) => ((char)stage).ToString();

    /// <summary>The answer "T1": what a player sees of a tournament before entering it.</summary>
    public static object[] Describe(Tournament tournament, TournamentRecord record, IEnumerable<Champion> champions) =>
        [.. Head(tournament, record, champions), tournament.Prizes, Type(tournament)];

    /// <summary>The answer "T9" for a player who comes back to a round.</summary>
    /// <param name="isOut">Whether the round is over for the player, who then needn't know the others in it.</param>
    public static object[] Rejoin(
        Heat heat,
        Seat seat,
        TournamentRecord record,
        IEnumerable<Champion> champions,
        Pace pace,
        bool isOut = false
    )
    {
        return
        [
            .. Head(heat.Tournament, record, champions),
            0,
            heat.Round.Id,
            Room,
            pace.Countdown,
            pace.BetweenSets,
            Letter(heat.Stage),
            // Clients also need the pyramid after the end, to tell how far the player has come.
            heat.Stage
                is Stage.Waiting
                    or Stage.Full
                ? Nothing
                : Stand(heat),
            heat.Id,
            // Clients also need the players later, to show both of a match and the names in a pyramid.
            isOut ? Nothing : Waiting(heat),
            isOut ? "true" : "false",
            Type(heat.Tournament),
            heat.Tournament.IsSeries
                ? QuillmarMessages.Group(
                    heat.PointsOf(seat),
                    heat.Players.Where(other => other.Card.Id != seat.Card.Id).Sum(heat.PointsOf)
                )
                : Nothing,
        ];
    }

    /// <summary>How a tournament's round stands: the players who wait, or the pyramid once the pairs are drawn.</summary>
    public static object Stand(Heat heat) =>
        heat.Stage is Stage.Waiting or Stage.Full ? Waiting(heat) : heat.Pyramid.Select(Place);

    /// <summary>The message "T6", which tells the result of a tournament's game.</summary>
    /// <param name="setsLeft">How many sets the winner of the game still has to play; 0 in the loser's message.</param>
    public static object[] End(Heat heat, Match match, GameResult result, Winnings winnings, int setsLeft) =>
        [
            match.Id,
            setsLeft,
            Result(heat, match, result.Winner, winnings.Winner, winnings.Record),
            Result(heat, match, result.Winner.Other(), winnings.Loser, winnings.Record),
            GameMessages.Ended(result.Ending),
            heat.IsOver ? "1" : "0",
            QuillmarMessages.Group(heat.PointsOf(match.Seat(result.Winner)), heat.Tournament.WinsForRing),
            QuillmarMessages.Group(heat.PointsOf(match.Seat(result.Winner.Other()))),
        ];

    private static IEnumerable<CompositeParam> Waiting(Heat heat) =>
        heat.Players.Select(player =>
            QuillmarMessages.Group(
                // Without a first value, clients would take the list for empty.
                0,
                player.Card.Name,
                player.Card.Country,
                player.Card.Level,
                0,
                player.Card.Avatar,
                player.Card.Id
            )
        );

    private static object[] Head(Tournament tournament, TournamentRecord record, IEnumerable<Champion> champions) =>
        [
            tournament.Id,
            tournament.Name,
            tournament.Rounds.Select(
                (round, index) =>
                    QuillmarMessages.Group(
                        round.Id,
                        $"{index + 1}",
                        round.Players,
                        round.Sets,
                        round.TakesTicket ? "T" : "C",
                        round.BuyIn,
                        record.Tickets.GetValueOrDefault(round.Id),
                        round.WinnerTicket,
                        round.Winner,
                        round.MatchTo,
                        round.MaxDouble
                    )
            ),
            champions.Select(champion => champion.Row),
            QuillmarMessages.Group(tournament.WinsForRing, record.StepsOf(tournament), record.RingsOf(tournament)),
        ];

    private static Param Place((Seat? Player, Match? Game) place) =>
        place switch
        {
            { Player: { } player } => QuillmarMessages.Group("P", player.Card.Id, 0, player.Card.Avatar),
            { Game: { } game } => QuillmarMessages.Group("G", game.Id, game.PipsLeft),
            _ => MessageWriteExtension.Convert(""),
        };

    private static CompositeParam Result(Heat heat, Match match, Side side, Settled settled, TournamentRecord record) =>
        QuillmarMessages.Group(
            (int)side,
            0,
            heat.Earned(match.Seat(side), settled.Experience),
            settled.Experience,
            settled.Won,
            record.StepsOf(heat.Tournament),
            record.RingsOf(heat.Tournament),
            settled.Coins,
            settled.Coins
        );
}
