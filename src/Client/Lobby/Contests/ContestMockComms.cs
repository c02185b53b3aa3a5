namespace Kestrune.Client.Lobby;

/// <summary>
/// Answers requests about contests in the server's place, for testers. The client doesn't listen for these answers any
/// more, so their commands are run directly.
/// </summary>
public sealed class ContestMockComms : MockComms
{
    /// <summary>The id of the group of players that takes part in the race.</summary>
    private const int RaceSegment = 1;

    private static readonly (string Name, string Country, string Avatar)[] Players =
    [
        ("Ingrid", "NO", "a11.png"),
        ("Emre", "TR", "a4.png"),
        ("Yuki", "JP", "a12.png"),
        ("Kofi", "GH", "a10.png"),
        ("Old Tom", "IE", "a3.png"),
        ("Marisol", "ES", "a5.png"),
        ("Anton", "AT", "a8.png"),
    ];

    private static readonly int[][] Prizes =
    [
        [1, 1, 50_000],
        [2, 2, 25_000],
        [3, 3, 12_500],
        [4, 10, 5000],
        [11, 25, 1000],
    ];

    /// <summary>The prize pool of a contest that is the only one. It grows each time the contest is sent.</summary>
    private int _pool = 84_000;

    /// <summary>The player's rank, which gets better with each win that the cheat panel makes up.</summary>
    public int rank { get; set; } = 14;

    public static MMessage CreateEnd(int rank, bool isInRoom, bool hasRace) =>
        QuillmarMessages.Create(
            "C6",
            1,
            Group(isInRoom ? Tables(3) : Tables(1)),
            Rows(1, 3, rank),
            Row(rank, rank),
            0,
            hasRace ? QuillmarMessages.Group(QuillmarMessages.Group(1, 120, 860)) : QuillmarMessages.Group()
        );

    /// <param name="cup">The player's cup, from 1 for gold to 3 for bronze; 0 for none.</param>
    public static MMessage CreateRaceEnd(int cup) =>
        QuillmarMessages.Create(
            "LS",
            1,
            QuillmarMessages.Group(
                QuillmarMessages.Group(cup > 0 ? cup : 9, 0, "", "", 860, true, "", Prizes[1][2], cup)
            )
        );

    /// <summary>
    /// Sends a race. It is announced before its start, and its results are shown after its end, each for as long as the
    /// race itself lasts.
    /// </summary>
    public static void SendRace(long start, long end, int type) =>
        Send<GetRaceDataCommand>(
            QuillmarMessages.Group(
                QuillmarMessages.Group(
                    1,
                    RaceSegment,
                    "",
                    start,
                    end,
                    start - (end - start),
                    end + (end - start),
                    Prizes[0][2],
                    PayTable(),
                    Table([1, 1, 3 * type + 3], [2, 2, 3 * type + 2], [3, 3, 3 * type + 1]),
                    Table([1, 1, 100], [2, 2, 60], [3, 3, 40], [4, 10, 15]),
                    true
                )
            )
        );

    /// <summary>
    /// Sends the players of the race that runs or has just ended; without such a race, the list of players is emptied.
    /// </summary>
    public void SendRacers()
    {
        if (Bg.M.lobby.GetActiveRace() is { } race)
            Send<GetRaceLeaderboardCommand>(race.id, race.segmentId, Rows(1, 40, rank));
        else
            Bg.M.leaderboard.currentContestLeaderBoardData = [];
    }

    /// <summary>
    /// Whether the only contest is on all tables of a room (true) or on one table (false); null for three contests.
    /// </summary>
    public bool? isInRoom { get; set; }

    /// <summary>
    /// Sends the contest for which <see cref="isInRoom"/> asks, or else three: on one table, in a whole room, and one
    /// that begins in half an hour.
    /// </summary>
    [Answer("C1")]
    public void SendLive()
    {
        if (isInRoom is { } isWide)
            SendContests(Contest(4, Tables(isWide ? 3 : 1), _pool += 1500, begins: -3600, lasts: 7200, rank));
        else
            SendContests(
                Contest(1, Tables(1), 84_000, begins: -3600, lasts: 7200, rank),
                Contest(2, Tables(3), 250_000, begins: -600, lasts: 86_400, 0),
                Contest(3, Tables(1), 40_000, begins: 1800, lasts: 7200, 0)
            );
    }

    private static void SendContests(params object?[] contests)
    {
        var received = GetLiveContestCommand.Read(QuillmarMessages.Create("C1", QuillmarMessages.Group(contests)));
        var live = Bg.M.leaderboard.liveContests;
        GetLiveContestCommand.Merge(live, received);
        Bg.M.leaderboard.liveContests = live;
        ContestController.RefreshLiveContests(forceRefresh: true);
        ContestController.UpdateContestsBadgesData();
        GetLiveContestCommand.StartPrizePoolTimers();
    }

    [Answer("C2")]
    private static void SendPast() =>
        Send<GetPastContestCommand>(
            QuillmarMessages.Group(QuillmarMessages.Group(9, Group(Tables(1)), 61_500, 240, Now.Seconds - 90_000, 2))
        );

    [Answer("C3")]
    private void SendPlayers(MMessage request) =>
        Send<GetContestLeaderboardCommand>(request.GetInt(0), Rows(1, 40, rank));

    [Answer("C4")]
    public void SendGame() =>
        Send<GetContestStatusCommand>(
            0,
            1,
            84_000 + 500 * (15 - rank),
            Rows(1, 3, rank),
            Rows(Math.Max(1, rank - 1), 3, rank),
            PayTable(),
            rank <= 25,
            ""
        );

    private static void Send<T>(params object?[] values)
        where T : Command, new()
    {
        var command = new T();
        command.Execute(QuillmarMessages.Create(command.Code, values));
    }

    private static int[] Tables(int count) =>
        [.. Bg.M.lobby.rooms.SelectMany(room => room.tables).Take(count).Select(table => table.id)];

    private static CompositeParam Group(int[] numbers) => QuillmarMessages.Group([.. numbers.Cast<object?>()]);

    private static CompositeParam PayTable() => Table(Prizes);

    private static CompositeParam Table(params int[][] rows) =>
        QuillmarMessages.Group([.. rows.Select(row => (object?)Group(row))]);

    private static CompositeParam Contest(int id, int[] tables, int pool, int begins, int lasts, int rank) =>
        QuillmarMessages.Group(
            id,
            Group(tables),
            pool,
            240,
            Now.Seconds + begins,
            Now.Seconds + begins + lasts,
            600,
            rank,
            (int)(begins < 0 ? ContestModel.Status.Running : ContestModel.Status.Upcoming),
            PayTable(),
            pool - 2000
        );

    private static CompositeParam Rows(int first, int count, int own) =>
        QuillmarMessages.Group([.. Enumerable.Range(first, count).Select(place => (object?)Row(place, own))]);

    private static CompositeParam Row(int place, int own)
    {
        var isMe = place == own;
        var player = Bg.M.player;
        var (name, country, avatar) = isMe
            ? (player.nickname ?? "", player.country ?? "", player.GetAvatarId() ?? "")
            : Players[place % Players.Length];
        var prize = Prizes.FirstOrDefault(prize => place <= prize[1])?[2] ?? 0;
        return QuillmarMessages.Group(
            place,
            0,
            name,
            country,
            9000 / (place + 2),
            isMe,
            avatar,
            prize,
            Math.Max(0, 4 - place) % 4
        );
    }
}
