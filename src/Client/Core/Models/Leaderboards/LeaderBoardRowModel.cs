namespace Kestrune.Client.Core;

/// <summary>A player with a rank.</summary>
public class LeaderBoardRowModel : UserModelBase
{
    private string? _facebookId;

    public int rank { get; set; }

    public string? facebookId
    {
        get => _facebookId;
        set => _facebookId = value == "0" ? null : value;
    }

    public string? nickname { get; set; }

    public string? country { get; set; }

    public double score { get; set; }

    public bool isMe { get; set; }

    public string? avatarId { get; set; }

    public long prizeAmount { get; set; }

    public int cupId { get; set; }

    public override string? GetFbId() => facebookId;

    public override string? GetAvatarId() => avatarId;
}
