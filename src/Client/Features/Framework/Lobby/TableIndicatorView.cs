namespace Kestrune.Client.Features.Framework;

/// <summary>Something that knows how much games at each table bring for a feature.</summary>
public interface ITableConfigData
{
    TableConfigData? GetTableConfig(TableModel table);
}

/// <summary>
/// Shows by which factor a table multiplies what its games bring for a feature. The sign is lit when the table is unlocked.
/// </summary>
public sealed class TableIndicatorView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!,
        _bgOn = null!,
        _bgOff = null!;

    [FromView]
    private readonly TextField _factorText = null!;

    public void UpdateView(ITableConfigData source, TableModel? table)
    {
        var config = table == null ? null : source.GetTableConfig(table);
        _container.Active = config != null;
        if (config == null)
            return;
        _factorText.text = FormattableString.Invariant($"{config.itemsFactor}X");
        _factorText.Node.Active = source is not FeatureControllerBase { growsWithTable: false };
        (_bgOn.Active, _bgOff.Active) = (table!.unLocked, !table.unLocked);
    }
}
