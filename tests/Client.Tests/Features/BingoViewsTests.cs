/*
 * Drives the bingo lounge on a headless stage, with sample progress instead of a server's, and
 * checks what the views then show. A typical test calls Open with a change to that progress, hands
 * a message straight to the controller, lets the stage run, and reads nodes below Lounge.
 * Controller and popup are reached through the static Bg.C, so the constructor has to open the
 * clients on this test's scene before a test touches them. Failures that the scene reports on the
 * way are gathered and checked in Dispose.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>The bingo's lounge without a server. The tests call it as the server's messages would.</summary>
public sealed class BingoViewsTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    /// <summary>
    /// The list subscribes before the clients open, so that a failure during their start is caught
    /// as well.
    /// </summary>
    public BingoViewsTests()
    {
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
        SampleBingo.KnowAll();
    }

    private static BgBingoController Bingo => Bg.C.bingo;

    /// <summary>
    /// Looked up anew on each access, and throws while there is no popup, so a test must have
    /// called Open first.
    /// </summary>
    private static Node Lounge => Bingo.popup!.Node;

    /// <summary>
    /// xUnit creates and disposes of an instance for each case, so the problems found here belong
    /// to one case alone.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    [Fact]
    public void Packs_of_the_album_say_what_they_hold_for_it_until_it_ends()
    {
        AlbumPages.AlbumPacksWithBalls(_stage.Root);
        Assert.True(_stage.RunUntil(() => HasMark, most: 5));
        // The plan's end moves to the present second, and the event is raised by hand instead of
        // waiting for a timer. No frame runs before the next check, so the mark has to vanish
        // within the raise itself.
        Bingo.activePlan!.dates = new(0, Now.Seconds, 0, 0);
        Bingo.onPlanTimerEnd.Raise();
        Assert.False(HasMark);
    }

    /// <summary>
    /// True if at least one pack module shows its container. Without a popup the chain yields null,
    /// which isn't equal to true, so this can be polled before the album is open.
    /// </summary>
    private static bool HasMark =>
        Bg.C.album.popup?.Node.FindAll<AlbumBingoPackModule>()
            .Exists(module => module.Node.Descendant("amountOfBingoPacksContainer")!.Active) == true;

    /// <summary>
    /// Rows come first in the pair. Six tiles fill 2 by 3, the seventh needs a third row, and the
    /// tenth a fourth column, so in these cases there are as many columns as rows or one more.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 3)]
    [InlineData(6, 2, 3)]
    [InlineData(7, 3, 3)]
    [InlineData(9, 3, 3)]
    [InlineData(10, 3, 4)]
    public void Small_cards_are_almost_squares(int tiles, int rows, int columns) =>
        Assert.Equal((rows, columns), CardGridLayout.GetSquareRowsAndColumns(tiles));

    [Fact]
    public void A_last_row_that_is_not_full_stands_in_the_middle()
    {
        var grid = new Node("grid", _stage.Root).Add(
            new CardGridLayout
            {
                rows = 2,
                columns = 3,
                size = new(10, 10),
            }
        );
        for (var i = 0; i < 5; i++)
            _ = new Node("tile", grid.Node);
        grid.SetTilesPosition();
        // With tiles 10 wide, the full row stands at -10, 0 and 10, while the two left over are
        // centred by themselves at -5 and 5. The two rows lie around 0 in the same way, at -5 and
        // 5.
        Assert.Equal([-10, 0, 10, -5, 5], grid.Node.Children.Select(tile => tile.Position.X));
        Assert.Equal([-5, -5, -5, 5, 5], grid.Node.Children.Select(tile => tile.Position.Y));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(GoodBingoBooster.BOOSTER_MAGNET_ID)]
    public void Where_nothing_is_on_offer_the_player_hears_how_games_bring_more(int booster)
    {
        Open();
        // In this test 0 stands for no particular booster and opens the offer of bingo items. Both
        // ways must end in the same popup.
        if (booster == 0)
            Bingo.OpenBingoItemPurchasePopup();
        else
            Bingo.OpenBingoBoosterPurchasePopup(booster);
        Assert.True(_stage.RunUntil(() => Lounge.Find<OutOfPopup>() != null));
    }

    [Fact]
    public void New_cards_are_asked_for_until_they_come()
    {
        Open(progress => progress.planState = BingoProgressModel.STATE_COMPLETE);
        var server = new DeafServer();
        Bg.C.comms.mocks.Add(server);
        Bingo.OnPlanCollectionMessageReceived(new());
        // The first request may follow directly from the message, so only the second shows that an
        // unanswered one is repeated. The limit is wide to leave room for the wait between them.
        Assert.True(_stage.RunUntil(() => server.Asked == 2, most: 120));
    }

    /// <summary>
    /// The cards are laid out again after a purchase, for example, and a bomb whose time is up must not come back then. Neither must
    /// one on a completed card.
    /// </summary>
    [Theory]
    [InlineData(60, false, true)]
    [InlineData(60, true, false)]
    [InlineData(-1, false, false)]
    public void A_bomb_lies_on_its_card_as_long_as_it_can_go_off(int seconds, bool isComplete, bool isThere)
    {
        Open(progress =>
        {
            // The sample's own bombs are removed, so that a timer view found below can only belong
            // to the one bomb on tile 5 of the first card.
            progress.tiers.ForEach(card => Array.Clear(card.bombedTiles));
            // With -1 second the bomb's time is already up when the lounge opens.
            progress.tiers[0].bombedTiles[5] = new(5) { id = 1, endDate = DateUtils.UnixTimestamp() + seconds };
        });
        if (isComplete)
            Bingo.GetTier(0)!.state = BingoTierModel.STATE_COMPLETE;
        // Set by hand to match the state, because the card wasn't complete yet when the lounge
        // opened.
        Bingo.isWaitingToCollect = isComplete;
        // No frame has run since the card was completed, so its bomb's timer must be gone at once,
        // not only after the next layout.
        Assert.Equal(isThere, Bingo.GetSubView<BombTimerView>() != null);
        Bingo.onPlanChanged.Raise();
        _stage.Run(1);
        Assert.Equal(
            (isThere, isThere),
            (Tile(0, 5).Child("bombAnim")!.Active, Bingo.GetSubView<BombTimerView>() != null)
        );
    }

    [Fact]
    public void A_bomb_waits_for_the_draw_that_may_have_set_it_off()
    {
        // The three seconds start before the lounge opens, and Open uses up at least one of them.
        // The run of 5 below therefore goes well past the end.
        Open(progress => progress.tiers[0].bombedTiles[5] = new(5) { id = 1, endDate = DateUtils.UnixTimestamp() + 3 });
        var bomb = Tile(0, 5).Child("bombAnim")!;
        // The hold takes the place of a running draw. While it lasts, the expired bomb stays
        // visible, and once it is disposed of, a second is enough for the bomb to go.
        var show = Bingo.Hold("a draw");
        _stage.Run(5);
        Assert.True(bomb.Active);
        show.Dispose();
        _stage.Run(1);
        Assert.False(bomb.Active);
    }

    [Fact]
    public void A_draw_marks_its_numbers_and_leaves_its_balls_in_the_trough()
    {
        Open();
        var draw = Bingos.TenBalls();
        Bingo.OnDrawBallMessageReceived(draw);
        Assert.True(_stage.RunUntil(() => Bingo.isInteractable));
        // The expected marks are read from the message itself, so they follow the sample draw if
        // that changes. On failure the tile's index is shown.
        foreach (var update in draw.tierUpdates)
            Assert.All(update.daubedTiles, tile => Assert.True(IsMarked(update.tierIndex, tile), $"{tile}"));
        // The ball only melts the ice of this tile, and doesn't mark it.
        Assert.False(IsMarked(0, 3));
        Assert.False(Tile(0, 3).Child("iceAnim")!.Active);
        Assert.Equal(11, Lounge.FindAll<BingoCannonTileView>().Count);
        Assert.Equal("3/3", Card(0).Descendant("progressText")!.Get<Label>()!.Text);
    }

    /// <summary>No ball has this tile's number.</summary>
    [Fact]
    public void The_full_bar_shows_which_tile_it_has_marked()
    {
        Open(progress => progress.currentBarBooster = BingoGoodsExtension.RANDOM_DAUBE);
        Bingo.OnDrawBallMessageReceived(Bingos.RandomMark());
        var target = Bingo.GetBoosterSprite(BingoGoodsExtension.RANDOM_DAUBE);
        var layer = Lounge.Find<BoosterDeliveryView>()!.Node;
        // The flight is over by the time the lounge is interactable again, so the shortest
        // distance is recorded while polling. The condition below measures as a side effect and
        // only its return value ends the run.
        var nearest = float.MaxValue;
        Assert.True(
            _stage.RunUntil(() =>
            {
                foreach (var flyer in layer.FindAll<Picture>().Where(picture => picture.Sprite == target))
                    nearest = Math.Min(nearest, SKPoint.Distance(flyer.Node.WorldCenter, Tile(1, 13).WorldCenter));
                return Bingo.isInteractable;
            })
        );
        // If no picture with the booster's sprite ever appears, the distance stays at
        // float.MaxValue and this fails too. The tolerance allows for measuring only at each poll,
        // not at the exact moment of arrival.
        Assert.InRange(nearest, 0, 10);
    }

    [Theory]
    // Seconds for which the curtain has been rising when another popup hides the lounge.
    [InlineData(0)]
    [InlineData(0.1)]
    public void A_curtain_rises_though_another_popup_hides_the_lounge_meanwhile(double rising)
    {
        Open();
        var curtain = Lounge.Find<TransitionScreenView>()!;
        var cloth = curtain.Node.Child("cloth")!;
        curtain.Run(curtain.TransitionToIdleOn());
        _stage.Run(1);
        Assert.True(cloth.Active);
        // Above 0 the curtain is already on its way up when the popup comes; at 0 it starts only
        // after the lounge has been hidden. Both orders must end with the cloth gone.
        if (rising > 0)
            Raise();
        var other = MessagePopup.Create("Hello!");
        // The lounge isn't removed but only hidden, so it comes back when the message is closed.
        Bg.C.popups.ShowPopup(other, removeCurrent: false, fifo: false);
        Assert.True(_stage.RunUntil(() => !Lounge.IsActiveInTree));
        if (rising == 0)
            Raise();
        _stage.Run(1);
        other.OnCloseClick();
        Assert.True(_stage.RunUntil(() => Lounge.IsActiveInTree));
        _stage.Run(1);
        Assert.False(cloth.Active);

        void Raise()
        {
            // The feature runs this routine, whereas the curtain itself ran the closing one above.
            // In the case of 0, the curtain's nodes are inactive at this moment.
            Bingo.baseFeature.StartRoutine(curtain.TransitionToIdleOff());
            _stage.Run(rising);
        }
    }

    /// <summary>The player may change boosters while the first one's highlight still fades in, or later.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(1)]
    public void Only_the_chosen_booster_is_bright(double seconds)
    {
        Open();
        Bingo.SetBoosterSelection("joker");
        _stage.Run(seconds);
        Bingo.SetBoosterSelection("blockBreaker");
        _stage.Run(1);
        Assert.Equal((1, true), (AlphaOf("blockBreaker"), AlphaOf("joker") < 0.5f));

        // Multiplies the alpha of the button by that of each ancestor, since the dimming may sit
        // on any of them: a button at 1 below a parent at 0.4 gives 0.4. The chosen booster must
        // reach exactly 1, so nothing above it may be dimmed.
        static float AlphaOf(string booster)
        {
            var alpha = 1f;
            for (var node = Bingo.GetBoosterButton(booster)!.Node; node != null; node = node.Parent)
                alpha *= node.Alpha;
            return alpha;
        }
    }

    /// <summary>After the click, the rest takes a quarter of the time.</summary>
    [Fact]
    public void A_click_hurries_what_is_shown()
    {
        Open();
        Bingo.OnDrawBallMessageReceived(Bingos.TenBalls());
        _stage.Run(0.5);
        var pointer = _stage.Scene.System<Pointer>();
        pointer.Press(new(640, 590));
        pointer.Release(new(640, 590));
        Assert.True(_stage.RunUntil(() => Bingo.isInteractable, most: 4));
        // The hurry must end with the draw. A clock left at another scale would change the speed
        // of whatever the scene shows next.
        Assert.Equal(1, _stage.Scene.Clock.Scale);
    }

    [Fact]
    public void The_close_button_leaves_while_a_draw_marks_the_cards()
    {
        Open();
        Bingo.OnDrawBallMessageReceived(Bingos.TenBalls());
        Assert.True(_stage.RunUntil(() => Lounge.FindAll<BingoCannonTileView>().Count == 11));
        // While the cannon fires, everything round the cards is faded.
        _stage.Run(1.5);
        // Makes sure that the draw is still going on. Otherwise the click below would only prove
        // that an idle lounge can be closed.
        Assert.False(Bingo.isInteractable);
        Click(Lounge.Find<CloseButton>()!.Node);
        Assert.False(Bingo.isLoungeOpen);
    }

    /// <summary>
    /// The answer to a collected card is lost, and the server doesn't tell the progress, either. This request isn't repeated.
    /// </summary>
    [Fact]
    public void A_prize_that_nobody_pays_shuts_nobody_in()
    {
        Open(progress => progress.tiers[0].state = BingoTierModel.STATE_COMPLETE);
        var server = new DeafServer { Answer = [1] };
        Bg.C.comms.mocks.Add(server);
        var collect = Lounge.Find<GreatMoment>()!.Node.Descendant("button")!.Get<Button>()!;
        Assert.True(_stage.RunUntil(() => collect.IsUsable));
        collect.Click();
        // Reports the failure to the controller directly, as the connection would after losing the
        // answer.
        Bingo.OnErrorReceived("H4", "lost");
        _stage.Run(5);
        // Five seconds after the error there is still only the one request, so the way out below
        // doesn't depend on another attempt.
        Assert.Equal(1, server.Asked);
        Click(Lounge.Find<FeatureMessageContainerView>()!.Node.Descendant("closeBtn")!);
        Assert.False(Bingo.isLoungeOpen);
    }

    [Fact]
    public void The_plans_prize_waits_until_the_last_completed_card_is_collected()
    {
        Open(progress =>
        {
            (progress.planState, progress.currentNumberOfTiers) = (BingoProgressModel.STATE_COMPLETE, 5);
            progress.tiers[0].state = BingoTierModel.STATE_COMPLETE;
        });
        // Plan and card are both complete from the start, but only the card's notice may show.
        Assert.Equal((true, false), Notices());
        Bingo.OnTierCollectionMessageReceived(new() { tierIndex = 0 });
        // Both values are compared together, so a moment in which both notices or neither are on
        // doesn't end the wait.
        Assert.True(_stage.RunUntil(() => Notices() == (false, true)));

        static (bool Card, bool Plan) Notices() =>
            (Lounge.Find<BingoCardWonView>()!.isOn, Lounge.Find<BingoPlanCollectionView>()!.isOn);
    }

    /// <summary>If the connection breaks when the player takes the first balls, the server may not have heard of it.</summary>
    [Fact]
    public void The_welcome_comes_in_the_open_lounge_too()
    {
        Open();
        // Filling the progress a second time, with the lounge already open, acts like a server
        // that still regards the player as new.
        SampleBingo.Fill(progress => progress.completedFtue = false);
        var balls = Lounge.Find<BingoFtueView>()!.Node.Descendant("collectButton")!;
        Assert.True(_stage.RunUntil(() => balls.IsActiveInTree));
    }

    [Fact]
    public void Escape_closes_an_explanation_before_the_lounge()
    {
        const string Joker = $"{BaseBingoController.FTUE_BOOSTER}joker";
        // This has to come before Open, because the explanation is expected to be showing as soon
        // as the lounge is ready.
        Bingo.SetLocalFTUEState(Joker, false);
        Open();
        var explanation = Lounge.Descendant("ftueContainers")!.Child("joker")!;
        Assert.True(explanation.Active);
        var escape = _stage.Scene.System<Keyboard>().Back;
        escape.Press();
        // No frame runs between press and check: the first press alone closes the explanation and
        // records it as seen, and the lounge stays open for the second.
        Assert.Equal((false, true, true), (explanation.Active, Bingo.IsLocalFtueComplete(Joker), Bingo.isLoungeOpen));
        escape.Press();
        Assert.False(Bingo.isLoungeOpen);
    }

    /// <summary>The curtain rises again even if the server doesn't send the next cards.</summary>
    [Fact]
    public void A_collected_card_lights_a_star_and_others_are_asked_for_behind_a_curtain()
    {
        Open(progress => progress.tiers[0].state = BingoTierModel.STATE_COMPLETE);
        Assert.True(Bingo.isWaitingToCollect);
        Assert.Equal(3, Stars());
        Bingo.OnTierCollectionMessageReceived(new() { tierIndex = 0, goods = new(new GoodCoins(2500)) });
        var cloth = Lounge.Descendant("cloth")!;
        Assert.True(_stage.RunUntil(() => cloth.Active));
        Assert.Equal(4, Stars());
        Assert.False(Bingo.isWaitingToCollect);
        // Nothing behind the curtain can be clicked, not even the close button.
        _stage.Run(0.1);
        var pointer = _stage.Scene.System<Pointer>();
        // Whatever lies on top at the centre of a button must belong to the cloth. A point where
        // nothing is hit gives null and fails as well.
        foreach (var button in Lounge.FindAll<Button>())
            Assert.True(pointer.HitAt(button.Node.WorldCenter)?.IsBelow(cloth), button.Node.Name);
        Assert.True(_stage.RunUntil(() => !cloth.Active));

        static int Stars() =>
            Lounge
                .Find<BingoRequiredTiersView>()!
                .Node.Child("container")!
                .Children.Count(star => star.Child("lit")!.Active);
    }

    [Fact]
    public void Three_cards_lie_on_two_pages_that_follow_each_other_round()
    {
        Open(progress =>
        {
            var card = SampleBingo.Card(progress.tiers[0].numberedTiles, new('0', 25), 0, 2);
            card.bombedTiles[4] = new(4) { id = 1, tierIndex = 2 };
            progress.tiers.Add(card);
        });
        // Two cards share the first page and the third has the second to itself. Going on from the
        // last page leads to the first, and going back from the first leads to the last.
        Assert.Equal([true, true, false], Faces());
        Turn("nextPage");
        Assert.Equal([false, false, true], Faces());
        // Alone on its page, the card stands at x = 640, and its bomb must be fully opaque
        // although the page was hidden when the lounge opened.
        Assert.Equal(640, Card(2).WorldCenter.X);
        Assert.Equal(1, Tile(2, 4).Descendant("bombSprite")!.Alpha);
        Turn("nextPage");
        Assert.Equal([true, true, false], Faces());
        Turn("previousPage");
        Assert.Equal([false, false, true], Faces());

        void Turn(string arrow)
        {
            Lounge.Descendant(arrow)!.Get<Button>()!.Click();
            Assert.False(Bingo.isInteractable);
            _stage.Run(0.6);
            Assert.True(Bingo.isInteractable);
        }
    }

    /// <summary>Six pairs on each of two cards use up all twelve colours.</summary>
    [Fact]
    public void Each_pair_of_magnets_has_a_colour_of_its_own()
    {
        Open(progress =>
        {
            foreach (var card in progress.tiers)
                for (var i = 0; i < 12; i++)
                    card.magnetizedTiles[i] = 11 - i;
        });
        var pairs = Enumerable.Range(0, 2).SelectMany(card => Enumerable.Range(0, 6).Select(i => (card, i)));
        Assert.Equal(12, pairs.Select(pair => ColorOf(pair.card, pair.i)).Distinct().Count());
        // Tile 9 is the other end of the pair that starts at 2, as 11 - 2 = 9, so both rings must
        // have one colour.
        Assert.Equal(ColorOf(1, 2), ColorOf(1, 9));

        static SKColor ColorOf(int card, int tile) =>
            Assert.IsType<TileRingPainter>(Tile(card, tile).Descendant("magnetsGlow")!.Get<Panel>()!.Painter).Color;
    }

    /// <summary>A booster lights up the tiles that take it, and a click beside the cards puts it back.</summary>
    [Theory]
    [InlineData(GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER, 4)]
    [InlineData(GoodBingoBooster.NAME_BOOSTER_JOKER, 21)]
    [InlineData(GoodBingoBooster.NAME_BOOSTER_MAGNET, 13)]
    public void A_booster_can_be_used_where_it_helps(string booster, int tiles)
    {
        Open();
        Bingo.UpdateBoosterInventory(new() { [booster] = 1 });
        Bingo.SetBoosterSelection(booster);
        _stage.Run(1);
        // These numbers follow from the tiles of the sample progress and must be counted again if
        // that changes.
        Assert.Equal(tiles, Chosen());
        var pointer = _stage.Scene.System<Pointer>();
        pointer.Press(new(120, 640));
        pointer.Release(new(120, 640));
        _stage.Run(1);
        Assert.Equal(0, Chosen());

        // The pattern also passes over tiles that have no such child, where the lookup gives null.
        static int Chosen() =>
            Lounge.FindAll<BingoTileView>().Count(tile => tile.Node.Child("choice") is { Active: true });
    }

    [Fact]
    public void A_double_click_chooses_a_booster_too()
    {
        Open();
        var button = Bingo.GetBoosterButton(GoodBingoBooster.NAME_BOOSTER_JOKER)!.Node.WorldCenter;
        var pointer = _stage.Scene.System<Pointer>();
        // If each click switched the choice over, the second would undo the first and no tile
        // would be lit at the end.
        for (var i = 0; i < 2; i++)
        {
            pointer.Press(button);
            pointer.Release(button);
            _stage.Run(0.15);
        }
        _stage.Run(1);
        Assert.Contains(Lounge.FindAll<BingoTileView>(), tile => tile.Node.Child("choice") is { Active: true });
    }

    /// <summary>
    /// Opens the lounge with the sample progress, altered by the given change if there is one. The
    /// extra second lets the opening settle, and counts towards any time limit set in that change.
    /// </summary>
    private void Open(Action<BingoProgressModel>? change = null)
    {
        SampleBingo.Open(change);
        Assert.True(_stage.RunUntil(() => Bingo.popup is { isDisplayed: true }));
        _stage.Run(1);
    }

    /// <summary>
    /// Goes through the pointer at the node's centre, so whatever lies on top there receives the
    /// click. A covered button therefore makes the test fail.
    /// </summary>
    private void Click(Node node)
    {
        var pointer = _stage.Scene.System<Pointer>();
        pointer.Press(node.WorldCenter);
        pointer.Release(node.WorldCenter);
        _stage.Run();
    }

    /// <summary>
    /// Inactive cards are included, so that an index means the same card whichever page is showing.
    /// </summary>
    private static Node Card(int index) => Lounge.FindAll<BingoCardView>(includeInactive: true)[index].Node;

    private static Node Tile(int card, int index) => Card(card).FindAll<BingoTileView>()[index].Node;

    private static bool IsMarked(int card, int index) =>
        Tile(card, index).Child("token")!.Children.Any(checker => checker.Active);

    private static bool[] Faces() =>
        [.. Lounge.FindAll<BingoCardView>().Select(card => card.Node.Child("side")!.Active)];

    /// <summary>
    /// Counts the requests it hears and gives each the same answer, which is null unless a test
    /// sets one.
    /// </summary>
    private sealed class DeafServer : MockComms
    {
        public int Asked { get; private set; }

        public object?[]? Answer { get; init; }

        [Answer("H2")]
        private object?[]? Hear()
        {
            Asked++;
            return Answer;
        }
    }
}
