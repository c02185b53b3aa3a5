namespace Kestrune.Client.Comms;

/// <summary>
/// Received when the server wants the client to disconnect, or to connect anew. Runs at once, ahead of waiting messages.
/// </summary>
public class DisconnectCommand : CommandBase
{
    public const int REASON_IDX = 0;
    public const int REASON_CONNECTED_FROM_ANOTHER = 0;
    public const int REASON_SERVER_DOWN = 1;
    public const int REASON_SERVER_DOWN_FOR_YIBUSH = 2;
    public const int REASON_CONNECTED_FROM_STORE = 3;

    public override string Code => "L7";

    public override void Execute(MMessage message)
    {
        if (!Bg.isActive)
            return;
        var comms = Bg.C.comms;
        switch (message.GetInt(REASON_IDX))
        {
            case REASON_CONNECTED_FROM_ANOTHER:
                comms.ShutDown(CommsController.TerminationReason.UserConnectedFromOtherDevice);
                break;
            case REASON_SERVER_DOWN:
                Bg.M.lobby.inMaintenance = true;
                // The player may finish a game before the maintenance.
                if (!Bg.V.HasGame() || Bg.C.popups.GetActivePopup<SummaryPopupBase>() != null)
                    comms.ShutDown(CommsController.TerminationReason.Maintenance);
                break;
            case REASON_SERVER_DOWN_FOR_YIBUSH:
                comms.BeginReconnect();
                break;
            case REASON_CONNECTED_FROM_STORE:
                comms.ShutDown(CommsController.TerminationReason.UserConnectedFromStore);
                break;
        }
    }
}
