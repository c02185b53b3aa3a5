namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The tables on which games bring more of a feature, the cheapest first. When there are none, a button leads to a table of the
/// lobby.
/// </summary>
public abstract class BaseTableGroupView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    [FromView]
    private readonly SpecialTableView[] _tables = null!;

    [FromView]
    private readonly Node _own = null!,
        _others = null!;

    /// <summary>The ids of the tables.</summary>
    protected abstract IReadOnlyList<int> tables { get; }

    /// <summary>Where the player is led back to after a game at one of the tables.</summary>
    protected abstract OpenTableRequestOrigin _origin { get; }

    /// <summary>Raised when there may be other tables.</summary>
    protected virtual Signal onTablesChanged => controller.onPlanChanged;

    protected override void OnModel()
    {
        Listen(onTablesChanged, UpdateTables);
        // The tables may be known later than the lounge opens.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateTables);
        UpdateTables();
    }

    private void UpdateTables()
    {
        _own.Active = SpecialTableView.Show(_tables, tables, _origin);
        _others.Active = tables.Count == 0;
    }
}
