/*
 * Plays the tile matching with a real client against a local server and checks that both agree.
 * Begin waits for the plan and has to come first in each test. After that, Change edits the
 * progress that the server keeps, Ask fetches it anew, and Do carries out one action and waits for
 * its answer. Await, Live, Give, Room and the other helpers for the journey come from
 * FeatureJourney. Most waits rest on the controller's state, above all on isInteractable, which is
 * false while an answer is due.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the tile matching.</summary>
public sealed class TileMatchingJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel), luck: 7)
{
    private const int FirstLevel = 14;

    private static BgTileMatchingController Tiles => Bg.C.tileMatching;

    /// <summary>The player gets from a game to the great prize by pressing the lounge's buttons.</summary>
    [Fact]
    public void A_game_brings_draws_and_the_last_tier_leads_to_the_great_prize()
    {
        Begin();
        Change(progress =>
        {
            // These values put the player shortly before the great prize, so that one game and a
            // few clicks are enough. The 5 that are owed are the draws that have to arrive after
            // the game.
            progress["owed"] = 5;
            progress["game"] = 1;
            progress["tier"] = 4;
            progress["stars"] = 109;
            progress["pile"] = JsonSerializer.SerializeToNode(
                new[]
                {
                    new
                    {
                        kind = "I",
                        id = 0,
                        quantity = 2,
                    },
                }
            );
        });
        var draws = Tiles.mainCurrencyBalance;
        PlayGame();
        Await(() => Tiles.mainCurrencyBalance >= draws + 5);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        var lounge = OpenLounge("tiles");
        // Press returns false, so each round of waiting clicks once more, until the sixth tier is
        // reached.
        Await(() => Tiles.currentTier == 6 || Press(lounge));
        Assert.Equal((6, "R"), (Tiles.maxTier, Tiles.planState));
        Tiles.ExitFeature();
        Await(() => !Tiles.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>The reply to a draw says only what has changed. The client must work out the rest as the server does.</summary>
    [Fact]
    public void What_the_client_has_followed_is_what_the_server_keeps()
    {
        Begin();
        // There are more draws than the 200 rounds below can use, so the loop can't run dry. The
        // gems and the other goods pay for revivals and boosters.
        Give(new("TF", 400), new("TB", 9), new("TW", 9), new("TX", 9), new(Good.Gems, 100));
        Await(() => Tiles.mainCurrencyBalance > 400);
        Ask();
        var (revived, lost) = (0, 0);
        for (var i = 0; i < 200; i++)
        {
            // What blocks the game comes first: a finished plan, a finished tier, a full bar.
            // Reviving and giving up take turns: at 0 and 0 the player revives, at 1 and 0 gives
            // up, at 1 and 1 revives again. Otherwise the round's number chooses, so i = 7 clicks
            // a tile, 14 uses the twin, 19 the extra tile, and the others draw from tower i % 5.
            if (Tiles.planState == "C")
                Do(Tiles.CollectPlan);
            else if (Tiles.tierState == "C")
                Do(Tiles.CollectTier);
            else if (Tiles.isBarFull && revived <= lost)
                revived += Do(Tiles.OnReviveAccept);
            else if (Tiles.isBarFull)
                lost += Do(Tiles.OnReviveDeny);
            else if (i % 20 == 7 && !Tiles.isTileBarEmpty)
                Do(() => Tiles.OnTileClick(0));
            else if (i % 20 == 14 && !Tiles.isTileBarEmpty)
                Do(Tiles.OnBoosterButtonTwinClick);
            else if (i % 40 == 19 && !Tiles.isExtraTileEnabled)
                Do(Tiles.OnBoosterButtonPlusOneClick);
            else
                Do(() => Tiles.TryDrawTile(i % 5));
            // The client asks for the next tier only after the great prize, so there is nothing to compare yet.
            if (Tiles.planState == "C")
                continue;
            // The client's own reckoning must be written down before Ask replaces it with the
            // server's.
            var followed = Describe();
            Ask();
            Assert.Equal(Describe(), followed);
        }
        // Makes sure that the rounds did reach both ways out of a full bar and more than one
        // finished tier. Otherwise the comparison would have covered too little.
        Assert.True(revived > 0 && lost > 0 && Tiles.currentTier > 2, $"{revived} {lost} {Tiles.currentTier}");
        AssertPaid();
    }

    [Fact]
    public void Gems_that_were_bought_and_wait_to_be_taken_count_once()
    {
        Begin();
        // The view is still hidden here, so an ordinary search wouldn't find it.
        var bought = OpenLounge("tiles").Find<FeaturePurchaseSuccessfullView>(includeInactive: true)!;
        Await(() => Tiles.isInteractable);
        var (gems, offers) = (Tiles.gemBalance, Bg.C.ims.imsHandler.PackageIds.Keys);
        Bg.C.store.BuyPackage(
            3,
            offers.First(offer => offer.StartsWith("gems", StringComparison.Ordinal)),
            default,
            PurchaseMethod.DirectInternal
        );
        Await(() => Bg.V.floatLayer.Descendant("payButton")?.Get<Button>() is { IsUsable: true });
        Press(Bg.V.floatLayer, "payButton");
        Await(() => bought.isActive);
        // The server is asked while the bought gems still wait to be taken. Its answer mustn't
        // bring them into the shown balance yet, or taking them would add the 20 a second time.
        Ask();
        Assert.Equal(gems, Tiles.gemBalance);
        Live(2);
        Press(bought.Node, "button");
        Await(() => !bought.isActive);
        Assert.Equal(gems + 20, Tiles.gemBalance);
        AssertPaid();
    }

    /// <summary>After a lost connection the player finds the bar as the server keeps it.</summary>
    [Fact]
    public void A_draw_without_an_answer_leaves_nothing_dead()
    {
        Begin();
        OpenLounge("tiles");
        Await(() => Tiles.isInteractable);
        var draws = Tiles.mainCurrencyBalance;
        Tiles.TryDrawTile(0);
        Assert.False(Tiles.isInteractable);
        // The request is cut off on its way, so the server may or may not have carried it out.
        // Both are accepted below.
        Room.RestartServer();
        Await(() => !Tiles.isLoungeOpen && Tiles.isInteractable);
        OpenLounge("tiles");
        Await(() => Tiles.isInteractable);
        Assert.InRange(Tiles.mainCurrencyBalance, draws - 1, draws);
        // The draws and the bar must tell the same story: a missing draw goes with a tile in the
        // bar, and an unchanged number with an empty bar.
        Assert.Equal(draws - Tiles.mainCurrencyBalance, Tiles.isTileBarEmpty ? 0 : 1);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.5, false)]
    [InlineData(0.5, true)]
    public void Whoever_leaves_while_a_prize_is_paid_has_it(double seconds, bool isCut)
    {
        Begin();
        // So many stars complete the tier, which makes the button for its prize usable.
        Change(progress => progress["stars"] = 30);
        var notice = OpenLounge("tiles").Descendant("tierCollection")!;
        Await(() => notice.FindAll<Button>().Any(button => button.IsUsable));
        notice.Find<Button>()!.Click();
        // With 0 the player leaves before anything has moved, with 0.5 in the middle of the
        // payment.
        Live(seconds);
        if (isCut)
        {
            // A request that is still on its way would be lost with the connection.
            Await(() => Tiles.progress!.tierState == TileMatchingProgressModel.STATE_PLAYING);
            Room.RestartServer();
        }
        else
            Tiles.ExitFeature();
        Await(() => !Tiles.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>Waits for the plan, and skips all explanations.</summary>
    private void Begin()
    {
        // The plan alone isn't enough: Ask also makes sure that there is progress, which the tests
        // read and change.
        Await(() => Tiles.isPlanActive);
        Ask();
        foreach (
            var key in (string[])
                [
                    BaseTileMatchingController.SAVE_KEY_MAIN_FTUE,
                    BaseTileMatchingController.SAVE_KEY_FTUE_TILE_BOOSTER,
                    BaseTileMatchingController.SAVE_KEY_FTUE_TILE_TWIN,
                    BaseTileMatchingController.SAVE_KEY_FTUE_TILE_MINI_JACKPOT,
                    BaseTileMatchingController.SAVE_KEY_FTUE_MATCH_THREE,
                ]
        )
            Tiles.SaveFtueShownKey(key);
    }

    /// <summary>Clicks the button that collects a prize, or else draws a tile. Returns false, so that Await goes on.</summary>
    private static bool Press(Node lounge)
    {
        // Prizes go before draws, since a finished tier has to be collected before the game goes
        // on. If no button fits, nothing is clicked and the next round tries again.
        var buttons = lounge.FindAll<Button>().Where(button => button.IsUsable).ToArray();
        (
            Array.Find(buttons, button => button.Node.Path.Contains("Collection/"))
            ?? Array.Find(buttons, button => button.Node.Get<TileMatchingTileStacksItemView>() != null)
        )?.Click();
        return false;
    }

    private void Change(Action<JsonNode> change)
    {
        // The plan is noted before the change, so that the wait at the end can tell when the
        // client has received a new one. Without that wait, a test would go on with the old
        // progress.
        var (player, plan) = (Bg.M.player.user_id, Tiles.activePlan);
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("TileMatching", player)!;
            change(kept["progress"]!);
            work.Write("TileMatching", player, kept);
            return true;
        });
        Await(() => Tiles.activePlan != plan);
    }

    private void Ask()
    {
        // An answer is recognised by a new progress object, even if its contents are the same. The
        // old one must therefore be noted before the request is sent.
        var last = Tiles.progress;
        Tiles.comms.SendGetTileMatchingPlanProgressCommand();
        Await(() => Tiles.progress != last);
    }

    /// <summary>
    /// The action has to lock the controller at once, or it has sent nothing and the wait would end
    /// immediately. The 1 lets callers count what they have done.
    /// </summary>
    private int Do(Action act)
    {
        act();
        Assert.False(Tiles.isInteractable);
        Await(() => Tiles.isInteractable);
        return 1;
    }

    private static string Describe()
    {
        // This is the controller's own object and no copy, so the fields that are blanked for the
        // comparison stay blank until the next answer.
        var progress = Tiles.progress!;
        // Not compared: the server tells the steps of a draw only once, and gems are counted with the player.
        (progress.tileContainer.snapshots, progress.tileContainer.tileInsertIndex, progress.gemBalance) = (null, 0, 0);
        return JsonSerializer.Serialize(progress);
    }
}
