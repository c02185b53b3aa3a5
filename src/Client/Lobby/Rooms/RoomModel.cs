namespace Kestrune.Client.Lobby;

/// <summary>A room of the lobby and its tables.</summary>
public class RoomModel
{
    private int _roomBadgeContestId;

    public Action? onRoomContestBadgeUpdated { get; set; }

    public int id { get; set; }

    public string name { get; set; } = "";

    public List<TableModel> tables { get; set; } = [];

    /// <summary>The id of the contest that the room's badge shows; 0 for none.</summary>
    public int roomBadgeContestId
    {
        get => _roomBadgeContestId;
        set
        {
            _roomBadgeContestId = value;
            onRoomContestBadgeUpdated.SafeInvoke();
        }
    }

    public void SetRoomBadgeContestId(int contestId) => _roomBadgeContestId = contestId;

    public override string ToString() => $"RoomModel id:{id} name:{name} roomBadgeContestId:{roomBadgeContestId}";
}
