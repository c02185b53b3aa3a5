namespace Kestrune.Client.Lobby;

/// <summary>
/// The view of a table or a tournament: its stake, what keeps it closed, and the button that leads to a game.
/// </summary>
public abstract class BaseTableView : BgViewBehaviour
{
    private const string NEW_LOCKED_TABLE_TOOLTIP_FORMAT = "Unlocks at Lvl. {0}";

    [FromView]
    private readonly Node _mainContainer = null!;

    [FromView]
    private readonly Button _playButton = null!;

    [FromView]
    private readonly TextField _betAmountTxt = null!;

    [FromView(Optional = true)]
    private readonly Node? _coinHolder = null;

    [FromView]
    private readonly Node _lockContainer = null!;

    [FromView]
    private readonly Node _lockTextContainer = null!;

    [FromView]
    private readonly TextField _leftTableLockedTxt = null!;

    [FromView]
    private readonly TextField _rightTableLockedTxt = null!;

    [FromView(Optional = true)]
    private readonly Button? _lockTapButton = null;

    [FromView]
    private readonly Node _comingSoonContainer = null!;

    private TableModel _model = null!;
    private bool _unlock;

    /// <summary>Raised when the table's room has come onto the screen (true) or left it (false).</summary>
    public Signal<bool> onVisibleChange { get; } = new();

    public bool isVisible { get; private set; }

    public TableModel tableModel => _model;

    public ServerLockMode serverLockMode => _model.lockMode;

    public long tableBet => _model.bet;

    /// <summary>Whether a click on the table begins the second game of the tutorial.</summary>
    private bool IsTutorialTable =>
        tableIndex == 0 && Bg.C.schooling.offersSecondGame && Bg.M.lobby.GetFirstTable() == _model;

    protected RoomView? roomView { get; private set; }

    /// <summary>The index of the table in its room, or in the list of tournaments.</summary>
    protected int tableIndex { get; private set; }

    protected Button playButton => _playButton;

    protected Node mainContainer => _mainContainer;

    public static BaseTableView Create(RoomView? roomView, TableModel tableData, int tableIndex, Node parent)
    {
        var templates = Bg.assets.templates;
        var template = tableData.gameType.IsCash() ? templates.lobbyCashTable : templates.lobbyTournamentTable;
        var view = template.Instantiate<BaseTableView>(parent);
        view.roomView = roomView;
        view._model = tableData;
        view.tableIndex = tableIndex;
        return view;
    }

    /// <summary>Shows another table in this view, for example after the server has sent the tables again.</summary>
    public void SetTable(TableModel table)
    {
        if (table == _model)
            return;
        _model = table;
        InjectModel();
        if (!isAddedToHierarchy)
            return;
        RemoveListeners();
        ShowTable();
    }

    public void HandleRoomStateChange(bool state)
    {
        isVisible = state;
        onVisibleChange.Raise(state);
    }

    public void SetPlayButtonInteractable(bool value) => _playButton.Interactable = value;

    public bool IsLevelLocked() => !_unlock;

    public bool IsLiquidityLocked() => serverLockMode == ServerLockMode.LIQUIDITY;

    protected override void Init()
    {
        base.Init();
        InjectModel();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowTable();
    }

    /// <summary>Gives the table's model to all parts of the view that need it.</summary>
    protected virtual void InjectModel()
    {
        foreach (var receiver in Node.FindAll<IModelReceiver<TableModel>>(includeInactive: true))
            Guard("InjectModelToRecievers", () => receiver.SetModel(_model));
    }

    protected virtual void RegisterListeners()
    {
        listeners.Add(_model, nameof(TableModel.onLockModeChanged), () => UpdateView());
        listeners.Add(_model, nameof(TableModel.onUnlockTable), OnUnlockTable);
        listeners.Add(Bg.C.schooling.onPlanChanged, () => UpdateView());
        listeners.Add(_playButton.OnClick, OnPlayClick);
        if (_lockTapButton != null)
            listeners.Add(_lockTapButton.OnClick, OnLockClick);
    }

