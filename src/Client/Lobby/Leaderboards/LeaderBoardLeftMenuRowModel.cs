namespace Kestrune.Client.Lobby;

/// <summary>A leaderboard, and the player's rank in it.</summary>
public class LeaderBoardLeftMenuRowModel(int id, string? name, int rank, int minLevel, bool locked, int rankDelta)
{
    private bool _locked = locked;
    private int _rankDelta = rankDelta;

    public LeaderBoardLeftMenuRowModel()
        : this(0, null, 0, 0, false, 0) { }

    public Action? onLeaderboardLockChange { get; set; }

    public Action? onLeaderboardRankDeltaChange { get; set; }

    public int id { get; set; } = id;

    public string? name { get; set; } = name;

    public int rank { get; set; } = rank;

    public int minLevel { get; set; } = minLevel;

    public bool locked
    {
        get => _locked;
        set
        {
            _locked = value;
            onLeaderboardLockChange.SafeInvoke();
        }
    }

    /// <summary>
    /// The number of places by which the player's rank has risen since the login before the present one; below 0 when it has
    /// fallen.
    /// </summary>
    public int rankDelta
    {
        get => _rankDelta;
        set
        {
            _rankDelta = value;
            onLeaderboardRankDeltaChange.SafeInvoke();
        }
    }

    /// <summary>The leaderboard's name in the player's language. The server sends it in English.</summary>
    public string GetLocalName() =>
        TextModel.countryNameMap.GetValueOrDefault(name ?? "")?.GetValueOrDefault(Bg.M.text.lang?.iso ?? "")
        ?? name
        ?? "";
}
