namespace Kestrune.LocalServer;

/// <summary>A room of the lobby: a city with its tables, by their stakes from low to high.</summary>
public sealed record Room(string Name, IReadOnlyList<Table> Tables)
{
    /// <summary>The room with further occasions for its dearest table at which players can play.</summary>
    internal Room With(IReadOnlyList<Occasion> occasions)
    {
        var dearest = Tables.Last(table => !table.ComingSoon);
        return this with
        {
            Tables =
            [
                .. Tables.Select(table =>
                    table == dearest ? table with { Occasions = [.. occasions, .. table.Occasions] } : table
                ),
            ],
        };
    }
}
