/*
 * Applies one checker step reported by the server, in one of two ways. A step of the other side
 * goes into game.checkers through Add and Land, and then to the view, together with the result of
 * Release(). A step of the player goes to confirmedTurn instead, and CatchUp commits it through
 * the rules when Confirm returns false. After that the commander is unlocked and the game
 * controller is told the kind of step.
 */
namespace Kestrune.Client.Comms;

/// <summary>Checkers move: the other side's on the board, the player's own only in the books.</summary>
public partial class PlayCommand
{
    /// <summary>Changes the model at once; the next message waits until the checker has landed.</summary>
    private static void PlayOpponentsStep(PlayType type, CompositeParam response)
    {
        var mover = game.turnColor;
        switch (type)
        {
            case PlayType.MOVE_CHECKER:
                // Only here the server counts the points from 0.
                var (from, to) = (response.GetInt(0) + 1, response.GetInt(1) + 1);
                // Points run from 1 and places in the array from 0, so a step the server sends as
                // 5 to 3 becomes points 6 to 4 and changes places 5 and 3.
                Add(from - 1, mover, -1);
                Land(to, mover, response.GetBool(2));
                view.OpponentMove(from, to, Release());
                break;
            case PlayType.ENTER_CHECKER:
                var point = response.GetInt(0);
                Add(BarOf(mover), mover, -1);
                Land(point, mover, response.GetBool(1));
                view.OpponentExitMove(point, Release());
                break;
            default:
                Add(response.GetInt(0) - 1, mover, -1);
                // Checkers borne off stay in the array, in one place per colour starting at
                // BEARING_IDX, so the step keeps the colour's total.
                Add(GameModel.BEARING_IDX + mover.IfWhite(0, 1), mover, 1);
                view.board.OpponentBearoffMove(response.GetInt(0), Release());
                break;
        }
    }

    private static void Land(int point, BgColor mover, bool hit)
    {
        if (hit)
        {
            Add(point - 1, mover.Opposite(), -1);
            Add(BarOf(mover.Opposite()), mover.Opposite(), 1);
            view.board.OpponentHitMove(point);
        }
        Add(point - 1, mover, 1);
    }

    private static int BarOf(BgColor color) => GameModel.BAR_IDX + color.IfWhite(0, 1);

    /// <summary>
    /// Both colours share the array and differ by the sign of the number, so a count of -1 takes
    /// away one checker of the given colour.
    /// </summary>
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

    /// <summary>The step was taken back here after another one was refused, but the server has made it.</summary>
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
        // Reports only in the player's first game and up to a turn count of 4, which becomes part
        // of the event's name, such as FUNNEL_MOVE_3.
        if (Bg.M.player.numGames == 1 && game.playerTurnsCount <= 4)
            Bg.C.tracker.TrackFbEvent("NEW USER EVENTS", $"FUNNEL_MOVE_{game.playerTurnsCount}");
    }
}
