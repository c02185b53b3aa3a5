namespace Kestrune.Client.Comms;

/// <summary>Stands in for the command of something that this client doesn't have yet.</summary>
public sealed class QuietCommand(CommandEntry entry) : CommandBase
{
    public string Name => entry.ClassName;

    public override string Code => entry.Code;

    public override void Execute(MMessage message) => Bg.Report($"{Name} has nothing to do");
}
