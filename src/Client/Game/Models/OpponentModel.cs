namespace Kestrune.Client.Game;

/// <summary>The opponent in a game, or one of the players in a watched one.</summary>
public class OpponentModel : UserModelBase, IPlayerModel
{
    private long _balance;

    public Action<long>? onBalanceUpdate { get; set; }

    public long balance
    {
        get => _balance;
        set
        {
            _balance = value;
            onBalanceUpdate.SafeInvoke(value);
        }
    }

    public string? fbId { get; set; } = "";

    public double xp { get; set; }

    public double minXp { get; set; }

    public double maxXp { get; set; }

    public int level { get; set; }

    public string? nickname { get; set; } = "";

    public string? country { get; set; } = "";

    /// <summary>The number of doubles that the opponent has rolled in the game.</summary>
    public int doubleSixDisesCount { get; set; }

    public int doubleOffersAcceptedCount { get; set; }

    public int doubleOffersCount { get; set; }

    /// <summary>The seconds that the opponent has left in reserve for the whole game.</summary>
    public int globalTimeLeft { get; set; }

    public string? avatarId { get; set; }

    public int glickoRating { get; set; }

    public string? isBot { get; set; }

    public int numTrophys { get; set; }

    /// <summary>
    /// How the last game outside of tournaments was lost, by either side: "T" out of time, "Q" resigned, "D" double declined,
    /// "L" connection lost, or empty when it was played out.
    /// </summary>
    public string? lossType { get; set; }

    public int cupId { get; set; }

    public int bestRing { get; set; }

    public int winStreak { get; set; }

    public long highestWin { get; set; }

    public long internalUserId { get; set; }

    public int winsCount { get; set; }

    public int turnsCount { get; set; }

    public override string? GetFbId() => fbId;

    public override string? GetAvatarId() => avatarId;
}
