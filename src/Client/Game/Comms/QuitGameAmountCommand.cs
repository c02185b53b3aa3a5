namespace Kestrune.Client.Game;

/// <summary>What it would cost the player to leave. He is asked whether he means it.</summary>
public class QuitGameAmountCommand : CommandBase
{
    public const int GMAE_ID_IDX = 0;
    public const int LOOSE_AMOUNT_IDX = 1;
    public const int LOOSE_TYPE_IDX = 2;
    public const int C4P_LOSE_AMOUNT_IDX = 3;
    public const int GAME_LOSE_AMOUNT_IDX = 4;

    public override string Code => "GA";

    public override void Execute(MMessage message)
    {
        if (!Bg.V.HasGame())
            return;
        if (Bg.M.gameCollection.tableType.IsTournament())
        {
            Bg.C.popups.AddPopUp(SeriesExitGamePopup.Create(message.GetString(LOOSE_TYPE_IDX)), false);
            return;
        }
        var popup = ExitGamePopup.Create(
            message.GetLong(LOOSE_AMOUNT_IDX),
            message.GetLong(C4P_LOSE_AMOUNT_IDX),
            message.GetLong(GAME_LOSE_AMOUNT_IDX)
        );
        popup.OnClosed(() => Bg.V.game?.footer.SetResignInteractable(true));
        Bg.C.popups.AddPopUp(popup, false);
    }
}
