/*
 * Hands the doubling cube from nobody to White, who plays here, and then to Black. The test writes
 * owner and stakes straight into the model and calls UpdateDoubleCube after each change. The
 * client must then run long enough for the cube to travel before its place is read.
 */
namespace Kestrune.Client.Tests.Game;

/// <summary>The doubling cube on the board.</summary>
public sealed class DoubleCubeTests
{
    [Fact]
    public void The_cube_goes_to_whoever_owns_it()
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        var game = Bg.M.game;
        Bg.M.gameCollection.tableType = TableGameType.Cash;
        (Bg.M.player.balance, Bg.M.opponent.balance) = (1000, 1000);
        (game.maxDoubleValue, game.doubleValue, game.gameBet, game.actualMaxLoose) = (16, 4, 100, 401);
        game.doubleCubeOwner = BgColor.NoOwner;
        table.Board.Node.Active = false;
        table.Board.Node.Active = true;
        table.Board.UpdateDoubleCube();
        table.Client.Run();
        var whole = table.Board.Node.Find<DoubleCube>()!.Node;
        var (cube, rest) = (whole.Child("container")!, whole.Child("rest")!);
        var figure = cube.Child("doubleValue")!.Get<TextField>()!;
        // Until somebody doubles, the cube lies in the bar and tells how high it may go.
        Assert.Equal((true, "16"), (rest.Active, rest.Child("restValue")!.Get<TextField>()!.text));
        var middle = cube.WorldCenter;

        game.doubleCubeOwner = BgColor.White;
        table.Board.UpdateDoubleCube();
        table.Client.Run(1);
        table.Client.Save("cube-glows");
        // After one second the label for the rest is already hidden, but the cube hasn't left the
        // middle yet.
        Assert.Equal((false, middle), (rest.Active, cube.WorldCenter));
        table.Client.Run(1.2);
        table.Client.Save("cube-mine");
        Assert.Equal(640, cube.WorldCenter.Y);
        // The stake is 100 x 4 = 400, still below the actualMaxLoose of 401, so the number stays
        // opaque. Lowering the limit to 400 is enough to make it fade.
        Assert.Equal(("4", 255), (figure.text, figure.fontColor.Alpha));

        // The stake can't rise any further, so the cube's number fades.
        game.actualMaxLoose = 400;
        game.doubleCubeOwner = BgColor.Black;
        table.Board.UpdateDoubleCube();
        table.Client.Run(2.2);
        Assert.Equal(80, cube.WorldCenter.Y);
        Assert.True(figure.fontColor.Alpha < 100);
        table.Check();
    }
}
