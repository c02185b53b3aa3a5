namespace Kestrune.Client.Lobby;

/// <summary>Shows the leaderboards, in a popup of their own.</summary>
public sealed class LeaderboardsPopup : BgPopupBase
{
    [FromView]
    private readonly LeaderboardsView _boards = null!;

    public LeaderboardsPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The picture on the popup's upper rail needs room above it.
        scaleFromCenterOffset = new(0, 24);
    }

    /// <summary>The leaderboards that have a tab, by their ids.</summary>
    public enum Tab
    {
        Global = LeaderBoardId.Global,
        Friends = LeaderBoardId.Friends,
        Local = LeaderBoardId.Local,
        Region = LeaderBoardId.Region,
    }

    /// <param name="selected">The leaderboard to begin with; when none is given, that of the player's friends.</param>
    /// <param name="parent">The node that shows the popup at once; null if the popup is shown later.</param>
    public static IPromise<LeaderboardsPopup> CreateAsync(Tab? selected, Node? parent = null) =>
        BgViewFactory.CreateAsync<LeaderboardsPopup>(
            Bg.assets.templates.leaderBoards,
            popup => popup._boards.first = selected ?? Tab.Friends,
            showPreloader: true,
            parent
        );

    /// <inheritdoc cref="LeaderboardsView.SetTab"/>
    public bool SetTab(Tab tab) => _boards.SetTab(tab);
}
