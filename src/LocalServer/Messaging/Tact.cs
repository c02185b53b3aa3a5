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
        work.Write(Kind, player, new Memory(Accounts.Read(work, player).Games.Played));

    /// <summary>Whether a message may open by itself now.</summary>
    public static bool Allows(Transaction work, Account player, Message message, DateTimeOffset now) =>
        message.Trigger is not (MessageReply.BackInLobby or MessageReply.FreeWheel or MessageReply.Deposit)
        || AllowsReminder(work, player) && (!Sells(message) || IsGladTo(player, now));

    /// <summary>Whether a popup that sells nothing may open by itself in the lobby now.</summary>
    public static bool AllowsReminder(Transaction work, Account player) =>
        work.Read<Memory>(Kind, player.Id)?.SpokenAt is not { } last || player.Games.Played >= last + GamesBetween;

    /// <summary>Whether a feature's offer may open by itself in the lobby now.</summary>
    public static bool AllowsOffer(Transaction work, Account player, DateTimeOffset now) =>
        AllowsReminder(work, player) && IsGladTo(player, now);

    /// <summary>Whether a player may like an offer now: after a won game, and more than an hour after registering.</summary>
    private static bool IsGladTo(Account player, DateTimeOffset now) => player.Games.Streak > 0 && !IsNew(player, now);

    private static bool IsNew(Account player, DateTimeOffset now) => now < player.Registered + FirstHour;

    private static bool Sells(Message message) => message.Offers.Length > 0 && !message.IsGift;

    /// <param name="SpokenAt">
    /// How many games the player had played when a seen popup was last reported; null before the first.
    /// </param>
    private sealed record Memory(int? SpokenAt);
}
