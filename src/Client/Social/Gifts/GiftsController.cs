namespace Kestrune.Client.Social;

/// <summary>Sends coins to friends, and collects theirs.</summary>
public class GiftsController
{
    public GiftsModel model => Bg.M.gifts;

    /// <summary>Asks the server which friends can't be sent a gift today any more.</summary>
    public void SendGetGiftedUsers()
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(SendGetGiftedUsers)))
            Bg.C.comms.Send(BgMessages.Create<GetGiftUsers>());
    }

    /// <summary>Asks the server which friends have sent the player a gift.</summary>
    public void SendGetUserGifts()
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(SendGetUserGifts)))
            Bg.C.comms.Send(BgMessages.Create<GetGiftSendersCommand>());
    }

    /// <summary>
    /// Asks the server to send gifts to friends, and notes that these friends can't get another one today. Rejected when the
    /// request couldn't be sent.
    /// </summary>
    public IPromise SendGifts(IReadOnlyCollection<string> ids)
    {
        if (ids.Count == 0)
            return Promise.Rejected(new RejectedException("Send Gifts to ids are empty"));
        try
        {
            if (!Bg.C.comms.Send(BgMessages.Create<SendGiftsCommand>(Clean(ids))))
                throw new RejectedException("There is no connection");
            model.unconfirmed.UnionWith(ids);
            model.AddExcludedFriends(ids);
            return Promise.Resolved();
        }
        catch (Exception error)
        {
            Bg.ReportError($"Send gifts error: {error.Message}");
            model.onSendGiftError.SafeInvoke();
            return Promise.Rejected(error);
        }
    }

    /// <summary>
    /// Sends the gifts again that may have been lost with the connection. The server passes on only one to each friend a day.
    /// </summary>
    public void SendUnconfirmed()
    {
        if (model.unconfirmed.Count > 0)
            SendGifts([.. model.unconfirmed]).DoneQuietly();
    }

    /// <summary>Tells the server whose invitation brought the player.</summary>
    public void SendInvitaionMessage(string fromId) =>
        Bg.C.comms.Send(BgMessages.Create<SendInviteFriendsCommand>(SafeText.Clean(fromId)));

    public void CollectGifts(IEnumerable<RequestModel> requests)
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(CollectGifts)))
            Bg.C.comms.Send(
                BgMessages.Create<ClaimBonusCommand>(
                    (int)AwardBonusCommand.BonusType.GIFT_BONUS,
                    Clean(requests.Select(request => request.fromId))
                )
            );
    }

    /// <summary>Removes the gifts that the server has paid out. Called with the ids of the friends who sent them.</summary>
    public void OnAcceptGiftResponse(IEnumerable<string> requestIds)
    {
        foreach (var id in requestIds)
            model.RemoveRequest(id);
    }

    private static IEnumerable<string> Clean(IEnumerable<string?> ids) => ids.Select(id => SafeText.Clean(id));
}
