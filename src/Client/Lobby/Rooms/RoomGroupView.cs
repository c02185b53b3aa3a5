using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The lobby's rooms, side by side. On the way to another room the walls fade from one colour to the next.</summary>
public class RoomGroupView : BgViewBehaviour
{
    /// <summary>
    /// The number of rooms on each side of the present one whose tables are painted ahead, so that moving there doesn't
    /// stutter.
    /// </summary>
    private const int Prepared = 2;

    [FromView]
    private readonly Node _viewportMask = null!;

    [FromView]
    private readonly PageIndicatorView _indicatorsView = null!;

    [FromView]
    private readonly Panel _currentBg = null!;

    [FromView]
    private readonly Panel _backBg = null!;

    [FromView]
    private readonly Panel _nextBg = null!;

    [FromView]
    private readonly HorizontalGroupList _horGroupList = null!;

    private readonly List<RoomView> _rooms = [];
    private bool _showsNextRoom;

    /// <summary>
    /// Raised with the index of the present room after each move to a room, and when the rooms were updated.
    /// </summary>
    public Signal<int> onCurrentRoomChange { get; } = new();

    public IReadOnlyList<RoomView> rooms => _rooms;

    public PageIndicatorView indicatorsView => _indicatorsView;

    public HorizontalGroupList horGroupList => _horGroupList;

    public int currentRoomId => _horGroupList.currentPage;

    /// <summary>Creates or updates the views of all rooms, and shows the player's present room.</summary>
    public void BuildRooms()
    {
        var count = Bg.M.lobby.GetCashRooms().Count();
        if (count < _rooms.Count)
        {
            _rooms.Clear();
            _horGroupList.ResetList();
        }
        for (var page = 0; page < count; page++)
        {
            if (page < _rooms.Count)
            {
                _rooms[page].SetData(page);
                continue;
            }
            var room = RoomView.Create(page, _horGroupList.Node);
            _rooms.Add(room);
            _horGroupList.AddPage(room.Node);
        }
        // A player who is on the way to another room would otherwise be thrown back.
        _horGroupList.EndSlide();
        _indicatorsView.BuildIndicators(_rooms.Count, Bg.M.player.currentRoom);
        ChangePageToCurrent(false).DoneQuietly();
        SetBackgrounds(currentRoomId);
    }

    public IPromise ChangePageToCurrent(bool animate) => _horGroupList.GoToPage(Bg.M.player.currentRoom, animate);

    public IPromise GoToRoom(RoomModel? room)
    {
        var page = ResolvePage(room, out var reason);
        if (page < 0)
            return Promise.Rejected(NoSuchRoom(room, reason));
        SetBackgrounds(page);
        Bg.Report($"GoToRoom->ChangePage:{page}");
        return _horGroupList.GoToPage(page, false);
    }

    public Result ContainsRoomView(RoomModel? room) =>
        ResolvePage(room, out var reason) < 0 ? Result.Failure(NoSuchRoom(room, reason)) : Result.Success();

    public RoomView? GetCurrentRoom() => _rooms.ElementAtOrDefault(currentRoomId);

    public void UpdatePageIndicator(int page) => _indicatorsView.currentPage = page;

    /// <summary>Whether the next room can be seen beside the present one.</summary>
    public bool showsNextRoom
    {
        get => _showsNextRoom;
        set
        {
            _showsNextRoom = value;
            Cull();
        }
    }

