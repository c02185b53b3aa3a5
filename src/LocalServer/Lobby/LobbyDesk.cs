using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Tells clients which rooms and tables there are, and which are open.</summary>
public sealed class LobbyDesk(
    TimeProvider time,
    Tables tables,
    IReadOnlyList<Tournament> tournaments,
    Sessions sessions,
    Accounts accounts,
    FriendDesk friends
) : Capability
{
    /// <summary>The most tables that clients read from one room.</summary>
    private const int MostTables = 6;

    /// <summary>How many of the first rooms have a board of their own; later rooms use the board of the first.</summary>
    private const int RoomsWithBoards = 6;

    /// <summary>The number of the board by which clients know a short game.</summary>
    private const int ShortGameBoard = 100;

    public override void Register(CommandTable commands)
    {
        commands.Add("L3", SendRooms);
        commands.Add("LE", SendLockModes);
        commands.Add("LZ", SendTables);
    }

    private void SendRooms(Session session, MMessage request)
    {
        var now = time.GetUtcNow();
        var today = Plan.At(now, days: 1).Id;
        // The list only changes from day to day, so a client that has today's needs no new one.
        if (!request.IsEmpty(0) && request.GetInt(0) == today)
            session.Send("L3");
        else
            session.Send(
                "L3",
                tables
                    .Rooms.Select((room, index) => Describe(room, index, now))
                    .Concat(tournaments.Chunk(MostTables).Select(Describe)),
                today
            );
    }

    /// <summary>Tells which tables are open. Clients ask when the lobby opens, and then each minute.</summary>
    private void SendLockModes(Session session, MMessage request)
    {
        try
        {
            if (accounts.Peek(session.PlayerId).LevelInLobby is not null)
                accounts.Change(session.PlayerId, player => player.LevelInLobby = null);
            friends.TellNewcomers(session);
        }
        catch (IOException)
        {
            // The disk may be full. The tables can still be told, and the next request tries again.
        }
        session.Send(
            "LE",
            tables.Rooms.SelectMany(room => room.Tables).Concat(tournaments.Select(one => one.Table)).Select(LockState)
        );
    }

    private void SendTables(Session session, MMessage request)
    {
        var wanted = request.GetComp(0).ToIntList().Distinct().Select(tables.Find).OfType<Table>();
        session.Send("LZ", wanted.Select(DescribeSpecial));
    }

    private CompositeParam LockState(Table table) => QuillmarMessages.Group(Mode(table), sessions.Count, table.OpensAt);

    private int Mode(Table table) => (int)table.LockFor(sessions.Count);

    private CompositeParam Describe(Room room, int index, DateTimeOffset now) =>
        QuillmarMessages.Group(
            index + 1,
            room.Name,
            room.Tables.Select(table => Describe(table, index < RoomsWithBoards ? index + 1 : 1, now))
        );

    /// <param name="board">The number of the room's board. Players who have chosen a board of their own see that instead.</param>
    private CompositeParam Describe(Table table, int board, DateTimeOffset now)
    {
        var occasion = table.OccasionAt(now);
        return QuillmarMessages.Group(
            Positions.Fill(
                new()
                {
                    [0] = table.Id,
                    [1] = table.LevelAt(now),
                    [2] = "C",
                    [3] = table.Bet,
                    [4] = table.MaxLoss,
                    [5] = table.MaxDouble,
                    [6] = Mode(table),
                    [7] = sessions.Count,
                    [8] = table.OpensAt,
                    [9] = table.TurnTime,
                    [10] = table.GlobalTime,
                    [18] = new CompositeParam(),
                    [19] = new CompositeParam(),
                    [20] = table.Badges.Concat(occasion?.Badges ?? []),
                    [21] = occasion?.EndFrom(now).ToUnixTimeSeconds() ?? 0,
                    [24] = board,
                    [25] = table.CoinsForPoint,
                    [26] = false, // special
                    [27] = table.Variant,
                    [28] = "",
                }
            )
        );
    }

    private CompositeParam Describe(Tournament[] some, int index) =>
        QuillmarMessages.Group(tables.Rooms.Count + index + 1, "Tournaments", some.Select(Describe));

    private CompositeParam Describe(Tournament tournament) =>
        QuillmarMessages.Group(
            Positions.Fill(
                new()
                {
                    [0] = tournament.Id,
                    [1] = tournament.Level,
                    [2] = "T",
                    [3] = tournament.Rounds[0].BuyIn,
                    [4] = 0,
                    [5] = tournament.Table.MaxDouble,
                    [6] = Mode(tournament.Table),
                    [7] = sessions.Count,
                    [8] = 0,
                    [9] = tournament.Table.TurnTime,
                    [10] = tournament.Table.GlobalTime,
                    [11] = tournament.Name,
                    [12] = tournament.IsSeries ? tournament.Rounds[0].MatchTo : tournament.Players,
                    [13] = tournament.Rounds.Count,
                    [14] = tournament.Final.Winner,
                    [15] = tournament.Final.Second,
                    [16] = tournament.Prizes,
                    [17] = tournament.Ring,
                    [18] = tournament.Rounds.Select(round => round.Sets),
                    [19] = new CompositeParam(),
                    [20] = new CompositeParam(),
                    [21] = 0, // end of a promotion
                    [22] = TournamentMessages.Type(tournament),
                    [24] = 0, // board of its own
                    [25] = 0, // coins for points
                    [26] = false, // special
                    [27] = "",
                    [28] = "",
                }
            )
        );

    private CompositeParam DescribeSpecial(Table table) =>
        QuillmarMessages.Group(
            table.Id,
            table.Level,
            table.Bet,
            table.MaxLoss,
            table.MaxDouble,
            Mode(table),
            sessions.Count,
            table.OpensAt,
            table.TurnTime,
            table.GlobalTime,
            new CompositeParam(), // promotion: ids, end, text
            0,
            "",
            table.IsShort ? ShortGameBoard : 0,
            BoardCounts.Of(table.Start, Side.White),
            table.CoinsForPoint,
            true, // special
            table.Variant,
            ""
        );
}
