namespace Kestrune.Client.Lobby;

/// <summary>Creates the popups that announce the tables and features which a new level has opened.</summary>
public class NewContentController
{
    /// <summary>The seconds for which the announcement of the album waits for the album's data from the server.</summary>
    private const float AlbumDelay = 0.5f;

    /// <summary>What a new level can open.</summary>
    public enum State
    {
        Board = 0,
        Tournament = 1,
        Leaderboard = 2,
        Contest = 3,
        Challenge = 4,
        Race = 5,
        Dice = 6,
        Album = 7,
    }

    private static LevelUpModel levelUp => Bg.M.levelUp;

    /// <summary>
    /// The table that a new level has opened last, and its room. Either is null if the lobby doesn't have it any more.
    /// </summary>
    public (RoomModel? Room, TableModel? Table) GetUnlockedTable()
    {
        // By their ids, since their places in the lobby may have changed after a lost connection.
        var room = Bg.M.lobby.GetRoomById(levelUp.unlockedContentId);
        return (room, Bg.M.lobby.GetTableById(room, levelUp.unlockedContentTableId));
    }

    /// <summary>
    /// Lets a tournament that a new level has opened glow when the player next sees the list of tournaments, since it isn't
    /// announced.
    /// </summary>
    public void UnlockTournamentRooms(TableModel table) => levelUp.MarkTable(table.id, isUnseen: true);

    /// <summary>Lets a table or tournament glow that a new level has opened, since the player sees it now.</summary>
    public void ShowUnlocked(TableModel table)
    {
        levelUp.MarkTable(table.id, isUnseen: false);
        Bg.C.tables.onTableUnlocked.SafeInvoke(table);
    }

    /// <summary>
    /// Creates the popup that announces new content, if an announcement is due. Otherwise the promise is rejected. The announcement
    /// stays due until the player has seen it, since a game may begin or the connection be lost before that.
    /// </summary>
    public IPromise<BgPopupBase> UpdateNewContent(out bool isNew)
    {
        // The announcement would otherwise cover the search for an opponent.
        isNew = levelUp is { isNewContentUnlocked: true, newgameRequest: false } && !Bg.M.lobby.gameInProcces;
        return isNew ? DisplayNewContentUnlocked().Then(popup => popup.Tells(levelUp.EndNews)) : Nothing("");
    }

    /// <summary>
    /// Creates the popup that announces what a new level has opened last. The promise is rejected when there is nothing
    /// to announce.
    /// </summary>
    public IPromise<BgPopupBase> DisplayNewContentUnlocked()
    {
        var type = levelUp.unlockedContentType;
        if (type is NewContentKind.Challenges or NewContentKind.Races && GetUnlockedTable().Table is { } table)
        {
            if (table.IsComingSoon())
                return Drop("skipping NewContent : tableModel.lockMode == 1");
            if (table.lockMode == ServerLockMode.LIQUIDITY && table.numWaitingLock != -1)
            {
                table.unLocked = true;
                return Promise.Resolved<BgPopupBase>(LiquidityPopup.Create(table.lockThreshold));
            }
        }
        return type switch
        {
            NewContentKind.Album => AnnounceAlbum(),
            NewContentKind.DiceQuest => NewContent.CreateAsync(type),
            // After the program's start, the list of leaderboards may come later.
            NewContentKind.Leaderboard
                when !Bg.M.leaderboard.newLeaderBoards.Exists(board => board.id == levelUp.unlockedContentId) =>
                Nothing("skipping NewContent : the leaderboard isn't known"),
            NewContentKind.Cash or NewContentKind.Tournament when GetUnlockedTable().Table == null => Drop(
                "skipping NewContent : the table is gone"
            ),
            _ => NewContentPopup.CreateAsync(),
        };
    }

    private static IPromise<BgPopupBase> AnnounceAlbum()
    {
        Bg.C.album.SendGetCurrentAlbumDataCommand();
        Bg.C.album.SendGetTableConfigCommand();
        return Timer
            .Delay(AlbumDelay)
            .Then(() =>
                Bg.C.album.viewedAlbum == null
                    ? Nothing("skipping AL collectibles NewContent : album model is null ")
                    : NewContent.CreateAsync(NewContentKind.Album)
            );
    }

    /// <summary>Ends an announcement that has nothing to announce any more.</summary>
    private static IPromise<BgPopupBase> Drop(string reason)
    {
        levelUp.EndNews();
        return Nothing(reason);
    }

    private static IPromise<BgPopupBase> Nothing(string reason) =>
        Promise.Rejected<BgPopupBase>(new RejectedException(reason));
}
