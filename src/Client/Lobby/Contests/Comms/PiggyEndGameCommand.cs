namespace Kestrune.Client.Lobby;

/// <summary>
/// An early form of the message that tells what a game has put into the piggy bank. Only testers still use it: it locks
/// the queue of messages, and so holds the others back.
/// </summary>
public sealed class PiggyEndGameCommand : CommandBase
{
    public override string Code => "PEG";

    public override void Execute(MMessage message) => Bg.C.commander.Lock();
}
