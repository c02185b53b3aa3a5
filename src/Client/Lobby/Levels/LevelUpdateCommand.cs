namespace Kestrune.Client.Lobby;

/// <summary>Received when the player has reached a new level: what it brings, and what it opens.</summary>
public class LevelUpdateCommand : CommandBase
{
    public const int USER_LEVEL_RESPONSE_IDX = 0;
    public const int LEVEL_BONUS_COINS_IDX = 1;
    public const int LEVEL_BONUS_XP_IDX = 2;
    public const int TOTAL_BALANCE_IDX = 3;
    public const int TOTAL_XP_IDX = 4;
    public const int LEVEL_IDX = 0;
    public const int MIN_XP_IDX = 1;
    public const int MAX_XP_IDX = 2;

    private const int FirstDays = 7;
    private const int LevelOfFirstDays = 12;

    private static readonly HashSet<int> FunnelLevels =
    [
        .. (int[])[2, 3, 5, 8, 10, 12, 15, 18, 20, 22, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 95],
        .. (int[])[100, 105, 115, 125, 135, 150, 200, 250, 300, 350],
    ];

    /// <summary>The leaderboard that the new level opens; null for none.</summary>
    private LeaderBoardLeftMenuRowModel? _unlockedLeaderBoard;

    public override string Code => "LB";

    private static LevelUpModel levelUp => Bg.M.levelUp;

    private static PlayerModel player => Bg.M.player;

    private static LobbyModel lobby => Bg.M.lobby;

    public override void Execute(MMessage message)
    {
        ReadLevel(message);
        SendAnalytics();
        UnlockLeaderboards();
        UnlockTables();
        if (
            Bg.C.missions.isOffered
            && HasJustOpened(lobby.challengesMinLevel)
            && Bg.V.lobby is not { isDisplayed: true }
        )
            Mark(NewContentKind.Challenges);
        if (HasJustOpened(lobby.diceMinLevel))
        {
            Mark(NewContentKind.DiceQuest);
            Bg.C.quest.SendGetDiceQuestDataCommand();
            Bg.C.quest.UpdateBoostOnTables();
        }
        if (HasJustOpened(lobby.albumMinLevel))
        {
            Mark(NewContentKind.Album);
            // The quest's stages pay packs from this level on, and paid gems before.
            Bg.C.quest.SendGetDiceQuestDataCommand();
        }
        levelUp.KeepNews();
        levelUp.onLevelUp.SafeInvoke();
        OpenContent();
    }

    /// <summary>
    /// Whether the player has just reached the level at which something opens. What is unlocked already doesn't tell: after a game that
    /// has ended without the player, the login has brought the new level before.
    /// </summary>
    private static bool HasJustOpened(int minLevel) => player.level >= minLevel && levelUp.previousLevel < minLevel;

    private static void ReadLevel(MMessage message)
    {
        var level = message.GetComp(USER_LEVEL_RESPONSE_IDX);
        player.minlevelXp = level.GetDouble(MIN_XP_IDX);
        player.maxlevelXp = level.GetDouble(MAX_XP_IDX);
        levelUp.bonusCoins = message.GetLong(LEVEL_BONUS_COINS_IDX);
        levelUp.bonusXp = message.GetInt(LEVEL_BONUS_XP_IDX);
        levelUp.totalBalance = message.GetLong(TOTAL_BALANCE_IDX);
        levelUp.totalXP = message.GetDouble(TOTAL_XP_IDX);
        player.balance += levelUp.bonusCoins;
        var reached = level.GetInt(LEVEL_IDX);
        // After a game that has ended without the player, the login has brought the new level already.
        levelUp.previousLevel =
            player.level < reached ? player.level
            : Bg.M.game is { lastLevel: > 0 and var last } && last < reached ? last
            : reached - 1;
        player.level = reached;
        player.isLeveledUp = true;
    }

    private static void SendAnalytics()
    {
        if (!FunnelLevels.Contains(player.level))
            return;
        Bg.C.tracker.TrackAppsFlyerEvent($"CL_FUNNEL_LEVELUP_{player.level}");
        if (player.level == LevelOfFirstDays && player.daysFromRegistration < FirstDays)
            Bg.C.tracker.TrackAppsFlyerEvent("CL_FUNNEL_LEVELUP_12_GAMES_7_DAYS");
    }

    /// <summary>
    /// Sets the content that the lobby will announce. Of several, also from several levels, it announces one: the last feature, or
    /// else the last table or leaderboard.
    /// </summary>
    /// <returns>Whether the lobby will announce this content.</returns>
    private static bool Mark(string? kind)
    {
        if (levelUp.isNewContentUnlocked && IsFeature(levelUp.unlockedContentType) && !IsFeature(kind))
            return false;
        (levelUp.isNewContentUnlocked, levelUp.unlockedContentType) = (true, kind);
        return true;

        static bool IsFeature(string? kind) =>
            kind is NewContentKind.Challenges or NewContentKind.DiceQuest or NewContentKind.Album;
    }

    private void UnlockLeaderboards()
    {
        var boards = Bg.M.leaderboard.newLeaderBoards;
        _unlockedLeaderBoard = boards.Find(board => HasJustOpened(board.minLevel));
        if (_unlockedLeaderBoard == null || !Mark(NewContentKind.Leaderboard))
            return;
        levelUp.unlockedContentId = _unlockedLeaderBoard.id;
        levelUp.unlockedContentIndex = boards.IndexOf(_unlockedLeaderBoard);
    }

    /// <summary>
    /// Unlocks all tables that the player's new level allows, even those that still wait for more players: once there are enough,
    /// nothing else unlocks them. The first one where the player can play now is announced.
    /// </summary>
    private static void UnlockTables()
    {
        var isAnnounced = false;
        foreach (var room in lobby.rooms)
        foreach (var table in room.tables)
        {
            Bg.Report(
                $"called from level up command, table id: {table.id} bet: {table.bet} lock state is:{table.unLocked}"
            );
            if (table.level > player.level || table.unLocked && !HasJustOpened(table.level))
                continue;
            table.unLocked = true;
            Bg.Report(
                $"called from level up command, table id: {table.id} bet: {table.bet} CHANGED lock state is:{table.unLocked}"
            );
            if (table.lockMode != ServerLockMode.OPEN || room.id == LobbyModel.SPECIAL_ROOM_ID)
                continue;
            if (table.gameType.IsTournament())
                Bg.C.newContent.UnlockTournamentRooms(table);
            else
            {
                levelUp.MarkTable(table.id, isUnseen: true);
                if (!isAnnounced)
                    Announce(room, table);
                isAnnounced = true;
            }
        }
    }

    private static void Announce(RoomModel room, TableModel table)
    {
        if (!Mark(table.gameType?.name))
            return;
        (levelUp.unlockedContentId, levelUp.unlockedContentTableId) = (room.id, table.id);
        levelUp.unlockedContentIndex = lobby.rooms.IndexOf(room);
        levelUp.unlockedContentCurrentTableIndex = room.tables.IndexOf(table);
    }

    private void OpenContent() => _unlockedLeaderBoard?.locked = false;
}
