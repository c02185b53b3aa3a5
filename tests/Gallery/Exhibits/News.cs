namespace Kestrune.Gallery;

/// <summary>The popups that say what a new level has opened, or that no video with a reward is available.</summary>
public static class News
{
    [Exhibit]
    public static void NewContent(Node screen) => Announce("C", room: 1, table: 1);

    [Exhibit]
    public static void NewContentTournament(Node screen)
    {
        SampleLobby.Fill();
        var table = Bg.M.lobby.rooms[1].tables[1];
        (table.touramentName, table.numOfPlayers, table.winnerPrize) = ("Athens Masters", 8, 12_000);
        table.trophyId = -1;
        Announce("T", room: 1, table: 1);
    }

    [Exhibit]
    public static void NewContentLeaderboard(Node screen)
    {
        Bg.M.leaderboard.newLeaderBoards = [new(1, "Global", 7, 1, false, 0), new(4, "Europe", 7, 1, true, 0)];
        Announce("L", room: 3, table: 0);
    }

    [Exhibit]
    public static void NewContentChallenges(Node screen) => Announce("CH", room: 1, table: 1);

    [Exhibit]
    public static void NewContent_Dice(Node screen)
    {
        SampleLobby.Fill();
        Quests.Open(points: 40);
        Announce("DQ", room: 1, table: 1);
    }

    [Exhibit]
    public static void UnavailableReward(Node screen) =>
        Bg.C.popups.DisplayPopup(UnavailableRewardPopup.Create(), PopupDisplayMode.ShowAndRemove);

    [Exhibit]
    public static void UnavailableRewardAlone(Node screen)
    {
        Bg.C.playWithFriends.isFeatureOpen = false;
        UnavailableReward(screen);
    }

    /// <summary>Announces content that a new level has opened, also kinds that the lobby itself doesn't announce.</summary>
    private static void Announce(string type, int room, int table)
    {
        if (Bg.M.lobby.rooms.Count == 0)
            SampleLobby.Fill();
        SampleLobby.Show();
        var levelUp = Bg.M.levelUp;
        (levelUp.unlockedContentType, levelUp.unlockedContentId) = (type, room + 1);
        levelUp.unlockedContentTableId = Bg.M.lobby.rooms[room].tables[table].id;
        (levelUp.unlockedContentIndex, levelUp.unlockedContentCurrentTableIndex) = (room, table);
        Bg.C.popups.DisplayPopup(Bg.C.newContent.DisplayNewContentUnlocked, PopupDisplayMode.ShowAndRemove).Done();
    }
}
