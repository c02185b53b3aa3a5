using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>A row in a tournament's list of winners.</summary>
internal sealed record Champion(
    int Rank,
    Standing Person,
    TournamentRecord Record,
    Tournament Tournament,
    bool IsReader
)
{
    public CompositeParam Row =>
        QuillmarMessages.Group(
            Rank,
            0,
            Person.Name,
            Person.Country == "" ? "XX" : Person.Country,
            Record.RingsOf(Tournament),
            IsReader,
            Person.Avatar,
            Record.StepsOf(Tournament),
            Tournament.WinsForRing
        );
}

/// <summary>Lists who has won a tournament most often: people, and the server's own opponents.</summary>
internal static class Champions
{
    private const int Best = 20;

    /// <summary>How many players are listed on each side of the reader.</summary>
    private const int Neighbours = 5;

    /// <summary>
    /// Lists the players who have won a tournament most often, and the reader of the list, who may never have won it, among the
    /// players of nearly the same rank.
    /// </summary>
    public static IReadOnlyList<Champion> Find(Store store, Tournament tournament, long reader)
    {
        var (people, records) = (Standing.All(store), TournamentRecord.Winners(store));
        var all = Persona
            .All.Select(persona => new Standing(persona.Id, persona.Name, persona.Country, persona.Avatar, 0))
            .Concat(
                records.Keys.Append(reader).Distinct().Select(id => people.GetValueOrDefault(id)).OfType<Standing>()
            )
            .Select(person => (Person: person, Record: RecordOf(person)))
            .Where(entry => entry.Person.Id == reader || entry.Record.WinsOf(tournament) > 0)
            .OrderByDescending(entry => entry.Record.WinsOf(tournament))
            .ThenBy(entry => entry.Person.Id != reader)
            .ThenBy(entry => entry.Person.Name, StringComparer.Ordinal)
            .ToList();
        var own = all.FindIndex(entry => entry.Person.Id == reader);
        return
        [
            .. all.Index()
                .Where(entry => entry.Index < Best || Math.Abs(entry.Index - own) <= Neighbours)
                .Select(entry => Describe(entry.Item, entry.Index + 1)),
        ];

        Champion Describe((Standing Person, TournamentRecord Record) entry, int rank) =>
            new(rank, entry.Person, entry.Record, tournament, entry.Person.Id == reader);

        TournamentRecord RecordOf(Standing person) =>
            records.GetValueOrDefault(person.Id) ?? new() { Player = person.Id };
    }
}
