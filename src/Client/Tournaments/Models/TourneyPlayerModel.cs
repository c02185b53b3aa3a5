namespace Kestrune.Client.Tournaments;

/// <summary>A player who waits for a tournament's round, or stands in the list of its winners.</summary>
public class TourneyPlayerModel : UserModelBase
{
    public int rank { get; set; }

    public int level { get; set; }

    public int trophies { get; set; }

    public int stepsForRing { get; set; }

    public int TotalStepsForRing { get; set; }

    public string? fbId { get; set; }

    public string? avatarId { get; set; }

    public string? nickname { get; set; }

    public string? country { get; set; }

    public bool isUser { get; set; }

    /// <summary>The player's id on the server; 0 in the list of winners, which has none.</summary>
    public long userId { get; set; }

    public override string? GetFbId() => fbId;

    public override string? GetAvatarId() => avatarId;
}
