namespace Kestrune.Client.Lobby;

/// <summary>
/// The first draft of what a game puts into the piggy bank: the message holds back all others, and does nothing else.
/// Nobody answers the code; testers see with it how long the others wait.
/// </summary>
public sealed class PiggyEndGameCommand : CommandBase
{
    public override string Code => "PEG";

    public override void Execute(MMessage message) => Bg.C.commander.Lock();
}
