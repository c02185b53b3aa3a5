namespace Kestrune.Client.Lobby;

/// <summary>Reads the parts that several messages about contests have in common.</summary>
public static class ContestReader
{
    private const int LeastOfRank = 7;

    /// <summary>Reads which prize each rank in a contest wins.</summary>
    public static List<DataTableDisplayModel> ReadPayTable(CompositeParam? rows) =>
        [
            .. Rows(rows)
                .Where(row => row.Count >= 3)
                .Select(row => new DataTableDisplayModel(row.GetInt(0), row.GetInt(1), row.GetLong(2))),
        ];

    public static List<LeaderBoardRowModel> ReadRanks(CompositeParam? rows) =>
        [.. Rows(rows).Where(row => row.Count >= LeastOfRank).Select(row => new LeaderBoardRowModel(row))];

    /// <summary>The group of values at an index; null when it is empty or something else.</summary>
    public static CompositeParam? GroupAt(this IReadOnlyList<Param> data, int index) =>
        index < data.Count && data[index] is CompositeParam { Count: > 0 } group ? group : null;

    public static IEnumerable<CompositeParam> Rows(CompositeParam? rows) => rows?.Params.OfType<CompositeParam>() ?? [];

    public static List<int> ReadTables(CompositeParam? tables) =>
        tables == null ? [] : [.. tables.Params.Select((_, place) => tables.GetInt(place))];
}
