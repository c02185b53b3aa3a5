namespace Kestrune.Client.Lobby;

/// <summary>Tournaments; none is open.</summary>
public class TournamentController
{
    /// <summary>There is nothing to ask for, so the player may choose another table.</summary>
    public void GetTournamentData(int tableId) => Bg.M.lobby.gameInProcces = false;
}
