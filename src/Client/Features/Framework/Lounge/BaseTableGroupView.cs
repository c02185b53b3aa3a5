namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The tables on which games bring more of a feature, the cheapest first. Who plays for more than is played for there is led to one of
/// the lobby's.
/// </summary>
public abstract class BaseTableGroupView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    [FromView]
    private readonly SpecialTableView[] _tables = null!;

    [FromView]
    private readonly Node _own = null!,
        _others = null!;

    /// <summary>Their ids.</summary>
    protected abstract IReadOnlyList<int> tables { get; }

    /// <summary>Where the player is led back after a game there.</summary>
    protected abstract OpenTableRequestOrigin _origin { get; }

    /// <summary>Tells that there may be others.</summary>
    protected virtual Signal onTablesChanged => controller.onPlanChanged;

    protected override void OnModel()
    {
        Listen(onTablesChanged, UpdateTables);
        // They may come later than the lounge.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateTables);
        UpdateTables();
    }

    private void UpdateTables()
    {
        _own.Active = SpecialTableView.Show(_tables, tables, _origin);
        _others.Active = tables.Count == 0;
    }
}
