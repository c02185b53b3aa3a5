namespace Kestrune.Client.Tournaments;

/// <summary>A place in the pyramid of a tournament: the player who has reached it, or the game that is played for it.</summary>
public class TourneyPyramidPosModel : UserModelBase
{
    private int _pips = 167;

    /// <summary>The letters for what a place holds: a player (P) or a game (G).</summary>
    public static class PosType
    {
        public const string P = "P";
        public const string G = "G";
    }

    public Action? onUpdatePips { get; set; }

    public string? type { get; set; }

    public long id { get; set; }

    public string fbId { get; set; } = "0";

    public string avatarId { get; set; } = "";

    public long gameId { get; set; }

    public int pips
    {
        get => _pips;
        set
        {
            _pips = value;
            onUpdatePips.SafeInvoke();
        }
    }

    public override string? GetFbId() => fbId;

    public override string? GetAvatarId() => avatarId;

    public override string ToString() =>
        $"TourneyPyramidPosModel  fbId:{fbId} avatarId:{avatarId} id:{id} type:{type} gameId:{gameId} pips:{pips}";
}
