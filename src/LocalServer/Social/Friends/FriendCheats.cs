namespace Kestrune.LocalServer;

/// <summary>Cheats with which a developer gets made-up friends, gifts and invitations.</summary>
internal sealed class FriendCheats(
    Accounts accounts,
    Friends friends,
    Gifts gifts,
    InvitationDesk invitations,
    FriendDesk desk,
    GiftDesk giftDesk
)
{
    private const string Cheat = "XL";
    private const long Purse = 100_000;

    private static readonly string[] Names = ["Kostas", "Ingrid", "Emre", "Yuki", "Kofi", "Lucía"];

    [Cheat(Cheat, 0)]
    private void MakeFriend(long player)
    {
        var (code, all) = friends.Read(player);
        var friend = accounts.SignIn($"friend {all.Count} of {code}", Purse);
        accounts.Change(friend.Id, account => account.Nickname = Names[all.Count % Names.Length]);
        friends.Join(friend.Id, code);
        desk.Tell(player);
    }

    [Cheat(Cheat, 1)]
    private void GetGifts(long player)
    {
        foreach (var friend in friends.Of(player))
            gifts.Send(friend, [player]);
        giftDesk.TellNews(player);
    }

    /// <summary>Invites the player to a table in the name of the player's first friend.</summary>
    [Cheat(Cheat, 2)]
    private void GetInvitation(long player, int tableId)
    {
        if (friends.Of(player).FirstOrDefault() is > 0 and var friend)
            invitations.Invite(friend, player, tableId);
    }
}
