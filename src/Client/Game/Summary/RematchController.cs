namespace Kestrune.Client.Game;

/// <summary>
/// Sends the player's offers of a rematch, and the answers to the opponent's. The server knows a series of rematches by the
/// id of its first game.
/// </summary>
public class RematchController
{
    private static GameCollectionModel collection => Bg.M.gameCollection;

    /// <summary>Offers the opponent another game; rejected when the server can't be asked or doesn't answer.</summary>
    public IPromise OfferRematch()
    {
        var answer = Ask(RematchCommand.REMATCH_REQUEST);
        Bg.ReportEvent(BgTrackedEvent.Rematch, "");
        return answer;
    }

    /// <summary>Accepts the opponent's offer of another game; rejected when the server can't be asked or doesn't answer.</summary>
    public IPromise AcceptRematch() => Ask(RematchCommand.REMATCH_ACCEPT);

    public void DeclineRematch() => End(RematchCommand.REMATCH_DECLINE);

    /// <summary>
    /// Tells the opponent that the player wants no rematch. Called when the player leaves the summary before either has offered
    /// one.
    /// </summary>
    public void OpponentExitFromSummary() => End(RematchCommand.REMATCH_DONTWANT);

    /// <summary>Takes back the player's offer of another game.</summary>
    public void CancelRematch() => SendRematch(collection.firstGameId, RematchCommand.REMATCH_CANCEL);

    public void UpdateFirstGameId()
    {
        if (collection.firstGameId == 0)
            collection.firstGameId = Bg.M.game.gameId;
    }

    /// <returns>Whether the message was sent.</returns>
    public bool SendRematch(long id, int type) =>
        Bg.M.player.CheckUserIsLoggedIn(nameof(SendRematch))
        && Bg.C.comms.Send(BgMessages.Create<RematchCommand>(id, type));

    private IPromise Ask(int action)
    {
        UpdateFirstGameId();
        return SendRematch(collection.firstGameId, action)
            ? Bg.C.commander.OnNextExecution(Bg.C.commander.GetCode<RematchCommand>()).ToPromise()
            : Promises.Reject("it could not be sent");
    }

    private void End(int action)
    {
        UpdateFirstGameId();
        SendRematch(collection.firstGameId, action);
        collection.firstGameId = 0;
    }
}
