namespace Kestrune.LocalServer;

/// <summary>A part of the server that sends players messages of its own, beside those for everybody.</summary>
internal interface IMessenger
{
    void Tell(Transaction work, Account account, MessageReply reply);
}
