namespace Kestrune.Client.Comms;

/// <summary>The address of the server that the client talks to, for testers.</summary>
public class GetServerIpCommand : CommandBase
{
    private const int STATUS_IDX = 0;
    private const int ADDRESS_IDX = 1;

    public override string Code => "X7";

    public static void SendMessage() => Bg.C.comms.Send(BgMessages.Create<GetServerIpCommand>());

    public override void Execute(MMessage message)
    {
        if (message.GetInt(STATUS_IDX) == 0)
            Bg.Report($"server ip address:{message.GetString(ADDRESS_IDX)}");
    }
}
