namespace Kestrune.Client.Comms;

/// <summary>Received when the server refuses a login, as the game isn't offered in the player's country.</summary>
public class BannedCountryUserCommand : CommandBase
{
    public override string Code => "EA";

    public override void Execute(MMessage message)
    {
        Bg.M.player.loginAccountStatus = PlayerModel.LoginAccountStatus.COUNTRY_BANNED;
        Bg.C.comms.ShutDown(CommsController.TerminationReason.CountryBanned);
    }
}
