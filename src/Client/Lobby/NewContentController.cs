namespace Kestrune.Client.Lobby;

/// <summary>Tells of tables and things that a new level opened.</summary>
public class NewContentController
{
    public void UnlockTournamentRooms() { }
}
