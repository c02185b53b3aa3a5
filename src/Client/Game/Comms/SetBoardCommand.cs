namespace Kestrune.Client.Game;

/// <summary>Received when a tester has asked for another position on the board.</summary>
public class SetBoardCommand : CommandBase
{
    public const int BOARD_STATE_IDX = 0;

    public override string Code => "X1";

    public override void Execute(MMessage message)
    {
        Bg.M.game.SetCheckers(message.GetComp(BOARD_STATE_IDX).ToIntList());
        Bg.C.game.confirmedTurn.Keep();
        if (Bg.V.game is not { } view)
            return;
        view.board.StartTurn();
        view.Bearoff();
        view.bar.SyncView();
    }
}
