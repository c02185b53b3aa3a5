using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// A bubble that points at the table that suits the player. It is shown once, and can come again when the player is led to a room
/// to play there. The next click, wherever it is, closes it.
/// </summary>
public sealed class FtueLobbyView : BgViewBehaviour
{
    private const string Seen = "lobbyFtue";

    /// <summary>The distance from the bubble to the table's stake, for the bubble's tip.</summary>
    private const float Gap = 14;

    [FromView]
    private readonly TextField _toolotipTxt1 = null!;

    [FromView]
    private readonly Node _tooltip = null!;

    private bool _isAsked,
        _isWaiting;

    /// <summary>The ids of the tables at which the bubble may point; null for all.</summary>
    private IReadOnlyList<int>? _tables;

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
    /// <param name="tables">The ids of the tables at which the bubble may point; null for all.</param>
    public void Ask(IReadOnlyList<int>? tables)
    {
        (_isAsked, _tables) = (true, tables);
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
        listeners.Add(Scene.System<Pointer>().Pressed, _ => Close());
        // Another table may suit the player now.
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onBalanceUpdate), _ => FrameHooks.OnEnterFrame(Follow));
    }

    /// <summary>Finds the table at which the bubble points: the one that suits the player, or null when there is none.</summary>
    private LobbyTableView? FindTable()
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby || lobby.roomGroupView.GetCurrentRoom() is not { } room)
            return null;
        var tables = room
            .roomTables.Values.OfType<LobbyTableView>()
            .Where(table => _tables?.Contains(table.tableModel.id) ?? true)
            .ToList();
        var advised = RoomAdvice.Recommend(tables.Select(table => table.tableModel));
        return tables.Find(table => table.tableModel == advised);
    }

    private void Show()
    {
        _isWaiting = false;
        if (IsDestroyed || !IsDue || FindTable() is not { } table)
            return;
        Node.Active = true;
        PointAt(table);
    }

    private void Follow()
    {
        if (!IsDestroyed && Node.Active && FindTable() is { } table)
            PointAt(table);
    }

    private void PointAt(LobbyTableView table)
    {
        Scene.Layouts.Settle();
        var stake = table.Node.Descendant("stake")!.WorldBounds;
        // The bubble belongs to the table's room, so that it moves along when the player looks at other rooms.
        var room = Bg.V.lobby!.roomGroupView.GetCurrentRoom()!;
        _tooltip.MoveTo(room.animationLayer);
        _tooltip.WorldPosition = new SKPoint(stake.MidX, stake.Top - Gap * _tooltip.WorldScale);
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
