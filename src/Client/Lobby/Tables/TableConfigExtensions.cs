/*
 * Picks a plan's first entry, in list order, that passes all of AppliesTo's tests for a table;
 * null without a plan or a match.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Finds the values that a feature's plan sets for a table.</summary>
public static class TableConfigExtensions
{
    private const int EveryTable = -1;

    public static T? GetTableConfig<T>(this BaseTablePlanConfigModel<T>? plan, TableModel table)
        where T : BaseTableConfigData => plan?.configs?.Find(config => config.AppliesTo(table));

    /// <summary>
    /// EveryTable counts only in first place: [-1, 7] covers all ids, [7, -1] doesn't. Both stake
    /// bounds are inclusive, and an empty variant list admits all variants.
    /// </summary>
    public static bool AppliesTo(this BaseTableConfigData config, TableModel table) =>
        (config.tableList.Contains(table.id) || config.tableList is [EveryTable, ..])
        && table.gameType.IsCash()
        && config.minBet <= table.bet
        && table.bet <= config.maxBet
        && !table.IsComingSoon()
        && (SpecialTableType)config.specialTableType switch
        {
            SpecialTableType.All => true,
            SpecialTableType.NonSpecial => !table.isSpecial,
            SpecialTableType.OnlySpecial => table.isSpecial,
            _ => false,
        }
        && (config.variants.Count == 0 || config.variants.Contains(table.variant ?? ""));
}
