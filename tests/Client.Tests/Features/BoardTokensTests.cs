using Kestrune.Client.Game.Art;
using Kestrune.Client.Tests.Game;
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>Tests that tokens on the board light up only for the points and checkers that the player's steps win.</summary>
public sealed class BoardTokensTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly List<InGameLandOnSpotIconView> _tokens = [];

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    private static BoardView Board => Bg.V.game!.board;

    [Theory]
    [InlineData("13:2 8:3 6:5", "5 3", "13/20", "")] // the checker can't go there
    [InlineData("13:2 8:3 6:5", "5 3", "13/8", "8")]
    [InlineData("13:2 8:3 6:5", "5 3", "13/8 undo", "")]
    [InlineData("13:2 8:3 6:5", "5 3", "13/8 refused", "")]
    // One checker plays both dice.
    [InlineData("13:2 8:3 6:5", "5 3", "13/5", "8 5")]
    [InlineData("13:2 8:3 6:5", "5 3", "13/5 undo", "8")]
    // Bearing off reaches no point.
    [InlineData("13:0 10:0 6:1 5:1 off:13", "6 2", "5/3 6/0 undo", "3")]
    public void A_point_is_won_by_a_step_that_ends_there(string board, string dice, string acts, string won)
    {
        int[] points = [13, 8, 5, 3];
        Open(board, dice);
        _ = new TrianglesIconsController(points, Create);
        Play(acts);
        Assert.Equal(won, string.Join(' ', points.Where((_, index) => IsWon(_tokens[index]))));
    }

    /// <summary>After a new login, the server tells which steps were already played in this turn.</summary>
    [Fact]
    public void Who_comes_back_finds_what_his_steps_have_won()
    {
        Open("13:1 8:3 5:1 6:5", "5 3");
        Bg.M.game.earlierSteps =
        [
            [13, 8],
            [8, 5],
        ];
        (Bg.M.game.validDices, Bg.M.game.undoDices) = ([], [5, 3]);
        _ = new TrianglesIconsController([8, 5, 3], Create);
        _ = new FeatureMoveCheckersIconController([new(12, 1), new(7, 3), new(7, 2)], Create);
        _client.Run(1);
        Assert.Equal([true, true, false, true, true, false], _tokens.Select(IsWon));

        int[] before = [.. Bg.M.game.checkers];
        (before[4], before[7]) = (before[4] - 1, before[7] + 1);
        Receive($"G4{{1,5,{{77,136}},0,{{{string.Join(',', before)}}},{{}},{{}},}}");
        _client.Run(1);
        Assert.Equal([true, false, false, true, false, false], _tokens.Select(IsWon));
    }

    [Theory]
    [InlineData("13/20", false)]
    [InlineData("13/8", true)]
    // The step has hit a checker, which comes back from the bar when the step is taken back.
    [InlineData("13/8 undo", false)]
    public void A_checker_is_won_by_a_step_that_begins_with_it(string acts, bool isWon)
    {
        Open("13:2 8:-1 6:5", "5 3");
        _ = new FeatureMoveCheckersIconController([new(12, 1)], Create);
        Play(acts);
        Assert.Equal(isWon, IsWon(_tokens[0]));
    }

    /// <summary>In short games, tokens lie on single checkers, and the opponent may stand on the point afterwards.</summary>
    [Theory]
    [InlineData("13:2 6:5")]
    [InlineData("22:-1 13:2 6:5")]
    public void A_checker_that_was_hit_has_won_nothing(string board)
    {
        Open(board, "5 3");
        _ = new FeatureMoveCheckersIconController([new(21, 0)], Create);
        Play("13/8");
        Assert.False(IsWon(_tokens[0]));
    }

    /// <summary>The puzzle marks two checkers of the same point. Words may be written beyond its tip.</summary>
    [Fact]
    public void Checkers_won_from_one_point_show_their_tokens_beside_each_other_on_it()
    {
        Open("13:5 6:5", "5 3");
        _ = new FeatureMoveCheckersIconController([new(12, 4), new(12, 3)], Create);
        Play("13/8 13/10");
        Assert.All(_tokens, token => Assert.True(IsWon(token)));
        Assert.True(SKPoint.Distance(_tokens[0].Node.WorldCenter, _tokens[1].Node.WorldCenter) > 30);
        var point = Board.Node.ToWorld.MapRect(BoardGeometry.PointBox(13));
        Assert.All(_tokens, token => Assert.True(point.Contains(token.Node.WorldCenter)));
    }

    private static bool IsWon(InGameLandOnSpotIconView token) =>
        token.Node.Descendant("won")!.Active && token.Node.Descendant("face")!.Alpha > 0.9f;

    private InGameLandOnSpotIconView Create(Node parent)
    {
        var template = BgAssetsCollection.shipped.Template("features/landOnSpotIcon")!;
        _tokens.Add(template.Create<InGameLandOnSpotIconView>(parent));
        return _tokens[^1];
    }

    private void Open(string position, string dice)
    {
        Games.Open(_ => { });
        _client.Run(0.5);
        Positions.SetUp("white " + position, dice);
        Board.StartTurn();
        Board.bar.Refresh();
        Board.bearing.Refresh();
        Board.SetInteractable(true);
        Bg.C.game.confirmedTurn.Keep();
        _client.Run(0.5);
    }

    /// <summary>
    /// Drags checkers as in "13/8", where 0 is off the board. "undo" takes the last step back, and "refused" lets the server
    /// refuse it.
    /// </summary>
    private void Play(string acts)
    {
        var boards = new Stack<int[]>([
            [.. Bg.M.game.checkers],
        ]);
        void Remember(RulesValidator.CheckerEvent step) => boards.Push([.. Bg.M.game.checkers]);
        Bg.C.rules.onCheckerMoved += Remember;
        Bg.C.rules.onCheckerBearoff += Remember;
        foreach (var act in acts.Split(' '))
        {
            if (act == "undo")
            {
                boards.Pop();
                Receive($"G4{{1,5,{{77,136}},0,{{{string.Join(',', boards.Peek())}}},{{}},{{}},}}");
            }
            else if (act == "refused")
                Receive("G4{1,1,{77,136},1,{},{},{},}");
            else
                Drag(int.Parse(act.Split('/')[0]), int.Parse(act.Split('/')[1]));
            _client.Run(1);
        }
    }

    private static void Receive(string message) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(message));

    private void Drag(int from, int to)
    {
        var area = Board.GetTriangle(from)!.area;
        var goal = to == 0 ? Board.bearing.OfColor(Bg.M.game.playerColor).area : Board.GetTriangle(to)!.area;
        var (start, end) = (area.GetElementPosition(area.elementCount - 1), goal.container.WorldCenter);
        _client.Pointer.Move(start);
        _client.Run();
        _client.Pointer.Press(start);
        for (var i = 1; i <= 12; i++)
        {
            _client.Run();
            _client.Pointer.Move(
                new SKPoint(start.X + (end.X - start.X) * i / 12, start.Y + (end.Y - start.Y) * i / 12)
            );
        }
        _client.Run(0.1);
        _client.Pointer.Release(end);
    }
}
