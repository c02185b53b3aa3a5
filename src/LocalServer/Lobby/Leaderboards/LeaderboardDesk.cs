using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Ranks players by their experience: everywhere, among friends, in their country and part of the world.</summary>
public sealed class LeaderboardDesk(Store store, Tables tables, Friends friends, TimeProvider time) : Capability
{
    private const int FriendsBoard = 2;
    private const int MostRows = 100;

    private readonly Regions _regions = Regions.Load();

    public override void Register(CommandTable commands)
    {
        commands.Add("L8", SendList);
        commands.Add("L9", SendBoard);
    }

    private void SendList(Session session, MMessage request)
    {
        var all = Find(session.PlayerId, out var me);
        session.Send(
            "L8",
            0,
            Boards(me, all)
                .Select(board => QuillmarMessages.Group(board.Id, board.Name, RankOf(me, board, all), board.MinLevel))
        );
    }

    private void SendBoard(Session session, MMessage request)
    {
        var id = request.GetInt(0);
        var all = Find(session.PlayerId, out var me);
        if (Array.Find(Boards(me, all), board => board.Id == id) is not { } board)
        {
            session.Send("L9", id, Array.Empty<Param>());
            return;
        }
        var best = all.Where(board.Holds)
            .OrderByDescending(row => row.Experience)
            .ThenBy(row => row.Id)
            .Take(MostRows)
            .Select((row, index) => (Row: row, Rank: index + 1))
            .ToList();
        // A player who isn't among the best still sees their own rank.
        if (best.TrueForAll(line => line.Row != me))
            best.Add((me, RankOf(me, board, all)));
        session.Send("L9", id, best.Select(line => Describe(line.Row, line.Rank, line.Row == me)));
    }

    private Board[] Boards(Standing me, List<Standing> all)
    {
        var region = _regions.Of(me.Country);
        var known = friends.Of(me.Id).ToHashSet();
        var hasCompatriots = me.Country != "" && all.Exists(row => row != me && row.Country == me.Country);
        return
        [
            new(1, "Global", 1, _ => true),
            new(FriendsBoard, "Friends", 1, row => row == me || known.Contains(row.Id)),
            // On a board of their own, players without compatriots would be the first from the start. It opens at a level that brings
            // nothing else to announce, since the lobby tells only one thing.
            new(3, "Local", 5, hasCompatriots ? row => row.Country == me.Country : IsInRegion),
            new(4, region, 3, IsInRegion),
        ];

        bool IsInRegion(Standing row) => _regions.Of(row.Country) == region;
    }

    /// <summary>
    /// All who are ranked: everybody who has played a game, the server's own opponents, and in any case the player.
    /// </summary>
    private List<Standing> Find(long player, out Standing me)
    {
        var people = Standing.All(store);
        var own = me = people[player];
        var experience = store.Do(work => Opponents.Find(work, tables.Cheapest, time.GetUtcNow()));
        var opponents = Persona.All.Select(persona => new Standing(
            persona.Id,
            persona.Name,
            persona.Country,
            persona.Avatar,
            experience[persona.Id]
        ));
        return [.. people.Values.Where(row => row.HasPlayed || row == own), .. opponents];
    }

    private static int RankOf(Standing me, Board board, List<Standing> all) =>
        all.Count(row => row.IsBefore(me) && board.Holds(row)) + 1;

    private static CompositeParam Describe(Standing row, int rank, bool isMe) =>
        QuillmarMessages.Group(
            rank,
            0, // social network
            row.Name,
            row.Country,
            Math.Floor(row.Experience),
            isMe,
            row.Avatar
        );

    private sealed record Board(int Id, string Name, int MinLevel, Func<Standing, bool> Holds);
}
