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
    /// <summary>How many players the list of winners shows at most, besides its reader.</summary>
    private const int MostRows = 100;

    /// <summary>Lists the players who have won a tournament most often, and the place of the player who reads the list.</summary>
    public static IReadOnlyList<Champion> Find(Store store, Tournament tournament, long reader)
    {
        var (people, records) = (Standing.All(store), TournamentRecord.Winners(store));
        var all = Persona
            .All.Select(persona => new Standing(persona.Id, persona.Name, persona.Country, persona.Avatar, 0))
            .Concat(
                records.Keys.Append(reader).Distinct().Select(id => people.GetValueOrDefault(id)).OfType<Standing>()
            )
            .Select(person => (Person: person, Record: RecordOf(person)))
            .ToList();
        var best = all.OrderByDescending(entry => entry.Record.WinsOf(tournament))
            .ThenBy(entry => entry.Person.Id != reader)
            .ThenBy(entry => entry.Person.Name, StringComparer.Ordinal)
            .Take(MostRows)
            .Select((entry, index) => Describe(entry, index + 1))
            .ToList();
        if (
            !best.Exists(champion => champion.IsReader)
            && all.Find(entry => entry.Person.Id == reader) is { Person: not null } own
        )
        {
            var wins = own.Record.WinsOf(tournament);
            best.Add(Describe(own, all.Count(entry => entry.Record.WinsOf(tournament) > wins) + 1));
        }
        return best;

        Champion Describe((Standing Person, TournamentRecord Record) entry, int rank) =>
            new(rank, entry.Person, entry.Record, tournament, entry.Person.Id == reader);

        TournamentRecord RecordOf(Standing person) =>
            records.GetValueOrDefault(person.Id) ?? new() { Player = person.Id };
    }
}
