/*
 * Takes the server's answer to a login and rebuilds the client's state from it. Execute first
 * marks the player as logged in, then copies the account into the shared player model, and only
 * then settles whether a game or tournament is to be resumed. The lobby learns of the login before
 * the requests to resume go out. Reply describes many of the same positions as a typed record and
 * takes no part in Execute.
 */
using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Comms;

/// <summary>The answer to a login, with the player's account. A game or tournament that still runs is resumed.</summary>
public class LoginCommand : CommandBase
{
    public const string CODE = "L1";

    /// <summary>
    /// Positions of the values in the answer. The methods that read the message and the attributes
    /// in Reply share these constants, so a changed number moves both. The positions 29, 31 and 33
    /// have no name here.
    /// </summary>
    public const int ID_IDX = 0;
    public const int NICKNAME_IDX = 1;
    public const int TOKEN_IDX = 2;
    public const int BALANCE_IDX = 3;
    public const int XP_IDX = 4;
    /// <summary>
    /// Holds three values in one position: the level, then the XP at its start and at its end.
    /// </summary>
    public const int LEVELID_IDX = 5;
    public const int COUNTRY_IDX = 6;
    public const int ACTIVE_GAME_IDX = 7;
    public const int ACTIVE_TOURNY_IDX = 8;
    public const int USER_TYPE_IDX = 9;
    public const int IS_NEW_USER_IDX = 10;
    public const int TOTAL_GAMES_IDX = 11;
    public const int TOTAL_SESSIONS_IDX = 12;
    public const int TOTAL_TUTORIALS_IDX = 13;
    public const int DAYS_FROM_REGISTRATION_IDX = 14;
    public const int LAST_LOGIN_DAY_IDX = 15;
    public const int CONVERSION_DAY_IDX = 16;
    public const int LAST_PLAY_DAY_IDX = 17;
    public const int MAX_DEPOSIT_IDX = 18;
    public const int TOTAL_DEPOSIT_IDX = 19;
    public const int LAST_DEPOSIT_DAY_IDX = 20;
    public const int AVATAR_ID_IDX = 21;
    public const int ACTIVITY_LEVEL_IDX = 22;
    public const int UVS_LEVEL_IDX = 23;
    public const int NUM_DEPSOIT_IDX = 24;
    public const int MESSENGER_ID_IDX = 25;
    public const int GPS_IDX = 26;
    public const int DPS_IDX = 27;
    public const int AVG_DEPOSIT_IDX = 28;
    public const int LOGIN_ACCOUNT_STATUS_IDX = 30;
    public const int DAYS_FROM_REACTIVATED_IDX = 32;
    public const int GEM_BALANCE_IDX = 34;
    public const int D2C_TEST_STATUS = 35;
    public const int IS_FULL_LOGIN = 36;
    public const int OUTSIDE_ACCOUNT = 37;
    public const int SERVER_TIME = 38;

    private const int FtueGroups = 3;
    private const int SecondsOfDay = 86_400;

    public override string Code => CODE;

    public override void Execute(MMessage message)
    {
        Enter(message);
        ReadIdentity(message);
        ReadHistory(message);
        ReadOptional(message);

        var tournament = message.GetLong(ACTIVE_TOURNY_IDX);
        var game = message.GetLong(ACTIVE_GAME_IDX);
        // A game whose result the player has already seen is over for them, so it is confirmed and
        // dropped. If lastSeenResult is 512 and the answer names game 512, game becomes 0, and
        // only a tournament can still be resumed.
        if (game != 0 && game == Bg.M.game.lastSeenResult)
        {
            // The server hasn't heard that the player sees the result.
            EndGameCommand.Confirm(game);
            game = 0;
        }
        // Has to follow the step above, or a finished game would count as a reconnect. It also has
        // to precede OnLoginSuccess, so that the lobby finds the mode of this login and not of the
        // last one.
        Bg.M.lobby.inReconnectMode = game != 0 || tournament != 0;
        Bg.C.lobby.OnLoginSuccess();
        ReturnTo(game, tournament);
        Bg.C.ims.SendUpdateExternalTracking();

        // Reset once the login has gone through, so that the next login reports a lost or closed
        // connection only if one has been noted since.
        Bg.M.player.disconnectType = DisconnectionType.Login;
        Bg.ReportEvent(BgTrackedEvent.LoginCommandReceived, WireLog.Received(message));
    }

    private static void Enter(MMessage message)
    {
        // A message without an id has to fail here, before the player counts as logged in.
        var id = message.GetLong(ID_IDX);
        FollowClock(message);
        var (player, lobby) = (Bg.M.player, Bg.M.lobby);
        player.userLogedIn = true;
        Bg.C.comms.OnLoggedIn();
        player.logins++;
        lobby.inMaintenance = false;
        lobby.getRoomCommandIndex = -1;
        if (Bg.C.comms.commander.GetCommand(GetRoomsCommand.CODE) is GetRoomsCommand rooms)
            rooms.isFirstTime = true;
        Bg.C.playWithFriends.Restart();
        player.SetUserId(id);
        // An override of 1 or 2 wins; any other value, 0 included, leaves the choice to the id.
        // The remainder gives a player the same group at each login: id 100 gives 100 % 3 = 1, and
        // id 102 gives 0.
        player.ftueGroup = player.ftueGroupOveride is 1 or 2 ? player.ftueGroupOveride : (int)(id % FtueGroups);
    }

