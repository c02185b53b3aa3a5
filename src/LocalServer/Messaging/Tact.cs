namespace Kestrune.LocalServer;

/// <summary>
/// Decides when messages may open by themselves. An offer that the player has opened, or needs at this moment, is always shown.
/// </summary>
internal static class Tact
{
    private const string Kind = "tact";
    private const int GamesBetween = 3;

    private static readonly TimeSpan FirstHour = TimeSpan.FromHours(1);

    /// <summary>
    /// Notes that a player has seen a popup, as the client reports, or sees one now of which clients report nothing.
    /// </summary>
    public static void HasSpoken(Transaction work, long player) =>
        Change(work, player, memory => memory with { SpokenAt = Accounts.Read(work, player).Games.Played });

    /// <summary>Notes what the player has paid for.</summary>
    public static void HasSold(Transaction work, long player, Package package) =>
        Change(
            work,
            player,
            memory => memory with { Bought = package.OfferId, HasFollowUp = package.Next != FollowUp.None }
        );

    /// <summary>Whether a message may open by itself now.</summary>
    public static bool Allows(Transaction work, Account player, Message message, DateTimeOffset now)
    {
        var memory = Read(work, player.Id);
        return message.Trigger switch
        {
            MessageReply.BackInLobby or MessageReply.FreeWheel => IsRested(memory, player.Games.Played)
                && (!Sells(message) || IsGladTo(player, now)),
            // The purchase may have a game of luck of its own, which is enough, and what was just bought isn't offered again.
            MessageReply.Deposit => !memory.HasFollowUp && message.Offers.All(offer => offer.OfferId != memory.Bought),
            _ => true,
        };
    }

    /// <summary>Whether a popup that sells nothing may open by itself in the lobby now.</summary>
    public static bool AllowsReminder(Transaction work, Account player) =>
        IsRested(Read(work, player.Id), player.Games.Played);

    /// <summary>Whether a feature's offer may open by itself in the lobby now.</summary>
    public static bool AllowsOffer(Transaction work, Account player, DateTimeOffset now) =>
        AllowsReminder(work, player) && IsGladTo(player, now);

    private static bool IsRested(Memory memory, int games) =>
        memory.SpokenAt is not { } last || games >= last + GamesBetween;

    /// <summary>Whether a player may like an offer now: after a won game, and more than an hour after registering.</summary>
    private static bool IsGladTo(Account player, DateTimeOffset now) => player.Games.Streak > 0 && !IsNew(player, now);

    private static bool IsNew(Account player, DateTimeOffset now) => now < player.Registered + FirstHour;

    private static bool Sells(Message message) => message.Offers.Length > 0 && !message.IsGift;

    private static void Change(Transaction work, long player, Func<Memory, Memory> change) =>
        work.Write(Kind, player, change(Read(work, player)));

    private static Memory Read(Transaction work, long player) => work.Read<Memory>(Kind, player) ?? new();

    /// <summary>What was told and sold to a player last.</summary>
    /// <param name="SpokenAt">
    /// How many games the player had played when a seen popup was last reported; null before the first.
    /// </param>
    /// <param name="Bought">The offer that the player has bought last.</param>
    /// <param name="HasFollowUp">Whether a game of luck belongs to that purchase.</param>
    private sealed record Memory(int? SpokenAt = null, string Bought = "", bool HasFollowUp = false);
}
