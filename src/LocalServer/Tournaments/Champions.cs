using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>A line of a tournament's list of winners.</summary>
internal sealed record Champion(
    int Rank,
    PlayerCard Card,
    TournamentRecord Record,
    Tournament Tournament,
    bool IsReader
)
{
    public CompositeParam Row =>
        QuillmarMessages.Group(
            Rank,
            0,
            Card.Name,
            Card.Country,
            Record.RingsOf(Tournament),
            IsReader,
            Card.Avatar,
            Record.StepsOf(Tournament),
            Tournament.WinsForRing
        );
}

/// <summary>Who has won a tournament most often: people, and the server's own opponents.</summary>
internal static class Champions
{
    public static IReadOnlyList<Champion> Find(Transaction work, Tournament tournament, long reader, DateTimeOffset now)
    {
        var records = TournamentRecord.ReadAll(work).ToDictionary(record => record.Player);
        var people = Accounts
            .ReadAll(work)
            .Where(account => account.Id == reader || records.GetValueOrDefault(account.Id)?.Wins.Count > 0)
            .Select(PlayerCard.Of);
        return
        [
            .. Persona
                .All.Select(persona => Opponents.SitDown(work, persona, tournament.Table, now).Card)
                .Concat(people)
                .Select(card => (Card: card, Record: records.GetValueOrDefault(card.Id) ?? new() { Player = card.Id }))
                .OrderByDescending(entry => entry.Record.WinsOf(tournament))
                .ThenBy(entry => entry.Card.Id != reader)
                .ThenBy(entry => entry.Card.Name, StringComparer.Ordinal)
                .Select(
                    (entry, index) =>
                        new Champion(index + 1, entry.Card, entry.Record, tournament, entry.Card.Id == reader)
                ),
        ];
    }
}