    private static void FollowClock(MMessage message)
    {
        // The difference is the time from sending the login until now, by the commander's clock.
        // It goes along with the server's time, which may already be old when the answer is
        // handled.
        var commander = Bg.C.comms.commander;
        ServerTime.Follow(message.TryGetString(SERVER_TIME), commander.GetNow() - commander.GetCommandSendTime(CODE));
    }

    private static void ReadIdentity(MMessage message)
    {
        var player = Bg.M.player;
        player.SetLoginToken(message.GetString(TOKEN_IDX));
        // An answer without the mark counts as full, and so does the value 1. With another value,
        // the balance and the goods on show stay as they are.
        if (IsFull(message))
        {
            // The balance holds all that the server has given, also the goods that are still on show.
            player.goodsOnShow.Clear();
            player.SetBalanceImmediately(message.GetLong(BALANCE_IDX));
        }
        player.xp = message.GetDouble(XP_IDX);
        player.level = message.GetInt(LEVELID_IDX, 0);
        player.minlevelXp = message.GetDouble(LEVELID_IDX, 1);
        player.maxlevelXp = message.GetDouble(LEVELID_IDX, 2);
        player.country = message.GetString(COUNTRY_IDX);
        player.nickname = message.GetString(NICKNAME_IDX);
        // The nickname has to be read before this, as it stands in for an empty or missing first
        // name. Without an outside account the controller is still called, with null.
        Bg.C.facebook.OnLogin(
            message.IsEmpty(OUTSIDE_ACCOUNT)
                ? null
                : new FacebookData
                {
                    user_id = message.GetString(OUTSIDE_ACCOUNT, 0),
                    first_name = message.GetString(OUTSIDE_ACCOUNT, 1) is { Length: > 0 } name ? name : player.nickname,
                    image_url = message.GetString(AVATAR_ID_IDX),
                }
        );
        player.userType = message.GetInt(USER_TYPE_IDX);
        player.isNewUser = message.GetBool(IS_NEW_USER_IDX);
        // Needs the new-user mark and the level, both read above. Once set, the flag stays: a new
        // user at level 3 becomes special, and a later login with isNewUser false doesn't undo it.
        player.isSpecialNewUser |= player.isNewUser && (player.cid == player.specialUserCampaignId || player.level > 1);
    }

    private static void ReadHistory(MMessage message)
    {
        var player = Bg.M.player;
        player.numGames = message.GetInt(TOTAL_GAMES_IDX);
        player.numSessions = message.GetInt(TOTAL_SESSIONS_IDX);
        player.numGamesInSession = 0;
        player.daysFromRegistration = message.GetDouble(DAYS_FROM_REGISTRATION_IDX);
        // Turns an age into a fixed day by counting back from today's day number: on day 20000,
        // 12.5 days since the registration give 19987.5.
        player.registrationDay = Now.Seconds / SecondsOfDay - player.daysFromRegistration;
        player.lastLoginDay = message.GetFloat(LAST_LOGIN_DAY_IDX);
        player.conversionDay = message.GetFloat(CONVERSION_DAY_IDX);
        player.lastPlayDay = message.GetFloat(LAST_PLAY_DAY_IDX);
        player.maxDeposit = message.GetFloat(MAX_DEPOSIT_IDX);
        player.totalDeposit = message.GetFloat(TOTAL_DEPOSIT_IDX);
        player.lastDepositDay = message.GetFloat(LAST_DEPOSIT_DAY_IDX);
        ReadAvatar(message.GetString(AVATAR_ID_IDX));
        player.activityLevel = message.GetInt(ACTIVITY_LEVEL_IDX);
        player.uvsLevel = message.GetInt(UVS_LEVEL_IDX);
        player.numDeposit = message.GetFloat(NUM_DEPSOIT_IDX);
    }

    /// <summary>
    /// Loads the player's picture anew, since they may have chosen another one elsewhere, or just before the connection was lost.
    /// At the program's start, it is loaded with the rooms.
    /// </summary>
    private static void ReadAvatar(string avatar)
    {
        var player = Bg.M.player;
        // Has to be checked before the field is filled, since null is the sign of the program's
        // start.
        var isStart = player.avatarId == null;
        player.avatarId = avatar;
        if (!isStart)
            player.DownloadImage().DoneQuietly();
    }

