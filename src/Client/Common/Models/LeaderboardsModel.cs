using System.Text.Json;

namespace Kestrune.Client.Common.Models;

/// <summary>The leaderboards of <see cref="LeaderboardsModel"/>.</summary>
public enum LeaderboardType
{
    GlobalCurrent = 0,
    GlobalPrevious = 1,
    Friends = 2,
    HallOfFame = 10,
}

/// <summary>A player on a leaderboard.</summary>
public sealed class LeaderboardItemModel
{
    /// <summary>How the player's rank has changed.</summary>
    public enum RankChange
    {
        DOWN = 1,
        NO_CHANGE = 2,
        UP = 3,
    }

    /// <summary>Returns the id of the client's own player. It must be set before any <see cref="UserId"/>.</summary>
    [field: ThreadStatic]
    public static Func<long>? OwnUserId { get; set; }

    public int Rank { get; set; }

    /// <summary>The player's id, which decides about <see cref="IsMe"/>.</summary>
    public long UserId
    {
        get;
        set
        {
            var own =
                OwnUserId
                ?? throw new InvalidOperationException(
                    "could not get UserID from ModelManager and compare to LeaderboardItemModel mUserId"
                );
            (field, IsMe) = (value, value == own());
        }
    }

    public string FacebookId { get; set; } = "";

    public long Score { get; set; }

    public RankChange RankState { get; set; } = RankChange.NO_CHANGE;

    public MAvatarModel? MAvatarModel { get; set; }

    public bool IsMe { get; private set; }

    public bool ShouldDisplaySilhouette { get; set; }
}

/// <summary>Describes a leaderboard: the levels of its players, its ranks and prizes, and the seconds to its end.</summary>
public sealed record LeaderboardMeta(
    int Id,
    int MinLvl,
    int MaxLvl,
    IReadOnlyList<string> UserRanks,
    IReadOnlyList<long> UserPrizes,
    int TimeToEnd,
    string? GroupId
)
{
    /// <summary>Reads the ranks and the prizes from the JSON in which services send them.</summary>
    /// <exception cref="JsonException">A text isn't a list, or a prize isn't a number.</exception>
    public LeaderboardMeta(
        int id,
        int minLvl,
        int maxLvl,
        string userRanks,
        string userPrizes,
        int timeToEnd,
        string? groupId
    )
        : this(
            id,
            minLvl,
            maxLvl,
            JsonSerializer.Deserialize<List<string>>(userRanks) ?? [],
            JsonSerializer.Deserialize<List<long>>(userPrizes) ?? [],
            timeToEnd,
            groupId
        ) { }
}

/// <summary>A leaderboard. Its players and its description are null until they are loaded.</summary>
public sealed class LeaderboardModel
{
    public List<LeaderboardItemModel>? Items { get; set; }

    public LeaderboardMeta? LeaderboardMetaData { get; set; }

    public void ClearCache(bool all)
    {
        Items = null;
        if (all)
            LeaderboardMetaData = null;
    }
}

/// <summary>All leaderboards, in the form that several games share.</summary>
public sealed class LeaderboardsModel
{
    public const int LEADERBOARD_MIN_LEVEL = 15;

    private const string LowestGroup = "A1";
    private const int ToldItems = 80;

    private static readonly Dictionary<char, string> Groups = new()
    {
        ['A'] = "BRONZE",
        ['B'] = "SILVER",
        ['C'] = "GOLD",
        ['D'] = "PLATINUM",
    };

    private readonly Dictionary<LeaderboardType, LeaderboardModel> _boards = Enum.GetValues<LeaderboardType>()
        .ToDictionary(type => type, _ => new LeaderboardModel());

    /// <summary>
    /// Raised when a leaderboard with players was set. The text has the id and rank of each of the first players, and of
    /// this client's player: <c>7-1,12-2</c>.
    /// </summary>
    public event Action<LeaderboardType, string>? OnJoinedRanksData;

    public Dictionary<long, CommonUser> UserProfileCache { get; } = [];

    public int CurrentLeaderboardId { get; set; } = -1;

    /// <summary>The title of a leaderboard's group, such as SILVER for "B2". Null stands for the lowest group.</summary>
    public static string GetTitleFromGroup(string? group) =>
        (group ?? LowestGroup) is [var letter, >= '1' and <= '3'] && Groups.TryGetValue(letter, out var title)
            ? title
            : throw new KeyNotFoundException($"There is no group {group}");

    public static string GetColorFromGroup(string? group) =>
        Groups.GetValueOrDefault((group ?? LowestGroup).FirstOrDefault()) ?? "";

    public LeaderboardModel? GetLeaderboard(LeaderboardType type) => _boards.GetValueOrDefault(type);

    public LeaderboardType FindLeaderboardTypeById(int id) =>
        Has(LeaderboardType.GlobalPrevious, id) && !Has(LeaderboardType.GlobalCurrent, id)
            ? LeaderboardType.GlobalPrevious
            : LeaderboardType.GlobalCurrent;

    public void SetLeaderboard(LeaderboardType type, LeaderboardModel model)
    {
        _boards[type] = model;
        var told = (model.Items ?? []).Where((item, place) => place < ToldItems || item.IsMe);
        var ranks = string.Join(',', told.Select(item => $"{item.UserId}-{item.Rank}"));
        if (ranks != "")
            OnJoinedRanksData?.Invoke(type, ranks);
    }

    public void ClearCache(bool includeMetaData)
    {
        UserProfileCache.Clear();
        foreach (var board in _boards.Values)
            board.ClearCache(includeMetaData);
    }

    private bool Has(LeaderboardType type, int id) => _boards[type].LeaderboardMetaData?.Id == id;
}
