namespace Kestrune.LocalServer;

/// <summary>Something that has messages of its own for a player, beside those that everybody gets.</summary>
internal interface IMessenger
{
    void Tell(Transaction work, Account account, MessageReply reply);
}
