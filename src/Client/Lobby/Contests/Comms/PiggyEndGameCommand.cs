namespace Kestrune.Client.Lobby;

/// <summary>
/// An early form of the message with what a game puts into the piggy bank. It only locks the queue of messages. Testers
/// use it to hold the other messages back.
/// </summary>
public sealed class PiggyEndGameCommand : CommandBase
{
    public override string Code => "PEG";

    public override void Execute(MMessage message) => Bg.C.commander.Lock();
}
