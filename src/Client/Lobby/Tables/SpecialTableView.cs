using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Lobby;

/// <summary>The view of a table in a popup, from which the player can go to the table.</summary>
public class SpecialTableView : Component
{
    private const int FastLaneBoard = 101;

    [FromView]
    private readonly Button[] _buttons = null!;

    [FromView(Optional = true)]
    private readonly SpecialTableViewState[] _viewStates = [];

    [FromView(Optional = true)]
    private readonly Panel? _tableBg = null;

    [FromView(Optional = true)]
    private readonly Button? _infoButton = null;

    private readonly Listeners _listeners = new();
    private TableModel? _model;
    private OpenTableRequestOrigin _origin;

    /// <summary>
    /// Shows special tables in the given views, the one with the lowest stake first, and hides the views that are left.
    /// </summary>
    /// <param name="otherwise">The table to show when there are no ids.</param>
    /// <returns>Whether there was any table to show.</returns>
    public static bool Show(
        SpecialTableView[] views,
        IReadOnlyCollection<int> ids,
        OpenTableRequestOrigin origin,
        TableModel? otherwise = null
    )
    {
        List<TableModel> tables =
            ids.Count > 0 ? [.. Bg.M.lobby.GetSpecialRoomTables(ids).OrderBy(table => table.bet)]
            : otherwise != null ? [otherwise]
            : [];
        foreach (var (i, view) in views.Index())
        {
            view.Node.Active = i < tables.Count;
            if (i < tables.Count)
                view.Init(tables[i], origin);
        }
        return tables.Count > 0;
    }

    protected TableModel? model => _model;

    public virtual void Init(TableModel tableModel, OpenTableRequestOrigin origin)
    {
        SetTable(tableModel, origin);
        SetState(ChooseState(tableModel));
    }

    /// <summary>Shows the layout for a state, or the first one if the view has none for it.</summary>
    public void SetState(TableViewPermutations state)
    {
        var shown = Array.Find(_viewStates, view => view.state == state) ?? _viewStates.FirstOrDefault();
        foreach (var view in _viewStates)
            view.Node.Active = view == shown;
        if (_model == null)
            return;
        InitializePlayButtons();
        shown?.Show(_model);
    }

    /// <summary>Shows the table's rules in a popup above the present one.</summary>
    public void ShowInfo()
    {
        if (_model != null && Bg.C.popups.activePopup is { } below)
            Bg.C.popups.OpenPopupOnTop(CreateInfo(_model), below.Node, 100, addCanvas: true);
    }

    internal static BgPopupBase CreateInfo(TableModel table) =>
        table.gameType.IsCash() ? InfoCashPopup.Create(table) : InfoTournamentPopup.Create(table);

    protected override void OnDestroy() => _listeners.Remove();

    protected void SetTable(TableModel tableModel, OpenTableRequestOrigin origin)
    {
        (_model, _origin) = (tableModel, origin);
        foreach (var receiver in Node.FindAll<IModelReceiver<TableModel>>(includeInactive: true))
            receiver.SetModel(tableModel);
        // Most of these tables belong to no city, so the table's id chooses the picture.
        _tableBg?.Painter = new TableCardPainter(
            new CityPainter(
                RoomLook.Of(null, tableModel.id).City,
                tableModel.id % RoomView.MAX_TABLES_PER_ROOM,
                Bg.assets.content.Pictures
            )
        );
    }

    private TableViewPermutations ChooseState(TableModel table)
    {
        var plain =
            table.coinsForPointsRate >= 1 ? TableViewPermutations.C4P
            : table.specialBoardId != FastLaneBoard
            && _viewStates.Any(view => view.state == TableViewPermutations.Hyper)
                ? TableViewPermutations.Hyper
            : TableViewPermutations.Fastlane;
        // The layouts with packs also have the quest's bags.
        var brings =
            Bg.C.album.ResolveTableCollectibles(table) is { hasPacks: true }
            || Bg.C.quest.ResolveTableBoost(table) != null;
        return brings ? plain + 1 : plain;
    }

    /// <summary>Lets each of the view's buttons open the table, and the sign beside them its rules.</summary>
    protected void InitializePlayButtons()
    {
        _listeners.Remove();
        foreach (var button in _buttons)
            _listeners.Add(button.OnClick, OnPlayClick);
        if (_infoButton != null)
            _listeners.Add(_infoButton.OnClick, ShowInfo);
        SetButtons(true);
    }

    /// <summary>Opens the table, or offers coins to a player who has too few for it.</summary>
    private void OnPlayClick()
    {
        var table = _model!;
        if (!table.CanEnter())
        {
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, false);
            return;
        }
        SetButtons(false);
        Bg.C.tables.OnPlayClick(table, showCloseBtn: true, _origin)
            .OnSettled(() =>
            {
                if (!IsDestroyed)
                    SetButtons(true);
            });
    }

    private void SetButtons(bool areUsable)
    {
        foreach (var button in _buttons)
            button.Interactable = areUsable;
    }
}
