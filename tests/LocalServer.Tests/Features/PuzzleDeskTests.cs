/*
 * Drives a PuzzleDesk through the stand of the base class and compares its messages, mostly as
 * whole strings, with the pieces and coins that the player then holds. Two tests lay pieces with
 * BE requests and read the picture with BD. The others play a game whose checkers bring pieces,
 * which BF pays with the result. Those games are joined first, under the number 7 that Move and
 * the expected BF{7,1} repeat.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the picture puzzle: the pieces that games bring, and the prizes of its pictures.</summary>
public sealed class PuzzleDeskTests() : DeskTests<PuzzleDesk, PuzzleProgress>(host => new PuzzleDesk(host))
{
    private static readonly PuzzlePlan Content = PuzzlePlan.Load();

    /// <summary>
    /// A new player has 10 pieces. Piece 1 costs 4, so the answer shows 6 left and -1 in place of
    /// its cost. Piece 1 again, or -1 and 6, which lie outside the pieces 0 to 5, are refused with
    /// 3, and so is piece 0, which costs 6, when 5 are left.
    /// </summary>
    [Fact]
    public void A_piece_is_paid_once_and_only_by_who_can()
    {
        Stand.LogIn();
        Assert.EndsWith(",{6,4,6,4,8,6}}", Heard[^1]);
        Assert.Equal("BE{0,6,{6,-1,6,4,8,6},{},{}}", Ask("BE", 1));
        foreach (var piece in (int[])[1, -1, 6])
            Assert.Equal("BE{3}", Ask("BE", piece));
        Change((goods, _) => goods.Set(PuzzleDesk.Pieces, 5));
        Assert.Equal("BE{3}", Ask("BE", 0));
        Assert.Equal("BD{0,I,I,5,{6,-1,6,4,8,6},1,{{C,3000,0}},{{G,3,0},{PA,5,0}},6}", Ask("BD"));
    }

    /// <summary>After the last picture, all pictures can be laid again.</summary>
    [Fact]
    public void Each_picture_pays_once_and_the_last_one_brings_the_great_prize()
    {
        // Ample pieces keep the costs from stopping the loop, and a purse of 0 makes the final
        // count of coins equal the sum of the prizes.
        Change(
            (goods, _) =>
            {
                goods.Set(PuzzleDesk.Pieces, 10_000);
                goods.Set(Good.Coins, 0);
            }
        );
        // Piece numbers begin at 0 for each picture, as the desk moves on by itself once a picture
        // is complete.
        foreach (var picture in Content.Pictures)
            for (var piece = 0; piece < picture.Costs.Length; piece++)
                Stand.Ask("BE", piece);
        Assert.EndsWith(",{{C,3000,0}},{{G,5,0}}}", Heard[^1]);
        Assert.Equal(
            Stand.CoinsIn([.. Content.Pictures.SelectMany(picture => picture.Prize), .. Content.Prize]),
            Count(Good.Coins)
        );
        Assert.StartsWith("BD{0,R,I,", Ask("BD"));
        Assert.EndsWith(",{6,4,6,4,8,6},7,{},{{K,1,0,1,0,1,1,0,0,0}},6}", Heard[^1]);
    }

    /// <summary>White and black count points from opposite ends.</summary>
    [Theory]
    [InlineData(Side.White, 13, 8, "{{12,4}},{{23,1},{12,3},{7,2},{5,4}}")]
    [InlineData(Side.Black, 12, 17, "{{11,4}},{{0,1},{11,3},{16,2},{18,4}}")]
    public void Checkers_give_their_pieces_when_they_leave_and_the_game_pays_them(
        Side side,
        int from,
        int to,
        string marks
    )
    {
        Stand.LogIn();
        Stand.Play(new GameJoined(Stand.Player, 7, Table) { Side = side });
        Heard.Clear();
        // A mark is a point and a checker, both counted from zero. White leaves point 13 with 4
        // checkers staying, so the found mark is {12,4}, and the next one on that point is {12,3}.
        Move((from, to));
        Assert.EndsWith($",0,16,1,0,1,0,7,1,{marks}}}", Assert.Single(Heard));
        // A checker comes back to the point and leaves again, which brings no second piece.
        Move((null, from), (from, to));
        Assert.Single(Heard);
        // Still the 10 pieces of the start, because a found piece is paid with the result. Of the
        // three results below, one pays.
        Assert.Equal(10, Count(PuzzleDesk.Pieces));
        for (var i = 0; i < 3; i++)
            Stand.Finish(Table, hasWon: true);
        Assert.Equal("BF{7,1}", Heard[^1]);
        Assert.Equal(11, Count(PuzzleDesk.Pieces));
    }

    /// <summary>In short games, the pieces lie on single checkers.</summary>
    [Fact]
    public void Pieces_of_a_checker_that_was_hit_wait_for_the_next_one_that_leaves_its_point()
    {
        Stand.LogIn();
        var table = Table with { IsShort = true };
        Stand.Play(new GameJoined(Stand.Player, 7, table) { Side = Side.White });
        Heard.Clear();
        Stand.Play(new TurnPlayed(Stand.Player, 7, table, [new(null, 22, Hit: false, Left: 0)]));
        Assert.Empty(Heard);
        // Point 22 is left empty, which gives the mark {21,0}.
        Stand.Play(new TurnPlayed(Stand.Player, 7, table, [new(22, 20, Hit: false, Left: 0)]));
        Assert.EndsWith(",1,{{21,0}},{{23,0},{22,0}}}", Assert.Single(Heard));
    }

    [Fact]
    public void A_game_in_which_the_plan_ends_pays_what_it_has_brought()
    {
        Stand.LogIn();
        Stand.Play(new GameJoined(Stand.Player, 7, Table) { Side = Side.White });
        Move((13, 8));
        // The plan ends in the middle of the game, yet the result pays the piece of the first
        // move.
        Time.Advance(TimeSpan.FromDays(Content.Days));
        Move((13, 7));
        Stand.Finish(Table, hasWon: true);
        Assert.Equal("BF{7,1}", Heard[^1]);
    }

    /// <summary>Moves checkers, each from a point on which four others stay.</summary>
    private void Move(params (int? From, int? To)[] steps) =>
        Stand.Play(
            new TurnPlayed(
                Stand.Player,
                7,
                Table,
                [.. steps.Select(step => new PlayedStep(step.From, step.To, Hit: false, Left: 4))]
            )
        );
}
