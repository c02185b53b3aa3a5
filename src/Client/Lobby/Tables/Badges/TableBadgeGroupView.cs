using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Decides which badges a table shows, and draws them in front of all tables of the room.</summary>
public class TableBadgeGroupView : Component
{
    /// <summary>The seconds for which each of two badges is shown before the other one takes its place.</summary>
    private const float SwapInterval = 6;

    private const float FlipTime = 0.4f;

    private readonly Listeners _listeners = new();

    [FromView]
    private readonly Node _badgeContainer = null!;

    [FromView]
    private readonly TableBadge _tableBadge = null!;

    [FromView]
    private readonly TableAchievementsBadgeView _tableAchievementsBadgeView = null!;

    [FromView]
    private readonly TableContestBadge _tableContestBadge = null!;

    private TableModel _tableModel = null!;
    private Routine? _swappingRoutine;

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

    /// <summary>Gives the badges the present size and place of their table.</summary>
    public void Follow(Node table)
    {
        _badgeContainer.Size = table.Size;
        _badgeContainer.Pivot = table.Pivot;
        _badgeContainer.LocalPosition = table.LocalPosition;
        _badgeContainer.Scale = table.Scale;
    }

    public void UpdateView()
    {
        _swappingRoutine?.Stop();
        _badgeContainer.Active = _tableModel.IsTableActive();
        if (!_badgeContainer.Active)
            return;
        var (achievements, contest) = (_tableAchievementsBadgeView.Node, _tableContestBadge.Node);
        // The badge of a special day comes first, since it is the one that is soon over.
        var isSpecialDay = _tableModel is { hasBadge: true, promotionIsActive: true };
        achievements.Active = !isSpecialDay && Bg.C.achievements.GetTableConfig(_tableModel) != null;
        contest.Active = !isSpecialDay && HasContest();
        _tableContestBadge.SetModel(_tableModel);
        _tableBadge.Node.Active =
            isSpecialDay || _tableModel.hasBadge && !achievements.Active && !contest.Active && !HasLeague();
        achievements.Scale = contest.Scale = new(1, 1);
        if (achievements.Active && contest.Active)
            _swappingRoutine = Run(Swap(achievements, contest));
    }

    protected override void OnDestroy()
    {
        UnsubscribeToEvents();
        _badgeContainer.Destroy();
    }

    /// <summary>Shows two badges in turn, each of which folds up before the other one unfolds.</summary>
    private IEnumerator Swap(Node shown, Node hidden)
    {
        hidden.Scale = new(1, 0);
        while (true)
        {
            yield return Wait.Seconds(SwapInterval);
            yield return Flip(shown, 1, 0);
            yield return Flip(hidden, 0, 1);
            (shown, hidden) = (hidden, shown);
        }

        Tween Flip(Node badge, float from, float to) =>
            this.Tween().Number(from, to, FlipTime, height => badge.Scale = new SKPoint(1, (float)height));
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
        foreach (var badge in (TableBadgeBase[])[_tableBadge, _tableContestBadge])
        {
            _listeners.Add(badge.onBadgeTimerComplete, _ => UpdateView());
            if (Node.FindAbove<BaseTableView>() is { } table)
                _listeners.Add<bool>(table.onVisibleChange, badge.ToggleBadgeAnimationPauseState);
        }
    }

    private void UnsubscribeToEvents() => _listeners.Remove();

    private bool HasContest() =>
        _tableModel.tableBadgeContestId != 0
        && Bg.M.leaderboard.GetContestModelByTableId(_tableModel.id) is { status: ContestModel.Status.Running };

    /// <summary>
    /// Whether games at the table count for the league. The table then has the league's sign, and no badge but that of a special
    /// day.
    /// </summary>
    private bool HasLeague() => Bg.C.leagues.isActive && Bg.C.leagues.GetTableConfig(_tableModel) != null;
}
