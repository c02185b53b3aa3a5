using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A room of the lobby: its name over three tables.</summary>
public class RoomView : BgViewBehaviour
{
    public const int MAX_TABLES_PER_ROOM = 3;
    public const float X_ROOM_SPACING_MULTIPLIFER = 1.18f;

    /// <summary>The width that the recommended table gains on each side.</summary>
    private const float Wider = 16;

    /// <summary>The opacity that a room loses while it is seen beside the present one.</summary>
    private const float Dusk = 0.5f;

    [FromView]
    private readonly Node _firstTableRect = null!;

    [FromView]
    private readonly Node _title = null!;

    [FromView]
    private readonly TextField _roomTitleText = null!;

    [FromView]
    private readonly Picture _flag = null!;

    [FromView]
    private readonly Node _animationLayer = null!;

    [FromView]
    private readonly RoomContestBadge _contestBadge = null!;

    private readonly Listeners _contestListeners = new();
    private readonly Dictionary<int, BaseTableView> _roomTables = [];
    private bool _isShown = true;
    private bool _isFurnished;

    public RoomModel? model { get; private set; }

    public IReadOnlyDictionary<int, BaseTableView> roomTables => _roomTables;

    public int roomIndex { get; private set; }

    /// <summary>The node that is drawn in front of the room's tables, with their badges.</summary>
    public Node animationLayer => _animationLayer;

    public static RoomView Create(int roomIndex, Node parent)
    {
        var view = Bg.assets.templates.room.Instantiate<RoomView>(parent);
        view.SetData(roomIndex);
        return view;
    }

    public void SetData(int roomIndex)
    {
        this.roomIndex = roomIndex;
        Node.Name = $"RoomView_{roomIndex}";
        if (isAddedToHierarchy)
            ShowRoom();
    }

    /// <summary>
    /// Creates the room's tables, if there are none yet. That takes a while, so it waits until the room is nearly in
    /// sight.
    /// </summary>
    public void Furnish()
    {
        if (_isFurnished)
            return;
        _isFurnished = true;
        if (isAddedToHierarchy)
            ShowTables();
    }

    /// <summary>
    /// Shows the room and its tables, or hides them while they are beyond the screen, so that they are neither drawn
    /// nor clicked.
    /// </summary>
    public void UpdateVisibilityState(bool visible)
    {
        if (visible == _isShown)
            return;
        _isShown = visible;
        Node.Alpha = visible ? 1 : 0;
        SetInteractable(visible);
        foreach (var table in _roomTables.Values)
            table.HandleRoomStateChange(visible);
    }

    public void SetInteractable(bool value) => Node.Hittable = value;

    /// <param name="distance">The distance of the room from the middle of the screen, as a share of its width; below 0 for earlier rooms.</param>
    /// <param name="showsNext">Whether the next room can be seen beside the present one. Otherwise it is seen only while the player moves there.</param>
    public void ShowDistance(float distance, bool showsNext)
    {
        if (!_isShown)
            return;
        var aside = Math.Min(1, MathF.Abs(distance));
        Node.Alpha = 1 - (showsNext && distance > 0 ? Dusk : 1) * aside;
        // A wide window would show the last letters of a neighbour's name.
        _title.Alpha = 1 - aside;
        SetInteractable(aside < 0.5f);
    }

    /// <summary>Places the room's tables side by side, with more space for the recommended one, which is wider.</summary>
    public void LayTables()
    {
        var (place, width) = (_firstTableRect.LocalPosition, _firstTableRect.Width);
        var way = Node.MirrorsBelow ? -1 : 1;
        var advised = model?.GetRecommendedTable();
        foreach (var (slot, table) in _roomTables)
        {
            var aside = 0f;
            if (slot < 2 && _roomTables[0].tableModel == advised)
                aside = Wider;
            else if (slot > 0 && _roomTables.GetValueOrDefault(2)?.tableModel == advised)
                aside = -Wider;
            table.Node.LocalPosition = new SKPoint(
                place.X + way * (width * X_ROOM_SPACING_MULTIPLIFER * slot + aside),
                place.Y
            );
            (table as LobbyTableView)?.PlaceBadges();
        }
    }

    protected override void Init()
    {
        base.Init();
        _firstTableRect.Active = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowRoom();
    }

    private void ShowRoom()
    {
        model = Bg.M.lobby.rooms[roomIndex];
        ShowTitle();
        _contestListeners.Remove();
        _contestListeners.Add(model, nameof(RoomModel.onRoomContestBadgeUpdated), ShowContest);
        _contestListeners.Add(_contestBadge.onTimerComplete, () => model.roomBadgeContestId = 0);
        ShowContest();
        if (_isFurnished)
            ShowTables();
    }

    private void ShowTables()
    {
        for (var slot = 0; slot < MAX_TABLES_PER_ROOM; slot++)
            if (_roomTables.TryGetValue(slot, out var table))
                table.SetTable(GetTable(slot));
            else
                _roomTables[slot] = CreateTable(slot);
        _animationLayer.MoveToFront();
        LayTables();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _contestListeners.Remove();
    }

    private void ShowContest() => _contestBadge.SetModel(model!);

    private void ShowTitle()
    {
        _roomTitleText.text = LangTools.ToCapitals(model!.GetLocalName());
        var flag = $"flag-{RoomLook.Of(model, roomIndex + 1).Country}";
        _flag.Sprite = Bg.assets.content.Sprite(flag);
    }

    private BaseTableView CreateTable(int slot)
    {
        var view = BaseTableView.Create(this, GetTable(slot), slot, Node);
        view.HandleRoomStateChange(_isShown);
        return view;
    }

    /// <summary>
    /// The table at a place of the room, from 0 on. If the server has sent none for it, an announced table stands
    /// there.
    /// </summary>
    private TableModel GetTable(int slot) =>
        model!.tables.ElementAtOrDefault(slot)
        ?? new TableModel
        {
            gameType = TableGameType.Cash,
            roomIndex = roomIndex + 1,
            lockMode = ServerLockMode.LOCKED,
        };
}
