namespace Kestrune.Gallery;

/// <summary>The lists of the best players.</summary>
public static class Leaderboards
{
    private static readonly (string Name, string Country, string Avatar)[] Players =
    [
        ("Ingrid", "NO", "a11.png"),
        ("Emre", "TR", "a4.png"),
        ("Yuki", "JP", "a12.png"),
        ("Kofi", "GH", "a10.png"),
        ("ليلى", "MA", "a7.png"),
        ("Old Tom", "IE", "a3.png"),
        ("Captain Marisol of the Seven Seas", "ES", "a5.png"),
        ("Anton", "AT", "a8.png"),
        ("Lucía", "", "a9.png"),
    ];

    /// <summary>The player is far down, and the player's own row stays at the lower edge of the list.</summary>
    [Exhibit(After = 1.5)]
    public static void LeaderboardGlobal(Node screen) => Open(LeaderboardsPopup.Tab.Global, rank: 31);

    [Exhibit(After = 1.5)]
    public static void LeaderboardRegion(Node screen) => Open(LeaderboardsPopup.Tab.Region, rank: 2);

    [Exhibit(After = 1.5)]
    public static void LeaderboardFriends(Node screen) => Open(LeaderboardsPopup.Tab.Friends, rank: 2, level: 2);

    /// <summary>The player sees a leaderboard of strangers for the first time.</summary>
    [Exhibit(After = 1.5)]
    public static void LeaderboardExplained(Node screen)
    {
        // Otherwise the player is asked first to invite friends.
        TooltipId.LEADERBOARD_INVITE_TOOLTIP.SetWasShown(true);
        Open(LeaderboardsPopup.Tab.Region, rank: 31, level: 3);
    }

    /// <summary>The player has no friends yet, and the server knows a provider to sign in with.</summary>
    [Exhibit(After = 1.5)]
    public static void LeaderboardWithoutFriends(Node screen)
    {
        Bg.C.facebook.isAvailable = true;
        Open(LeaderboardsPopup.Tab.Friends, rank: 2);
        Bg.M.leaderboard.allLeaderboardsDataArr[(int)LeaderboardsPopup.Tab.Friends] = [];
    }

    private static void Open(LeaderboardsPopup.Tab tab, int rank, int level = 9)
    {
        SampleLobby.Fill(level);
        SampleLobby.Show();
        var model = Bg.M.leaderboard;
        model.newLeaderBoards =
        [
            new(2, "Friends", 1, 1, false, 0),
            new(1, "Global", rank, 1, false, -1250),
            new(3, "Local", rank, 2, false, 12),
            new(4, "Europe", rank, 3, level < 3, 3),
        ];
        model.allLeaderboardsDataArr[(int)tab] = [.. Enumerable.Range(1, 40).Select(place => Make(place, rank))];
        model.leaderboardsSendDates[(int)tab] = Now.Seconds;
        Bg.C.leaderboard.OpenLeaderboardsPopup(tab);
    }

    private static LeaderBoardRowModel Make(int place, int own)
    {
        var (name, country, avatar) = place == own ? ("Ines", "PT", "a3.png") : Players[place % Players.Length];
        return new()
        {
            rank = place,
            nickname = name,
            country = country,
            avatarId = avatar,
            score = 1_250_000 / place / place,
            isMe = place == own,
            // In the game, a server sends the profile pictures.
            profilePicture = Bg.assets.content.Sprite($"avatars/{avatar}"),
        };
    }
}
