/*
 * Adds a number for the plan to the inherited table entries.
 */
namespace Kestrune.Client.Common;

/// <summary>A feature's plan.</summary>
public class TablePlanConfigModel : BaseTablePlanConfigModel<TableConfigData>
{
    public int planId { get; set; }
}
