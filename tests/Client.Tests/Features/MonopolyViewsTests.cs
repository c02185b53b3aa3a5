/*
 * Drives the lounge's views on a headless stage: pointer presses, the token's walk, camera,
 * prison, wheel and gumball machine. The sample board opens the lounge with a progress that each
 * test may change, and the tests then call the controller's message handlers or raise its events.
 * A new Fill during an animation plays the part of progress that arrives late. Open must come
 * first, as Board.popup and the views exist only afterwards. RunUntil lets the stage run until a
 * condition holds and tells whether it did.
 */
using System.Collections;
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>The dice board's lounge without a server. The tests call it as the server's messages would.</summary>
public sealed class MonopolyViewsTests : IDisposable
{
    /// <summary>
    /// A place on the stage that must lie on the roll button. If the layout changes, Hold would
    /// press something else.
    /// </summary>
    private static readonly SKPoint RollButton = new(1180, 560);

    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];
    /// <summary>
    /// Counts the requests to roll, not the finished turns. The listener is added in Open, so
    /// nothing before that is counted.
    /// </summary>
    private int _rolls;

    public MonopolyViewsTests()
    {
        // Subscribed before the client opens, so failures during its start count as well.
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
    }

    private static BgMonopolyController Board => Bg.C.monopoly;

    private static Node Lounge => Board.popup!.Node;

    private Pointer Pointer => _stage.Scene.System<Pointer>();

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    /// <summary>
    /// A short tap rolls on release. Half a second is too long for a tap and too short for the
    /// automatic mode, so nothing happens. After 1.1 or 1.6 seconds the automatic mode is on, with
    /// one roll so far.
    /// </summary>
    [Theory]
    // The seconds for which the button is held, the rolls that are asked for, and whether the button goes on by itself.
    [InlineData(0.1, 1, false)]
    [InlineData(0.5, 0, false)]
    [InlineData(1.1, 1, true)]
    [InlineData(1.6, 1, true)]
    public void A_tap_rolls_and_a_long_press_rolls_on(double seconds, int rolls, bool isAuto)
    {
        Open();
        // Takes the place of the server for rolls, so the turns asked for here come to an end.
        Board.comms = new QuillmarTestingMonopolySocketComms(Board);
        Hold(seconds);
        Assert.Equal((rolls, isAuto), (_rolls, Lounge.Find<MonopolyRollDiceButtonView>()!.isAutoRoll));
        // The press on the button must not count as the click that hurries a turn.
        Assert.False(Lounge.Find<ShowHaste>()!.isHasty);
        if (!isAuto)
            return;
        // The button rolls again at the end of each turn, until it is pressed once more.
        Assert.True(_stage.RunUntil(() => _rolls == 2));
        // This tap falls into the second turn. It only ends the automatic mode and asks for no
        // roll, so the count stays at 2 when the turn is over.
        Hold(0.1);
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        Assert.Equal(2, _rolls);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_rolls_on_after_leaving_or_unseen_below_the_explanation(bool isExplained)
    {
        Open();
        Board.comms = new QuillmarTestingMonopolySocketComms(Board);
        Hold(1.1);
        if (isExplained)
            Board.OpenInfo();
        else
            Board.ExitFeature();
        // The turn that was already running may end. The two further seconds would show a second
        // roll if the button still went on by itself.
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        _stage.Run(2);
        Assert.Equal(1, _rolls);
    }

    /// <summary>
    /// Go is tile 0 and the loop has 28 tiles: from 26, a 4 leads over 27, 0 and 1 to (26 + 4) % 28
    /// = 2. The event says False when go is passed and True when the token stops there, and it
    /// isn't raised if go isn't reached.
    /// </summary>
    [Theory]
    [InlineData(26, 4, "27 0 1", "False")]
    [InlineData(26, 2, "27", "True")]
    [InlineData(2, 3, "3 4", "")]
    public void The_token_walks_round_the_loop_and_go_sends_points(int from, int die, string passed, string points)
    {
        Open(progress => progress.playerCurrentTile = from);
        var (board, token) = (Board.GetBoardView()!, Lounge.Find<MonopolyPlayerCharacterView>()!.Node);
        var sent = new List<bool>();
        Board.onGoBarParticleRequest.Add(sent.Add);
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(die));
        var seen = new List<int>();
        Assert.True(
            _stage.RunUntil(() =>
            {
                // Notes the tile under the token at each check. With an empty list LastOrDefault
                // gives the start, so neither the first tile nor a token that stands still is
                // written down again.
                for (var tile = 0; tile < board.TilesAmount; tile++)
                    if (IsOn(tile) && seen.LastOrDefault(from) != tile)
                        seen.Add(tile);
                return Board.isInteractable;
            })
        );
        var target = (from + die) % board.TilesAmount;
        Assert.Equal($"{passed} {target}", string.Join(' ', seen));
        Assert.Equal(points, string.Join(' ', sent));

        // The token stands 15 units off the tile's centre in Y. Both are compared in the
        // coordinates of the token's parent, with less than one unit of tolerance.
        bool IsOn(int tile) =>
            (token.LocalPosition - token.Parent!.FromWorld(board.GetTile(tile).WorldCenter) - new SKPoint(0, 15)).Length
            < 1;
    }

    [Fact]
    public void Now_and_then_a_roll_makes_the_boss_growl_and_a_hit_lowers_his_health()
    {
        Open();
        var boss = Lounge.Descendant("characterContainer")!.Find<Animator>()!;
        var growls = 0;
        for (var roll = 0; roll < 60; roll++)
        {
            Board.onTurnStart.Raise();
            _stage.Run(0.2);
            // Counts the turns in which the boss is in the state "idle" 0.2 seconds after the
            // start. Chance decides, so the test asks only that both outcomes occur: 0 or 60 would
            // fail.
            growls += boss.Layer().State!.Name == "idle" ? 1 : 0;
        }
        Assert.InRange(growls, 1, 59);

        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(6, damage: 50));
        Assert.True(_stage.RunUntil(() => boss.Layer().State!.Name == "attack"));
        // The label still shows the old 150 when the attack begins. The 50 points are taken off
        // during the animation, not when the message arrives.
        Assert.Equal("150/200", Health());
        _stage.Run(1.8);
        Assert.Equal("100/200", Health());

        static string Health() => Lounge.Descendant("healthText")!.Get<Label>()!.Text;
    }

    /// <summary>The camera moves closer during a turn, and while the player drags the board.</summary>
    [Fact]
    public void The_whole_board_is_in_sight_unless_somebody_looks_closer()
    {
        Open();
        var camera = Board.GetCameraView()!.MainCamera;
        var (tile, grip) = (Board.GetBoardView()!.GetTile(14), new SKPoint(700, 90));
        Assert.Equal(1, camera.Zoom);
        Pointer.Press(grip);
        // The first move starts the drag and brings the camera closer. The place is taken half a
        // second later, so the zoom doesn't distort what is measured next.
        Pointer.Move(grip + new SKPoint(-30, -40));
        _stage.Run(0.5);
        var place = tile.WorldCenter;
        Pointer.Move(grip + new SKPoint(-50, -70));
        _stage.Run();
        // The pointer went from (-30, -40) to (-50, -70), that is by (-20, -30). The tile must go
        // the same way although the camera is zoomed.
        var way = tile.WorldCenter - place;
        Assert.Equal((1.22f, -20f, -30f), (camera.Zoom, MathF.Round(way.X), MathF.Round(way.Y)));
        Pointer.Release(grip);
        Assert.True(_stage.RunUntil(() => camera.Zoom == 1, most: 2));

        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(3));
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        // The camera is still close when the board accepts input again, and moves back only after
        // that.
        Assert.Equal(1.22f, camera.Zoom);
        Assert.True(_stage.RunUntil(() => camera.Zoom == 1, most: 2));
    }

    [Fact]
    public void A_token_that_was_vanishing_is_there_again_when_newer_progress_comes()
    {
        Open(progress => progress.playerCurrentTile = SampleDiceBoard.Find("teleport") - 1);
        var token = Lounge.Find<MonopolyPlayerCharacterView>()!.Node;
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(1, next: 18));
        // Waits until the token has shrunk to less than half, so that the new progress meets it in
        // the middle of vanishing.
        Assert.True(_stage.RunUntil(() => token.Child("token")!.Scale.X < 0.5f));
        SampleDiceBoard.Fill(progress => progress.playerCurrentTile = 18);
        _stage.Run(1);
        // Size and rotation must both be restored, or the token would stay small or askew on its
        // new tile.
        Assert.Equal((1, 0f), (token.Child("token")!.Scale.X, token.Child("token")!.Rotation));
    }

    /// <summary>After a new connection, the player's progress arrives while the client still shows a turn.</summary>
    [Theory]
    [InlineData(false)] // the token walks
    [InlineData(true)] // the wheel turns
    public void Of_a_turn_that_is_broken_off_nothing_goes_on(bool isAtWheel)
    {
        var wheelTile = SampleDiceBoard.Find("wheel");
        Open(progress => progress.playerCurrentTile = wheelTile - 6);
        var (token, wheel) = (Lounge.Find<MonopolyPlayerCharacterView>()!.Node, Lounge.Find<FeatureWheel>()!);
        var start = token.LocalPosition;
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(6, won: new GoodGem(1)));
        // The new progress is sent at different moments: as soon as the token has left its place,
        // or only when the wheel is open.
        Assert.True(_stage.RunUntil(() => isAtWheel ? wheel.isOpen : token.LocalPosition != start));
        _stage.Run(0.1);
        SampleDiceBoard.Fill(progress => progress.playerCurrentTile = wheelTile);
        // Four seconds give a leftover of the old turn time to show itself.
        _stage.Run(4);
        var place = token.LocalPosition;
        // A changed plan makes the views draw themselves anew. If the old walk had left the token
        // elsewhere, it would jump now and differ from the place noted before.
        Board.onPlanChanged.Raise();
        Assert.Equal((token.LocalPosition, false, true), (place, wheel.isOpen, Board.isInteractable));
        Assert.Equal(1, Board.GetCameraView()!.MainCamera.Zoom);
        // The next turn must bring the camera closer again, which shows that breaking off hasn't
        // blocked later turns.
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(3));
        Assert.True(_stage.RunUntil(() => Board.GetCameraView()!.MainCamera.Zoom > 1.2f));
    }

    /// <summary>After a click, the rest of the turn is shown four times as fast.</summary>
    [Fact]
    public void A_click_hurries_a_turn()
    {
        Open();
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(6, damage: 50));
        _stage.Run(0.5);
        Pointer.Press(new(600, 300));
        Pointer.Release(new(600, 300));
        // At normal speed the hit alone takes longer to show than the time allowed here.
        Assert.True(_stage.RunUntil(() => Board.isInteractable, most: 1.5));
        // The faster clock is for this turn only, so its scale must be back at 1 when the board is
        // free.
        Assert.Equal(1, _stage.Scene.Clock.Scale);
        _stage.Run(1);
        Assert.Equal("100/200", Lounge.Descendant("healthText")!.Get<Label>()!.Text);
    }

    /// <summary>
    /// At most four tiers are shown: one below the present tier and two above it. Near the top the
    /// window stays within the tiers, so tier 9 of 10 shows 7 to 10. With only two tiers, both are
    /// shown.
    /// </summary>
    [Theory]
    // The number of tiers and the current one; the bosses on the track, from its foot upwards.
    [InlineData(4, 1, "[1] 2 3 4")]
    [InlineData(4, 3, "1 2 [3] 4")]
    [InlineData(10, 5, "4 [5] 6 7")]
    [InlineData(10, 9, "7 8 [9] 10")]
    [InlineData(10, 10, "7 8 9 [10]")]
    [InlineData(2, 2, "1 [2]")]
    public void The_track_shows_the_tiers_around_the_present_one(int tiers, int current, string shown) =>
        Assert.Equal(
            shown,
            string.Join(
                ' ',
                MonopolyTierGroupView
                    .TiersAround(current, tiers)
                    .Select(tier => tier == current ? $"[{tier}]" : $"{tier}")
            )
        );

    [Fact]
    public void A_prisoner_who_pays_leaves_through_one_door()
    {
        Open(progress =>
        {
            progress.playerCurrentTile = SampleDiceBoard.Find("prison");
            // The time in prison ends two seconds from now, so that it would run out while the
            // door is opening for the payment.
            progress.prisonEndDate = DateUtils.UnixTimestamp() + 2;
        });
        var container = Lounge.Find<MonopolyPrisonView>()!.Node.Child("container")!;
        Assert.True(container.Active);
        Board.OnPayPrisonGemsMessageReceived(new(110));
        // Without the payment, the time in prison would end during these seconds.
        Assert.True(_stage.RunUntil(() => !container.Active, most: 3));
        // The container must not come back when the end of the time is reached as well.
        _stage.Run(3);
        Assert.False(container.Active);
        Assert.True(Board.isInteractable);
    }

    /// <summary>No turn ends when the door has opened.</summary>
    [Fact]
    public void A_button_held_while_the_prison_opens_rolls_on_afterwards()
    {
        Open(progress =>
        {
            progress.playerCurrentTile = SampleDiceBoard.Find("prison");
            progress.prisonEndDate = DateUtils.UnixTimestamp() + 60;
        });
        Board.comms = new QuillmarTestingMonopolySocketComms(Board);
        Board.OnPayPrisonGemsMessageReceived(new(110));
        Hold(1.1);
        // The button was held while the board still refused input, so no roll has been asked for.
        // The press isn't forgotten, though: the automatic mode starts once the door is done, and
        // it goes on to a second roll.
        Assert.Equal((0, false), (_rolls, Board.isInteractable));
        Assert.True(_stage.RunUntil(() => _rolls == 2));
    }

    /// <summary>The time in prison ends while the die that frees the player is still rolling.</summary>
    [Fact]
    public void A_prisoner_leaves_once()
    {
        Open(progress =>
        {
            progress.playerCurrentTile = SampleDiceBoard.Find("prison");
            progress.prisonEndDate = DateUtils.UnixTimestamp() + 60;
        });
        var prison = Lounge.Find<MonopolyPrisonView>()!;
        var container = prison.Node.Child("container")!;
        // The end of the time opens the door first. The routine for the roll of 6 then starts on a
        // prison that is already open, and must not show it again.
        Board.onPrisonTimerEnd.Raise();
        Assert.True(_stage.RunUntil(() => !container.Active, most: 12));
        Board.baseFeature.StartRoutine(prison.LeavePrisonByRollRoutine(6));
        _stage.Run(0.1);
        Assert.False(container.Active);
    }

    [Fact]
    public void Rolls_that_the_guide_will_give_are_none_yet()
    {
        Open(progress => progress.diceAmount = 2);
        // The guide will give 2 rolls, which the amount of 2 already includes. The label shows the
        // difference, 2 - 2 = 0, and so the icon for buying appears.
        Board.OnFtueMessageReceived(new(2));
        Board.onDicesAmountChanged.Raise();
        Assert.Equal("X0", Lounge.Descendant("diceAmount")!.Get<Label>()!.Text);
        Assert.True(Lounge.Descendant("buyIcon")!.Active);
        // The guide comes with the next progress, although the lounge has been open for long.
        Board.OnPlanProgressMessageReceived(Board.progress!);
        Assert.True(_stage.RunUntil(() => Lounge.Find<MonopolyFtueView>() != null, most: 2));
        // Escape takes these rolls, and doesn't close the lounge.
        _stage.Run(1);
        Board.OnBackClick();
        Assert.True(_stage.RunUntil(() => Lounge.Find<MonopolyFtueView>() == null, most: 2));
        Assert.True(Board.isLoungeOpen);
    }

    /// <summary>The player's progress arrives while the prison's door is still opening.</summary>
    [Fact]
    public void A_free_player_has_no_prison_before_him()
    {
        Open(Lock);
        var container = Lounge.Find<MonopolyPrisonView>()!.Node.Child("container")!;
        Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(6));
        // The progress is sent while the freed player is being shown, before the prison has gone
        // by itself.
        Assert.True(_stage.RunUntil(() => Lounge.Descendant("freeView")!.IsActiveInTree, most: 10));
        SampleDiceBoard.Fill();
        _stage.Run(3);
        Assert.Equal((false, false), (Board.isInPrison, container.Active));
        // Breaking off the old animation must not keep the prison hidden: a player who is locked
        // up again sees it.
        SampleDiceBoard.Fill(Lock);
        _stage.Run(1);
        Assert.True(container.Active);

        static void Lock(MonopolyProgressModel progress)
        {
            progress.playerCurrentTile = SampleDiceBoard.Find("prison");
            progress.prisonEndDate = DateUtils.UnixTimestamp() + 60;
        }
    }

    [Fact]
    public void The_key_that_leads_back_closes_the_gumball_machine_first()
    {
        Open();
        Board.OpenGacha();
        _stage.Run(1);
        // The first step back only closes the machine and leaves the board ready for input. The
        // second one closes the lounge.
        Board.OnBackClick();
        Assert.Equal((false, true, true), (Lounge.Find<GachaView>()!.isOpen, Board.isLoungeOpen, Board.isInteractable));
        Board.OnBackClick();
        Assert.False(Board.isLoungeOpen);
    }

    /// <summary>The client repeats its request, since the lounge accepts no input before the next tier has come.</summary>
    [Fact]
    public void The_next_tier_is_asked_for_until_it_comes()
    {
        Open();
        var server = new DeafServer();
        Bg.C.comms.mocks.Add(server);
        Board.OnCollectionMessageReceived(new());
        // One request and one repetition are enough. No answer comes, so the client has to repeat
        // by itself.
        Assert.True(_stage.RunUntil(() => server.Asked == 2, most: 120));
    }

    /// <summary>The plan's prize waits until the amounts of the last boss's prize are gone. The server refuses rolls until then.</summary>
    [Fact]
    public void Nobody_can_roll_between_the_last_boss_and_the_grand_prize()
    {
        // The last tier is complete but not yet collected, so its collection leads straight to the
        // plan's prize.
        Open(progress =>
            (progress.currentTier, progress.tierState) = (progress.tiersAmount, MonopolyProgressModel.STATE_COMPLETE)
        );
        Board.OnCollectionMessageReceived(new() { collectionType = MonopolyCollectionModel.eCollectionType.tier });
        // The moment at which the board first accepts input is the one that matters. The view of
        // the plan's prize must already be on by then.
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        Assert.True(Lounge.Find<MonopolyPlanCollectionView>()!.isOn);
    }

    /// <summary>A player who opens the board while prizes already count twice sees the ribbon, but no flash.</summary>
    [Fact]
    public void The_board_lights_up_when_prizes_begin_to_count_twice()
    {
        Open(progress => progress.doublePrizeEndDate = DateUtils.UnixTimestamp() + 60);
        var view = Lounge.Find<MonopolyDoublePrizeView>()!.Node;
        var (ribbon, flash) = (view.Child("container")!, view.Descendant("flash")!);
        Assert.Equal((true, false), (ribbon.Active, flash.Active));
        Board.onDoublePrizeStart.Raise();
        // The flash is seen after 0.3 seconds and must be over after 1.3, while the ribbon stays.
        _stage.Run(0.3);
        Assert.True(flash.Active);
        _stage.Run(1);
        Assert.Equal((true, false), (ribbon.Active, flash.Active));
    }

    /// <summary>
    /// At 99 of 100 points the handle asks for nothing and the machine can be closed. With a full
    /// bar the click sends Q7 and locks the close button while the answer is awaited.
    /// </summary>
    [Theory]
    [InlineData(false, "", true)]
    [InlineData(true, "Q7", false)]
    public void The_handle_turns_only_when_the_bar_is_full(bool isFull, string asked, bool canClose)
    {
        var sent = "";
        Open(progress => progress.goBalance = isFull ? 100 : 99);
        var machine = Lounge.Find<GachaView>(includeInactive: true)!;
        machine.Init(Board.baseFeature, Board.activePlan!.goLegend!, () => sent = "Q7", () => { }, isFull, false);
        machine.Node.Descendant("turnButton")!.Get<Button>()!.Click();
        Assert.Equal((asked, canClose), (sent, machine.Node.Descendant("closeButton")!.Get<Button>()!.Interactable));
        // If the answer is lost, the player can still close the machine.
        _stage.Run(2.5);
        machine.Node.Descendant("closeButton")!.Get<Button>()!.Click();
        Assert.False(machine.Node.Child("container")!.Active);
    }

    /// <summary>
    /// The prize comes when the player has already closed the machine or the lounge. The refusal of a second turn doesn't hide
    /// it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ball_that_comes_late_is_seen_all_the_same(bool isSameLounge)
    {
        Open(progress => progress.goBalance = 100);
        var coins = Bg.M.player.balance;
        var machine = Lounge.Find<GachaView>(includeInactive: true)!;
        var container = machine.Node.Child("container")!;
        if (isSameLounge)
        {
            Board.OpenGacha();
            // In one case the machine was opened and closed in this lounge; in the other it has
            // never been opened here. The ball must show itself in both.
            machine.Close();
        }
        Board.OnGoCollectMessageReceived(new() { chestRarity = 1, awarededGoods = new(new GoodCoins(200)) });
        Board.OnErrorReceived("Q7", "refused");
        _stage.Run(0.5);
        Assert.True(container.Active);
        Assert.True(_stage.RunUntil(() => !container.Active));
        // The 200 coins reach the balance only after the ball has been seen, so this is awaited
        // separately.
        Assert.True(_stage.RunUntil(() => Bg.M.player.balance == coins + 200));
        Assert.True(Board.isInteractable);
    }

    /// <summary>The progress arrives while the ball is still in the machine, and its totals already include the prize.</summary>
    [Fact]
    public void A_ball_counts_once_though_newer_progress_includes_it()
    {
        Open(progress => progress.goBalance = 100);
        Board.OpenGacha();
        Board.OnGoCollectMessageReceived(
            new() { chestRarity = 1, awarededGoods = new(new GoodMonopolyRoll(5), new GoodGem(10)) }
        );
        // The totals 17 and 130 include the 5 rolls and 10 gems in the ball. Until it breaks, the
        // client leaves them out and shows 12 and 120.
        SampleDiceBoard.Fill(progress => (progress.diceAmount, progress.gemBalance) = (17, 130));
        Assert.Equal((12, 120), (Board.currentDiceAmount, Board.gemBalance));
        Assert.True(_stage.RunUntil(() => !Lounge.Find<GachaView>()!.isOpen));
        _stage.Run(3);
        Assert.Equal((17, 130), (Board.currentDiceAmount, Board.gemBalance));
    }

    [Fact]
    public void The_store_leads_back_to_the_board()
    {
        Open();
        Board.OnInsufficentGems();
        Assert.True(
            _stage.RunUntil(() => Bg.C.popups.activePopup is { isDisplayed: true } store && store != Board.popup)
        );
        Bg.C.popups.activePopup!.OnCloseClick();
        Assert.True(_stage.RunUntil(() => Board.popup is { isDisplayed: true }));
    }

    /// <summary>
    /// The wheel makes four full turns, 1440 degrees, plus 45 for each wedge: index 4 gives 1440 +
    /// 180 = 1620. An index outside the wheel is held at its ends, so -3 stops like 0, and 12 like
    /// 7 at 1440 + 315 = 1755.
    /// </summary>
    [Theory]
    [InlineData(4, -1620)]
    [InlineData(0, -1440)]
    [InlineData(-3, -1440)]
    [InlineData(12, -1755)]
    public void The_wheel_stops_where_it_was_told_or_next_to_it(int index, float degrees)
    {
        Open();
        var wheel = Lounge.Find<FeatureWheel>(includeInactive: true)!;
        var disc = wheel.Node.Descendant("wheel")!;
        var isOver = false;
        wheel.OnSpinEnd.Add(() => isOver = true);
        Board.baseFeature.StartRoutine(
            ((IFeatureWheel)wheel).InitWithSpinStart(
                Board.baseFeature,
                false,
                Board.progress!.spinGoods!,
                index,
                new(new GoodCoins(5))
            )
        );
        Assert.True(_stage.RunUntil(() => isOver));
        Assert.Equal(degrees, disc.Rotation, 0.01f);
    }

    /// <summary>A server may send a wheel without prizes.</summary>
    [Fact]
    public void A_wheel_without_wedges_keeps_nobody_waiting()
    {
        Open();
        var isOver = false;
        Board.baseFeature.StartRoutine(Turn(Lounge.Find<FeatureWheel>(includeInactive: true)!));
        Assert.True(_stage.RunUntil(() => isOver));

        IEnumerator Turn(IFeatureWheel wheel)
        {
            // The outer routine goes on only when the wheel's own routine has ended, so isOver
            // stays false if an empty wheel never finishes.
            yield return wheel.InitWithSpinStart(Board.baseFeature, false, Array.Empty<QuillmarGoodsList>(), 0, new());
            isOver = true;
        }
    }

    /// <summary>
    /// Opens the lounge with the sample progress, changed first if the test wishes. The 0.6 seconds
    /// let the opening finish before a test presses or measures anything.
    /// </summary>
    private void Open(Action<MonopolyProgressModel>? change = null)
    {
        SampleDiceBoard.Open(change);
        Assert.True(_stage.RunUntil(() => Board.isLoungeOpen));
        _stage.Run(0.6);
        Board.onRollClick.Add(() => _rolls++);
    }

    private sealed class DeafServer : MockComms
    {
        public int Asked { get; private set; }

        /// <summary>
        /// Found by its attribute, since nothing calls it directly. Null stands for no answer, so
        /// the client is left waiting.
        /// </summary>
        [Answer("Q4")]
        private object?[]? Hear()
        {
            Asked++;
            return null;
        }
    }

    private void Hold(double seconds)
    {
        Pointer.Press(RollButton);
        _stage.Run(seconds);
        Pointer.Release(RollButton);
        // Gives the release time to take effect, since a tap rolls only when the button is let go.
        _stage.Run(0.05);
    }
}
