/*
 * Runs the lounge on a headless stage and plays the server by calling the controller's
 * On...MessageReceived methods. Requests go to Silence, a proxy that answers nothing and notes
 * their names in Asked, so a test can count what a click has sent. Most tests begin with Open,
 * which fills the sample progress, waits for the lounge and clears Asked. Then they let time pass
 * with Run or RunUntil and look at the views, often with AssertAtRest. Problems that the scene
 * reports are collected and fail the test at its end.
 */
using System.Reflection;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The lounge of the tile matching without a server. The tests call it as the server's messages would.</summary>
public sealed class TileMatchingViewsTests : IDisposable
{
    /// <summary>
    /// Each word is a tile: its kind and id, and after the x its quantity. There are two tiles of
    /// C4 here, so one more makes a match of three.
    /// </summary>
    private const string Before = "C1 C4 C4x2 C3";

    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];
    private readonly ITileMatchingCommunications _comms = DispatchProxy.Create<ITileMatchingCommunications, Silence>();

    public TileMatchingViewsTests()
    {
        // Must come before the client is opened, so that failures during its start are noted as
        // well.
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
    }

    private static BgTileMatchingController Tiles => Bg.C.tileMatching;

    /// <summary>
    /// There is a popup only while the lounge is open, so this can be used after Open and not
    /// before.
    /// </summary>
    private static Node Lounge => Tiles.popup!.Node;

    /// <summary>
    /// The object that DispatchProxy creates implements the interface and is derived from Silence,
    /// so the cast leads to the notes.
    /// </summary>
    private List<string> Asked => ((Silence)(object)_comms).Asked;

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    /// <summary>
    /// In the third case the drawn C4 lands at place 3 beside C4 and C4x2. The three vanish, which
    /// leaves "C1 C3" and brings 4 stars, so 34/50 becomes 38/50. The tiles of the kinds I, B and G
    /// are put at the end and leave the bar again, and of these only Ix6 brings stars.
    /// </summary>
    [Theory]
    // The place of the drawn tile, the bar with it, the bar afterwards, and the stars that it brings.
    [InlineData(4, "C1 C4 C4x2 C3 C2", "C1 C4 C4x2 C3 C2", 0)]
    [InlineData(1, "C1 C1 C4 C4x2 C3", "C1 C1 C4 C4x2 C3", 0)]
    [InlineData(3, "C1 C4 C4x2 C4 C3", "C1 C3", 4)]
    [InlineData(4, "C1 C4 C4x2 C3 Ix6", "C1 C4 C4x2 C3", 6)]
    [InlineData(4, "C1 C4 C4x2 C3 Bx3", "C1 C4 C4x2 C3", 0)]
    [InlineData(4, "C1 C4 C4x2 C3 G", "C1 C4 C4x2 C3", 0)]
    public void A_drawn_tile_comes_to_rest_where_the_server_says(int place, string placed, string after, int stars)
    {
        Open();
        Tiles.OnTileDrawnMessageReceived(SampleTiles.Draw(place, placed, after, stars));
        // The draw locks the controller as soon as the message is received, before any time
        // passes.
        Assert.False(Tiles.isInteractable);
        Assert.True(_stage.RunUntil(() => Tiles.isInteractable, most: 5));
        AssertAtRest(after);
        Assert.Equal($"{34 + stars}/50", Lounge.Descendant("tier")!.Find<ProgressBar>()!.txtField!.Text);
    }

    [Theory]
    // The seconds after which the connection is back and the server tells how far the player is.
    [InlineData(0.1)]
    [InlineData(0.5)]
    [InlineData(0.7)]
    [InlineData(1)]
    [InlineData(1.5)]
    public void A_match_that_is_cut_short_leaves_nothing_behind(double seconds)
    {
        Open();
        Tiles.OnTileDrawnMessageReceived(SampleTiles.Draw(3, "C1 C4 C4x2 C4 C3", "C1 C3", 4));
        _stage.Run(seconds);
        // The new bar has nothing in common with the bars before and after the match, so whatever
        // is left of them is noticed. The message must also unlock the controller at once,
        // although the match is still being shown.
        SampleTiles.Fill(progress => progress.tileContainer.tiles = SampleTiles.Bar("C2 C5 C1"));
        Assert.True(Tiles.isInteractable);
        // Gives leftover animations the time to do harm: they could still move tiles, show the
        // star or deliver stars after the new bar was set.
        _stage.Run(2);
        AssertAtRest("C2 C5 C1");
        var bar = Lounge.Find<TileMatchingTileContainerView>()!.Node;
        Assert.False(bar.Child("starView")!.Active);
        Assert.Empty(bar.Child("starsDeliveryContainer")!.Children);
    }

    [Fact]
    public void First_steps_wait_until_a_prize_was_taken()
    {
        Open(
            progress =>
            {
                (progress.currentTier, progress.tierState) = (1, TileMatchingProgressModel.STATE_COMPLETE);
                progress.tileContainer.tiles = [];
            },
            isNew: true
        );
        Assert.False(Tiles.needToShowMainFtue);
        // Nothing else is changed, so the unclaimed prize alone has held the first steps back.
        Tiles.progress!.tierState = TileMatchingProgressModel.STATE_PLAYING;
        Assert.True(Tiles.needToShowMainFtue);
    }

    /// <summary>For the server, the momentum may end a moment earlier than for the client.</summary>
    [Fact]
    public void Momentum_that_ran_out_before_a_draw_goes_dark()
    {
        // An own change is given because the one that Open uses by default switches the momentum
        // off, and here it has to glow at first.
        Open(progress => progress.tileContainer.tiles = SampleTiles.Bar(Before));
        var glow = Lounge.Descendant("boosterBar")!.Child("momentumGlow")!;
        Assert.Equal(1, glow.Alpha);
        // The bar is the same as without the ending, so the zeros for the momentum are the only
        // news besides the tile.
        var drawn = SampleTiles.Draw(4, $"{Before} C2");
        (drawn.tileContainer.momentumIndex, drawn.tileContainer.momentumEndDate) = (0, 0);
        Tiles.OnTileDrawnMessageReceived(drawn);
        Assert.True(_stage.RunUntil(() => glow.Alpha == 0, most: 5));
        Assert.False(Lounge.Descendant("momentum")!.Child("timerOnContainer")!.Active);
    }

    /// <summary>The lobby's badge needs the new number of draws as soon as the plan is received.</summary>
    [Fact]
    public void A_plan_tells_the_draws_that_were_won_meanwhile()
    {
        SampleTiles.Fill(progress => progress.mainCurrencyBalance = 0);
        List<long> told = [];
        // The balance is read inside the callback, because afterwards it would be right even if it
        // were set too late.
        Tiles.onPlanChanged.Add(() => told.Add(Tiles.mainCurrencyBalance));
        var plan = Tiles.activePlan!;
        // Id, paths and dates are those of the known plan, so the draws are what differs.
        Tiles.OnPlanMessageReceived(
            new()
            {
                id = plan.id,
                assetPaths = plan.assetPaths,
                dates = plan.dates,
                mainCurrencyBalance = 5,
            }
        );
        // A single entry shows that the listeners were called once, and the 5 that the balance was
        // set before that.
        Assert.Equal([5], told);
    }

    [Fact]
    public void The_prize_that_is_paid_counts_and_not_the_one_that_was_known()
    {
        Open(progress => progress.tierState = TileMatchingProgressModel.STATE_COMPLETE);
        var coins = Bg.M.player.balance;
        Tiles.OnCollectTierMessageReceived(
            new() { planState = TileMatchingProgressModel.STATE_PLAYING, goods = new(new GoodCoins(4_000)) }
        );
        // Waits for any change and not for the right sum, so that a wrong prize shows up as a
        // wrong number below.
        Assert.True(_stage.RunUntil(() => Bg.M.player.balance != coins, most: 10));
        Assert.Equal(coins + 4_000, Bg.M.player.balance);
    }

    [Theory]
    [InlineData(TileMatchingProgressModel.STATE_PLAYING, "2/5")]
    // The great prize was paid, and the tiers go on without end.
    [InlineData("R", "2")]
    public void Only_tiers_before_the_great_prize_lead_to_it(string planState, string tier)
    {
        Open(progress =>
            (progress.planState, progress.tierState) = (planState, TileMatchingProgressModel.STATE_COMPLETE)
        );
        // "2/5" comes with the hint that the great prize is nearer. Once that prize is paid, the
        // level stands alone as "2" and the hint is hidden.
        Assert.Equal(tier != "2", Lounge.Descendant("tierCollection")!.Descendant("nearer")!.Active);
        Assert.Equal($"LVL {tier}", Lounge.Descendant("tierLevelText")!.Get<Label>()!.Text);
    }

    [Fact]
    public void After_the_prize_of_the_plan_comes_no_second_one()
    {
        Open(progress => progress.planState = TileMatchingProgressModel.STATE_COMPLETE);
        Tiles.OnCollectPlanMessageReceived(
            new() { planState = TileMatchingProgressModel.STATE_COMPLETE, goods = new(new GoodCoins(4_000)) }
        );
        // Waits for the first request of whatever kind. It has to ask for the progress, and not to
        // collect once more.
        Assert.True(_stage.RunUntil(() => Asked.Count > 0, most: 10));
        Assert.Equal([nameof(_comms.SendGetTileMatchingPlanProgressCommand)], Asked);
    }

    /// <summary>A click during the animation may be a mistake, so it mustn't cost the player another draw.</summary>
    [Theory]
    [InlineData(4, $"{Before} C2", null, 0)]
    [InlineData(3, "C1 C4 C4x2 C4 C3", "C1 C3", 4)]
    public void A_click_on_a_tower_during_a_draw_draws_nothing(int place, string placed, string? after, int stars)
    {
        Open();
        var tower = Lounge.FindAll<TileMatchingTileStacksItemView>()[1].Node.Get<Button>()!;
        // This click is the one that may send a request. The message that follows stands for its
        // answer.
        tower.Click();
        Tiles.OnTileDrawnMessageReceived(SampleTiles.Draw(place, placed, after, stars));
        _stage.Run(0.2);
        // By now the draw's animation is running, with a match in one case and without in the
        // other.
        tower.Click();
        Assert.True(_stage.RunUntil(() => Tiles.isInteractable, most: 10));
        // A click that was only put off until the animation ended would send its request in this
        // time.
        _stage.Run(0.5);
        Assert.Single(Asked);
    }

    [Fact]
    public void The_hammer_hits_the_tile_that_is_clicked_or_is_put_away()
    {
        Open();
        var hammer = Lounge.Find<TileMatchingBoosterButtonHammerView>()!.Node.Get<Button>()!;
        hammer.Click();
        _stage.Run(1.1);
        // The click on the button only takes the hammer up. Nothing is sent before a tile is hit.
        Assert.True(Lounge.Find<TileMatchingActiveHammerBoosterView>()!.isActive);
        // This click hits no tile at all.
        Click(new(640, 60));
        Assert.False(Lounge.Find<TileMatchingActiveHammerBoosterView>()!.isActive);
        Assert.Empty(Asked);
        hammer.Click();
        _stage.Run(0.1);
        // This place of the bar is empty.
        Click(new(946, 480));
        Assert.Empty(Asked);
        // The points are places on the stage, so they depend on the lounge's layout. This one lies
        // on a tile, and a single request shows that the clicks before it have sent nothing.
        Click(new(530, 480));
        Assert.Equal([nameof(_comms.SendUseHammerBoosterCommand)], Asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hammer_s_own_button_puts_it_away(bool isBarFull)
    {
        // With a full bar, the hammer is in use to save the player. Its button has to put it away
        // in that case, too.
        Open(progress => progress.tileContainer.isBarFull = isBarFull);
        Tiles.OnReviveWithHammer();
        _stage.Run(0.1);
        Lounge.Find<TileMatchingBoosterButtonHammerView>()!.Node.Get<Button>()!.Click();
        Assert.False(Lounge.Find<TileMatchingActiveHammerBoosterView>()!.isActive);
    }

    [Fact]
    public void What_is_bought_while_something_else_flies_is_shown_after_it()
    {
        Open();
        var (shown, coins) = (Tiles.GetSubView<FeaturePurchaseSuccessfullView>()!, Bg.M.player.balance);
        Tiles.OnPurchaseSuccessfull(new(new GoodCoins(1_000)));
        Take();
        _stage.Run(0.2);
        // The first purchase is still flying to the balance, so the second has to wait for its
        // turn.
        Tiles.OnPurchaseSuccessfull(new(new GoodCoins(500)));
        // Exactly 1000 more: the second purchase mustn't be counted before it is taken.
        Assert.True(_stage.RunUntil(() => Bg.M.player.balance == coins + 1_000, most: 10));
        _stage.Run(5);
        Assert.True(shown.isActive);
        Take();
        Assert.True(_stage.RunUntil(() => !shown.isActive, most: 10));
        Assert.Equal(coins + 1_500, Bg.M.player.balance);

        // Single fails if there is no usable button or more than one, so a click can't go to the
        // wrong one.
        void Take() => shown.Node.FindAll<Button>().Single(button => button.IsUsable).Click();
    }

    /// <summary>The gems were bought to play on with a full shelf, which is lost if the plan ends meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Escape_takes_what_was_bought_and_not_what_it_was_bought_for(bool hasPlanEnded)
    {
        Open(progress => progress.tileContainer.isBarFull = true);
        var (bought, full) = (
            Tiles.GetSubView<FeaturePurchaseSuccessfullView>()!,
            Lounge.Find<TileMatchingReviveView>()!
        );
        // The offer for the full shelf has to be there before the purchase covers it. Only then
        // can the test tell whether Escape closes one or both.
        Assert.True(_stage.RunUntil(() => full.isActive, most: 10));
        var gems = Bg.M.player.gemBalance;
        Tiles.OnPurchaseSuccessfull(new(new GoodGem(20)));
        if (hasPlanEnded)
            Tiles.onPlanTimerEnd.Raise();
        _stage.Run(1);
        Bg.C.backButton.BackButtonClicked!();
        Assert.True(_stage.RunUntil(() => !bought.isActive, most: 10));
        _stage.Run(0.5);
        // The gems are paid either way. The offer to play on is still open unless the plan has
        // ended, and no request was sent, neither to revive nor to give up.
        Assert.Equal((gems + 20, !hasPlanEnded, 0), (Bg.M.player.gemBalance, full.isActive, Asked.Count));
    }

    [Fact]
    public void Escape_leaves_the_lounge_and_gives_no_full_shelf_up()
    {
        Open(progress => progress.tileContainer.isBarFull = true);
        Assert.True(_stage.RunUntil(() => Lounge.Find<TileMatchingReviveView>()!.isActive, most: 10));
        _stage.Run(1);
        Bg.C.backButton.BackButtonClicked!();
        Assert.True(_stage.RunUntil(() => !Tiles.isLoungeOpen, most: 5));
        // Leaving has to keep the decision open. Giving up needs a request of its own.
        Assert.DoesNotContain(nameof(_comms.SendReviveDeny), Asked);
    }

    /// <summary>
    /// The player draws once, and then goes on with clicks, with Escape, or with the key that has drawn the tile.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void The_first_steps_end_and_leave_the_bar_as_it_is(Key? key)
    {
        // The first steps belong to tier 1 and an empty bar. The new container also drops the
        // sample's momentum.
        Open(
            progress => (progress.currentTier, progress.tileContainer) = (1, new() { tiles = SampleTiles.Bar("") }),
            isNew: true
        );
        var guide = Lounge.Find<TileMatchingMainFtueView>()!;
        Assert.True(_stage.RunUntil(() => guide.isActive));
        var keyboard = _stage.Scene.System<Keyboard>();
        if (key == Key.Enter)
        {
            // The tower keeps the focus after the draw, so the later presses of Enter reach it
            // again unless the guide takes them.
            keyboard.Focus(Lounge.FindAll<TileMatchingTileStacksItemView>()[2].Node.Get<Button>()!);
            keyboard.Down(Key.Enter);
            _stage.Run(0.1);
        }
        else
            Click(new(634, 240));
        // Every way to begin must have led to one draw. The message below is its answer.
        Assert.Single(Asked);
        Tiles.OnTileDrawnMessageReceived(SampleTiles.Draw(0, "C4"));
        // Each of the six rounds turns one page. The second before it gives the page time to
        // accept the key or click.
        for (var i = 0; i < 6; i++)
        {
            _stage.Run(1);
            Assert.True(guide.isActive);
            if (key == Key.Escape)
                Tiles.OnBackClick();
            else if (key == Key.Enter)
                keyboard.Down(Key.Enter);
            else
                // The boosters are explained, too, but can't be used yet.
                Click(Lounge.Find<TileMatchingBoosterButtonTwinView>()!.Node.WorldCenter);
        }
        // The die, explained last, has to be clicked itself.
        _stage.Run(1);
        Assert.True(guide.isActive);
        Click(Lounge.Find<TileMatchingSelectDieButtonView>()!.Node.WorldCenter);
        _stage.Run(0.1);
        Assert.False(guide.isActive);
        // Still the one draw from the beginning: neither the clicks nor the repeated Enter have
        // drawn again while they turned the pages.
        Assert.Single(Asked);
        AssertAtRest("C4");
        Assert.False(Tiles.needToShowMainFtue);
    }

    /// <summary>The player had drawn the last tile when the program closed.</summary>
    [Fact]
    public void First_steps_that_were_broken_off_go_on_with_the_drawn_tile()
    {
        // The player has no draws left, and the tile is in the bar already. A guide that insisted
        // on a draw could never be finished.
        Open(
            progress =>
            {
                (progress.currentTier, progress.mainCurrencyBalance) = (1, 0);
                progress.tileContainer = new() { tiles = SampleTiles.Bar("C4") };
            },
            isNew: true
        );
        var guide = Lounge.Find<TileMatchingMainFtueView>()!;
        Assert.True(_stage.RunUntil(() => guide.isActive));
        for (var i = 0; i < 6; i++)
        {
            _stage.Run(1);
            Tiles.OnBackClick();
        }
        _stage.Run(1);
        Click(Lounge.Find<TileMatchingSelectDieButtonView>()!.Node.WorldCenter);
        _stage.Run(0.1);
        Assert.Equal((false, false), (guide.isActive, Tiles.needToShowMainFtue));
        // The steps end without a request, as there was nothing left to draw.
        Assert.Empty(Asked);
    }

    /// <summary>
    /// Compares the whole bar with the expected one, empty places included, and then checks that
    /// each tile lies still at its place. Call it when the animations should be over.
    /// </summary>
    private static void AssertAtRest(string tiles)
    {
        var expected = SampleTiles.Bar(tiles);
        var places = Lounge.Find<TileMatchingTileContainerView>()!.Node.FindAll<TileMatchingTileItemView>();
        // The order of the views in the tree needn't be their order on the screen, so they are
        // sorted from left to right.
        places.Sort((one, other) => one.position.X.CompareTo(other.position.X));
        Assert.Equal(
            expected.Select(tile => (tile.tileType, tile.id, tile.quantity)),
            places.Select(place => (place.tileData.tileType, place.tileData.id, place.tileData.quantity))
        );
        foreach (var place in places)
        {
            var body = place.Node.Descendant("body")!;
            Assert.Equal(!place.tileData.isEmpty, body.Active);
            // Half a unit is allowed for rounding. Size and opacity must be exactly back at 1,
            // because an animation that was broken off would leave them in between.
            if (body.Active)
                Assert.True(
                    (body.WorldCenter - place.position).Length < 0.5f && body.Alpha == 1 && body.Scale.X == 1,
                    $"{place.Node.Name} {body.WorldCenter} {place.position} {body.Alpha} {body.Scale}"
                );
        }
    }

    /// <summary>The back key closes the explanation, but not the lounge while a draw is being shown.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_key_that_leads_back_and_a_click_anywhere_close_what_explains_a_tile(bool isKey)
    {
        Open();
        var page = Lounge.Find<TileMatchingNewTileFtueView>()!;
        // Stands for a draw that is being shown. It lasts until the method ends, so it also covers
        // the second press of the back key.
        using var draw = Tiles.Hold("a draw");
        Tiles.baseFeature.StartRoutine(page.ShowFtue(SampleTiles.Bar("Bx3")[0]));
        _stage.Run(1.1);
        if (isKey)
            Tiles.OnBackClick();
        else
            Click(new(100, 600));
        _stage.Run(0.1);
        Assert.Equal((false, true), (page.isActive, Tiles.isLoungeOpen));
        // The explanation is gone, so this press is meant for the lounge, which has to stay open
        // as long as the draw is held.
        Tiles.OnBackClick();
        Assert.True(Tiles.isLoungeOpen);
    }

    /// <summary>The momentum lies in the light while it is explained, and has an explanation of its own.</summary>
    [Fact]
    public void Clicks_on_the_momentum_turn_the_pages_about_the_first_match()
    {
        Open();
        var pages = Lounge.Find<TileMatchingMatchThreeFtueView>()!;
        Tiles.baseFeature.StartRoutine(pages.ShowFtue());
        for (var page = 0; page < 2; page++)
        {
            // A page doesn't accept a click right after it has appeared, so each one gets a bit
            // more than a second.
            _stage.Run(1.1);
            Assert.True(pages.isActive);
            // The click must go to the pages and not open the momentum's own explanation. Two
            // clicks are enough for the two pages.
            Click(Lounge.Find<TileMatchingTileContainerMomentumView>()!.Node.WorldCenter);
        }
        _stage.Run(0.1);
        Assert.False(pages.isActive);
    }

    /// <summary>The first click comes when nobody can have read the explanation, and so changes nothing.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_click_on_a_tower_behind_an_explanation_closes_it_and_draws_once(bool isOnTower, int draws)
    {
        Open(progress => progress.tileContainer.tiles = SampleTiles.Bar("C1"));
        // Makes the client forget which tiles it has explained, or the page for the drawn tile
        // might not come.
        Tiles.ResetNewTileFtues();
        var page = Lounge.Find<TileMatchingNewTileFtueView>()!;
        var tower = Lounge.FindAll<TileMatchingTileStacksItemView>()[^1].Node.WorldCenter;
        Tiles.OnTileDrawnMessageReceived(SampleTiles.Draw(1, "C1 Ix6", "C1", 6));
        Assert.True(_stage.RunUntil(() => page.isActive, most: 5));
        // After 0.3 seconds the click comes too early and is ignored. The second that follows
        // makes the next click count.
        _stage.Run(0.3);
        Click(tower);
        _stage.Run(1);
        Assert.True(page.isActive);
        Click(isOnTower ? tower : new(100, 600));
        Assert.True(_stage.RunUntil(() => !page.isActive, most: 1));
        // The draw behind the explanation may still be shown, so a click that reaches the tower
        // can send its request later. Either that request or the unlocked controller ends the
        // wait.
        Assert.True(_stage.RunUntil(() => Tiles.isInteractable || Asked.Count > 0, most: 10));
        _stage.Run(0.5);
        // With 0 draws this is an empty list, so a click beside the tower must have sent nothing.
        Assert.Equal(Enumerable.Repeat(nameof(_comms.SendDrawTileCommand), draws), Asked);
    }

    /// <summary>
    /// Opens the lounge with the sample progress after the given change. Without one, the bar is
    /// that of Before and the momentum is off, so a test that passes its own change keeps the
    /// sample's momentum unless it resets it.
    /// </summary>
    private void Open(Action<TileMatchingProgressModel>? change = null, bool isNew = false)
    {
        // Has to be set before the lounge opens, so that the requests of the opening already go to
        // the proxy.
        Tiles.comms = _comms;
        SampleTiles.Open(
            change
                ?? (
                    progress =>
                    {
                        progress.tileContainer.tiles = SampleTiles.Bar(Before);
                        (progress.tileContainer.momentumIndex, progress.tileContainer.momentumEndDate) = (0, 0);
                    }
                ),
            isNew
        );
        Assert.True(_stage.RunUntil(() => Tiles.isLoungeOpen));
        _stage.Run(0.6);
        // Forgets what the opening has asked for, so the tests see only the requests that they
        // cause themselves.
        Asked.Clear();
    }

    /// <summary>
    /// Presses and releases at a point of the stage, as a real pointer would, so whatever lies on
    /// top there gets the click. The time in between lets the scene notice both.
    /// </summary>
    private void Click(SkiaSharp.SKPoint at)
    {
        var pointer = _stage.Scene.System<Stage.Pointer>();
        pointer.Press(at);
        _stage.Run(0.05);
        pointer.Release(at);
        _stage.Run(0.05);
    }

    /// <summary>Stands in for the connection to the server, and only notes the names of the requests.</summary>
    public class Silence : DispatchProxy
    {
        public List<string> Asked { get; } = [];

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            Asked.Add(targetMethod!.Name);
            // For a method that returns something, the result is a promise that is already
            // fulfilled, so callers don't wait. A method of the interface with another kind of
            // result would need a case of its own here.
            return targetMethod.ReturnType == typeof(void) ? null : Promise.Resolved();
        }
    }
}
