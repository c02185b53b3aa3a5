namespace Kestrune.LocalServer;

/// <summary>
/// When players hear of something that they haven't asked for. Whoever opens an offer himself, or lacks what he needs, is always
/// answered.
/// </summary>
internal static class Tact
{
    private const string Kind = "tact";
    private const int GamesBetween = 3;

    private static readonly TimeSpan FirstHour = TimeSpan.FromHours(1);

    /// <summary>The player has seen a popup that came by itself.</summary>
    public static void HasSpoken(Transaction work, long player) =>
        Change(work, player, memory => memory with { SpokenAt = Accounts.Read(work, player).Games.Played });

    /// <summary>He has paid for something.</summary>
    public static void HasSold(Transaction work, long player, Package package) =>
        Change(
            work,
            player,
            memory => memory with { Bought = package.OfferId, HasFollowUp = package.Next != FollowUp.None }
        );

    /// <summary>Whether it may come by itself now.</summary>
    public static bool Allows(Transaction work, Account player, Message message, DateTimeOffset now)
    {
        var memory = Read(work, player.Id);
        return message.Trigger switch
        {
            MessageReply.BackInLobby => IsRested(memory, player.Games.Played)
                && (!Sells(message) || IsGladTo(player, now)),
            // One thing more after a purchase is enough.
            MessageReply.Deposit => !memory.HasFollowUp && message.Offers.All(offer => offer.OfferId != memory.Bought),
            _ => true,
        };
    }

    /// <summary>The same for what features sell in the lobby.</summary>
    public static bool AllowsOffer(Transaction work, Account player, DateTimeOffset now) =>
        IsRested(Read(work, player.Id), player.Games.Played) && IsGladTo(player, now);

    private static bool IsRested(Memory memory, int games) =>
        memory.SpokenAt is not { } last || games >= last + GamesBetween;

    /// <summary>Nobody wants to buy anything when he has just lost, or hardly knows the game.</summary>
    private static bool IsGladTo(Account player, DateTimeOffset now) => player.Games.Streak > 0 && !IsNew(player, now);

    private static bool IsNew(Account player, DateTimeOffset now) => now < player.Registered + FirstHour;

    private static bool Sells(Message message) => message.Offers.Length > 0 && !message.IsGift;

    private static void Change(Transaction work, long player, Func<Memory, Memory> change) =>
        work.Write(Kind, player, change(Read(work, player)));

    private static Memory Read(Transaction work, long player) => work.Read<Memory>(Kind, player) ?? new();

    /// <param name="SpokenAt">How many games he had played.</param>
    /// <param name="Bought">What he has paid for last.</param>
    /// <param name="HasFollowUp">It had something to follow.</param>
    private sealed record Memory(int? SpokenAt = null, string Bought = "", bool HasFollowUp = false);
}
