namespace Kestrune.Client.Lobby;

/// <summary>
/// The first time that a player has the lobby to himself, all of it lies in the dark but for the table that suits him. He may
/// play there, or click the dark away.
/// </summary>
public sealed class FtueLobbyView : BgViewBehaviour
{
    private const string Seen = "lobbyFtue";
    private const int InLight = 1;
    private const int OverLight = 2;

    [FromView]
    private readonly TextField _toolotipTitle1 = null!,
        _toolotipTxt1 = null!;

    /// <summary>What is said of the table, and the hand that points at it.</summary>
    [FromView]
    private readonly Node _tooltip = null!;

    [FromView]
    private readonly Button _darkness = null!;

    private Action _restoreTableView = () => { };

    /// <summary>Whoever is still being taught is led on by his teacher.</summary>
    private static bool IsDue => !Bg.C.schooling.isTutorialActive && !Bg.M.localData.LoadBool(Seen);

    /// <summary>Comes as soon as nothing else covers the lobby, and only once.</summary>
    public void TryShow()
    {
        if (IsDue)
            FrameHooks.WaitWhile(() => Bg.C.popups.activePopup != null || !Bg.V.GetLobbyQueue().isEmpty, Show);
    }

    /// <summary>Whether it stood there, and is gone now.</summary>
    public bool TryClose()
    {
        var wasOpen = Node.Active;
        Close();
        return wasOpen;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _toolotipTitle1.SetTextMapping("new rooms ftue title");
        _toolotipTxt1.SetTextMapping("new rooms ftue text");
        listeners.Add(_darkness.OnClick, Close);
        // Whatever is opened, and the search for a game above all, takes its place.
        Bg.C.popups.onPopupAdded += OnPopupAdded;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.C.popups.onPopupAdded -= OnPopupAdded;
        _restoreTableView();
        _restoreTableView = () => { };
    }

    private static LobbyTableView? FindTable()
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby || lobby.roomGroupView.GetCurrentRoom() is not { } room)
            return null;
        var advised = room.model?.GetRecommendedTable();
        return room.roomTables.Values.OfType<LobbyTableView>().FirstOrDefault(table => table.tableModel == advised);
    }

    private void Show()
    {
        if (IsDestroyed || !IsDue || FindTable() is not { } table)
            return;
        Bg.M.localData.SaveBool(Seen, true);
        Node.Active = true;
        _restoreTableView = table.Node.PullUIForFtue(InLight);
        _tooltip.SortingOrder = OverLight;
        Scene.Layouts.Settle();
        var place = table.Node.WorldBounds;
        _tooltip.WorldPosition = new(place.MidX, place.Top);
        Node.Get<Animator>()!.Play("point");
    }

    private void OnPopupAdded(BgPopupBase popup) => Close();

    private void Close() => Node.Active = false;
}