    /// <returns>Whether the table is open.</returns>
    protected virtual bool UpdateView()
    {
        var isTutorial = IsTutorialTable;
        if (isTutorial)
            _betAmountTxt.SetTextMapping(SchoolingLounge.TEXT_KEY_NEW_ALT_LOBBY_PLAY_NOW);
        else
            _betAmountTxt.text = Currency.Short(_model.bet);
        if (_coinHolder != null)
            _coinHolder.Active = !isTutorial;
        ResetToNoLockState();
        if (serverLockMode == ServerLockMode.LOCKED)
            ActivateIsComingSoon();
        else if (IsLevelLocked())
            ActivateLevelLock();
        else if (IsLiquidityLocked())
            ActivateLiquidityLock();
        else
            return true;
        return false;
    }

    protected virtual void ResetToNoLockState()
    {
        _lockContainer.Active = _lockTextContainer.Active = _comingSoonContainer.Active = false;
        _mainContainer.Active = _playButton.Node.Active = true;
        SetPlayButtonInteractable(true);
    }

    protected virtual void ActivateIsComingSoon()
    {
        _comingSoonContainer.Active = true;
        _mainContainer.Active = false;
        SetPlayButtonInteractable(false);
    }

    protected virtual void ActivateLevelLock()
    {
        _lockContainer.Active = _lockTextContainer.Active = true;
        _playButton.Node.Active = false;
        SetPlayButtonInteractable(false);
        _leftTableLockedTxt.text = Localized("table level lock", "Lvl.");
        _rightTableLockedTxt.text = $"{_model.level}";
    }

    protected virtual void ActivateLiquidityLock()
    {
        _lockContainer.Active = true;
        SetPlayButtonInteractable(false);
    }

    /// <summary>
    /// Called when <see cref="TableModel.unLocked"/> was set; removes the level's lock from the view if the table is
    /// unlocked now.
    /// </summary>
    protected virtual void OnUnlockTable()
    {
        if (_unlock || !_model.unLocked)
            return;
        _unlock = true;
        UpdateView();
    }

    protected virtual bool HasSufficientFundsToEnter() => _model.CanEnter();

    protected virtual void OnPlayClickSuccess(int tableId)
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Bg.C.tables.OnPlayClick(_model, true, OpenTableRequestOrigin.Unknown);
    }

    /// <summary>
    /// Runs an operation and reports its exception, so that a table with missing data doesn't stop the rest of the
    /// lobby.
    /// </summary>
    protected void Guard(string operation, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Bg.ReportError($"{GetType().Name} {operation} failed with exception:{error}");
        }
    }

    private void ShowTable()
    {
        _unlock = _model.unLocked;
        RegisterListeners();
        UpdateView();
    }

    private void OnPlayClick()
    {
        if (Bg.M.lobby.gameInProcces)
        {
            Bg.ReportError("newlobby click while game in process");
            return;
        }
        if (IsLevelLocked() || serverLockMode != ServerLockMode.OPEN)
            return;
        if (!HasSufficientFundsToEnter())
        {
            Bg.C.ims.HandleInsufficiantBalanceEvent(tableBet, false);
            return;
        }
        if (IsTutorialTable)
        {
            Bg.C.schooling.StartAlternativeGame();
            return;
        }
        Bg.M.lobby.gameInProcces = true;
        OnPlayClickSuccess(_model.id);
    }

    /// <summary>Explains when the table opens: at a level, or when enough players are online.</summary>
    private void OnLockClick()
    {
        if (!IsLevelLocked())
        {
            Bg.C.popups.ShowPopup(LiquidityPopup.Create(_model.lockThreshold), true, true);
            return;
        }
        var text = string.Format(Localized("table unlocks at level", NEW_LOCKED_TABLE_TOOLTIP_FORMAT), _model.level);
        var config = new ToolTipBase.TooltipConfig
        {
            isAutoClose = true,
            timeToShow = 5,
            isClickClose = true,
        };
        Bg.C.tooltipBase.ShowTooltip("", text, _lockContainer, config);
    }

    private static string Localized(string key, string fallback) =>
        Bg.M.text.GetText(key) is { Length: > 0 } text ? text : fallback;
}
