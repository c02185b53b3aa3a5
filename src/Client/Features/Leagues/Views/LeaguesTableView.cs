namespace Kestrune.Client.Features.Leagues;

/// <summary>Says on a table of the lobby that games there bring league points. Only tables that are open do.</summary>
public sealed class LeaguesTableView : BaseQuestTableView
{
    [FromView]
    private readonly Label _factorText = null!;

    private readonly Listeners _tableListeners = new();

    protected override bool isPlanActiveAndNotNull => Bg.C.leagues.isActive && tableModel?.IsTableActive() == true;

    public override void SetModel(TableModel model)
    {
        _tableListeners.Remove();
        _tableListeners.Add(model, nameof(TableModel.onLockModeChanged), OnModelChanged);
        _tableListeners.Add(model, nameof(TableModel.onUnlockTable), OnModelChanged);
        base.SetModel(model);
    }

    protected override void OnSuccess(BaseTableConfigData config)
    {
        _factorText.Text = FormattableString.Invariant($"x{((TableConfigData)config).itemsFactor}");
        base.OnSuccess(config);
    }

    protected override void OnDestroy()
    {
        _tableListeners.Remove();
        base.OnDestroy();
    }
}
