using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// The players' vouchers. Each pays the stake of one game at a table with exactly this stake: when the game begins, the player
/// gets the stake in coins and plays for them. Games with friends and rematches take no voucher.
/// </summary>
public sealed class Vouchers(Store store) : Capability
{
    private const string Kind = "vouchers";

    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    /// <summary>For how long an expired voucher still pays, since it may expire while the player waits for an opponent.</summary>
    private static readonly TimeSpan Grace = TimeSpan.FromMinutes(2);

    private static readonly Tables Tables = Tables.Load();

    public override void Register(CommandTable commands) =>
        commands.Add("V1", (session, _) => session.Send("V1", store.Do(work => List(work, session.PlayerId))));

    /// <summary>
    /// The vouchers that are worth this many coins: as few as possible, for a table that a player of this level can enter.
    /// </summary>
    internal static Good Worth(long coins, int level)
    {
        var stake = (Tables.OpenTo(level).LastOrDefault(table => coins % table.Bet == 0) ?? Tables.Cheapest).Bet;
        return new(Good.Voucher, (coins + stake - 1) / stake, stake);
    }

    /// <summary>
    /// Gives a player vouchers for a stake. Those that the player already has for this stake then last at least as long as the new
    /// ones.
    /// </summary>
    internal static void Give(Transaction work, long player, int stake, long quantity)
    {
        var all = ReadAll(work, player);
        var expires = work.Time.GetUtcNow() + Lifetime;
        // After the clock was set back, vouchers from before would otherwise expire as soon as it is right again.
        if (all.TryGetValue(stake, out var held) && held.Expires > expires)
            expires = held.Expires;
        all[stake] = new(Count(work, player, stake) + quantity, expires);
        work.Write(Kind, player, all);
    }

    /// <summary>How many vouchers a player has for this stake.</summary>
    internal static long Count(Transaction work, long player, int stake) =>
        Read(work, player).GetValueOrDefault(stake)?.Quantity ?? 0;

    /// <summary>Turns one of a player's vouchers for this stake into coins.</summary>
    /// <returns>False when the player has none.</returns>
    internal static bool Redeem(Transaction work, long player, int stake)
    {
        if (Count(work, player, stake) == 0)
            return false;
        var all = ReadAll(work, player);
        all[stake] = all[stake] with { Quantity = all[stake].Quantity - 1 };
        work.Write(Kind, player, all);
        Accounts.Change(work, player, account => account.Coins += stake);
        return true;
    }

    private static CompositeParam List(Transaction work, long player) =>
        new() { Params = [.. Read(work, player).Select(held => Describe(held.Key, held.Value))] };

    private static CompositeParam Describe(int stake, Held held) =>
        QuillmarMessages.Group(
            stake, // id
            stake,
            held.Quantity,
            held.Expires.ToUnixTimeSeconds(),
            0, // variants
            0, // variants of those
            0, // kinds of games
            "" // description
        );

    /// <summary>The vouchers that still pay, by their stakes.</summary>
    private static Dictionary<int, Held> Read(Transaction work, long player) =>
        ReadAll(work, player)
            .Where(held => held.Value.Quantity > 0 && held.Value.Expires + Grace > work.Time.GetUtcNow())
            .ToDictionary();

    /// <summary>
    /// All of the player's vouchers by their stakes, with expired ones, which pay again if it was only the clock that was wrong.
    /// </summary>
    private static Dictionary<int, Held> ReadAll(Transaction work, long player) =>
        work.Read<Dictionary<int, Held>>(Kind, player) ?? [];

    private sealed record Held(long Quantity, DateTimeOffset Expires);
}
