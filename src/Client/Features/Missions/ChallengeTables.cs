namespace Kestrune.Client.Features.Missions;

/// <summary>Where a challenge counts, and the way there.</summary>
public static class ChallengeTables
{
    /// <summary>The first table; the challenge's room and stake are its.</summary>
    public static TableModel? GetFirstTable(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetTableById(challenge.tableList[0]);

    public static RoomModel? GetFirstRoom(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetRoomByTableId(challenge.tableList[0]);

    /// <summary>
    /// Takes the player to the challenge: to a game, when it is about one table that he can pay for, else to the room in
    /// which he may choose.
    /// </summary>
    /// <returns>Whether it leads anywhere but to a game.</returns>
    public static bool Visit(this ChallengeModel challenge)
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby)
            return true;
        if (challenge.tableList.Count != 1)
        {
            // A room without a page leaves the player where he is.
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
