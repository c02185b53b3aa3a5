namespace Kestrune.Client.Lobby;

public sealed class LeaderboardsPopup : BgPopupBase
{
    [FromView]
    private readonly LeaderboardsView _boards = null!;

    public LeaderboardsPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The popup's picture reaches over its upper rail.
        scaleFromCenterOffset = new(0, 24);
    }

    public enum Tab
    {
        Global = LeaderBoardId.Global,
        Friends = LeaderBoardId.Friends,
        Local = LeaderBoardId.Local,
        Region = LeaderBoardId.Region,
    }

    /// <param name="selected">The board to begin with; that of the friends when none is given.</param>
    /// <param name="parent">The layer of the popups when none is given.</param>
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
