namespace Kestrune.Client.Comms;

/// <summary>The server has received an event of the client. There is nothing to do.</summary>
public class SendEventCommand : CommandBase
{
    public override string Code => "LX";

    public override void Execute(MMessage message) { }
}

/// <summary>The server tells whether it has accepted something that the client reported.</summary>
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

public class SendInstallDataCommand() : AcknowledgeCommand("LH", "Instal Data");

public class SendMessengerIdCommand() : AcknowledgeCommand("LT", "Data");

public class SendPushIdCommand() : AcknowledgeCommand("LG", "Push Id");
