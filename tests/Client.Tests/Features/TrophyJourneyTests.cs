/*
 * Opens the trophy room as a player does, through the profile, or by a message, and checks its
 * tiles and what a choice changes. `Enter` leads into the room, `Open` changes the tab, and
 * `Tiles` collects the views of one kind. A choice counts when the player's model has it, so the
 * tests wait for the model after a press.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: how the player looks at trophies, and chooses dice and boards.</summary>
public sealed class TrophyJourneyTests : FeatureJourney
{
    private static TrophiesPopup? Popup => Bg.C.popups.GetActivePopup<TrophiesPopup>();

    [Fact]
    public void Dice_are_chosen_in_the_trophy_room_and_thrown_in_the_next_game()
    {
        Await(() => Bg.M.trophies.dice.Count == 3);
        Enter();
        // The third tile stands for the dice with skin 2, as the wait after the press shows.
        var blue = Tiles<DiceTrophyView>()[2];
        Press(blue.Node, "useBtn");
        Await(() => Bg.M.player.diceSkinId == 2);
        Assert.True(blue.Node.Descendant("inUseContainer")!.Active);
        Popup!.OnCloseClick();
        Live(1);
        PlayUntil(() => Bg.V.game?.dice.GetColoredDice(2) is { isDisplayed: true });
    }

    [Fact]
    public void Every_tab_shows_what_there_is_and_is_remembered()
    {
        // The two boards given here and the one the player already has make the three that are
        // awaited.
        Give(new Good(Good.Board, 1, 7), new Good(Good.Board, 1, 8));
        Await(() => Bg.M.trophies.boards.Count == 3);
        Enter();
        Assert.Equal(3, Tiles<DiceTrophyView>().Count);
        Open("Rings");
        Assert.Equal(9, Tiles<RingView>().Count);
        Open("Cups");
        Assert.Single(Tiles<CupView>());
        Open("Albums");
        Assert.Single(Tiles<AlbumsTrophyView>());
        Open("Boards");
        Press(Tiles<BoardTrophyView>()[1].Node, "useBtn");
        Await(() => Bg.M.player.selectedBoardId == 7);
        Popup!.OnCloseClick();
        // The room must have gone before it is entered again, so that a new popup has to know the
        // last tab.
        Await(() => Popup == null);
        Enter();
        Assert.Equal(TrophiesPopup.Tab.Boards, Popup!.tab);
    }

    [Fact]
    public void A_message_leads_to_the_rings()
    {
        Await(IsLobbyClear);
        Bg.C.ims.imsHandler.ExecuteDecision(new(BgIMSConsts.DECISION_SHOW_TROPHY_RING, 0, [], []));
        Await(() => Popup is { isDisplayed: true });
        Live(1);
        Assert.Equal(9, Tiles<RingView>().Count);
    }

    /// <summary>
    /// Needs the trophy room as the active popup, and fails on null otherwise.
    /// </summary>
    private static List<T> Tiles<T>()
        where T : Component => Popup!.Node.FindAll<T>();

    private void Open(string tab)
    {
        // The buttons are named after their tabs, so "Rings" presses "RingsButton".
        Press(Popup!.Node, $"{tab}Button");
        Live(0.5);
    }

    private void Enter()
    {
        Bg.C.popups.ShowPopup(UserProfilePopup.Create(), removeCurrent: true, fifo: true);
        Await(() => Bg.C.popups.GetActivePopup<UserProfilePopup>() is { isDisplayed: true });
        Live(1);
        Press(Bg.C.popups.GetActivePopup<UserProfilePopup>()!.Node, "trophiesBtn");
        Await(() => Popup is { isDisplayed: true });
        Live(1);
    }
}
