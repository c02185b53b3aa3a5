/*
 * Plays short scenes and saves a picture after each small step of time, so that movement can be
 * followed frame by frame. The pictures aren't compared with anything here; what can fail is
 * table.Check and, for the dice, the values shown. Position, dice and turn are set first, then a
 * move is made by pointer or by a call to the board, and the client runs on in steps of 0.05
 * seconds.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests.Game;

/// <summary>Moves checkers and dice on the board, and saves pictures of them if that is switched on.</summary>
public sealed class BoardSceneTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void Every_room_has_its_board(int boardId)
    {
        using var table = new Table("white " + Table.Opening, "5 3", boardId: boardId);
        table.Board.dice.ShowImmediately();
        table.Client.Run(0.5);
        table.Client.Save($"board-{boardId}");
        table.Check();
    }

    [Fact]
    public void Checkers_fly_land_and_are_hit()
    {
        using var table = new Table("white 13:2 8:3 6:7 24:2 7:-1 12:-5 17:-3 19:-6", "6 1");
        // The six leads from 13 to 7, where a single black checker is hit. The drag stays open for
        // a picture of the held checker.
        table.Drag(table.Point(13), Middle(table, 7), release: false);
        table.Client.Save("drag-1-held");
        table.Pointer.Release(Middle(table, 7));
        // Starts at 2 because the held picture is number 1. The ten steps cover half a second.
        for (var i = 2; i < 12; i++)
        {
            table.Client.Run(0.05);
            table.Client.Save($"drag-{i:00}");
        }
        table.Tap(table.Point(8));
        table.Client.Run(0.2);
        table.Client.Save("tap-chosen");
        table.Check();
    }

    [Fact]
    public void Dice_tumble_and_come_to_rest()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        foreach (var side in new[] { BgColor.White, BgColor.Black })
        {
            Bg.M.game.turnColor = side;
            table.Board.dice.Roll();
            for (var i = 0; i < 16; i++)
            {
                table.Client.Run(0.05);
                table.Client.Save($"roll-{side}-{i:00}");
            }
        }
        // Rolling doesn't draw new numbers: after both throws, the dice still show those given to
        // the table.
        Assert.Equal((5, 3), (table.Board.dice.die1.finalDiceImage.Value, table.Board.dice.die2.finalDiceImage.Value));
        table.Check();
    }

    [Fact]
    public void Checkers_are_borne_off_into_the_tray()
    {
        using var table = new Table(
            "white 6:3 5:2 3:2 off:8 24:-2 23:-3 20:-2 off:-7 bar:-1",
            "6 6 6 6",
            isSingleTap: true
        );
        table.Board.dice.ShowImmediately();
        // The pointer already rests on the checker in the first picture, before the tap bears it
        // off.
        table.Pointer.Move(Table.Top(table.Point(6)));
        table.Client.Run(0.1);
        table.Client.Save("off-00");
        table.Tap(table.Point(6));
        for (var i = 1; i < 9; i++)
        {
            table.Client.Run(0.05);
            table.Client.Save($"off-{i:00}");
        }
        table.Check();
    }

    [Fact]
    public void The_opponent_hits_and_the_player_enters()
    {
        using var table = new Table("white 13:1 8:3 6:5 24:2 7:3 12:-5 17:-3 19:-5 1:-2", "6 1");
        var (game, board) = (Bg.M.game, table.Board);
        game.turnColor = BgColor.Black;
        board.dice.ShowImmediately();
        (game.checkers[11], game.checkers[12], game.checkers[24]) = (-4, -1, 1);
        // The model already holds the outcome: four black checkers left on 12, one on 13 and a
        // white one on the bar, at index 24. The views follow, the hit checker first, so that 13
        // is free when the black one arrives.
        board.OpponentHitMove(13);
        board.OpponentCheckerMove(12, 13, null);
        Film("hit", 12);

        game.turnColor = BgColor.White;
        board.dice.ShowImmediately();
        table.Pointer.Move(Table.Top(board.bar.bottom.area));
        table.Client.Run(0.2);
        table.Client.Save("enter-00");
        table.Tap(board.bar.bottom.area);
        table.Client.Run(0.2);
        table.Client.Save("enter-01");
        // Only the one can enter, on 24, since the six would end on 19, which five black checkers
        // hold.
        table.Tap(Middle(table, 24));
        Film("enter-1", 8);

        // Saves before it runs, so picture 0 shows the moment right after the call. Twelve frames
        // cover 0.6 seconds.
        void Film(string name, int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                table.Client.Save($"{name}-{i}");
                table.Client.Run(0.05);
            }
            table.Check();
        }
    }

    private static SKPoint Middle(Table table, int point) => table.Point(point).container.WorldCenter;
}
