/*
 * Opens the trophy popup on one of its tabs. The tabs with contents of their own first receive a
 * server message or prepared albums, and then all go through Show, which fills the lobby, delivers
 * the dice and boards and displays the popup.
 */
namespace Kestrune.Gallery;

/// <summary>The trophy room, page by page.</summary>
public static class Trophies
{
    private const string Rings =
        "T7{{{2001,1,Lisbon,LISBON~CUP,1,2,3,2,1,0},{2008,2,Athens,ATHENS~DUEL,2,3,3,1,0,0},"
        + "{2003,3,Istanbul,ISTANBUL~TROPHY,10,2,3,0,0,0},{2004,4,Paris,PARIS~OPEN,17,3,3,0,0,0}}}";

    [Exhibit]
    public static void TrophiesDice(Node screen) => Show(TrophiesPopup.Tab.Dice);

    [Exhibit]
    public static void TrophiesBoards(Node screen) => Show(TrophiesPopup.Tab.Boards);

    [Exhibit]
    public static void TrophiesRings(Node screen)
    {
        // Comes before Show, so that the rings are known when the popup is created.
        Answers.Receive(Rings);
        Show(TrophiesPopup.Tab.Rings);
    }

    [Exhibit]
    public static void TrophiesCups(Node screen)
    {
        Answers.Receive("LV{{{1,t_g,LISBON~CUP,1,3},{2,t_s,ATHENS~DUEL,2,1}}}");
        Show(TrophiesPopup.Tab.Cups);
    }

    [Exhibit]
    public static void TrophiesNoCups(Node screen) => Show(TrophiesPopup.Tab.Cups);

    [Exhibit]
    public static void TrophiesAlbums(Node screen)
    {
        Albums.Prepare(Albums.AddLastSeason);
        Show(TrophiesPopup.Tab.Albums);
    }

    [Exhibit]
    public static void TrophiesNoAlbums(Node screen) => Show(TrophiesPopup.Tab.Albums);

    /// <summary>
    /// The dice and board messages are sent for each tab, and before the popup, which is created
    /// asynchronously from what has arrived.
    /// </summary>
    private static void Show(TrophiesPopup.Tab tab)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Answers.Receive("D2{{{1},{2},{3},{4},{5}},3}");
        Answers.Receive("O2{{{7,Board 7,7},{8,Board 8,8}},7}");
        Bg.C.popups.DisplayPopup(() => TrophiesPopup.CreateAsync(tab, false), PopupDisplayMode.ShowAndRemove).Done();
    }
}
