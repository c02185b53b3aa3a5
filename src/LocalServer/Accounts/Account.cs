using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A player as the server keeps him.</summary>
public sealed class Account
{
    private const int LeastPrizeMeasure = 1000;

    public long Id { get; init; }
    public string Nickname { get; set; } = "";
    public string Avatar { get; set; } = "";
    public string Country { get; set; } = "";
    public long Coins { get; set; }
    public long Gems { get; set; }
    public double Experience { get; set; }
    public int Logins { get; set; }
    public DateTimeOffset Registered { get; set; }
    public DateTimeOffset LastLogin { get; set; }
    public DateTimeOffset LastGame { get; set; }

    /// <summary>The last day on which the player had a purse to begin with, his own or a new one.</summary>
    public DateOnly LastPurse { get; set; }

    /// <summary>The last day on which it was filled up for him.</summary>
    public DateOnly LastRefill { get; set; }

    /// <summary>The one that he had before couldn't be read any more.</summary>
    public bool IsReplacement { get; init; }

    /// <summary>Who the player is outside the game, once he has signed in.</summary>
    public OutsideAccount? Outside { get; set; }

    /// <summary>How much he is worth to the house: some settings go by it. Only developers change it.</summary>
    public int Value { get; set; }

    /// <summary>The stake that developers have made his usual one; none for one that fits his purse.</summary>
    public long? UsualStake { get; set; }
    public int Board { get; set; }
    public int Dice { get; set; }
    public GameRecord Games { get; init; } = new();

    /// <summary>What he may lose in the game that he plays, or played last.</summary>
    public Stake? Stake { get; set; }

    [JsonIgnore]
    public int Level => Levels.At(Experience);

    /// <summary>
    /// The stake by which all is counted that he is given or sold: that of his level, as long as he has played for half of it. It never
    /// falls, and what he has in his purse doesn't change it.
    /// </summary>
    [JsonIgnore]
    public long Measure => Math.Min(Levels.Stake(Level), Math.Max(Levels.Stake(1), 2L * Games.HighestBet));

    /// <summary>The same for prizes: on the first levels they are worth more than a seat, since that costs next to nothing.</summary>
    [JsonIgnore]
    public long PrizeMeasure => PrizesBy(Measure);

    /// <summary>What prizes are counted by for somebody with this measure.</summary>
    internal static long PrizesBy(long measure) => Math.Max(LeastPrizeMeasure, measure);

    /// <summary>Adds experience, and the coins that come with every level which it reaches.</summary>
    /// <returns>These coins.</returns>
    public int Learn(double experience)
    {
        var level = Level;
        Experience += experience;
        var bonus = Enumerable.Range(level + 1, Level - level).Sum(reached => Levels.Bonus(reached, Measure));
        Coins += bonus;
        return bonus;
    }
}

/// <param name="Feed">What tables gave him when the game began.</param>
public sealed record Stake(long Game, long Coins, Feed? Feed = null);

/// <param name="Id">Tells him from others, and nobody who he is.</param>
/// <param name="Name">What his provider calls him.</param>
public sealed record OutsideAccount(string Id, string Name);
