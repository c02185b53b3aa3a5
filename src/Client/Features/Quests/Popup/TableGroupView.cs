namespace Kestrune.Client.Features.Quests;

/// <summary>The tables to which a quest leads, the cheapest first.</summary>
public sealed class TableGroupView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    /// <summary>How many stakes a player needs to be led to a table. The server chooses the quest's tables by the same number.</summary>
    private const int StakesInPurse = 10;

    [FromView(Optional = true)]
    private SpecialTableView[]? _tables = null;

    private QuestModel? _model;

    public OpenTableRequestOrigin origin { get; set; } = OpenTableRequestOrigin.Quest;

    /// <summary>Creates the tables for a view that only has places for them.</summary>
    public static void SetTables(IReadOnlyList<TableViewReferences> places)
    {
        if (places.Count == 0)
            return;
        var tables = places.Select(place =>
            Bg.assets.templates.specialTable.Instantiate<SpecialTableView>(place.container)
        );
        places[0].container.Add(new TableGroupView { _tables = [.. tables] });
    }

    public void SetModel(QuestModel model)
    {
        _model = model;
        if (isAddedToHierarchy)
            UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateView);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onBoostConfigsUpdate), UpdateView);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), ShowWhatIsNext);
        UpdateView();
    }

    private void UpdateView()
    {
        if (_model == null)
            return;
        var isRunning = _model.status == QuestModel.DICE_QUEST_STATUS_RUNNING && _model.endDate > Now.Seconds;
        // Without tables of its own, the quest leads to one of the lobby's that brings points.
        var any = SpecialTableView.Show(
            _tables ?? [],
            isRunning ? _model.tableList.FindAll(LeadsOn) : [],
            origin,
            otherwise: isRunning ? RecommendTable() : null
        );
        // The text beside the tables is hidden with them.
        Node.Alpha = any ? 1 : 0;
        ShowWhatIsNext();
    }

    /// <summary>
    /// Whether the player can well afford one of the quest's tables, and gets points there. Their coins may have changed since the
    /// server chose the tables. True while the lobby doesn't know the table yet.
    /// </summary>
    private static bool LeadsOn(int id) =>
        Bg.M.lobby.GetTableById(id) is not { } table
        || table.bet * StakesInPurse <= Bg.M.player.totalBalance && Bg.C.quest.ResolveTableBoost(table) != null;

    private static TableModel? RecommendTable() =>
        RoomAdvice.FindWayOn(
            Bg.M.lobby.GetCashRooms()
                .SelectMany(room => room.tables)
                .Where(table => Bg.C.quest.ResolveTableBoost(table) != null)
        );

    /// <summary>Lets the most expensive table stand out when there is nothing to collect.</summary>
    private void ShowWhatIsNext()
    {
        var isToCollect = _model?.questStages.Exists(stage => stage.state == QuestStageModel.COLLECTABLE) ?? true;
        var next = isToCollect ? null : _tables?.LastOrDefault(table => table.Node.Active);
        foreach (var table in _tables ?? [])
            if (table.Node.Find<Button>(includeInactive: true)?.Node.Get<Panel>() is { } face)
                face.Painter = Painters.Create(table == next ? "main-button" : "button");
    }
}
