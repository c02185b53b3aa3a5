/*
 * Follows a player with no dice rolls or no coins to the popup that offers more, and on to where
 * it leads. Each test first waits until the lobby or feature has loaded, then empties the server's
 * record through Room.Keep, and only then opens the lounge. The popup's offers are compared in
 * their order, and its "play" button is pressed to see that the way out works.
 */
using Kestrune.Client.Economy;
using Kestrune.Client.Features.DiceBoard;
using Kestrune.Client.Tests.Features;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Economy;

/// <summary>A player who runs out of something is led to what brings more.</summary>
public sealed class ShortageTests() : FeatureJourney(experience: Levels.Start(16))
{
    [Fact]
    public void Out_of_rolls_the_player_is_led_from_the_lounge_to_a_table_and_back_after_the_game()
    {
        var board = (BgMonopolyController)Bg.C.GetFeature("diceboard");
        Await(() => board.isPlanActive && board.tableConfigs != null);
        Room.Keep(work =>
        {
            new Belongings(work, Bg.M.player.user_id).Set(GoodMonopolyRoll.CODE, 0);
            return true;
        });
        var lounge = OpenLounge("diceboard");
        // Asks for a purchase of dice, which with no rolls left has to end in the popup that shows
        // other ways to get them.
        board.OpenPurchaseDiceView();
        Await(() => lounge.Find<OutOfPopup>() is { isAddedToHierarchy: true });
        var steps = lounge.FindAll<OutOfStepView>();
        Assert.Equal(["+1", "+2", "+4"], steps.Select(step => step.Step.Brings));
        Assert.Equal(new BarState(0, DiceBoardPlan.Load().Bar), board.bar);

        Press(lounge.Find<OutOfPopup>()!.Node, "play");
        Await(() => Bg.C.popups.activePopup is FindGamePopup);
        Assert.False(board.isLoungeOpen);
        // The player must be seated at the very table that was recommended, and not just at any.
        Assert.Equal(Shortages.Recommended!.id, Bg.M.gameCollection.tableId);

        Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        // Closing the summary is what leads back: the lounge's popup must then be displayed again
        // by itself.
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => board.popup is { isDisplayed: true });
    }

    [Fact]
    public void Without_coins_the_player_is_led_to_those_that_cost_nothing()
    {
        Await(() => Bg.V.lobby is { isDisplayed: true } && Bg.M.bonus.hourlyBonusMatrix != null);
        // Waits for the weekly pull at the store's reels, which is one of the free things.
        Await(() => Bg.C.ims.imsHandler.GetIZone("reels-banner") != null);
        Room.Keep(work =>
        {
            new Belongings(work, Bg.M.player.user_id).Set(Good.Coins, 0);
            return true;
        });
        // The server's record was changed behind the client's back, so the client's balance is set
        // to zero as well.
        Bg.M.player.balance = 0;
        var lounge = OpenLounge("topical");
        // The introduction has to be finished first, before "play" can be pressed in the lounge.
        Press(lounge, "ftueFinishButton");
        Press(lounge, "play");
        Await(() => Bg.C.popups.activePopup is OutOfPopup { isAddedToHierarchy: true });
        var popup = Bg.C.popups.activePopup!.Node;
        var things = popup.FindAll<FreeThingView>().ConvertAll(view => view.Thing);
        // The order counts, too. The last of the things is the one whose coins are checked below.
        Assert.Equal(["money-bag", "slots-icon", "piggy-bank", "purse"], things.Select(thing => thing.Picture));
        Assert.Equal(2_000, things[^1].Coins);

        Press(popup, "play");
        Await(() => Bg.M.player.balance > 0);
    }
}
