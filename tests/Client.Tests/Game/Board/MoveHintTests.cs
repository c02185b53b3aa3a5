/*
 * Checks suggested moves twice: as data, where single steps are joined into one path per checker,
 * and on the board, where the button shows them as copies of checkers. Both tests write hints as
 * short text, which Read turns into the lists of numbers that the server would send. The board
 * test needs the dice rolled before the button can be pressed.
 */
namespace Kestrune.Client.Tests.Game;

/// <summary>The moves that the game suggests, and the button that shows them.</summary>
public sealed class MoveHintTests
{
    /// <summary>
    /// A leading 1 is a step between two points, 2 an entry from the bar (25) and 3 a checker borne
    /// off (26). Steps join where one ends and the next begins: 24-18 and 18-13 give 24-18-13,
    /// while 13-8 twice stays two journeys.
    /// </summary>
    [Theory]
    [InlineData("1,24,18 1,18,13", "24-18-13")]
    [InlineData("1,13,8 1,13,8", "13-8 13-8")]
    [InlineData("3,6 1,5,4", "6-26 5-4")]
    [InlineData("7,1 1,5,4", "5-4")]
    // Two checkers enter at the same point, and only one of them goes on.
    [InlineData("2,22 2,22 1,22,16", "25-22-16 25-22")]
    public void Steps_become_the_journeys_of_checkers(string hints, string journeys)
    {
        using var client = new ClientStage(hasTexts: false);
        var steps = Read(hints).Select(MoveHintData.FromServerData).OfType<MoveHintData>();
        var paths = MoveHintPath.Resolve(steps);
        Assert.Equal(journeys, string.Join(' ', paths.Select(p => string.Join('-', p.pathIndices))));
    }

    [Fact]
    public void The_button_shows_the_move_until_the_board_is_touched()
    {
        using var table = new Table("white bar:1 13:5 8:3 6:5 24:1 1:-2 12:-5 17:-3 19:-5", "3 1");
        var button = BgAssetsCollection
            .shipped.Template("moveHintsButton")!
            .Create<MoveHintsButtonView>(Bg.V.backLayer);
        button.Node.At(1096, 200, 172, 52);
        Bg.M.game.moveHints = Read("2,22 1,6,5");
        table.Client.Run();
        table.Board.dice.Roll();
        table.Client.Run(1);
        var animator = button.Node.Get<Animator>()!;
        table.Client.Run(3.2);
        Assert.Equal("highlight", animator.Layer().State?.Name);

        table.Client.Click(button.Node.Child("hintsButton")!);
        var copies = table.Board.hints.Node.Child("container")!;
        Assert.Equal(4, copies.Children.Count);
        for (var i = 0; i < 10; i++)
        {
            table.Client.Run(0.3);
            table.Client.Save($"hint-{i}");
        }
        // Plays the first hinted step, from the bar to point 22, which must remove the copies and
        // disable the button.
        table.Tap(table.Board.bar.bottom.area);
        table.Tap(table.Point(22).container.WorldCenter);
        table.Client.Run();
        Assert.Empty(copies.Children);
        Assert.False(button.Node.Find<Button>()!.Interactable);
        table.Client.Run(1);
        table.Check();
    }

    /// <summary>
    /// "2,22 1,6,5" becomes [[2, 22], [1, 6, 5]]. An empty text would make int.Parse throw.
    /// </summary>
    private static List<List<int>> Read(string hints) =>
        [.. hints.Split(' ').Select(hint => hint.Split(',').Select(int.Parse).ToList())];
}