    /// <summary>
    /// Hides the rooms that are out of sight, so that they aren't drawn, and fades the others by their distance from
    /// the middle.
    /// </summary>
    public void Cull()
    {
        var window = _viewportMask.WorldBounds;
        var way = Node.MirrorsBelow ? -1 : 1;
        foreach (var room in _rooms)
        {
            var place = room.Node.WorldBounds;
            var isVisible =
                window.MidX > place.MidX ? window.Left < place.Right
                : window.MidX < place.MidX ? place.Left < window.Right
                : true;
            if (isVisible)
                room.Furnish();
            room.UpdateVisibilityState(isVisible);
            room.ShowDistance(way * (place.MidX - window.MidX) / place.Width, _showsNextRoom);
        }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_horGroupList.onDrag, FadeBackgrounds);
        listeners.Add(_horGroupList.onPageChangedEnd, OnPageChanged);
        listeners.Add(_horGroupList.onLayoutChange, Cull);
        listeners.Add(_horGroupList.onPageChangeStart, OnSwipeStart);
        listeners.Add(Scene.System<Keyboard>().Unused, OnKey);
        BuildRooms();
        Bg.M.lobby.onRoomsActivityChange.SafeInvoke(true);
        FrameHooks.OnEndOfFrame(Cull);
    }

    protected override void OnResize() => FrameHooks.OnEndOfFrame(Cull);

    private void OnSwipeStart((int change, bool isAnimated) start)
    {
        if (start.change != 0 && start.isAnimated)
            Bg.C.sound.PlaySfx("ROOM_MOVE");
        // Without this, a way over several rooms would fade to the wall of the first of them.
        if (Math.Abs(start.change) > 1)
            (start.change > 0 ? _nextBg : _backBg).Painter = GetBackground(currentRoomId + start.change);
    }

    private void OnKey(KeyStroke stroke)
    {
        if (stroke.Key is Key.Left or Key.Right && Scene.System<Pointer>().Reaches(_horGroupList.Node))
            _horGroupList.ChangePage(stroke.Key == Key.Left == Node.MirrorsBelow ? 1 : -1, true);
    }

    private void OnPageChanged(int page)
    {
        UpdatePageIndicator(page);
        SetBackgrounds(page);
        if (_rooms.Find(room => room.roomIndex == page) == null)
        {
            Bg.ReportError($"Bad Room Index:{page}");
            return;
        }
        Bg.M.player.currentRoom = page;
        onCurrentRoomChange.Raise(page);
        if (Bg.M.levelUp.unlockedTableIds.Count > 0)
            Run(ShowUnlockedTables());
    }

    /// <summary>
    /// Lets the room's tables glow that a new level has opened and the player can pay, once no popup covers them.
    /// </summary>
    private IEnumerator ShowUnlockedTables()
    {
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => Bg.C.popups.activePopup == null && Bg.V.GetLobbyQueue().isEmpty);
        var ids = Bg.M.levelUp.unlockedTableIds;
        foreach (var table in GetCurrentRoom()?.model?.tables ?? [])
            if (ids.Contains(table.id) && table.CanEnter())
                Bg.C.newContent.ShowUnlocked(table);
    }

    private IEnumerable<RoomView> RoomsAround(int page) =>
        _rooms
            .Where(room => Math.Abs(room.roomIndex - page) <= Prepared)
            .OrderBy(room => Math.Abs(room.roomIndex - page));

    private void FadeBackgrounds(float way)
    {
        _backBg.Node.Alpha = Math.Max(0, -way);
        _currentBg.Node.Alpha = 1 - MathF.Abs(way);
        _nextBg.Node.Alpha = Math.Max(0, way);
    }

    private void SetBackgrounds(int page)
    {
        _backBg.Painter = GetBackground(page - 1);
        _currentBg.Painter = GetBackground(page);
        _nextBg.Painter = GetBackground(page + 1);
        FadeBackgrounds(0);
        foreach (var room in RoomsAround(page))
            room.Furnish();
        // After these frames the tables stand where they will be drawn.
        FrameHooks.OnEndOfFrame(3, () => PrepareNeighbours(page));
    }

    /// <summary>Paints the walls and tables of the nearest rooms before the player moves there.</summary>
    private void PrepareNeighbours(int page)
    {
        var (size, scale) = (_currentBg.Node.Size, Scene.PixelsPerUnit);
        var work = new[] { _nextBg.Painter, _backBg.Painter }
            .OfType<Painter>()
            .Select(wall => (Action)(() => PaintCache.Shared.Get(wall, size, scale)))
            .Concat(
                RoomsAround(page)
                    .Where(room => room.roomIndex != page)
                    .SelectMany(room => room.roomTables.Values.OfType<LobbyTableView>())
                    .Where(table => table.isAddedToHierarchy)
                    .Select(table => table.GetPreparation())
            )
            .ToList();
        // The work has a thread of its own, since it would keep one of the shared threads busy for too long.
        Task.Factory.StartNew(() => work.ForEach(paint => paint()), TaskCreationOptions.LongRunning);
    }

    private Painter? GetBackground(int page) =>
        page >= 0 && page < _rooms.Count
            ? new RoomPainter { Hue = RoomLook.Of(Bg.M.lobby.rooms[page], page + 1).Hue }
            : null;

    private int ResolvePage(RoomModel? room, out string reason)
    {
        reason = "";
        if (room == null)
            reason = "Couldnt resolve model from: error:room is null";
        else if (room.id == LobbyModel.SPECIAL_ROOM_ID)
            reason = $"Couldnt resolve model from: error:room.id == LobbyModel.SPECIAL_ROOM_ID. id:{room.id}";
        else if (_rooms.Find(view => view.model == room) is { } shown)
            return shown.roomIndex;
        else
            reason =
                $"Couldnt resolve RoomView with model: id={room.id} name={room.name} possibleValues="
                + string.Join(";", _rooms.Select(view => view.model?.id));
        return -1;
    }

    private static Exception NoSuchRoom(RoomModel? room, string reason) =>
        new($"no roomView was found for room model with id:{room?.id} {room} Error:{reason}");
}
