namespace Kestrune.Client.Features.Framework;

/// <summary>What games bring for a feature's plan, with an entry for each group of tables.</summary>
public class TablePlanConfigModel : BaseTablePlanConfigModel<TableConfigData>
{
    public const int CONFIG_ITEMS_FACTOR = 3;
    public const int CONFIG_GAME_EVENTS = 4;
    public const int CONFIG_SPECIAL_TABLE_TYPE = 5;
    public const int CONFIG_TABLE_VARIANT = 6;
    public const int CONFIG_TABLE_SUBVARIANT = 7;

    public int planId { get; set; }

    /// <summary>The bar that games fill; null when the server has sent none with the tables.</summary>
    public BarState? bar { get; set; }

    /// <summary>The conditions for the tables of each entry; filled only when the plan was read from JSON.</summary>
    public List<TableFilterData> tableFilterDatas { get; init; } = [];

    /// <param name="configsComp">The entries, each a group of values.</param>
    public static List<TableConfigData> ParseTableConfiguration(CompositeParam configsComp) =>
        [.. configsComp.Params.Select((_, index) => Parse(configsComp.GetComp(index)))];

    private static TableConfigData Parse(CompositeParam entry)
    {
        var data = new TableConfigData();
        TryParseTables(entry, data);
        data.itemsFactor = entry.GetFloat(CONFIG_ITEMS_FACTOR);
        data.gameEvents = TryParseGameEvents(entry, CONFIG_GAME_EVENTS);
        data.specialTableType = (int)ParseSpecialTable(entry, CONFIG_SPECIAL_TABLE_TYPE);
        data.variants = TryParseVariants(entry, CONFIG_TABLE_VARIANT);
        data.subvariants = TryParseVariants(entry, CONFIG_TABLE_SUBVARIANT);
        return data;
    }
}
