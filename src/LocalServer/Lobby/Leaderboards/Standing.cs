namespace Kestrune.LocalServer;

/// <summary>What others see of a player in a list.</summary>
public sealed record Standing(long Id, string Name, string Country, string Avatar, double Experience)
{
    /// <summary>
    /// Whether the player has played a game. Players who haven't appear only in the leaderboards that they see themselves.
    /// </summary>
    public bool HasPlayed { get; init; } = true;

    /// <summary>All players on this server, as they are now.</summary>
    public static IReadOnlyDictionary<long, Standing> All(Store store) =>
        store.Digest<Account, Standing>(
            Accounts.Kind,
            account =>
                new(account.Id, account.Nickname, account.Country, account.Avatar, account.Experience)
                {
                    HasPlayed = account.Games.Played > 0,
                }
        );

    /// <summary>Whether this player ranks before another one.</summary>
    public bool IsBefore(Standing other) =>
        Experience > other.Experience || Experience == other.Experience && Id < other.Id;
}
