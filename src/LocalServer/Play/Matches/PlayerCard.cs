/*
 * Copies what an opponent may see of an account into a card that doesn't follow the account's
 * later changes.
 */
using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Play;

/// <summary>What the other side of a table gets to see of a player.</summary>
public sealed record PlayerCard
{
    public required long Id { get; init; }
    public required string Name { get; init; }
    public required string Country { get; init; }
    public required string Avatar { get; init; }
    public required long Coins { get; init; }
    public required double Experience { get; init; }
    public int Streak { get; init; }
    public long BiggestWin { get; init; }

    /// <summary>
    /// Worked out from Experience at each read, so the two can't disagree, and left out of the
    /// JSON.
    /// </summary>
    [JsonIgnore]
    public int Level => Levels.At(Experience);

    /// <summary>
    /// An account with an empty country gets "XX", so cards made here have a country unless the
    /// account's is null.
    /// </summary>
    public static PlayerCard Of(Account account) =>
        new()
        {
            Id = account.Id,
            Name = account.Nickname,
            Country = account.Country == "" ? "XX" : account.Country,
            Avatar = account.Avatar,
            Coins = account.Coins,
            Experience = account.Experience,
            Streak = account.Games.Streak,
            BiggestWin = account.Games.BiggestWin,
        };
}
