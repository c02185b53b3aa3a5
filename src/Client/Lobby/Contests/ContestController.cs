using System.Text.Json;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Asks the server for contests, sorts them, and schedules the notices about them that the player wants. The server has no
/// contests, so only testers see any.
/// </summary>
public sealed class ContestController
{
    /// <summary>The kind of notice for the coming end of a contest in which the player may win something.</summary>
    public const string InTheMoney = "ContestInTheMoney";
    public const string Upcoming = "registerToUpcomingNotification";

    private const int Never = -1;
    private const int LeastPause = 10;
    private const float LobbyInterval = 30;
    private const float GameInterval = 32;

    /// <summary>The ids of the scheduled notices, by their kind and contest.</summary>
    private readonly Dictionary<(string Kind, int Contest), int[]> _notices = [];

    private Dictionary<string, Dictionary<int, bool>>? _notificationObject;
    private Timer? _contestLobbyUpdateTimer;
    private Timer? _contestGameUpdateTimer;
    private long _lastSendGetGameCommand = Never;

    /// <summary>
    /// The Unix second at which the server was last asked for the running contests; -1 before the first time.
    /// </summary>
    public long lastSendGetLiveCommand { get; private set; } = Never;

    public long lastSendGetPastCommand { get; private set; } = Never;

    public static bool IsGameInActiveContest => Bg.M.game.contestGameModel != null && Bg.M.player.playerContestId > 0;

    private static LeaderBoardModel Model => Bg.M.leaderboard;

    /// <summary>Reads which notices about contests the player wants, and schedules them.</summary>
    public void GetNotificationObject()
    {
        _notificationObject = Load();
        foreach (var (kind, contests) in _notificationObject)
        foreach (var (id, isWanted) in contests)
            if (Model.GetContestModelByContestId(id) is { } contest)
                Mark(contest, kind, isWanted);
        RemoveOldNotificationsObject();
    }

    /// <summary>Forgets the player's wishes for notices about contests that are gone.</summary>
    public void RemoveOldNotificationsObject()
    {
        var removed = 0;
        foreach (var contests in _notificationObject?.Values.ToList() ?? [])
        foreach (var id in contests.Keys.Where(id => Model.GetContestModelByContestId(id) == null).ToList())
            removed += contests.Remove(id) ? 1 : 0;
        if (removed > 0)
            Save();
    }

    public void SetNotificationObject(int contestId, string kind, bool isWanted)
    {
        if (_notificationObject == null || Model.GetContestModelByContestId(contestId) is not { } contest)
            return;
        Mark(contest, kind, isWanted);
        if (!_notificationObject.TryGetValue(kind, out var contests))
            _notificationObject[kind] = contests = [];
        contests[contestId] = isWanted;
        Save();
    }

    public void Save() =>
        Bg.M.localData.SaveString(
            Property.ContestNotificationData,
            JsonSerializer.Serialize(new NotificationData(_notificationObject ?? []))
        );

    /// <summary>
    /// Updates the states of all contests by the time. If any has changed, or a refresh is forced, the contests are
    /// sorted again and their listeners called.
    /// </summary>
    /// <returns>Whether the state of any contest has changed.</returns>
    public static bool RefreshLiveContests(bool forceRefresh)
    {
        var changed = Model.liveContests.Count(contest => contest.UpdateStatus());
        if (changed == 0 && !forceRefresh)
            return false;
        SortContests(Model.liveContests);
        Model.liveContests = [.. Model.liveContests];
        return changed > 0;
    }

    public static void SortContests(List<ContestModel> contests) => contests.Sort(CompareContests);

    /// <summary>
    /// Compares two contests for sorting: those in which the player has a rank come first, then those with the later
    /// state, the larger prize pool (except among upcoming ones) and the earlier start.
    /// </summary>
    public static int CompareContests(ContestModel a, ContestModel b)
    {
        var order = (b.playerRank > 0).CompareTo(a.playerRank > 0);
        if (order == 0)
            order = b.status.CompareTo(a.status);
        if (order == 0 && !a.IsUpcomming)
            order = ((long)b.prizePool).CompareTo((long)a.prizePool);
        return order == 0 ? a.startDate.CompareTo(b.startDate) : order;
    }

