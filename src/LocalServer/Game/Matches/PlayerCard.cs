using System.Text.Json.Serialization;
using Kestrune.LocalServer.Tournaments;

namespace Kestrune.LocalServer;

/// <summary>What opponents see of a player.</summary>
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

    /// <summary>The number of the best ring that the player has won in tournaments; 0 for none.</summary>
    public int BestRing { get; init; }

    /// <summary>The best cup that the player has won in tournaments.</summary>
    public Cup BestCup { get; init; }

    [JsonIgnore]
    public int Level => Levels.At(Experience);

    public PlayerCard With(TournamentRecord record) =>
        this with
        {
            BestRing = record.BestRing(Level),
            BestCup = record.BestCup(Level),
        };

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
