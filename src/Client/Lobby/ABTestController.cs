namespace Kestrune.Client.Lobby;

/// <summary>
/// Decides after each login which variants of two tests the player gets: the board for new players, and the first room.
/// </summary>
public class ABTestController
{
    private static PlayerModel Player => Bg.M.player;

    public void SetA_B_TestParams()
    {
        SetRookieRoom(Bg.M.lobby);
        SetNewUserBoard();
    }

    private static void SetRookieRoom(LobbyModel lobby)
    {
        var isNew = Player.registrationDay > lobby.rookieRoomAllCashStartDate;
        if (lobby.isRookieRoomAllCashState == 0)
            lobby.isRookieRoomAllCashAvailable = false;
        else if (lobby.isRookieRoomAllCashState == 1)
            lobby.isRookieRoomAllCashAvailable |= isNew;
        else if (lobby.isRookieRoomAllCashState == 2)
            lobby.isRookieRoomAllCashAvailable |= isNew && Player.user_id % 2 == 0;
    }

    private static void SetNewUserBoard()
    {
        var isFirst = Player.newUserBoardIdTestState switch
        {
            0 => true,
            1 => Player.daysFromRegistration > 0,
            2 => Player.user_id % 10 <= Player.openForLastDigitAndAbove,
            _ => false,
        };
        if (isFirst)
            Player.newUserBoardId = 1;
    }
}
