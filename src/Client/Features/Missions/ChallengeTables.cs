namespace Kestrune.Client.Features.Missions;

/// <summary>Finds the tables whose games count for a challenge, and leads to them.</summary>
public static class ChallengeTables
{
    /// <summary>The number of tables in a room.</summary>
    private const int TablesOfRoom = 3;

    /// <summary>Finds the first table whose games count for a challenge; null without one, or if the client doesn't know it.</summary>
    public static TableModel? GetFirstTable(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetTableById(challenge.tableList[0]);

    public static RoomModel? GetFirstRoom(this ChallengeModel challenge) =>
        challenge.tableList.Count == 0 ? null : Bg.M.lobby.GetRoomByTableId(challenge.tableList[0]);

    /// <summary>
    /// Whether a challenge counts at one table, in one room, or at all tables from a stake on: one of the constants of <see
    /// cref="ChallengesItemView"/>.
    /// </summary>
    public static int GetKindOfPlace(this ChallengeModel challenge)
    {
        var tables = challenge.tableList;
        if (tables.Count == 1)
            return ChallengesItemView.CHALLENGE_TYPE_TABLE;
        var room = challenge.GetFirstRoom();
        return tables.Count == TablesOfRoom && room != null && tables.TrueForAll(IsInRoom)
            ? ChallengesItemView.CHALLENGE_TYPE_ROOM
            : ChallengesItemView.CHALLENGE_TYPE_AND_HIGHER;

        bool IsInRoom(int table) => Bg.M.lobby.GetRoomByTableId(table) == room;
    }

    /// <summary>
    /// Names the room in which a challenge counts, the stake and the room of its only table, or the lowest stake.
    /// </summary>
    public static string DescribePlace(this ChallengeModel challenge)
    {
        var stake = Currency.Short(challenge.GetFirstTable()?.bet ?? challenge.bet);
        return challenge.GetKindOfPlace() switch
        {
            ChallengesItemView.CHALLENGE_TYPE_ROOM => challenge.GetFirstRoom()!.GetLocalName(),
            // The stake alone would also fit tables of variants, at which the games don't count.
            ChallengesItemView.CHALLENGE_TYPE_TABLE when challenge.GetFirstRoom() is { } room =>
                $"{stake} · {room.GetLocalName()}",
            ChallengesItemView.CHALLENGE_TYPE_TABLE => stake,
            _ => $"{stake} {Bg.M.text.GetText("challenge row or higher txt")}",
        };
    }

    /// <summary>
    /// Leads the player to a challenge: to its table if there is only one, otherwise to the room of the first table. A player who
    /// can't pay for the only table gets an offer.
    /// </summary>
    /// <returns>Whether the popup with the challenges should close.</returns>
    public static bool Visit(this ChallengeModel challenge)
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby)
            return true;
        if (challenge.tableList.Count != 1)
        {
            // A room that the lobby doesn't show is no error: the player stays where they are.
            lobby
                .roomGroupView.GoToRoom(challenge.GetFirstRoom())
                .Then(() => lobby.AskToPlay(challenge.tableList))
                .DoneQuietly();
            return true;
        }
        if (challenge.GetFirstTable() is not { } table)
            return false;
        if (!table.CanEnter())
        {
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, false);
            return false;
        }
        Bg.C.tables.Visit(table);
        return false;
    }
}
