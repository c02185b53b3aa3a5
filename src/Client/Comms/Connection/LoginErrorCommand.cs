namespace Kestrune.Client.Comms;

/// <summary>Received when the server refuses a login, as the player is banned.</summary>
public class LoginErrorCommand : CommandBase
{
    public override string Code => "E8";

    public override void Execute(MMessage message)
    {
        Bg.M.player.loginAccountStatus = PlayerModel.LoginAccountStatus.BANNED;
        Bg.C.comms.ShutDown(CommsController.TerminationReason.UserBanned);
    }
}
