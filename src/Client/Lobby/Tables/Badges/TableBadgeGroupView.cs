namespace Kestrune.Client.Lobby;

/// <summary>Decides which badge a table wears. Badges lie over the tables next door.</summary>
public class TableBadgeGroupView : Component
{
    private readonly Listeners _listeners = new();

    [FromView]
    private readonly Node _badgeContainer = null!;

    [FromView]
    private readonly TableBadge _tableBadge = null!;

    [FromView]
    private readonly TableAchievementsBadgeView _tableAchievementsBadgeView = null!;

    private TableModel _tableModel = null!;

    public void Init(TableModel table, RoomView? roomView)
    {
        _tableModel = table;
        UnsubscribeToEvents();
        SubscribeToEvents();
        if (roomView != null)
            _badgeContainer.MoveTo(roomView.animationLayer);
        _tableAchievementsBadgeView.SetModel(table);
        _tableBadge.SetModel(table);
        UpdateView();
    }

    /// <summary>The table has another size now, and so have its badges.</summary>
    public void Follow(Node table)
    {
        _badgeContainer.Size = table.Size;
        _badgeContainer.Pivot = table.Pivot;
        _badgeContainer.LocalPosition = table.LocalPosition;
        _badgeContainer.Scale = table.Scale;
    }

    public void UpdateView()
    {
        _badgeContainer.Active = _tableModel.IsTableActive();
        if (!_badgeContainer.Active)
            return;
        var hasAchievements = Bg.C.achievements.GetTableConfig(_tableModel) != null;
        _tableAchievementsBadgeView.Node.Active = hasAchievements;
        _tableBadge.Node.Active = HasPromotion() && !hasAchievements && !HasContest() && !HasLeague();
    }

    protected override void OnDestroy()
    {
        UnsubscribeToEvents();
        _badgeContainer.Destroy();
    }

    private void SubscribeToEvents()
    {
        _listeners.Add(_tableModel, nameof(TableModel.onTableContestBadgeUpdate), UpdateView);
        _listeners.Add(_tableModel, nameof(TableModel.onLockModeChanged), UpdateView);
        _listeners.Add(_tableModel, nameof(TableModel.onUnlockTable), UpdateView);
        _listeners.Add(Bg.C.achievements.onTableConfigsChanged, UpdateView);
        _listeners.Add(Bg.C.leagues.onTableConfigsChanged, UpdateView);
        _listeners.Add(Bg.C.leagues.onPlanChanged, UpdateView);
        _listeners.Add(Bg.C.leagues.onPlanTimerEnd, UpdateView);
        _listeners.Add<TableBadge>(_tableBadge.onBadgeTimerComplete, _ => UpdateView());
        if (Node.FindAbove<BaseTableView>() is { } table)
            _listeners.Add<bool>(table.onVisibleChange, _tableBadge.ToggleBadgeAnimationPauseState);
    }

    private void UnsubscribeToEvents() => _listeners.Remove();

    private bool HasPromotion() =>
        _tableModel.badgeIdsArr is [not TableBadge.NO_BADGE, ..]
        && (_tableModel.promoEndDate < 1 || _tableModel.promotionIsActive);

    private bool HasContest() =>
        _tableModel.tableBadgeContestId != 0
        && Bg.M.leaderboard.GetContestModelByTableId(_tableModel.id) is { status: ContestModel.Status.Running };

    /// <summary>The league has a sign of its own on the table.</summary>
    private bool HasLeague() => Bg.C.leagues.isActive && Bg.C.leagues.GetTableConfig(_tableModel) != null;
}
