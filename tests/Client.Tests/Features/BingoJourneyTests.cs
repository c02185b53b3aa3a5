/*
 * Plays the bingo through the whole client against a local server and compares what the client
 * shows with what is kept for the player. A test waits for the plan, then prepares its case with
 * Give or by rewriting the stored progress through Change. The client learns of such a rewrite
 * only from a later answer, such as the one that Ask waits for. Actions go through the lounge's
 * buttons with Press, or to the controller within Do, which checks that the lounge locks and is
 * released again.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.Client.Economy;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>Bingo in the whole client, at the local server, for a player of level 20.</summary>
public sealed class BingoJourneyTests() : FeatureJourney(experience: 3100, luck: 7)
{
    private static BgBingoController Bingo => Bg.C.bingo;

    /// <summary>Balls are drawn and prizes collected with the lounge's own buttons.</summary>
    [Fact]
    public void A_game_brings_balls_and_balls_win_the_plan()
    {
        Await(() => Bingo.isPlanActive);
        var balls = Bingo.bingoItemsCount;
        PlayGame();
        Await(() => Bingo.bingoItemsCount > balls);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);

        NearlyWin();
        Give(new Good("BI", 300));
        // The gift comes on top of the balls won before, so a count above 300 shows that it has
        // arrived.
        Await(() => Bingo.bingoItemsCount > 300);
        var lounge = OpenLounge("bingo");
        // The condition itself plays: at each check that finds the plan unfinished, Press clicks
        // one button and returns false.
        Await(() => Bingo.planState == BingoProgressModel.STATE_LOOP || Press(lounge), 400);
        Assert.Equal(5, Bingo.currentNumberOfTiers);
        Bingo.ExitFeature();
        Await(() => !Bingo.isLoungeOpen);
        AssertPaid();
    }

    [Theory]
    [InlineData(GoodBingoItem.CODE)]
    [InlineData(GoodGem.CODE)]
    public void Out_of_balls_or_gems_the_player_is_led_to_a_table(string good)
    {
        Await(() => Bingo.isPlanActive);
        Ask();
        // With both explanations noted as seen, none of them covers the lounge when the popup
        // opens.
        Change(progress => (progress["isWelcomed"], progress["isGuided"]) = (true, true));
        var lounge = OpenLounge("bingo");
        Await(() => Bingo.isInteractable);
        // The popup is opened directly for the good, so the player need not use up balls or gems
        // first.
        OutOfPopup.Open(Shortages.Find(good)!);
        Await(() => lounge.Find<OutOfPopup>() is { isAddedToHierarchy: true });
        Press(lounge.Find<OutOfPopup>()!.Node, "play");
        Await(() => Bg.C.popups.activePopup is FindGamePopup);
        Assert.False(Bingo.isLoungeOpen);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.3)]
    [InlineData(1)]
    public void Whoever_leaves_while_a_card_pays_gets_it_all_the_same(double seconds)
    {
        Await(() => Bingo.isPlanActive);
        Ask();
        Change(progress =>
        {
            progress["isWelcomed"] = true;
            progress["isGuided"] = true;
            // All 25 tiles of each card are marked, so that a won card is waiting as soon as the
            // lounge opens.
            foreach (var card in progress["cards"]!.AsArray())
                card!["marked"] = new JsonArray([.. Enumerable.Range(0, 25).Select(tile => JsonValue.Create(tile))]);
        });
        Give(new Good("BI", 300));
        Await(() => Bingo.bingoItemsCount > 300);
        var lounge = OpenLounge("bingo");
        Await(() => lounge.Descendant("cardWon")!.Descendant("button")!.IsActiveInTree);
        var gems = Bg.M.player.gemBalance;
        Press(lounge.Descendant("cardWon")!, "button");
        // Leaving comes at once, during the payment or later, depending on the seconds. The gems
        // noted before the click must have grown in each case.
        Live(seconds);
        Bingo.ExitFeature();
        Await(() => !Bingo.isLoungeOpen);
        AssertPaid();
        Assert.True(Bg.M.player.gemBalance > gems);
    }

    /// <summary>The server's answer already includes what is in the crates, some of which are still being opened.</summary>
    [Theory]
    [InlineData(0.3, false)]
    [InlineData(4, false)]
    [InlineData(7, false)]
    [InlineData(6, true)]
    public void Crates_are_counted_once_when_the_lounge_asks_in_the_middle_of_a_draw(double seconds, bool isCut)
    {
        Await(() => Bingo.isPlanActive);
        Ask();
        Change(progress =>
        {
            progress["isGuided"] = true;
            foreach (var card in progress["cards"]!.AsArray())
            {
                // Ice would take the effect of a ball, so it is removed; with a crate on each
                // tile, a ball that hits a card opens one.
                card!["ice"] = new JsonArray();
                card["crates"] = new JsonObject(
                    Enumerable.Range(0, 25).Select(tile => KeyValuePair.Create($"{tile}", Crate()))
                );
            }
        });
        Give(new Good("BI", 300));
        Await(() => Bingo.bingoItemsCount > 300);
        OpenLounge("bingo");
        Bingo.DrawBalls(Bingo.multiBallAmount, Bingo.multiBallCost);
        Live(seconds);
        // A lounge that is still locked proves that the next step falls into the middle of the
        // draw. Otherwise the test would pass without trying its case.
        Assert.False(Bingo.isInteractable);
        if (isCut)
        {
            // Here nobody asks for the progress: the client has to recover from the lost server by
            // itself.
            Room.RestartServer();
        }
        else
            Bingo.comms.SendGetPlanProgressCommand();
        Await(() => Bingo.isInteractable);
        // Crates that are still opening get time to add their goods, so that a double count would
        // show in the sums.
        Live(4);
        var shown = (Bingo.bingoItemsCount, Bg.M.player.gemBalance, Bg.M.player.balance);
        Assert.True(shown.balance > 2000);
        Assert.Equal(Own(goods => ((int)goods.Count("BI"), goods.Count(Good.Gems), goods.Count(Good.Coins))), shown);

        static JsonNode? Crate() =>
            JsonSerializer.SerializeToNode(
                new Good[] { new("BI", 5), new(Good.Gems, 2), new(Good.Coins, 70) },
                JsonSerializerOptions.Web
            );
    }

    /// <summary>
    /// The replies to draws and boosters say only what has changed. The client must work out the server's progress from them.
    /// </summary>
    [Fact]
    public void What_the_client_has_followed_is_what_the_server_keeps()
    {
        Await(() => Bingo.isPlanActive);
        Give(new("BI", 400), new("BB", 30, 1), new("BB", 30, 2), new("BB", 30, 3));
        Await(() => Bingo.bingoItemsCount > 400);
        // The replies tell only changes, so the client needs one full progress to apply them to.
        Ask();
        for (var i = 0; i < 30; i++)
        {
            // Won cards are collected first, since a draw is turned away while one of them waits.
            for (var tier = 0; tier < Bingo.tierCount; tier++)
                Collect(tier);
            Do(() => Bingo.DrawBalls(Bingo.multiBallAmount, Bingo.multiBallCost));
            foreach (var booster in Bingo.boosterControllers)
                Aim(booster);
            // The description must be taken before Ask, which replaces the followed progress with
            // the server's full answer.
            var followed = Describe();
            Ask();
            Assert.Equal(Describe(), followed);
        }
        // Makes sure that the rounds went far enough to have cards collected and replaced, not
        // only balls drawn.
        Assert.True(Bingo.currentNumberOfTiers > 3);
        Assert.Equal(Own(goods => goods.Count(Good.Coins)), Bg.M.player.balance);
    }

    /// <summary>Brings the player to the last card of the plan.</summary>
    private void NearlyWin() => Change(progress => progress["collected"] = 4);

    /// <summary>
    /// Rewrites the progress in the server's store, past the client. The player's bingo must
    /// already be kept there, as neither the entry nor its progress may be null.
    /// </summary>
    private void Change(Action<JsonNode> change)
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("bingo", player)!;
            change(kept["progress"]!);
            work.Write("bingo", player, kept);
            return true;
        });
    }

    /// <summary>Collects a prize, goes on in an explanation, or else draws balls. Always false, so that waiting goes on.</summary>
    private static bool Press(Node lounge)
    {
        // The first match wins, and with no match nothing is clicked. Prizes come before
        // explanations, and a draw comes last because it would achieve nothing while a prize
        // waits.
        var buttons = Uncovered(lounge);
        (
            Array.Find(buttons, button => button.Node.Path.Contains("planCollection"))
            ?? Array.Find(buttons, button => button.Node.Path.Contains("cardWon"))
            ?? Array.Find(buttons, button => button.Node.Name == "collectButton")
            ?? Array.Find(buttons, button => button.Node.Path.Contains("ftueContainers"))
            ?? Array.Find(buttons, button => button.Node.Path.EndsWith("multiple/button", StringComparison.Ordinal))
        )?.Click();
        return false;
    }

    private void Collect(int tier)
    {
        if (Bingo.GetTierState(tier) != BingoTierModel.STATE_COMPLETE)
            return;
        Do(() => Bingo.CollectTier(tier));
        // A new card has taken the place of the collected one, and only the server knows it.
        Ask();
    }

    /// <summary>Uses a booster on the first card, if two tiles there take it.</summary>
    private void Aim(BoosterControllerBase booster)
    {
        var tiles = Enumerable.Range(0, 25).Where(tile => booster.IsTileValid(0, tile)).Take(2).ToArray();
        // Two tiles are demanded of each booster, though only the magnet uses both. The draw just
        // before may also have completed the card, which then takes no booster.
        if (Bingo.GetTierState(0) != BingoTierModel.STATE_IN_PROGRESS || tiles.Length < 2)
            return;
        var comms = Bingo.comms;
        // The commands go straight to the comms, so Hold is needed to lock the lounge until the
        // answer, as Do expects.
        Do(() =>
            Bingo.Hold(
                "a booster",
                booster switch
                {
                    MagnetBoosterController => comms.SendUseMagnetCommand(0, tiles[0], tiles[1]),
                    JokerBoosterController => comms.SendUseJokerCommand(0, tiles[0]),
                    _ => comms.SendUseBlockBreakerCommand(0, tiles[0]),
                }
            )
        );
    }

    private void Ask()
    {
        // The answer is recognised by the new progress object, so the old one has to be noted
        // before the request goes out.
        var last = Bingo.progress;
        Bingo.comms.SendGetPlanProgressCommand();
        Await(() => Bingo.progress != last);
    }

    private void Do(Action act)
    {
        act();
        // An action that was turned away would leave the lounge free, and the wait below would end
        // at once; this check makes it fail instead.
        Assert.False(Bingo.isInteractable);
        Await(() => Bingo.isInteractable);
    }

    /// <summary>
    /// Turns the progress into text for comparison. It writes zeros into the client's live
    /// progress, not into a copy, so the gem balance and the bomb ends are lost there after a call.
    /// </summary>
    private static string Describe()
    {
        // Gems are left out, since the client keeps them elsewhere. The ends of bombs shift a little with each answer.
        Bingo.progress!.gemsBalance = 0;
        foreach (var bomb in Bingo.progress.tiers.SelectMany(tier => tier.bombedTiles))
            if (bomb != null)
                bomb.endDate = 0;
        return JsonSerializer.Serialize(Bingo.progress);
    }
}
