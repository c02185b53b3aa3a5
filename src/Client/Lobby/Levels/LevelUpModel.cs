namespace Kestrune.Client.Lobby;

/// <summary>What a new level brought.</summary>
public class LevelUpModel
{
    /// <summary>Raised when the player and this model hold the new level.</summary>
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

    /// <summary>Whether the lobby is to show the table that has opened.</summary>
    public bool isNewContentUnlocked { get; set; }

    public bool newgameRequest { get; set; }

    public int previousLevel { get; set; }
}
