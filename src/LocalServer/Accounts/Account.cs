using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A player's account as the server keeps it.</summary>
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

    /// <summary>The last day on which the player's purse was checked at a login, and filled up if it was too empty.</summary>
    public DateOnly LastPurse { get; set; }

    /// <summary>The last day on which coins were added to the player's purse because it was too empty.</summary>
    public DateOnly LastRefill { get; set; }

    /// <summary>Whether this account took the place of one that couldn't be read any more.</summary>
    public bool IsReplacement { get; init; }

    /// <summary>The player's account with an outside provider; null until the player has signed in there.</summary>
    public OutsideAccount? Outside { get; set; }

    /// <summary>
    /// The player's value level, by which clients show some buttons or hide them; 0 for the usual level. Only developers change it.
    /// </summary>
    public int Value { get; set; }

    /// <summary>
    /// The usual stake that a developer has set for the player; null for one that suits the player's level and coins.
    /// </summary>
    public long? UsualStake { get; set; }
    public int Board { get; set; }
    public int Dice { get; set; }
    public GameRecord Games { get; init; } = new();

    /// <summary>The number of short games that the player has begun.</summary>
    public int ShortGames { get; set; }

    /// <summary>
    /// The coins that the player may lose in the present game, or could lose in the last one; null before the first game.
    /// Lessons and tournaments don't count here.
    /// </summary>
    public Stake? Stake { get; set; }

    [JsonIgnore]
    public int Level => Levels.At(Experience);

    /// <summary>
    /// The level with which the player was last in the lobby; null if the player has reached no other level since. What a new level
    /// opens counts in games only after the lobby has introduced it.
    /// </summary>
    public int? LevelInLobby { get; set; }

    /// <summary>
    /// The player's measure: most prizes and packages of coins grow with it. It is the usual stake of the player's level, once
    /// the player has played for half of that. It never falls, and doesn't depend on the player's coins.
    /// </summary>
    [JsonIgnore]
    public long Measure => Math.Min(Levels.Stake(Level), Math.Max(Levels.Stake(1), 2L * Games.HighestBet));

    /// <summary>
    /// The player's measure for prizes. On the first levels it is higher than the usual stake, which is worth next to nothing
    /// there.
    /// </summary>
    [JsonIgnore]
    public long PrizeMeasure => PrizesBy(Measure);

    /// <summary>Turns a player's measure into the one for prizes, which is never below a thousand.</summary>
    internal static long PrizesBy(long measure) => Math.Max(LeastPrizeMeasure, measure);

    /// <summary>Sets aside what the player may lose in a game that begins, and notes how much it gives for side features.</summary>
    public void Begin(long game, Table table, long maxLoss)
    {
        Stake = new(game, maxLoss, Feed.OfNext(this, table));
        ShortGames += table.IsShort ? 1 : 0;
    }

    /// <summary>Adds experience, and the coins for every level that the player reaches with it.</summary>
    /// <returns>The coins that were added.</returns>
    public int Learn(double experience)
    {
        var level = Level;
        Experience += experience;
        if (Level > level)
            LevelInLobby ??= level;
        var bonus = Enumerable.Range(level + 1, Level - level).Sum(reached => Levels.Bonus(reached, Measure));
        Coins += bonus;
        return bonus;
    }
}

/// <summary>The coins that a player may lose in one game, and that can't be spent until it is over.</summary>
/// <param name="Feed">How much tables gave the player for side features when the game began; null if that wasn't noted.</param>
public sealed record Stake(long Game, long Coins, Feed? Feed = null);

/// <summary>A player's account with an outside provider, as clients are told of it.</summary>
/// <param name="Id">Tells the account from others without revealing the provider's own id.</param>
/// <param name="Name">The player's name at the provider.</param>
public sealed record OutsideAccount(string Id, string Name);
