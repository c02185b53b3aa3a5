/*
 * Packs the server's values for a new turn into a StartTurnModel and gives it to the game
 * controller, holding the commander's lock meanwhile. Without a game on the screen it reports an
 * error and drops the turn.
 */
namespace Kestrune.Client.Game;

/// <summary>Received when a turn of either side begins, with the board as the server has it.</summary>
public class StartTurnCommand : CommandBase
{
    public const int GAME_ID_IDX = 0;
    public const int TURN_COLOR_IDX = 1;
    public const int BOARD_STATE_IDX = 2;
    public const int REMAINING_GLOBAL_TIME = 3;
    public const int DOUBLING_SIDE = 4;
    public const int ROLL_DICE = 5;

    public override string Code => "G3";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        var game = Bg.M.game;
        // The play counters are reset even if the turn is dropped below, because this comes before
        // the check for a game.
        game.playCommandCount = game.playCommandProcessed = -1;
        game.reconnectToGameIgnoreCommandCount = false;
        if (!Bg.V.HasGame())
        {
            Bg.C.commander.Unlock();
            Bg.ReportError("StartTurnCommand !Bg.V.game.IsDisplayed()");
            return;
        }
        // ROLL_DICE is turned round: 0 means that there are possible moves, and any other number
        // that there are none.
        Bg.C.game.OnStartTurnCommand(
            new StartTurnModel
            {
                gameId = message.GetLong(GAME_ID_IDX),
                currentTurnColor = BgColors.FromServerValue(message.GetInt(TURN_COLOR_IDX)),
                checkers = message.GetComp(BOARD_STATE_IDX).ToIntList(),
                remainingGlobalTime = message.GetInt(REMAINING_GLOBAL_TIME),
                doubleSideColor = BgColors.FromServerValue(message.GetInt(DOUBLING_SIDE)),
                hasPossibleMoves = message.GetInt(ROLL_DICE) == 0,
            }
        );
        Bg.C.commander.Unlock();
    }
}
