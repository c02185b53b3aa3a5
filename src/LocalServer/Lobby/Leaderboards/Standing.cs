namespace Kestrune.LocalServer;

/// <summary>What others see of somebody in a list.</summary>
public sealed record Standing(long Id, string Name, string Country, string Avatar, double Experience)
{
    /// <summary>Who hasn't is in no leaderboard.</summary>
    public bool HasPlayed { get; init; } = true;

    /// <summary>Everybody here, as he is now.</summary>
    public static IReadOnlyDictionary<long, Standing> All(Store store) =>
        store.Digest<Account, Standing>(
            Accounts.Kind,
            account =>
                new(account.Id, account.Nickname, account.Country, account.Avatar, account.Experience)
                {
                    HasPlayed = account.Games.Played > 0,
                }
        );

    /// <summary>Whether he has come farther than somebody else.</summary>
    public bool IsBefore(Standing other) =>
        Experience > other.Experience || Experience == other.Experience && Id < other.Id;
}
