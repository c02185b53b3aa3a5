namespace Kestrune.Client.Comms;

/// <summary>The answer to an event that the client has reported. Does nothing, since the server only confirms it.</summary>
public class SendEventCommand : CommandBase
{
    public override string Code => "LX";

    public override void Execute(MMessage message) { }
}

/// <summary>The answer to something that the client has told the server. A refusal is logged.</summary>
public abstract class AcknowledgeCommand(string code, string what) : CommandBase
{
    public const int STATUS_IDX = 0;

    public override string Code => code;

    public override void Execute(MMessage message)
    {
        var status = message.GetInt(STATUS_IDX);
        if (status != 0)
            Bg.ReportError($"{what} sent Failure. status:{status}");
    }
}

/// <summary>The answer to data about the installation, which this client never sends.</summary>
public class SendInstallDataCommand() : AcknowledgeCommand("LH", "Instal Data");

/// <summary>The answer when the client has sent the player's id at a messenger.</summary>
public class SendMessengerIdCommand() : AcknowledgeCommand("LT", "Data");

/// <summary>The answer when the client has sent the token by which this device can be notified.</summary>
public class SendPushIdCommand() : AcknowledgeCommand("LG", "Push Id");
