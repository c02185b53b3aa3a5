/*
 * Sets up the game model and a board view directly, then keeps a loop going: Throw rolls the dice,
 * the player moves, and the rules' events call Continue, which throws again once no valid dice are
 * left.
 */
namespace Kestrune.Gallery;

/// <summary>A board to play with alone: there is no opponent, and the dice are thrown again whenever they are used up.</summary>
public static class Boards
{
    [Exhibit]
    public static void BoardAlone(Node screen) => Open(StartPosition.Create(), isSingleTap: false);

    [Exhibit]
    public static void BoardSingleTaps(Node screen) => Open(StartPosition.Create(), isSingleTap: true);

    [Exhibit]
    public static void BoardNearTheEnd(Node screen) =>
        Open([2, 3, 0, 2, 1, 7, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, -1, -6, -3, 0, -2], isSingleTap: true);

    private static void Open(List<int> points, bool isSingleTap)
    {
        var game = Bg.M.game;
        Bg.C.game = new GameAlone();
        Bg.M.tapMethod.isSingleTap = isSingleTap;
        game.playerColor = game.turnColor = BgColor.White;
        var all = points.Concat(new int[24 - points.Count]).ToList();
        // After the 24 points come four more counts, the last two being the checkers borne off. In
        // BoardNearTheEnd White has 15 on the points and Black 12, which gives 0 and -3.
        game.SetCheckers([.. all, 0, 0, 15 - all.Where(c => c > 0).Sum(), -15 - all.Where(c => c < 0).Sum()]);
        var board = BgAssetsCollection.shipped.Template("board")!.Create<BoardView>(Bg.V.backLayer);
        Bg.C.rules.onCheckerMoved += _ => Continue(board);
        Bg.C.rules.onCheckerExit += _ => Continue(board);
        Bg.C.rules.onCheckerBearoff += _ => Continue(board);
        FrameHooks.OnEnterFrame(() => Throw(board));
    }

    private static void Throw(BoardView board)
    {
        var game = Bg.M.game;
        var (first, second) = (Random.Shared.Next(1, 7), Random.Shared.Next(1, 7));
        // A double counts as four dice.
        game.dices = first == second ? [first, first, first, first] : [first, second];
        game.validDices = [.. game.dices];
        board.bar.Refresh();
        board.bearing.Refresh();
        board.SetInteractable(false);
        // Set before the roll starts, so that the board, locked above, is sure to be released when
        // it ends.
        board.dice.SetOnRollAnimationCompleteCallback(() => board.SetInteractable(true));
        board.dice.Roll();
    }

    private static void Continue(BoardView board)
    {
        if (Bg.M.game.validDices.Count == 0)
            Client.Util.Timer.Delay(0.8f, () => Throw(board));
    }

    private sealed class GameAlone : GameController;
}
