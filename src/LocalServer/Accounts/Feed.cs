using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>What tables give a player for side features: the closer their stake to the player's measure, the more.</summary>
/// <param name="Measure">The stake from which on tables give most; half of it gives half.</param>
/// <param name="Least">The lowest stake for which tables give anything.</param>
public sealed record Feed(long Measure, long Least)
{
    /// <summary>The stakes that a purse must hold to be led to a table, so that a few lost games don't empty it.</summary>
    private const int StakesInPurse = 10;

    private static readonly Tables Tables = Tables.Load();

    /// <summary>The stakes from which on tables give something, more, and most.</summary>
    [JsonIgnore]
    public long[] Steps => [Least, Measure / 2, Measure];

    /// <summary>
    /// What tables give a player now. They begin at a quarter of the measure, or at the recommended table if the player can
    /// afford less.
    /// </summary>
    public static Feed Of(Account player) =>
        new(player.Measure, Math.Min(player.Measure / 4, Tables.Suiting(player.Level, player.Coins).Bet));

    /// <summary>What tables give in a game: as it was when the game began, whatever has changed since.</summary>
    public static Feed In(long game, Account player) =>
        player.Stake is { Feed: { } feed } stake && stake.Game == game ? feed : Of(player);

    /// <summary>Those of a feature's own tables that give the player something, and whose stake is well affordable.</summary>
    public static IEnumerable<int> Reachable(Account player, IEnumerable<int> tables)
    {
        var feed = Of(player);
        return tables.Where(id =>
            Tables.Find(id) is { } table && feed.At(table) > 0 && table.Bet * (long)StakesInPurse <= player.Coins
        );
    }

    /// <summary>How many of the <see cref="Steps"/> a table's stake reaches: from 0, which gives nothing, to 3.</summary>
    public int At(Table table) => Steps.Count(stake => stake <= table.Bet);

    /// <summary>The highest stake that still belongs to a step, counted from 0.</summary>
    public long EndOf(int step) => step + 1 < Steps.Length ? Steps[step + 1] - 1 : long.MaxValue;
}
