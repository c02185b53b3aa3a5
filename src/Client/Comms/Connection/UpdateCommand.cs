namespace Kestrune.Client.Comms;

/// <summary>Received when there is a newer version of the game, which the player may have to install.</summary>
public class UpdateCommand : CommandBase
{
    public const int FORCE_UPDATE_IDX = 1;

    public override string Code => "LF";

    public override void Execute(MMessage message)
    {
        var isForced = message.GetBool(FORCE_UPDATE_IDX);
        Bg.M.lobby.isForceUpdte = isForced;
        UpdateVersionPopup.AddPopup(isForced);
    }
}
