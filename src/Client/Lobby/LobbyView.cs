using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The lobby: the rooms with their tables between the header and the shelf of features.</summary>
public class LobbyView : BgViewBehaviour, ITimerOwner, ICoinTarget
{
    [FromView]
    private readonly HeaderView _header = null!;

    [FromView]
    private readonly RoomGroupView _roomGroupView = null!;

    [FromView]
    private readonly LobbyFooter _footerView = null!;

    [FromView]
    private readonly HourlyBonusView _hourlyBonusView = null!;

    [FromView]
    private readonly EventWalls _sideGamesContainer = null!;

    [FromView]
    private readonly Node _sideGameStage = null!;

    [FromView]
    private readonly FtueLobbyView _ftue = null!;

    [FromView]
    private readonly FtueLeaguesLobbyView _leaguesFtue = null!;

    public HeaderView header => _header;

    public RoomGroupView roomGroupView => _roomGroupView;

    public LobbyFooter footerView => _footerView;

    /// <summary>Whether a bubble points at the table that suits the player.</summary>
    public bool isExplained => _ftue.Node.Active;

    /// <summary>The introduction to the leagues, which is shown in the lobby.</summary>
    public FtueLeaguesLobbyView leaguesFtue => _leaguesFtue;

    public HourlyBonusView hourlyBonus => _hourlyBonusView;

    /// <summary>The node with the events on both walls.</summary>
    public Node sideGamesContainer => _sideGamesContainer.Node;

    /// <summary>The name of the event whose badge may draw attention; null when none of the events' badges may.</summary>
    public string? callingEvent => _sideGamesContainer.FindName(Node.Get<NextThing>()?.calling);

    /// <summary>The node for a side game while it is played; it covers the lobby under the header.</summary>
    public Node sideGameStage => _sideGameStage;

    // While a strip replaces the balance, coins would fly to an empty place.
    public SKPoint? coinTarget => GetMiniHeader().isOpen ? null : _header.balanceItemView.coinIconPosition;

    public static LobbyView Create(Node parent) => Bg.assets.templates.lobby.Instantiate<LobbyView>(parent);

    /// <summary>Updates the rooms, since the server has sent them again while the lobby is shown.</summary>
    public void BuildRooms() => _roomGroupView.BuildRooms();

    /// <summary>The strip with the player's balance that slides in when the player gets coins.</summary>
    public BalanceMiniHeaderView GetMiniHeader() => Bg.C.cometEffects.miniHeader;

    public PacksMiniHeaderView GetFooterPacks() => Bg.C.cometEffects.miniPacks;

    /// <summary>The popup with the challenges; null when it isn't the one in front.</summary>
    public ChallengesPopup? GetChallenges() => Bg.C.popups.activePopup as ChallengesPopup;

    public ContestPopup? GetContests() => Bg.C.popups.activePopup as ContestPopup;

    /// <summary>Stops the lobby's timers while the connection is lost.</summary>
    public void OnTimeStateChange(bool running)
    {
        if (running)
            Bg.C.lobby.StartLobbyTimers();
        else
            Bg.C.lobby.StopLobbyTimers();
    }

    /// <summary>Points at the table that suits the player. Called when the player was led to a room to choose a table.</summary>
    /// <param name="tables">The ids of the tables that may be pointed at; null for all.</param>
    public void AskToPlay(IReadOnlyList<int>? tables = null) => _ftue.Ask(tables);

    /// <summary>
    /// Called when the player presses the back key: closes a bubble in the lobby, or else asks whether to leave the program.
    /// </summary>
    public override void OnBackButtonClick()
    {
        if (_ftue.TryClose() || _leaguesFtue.TryClose() || _footerView.leaguesButton.TryCloseTooltip())
            return;
        var question = Bg.M.text.GetText("lobby quit msg");
        Bg.C.popups.ShowPopup(MessagePopup.Create(question, 2, AppTools.Quit), true, true);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.Report($"{Scene.Clock.Frame} LobbyView OnAdded");
        Bg.ReportEvent(BgTrackedEvent.ShowLobby);
        Bg.C.sound.curentBackgroundMusic = "BG_MUSIC";
        if (!Bg.C.schooling.isTutorialActive)
            Bg.C.sound.PlayBackgroundSound();
        Bg.C.lobby.StartLobbyTimers();
        Bg.C.tables.UpdateVouchers();
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onRoomsChanged), BuildRooms);
        listeners.Add(_sideGamesContainer.onChange, ShowNextRoom);
        ShowNextRoom();
        listeners.Add(Bg.C.schooling.onClosePrompt, _ftue.TryShow);
        listeners.Add(Bg.C.schooling.onClosePrompt, LobbyController.ShowBonusCodes);
        // The lobby doesn't get that signal if the player has left the tutorial in the middle of a game.
        if (Bg.C.schooling.hasFeature)
            _ftue.TryShow();
        Node.Scale = new SKPoint(1, 1);
        Node.Stretch();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // When another player has logged in, their lobby has started the timers before this one goes.
        if (Bg.V.lobby == this)
            Bg.C.lobby.StopLobbyTimers();
    }

    private void ShowNextRoom() => _roomGroupView.showsNextRoom = !_sideGamesContainer.hasRightWall;
}
