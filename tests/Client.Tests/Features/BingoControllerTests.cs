/*
 * Plays the bingo controller inside a client stage, with TestBingoComms in place of the comms that
 * talk to a server. The constructor asks for the plan and then for the progress, and the tests
 * work on the progress object that the controller holds from then on. They set up a case by
 * changing that object, hand messages straight to the controller's receivers or call its actions,
 * and run the client for 0.2 seconds where the effect needs time. Dispose fails a test whose
 * client has noted a problem.
 */
namespace Kestrune.Client.Tests.Features;

/// <summary>The bingo's controller with the four cards of its test data, which need no server.</summary>
public sealed class BingoControllerTests : IDisposable
{
    private readonly ClientStage _client = new();

    public BingoControllerTests()
    {
        // The test comms must be in place before the two requests, which go through whatever
        // Bingo.comms holds. Both are answered without a run of the client, so that a test may use
        // the progress at once.
        Bingo.comms = new TestBingoComms(Bingo);
        Bingo.comms.SendGetBingoPlanCommand();
        Bingo.comms.SendGetPlanProgressCommand();
    }

    private static BgBingoController Bingo => Bg.C.bingo;

    private static BingoProgressModel Progress => Bingo.progress!;

    public void Dispose()
    {
        // The problems are read after the client has closed, so that those noted while closing
        // count as well.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    // The ball, the card, the tiles that the ball marks there, and those that lose their ice.
    [InlineData(23, 0, new[] { 22, 23 }, new int[0])] // a magnet marks two tiles
    [InlineData(23, 1, new[] { 22 }, new int[0])]
    [InlineData(2, 0, new int[0], new[] { 1 })]
    [InlineData(2, 3, new int[0], new int[0])] // not on this card
    public void A_ball_marks_what_it_reaches(int ball, int card, int[] marked, int[] melted)
    {
        var draw = BingoTester.GetMockDrawBallModel(Progress, [ball]);
        // The test data start with 100 balls, and one draw costs one.
        Assert.Equal(99, draw.bingoItemsBalance);
        // Tiles count from 0: ball 23 lies on tile 22 of card 0, and the magnet there adds tile
        // 23. Card 1 has the ball without the magnet.
        Assert.Equal(marked, draw.tierUpdates[card].daubedTiles);
        Assert.Equal(melted, draw.tierUpdates[card].meltedTiles);

        Draw(draw);
        Assert.Equal(99, Bingo.bingoItemsCount);
        Assert.All(marked, tile => Assert.True(Bingo.IsTileMarked(card, tile) && !Bingo.IsTileMagnetized(card, tile)));
        // Ice takes the whole effect of the ball: tile 1 is free after ball 2, but not marked.
        Assert.All(melted, tile => Assert.False(Bingo.IsTileMarked(card, tile) || Bingo.IsTileBlocked(card, tile)));
    }

    [Theory]
    [InlineData(8, 3, true)] // the ball's tile is marked already on three cards
    [InlineData(7, 3, true)]
    [InlineData(6, 3, false)]
    public void A_full_bar_pays_the_booster_that_it_shows(int points, int earned, bool isFull)
    {
        // Ball 7 falls on tile 6. Where that tile is marked beforehand the ball is a duplicate,
        // worth one point for each such card.
        foreach (var card in Progress.tiers.Take(earned))
            card.markedTiles[6] = true;
        Progress.duplicationBarPoints = points;
        Draw(BingoTester.GetMockDrawBallModel(Progress, [7]));
        // The bar is full at 10 and keeps the rest: 8 + 3 leaves 1, 7 + 3 leaves 0, and 6 + 3
        // stays at 9 and pays nothing.
        Assert.Equal((points + earned) % 10, Bingo.duplicationBarPoints);
        Assert.Equal(isFull ? 3 : 2, Bingo.GetBoosterCount("joker"));
        Assert.Equal(isFull ? "magnet" : "joker", Bingo.currentBarBooster);
    }

    [Fact]
    public void Testers_try_boosters_on_any_tile()
    {
        // Tile 1 of card 0 lies under ice, so the block breaker goes before the joker that marks
        // it.
        BingoTester.UseBlockBreaker(0, 1);
        BingoTester.UseJoker(0, 1);
        BingoTester.UseMagnet(0, 10, 11);
        _client.Run(0.2);
        Assert.True(Bingo.IsTileMarked(0, 1) && Bingo.IsTileMagnetized(0, 10));
        Assert.Equal((1, 3, 2), (Count("joker"), Count("magnet"), Count("blockBreaker")));

        static int Count(string booster) => Bingo.GetBoosterCount(booster);
    }

    [Fact]
    public void A_magnet_forgets_its_first_tile_when_the_lounge_opens_anew()
    {
        // Tile 10 is only the first half of a pair here. Were it kept past OnLoungeFinish, the
        // click on 11 would complete the pair; instead 11 starts a new one, which 12 completes.
        Aim(10);
        Bingo.OnLoungeFinish();
        Aim(11);
        Assert.False(Bingo.IsTileMagnetized(0, 10));
        Bingo.OnTileClicked(0, 12);
        _client.Run(0.2);
        Assert.True(Bingo.IsTileMagnetized(0, 11) && Bingo.IsTileMagnetized(0, 12));

        void Aim(int tile)
        {
            Bingo.SetBoosterSelection(GoodBingoBooster.NAME_BOOSTER_MAGNET);
            Bingo.OnTileClicked(0, tile);
            _client.Run(0.2);
        }
    }

    [Fact]
    public void A_completed_card_waits_and_the_last_one_of_the_plan_completes_it()
    {
        var isCompleted = false;
        Bingo.onPlanCompleted.Add(() => isCompleted = true);
        // With 8 cards counted already, the first of the two collections leaves the plan open and
        // the second ends it.
        Progress.currentNumberOfTiers = 8;
        foreach (var card in Progress.tiers.Skip(1).Take(2))
            (card.state, card.jackpot) = (BingoTierModel.STATE_COMPLETE, new(new GoodCoins(100)));
        Bingo.OnLoungeFinish();
        Assert.True(Bingo.isWaitingToCollect);
        // A draw is turned away while a won card waits for its collection, so the 100 balls stay
        // untouched.
        Bingo.DrawBalls(1, 1);
        Assert.Equal(100, Bingo.bingoItemsCount);

        Collect(1);
        Assert.Equal((true, false), (Bingo.isWaitingToCollect, isCompleted));
        Collect(2);
        Assert.Equal((false, true), (Bingo.isWaitingToCollect, isCompleted));
        Assert.Equal(BingoProgressModel.STATE_COMPLETE, Bingo.planState);
        // Without any bingo required, card 1 would count as won at the next draw. A collected card
        // must keep its state, or its prize could be collected again.
        Progress.tiers[1].requiredBingos = 0;
        Draw(BingoTester.GetMockDrawBallModel(Progress, [1]));
        Assert.Equal(BingoTierModel.STATE_COLLECTED, Bingo.GetTierState(1));

        void Collect(int card)
        {
            Bingo.CollectTier(card);
            _client.Run(0.2);
        }
    }

    [Fact]
    public void What_comes_twice_counts_once()
    {
        var card = Progress.tiers[0];
        (card.cratedTiles[15], card.jackpot) = (new(new GoodBingoItem(5)), new(new GoodCoins(100)));
        // Ball 16 opens the crate on tile 15: 100 balls, less one for the draw, plus 5 from the
        // crate make 104. Counting the message twice would give another sum.
        Twice(Bingo.OnDrawBallMessageReceived, BingoTester.GetMockDrawBallModel(Progress, [16]));
        Assert.Equal(104, Bingo.bingoItemsCount);

        var balance = Bg.M.player.balance;
        Twice(Bingo.OnTierCollectionMessageReceived, new BingoCollectionModel { tierIndex = 0, goods = card.jackpot });
        Assert.Equal((3, balance + 100), (Bingo.currentNumberOfTiers, Bg.M.player.balance));

        // The plan has to be complete before its prize can arrive. That prize is the card's
        // jackpot again, so the balance ends 200 above the start.
        Progress.planState = BingoProgressModel.STATE_COMPLETE;
        Twice(Bingo.OnPlanCollectionMessageReceived, new BingoCollectionModel { goods = card.jackpot });
        Assert.Equal(balance + 200, Bg.M.player.balance);

        void Twice<T>(Action<T> receive, T message)
        {
            receive(message);
            // The second copy comes before the client runs, while the first is still being worked
            // off. Neither may leave the lounge locked.
            receive(message);
            _client.Run(0.2);
            Assert.True(Bingo.isInteractable);
        }
    }

    [Fact]
    public void Guides_come_one_at_a_time_when_they_matter_and_once()
    {
        Progress.tiers[2].starTiles[4] = true;
        Progress.tiers[3].bombedTiles[8] = new(8) { endDate = DateUtils.UnixTimestamp() + 60 };
        // Without a magnet in the inventory its guide has no occasion, which is why it is missing
        // from the expected list.
        Progress.boostersInventory["magnet"] = 0;
        var seen = new List<string>();
        while (Bingo.GetBoosterFtue() is { Length: > 0 } guide)
        {
            seen.Add(guide);
            // Noting the guide as seen is what brings up the next one; without this the loop would
            // not end.
            Bingo.SetLocalFTUEState(BaseBingoController.FTUE_BOOSTER + guide, true);
        }
        Assert.Equal(["iceTile", "blockBreaker", "joker", "plusOne", "bombTile"], seen);
        Progress.duplicationBarPoints = 1;
        Assert.Equal("duplicate", Bingo.GetBoosterFtue());
    }

    [Theory]
    [InlineData("BB", 2, "magnet", "booster_magnet")]
    [InlineData("BB", 4, "", "")]
    [InlineData("BI", 0, "bingoItem", "bingoItem")]
    [InlineData("BI", 1, "", "bingoItem")]
    [InlineData("BF", 107, "crate", "booster_crate")]
    [InlineData("C", 0, "", "coins")]
    public void Goods_have_names(string code, int id, string key, string picture)
    {
        QuillmarGood good = code switch
        {
            "BB" => new GoodBingoBooster(1, id),
            "BI" => new GoodBingoItem(1, id),
            "BF" => new GoodFake(1, id),
            _ => new GoodCoins(1),
        };
        Assert.Equal(key, good.ResolveBooster());
        Assert.Equal(picture, good.ResolveGoodsAssetKey());
        // Only a good with a key can be traced back to its code and id. An empty key means that
        // the good is no known booster, even if it has a picture, as BI 1 does.
        if (key != "")
            Assert.Equal((code, id), BingoGoodsExtension.ResolveBoosterData(key));
    }

    [Fact]
    public void Another_player_finds_nothing_of_the_last_one()
    {
        Bg.M.player.SetUserId(7);
        // The change of user alone must clear the state, since no message and no run of the client
        // comes in between.
        Assert.Equal(("", 0, 0), (Bingo.planState, Bingo.tierCount, Bingo.bingoItemsCount));
    }

    private void Draw(BingoDrawBallModel draw)
    {
        Bingo.OnDrawBallMessageReceived(draw);
        _client.Run(0.2);
        Assert.True(Bingo.isInteractable);
    }
}
