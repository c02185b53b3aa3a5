using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// A bubble that points at the table that suits the player. It is shown once, and can come again when the player is led to a room
/// to play there. A click on any table closes it.
/// </summary>
public sealed class FtueLobbyView : BgViewBehaviour
{
    private const string Seen = "lobbyFtue";

    /// <summary>The distance from the bubble to the table.</summary>
    private const float Gap = 14;

    /// <summary>
    /// How far the bubble is moved from the middle of the table towards the nearer wall, so that it doesn't cover the
    /// arrow beside the city's name.
    /// </summary>
    private const float Aside = 52;

    [FromView]
    private readonly TextField _toolotipTxt1 = null!;

    [FromView]
    private readonly Node _tooltip = null!;

    private bool _isAsked,
        _isWaiting;

    /// <summary>Whether the bubble should be shown; never in the tutorial, whose teacher leads the player.</summary>
    private bool IsDue => !Bg.C.schooling.isTutorialActive && (_isAsked || !Bg.M.localData.LoadBool(Seen));

    /// <summary>Shows the bubble, if it is due, as soon as nothing else covers the lobby.</summary>
    public void TryShow()
    {
        if (_isWaiting || !IsDue || Node.Active)
            return;
        _isWaiting = true;
        FrameHooks.WaitWhile(
            () => !IsDestroyed && (Bg.C.popups.activePopup != null || !Bg.V.GetLobbyQueue().isEmpty),
            Show
        );
    }

    /// <summary>Shows the bubble even if the player has seen it before.</summary>
    public void Ask()
    {
        _isAsked = true;
        // The last bubble may still be open in another room.
        _tooltip.Active = Node.Active = false;
        TryShow();
    }

    /// <summary>Closes the bubble, and says whether there was one in the present room.</summary>
    public bool TryClose()
    {
        var isSeen = Node.Active && _tooltip.Parent == Bg.V.lobby?.roomGroupView.GetCurrentRoom()?.animationLayer;
        if (isSeen)
            Close();
        return isSeen;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _toolotipTxt1.SetTextMapping("new rooms ftue text");
        var rooms = Bg.V.lobby!.roomGroupView;
        ListenIn(rooms.GetCurrentRoom());
        listeners.Add(rooms.onCurrentRoomChange, _ => ListenIn(rooms.GetCurrentRoom()));
    }

    private void ListenIn(RoomView? room)
    {
        foreach (var table in room?.roomTables.Values ?? [])
        foreach (var button in table.Node.FindAll<Button>(includeInactive: true))
            listeners.Add(button.OnClick, Close);
    }

    /// <summary>
    /// The table at which the bubble points: the one that suits the player. Null when there is none, or when it is the
    /// middle one, above which the city's name stands.
    /// </summary>
    private static LobbyTableView? FindTable()
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby || lobby.roomGroupView.GetCurrentRoom() is not { } room)
            return null;
        var advised = room.model?.GetRecommendedTable();
        return room
            .roomTables.Where(place => place.Key != 1)
            .Select(place => place.Value)
            .OfType<LobbyTableView>()
            .FirstOrDefault(table => table.tableModel == advised);
    }

    private void Show()
    {
        _isWaiting = false;
        if (IsDestroyed || !IsDue || FindTable() is not { } table)
            return;
        Node.Active = true;
        Scene.Layouts.Settle();
        var place = table.Node.WorldBounds;
        // The bubble belongs to the table's room, so that it moves along when the player looks at other rooms.
        var room = Bg.V.lobby!.roomGroupView.GetCurrentRoom()!;
        _tooltip.MoveTo(room.animationLayer);
        var aside = place.MidX < room.Node.WorldBounds.MidX ? -Aside : Aside;
        _tooltip.WorldPosition = new SKPoint(
            place.MidX + aside * _tooltip.WorldScale,
            place.Top - Gap * _tooltip.WorldScale
        );
        _tooltip.Active = true;
    }

    private void Close()
    {
        if (!Node.Active)
            return;
        Bg.M.localData.SaveBool(Seen, true);
        _isAsked = _tooltip.Active = Node.Active = false;
    }
}
