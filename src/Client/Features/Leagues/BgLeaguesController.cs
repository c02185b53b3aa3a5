namespace Kestrune.Client.Features.Leagues;

/// <summary>Leagues; no season is active.</summary>
public class BgLeaguesController
{
    public bool isActive => false;

    public Signal onTableConfigsChanged { get; } = new();

    public Signal onPlanChanged { get; } = new();

    public Signal onPlanTimerEnd { get; } = new();

    public TableConfigData? GetTableConfig(TableModel table) => null;
}
