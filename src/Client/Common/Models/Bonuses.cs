namespace Kestrune.Client.Common.Models;

/// <summary>The kinds of bonuses, with the numbers that services use.</summary>
public enum BonusTypes
{
    Hourly = 1,
    LevelUp = 3,
    FacebookConnect = 4,
    GeneralBonus = 5,
    Collectible = 6,
    Achievement = 7,
    Gift = 8,
    Leaderboard = 9,
    Invite = 10,
    RateUs = 11,
    Daily = 12,
    RewardedVideoBonus = 16,
    RewardedSlotVideoBonus = 19,
    RewardedHourlyVideoBonus = 20,
}

/// <summary>Coins that a player can claim. Two bonuses are equal when they have the same class, type and subtype.</summary>
public abstract class Bonus(BonusTypes type, int subType = 0)
{
    public event Action<bool>? OnIsEntitledChange;

    public BonusTypes Type { get; } = type;

    public int SubType { get; } = subType;

    public List<long> coins { get; set; } = [];

    public long CoinsSingle => coins.FirstOrDefault();

    public bool IsEntitled
    {
        get;
        set
        {
            field = value;
            OnIsEntitledChange?.Invoke(value);
        }
    }

    public override bool Equals(object? other) =>
        other is Bonus bonus && bonus.GetType() == GetType() && (bonus.Type, bonus.SubType) == (Type, SubType);

    public override int GetHashCode() => HashCode.Combine(GetType(), Type, SubType);
}

/// <summary>A bonus that the player can claim again after some time.</summary>
public abstract class RepeatedBonus(BonusTypes type) : Bonus(type)
{
    /// <summary>The seconds until the next bonus, counted from the moment at which this value is set.</summary>
    public int Interval
    {
        get;
        set
        {
            field = value;
            NextBonusTime = DateUtils.UnixTimestamp() + value;
        }
    }

    /// <summary>The time of the next bonus, in Unix seconds.</summary>
    public long NextBonusTime { get; set; }
}

/// <summary>Coins that the player can claim every hour.</summary>
public sealed class HourlyBonus() : RepeatedBonus(BonusTypes.Hourly);

/// <summary>Coins for each day on which the player comes, more for several days in a row.</summary>
public sealed class DailyBonus() : RepeatedBonus(BonusTypes.Daily)
{
    public List<int> Steps { get; set; } = [];

    public int NextStep { get; set; }

    public List<int> ConsecutiveDaysFactor { get; set; } = [];

    public List<int> FriendsFactor { get; set; } = [];

    public List<int> Pay_table { get; set; } = [];
}

/// <summary>A bonus for something that the player has done, such as rating the game.</summary>
public class GeneralBonus(BonusTypes type = BonusTypes.GeneralBonus) : Bonus(type)
{
    public string? Token { get; set; }
}

/// <summary>Coins for signing in with an outside account.</summary>
public sealed class FacebookBonus() : GeneralBonus(BonusTypes.FacebookConnect);

/// <summary>Coins for rating the game.</summary>
public sealed class RateUsBonus() : GeneralBonus(BonusTypes.RateUs);

/// <summary>Coins for watching a video.</summary>
/// <param name="type">One of the three types for videos.</param>
public sealed class RewardedVideoBonus(BonusTypes type) : GeneralBonus(type);

/// <summary>Coins that players send each other as a gift.</summary>
public sealed class GiftBonus() : Bonus(BonusTypes.Gift);

/// <summary>Coins for inviting friends.</summary>
public sealed class InviteBonus() : Bonus(BonusTypes.Invite)
{
    public List<CommonUser> Inviters { get; set; } = [];
}

/// <summary>Coins for the best places on a leaderboard.</summary>
public sealed class LeaderboardBonus(LeaderboardBonus.LeaderboardSubType subType)
    : Bonus(BonusTypes.Leaderboard, (int)subType)
{
    /// <summary>The players who are compared on the leaderboard.</summary>
    public enum LeaderboardSubType
    {
        Global = 1,
        Country = 2,
        Friends = 3,
    }

    public List<string> Places { get; set; } = [];

    public int LowestRewardPlace { get; set; }
}

/// <summary>Coins for a collection, such as an album.</summary>
/// <param name="worldId">The id of the collection to which the bonus belongs.</param>
public sealed class CollectibleBonus(BonusTypes type, int worldId) : Bonus(type, worldId)
{
    public string WorldId => $"{SubType}";
}

/// <summary>A bonus that was paid.</summary>
public sealed class BonusAwarded
{
    public int Type { get; set; }

    public int SubType { get; set; }

    public int Interval { get; set; }

    public int NextStep { get; set; }

    public int GoodsIndex { get; set; }

    public int FriendsFactor { get; set; }

    public QuillmarGoodsList GoodsList { get; set; } = new();
}
