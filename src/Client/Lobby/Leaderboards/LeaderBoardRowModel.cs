namespace Kestrune.Client.Lobby;

/// <summary>A player with a rank in a leaderboard, a contest or a race.</summary>
public class LeaderBoardRowModel : UserModelBase
{
    private const int Prize = 7;
    private const int Cup = 8;

    private string? _facebookId;

    public LeaderBoardRowModel() { }

    /// <summary>Reads a ranked player from a message; the prize and the cup may be left out.</summary>
    public LeaderBoardRowModel(CompositeParam row)
    {
        rank = row.GetInt(0);
        facebookId = row.GetString(1);
        nickname = row.GetString(2);
        country = row.GetString(3);
        score = row.GetDouble(4);
        isMe = row.GetBool(5);
        avatarId = row.GetString(6);
        prizeAmount = row.Count > Prize ? (long)row.GetDouble(Prize) : 0;
        cupId = row.Count > Cup ? row.GetInt(Cup) : 0;
    }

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
