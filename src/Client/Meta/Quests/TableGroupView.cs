/*
 * Fills a fixed row of table views with the special tables of a running quest, ordered by bet. The
 * quest must be set before the view is added, since OnAdded draws at once and UpdateView runs
 * again whenever the lobby's special rooms change.
 */
namespace Kestrune.Client.Meta;

/// <summary>The tables that a quest leads to, the cheapest first.</summary>
public sealed class TableGroupView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    [FromView]
    private readonly SpecialTableView[] _tables = null!;

    private QuestModel _model = null!;

    public OpenTableRequestOrigin origin { get; set; } = OpenTableRequestOrigin.Quest;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var tables =
            _model.tableList.Count > 0 && _model.status == QuestModel.DICE_QUEST_STATUS_RUNNING
                ? Bg.M.lobby.GetSpecialRoomTables(_model.tableList).OrderBy(table => table.bet).ToList()
                : [];
        // Without tables there is nothing to say of them.
        Node.Alpha = tables.Count > 0 ? 1 : 0;
        // Surplus views are hidden and surplus tables dropped: with three views, two tables leave
        // the third view inactive, and of five tables the three cheapest are shown.
        for (var i = 0; i < _tables.Length; i++)
        {
            _tables[i].Node.Active = i < tables.Count;
            if (i < tables.Count)
                _tables[i].Init(tables[i], origin);
        }
    }
}
