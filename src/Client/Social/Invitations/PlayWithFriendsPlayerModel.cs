namespace Kestrune.Client.Social;

/// <summary>A friend to play against, and the results of the games so far.</summary>
public class PlayWithFriendsPlayerModel(
    long userId,
    string? fbId,
    string? nickname,
    string? country,
    string? avatarId,
    string? level,
    int plScore,
    float winLose,
    int frScore,
    bool online
) : UserModelBase
{
    public long userId { get; } = userId;

    public string? fbId { get; } = fbId;

    public string? nickname { get; } = nickname;

    public string? country { get; } = country;

    public string? avatarId { get; } = avatarId;

    public string? level { get; } = level;

    /// <summary>The games that the player has won against this friend.</summary>
    public int plScore { get; } = plScore;

    /// <summary>The games that this friend has won against the player.</summary>
    public int frScore { get; } = frScore;

    public int score { get; } = plScore - frScore;

    public float winLose { get; } = winLose;

    public bool online { get; } = online;

    public int games { get; set; } = plScore + frScore;

    public override string? GetFbId() => fbId;

    public override string? GetAvatarId() => avatarId;
}
