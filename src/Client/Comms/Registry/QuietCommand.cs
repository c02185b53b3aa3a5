namespace Kestrune.Client.Comms;

/// <summary>Stands in for a command that the client doesn't have, and only writes to the log.</summary>
public sealed class QuietCommand(CommandEntry entry) : CommandBase
{
    public string Name => entry.ClassName;

    public override string Code => entry.Code;

    public override void Execute(MMessage message) => Bg.Report($"{Name} has nothing to do");
}
