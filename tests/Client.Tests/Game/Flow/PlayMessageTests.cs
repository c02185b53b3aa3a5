/*
 * Feeds raw server messages to the client and checks that the model, the board and the buttons
 * agree afterwards. The constructor opens a game on a fixed position and starts the player's turn,
 * so a test begins just before his throw; StartTurn(1) hands the turn to the opponent. Roll and
 * Receive play the server's part, and Move plays the player's. Steps of the opponent carry a
 * running number, by which the client orders them. Time passes through _client.Run, and
 * Game.playCommandCount tells how many commands were sent, starting from -1.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Game;

/// <summary>How a game's messages are shown, even if they refuse something, are repeated, or come in the wrong order.</summary>
public sealed class PlayMessageTests : IDisposable
{
    /// <summary>
    /// The first 24 numbers are the points, positive for the player's white checkers and negative
    /// for black. Indexes start at 0, so index 12 is point 13, with one white checker. White has 77
    /// pips to go and black 136, which is the {77,136} in many messages.
    /// </summary>
    private const string Board = "{0,2,2,3,-2,4,0,0,0,0,0,-2,1,0,0,0,-3,1,-6,-2,0,0,0,0,0,0,2,0}";

    private readonly ClientStage _client = new();

    public PlayMessageTests()
    {
        Games.Open(_ => { });
        _client.Run(0.5);
        StartTurn(0);
    }

    private static GameModel Game => Bg.M.game;

    private static ButtonsView Buttons => Bg.V.game!.buttons;

    public void Dispose()
    {
        // Checked after each test case, so a message that is handled with a recorded problem fails
        // even if the position is right.
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    /// <summary>
    /// One checker goes 13 to 8 and on to 5, which uses both dice. The 1 after the pips marks a
    /// refusal, and there is one for each step. Afterwards the model, the dice and the view of
    /// point 13 must be as they were before.
    /// </summary>
    [Fact]
    public void A_refused_step_is_taken_back_with_its_die()
    {
        Assert.True(IsShown("rollButton"));
        Roll("5,3", "5,3");
        Assert.False(IsShown("rollButton"));
        var before = Game.checkers.ToArray();
        Move(13, 8);
        Move(8, 5);
        Assert.Empty(Game.validDices);
        Receive("G4{1,1,{70,136},1,{},{},{},}");
        Receive("G4{1,1,{70,136},1,{},{},{},}");

        Assert.Equal(before, Game.checkers);
        Assert.Equal([5, 3], Game.validDices);
        Assert.Equal(1, Bg.V.game!.board.GetTriangle(13)!.checkerCount);
        Assert.True(Bg.V.game.board.controller.isInteractable);
        Assert.False(IsShown("doneButton") || IsShown("undoButton"));
    }

    /// <summary>
    /// The server refuses 13 to 8 but carries out 6 to 3, sent as {5,2,0} in indexes. In the end
    /// only the second step may stand: point 6 goes from 4 checkers to 3, point 3 from 2 to 3, and
    /// the 5 is still to be played.
    /// </summary>
    [Fact]
    public void A_step_that_the_server_made_after_it_refused_another_one_is_made_here_too()
    {
        Roll("5,3", "5,3");
        Move(13, 8);
        Move(6, 3);
        Receive("G4{1,1,{70,136},1,{},{},{},}");
        Receive("G4{1,1,{67,136},0,{5,2,0},{},{},1}");

        Assert.Equal((1, 3, 3), (Game.checkers[12], Game.checkers[5], Game.checkers[2]));
        Assert.Equal([5], Game.validDices);
        Assert.True(IsShown("undoButton"));
    }

    [Fact]
    public void An_undone_step_gives_its_die_back()
    {
        Roll("5,3", "5,3");
        Move(13, 8);
        Receive("G4{1,1,{70,136},0,{12,7,0},{},{},1}");
        Assert.True(IsShown("undoButton"));
        Receive($"G4{{1,5,{{77,136}},0,{Board},{{}},{{}},2}}");

        // The 3 was still unused, and the 5 that comes back is put behind it.
        Assert.Equal([3, 5], Game.validDices);
        Assert.Equal(1, Game.checkers[12]);
        Assert.False(IsShown("undoButton"));
    }

    [Fact]
    public void Where_there_is_no_choice_the_moves_follow_by_themselves()
    {
        Receive("G4{1,0,{77,136},0,{5,3},{5,3},{{1,13,8},{1,6,3}},0,0,{{1,13,8},{1,6,3}}}");
        _client.Run(1.5);
        Assert.False(Bg.V.game!.board.controller.isInteractable);
        Assert.False(Bg.V.game.moveHintsButton!.Node.Find<Button>()!.IsUsable);
        _client.Run(2);
        Assert.Equal((0, 1, 3, 3), (Game.checkers[12], Game.checkers[7], Game.checkers[5], Game.checkers[2]));
        Assert.False(IsShown("undoButton") || IsShown("doneButton"));
        // From -1, two steps and the end of the turn make three commands: 0, 1, 2.
        Assert.Equal(2, Game.playCommandCount);
    }

    /// <summary>
    /// In the second row only the 5 can be played, so a notice tells of the 3 that is left. One
    /// step less is sent as well: 2 - 1 = 1.
    /// </summary>
    [Theory]
    [InlineData("5,3", "{1,13,8},{1,6,3}", 0)]
    [InlineData("5", "{1,13,8}", 1)]
    public void A_turn_that_plays_itself_tells_of_dice_that_are_left(string playable, string forced, int notices)
    {
        var popups = new List<BgPopupBase>();
        Bg.C.popups.onPopupAdded += popups.Add;
        Receive($"G4{{1,0,{{77,136}},0,{{5,3}},{{{playable}}},{{{forced}}},0,0,{{}}}}");
        _client.Run(5);
        Assert.Equal(notices, popups.OfType<NoMovesPossiblePopup>().Count());
        Assert.Equal(2 - notices, Game.playCommandCount);
    }

    /// <summary>
    /// The interruption comes before the dice have settled. Neither the board nor the forced moves
    /// may start from that old roll, and the commander must not stay locked, or later messages
    /// would be held up.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{1,13,8},{1,6,3}")]
    public void Dice_that_fall_while_the_connection_is_lost_start_nothing(string forced)
    {
        Receive($"G4{{1,0,{{77,136}},0,{{5,3}},{{5,3}},{{{forced}}},0,0,{{}}}}");
        Bg.V.game!.OnTimeStateChange(false);
        Bg.V.game.OnTimeStateChange(true);
        _client.Run(4);
        Assert.False(Bg.V.game.board.controller.isInteractable);
        Assert.Equal((-1, 1), (Game.playCommandCount, Game.checkers[12]));
        Assert.False(Bg.C.commander.isLocked);
    }

    /// <summary>
    /// Without a playable die, the client ends the turn by itself, which is the one command counted
    /// as 0. A controller that was replaced in the meantime must not send it any more.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, -1)]
    public void A_roll_without_moves_ends_the_turn_unless_the_game_was_taken_up_anew(bool isAnew, int sent)
    {
        Receive("G4{1,0,{77,136},0,{5,3},{},{},0,0,{}}");
        if (isAnew)
            Bg.C.SwapGameController(new GameController());
        Bg.C.game.confirmedTurn.Keep();
        _client.Run(4);
        Assert.Equal(sent, Game.playCommandCount);
    }

    [Theory]
    // Points are counted from 0 as white sees them, and black moves upwards.
    [InlineData("5,3", "1,{11,16,0}", "x-")]
    [InlineData("5,3", "1,{11,16,0} 1,{16,19,0}", "xx")]
    // Each die of a double stands for two moves, and gets darker with each of them.
    [InlineData("4,4", "1,{11,15,0}", "-x")]
    [InlineData("4,4", "1,{11,15,0} 1,{11,15,0}", "xx")]
    public void What_the_opponent_threw_can_be_read_until_the_player_throws(string dice, string steps, string dark)
    {
        StartTurn(1);
        // A double gives four moves, so its dice are listed twice: "4,4" becomes "4,4,4,4".
        var valid = dice[0] == dice[2] ? $"{dice},{dice}" : dice;
        Roll(dice, valid);
        var number = 0;
        // A step such as "1,{11,16,0}" is cut into its action, 1, and the move after the comma.
        // The running number rises with each message, as a gap would make the client wait.
        foreach (var step in steps.Split(' '))
            Receive($"G4{{1,{step[..1]},{{77,135}},0,{step[2..]},{{}},{{}},{++number}}}");
        _client.Run(3);
        Receive($"G4{{1,4,{{77,135}},0,{{}},{{}},{{}},{++number}}}");
        Receive($"G3{{1,0,{Board},120,2,0}}");
        _client.Run(0.1);
        var view = Bg.V.game!.dice;
        Assert.Equal(
            dark,
            string.Concat(new[] { view.die1, view.die2 }.Select(die => die.finalDiceImage.Used > 0 ? 'x' : '-'))
        );
        Assert.True(view.die1.isShown);
    }

    [Fact]
    public void The_opponents_checkers_come_one_after_the_other_with_a_breath_between()
    {
        StartTurn(1);
        Roll("2,1", "2,1");
        Receive("G4{1,1,{77,135},0,{11,13,0},{},{},1}");
        Receive("G4{1,1,{77,133},0,{13,14,0},{},{},2}");
        // By 0.45 seconds the first step has arrived on index 13, but the second, which goes on
        // from there, hasn't begun.
        _client.Run(0.45);
        Assert.Equal((-1, 0), (Game.checkers[13], Game.checkers[14]));
        _client.Run(1);
        Assert.Equal((0, -1), (Game.checkers[13], Game.checkers[14]));
    }

    [Fact]
    public void A_move_is_suggested_for_the_opening_roll_too()
    {
        Game.firstTurn = true;
        Receive("G4{1,0,{77,136},0,{5,3},{5,3},{},0,0,{{1,13,8},{1,6,3}}}");
        Assert.True(Bg.V.game!.moveHintsButton!.Node.Find<Button>()!.IsUsable);
    }

    /// <summary>
    /// Number 2 arrives first and moves on from index 13, where no checker stands yet. It has to
    /// wait for number 1, which brings one there from 11.
    /// </summary>
    [Fact]
    public void Steps_that_overtake_each_other_are_played_in_their_order()
    {
        StartTurn(1);
        Roll("2,1", "2,1");
        Receive("G4{1,1,{77,135},0,{13,14,0},{},{},2}");
        Receive("G4{1,1,{77,133},0,{11,13,0},{},{},1}");
        _client.Run(2.5);
        Assert.Equal((-1, 0, -1), (Game.checkers[11], Game.checkers[13], Game.checkers[14]));
        Assert.Equal(2, Game.playCommandProcessed);
    }

    /// <summary>
    /// Number 4 comes while 1 to 3 are missing. After 1.5 seconds it still waits, and after 2.5 it
    /// is played all the same, so a lost message can't stop the game.
    /// </summary>
    [Fact]
    public void A_gap_that_nobody_fills_holds_up_the_game_for_two_seconds()
    {
        StartTurn(1);
        Roll("2,1", "2,1");
        Receive("G4{1,1,{77,135},0,{11,12,0},{},{},4}");
        _client.Run(1.5);
        Assert.Equal(-2, Game.checkers[11]);
        _client.Run(1);
        Assert.Equal(-1, Game.checkers[11]);
    }

    [Fact]
    public void A_step_that_still_waits_is_forgotten_when_the_game_is_taken_up_anew()
    {
        StartTurn(1);
        Roll("2,1", "2,1");
        Receive("G4{1,1,{77,135},0,{11,12,0},{},{},4}");
        Bg.C.SwapGameController(new GameController());
        Bg.C.commander.Unlock();
        // Three seconds exceed the two for which a gap is waited, so a step that was still
        // remembered would have been played by now.
        _client.Run(3);
        Assert.Equal(-2, Game.checkers[11]);
        Receive("G4{1,1,{77,135},0,{11,12,0},{},{},1}");
        _client.Run(3);
        Assert.Equal(-1, Game.checkers[11]);
    }

    /// <summary>
    /// The opponent's 6 and 4 arrive before the message that gives him the turn. They must neither
    /// be lost nor count for the player, whose turn isn't over yet.
    /// </summary>
    [Fact]
    public void A_roll_that_comes_before_its_turn_waits_for_it()
    {
        Roll("5,3", "5,3");
        Receive("G4{1,4,{77,136},0,{},{},{},1}");
        Receive("G4{1,0,{77,136},0,{6,4},{6,4},{},0,0,{}}");
        Receive($"G3{{1,1,{Board},120,2,0}}");
        _client.Run(1.5);
        Assert.Equal(BgColor.Black, Game.turnColor);
        Assert.Equal([6, 4], Game.dices);
    }

    /// <summary>
    /// Status 1 leaves the question about the double open, and status 3 ends it. In the last row a
    /// message covers the waiting popup, which has to go all the same.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    [InlineData(3, true, true)]
    public void A_refused_double_lets_the_player_roll(int status, bool isOver, bool isCovered = false)
    {
        Bg.C.doubler.OnDoubleRequestRecieved(true);
        _client.Run(0.5);
        if (isCovered)
            Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
        // Hidden by hand, so that a roll button seen later can only have been brought back by the
        // server's answer.
        Buttons.HideStartTurnButtonsContainer();
        Receive($"G4{{1,6,{{77,136}},{status},{{}},{{}},{{}},}}");
        _client.Run(1);
        Bg.C.popups.ClosePopUp<MessagePopup>();
        _client.Run(1);
        Assert.Equal(isOver, Bg.C.popups.activePopup == null);
        Assert.Equal(isOver, IsShown("rollButton"));
    }

    /// <summary>
    /// The same stuck turn is reported twice, but only the first report may add a notice.
    /// </summary>
    [Fact]
    public void A_turn_without_moves_is_announced_once()
    {
        var popups = new List<string>();
        Bg.C.popups.onPopupAdded += popup => popups.Add(popup.GetType().Name);
        for (var turn = 0; turn < 2; turn++)
        {
            Receive($"G3{{1,0,{Board},120,2,1}}");
            _client.Run(2);
        }
        Assert.Equal([nameof(NoMovesPossiblePopup)], popups);
    }

    [Theory]
    // The opponent can't enter from the bar, or has thrown dice that can't be played.
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_to_throw_can_do_so_while_he_reads_that_the_opponent_could_not_move(bool hasThrown)
    {
        Receive($"G3{{1,1,{Board},120,2,{(hasThrown ? 0 : 1)}}}");
        if (hasThrown)
            Receive("G4{1,0,{77,136},0,{6,6},{},{},0,0,{}}");
        _client.Run(hasThrown ? 1 : 0);
        Receive("G4{1,4,{77,136},0,{},{},{},}");
        Receive($"G3{{1,0,{Board},120,2,0}}");
        _client.Run(0.5);
        Assert.IsType<NoMovesPossiblePopup>(Bg.C.popups.activePopup);
        // The notice is still open at this moment, so the click shows that it doesn't block the
        // button.
        _client.Click(Buttons.Node.Descendant("rollButton")!);
        Assert.Equal(0, Game.playCommandCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_player_has_opened_comes_back_when_he_has_read_that_the_opponent_could_not_move(bool hasThrown)
    {
        StartTurn(1);
        Bg.V.game!.footer.OnSettingsClick();
        _client.Run(1);
        var settings = Bg.C.popups.activePopup;
        Receive(hasThrown ? "G4{1,0,{77,136},0,{6,6},{},{},0,0,{}}" : $"G3{{1,1,{Board},120,2,1}}");
        _client.Run(0.5);
        Assert.IsType<NoMovesPossiblePopup>(Bg.C.popups.activePopup);
        _client.Run(3);
        Assert.IsType<SettingsPopupNew>(settings);
        // The very same popup must return, not a new one of its kind.
        Assert.Same(settings, Bg.C.popups.activePopup);
    }

    private static bool IsShown(string button) => Buttons.Node.Descendant(button)!.IsActiveInTree;

    private static void Receive(string message) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(message));

    /// <summary>
    /// Side 0 is the player and 1 the opponent. The message also puts the checkers back to Board.
    /// </summary>
    private void StartTurn(int side)
    {
        Receive($"G3{{1,{side},{Board},120,2,0}}");
        _client.Run();
    }

    /// <summary>
    /// The first list is what was thrown, the second what can be played. The wait lets the dice
    /// come to rest, after which the player can move.
    /// </summary>
    private void Roll(string dice, string valid)
    {
        Receive($"G4{{1,0,{{77,136}},0,{{{dice}}},{{{valid}}},{{}},0,0,{{}}}}");
        _client.Run(1.5);
    }

    /// <summary>
    /// Takes points counted from 1, unlike the messages' steps. The rules work out the moves from
    /// the point before the board is asked to commit one.
    /// </summary>
    private static void Move(int from, int to)
    {
        Bg.C.rules.PrepareValidMoves(from);
        Bg.V.game!.board.CommitMove(from, Bg.V.game.board.GetTriangle(to));
    }
}