    /// <summary>Reads the values that a login may leave out. Missing ones stay as they were.</summary>
    private static void ReadOptional(MMessage message)
    {
        var player = Bg.M.player;
        if (Has(MESSENGER_ID_IDX))
            player.messengerId = message.GetString(MESSENGER_ID_IDX);
        if (Has(GPS_IDX))
            player.gpsLevel = message.GetFloat(GPS_IDX);
        if (Has(DPS_IDX))
            player.dpsLevel = message.GetFloat(DPS_IDX);
        if (Has(AVG_DEPOSIT_IDX))
            player.avg_deposit = message.GetFloat(AVG_DEPOSIT_IDX);
        if (Has(LOGIN_ACCOUNT_STATUS_IDX))
            player.loginAccountStatus = (PlayerModel.LoginAccountStatus)message.GetInt(LOGIN_ACCOUNT_STATUS_IDX);
        if (Has(DAYS_FROM_REACTIVATED_IDX))
            player.daysFromReactivated = message.GetInt(DAYS_FROM_REACTIVATED_IDX);
        // Gems follow the rule of the balance: a login that isn't full leaves them alone even when
        // it brings a value.
        if (Has(GEM_BALANCE_IDX) && IsFull(message))
            player.gemBalance = message.GetLong(GEM_BALANCE_IDX);
        if (Has(D2C_TEST_STATUS))
            player.d2cStatus = message.GetInt(D2C_TEST_STATUS);

        bool Has(int position) => !message.IsEmpty(position);
    }

    /// <summary>Whether the login is a full one. Others leave the balances as they are.</summary>
    private static bool IsFull(MMessage message) =>
        message.IsEmpty(IS_FULL_LOGIN) || message.GetInt(IS_FULL_LOGIN) == 1;

    /// <summary>
    /// Game and tournament are independent, and 0 means none. With both set, the tournament is
    /// asked for first and then the game; with neither, nothing is sent and the ids of the game are
    /// cleared.
    /// </summary>
    private static void ReturnTo(long game, long tournament)
    {
        var model = Bg.M.game;
        if (tournament != 0)
        {
            model.isReconnectToTournament = true;
            // The flag is only raised here: a login without a running game leaves an earlier true
            // in place.
            model.tournamentGameIsRunning |= game != 0;
            Bg.C.comms.Send(QuillmarMessages.Create("T9", tournament));
        }
        model.gameId = game;
        if (game != 0)
            ReconnectGameCommand.Ask(game);
        else
            Bg.M.gameCollection.firstGameId = 0;
    }

    /// <summary>The first values of the answer, for developers, who can log them.</summary>
    [Root]
    public sealed record Reply
    {
        [Index(ID_IDX)]
        public long userId { get; init; }

        [Index(NICKNAME_IDX)]
        public string? nickName { get; init; }

        /// <summary>Gives access to the account. It isn't public, so that the record's text leaves it out.</summary>
        [Index(TOKEN_IDX)]
        internal string? loginToken { get; init; }

        [Index(BALANCE_IDX)]
        public long balance { get; init; }

        [Index(XP_IDX)]
        public float xp { get; init; }

        [Index(LEVELID_IDX)]
        public (int id, float minXp, float maxXp) level { get; init; }

        [Index(COUNTRY_IDX)]
        public string? country { get; init; }

        [Index(ACTIVE_GAME_IDX)]
        public long activeGameId { get; init; }

        /// <summary>
        /// Named a round number, yet Execute takes the value at this position as the tournament to
        /// return to, with 0 for none.
        /// </summary>
        [Index(ACTIVE_TOURNY_IDX)]
        public long activeTourneyRoundNumber { get; init; }

        [Index(USER_TYPE_IDX)]
        public int userType { get; init; }

        [Index(IS_NEW_USER_IDX)]
        public bool isNewUser { get; init; }

        [Index(TOTAL_GAMES_IDX)]
        public int totalGames { get; init; }

        [Index(TOTAL_SESSIONS_IDX)]
        public int totalSessions { get; init; }

        [Index(TOTAL_TUTORIALS_IDX)]
        public int totalTutorials { get; init; }

        /// <summary>
        /// Counts the days since the registration and isn't a day number; ReadHistory works out the
        /// day from the same position.
        /// </summary>
        [Index(DAYS_FROM_REGISTRATION_IDX)]
        public float regDay { get; init; }

        [Index(LAST_LOGIN_DAY_IDX)]
        public float lastLoginDay { get; init; }

        [Index(CONVERSION_DAY_IDX)]
        public float conversionDay { get; init; }

        [Index(LAST_PLAY_DAY_IDX)]
        public float lastPlayDay { get; init; }

        [Index(MAX_DEPOSIT_IDX)]
        public float maxDeposit { get; init; }

        [Index(TOTAL_DEPOSIT_IDX)]
        public float totalDeposit { get; init; }

        [Index(LAST_DEPOSIT_DAY_IDX)]
        public float lastDepositDay { get; init; }

        [Index(AVATAR_ID_IDX)]
        public string? avatarId { get; init; }
    }
}
