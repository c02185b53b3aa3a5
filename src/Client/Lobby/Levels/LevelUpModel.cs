namespace Kestrune.Client.Lobby;

/// <summary>What the player's last new level has brought and opened.</summary>
public class LevelUpModel
{
    private const string Kept = "newContent";
    private const string KeptTables = "newTables";

    private HashSet<int> _unlockedTableIds = [];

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

    /// <summary>The ids of the tables and tournaments that new levels have opened, and that the player hasn't seen since.</summary>
    public IReadOnlyCollection<int> unlockedTableIds => _unlockedTableIds;

    /// <summary>Whether something has opened that the lobby has yet to announce.</summary>
    public bool isNewContentUnlocked { get; set; }

    public bool newgameRequest { get; set; }

    public int previousLevel { get; set; }

    /// <summary>
    /// Stores on this device what the lobby has yet to announce, since the server tells of a new level only once. Called after each
    /// change of it.
    /// </summary>
    public void KeepNews() =>
        Bg.M.localData.SaveForPlayer(
            Kept,
            isNewContentUnlocked ? new Opened(unlockedContentType, unlockedContentId, unlockedContentTableId) : null
        );

    /// <summary>Reads what the player who is logged in now has yet to see of what new levels have opened.</summary>
    public void RecallNews()
    {
        _unlockedTableIds = Bg.M.localData.LoadForPlayer<HashSet<int>>(KeptTables) ?? [];
        var opened = Bg.M.localData.LoadForPlayer<Opened>(Kept);
        isNewContentUnlocked = opened != null;
        if (opened != null)
            (unlockedContentType, unlockedContentId, unlockedContentTableId) = opened;
    }

    /// <summary>Notes that the player has seen what has opened, or that there is nothing to announce after all.</summary>
    public void EndNews()
    {
        isNewContentUnlocked = newgameRequest = false;
        KeepNews();
    }

    /// <summary>Notes whether the player has yet to see a table or tournament that a new level has opened.</summary>
    public void MarkTable(int id, bool isUnseen)
    {
        if (isUnseen ? _unlockedTableIds.Add(id) : _unlockedTableIds.Remove(id))
            Bg.M.localData.SaveForPlayer(KeptTables, _unlockedTableIds.Count > 0 ? _unlockedTableIds : null);
    }

    private sealed record Opened(string? Type, int Id, int Table);
}
