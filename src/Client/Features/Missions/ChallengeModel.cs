namespace Kestrune.Client.Features.Missions;

/// <summary>A challenge: something that the player has to do, such as winning a number of games.</summary>
public class ChallengeModel
{
    /// <summary>The challenge can't be played: other challenges of the mission come first, or the mission has ended.</summary>
    public const string STATE_WAITING = "G";
    public const string STATE_UNDER_WAY = "I";

    /// <summary>The challenge is met, and its prize waits.</summary>
    public const string STATE_COMPLETED = "C";

    /// <summary>The challenge's prize was collected.</summary>
    public const string STATE_AWARDED = "A";

    private int _currentCount;

    /// <summary>What the player has to do for a challenge.</summary>
    public enum ChallengeType
    {
        PLAY_X_GAMES = 1,
        WIN_X_GAMES = 2,
        WIN_X_GAMES_IN_A_ROW = 3,
        WIN_CASH_AMOUNT = 4,
        WIN_X_GAMMONS = 5,
        WIN_X_BACKGAMMONS = 6,
    }

    public int id { get; set; }

    public ChallengeType challengeTypeId { get; set; }

    public int totalCount { get; set; }

    /// <summary>How far the player has come with the challenge, from 0 to <see cref="totalCount"/>.</summary>
    public int currentCount
    {
        get => _currentCount;
        set => _currentCount = Math.Max(0, Math.Min(value, totalCount));
    }

    /// <summary>The ids of the tables whose games count for the challenge.</summary>
    public List<int> tableList { get; set; } = [];

    public List<float>? prize { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    public bool isActive { get; set; }

    /// <summary>The challenge's state: one of the constants that begin with <c>STATE_</c>.</summary>
    public string? state { get; set; }

    public long bet { get; set; }

    public string? betOperator { get; set; }

    public int startGameCount { get; set; }

    public bool showNewChallengeTableMessage { get; set; } = true;
}
