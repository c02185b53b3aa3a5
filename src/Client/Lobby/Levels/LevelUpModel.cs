namespace Kestrune.Client.Lobby;

/// <summary>What the player's last new level has brought and opened.</summary>
public class LevelUpModel
{
    /// <summary>Called when the player has reached a new level, after the player's model and this one were updated.</summary>
    public Action? onLevelUp { get; set; }

    public long bonusCoins { get; set; }

    public int bonusXp { get; set; }

    public long totalBalance { get; set; }

    public double totalXP { get; set; }

    public int unlockedContentId { get; set; }

    public int unlockedContentTableId { get; set; }

    public string? unlockedContentType { get; set; }

    public int unlockedContentIndex { get; set; }

    public int unlockedContentCurrentTableIndex { get; set; }

    /// <summary>The ids of the tournaments that new levels have opened since the player last saw the list of tournaments.</summary>
    public HashSet<int> unlockedTournamentIds { get; } = [];

    /// <summary>Whether something has opened that the lobby has yet to announce.</summary>
    public bool isNewContentUnlocked { get; set; }

    public bool newgameRequest { get; set; }

    public int previousLevel { get; set; }
}
