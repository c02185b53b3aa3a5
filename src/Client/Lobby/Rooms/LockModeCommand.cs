namespace Kestrune.Client.Lobby;

/// <summary>
/// Received with the state of all tables in the lobby's rooms: open, announced, or closed until enough players are online. The
/// states come in the order of the tables, without their ids.
/// </summary>
public class LockModeCommand : CommandBase
{
    public const int TABLES_IDX = 0;
    public const int LOCK_MODE_IDX = 0;
    public const int WAITING_PLAYERS_IDX = 1;
    public const int LOCK_THRESHOLD_IDX = 2;

    public override string Code => "LE";

    public override void Execute(MMessage message)
    {
        var tables = Bg.M.lobby.rooms.Where(room => room.id != LobbyModel.SPECIAL_ROOM_ID).SelectMany(r => r.tables);
        var states = message.GetComp(TABLES_IDX).Params.OfType<CompositeParam>().Where(state => state.Count > 2);
        foreach (var (table, state) in tables.Zip(states))
        {
            table.numWaitingLock = state.GetInt(WAITING_PLAYERS_IDX);
            table.lockThreshold = state.GetInt(LOCK_THRESHOLD_IDX);
            table.lockMode = (ServerLockMode)state.GetInt(LOCK_MODE_IDX);
        }
    }
}
