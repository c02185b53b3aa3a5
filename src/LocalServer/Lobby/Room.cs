namespace Kestrune.LocalServer;

/// <summary>A room of the lobby: a city with its tables, by their stakes from low to high.</summary>
public sealed record Room(string Name, IReadOnlyList<Table> Tables)
{
    /// <summary>The room with further occasions for its dearest table.</summary>
    internal Room With(IReadOnlyList<Occasion> occasions) =>
        this with
        {
            Tables = [.. Tables.SkipLast(1), Tables[^1] with { Occasions = [.. occasions, .. Tables[^1].Occasions] }],
        };
}
