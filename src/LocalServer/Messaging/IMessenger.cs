namespace Kestrune.LocalServer;

/// <summary>A part of the server that sends players messages of its own, beside those for everybody.</summary>
internal interface IMessenger
{
    /// <summary>Adds this part's messages for the player to a reply, and removes those that no longer hold.</summary>
    void AddMessages(Transaction work, Account account, MessageReply reply);
}
