namespace Kestrune.Client.Game;

/// <summary>Shows the opponent's moves on the board, and confirms the player's, which are shown there already.</summary>
public partial class PlayCommand
{
    /// <summary>
    /// The seconds between the landing of the opponent's checker and the opponent's next step, so that the eye can
    /// follow.
    /// </summary>
    private const float Breath = 0.3f;

    /// <summary>The number of pips from the bar to the tray.</summary>
    private const int WholeWay = 25;

    /// <summary>
    /// Plays a move of the opponent, or of either side in a watched game. The next message waits until the checker has landed.
    /// </summary>
    private static void PlayOpponentsStep(PlayType type, CompositeParam response)
    {
        var mover = game.turnColor;
        switch (type)
        {
            case PlayType.MOVE_CHECKER:
                // The server counts the points from 0 only in moves, not when a checker enters or is borne off.
                var (from, to) = (response.GetInt(0) + 1, response.GetInt(1) + 1);
                Add(from - 1, mover, -1);
                Land(to, mover, response.GetBool(2));
                CountDie(Math.Abs(to - from));
                view.OpponentMove(from, to, ReleaseAfterBreath());
                break;
            case PlayType.ENTER_CHECKER:
                var point = response.GetInt(0);
                Add(GameModel.BarOf(mover), mover, -1);
                Land(point, mover, response.GetBool(1));
                CountDie(mover.IfWhite(WholeWay - point, point));
                view.OpponentExitMove(point, ReleaseAfterBreath());
                break;
            default:
                var last = response.GetInt(0);
                Add(last - 1, mover, -1);
                Add(GameModel.TrayOf(mover), mover, 1);
                CountDie(mover.IfWhite(last, WholeWay - last));
                view.board.OpponentBearoffMove(last, ReleaseAfterBreath());
                break;
        }
        view.dice.ShowCubeFrames();
    }

    /// <summary>
    /// Counts the die that has moved a checker by this many pips as played. For bearing off, a higher die may have been used.
    /// </summary>
    private static void CountDie(int way)
    {
        var die = game.validDices.Order().FirstOrDefault(die => die >= way);
        if (game.validDices.Remove(die))
            game.undoDices.Add(die);
    }

    private static Action ReleaseAfterBreath() =>
        GameController.InThisGame(() => Timer.Delay(Breath, GameController.InThisGame(commander.Unlock)));

    private static void Land(int point, BgColor mover, bool hit)
    {
        if (hit)
        {
            Add(point - 1, mover.Opposite(), -1);
            Add(GameModel.BarOf(mover.Opposite()), mover.Opposite(), 1);
            view.board.OpponentHitMove(point);
        }
        Add(point - 1, mover, 1);
    }

    private static void Add(int place, BgColor color, int count) => game.checkers[place] += count * color.Sign();

    private static void ConfirmOwnStep(PlayType type, CompositeParam response)
    {
        if (!Bg.C.game.confirmedTurn.Confirm())
            CatchUp(type, response);
        commander.Unlock();
        switch (type)
        {
            case PlayType.MOVE_CHECKER:
                Bg.C.game.OnPlayCommandPlayerMoveChecker();
                TrackFirstMoves();
                break;
            case PlayType.ENTER_CHECKER:
                Bg.C.game.OnPlayCommandPlayerEnterChecker();
                break;
            default:
                Bg.C.game.OnPlayCommandPlayerBearOffChecker();
                break;
        }
    }

    /// <summary>Plays a move again that the client had taken back, but the server has accepted.</summary>
    private static void CatchUp(PlayType type, CompositeParam response)
    {
        var rules = Bg.C.rules;
        switch (type)
        {
            case PlayType.MOVE_CHECKER:
                rules.CommitMove(response.GetInt(0) + 1, response.GetInt(1) + 1, true);
                break;
            case PlayType.ENTER_CHECKER:
                rules.CommitExitMove(response.GetInt(0), true);
                break;
            default:
                rules.PrepareValidBearoffMoves(response.GetInt(0));
                rules.CommitBearoff(response.GetInt(0), true);
                break;
        }
        Bg.C.game.confirmedTurn.Keep();
        view.UndoTurn();
        Bg.C.game.ShowTurnButtons(view);
    }

    private static void TrackFirstMoves()
    {
        if (Bg.M.player.numGames == 1 && game.playerTurnsCount <= 4)
            Bg.C.tracker.TrackFbEvent("NEW USER EVENTS", $"FUNNEL_MOVE_{game.playerTurnsCount}");
    }
}
