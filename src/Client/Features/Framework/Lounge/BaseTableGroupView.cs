namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Shows the special tables whose games count for a feature, the one with the lowest stake first. Without such tables, a button
/// leads to another table.
/// </summary>
public abstract class BaseTableGroupView<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    [FromView]
    private readonly SpecialTableView[] _tables = null!;

    [FromView]
    private readonly Node _own = null!,
        _others = null!;

    /// <summary>The ids of the special tables whose games count for the feature.</summary>
    protected abstract IReadOnlyList<int> tables { get; }

    /// <summary>Where the player is led back to after a game at one of the tables.</summary>
    protected abstract OpenTableRequestOrigin _origin { get; }

    /// <summary>Raised when <see cref="tables"/> may have changed.</summary>
    protected virtual Signal onTablesChanged => controller.onPlanChanged;

    protected override void OnModel()
    {
        Listen(onTablesChanged, UpdateTables);
        // The lobby may learn of the tables only after the lounge has opened.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateTables);
        UpdateTables();
    }

    private void UpdateTables()
    {
        _own.Active = SpecialTableView.Show(_tables, tables, _origin);
        _others.Active = tables.Count == 0;
    }
}
