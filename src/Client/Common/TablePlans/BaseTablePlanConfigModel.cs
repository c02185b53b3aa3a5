namespace Kestrune.Client.Common;

/// <summary>The entries of a feature's plan, the first that applies to a table counts.</summary>
public class BaseTablePlanConfigModel<T>
    where T : BaseTableConfigData
{
    public List<T>? configs { get; set; }
}
