namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What games bring for a feature, with an entry for each group of tables. The first entry that applies to a table counts.
/// </summary>
public class BaseTablePlanConfigModel<T>
    where T : BaseTableConfigData
{
    private const int MinBet = 0;
    private const int MaxBet = 1;
    private const int Tables = 2;
    private const int EveryTable = -1;

    private const int EventType = 0;
    private const int EventValue = 2;

    public List<T>? configs { get; set; }

    public static void TryParseTables(CompositeParam entry, BaseTableConfigData data)
    {
        data.minBet = entry.GetLong(MinBet);
        data.maxBet = entry.GetLong(MaxBet);
        data.tableList = ParseTableList(entry.GetComp(Tables));
    }

    /// <summary>Reads the ids of tables. A list that can't be read stands for every table.</summary>
    public static List<int> ParseTableList(CompositeParam tables)
    {
        try
        {
            return tables.ToIntList();
        }
        catch (Exception)
        {
            QuillmarLogger.Error("ParseTableList failed to parse comp");
            return [EveryTable];
        }
    }

    public static List<GameEvent> TryParseGameEvents(CompositeParam entry, int index) =>
        entry.IsFullComp(index)
            ?
            [
                .. entry
                    .GetComp(index)
                    .Params.OfType<CompositeParam>()
                    .Where(data => !data.IsEmptyComp())
                    .Select(data => new GameEvent
                    {
                        gameEvent = data.GetInt(EventType),
                        itemValue = data.GetInt(EventValue),
                    }),
            ]
            : [];

    public static SpecialTableType ParseSpecialTable(CompositeParam entry, int index) =>
        entry.GetString(index) switch
        {
            "0" => SpecialTableType.NonSpecial,
            "1" => SpecialTableType.OnlySpecial,
            _ => SpecialTableType.All,
        };

    public static HashSet<string> TryParseVariants(CompositeParam entry, int index) =>
        entry.IsFullComp(index) ? [.. entry.GetComp(index).ToStringList()] : [];
}
