/*
 * Sends offers of and answers to another game, each with the id in gameCollection.firstGameId,
 * which is set before the send and cleared once the player declines or leaves.
 */
namespace Kestrune.Client.Game;

/// <summary>Another game against the same opponent. All games of a row go by the id of the first.</summary>
public class RematchController
{
    private static GameCollectionModel collection => Bg.M.gameCollection;

    public void Init() { }

    public void OfferRematch()
    {
        UpdateFirstGameId();
        SendRematch(collection.firstGameId, RematchCommand.REMATCH_REQUEST);
        Bg.ReportEvent(BgTrackedEvent.Rematch);
    }

    public void AcceptRematch()
    {
        UpdateFirstGameId();
        SendRematch(collection.firstGameId, RematchCommand.REMATCH_ACCEPT);
    }

    public void DeclineRematch() => End(RematchCommand.REMATCH_DECLINE);

    public void OpponentExitFromSummary() => End(RematchCommand.REMATCH_DONTWANT);

    public void UpdateFirstGameId()
    {
        // 0 means that no row has begun, so the present game becomes its first. If that was game
        // 7, a call during game 8 keeps 7.
        if (collection.firstGameId == 0)
            collection.firstGameId = Bg.M.game.gameId;
    }

    public void SendRematch(long id, int type)
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(SendRematch)))
            Bg.C.comms.Send(BgMessages.Create<RematchCommand>(id, type));
    }

    private void End(int action)
    {
        UpdateFirstGameId();
        SendRematch(collection.firstGameId, action);
        // Cleared only after the send, which needs the id. The next offer then starts a row from
        // the game of that time.
        collection.firstGameId = 0;
    }
}
