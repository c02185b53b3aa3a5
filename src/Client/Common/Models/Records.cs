namespace Kestrune.Client.Common.Models;

/// <summary>The experience that a level needs, and its rewards.</summary>
public sealed class LevelData
{
    public int Level { get; set; }

    public long XpThreshold { get; set; }

    public BonusAwarded? LevelBonus { get; set; }

    public List<Bonus> NewBonuses { get; set; } = [];
}

/// <summary>A goal that the player reaches at once or step by step.</summary>
public sealed class Achievement
{
    /// <summary>Whether a goal is reached at once, or by counting.</summary>
    public enum AchievementType
    {
        OneTime = 0,
        Accumulative = 1,
        InternalAccum = 2,
    }

    public string? Group_id { get; set; }

    public string? Id { get; set; }

    public string? Name { get; set; }

    public string? Description { get; set; }

    public long Coins { get; set; }

    public AchievementType AC_Type { get; set; }

    public int Total { get; set; }

    public int Counter { get; set; }

    public string? Fb_id { get; set; }

    public string? Google_id { get; set; }

    public string? Apple_id { get; set; }

    public bool IsCompleted => Counter >= Total;

    public void IncCounter(int delta) => Counter += delta;
}

/// <summary>A voucher, with its value and the end of its validity.</summary>
public sealed record Voucher(string Id, int Value, DateTime ExpireTime)
{
    public override string ToString() => $"[Voucher: id={Id}, value={Value}, expiration={ExpireTime}]";
}

/// <summary>The text and pictures that friends see when a player shares something.</summary>
public sealed class FBShare
{
    public string? Id { get; set; }

    public string? Title { get; set; }

    public string? Description { get; set; }

    public string? Og_action { get; set; }

    public List<string> Images { get; set; } = [];
}
