/*
 * Plays on a Table that is built from a position and dice, and compares the text of the moves sent
 * with what is expected. A gesture goes through the pointer to the board's DragAndDropController;
 * the client then has to run for checkers to fly and land. White moves towards lower points and
 * black towards higher ones, and a source of 0 means the bar. Turn and watching live in the static
 * Bg.M.game, which some tests change in the middle of a game.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests.Game;

/// <summary>Moves that the player makes with the mouse or a finger, and what is sent for them.</summary>
public sealed class BoardInputTests
{
    /// <summary>
    /// Plays each case on two fresh tables, by dragging and by two taps, and expects the same text
    /// from both. With 6 5 from 13 and two black checkers on 7, the six is blocked at first, so the
    /// five leads: 13/8, 8/2.
    /// </summary>
    [Theory]
    [InlineData("white " + Table.Opening, "5 3", 13, 8, "13/8")]
    [InlineData("black " + Table.Opening, "5 3", 12, 17, "12/17")]
    [InlineData("black bar:-1", "5 3", 0, 3, "bar/3")]
    // One checker plays both dice: the larger one first, unless its step is blocked.
    [InlineData("white " + Table.Opening, "3 1", 24, 20, "24/21, 21/20")]
    [InlineData("white 13:1 7:-2", "6 5", 13, 2, "13/8, 8/2")]
    [InlineData("white 13:1", "2 2 2 2", 13, 5, "13/11, 11/9, 9/7, 7/5")]
    // A checker hits at the end of each of its steps.
    [InlineData("white 13:1 7:-1 2:-1", "6 5", 13, 2, "13/7, 7/2")]
    [InlineData("white bar:1 20:-1", "5 3", 0, 20, "bar/20")]
    public void Dragging_and_two_taps_play_a_checker_to_a_point(
        string position,
        string dice,
        int from,
        int to,
        string sent
    )
    {
        using (var table = new Table(position, dice))
        {
            table.Drag(Source(table, from), Middle(table.Point(to)));
            table.Client.Run(1);
            table.Check();
            Assert.Equal(sent, table.Sent.Text);
        }
        using (var table = new Table(position, dice))
        {
            table.Tap(Source(table, from));
            // The first tap only chooses the checker; nothing may be sent before the goal is
            // tapped.
            Assert.Equal("", table.Sent.Text);
            table.Tap(Middle(table.Point(to)));
            table.Client.Run(1);
            table.Check();
            Assert.Equal(sent, table.Sent.Text);
        }
    }

    /// <summary>On a slow machine, a quick drag takes one frame.</summary>
    [Fact]
    public void A_checker_drops_where_the_player_lets_go_though_it_trails_behind()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        var (from, to) = (Source(table, 13), Middle(table.Point(8)));
        table.Pointer.Move(Table.Top(from));
        table.Client.Run();
        table.Pointer.Press(Table.Top(from));
        table.Client.Run();
        table.Pointer.Move(to);
        // No frame runs between this and the move above, so the board learns of the jump and the
        // release together. The move must follow the pointer's place, not that of the checker.
        table.Pointer.Release(to);
        table.Client.Run(1);
        table.Check();
        Assert.Equal("13/8", table.Sent.Text);
    }

    /// <summary>
    /// From 24 with 3 1, the larger die leads to 21 and both dice to 20. Held over 20, the checker
    /// lights that way but not 23; held over 23, which the one reaches, it lights all three.
    /// </summary>
    [Theory]
    [InlineData(20, "20 21")]
    [InlineData(23, "20 21 23")]
    public void A_held_checker_shows_the_way_that_it_would_take(int to, string shown)
    {
        using var table = new Table("white " + Table.Opening, "3 1");
        table.Drag(Source(table, 24), Middle(table.Point(to)), release: false);
        Assert.Equal(
            shown,
            string.Join(
                ' ',
                table
                    .Board.GetTriangles()
                    .Where(point => point.Node.Child("landing")!.Active)
                    .Select(point => point.id)
                    .Order()
            )
        );
    }

    [Theory]
    // One tap plays the largest die that fits, and bears off where it can.
    [InlineData("white " + Table.Opening, "3 5", 13, "13/8")]
    [InlineData("black " + Table.Opening, "2 3", 1, "1/4")]
    [InlineData("white bar:1 20:-2", "5 3", 0, "bar/22")]
    [InlineData("white 6:2 5:2 off:11", "6 1", 6, "6/off")]
    [InlineData("white 6:2 5:2 off:11", "4 1", 6, "6/2")]
    [InlineData("black 20:-2 off:-13", "6 1", 20, "20/off")]
    public void One_tap_plays_the_farthest_move(string position, string dice, int from, string sent)
    {
        // The order of the dice doesn't matter: black on 1 with 2 3 plays the three to 4. From the
        // bar with 5 3, the five would enter on 20, which is held by two checkers, so the three
        // enters on 22.
        using var table = new Table(position, dice, isSingleTap: true);
        table.Tap(Source(table, from));
        Assert.Equal(sent, table.Sent.Text);
        table.Client.Run(1);
        table.Check();
    }

    [Fact]
    public void Quick_taps_needn_t_wait_for_the_checkers()
    {
        using var table = new Table("white 6:4 off:11", "6 6 6 6", isSingleTap: true);
        for (var i = 0; i < 4; i++)
            table.Tap(Source(table, 6));
        // All four moves must be in the text before the client is given time to let the checkers
        // land.
        Assert.Equal("6/off, 6/off, 6/off, 6/off", table.Sent.Text);
        // The turn may end while the checkers still fly.
        table.Board.SetInteractable(false);
        // Checked twice, while checkers may still be under way and again after they have had a
        // second to land.
        table.Check();
        table.Client.Run(1);
        table.Check();
        // Eleven checkers were off at the start and four follow, which makes the full fifteen.
        Assert.True(Bg.C.rules.IsBoardEmpty());
    }

    [Fact]
    public void A_dragged_checker_may_be_borne_off_or_go_back()
    {
        using var table = new Table("white 6:2 off:13", "6 1");
        // Point 4 is two steps from 6, and neither the six nor the one gets there, so the checker
        // goes back and the controller waits for the next move.
        table.Drag(table.Point(6), Middle(table.Point(4)));
        table.Client.Run(1);
        Assert.Equal(
            ("", DragAndDropController.State.Possible),
            (table.Sent.Text, table.Board.controller.currentState)
        );
        table.Check();

        // The upper tray isn't the player's. A drop there sends nothing, and the checker must
        // still be on 6 for the next drag.
        table.Drag(table.Point(6), Middle(table.Board.bearing.top.area));
        table.Client.Run(1);
        Assert.Equal("", table.Sent.Text);

        table.Drag(table.Point(6), Middle(table.Board.bearing.bottom.area));
        table.Client.Run(1);
        Assert.Equal("6/off", table.Sent.Text);
        table.Check();
    }

    [Theory]
    // Both steps are blocked, the checker is the opponent's, or another one is on the bar.
    [InlineData("white 13:1 8:-2 10:-2", "5 3", 13)]
    [InlineData("white " + Table.Opening, "5 3", 12)]
    [InlineData("white bar:1 13:1", "5 3", 13)]
    public void What_may_not_move_stays(string position, string dice, int from)
    {
        // In the first case, 13 - 5 is 8 and 13 - 3 is 10, and both are held by two black
        // checkers.
        using var table = new Table(position, dice, isSingleTap: true);
        // The drag is left open, so that the state can be read while the button is still down.
        table.Drag(table.Point(from), Middle(table.Point(4)), release: false);
        Assert.False(table.Board.controller.isDragging);
        table.Pointer.Release(Middle(table.Point(4)));
        table.Tap(table.Point(from));
        // The checker wriggles, and stays in its place.
        var face = table.Point(from).GetLast()!.Find<CheckerPicture>()!.Node;
        table.Client.Run(0.1);
        Assert.NotEqual(default, face.Offset);
        table.Client.Run(0.5);
        // The wriggle must have died away by now; a rest of 0.01 is allowed for rounding.
        Assert.Equal(0, face.Offset.X, 0.01);
        Assert.Equal("", table.Sent.Text);
        table.Check();
    }

    /// <summary>
    /// The same tap is tried while watching, on the opponent's turn and with the input off. The
    /// last tap, with all three undone, does play, which shows that the earlier ones failed for
    /// these reasons and not because they missed the checker.
    /// </summary>
    [Fact]
    public void Nobody_moves_while_watching_or_waiting()
    {
        using var table = new Table("white " + Table.Opening, "5 3", isSingleTap: true);
        Bg.M.game.isWatchGame = true;
        table.Tap(table.Point(13));
        Bg.M.game.isWatchGame = false;
        Bg.M.game.turnColor = BgColor.Black;
        table.Tap(table.Point(13));
        Bg.M.game.turnColor = BgColor.White;
        table.Board.SetInteractable(false);
        table.Tap(table.Point(13));
        Assert.Equal("", table.Sent.Text);
        table.Board.SetInteractable(true);
        table.Tap(table.Point(13));
        Assert.Equal("13/8", table.Sent.Text);
    }

    [Fact]
    public void A_second_tap_on_the_chosen_checker_lets_it_go()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        table.Tap(table.Point(13));
        Assert.Equal(DragAndDropController.State.TwoTapSelection, table.Board.controller.currentState);
        table.Tap(table.Point(13));
        // Dropping the choice leads back to Possible, the state in which a checker can be chosen
        // again.
        Assert.Equal(DragAndDropController.State.Possible, table.Board.controller.currentState);
        table.Tap(table.Point(13));
        // Another of the player's checkers is chosen instead.
        table.Tap(table.Point(6));
        // The three must take the checker from 6, not the one from 13 that was chosen before it.
        table.Tap(Middle(table.Point(3)));
        Assert.Equal("6/3", table.Sent.Text);
    }

    /// <summary>
    /// Covers both sides of the release. Input that ends during a drag cancels the move, even if
    /// the button is released over a valid point later; input that ends after the release leaves
    /// the move standing.
    /// </summary>
    [Fact]
    public void Switching_the_input_off_ends_what_the_hand_is_doing()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        table.Drag(table.Point(13), Middle(table.Point(8)), release: false);
        table.Board.SetInteractable(false);
        table.Client.Run(0.5);
        table.Check();
        table.Pointer.Release(Middle(table.Point(8)));
        table.Client.Run();
        Assert.Equal("", table.Sent.Text);

        table.Board.SetInteractable(true);
        table.Drag(table.Point(13), Middle(table.Point(8)));
        // A checker that was let go over a point still arrives there.
        table.Board.SetInteractable(false);
        // Read before the checker has had time to land: the release alone sends the move.
        Assert.Equal("13/8", table.Sent.Text);
        table.Client.Run(0.5);
        table.Check();
        Assert.Equal(DragAndDropController.State.Disabled, table.Board.controller.currentState);
    }

    [Fact]
    public void Minimising_the_window_plays_nothing()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        table.Drag(table.Point(13), Middle(table.Point(8)), release: false);
        Assert.True(table.Board.controller.isDragging);
        // Pausing and resuming the scene stands for minimising and restoring the window. The
        // button isn't released in between, so a move sent here could only come from the pause.
        table.Client.Stage.Scene.Pause(true);
        table.Client.Stage.Scene.Pause(false);
        table.Client.Run(0.5);
        Assert.Equal("", table.Sent.Text);
        table.Check();
    }

    [Fact]
    public void Marks_vanish_with_the_turn()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        table.Tap(table.Point(13));
        // Makes sure that marks were there at all; otherwise the check for their absence below
        // would prove nothing.
        Assert.Contains(Marks(), mark => mark.Active);
        table.Board.SetInteractable(false);
        table.Client.Run(0.5);
        Assert.DoesNotContain(Marks(), mark => mark.Active);
        Assert.All(table.Board.Node.FindAll<CheckerPicture>(), checker => Assert.Equal(0, checker.Lift));

        // Builds the marks anew on each call, from the checkers' highlights and the points' hints.
        // OfType drops the nulls of those that have no such node.
        IEnumerable<Node> Marks() =>
            table
                .Board.Node.FindAll<CheckerView>()
                .Select(checker => checker.Node.Descendant("rollOverChecker"))
                .Concat(table.Board.GetTriangles().Select(triangle => triangle.Node.Child("hintPointImage")))
                .OfType<Node>();
    }

    [Fact]
    public void A_lifted_checker_follows_in_the_next_frame()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        var from = Table.Top(table.Point(13));
        table.Pointer.Press(from);
        table.Client.Run();
        table.Pointer.Move(from + new SKPoint(0, 60));
        table.Client.Run();
        var carried = table.Board.controller.dragLayer.Children.Single();
        // The pointer went 60 down and the checker may trail it, but after one frame it has to be
        // more than 30 past the place of the press.
        Assert.True(carried.WorldPosition.Y > from.Y + 30);
    }

    /// <summary>
    /// Three gestures on one table: a slide, a long press and two taps. The five is spent on 13/8,
    /// which leaves the three for 6/3. The long press ends where it began, so it must add nothing
    /// to the text between them.
    /// </summary>
    [Fact]
    public void Fingers_play_as_the_mouse_does()
    {
        using var table = new Table("white " + Table.Opening, "5 3", byTouch: true);
        var (from, to) = (Table.Top(table.Point(13)), Middle(table.Point(8)));
        Slide(from, to);
        table.Client.Run(0.5);
        Assert.Equal("13/8", table.Sent.Text);

        // A finger that is held still lifts the checker, too.
        from = Table.Top(table.Point(6));
        table.Pointer.Touch(1, TouchPhase.Began, from);
        // The finger doesn't move during these 0.6 seconds, so only the time can lift the checker.
        table.Client.Run(0.6);
        Assert.True(table.Board.controller.isDragging);
        table.Pointer.Touch(1, TouchPhase.Ended, from);
        table.Client.Run(0.5);

        foreach (var place in new[] { Table.Top(table.Point(6)), Middle(table.Point(3)) })
        {
            table.Pointer.Touch(1, TouchPhase.Began, place);
            table.Client.Run();
            table.Pointer.Touch(1, TouchPhase.Ended, place);
            table.Client.Run();
        }
        Assert.Equal("13/8, 6/3", table.Sent.Text);
        table.Client.Run(1);
        table.Check();

        // Moves the finger in 21 steps with a frame before each, from i = 0 at the start over i =
        // 10 halfway to i = 20 at the goal. A jump in one frame would test something else.
        void Slide(SKPoint from, SKPoint to)
        {
            table.Pointer.Touch(1, TouchPhase.Began, from);
            for (var i = 0; i <= 20; i++)
            {
                table.Client.Run();
                table.Pointer.Touch(
                    1,
                    TouchPhase.Moved,
                    from + new SKPoint((to - from).X * i / 20, (to - from).Y * i / 20)
                );
            }
            // The finger then stays at the goal for six frames, trembling by one pixel, before it
            // is lifted.
            for (var i = 0; i < 6; i++)
            {
                table.Pointer.Touch(1, TouchPhase.Moved, to + new SKPoint(i % 2, 0));
                table.Client.Run();
            }
            table.Pointer.Touch(1, TouchPhase.Ended, to);
        }
    }

    /// <summary>
    /// While locked to 8 and 3, the board refuses 13 as a source and 5 as a goal, though the dice
    /// allow both. Once 8/3 has used the five and the lock is gone, a tap on 13 plays the three
    /// that is left.
    /// </summary>
    [Fact]
    public void A_lesson_lets_only_one_move_pass()
    {
        using var table = new Table("white " + Table.Opening, "5 3", isSingleTap: true);
        table.Board.LockTriangles(8, 3, 0);
        table.Tap(table.Point(13));
        table.Drag(table.Point(8), Middle(table.Point(5)));
        table.Client.Run(0.5);
        Assert.Equal("", table.Sent.Text);
        table.Drag(table.Point(8), Middle(table.Point(3)));
        table.Client.Run(0.5);
        Assert.Equal("8/3", table.Sent.Text);
        table.Board.UnlockTriangles();
        table.Tap(table.Point(13));
        Assert.Equal("8/3, 13/10", table.Sent.Text);
    }

    /// <summary>
    /// Without the lock, the three would also lead from 8 to 5; with it, point 3 alone is lit.
    /// </summary>
    [Fact]
    public void A_lesson_marks_only_the_point_that_it_explains()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        table.Board.LockTriangles(8, 3, 0);
        table.Drag(table.Point(8), Middle(table.Point(3)), release: false);
        var marked = table.Board.GetTriangles().Where(point => point.Node.Child("landing")!.Active);
        Assert.Equal([3], marked.Select(point => point.id));
    }

    /// <summary>
    /// The lower bar is the player's for either colour, so black's entry starts there, too.
    /// </summary>
    private static DragAndDropArea Source(Table table, int from) =>
        from == 0 ? table.Board.bar.bottom.area : table.Point(from);

    private static SKPoint Middle(DragAndDropArea area) => area.container.WorldCenter;
}