    /// <returns>Whether the server was asked for the running contests.</returns>
    public bool SendGetLiveContestData(bool forced)
    {
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(SendGetLiveContestData)))
            return false;
        if (!forced && !IsDue(lastSendGetLiveCommand))
            return false;
        lastSendGetLiveCommand = Now.Seconds;
        return Bg.C.comms.Send(QuillmarMessages.Create("C1"));
    }

    public bool SendGetPastContestData()
    {
        if (!IsDue(lastSendGetPastCommand))
            return false;
        lastSendGetPastCommand = Now.Seconds;
        return Bg.C.comms.Send(QuillmarMessages.Create("C2"));
    }

    public bool SendGetContestGameData(bool forced)
    {
        if (!forced && !IsDue(_lastSendGetGameCommand))
            return false;
        _lastSendGetGameCommand = Now.Seconds;
        var isSent = Bg.C.comms.Send(QuillmarMessages.Create("C4"));
        StartGameContestTimer();
        return isSent;
    }

    /// <summary>Starts to ask the server for the running contests every half a minute.</summary>
    public void StartContestTimer()
    {
        if (_contestLobbyUpdateTimer != null)
            return;
        SendGetLiveContestData(forced: false);
        _contestLobbyUpdateTimer = new Timer(LobbyInterval, 0, null, () => SendGetLiveContestData(false)).Start();
    }

    public void StopContestTimer() => Timer.Dispose(ref _contestLobbyUpdateTimer);

    public void StartGameContestTimer() =>
        _contestGameUpdateTimer ??= new Timer(GameInterval, 0, null, () => SendGetContestGameData(false)).Start();

    public void StopGameContestTimer() => Timer.Dispose(ref _contestGameUpdateTimer);

    /// <summary>
    /// Puts the badge of each contest on its room, or on its table if the contest has only one table.
    /// </summary>
    public static void UpdateContestsBadgesData()
    {
        foreach (var room in Bg.M.lobby.rooms.Where(room => room.tables.Count > 0))
        {
            var ofRoom = Find(room.tables[0]) is { tableIdsList.Count: > 1 } contest ? contest.id : 0;
            if (room.roomBadgeContestId != ofRoom)
                room.roomBadgeContestId = ofRoom;
            if (ofRoom == 0)
                foreach (var table in room.tables)
                    table.tableBadgeContestId = Find(table) is { tableIdsList.Count: 1 } own ? own.id : 0;
        }
    }

    private static ContestModel? Find(TableModel table) =>
        Model.liveContests.Find(contest => contest.tableIdsList.Contains(table.id));

    private static bool IsDue(long last) => last == Never || Now.SecondsSince(last) > LeastPause;

    private void Mark(ContestModel contest, string kind, bool isWanted)
    {
        if (kind == InTheMoney)
            contest.isContestFinishNotification = isWanted;
        else if (kind == Upcoming)
            contest.isUpcomingNotification = isWanted;
        if (_notices.Remove((kind, contest.id), out var before))
            Bg.C.notifications.TakeBack(before);
        if (isWanted)
            _notices[(kind, contest.id)] =
                kind == InTheMoney
                    ? Bg.C.notifications.SendContestIntheMoneyNotification(contest)
                    : Bg.C.notifications.SendContestUpcommingNotification(contest);
    }

    private static Dictionary<string, Dictionary<int, bool>> Load()
    {
        try
        {
            var saved = Bg.M.localData.LoadString(Property.ContestNotificationData);
            return saved == "" ? [] : JsonSerializer.Deserialize<NotificationData>(saved)?.data ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <param name="data">Whether the player wants a notice, by its kind and the contest's id.</param>
    public sealed record NotificationData(Dictionary<string, Dictionary<int, bool>> data);
}
