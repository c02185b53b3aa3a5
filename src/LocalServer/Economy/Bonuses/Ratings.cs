namespace Kestrune.LocalServer;

/// <summary>Asks players now and then to rate the game with stars, and pays each player for one answer.</summary>
internal sealed class Ratings : IMessenger
{
    private const int OpenQuestion = 19;
    private const int FirstQuestion = 10;
    private const int GamesBetween = 25;

    public static bool HasRated(Transaction work, long player) => work.FindKey($"settled {Name(player)}") is not null;

    /// <returns>The coins that were paid, and the account afterwards; null when the player was paid before.</returns>
    public static (int Coins, Account Account)? Pay(Transaction work, long player, int coins)
    {
        var own = BonusPlan.For(Accounts.Read(work, player), coins);
        return Accounts.Settle(work, Name(player), (player, account => account.Coins += own))
            ? (own, Accounts.Read(work, player))
            : null;
    }

    /// <summary>
    /// Asks for a rating when a player who hasn't given one is back in the lobby. This happens after one game in 25, and only
    /// if the player has won it.
    /// </summary>
    public void AddMessages(Transaction work, Account account, MessageReply reply)
    {
        if (
            account.Games is { Streak: > 0, Played: var games }
            && games % GamesBetween == FirstQuestion
            && reply.IsHeard(MessageReply.BackInLobby)
            && !HasRated(work, account.Id)
        )
        {
            reply.Decide(MessageReply.BackInLobby, OpenQuestion, []);
            Tact.HasSpoken(work, account.Id);
        }
    }

    private static string Name(long player) => $"rating of {player}";
}
