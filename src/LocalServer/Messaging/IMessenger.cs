namespace Kestrune.LocalServer;

/// <summary>A part of the server that sends players messages of its own, beside those for everybody.</summary>
internal interface IMessenger
{
    /// <summary>Adds to a reply what this part of the server has for the player, and removes what no longer holds.</summary>
    void AddMessages(Transaction work, Account account, MessageReply reply);
}
