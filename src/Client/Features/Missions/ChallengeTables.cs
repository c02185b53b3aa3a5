namespace Kestrune.Client.Features.Missions;

/// <summary>Finds the tables where a challenge counts, and leads to them.</summary>
public static class ChallengeTables
{
    /// <summary>The first table of a challenge, whose room and stake are also those of the challenge.</summary>
    public static TableModel? GetFirstTable(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetTableById(challenge.tableList[0]);

    public static RoomModel? GetFirstRoom(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetRoomByTableId(challenge.tableList[0]);

    /// <summary>
    /// Leads the player to a challenge: to a game if it is about a single table that the player can pay for, otherwise to the
    /// room with its tables.
    /// </summary>
    /// <returns>False when it leads to a game.</returns>
    public static bool Visit(this ChallengeModel challenge)
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby)
            return true;
        if (challenge.tableList.Count != 1)
        {
            // A room without a page leaves the player at the same place.
            lobby.roomGroupView.GoToRoom(challenge.GetFirstRoom()).Then(lobby.AskToPlay).DoneQuietly();
            return true;
        }
        if (challenge.GetFirstTable() is not { } table)
            return false;
        if (Bg.M.player.balance < table.bet)
        {
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, false);
            return false;
        }
        Bg.C.tables.Visit(table);
        return false;
    }
}
