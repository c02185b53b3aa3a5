using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>
/// How much tables give a player for side features: the higher their stake, the more, up to the player's measure.
/// </summary>
/// <param name="Measure">The stake from which on tables give the most.</param>
/// <param name="Least">The lowest stake for which tables give anything.</param>
public sealed record Feed(long Measure, long Least)
{
    /// <summary>
    /// How many games that were doubled once a player should be able to lose at a table before it is suggested to them.
    /// </summary>
    private const int LossesInPurse = 5;

    /// <summary>The most tables that clients can show side by side.</summary>
    private const int MostTables = 3;

    /// <summary>What games give that don't count for side features.</summary>
    private static readonly Feed Nothing = new(long.MaxValue, long.MaxValue);

    private static readonly Tables Tables = Tables.Load();

    /// <summary>The stakes at which tables begin to give something, to give more, and to give the most.</summary>
    [JsonIgnore]
    public long[] Steps => [Least, Measure / 2, Measure];

    /// <summary>
    /// How much tables give a player now. They give something from a quarter of the player's measure on, or from the stake of
    /// the recommended table if that is lower.
    /// </summary>
    public static Feed Of(Account player) =>
        new(player.Measure, Math.Min(player.Measure / 4, Tables.Suiting(player.Level, player.Coins).Bet));

    /// <summary>
    /// How much a game gives that the player begins now at a table. Where games are short, only the first of each few gives
    /// anything, since together they take as long as one full game.
    /// </summary>
    public static Feed OfNext(Account player, Table table) =>
        player.ShortGames % table.GamesInFullOne == 0 ? Of(player) : Nothing;

    /// <summary>
    /// How much tables gave a player when this game began, if that was noted; otherwise, as in tournaments, how much they give
    /// now.
    /// </summary>
    public static Feed In(long game, Account player) =>
        player.Stake is { Feed: { } feed } stake && stake.Game == game ? feed : Of(player);

    /// <summary>
    /// Picks the tables that give the player something for side features, and whose stake the player can well afford: of many, the
    /// dearest ones.
    /// </summary>
    /// <param name="tables">The ids of tables, by their stakes from low to high.</param>
    public static IEnumerable<int> Reachable(Account player, IEnumerable<int> tables)
    {
        var feed = Of(player);
        return Affordable(player, tables).Where(id => feed.At(Tables.Find(id)!) > 0).TakeLast(MostTables);
    }

    /// <summary>Picks the tables whose stake the player can well afford, whether or not they give anything.</summary>
    public static IEnumerable<int> Affordable(Account player, IEnumerable<int> tables) =>
        tables.Where(id =>
            Tables.Find(id) is { } table
            && LossesInPurse * GameRules.Of(table).FirstDouble * (long)table.Bet <= player.Coins
        );

    /// <summary>
    /// Picks the <see cref="Reachable"/> ones of the tables at which a feature gives double. Tables are left out that even so give
    /// less than the recommended one.
    /// </summary>
    public static IEnumerable<int> WorthDouble(Account player, IEnumerable<int> tables)
    {
        var feed = Of(player);
        var usual = feed.At(Tables.Suiting(player.Level, player.Coins));
        // Each step gives twice as much as the one below it.
        return Reachable(player, tables).Where(id => feed.At(Tables.Find(id)!) + 1 >= usual);
    }

    /// <summary>How many of the <see cref="Steps"/> a table's stake reaches: from 0, which gives nothing, to 3.</summary>
    public int At(Table table) => Steps.Count(stake => stake <= table.Bet);

    /// <summary>The highest stake that still gives no more than the step of this index in <see cref="Steps"/>.</summary>
    public long EndOf(int step) => step + 1 < Steps.Length ? Steps[step + 1] - 1 : long.MaxValue;
}

/// <summary>Announces that tables have begun to give a player more or less for side features.</summary>
public sealed record FeedChanged(long Player);
