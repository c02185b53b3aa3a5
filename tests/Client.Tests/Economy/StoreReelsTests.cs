/*
 * Tests the store's slot machine popup, mostly on a client stage without a purchase at a server.
 * The constructor lets a message bring the popup and waits until it is displayed, so each test
 * starts with it open. Tests then act on the popup and run the stage for some seconds before they
 * look at the result. The last test needs no popup and checks the model that builds the reels.
 */
using Kestrune.Client.Features.Slots;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>The store's reels, as a message offers them.</summary>
public sealed class StoreReelsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public StoreReelsTests()
    {
        Messages.ReelsForMoney(Bg.V.viewport);
        Assert.True(_client.Stage.RunUntil(() => Popup is { isDisplayed: true }, 5));
        _client.Run(1);
    }

    private static SlotMachinePopup? Popup => Bg.C.popups.activePopup as SlotMachinePopup;

    /// <summary>
    /// Ends each test with a check that the stage has met no problems, which the tests themselves
    /// don't ask for.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Fact]
    public void A_click_leaves_without_a_pull()
    {
        Popup!.OnCloseClick();
        _client.Run(2);
        Assert.Null(Popup);
    }

    [Fact]
    public void A_win_is_still_there_after_something_has_covered_it()
    {
        var (popup, balance) = (Popup!, Bg.M.player.balance);
        // Starts the win of 9000 coins without a payment, and the twelve seconds after it let the
        // reels come to rest before they are covered.
        popup.TryPurchase(new(new GoodCoins(9000)), 0);
        _client.Run(12);
        var cover = MessagePopup.Create("lobby quit msg", 1);
        Bg.C.popups.DisplayPopup(cover, PopupDisplayMode.ShowAndKeep);
        _client.Run(1);
        cover.Close();
        _client.Run(2);
        var collect = popup.Node.Descendant("collectBtn")!.Get<Button>()!;
        // A popup that returns from under a cover must still let the player collect, or the coins
        // would be lost to him.
        Assert.True(collect.IsUsable);
        collect.Click();
        _client.Run(5);
        Assert.Equal(balance + 9000, Bg.M.player.balance);
    }

    [Fact]
    public void A_message_can_bring_symbols_of_its_own()
    {
        var gift = Bg.assets.content.Sprite("gift")!;
        Popup!.SetSkin(new FeatureSkin(new Dictionary<string, Sprite> { ["clover"] = gift, ["bell"] = gift }));
        // The skin names two symbols, so the first two pictures change and the third keeps its
        // own.
        foreach (var reel in Popup!.Node.FindAll<SlotMachineReel>())
            Assert.Equal([true, true, false], reel.Pictures.Take(3).Select(picture => picture == gift));
    }

    /// <summary>
    /// The lowest prizes are for no, one and two clovers. The line's other symbols are random, but never three of a kind.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void All_clovers_on_the_line_are_paid(int clovers)
    {
        // The seeds make the random symbols repeatable, so a failing line can be built again.
        for (var luck = 0; luck < 500; luck++)
        {
            var reels = new SlotMachineModel().BuildResultReels(clovers, new Random(luck));
            // The middle symbol of each reel lies on the line, and symbol 1 is the clover. A line
            // of 1, 1 and 4 has two clovers and two different symbols; three equal ones would
            // leave just one.
            var line = reels.Select(reel => reel[1]).ToList();
            Assert.Equal(clovers, line.Count(symbol => symbol == 1));
            Assert.NotEqual(1, line.Distinct().Count());
        }
    }
}
