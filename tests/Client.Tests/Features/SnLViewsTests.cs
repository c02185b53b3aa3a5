using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>The lounge of snakes and ladders without a server. The tests call it as the server's messages would.</summary>
public sealed class SnLViewsTests : IDisposable
{
    private static readonly SKPoint RollButton = new(1140, 630);

    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];
    private int _rolls;

    public SnLViewsTests()
    {
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
    }

    private static BgSnLController Board => Bg.C.snl;

    private static Node Lounge => Board.popup!.Node;

    private static Node Token => Lounge.Find<SnLCharacterView>()!.Node;

    private Pointer Pointer => _stage.Scene.System<Pointer>();

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(11, true)]
    [InlineData(15, false)]
    [InlineData(25, true)]
    [InlineData(39, true)]
    [InlineData(53, true)]
    public void Only_whole_pieces_make_a_board(int tiles, bool isValid) =>
        Assert.Equal(isValid, SnLBoardView.IsValidAmount(tiles));

    /// <summary>The rows run to the right and to the left in turn, each above the one before.</summary>
    [Fact]
    public void The_tiles_lie_in_the_order_in_which_they_are_walked()
    {
        Open();
        var places = Enumerable.Range(0, 39).Select(PlaceOf).ToArray();
        Assert.Equal(39, Board.GetRegularBoardview()!.tilesAmount);
        for (var tile = 1; tile < places.Length; tile++)
            Assert.InRange(SKPoint.Distance(places[tile - 1], places[tile]), 60, 90);
        Assert.True(places[1].X < places[9].X && places[15].X > places[23].X && places[29].X < places[38].X);
        Assert.True(places[1].Y > places[15].Y && places[15].Y > places[38].Y);
    }

    /// <summary>A skin with a wrong piece makes a shorter board, and must not keep the client building it forever.</summary>
    [Fact]
    public void Tiles_that_a_piece_lacks_are_left_out()
    {
        Open();
        var pieces = Board.skin!.viewTemplates;
        var row = pieces["SnLTilesRowRight"];
        pieces["SnLTilesRowRight"] = pieces["SnLTilesUpRight"];
        try
        {
            Board.GetRegularBoardview()!.InitializeBoard();
        }
        finally
        {
            pieces["SnLTilesRowRight"] = row;
        }
        // Two of the board's three rows now have five tiles instead of nine.
        Assert.Equal(31, Board.GetRegularBoardview()!.tilesAmount);
        Assert.Equal("end", TileOf(30).Get<SnLTileView>()!.tileType);
    }

    /// <summary>The client may not know the good on a tile, which is then missing.</summary>
    [Fact]
    public void A_tile_without_goods_leaves_the_others()
    {
        Open(progress => progress.boardTiles[5] = new());
        Assert.Equal(39, Board.GetRegularBoardview()!.tilesAmount);
    }

    [Theory]
    // Where the token starts, what is rolled, and where it stops.
    [InlineData(5, 4, new[] { 9 })]
    [InlineData(5, 2, new[] { 7, 16 })]
    [InlineData(18, 1, new[] { 19, 3 })]
    [InlineData(14, 3, new[] { 17, 25 })]
    public void The_reel_shows_the_roll_and_the_token_goes_where_the_tiles_send_it(int from, int die, int[] stops)
    {
        Open(progress => progress.playerCurrentTile = from);
        Board.OnRollRegularDiceCommandReceived(SampleSnakes.Roll((die, stops)));
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        var reel = Lounge.Descendant("dieReel")!;
        var read = reel.Descendant("slotsContainer")!
            .Children.MinBy(face => MathF.Abs(face.WorldCenter.X - reel.WorldCenter.X))!;
        Assert.Equal(die, read.Index + 1);
        Assert.Equal(0, SKPoint.Distance(Token.WorldPosition, PlaceOf(stops[^1]) + new SKPoint(0, 6)), 1f);
    }

    [Fact]
    public void The_machine_is_heard_as_long_as_it_rolls_and_the_music_goes_on()
    {
        Bg.C.sound.bgMusicOn = true;
        Open();
        Assert.Equal(("snakes-snl_ambient", false), Heard());
        Board.OnRollRegularDiceCommandReceived(SampleSnakes.Roll((4, [9])));
        _stage.Run(1.5);
        Assert.Equal(("snakes-snl_ambient", true), Heard());
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        Assert.Equal(("snakes-snl_ambient", false), Heard());

        (string?, bool) Heard()
        {
            var sounds = _stage.Scene.System<Sounds>();
            return (sounds.MusicName, sounds.IsPlaying("snakes-snl_roll_machine_start"));
        }
    }

    /// <summary>The view of a long board stays with the token, even when a ladder or snake takes it far away.</summary>
    [Fact]
    public void The_camera_goes_along_with_the_token()
    {
        Open(progress => progress.playerCurrentTile = 32, rows: 5);
        var view = Lounge.Descendant("externalView")!.WorldBounds;
        Assert.True(view.Contains(Token.WorldPosition));
        Board.OnRollRegularDiceCommandReceived(SampleSnakes.Roll((6, [38, 4])));
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        _stage.Run(0.5);
        Assert.True(view.Contains(Token.WorldPosition));
        // Tiles far from the token aren't drawn.
        Assert.False(TileOf(60).Child("NC_CULLING")!.Active);
        Assert.True(TileOf(4).Child("NC_CULLING")!.Active);
    }

    [Theory]
    // The seconds for which the button is held, the rolls that are asked for, and whether the button goes on by itself.
    [InlineData(0.1, 1, false)]
    [InlineData(0.5, 0, false)]
    [InlineData(1.1, 1, true)]
    public void A_tap_rolls_and_a_long_press_rolls_on(double seconds, int rolls, bool isAuto)
    {
        Open();
        Board.comms = new TestSnlComms(Board, new SnlTester());
        Hold(seconds);
        var button = Lounge.Find<SnLRegularDiceRollView>()!;
        Assert.Equal((rolls, isAuto), (_rolls, button.isAutoRoll));
        if (!isAuto)
            return;
        Hold(0.1);
        Assert.Equal((1, false), (_rolls, button.isAutoRoll));
    }

    [Fact]
    public void The_night_has_a_board_a_prize_and_a_machine_of_its_own()
    {
        Open(progress => progress.isExclusiveStageActive = true);
        Assert.Equal(10, Board.GetCurrentActiveBoardView()!.tilesAmount);
        Assert.False(Lounge.Find<SnLRegularDiceRollView>()!.Node.Child("container")!.Active);
        Assert.Equal("X5", Lounge.Descendant("costAmountText")!.Get<Label>()!.Text);
        Assert.True(Lounge.Descendant("externalView")!.WorldBounds.Contains(Token.WorldPosition));
        // The board can't be dragged out of sight.
        var place = Token.WorldPosition;
        Pointer.Press(new(500, 300));
        _stage.Run(0.1);
        Pointer.Move(new(500, 600));
        _stage.Run(0.1);
        Pointer.Release(new(500, 600));
        _stage.Run(0.1);
        Assert.Equal(place, Token.WorldPosition);
        // The close button asks first whether the player wants to leave the stage.
        Lounge.Descendant("closeButton")!.Get<Button>()!.Click();
        Assert.True(Lounge.Find<SnLExclusiveExitView>()!.isWindowActive);
        Assert.True(Board.isLoungeOpen);
        // A tester can lead the player back to the other board.
        SampleSnakes.Fill();
        _stage.Run(1);
        Assert.False(Lounge.Descendant("exclusiveRoom")!.Child("container")!.Active);
    }

    [Fact]
    public void Gems_that_are_bought_during_a_turn_arent_forgotten_at_its_end()
    {
        Open(progress => progress.isExclusiveStageActive = true);
        var roll = SampleSnakes.Roll((1, [3]));
        roll.rollResults[0].awardedGoods = new(new GoodGem(3));
        Board.OnRollExclusiveDiceCommandReceived(new() { rollResults = roll.rollResults, gemBalance = 115 });
        _stage.Run(0.5);
        // What the roll has won isn't told before the die.
        Assert.Equal(112, Board.gemBalance);
        Bg.C.goods.TryUpdateGems(new(new GoodGem(20)));
        Assert.False(Board.isInteractable);
        Assert.True(_stage.RunUntil(() => Board.isInteractable));
        Assert.Equal(135, Board.gemBalance);
    }

    [Fact]
    public void The_music_of_the_night_goes_on_after_another_popup()
    {
        Bg.C.sound.bgMusicOn = true;
        Open(progress => progress.isExclusiveStageActive = true);
        var other = MessagePopup.Create("");
        Bg.C.popups.ShowPopup(other, removeCurrent: false, fifo: false);
        _stage.Run(1);
        other.OnCloseClick();
        Assert.True(_stage.RunUntil(() => Board.popup!.isDisplayed));
        Assert.Equal("snakes-snl_ambient_exclusive", _stage.Scene.System<Sounds>().MusicName);
    }

    /// <summary>Neighbouring whirls have different colours, even if both lie on tiles with even numbers.</summary>
    [Fact]
    public void A_whirl_has_the_colour_of_its_exit_and_of_no_other_one()
    {
        Open(progress => progress.isExclusiveStageActive = true);
        var stage = Board.activePlan!.exclusive!;
        (stage.boardTiles[2], stage.boardTiles[4]) = (new(new GoodFake(7, 121)), new(new GoodFake(8, 121)));
        Board.OnExclusiveStageDataCommandReceived(stage);
        _stage.Run(1);
        string[] looks =
        [
            .. Lounge
                .Descendant("exclusiveRoom")!
                .FindAll<Picture>()
                .Select(picture => $"{picture.Sprite}")
                .Where(name => name.StartsWith("snakes-whirl", StringComparison.Ordinal)),
        ];
        // The whirls come first, from the end of the row to its beginning, and then their exits.
        Assert.Equal(["snakes-whirl-1", "snakes-whirl-0", "snakes-whirl-0", "snakes-whirl-1"], looks);
    }

    /// <summary>If the answer to a roll is lost, the lounge learns of the tier's prize only from the player's progress.</summary>
    [Fact]
    public void A_prize_of_which_only_the_progress_tells_can_be_collected()
    {
        Open();
        SampleSnakes.Fill(progress => progress.tierState = SnLPlanProgressModel.STATE_COMPLETE);
        _stage.Run(1);
        Assert.True(Lounge.Find<SnLTierCollectionView>()!.isOn);
        SampleSnakes.Fill();
        Assert.False(Lounge.Find<SnLTierCollectionView>()!.isOn);
    }

    /// <summary>If the server tells of another tier while a tier's prize flies, the prize mustn't complete the plan.</summary>
    [Fact]
    public void A_prize_completes_the_plan_only_with_its_own_tier()
    {
        Open(progress => (progress.currentTier, progress.tierState) = (4, SnLPlanProgressModel.STATE_COMPLETE));
        Board.OnCollectionMessageReceived(new() { collectionType = SnLCollectionModel.eCollectionType.tier });
        _stage.Run(0.1);
        SampleSnakes.Fill(progress => progress.currentTier = 5);
        _stage.Run(4);
        Assert.Equal((SnLPlanProgressModel.STATE_PLAYING, true), (Board.planState, Board.isInteractable));
    }

    [Fact]
    public void Nothing_is_left_of_a_turn_that_was_broken_off()
    {
        Open();
        Board.comms = new TestSnlComms(Board, new SnlTester());
        Hold(1.1);
        Board.OnRollRegularDiceCommandReceived(SampleSnakes.Roll((1, [6]), (2, [8]), (1, [9])));
        _stage.Run(1);
        var machine = Lounge.Find<SnLRegularDiceRollView>()!;
        Assert.Equal((true, true), (machine.isAutoRoll, Lounge.Descendant("expansion")!.Active));
        var isSpinning = true;
        machine.Node.Descendant("dieReel")!.Get<SnLDieReelView>()!.onSpinEnd.Add(() => isSpinning = false);
        SampleSnakes.Fill();
        _stage.Run(2);
        Assert.Equal((false, false), (machine.isAutoRoll, Lounge.Descendant("expansion")!.Active));
        Assert.True(Board.isInteractable);
        Assert.True(_stage.RunUntil(() => !isSpinning, most: 10));
    }

    /// <summary>What stands beside the board changes only behind the closed curtain.</summary>
    [Fact]
    public void The_night_comes_when_the_curtain_has_closed()
    {
        Open();
        Board.comms = new TestSnlComms(Board, new SnlTester());
        var roll = SampleSnakes.Roll((1, [34]));
        roll.rollResults[0].awardedGoods = new(new GoodFake(1, TileTypes.ID_EXCLUSIVE_STAGE));
        Board.OnRollRegularDiceCommandReceived(roll);
        var plate = Lounge.Descendant("tierPrize")!.Child("container")!;
        Assert.True(_stage.RunUntil(() => !plate.Active));
        var curtain = Lounge.Descendant("transition")!;
        Assert.InRange(curtain.WorldBounds.Top - curtain.Descendant("night")!.WorldBounds.Top, 0, 40);
    }

    /// <summary>A tester begins the plan anew, and its time is up before the player has taken the first rolls.</summary>
    [Fact]
    public void The_introduction_comes_into_the_open_lounge_and_goes_when_time_is_up()
    {
        Open();
        Board.activePlan!.isFtueFinished = false;
        Board.OnPlanProgressMessageReceived(Board.progress!);
        Assert.True(_stage.RunUntil(() => Lounge.Find<SnLFtueView>() != null, most: 2));
        Board.onPlanTimerEnd.Raise();
        Assert.True(_stage.RunUntil(() => Lounge.Descendant("outOfTime")!.Child("container")!.Active, most: 10));
        Assert.Null(Lounge.Find<SnLFtueView>());
    }

    private static Node TileOf(int index) =>
        Board.GetRegularBoardview()!.TryGetTile(index, out var tile) ? tile.tileAnimator!.Node : null!;

    private static SKPoint PlaceOf(int index) => TileOf(index).WorldCenter;

    private void Open(Action<SnLPlanProgressModel>? change = null, int rows = 3)
    {
        SampleSnakes.Open(change, rows);
        Assert.True(_stage.RunUntil(() => Board.isLoungeOpen));
        _stage.Run(2);
        Board.onRollClick.Add(() => _rolls++);
    }

    private void Hold(double seconds)
    {
        Pointer.Press(RollButton);
        _stage.Run(seconds);
        Pointer.Release(RollButton);
        _stage.Run(0.05);
    }
}
