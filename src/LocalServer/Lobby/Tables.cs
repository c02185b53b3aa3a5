using System.Text.Json.Serialization;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>All tables there are: those of the rooms, and the special ones that are only shown when asked for.</summary>
public sealed class Tables
{
    /// <summary>Who can't pay a stake so often may soon have no coins at all. The lobby advises players alike.</summary>
    private const int StakesInPurse = 20;

    private readonly Dictionary<int, Table> _byId;

    [JsonConstructor]
    public Tables(IReadOnlyList<Room> rooms, IReadOnlyList<Table> special)
    {
        Rooms = rooms;
        Special = special;
        _byId = rooms.SelectMany(room => room.Tables).Concat(special).ToDictionary(table => table.Id);
        Cheapest = rooms.SelectMany(room => room.Tables).MinBy(table => table.Bet)!;
    }

    public IReadOnlyList<Room> Rooms { get; }
    public IReadOnlyList<Table> Special { get; }

    [JsonIgnore]
    public Table Cheapest { get; }

    public static Tables Load()
    {
        var tables = EmbeddedFile.Read<Tables>("rooms.json");
        return new(tables.Rooms, [.. tables.Special, .. Course.Load().Tables]);
    }

    public Table? Find(int id) => _byId.GetValueOrDefault(id);

    /// <summary>The dearest table that a player can well afford, though he is online alone, or else the cheapest.</summary>
    public Table Suiting(int level, long coins) =>
        Rooms
            .SelectMany(room => room.Tables)
            .LastOrDefault(table =>
                table.Level <= level
                && table.Bet * (long)StakesInPurse <= coins
                && table.LockFor(playersOnline: 1) == LockMode.Open
            )
        ?? Cheapest;

    /// <summary>
    /// The stake by which clients find the room to open the lobby with: they take the one behind the first room where that much
    /// is played for, and the first of all when it is nowhere.
    /// </summary>
    public long UsualStake(int level, long coins)
    {
        var suiting = Suiting(level, coins);
        return Rooms.TakeWhile(room => !room.Tables.Contains(suiting)).LastOrDefault()?.Tables[^1].Bet
            ?? 2L * Rooms[^1].Tables[^1].Bet;
    }
}
