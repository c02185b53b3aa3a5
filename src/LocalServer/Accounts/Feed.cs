using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>What tables give a player for side features: the more, the nearer their stake is to his measure.</summary>
/// <param name="Measure">From this stake on there is most; half of it gives half.</param>
/// <param name="Least">For a lower stake there is nothing.</param>
public sealed record Feed(long Measure, long Least)
{
    /// <summary>Features lead nobody to a table at which he may soon have no coins at all.</summary>
    private const int StakesInPurse = 10;

    private static readonly Tables Tables = Tables.Load();

    /// <summary>The stakes from which on there is something, more, and most.</summary>
    [JsonIgnore]
    public long[] Steps => [Least, Measure / 2, Measure];

    /// <summary>A quarter of the measure is enough, and so is the table that the lobby recommends to who can't afford that.</summary>
    public static Feed Of(Account player) =>
        new(player.Measure, Math.Min(player.Measure / 4, Tables.Suiting(player.Level, player.Coins).Bet));

    /// <summary>The same in a game: what has changed since its beginning doesn't count there.</summary>
    public static Feed In(long game, Account player) =>
        player.Stake is { Feed: { } feed } stake && stake.Game == game ? feed : Of(player);

    /// <summary>Those of a feature's own tables to which it may lead a player: there is something for it there, and he can pay the stake.</summary>
    public static IEnumerable<int> Reachable(Account player, IEnumerable<int> tables)
    {
        var feed = Of(player);
        return tables.Where(id =>
            Tables.Find(id) is { } table && feed.At(table) > 0 && table.Bet * (long)StakesInPurse <= player.Coins
        );
    }

    /// <summary>How many of the steps a table reaches.</summary>
    public int At(Table table) => Steps.Count(stake => stake <= table.Bet);

    /// <summary>The highest stake at which a table reaches no more than a step, counted from 0.</summary>
    public long EndOf(int step) => step + 1 < Steps.Length ? Steps[step + 1] - 1 : long.MaxValue;
}
