namespace Kestrune.Client.Comms;

/// <summary>Only writes to the log, in place of a command that the client doesn't have.</summary>
public sealed class QuietCommand(CommandEntry entry) : CommandBase
{
    public string Name => entry.ClassName;

    public override string Code => entry.Code;

    public override void Execute(MMessage message) => Bg.Report($"{Name} has nothing to do");
}
