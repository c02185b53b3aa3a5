/*
 * Checks the figures, signals and popup of the piggy bank without a server. The tests put the bank
 * into a known state with Piggies.Fill or feed it the text of a server message, then act on the
 * controller or its buttons, and let the stage run for as long as the animation needs. The
 * controller is reached through static state, so the stage has to exist before a test touches it.
 * Dispose fails a test that has left problems behind.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The piggy bank with tiers, and the server's messages about it.</summary>
public sealed class PiggyEvolutionTests : IDisposable
{
    private readonly ClientStage _client = new();

    /// <summary>
    /// Read anew at each use, so a test doesn't hold on to the controller of an earlier stage.
    /// </summary>
    private static BgPiggyEvolutionController Piggy => Bg.C.piggyEvolution;

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    // Coins and boost; how full the bank is, what the boost adds, the most that can be shown, and the number of extra goods.
    [InlineData(0, 1, 0, 0, 25_000, 0)]
    [InlineData(12_499, 1, 0.49996f, 0, 25_000, 0)]
    [InlineData(12_500, 1.5, 0.5f, 6_250, 37_500, 2)]
    [InlineData(25_000, 1, 1, 0, 25_000, 2)]
    [InlineData(26_000, 1, 1, 0, 25_000, 2)]
    public void Its_figures_follow_from_what_is_in_it(
        long coins,
        double boost,
        float full,
        long more,
        long most,
        int goods
    )
    {
        Piggies.Fill(tier: 2, coins, boost);
        // With 12,500 coins and a boost of 1.5 the boost adds 12,500 × 0.5 = 6,250, and the most
        // is 25,000 × 1.5 = 37,500. The share is 12,500 / 25,000 = 0.5, and it stops at 1 for
        // 26,000 coins.
        Assert.Equal((full, more, most), (Piggy.progression, Piggy.boostValue, Piggy.boostTotalCap));
        // The extra goods begin at exactly half: 12,499 coins give none, 12,500 give two.
        Assert.Equal(goods, Piggy.GetPreviewGoods().Goods.Count);
        Assert.Equal(coins >= 25_000, Piggy.isFull);
    }

    /// <summary>The lobby's badge and the results of games follow the plan's signal.</summary>
    [Fact]
    public void A_rush_that_begins_while_the_player_is_there_is_shown()
    {
        var (now, seen) = (Now.Seconds, new List<bool>());
        Bg.M.isNewPiggy = true;
        // The rush begins 5 seconds from now and ends after an hour, well before the plan does.
        Answers.Receive(
            $"K1{{0,7,5,2,500,{now + 90_000},500,25000,1.99,piggy-2,1,0,0,2,{now + 5},{now + 3_600},{{}},,{{}},{{}},{{{{piggy}},{{}}}}}}"
        );
        // Added after the message, so the list holds only what is signalled later. The single true
        // means one signal, raised when the rush was already active.
        Piggy.onPlanChanged.Add(() => seen.Add(Piggy.isRushActive));
        _client.Run(8);
        Assert.Equal([true], seen);
        Assert.True(Piggy.rushRemainingSeconds > 3_000);
    }

    [Theory]
    [InlineData(500, 25_000, 200)]
    [InlineData(20, 24_820, 20)]
    public void No_more_comes_into_it_than_it_holds(int coins, long balance, long added)
    {
        Piggies.Fill(tier: 2, coins: 24_800);
        PiggyEvolutionTester.GetEndGamePiggyCoins(coins);
        // The bank holds 25,000, so of 500 coins only 200 fit on top of 24,800. The difference
        // must be what was really added, and not what the game brought.
        Assert.Equal((balance, added), (Piggy.balance, Piggy.deltaBalance));
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(4, 5)]
    [InlineData(5, 5)]
    public void After_each_piggy_comes_the_next_up_to_the_largest(int tier, int next)
    {
        Piggies.Fill(tier, coins: 500);
        Assert.Equal(next, Piggy.nextPiggyLevel);
    }

    [Fact]
    public void A_game_fills_it_and_a_refusal_leaves_it_as_it_is_or_takes_it()
    {
        Piggies.Fill(tier: 2, coins: 11_500);
        // The game brings 2,000 coins to the 11,500. The new balance of 13,500 lies beyond the
        // half at 12,500, so a new interval is reached.
        Answers.Receive("K2{7,0,0,0,0,13500,0,1204,2000}");
        Assert.Equal(
            (13_500, 2_000, 1204, true),
            (Piggy.balance, Piggy.deltaBalance, Piggy.lastGameId, Piggy.model.isNewIntervalReached)
        );
        Piggies.Fill(tier: 2, coins: 13_500);
        // A game's result that is shown later still needs the coins that the game has brought.
        Assert.Equal((2_000, true), (Piggy.deltaBalance, Piggy.model.isNewIntervalReached));
        // The two refusals differ: 3 leaves the plan active, 1 ends it.
        Answers.Receive("K1{3}");
        Assert.True(Piggy.isPlanActive);
        Answers.Receive("K1{1}");
        Assert.False(Piggy.isPlanActive);
    }

    [Fact]
    public void What_a_game_has_put_into_it_can_be_read_beside_the_result()
    {
        Endings.SummaryShows(_client.Stage.Root);
        var frames = 0;
        _client.Stage.RunUntil(
            () =>
            {
                var row = Bg.C.game.GetSummary()?.Node.Find<PiggyEvolutionEndGameView>()?.Node;
                // Only frames with the row fully opaque and the final text count, so fading in and
                // counting up don't help to pass.
                if (row is { Alpha: 1 } && row.Find<ProgressBar>()?.txtField!.Text == "+2,000")
                    frames++;
                // Never true, so the run goes to its limit and counts each readable frame instead
                // of stopping at the first.
                return false;
            },
            most: 12
        );
        Assert.InRange(frames, 60, 120);
    }

    [Theory]
    [InlineData(10_000, 1_000, 0)]
    [InlineData(10_000, 2_500, 1)]
    [InlineData(10_000, 90_000, 2)]
    [InlineData(12_500, 12_500, 1)]
    public void An_advert_s_coins_go_into_it_and_bring_the_goods_on_their_way(long before, long coins, int reached)
    {
        Piggies.Fill(tier: 2, before);
        var found = 0;
        Piggy.onProgressionPointReached.Add(goods => found = goods.Count);
        Piggy.OnAdCoinsReceived(coins);
        // Goods wait at 12,500 and 25,000. From 10,000, 2,500 more reach the first and 90,000
        // reach both, but a bank that starts at 12,500 doesn't get the first again. The advert's
        // coins aren't cut here: 10,000 + 90,000 gives 100,000.
        Assert.Equal((before + coins, reached), (Piggy.balance, found));
    }

    [Theory]
    [InlineData("play")]
    [InlineData("btn", "playOn")]
    public void Its_buttons_to_play_lead_to_a_table(params string[] buttons)
    {
        SampleLobby.Fill();
        var lobby = SampleLobby.Show();
        Bg.M.localData.SaveBool("lobbyFtue", true);
        Piggies.Fill(tier: 2, coins: 9_000);
        Piggy.OpenPopup(show: true, fifo: true).Done();
        _client.Run(2);
        // Each button is looked for only after the one before has had a second to take effect.
        foreach (var button in buttons)
        {
            _client.Click(Piggy.popup!.Node.Descendant(button)!);
            _client.Run(1);
        }
        Assert.False(Piggy.isLoungeOpen);
        Assert.True(lobby.isExplained);
    }

    [Fact]
    public void An_advert_that_fills_it_fills_the_bar_in_sight()
    {
        SampleLobby.Fill();
        Piggies.Fill(tier: 2, coins: 24_000);
        Piggy.OpenPopup(show: true, fifo: true).Done();
        _client.Run(2);
        Piggy.OnAdCoinsReceived(1_000);
        _client.Run(0.4);
        var bar = Piggy.popup!.Node.Descendant("fullBar")!;
        Assert.True(bar.IsActiveInTree);
        // The bar starts at 24,000 / 25,000 = 0.96. A value below 1 shows that it is still moving
        // and hasn't jumped to the end.
        Assert.InRange(bar.Get<ProgressBar>()!.value, 0.96f, 0.999f);
        _client.Run(1);
        Assert.Equal(1, bar.Get<ProgressBar>()!.value);
    }

    [Fact]
    public void An_advert_s_coins_are_told_also_after_another_piggy_has_come()
    {
        SampleLobby.Fill();
        Piggies.Fill(tier: 2, coins: 11_500);
        Piggy.OpenPopup(show: true, fifo: true).Done();
        _client.Run(2);
        Piggies.Fill(tier: 3, coins: 500);
        _client.Run(1);
        Piggy.OnAdCoinsReceived(800);
        PrizeAmount? told = null;
        // Looks every tenth of a second for up to 4 seconds, because the amount is in sight only
        // for a while. If it never comes, the comparison fails with null.
        for (var i = 0; i < 40 && told == null; i++)
        {
            _client.Run(0.1);
            told = Bg.V.effectsLayer.Find<PrizeAmount>();
        }
        Assert.Equal("+800", told?.Node.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_in_it_is_counted_once_even_if_the_player_is_led_away(bool isLedAway)
    {
        SampleLobby.Fill();
        Piggies.Fill(tier: 2, coins: 11_500);
        Piggy.OpenPopup(show: true, fifo: true).Done();
        _client.Run(1);
        ((PiggyEvolutionPopup)Piggy.popup!).TryPurchase(new(new GoodCoins(11_500)), 0);
        _client.Run(1);
        Assert.False(Piggy.isInteractable);
        if (isLedAway)
            Piggy.ExitFeature();
        _client.Run(15);
        // The player had 48,250 before. Counting the bank twice would give 71,250 instead of
        // 59,750.
        Assert.Equal(48_250 + 11_500, Bg.M.player.balance);
    }
}
