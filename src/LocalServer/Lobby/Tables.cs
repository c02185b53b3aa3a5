using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// All tables except those of tournaments: the tables of the rooms, and special ones that clients only show when they have asked
/// for them.
/// </summary>
public sealed class Tables
{
    /// <summary>
    /// How many stakes of a table a player's coins should cover, so that a few lost games don't use them up. The lobby recommends
    /// tables by the same number.
    /// </summary>
    private const int StakesInPurse = 20;

    private readonly Dictionary<int, Table> _byId;

    public Tables(IReadOnlyList<Room> rooms, IReadOnlyList<Table> special)
    {
        Rooms = rooms;
        Special = special;
        _byId = rooms.SelectMany(room => room.Tables).Concat(special).ToDictionary(table => table.Id);
        Cheapest = rooms.SelectMany(room => room.Tables).MinBy(table => table.Bet)!;
    }

    public IReadOnlyList<Room> Rooms { get; }
    public IReadOnlyList<Table> Special { get; }

    public Table Cheapest { get; }

    public static Tables Load()
    {
        var file = EmbeddedFile.Read<Layout>("rooms.json");
        return new(file.Rooms, [.. file.Special, .. Course.Load().Tables]);
    }

    /// <summary>The same tables, none of which waits for more players to be online.</summary>
    public Tables ForOnePlayer() =>
        new(
            [
                .. Rooms.Select(room =>
                    room with
                    {
                        Tables = [.. room.Tables.Select(table => table with { OpensAt = 0 })],
                    }
                ),
            ],
            Special
        );

    public Table? Find(int id) => _byId.GetValueOrDefault(id);

    /// <summary>
    /// The table with the highest stake that a player of this level can well afford and that is open even if nobody else is
    /// online; otherwise the cheapest.
    /// </summary>
    public Table Suiting(int level, long coins) =>
        OpenTo(level).LastOrDefault(table => table.Bet <= coins / StakesInPurse) ?? Cheapest;

    /// <summary>
    /// The rooms' tables that a player of this level can enter even if nobody else is online, by their stakes from low to high.
    /// </summary>
    public IEnumerable<Table> OpenTo(int level) =>
        Rooms
            .SelectMany(room => room.Tables)
            .Where(table => table.Level <= level && table.LockFor(playersOnline: 1) == LockMode.Open);

    /// <summary>
    /// The stake that makes clients show the room with the player's most suitable table first: they choose the room after the
    /// first one with this stake or a higher one, or the first room of all if none has such a stake.
    /// </summary>
    public long UsualStake(int level, long coins)
    {
        var suiting = Suiting(level, coins);
        return Rooms.TakeWhile(room => !room.Tables.Contains(suiting)).LastOrDefault()?.Tables[^1].Bet
            ?? 2L * Rooms[^1].Tables[^1].Bet;
    }

    /// <summary>The rooms and tables as the file has them.</summary>
    /// <param name="Occasions">The occasions that the dearest table of every room has beside its own.</param>
    private sealed record Layout(
        IReadOnlyList<Room> Rooms,
        IReadOnlyList<Table> Special,
        IReadOnlyList<Occasion> Occasions
    )
    {
        public IReadOnlyList<Room> Rooms { get; } = [.. Rooms.Select(room => room.With(Occasions))];

        /// <summary>The special tables, each with the level of the dearest table in the rooms that costs no more.</summary>
        public IReadOnlyList<Table> Special { get; } =
        [
            .. Special.Select(table =>
                table with
                {
                    StakeLevel = Rooms.SelectMany(room => room.Tables).Last(other => other.Bet <= table.Bet).Level,
                }
            ),
        ];
    }
}
