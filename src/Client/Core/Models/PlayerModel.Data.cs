namespace Kestrune.Client.Core;

/// <summary>Values of the player, most of which come from the server, the configuration or the launch parameters.</summary>
public partial class PlayerModel
{
    /// <summary>The token that logs the player in at the services. The client's log hides it.</summary>
    public string token { get; private set; } = "";

    public long user_id { get; private set; }

    /// <summary>The player's test group, from 0 to 2. Nothing depends on it now.</summary>
    public int ftueGroup { get; set; }

    public int ftueGroupOveride { get; set; } = -1;

    public int autoFtueOpenGameDigit { get; set; } = -1;

    public FacebookData? fbUserData { get; set; }

    /// <summary>
    /// The user of the social network whose sign-in has ended by itself; null when there is none, or the player has been asked to
    /// sign in again.
    /// </summary>
    public FacebookData? cachedFbUserData { get; set; }

    public bool sendCachedFbUserToServer { get; set; }

    public int gameXp { get; set; }

    /// <summary>The player's balance after a won game outside tournaments; -1 from the start of the next game.</summary>
    public long endGamebalance { get; set; } = -1;

    /// <summary>
    /// The country of the player as two letters, which also decides whether they are asked before anything is reported; empty or
    /// null if it isn't known.
    /// </summary>
    public string? country { get; set; }

    public string ip { get; set; } = "";

    public int userType { get; set; }

    public double minlevelXp { get; set; }

    public double maxlevelXp { get; set; }

    public bool isNewUser { get; set; }

    public int d2cStatus { get; set; }

    public bool isSpecialNewUser { get; set; }

    public string specialUserCampaignId { get; set; } = "21212";

    public int specialUserTableId { get; set; } = 19;

    public bool showTimeToSpinPopup { get; set; }

    /// <summary>The index of the room that the lobby shows. It is kept while the player is elsewhere.</summary>
    public int currentRoom { get; set; }

    public int numTrophys { get; set; }

    public Sprite? selectedAvatarBitmap { get; set; }

    public string? selectedNickName { get; set; }

    public int playerContestId { get; set; }

    public bool useLocalPrices { get; set; }

    public int gamePlayed { get; set; }

    public float winRatio { get; set; }

    public int winStreak { get; set; }

    public int doubleOffer { get; set; }

    public float doubleAcceptedRatio { get; set; }

    public int highestDouble { get; set; }

    public long highestBet { get; set; }

    public long biggestWin { get; set; }

    public int tournamentPlayed { get; set; }

    public int tournamentWin { get; set; }

    public int totalTutorials { get; set; }

    public int bestRing { get; set; }

    public int cupId { get; set; }

    public DisconnectionType disconnectType { get; set; }

    public LoginAccountStatus loginAccountStatus { get; set; } = LoginAccountStatus.OK;

    public bool rated { get; set; }

    public int numGames { get; set; }

    public int numGamesInSession { get; set; }

    public int numSessions { get; set; }

    public double daysFromRegistration { get; set; }

    /// <summary>The days from 1970 to the registration.</summary>
    public double registrationDay { get; set; }

    /// <summary>
    /// The day of the last login that would have filled up the player's coins, counted from 1970. A login during a game doesn't.
    /// </summary>
    public float lastLoginDay { get; set; }

    public float conversionDay { get; set; }

    public float lastPlayDay { get; set; }

    public float maxDeposit { get; set; }

    public float totalDeposit { get; set; }

    public float lastDepositDay { get; set; }

    public float numDeposit { get; set; }

    public bool isLeveledUp { get; set; }

    public int daysFromReactivated { get; set; } = -1;

    /// <summary>
    /// The number of games that the player has won since the program was started. A round of a tournament counts as one game, a
    /// series not at all.
    /// </summary>
    public int numWins { get; set; }

    /// <summary>
    /// The number of games that the player has lost since the program was started. A round of a tournament counts as one game,
    /// a series not at all.
    /// </summary>
    public int numLoose { get; set; }

    /// <summary>The number of games that the player has won in a row since the program was started.</summary>
    public int numWinRow { get; set; }

    /// <summary>The number of games that the player has lost in a row since the program was started.</summary>
    public int numLooseRow { get; set; }

    /// <summary>For each stake, the number of games in a row that the player has won since the program was started.</summary>
    public Dictionary<string, int> winsInRowMap { get; set; } = [];

    public Dictionary<string, int> losesInRowMap { get; set; } = [];

    public string? avatarId { get; set; }

    public int activityLevel { get; set; }

    public int uvsLevel { get; set; }

    public float gpsLevel { get; set; }

    public float dpsLevel { get; set; }

    public float avg_deposit { get; set; }

    /// <summary>The id of the source from which the player came to the game; "0" when it is unknown.</summary>
    public string sid { get; set; } = "0";

    /// <summary>The id of the advertising campaign that brought the player; "0" when it is unknown.</summary>
    public string cid { get; set; } = "0";

    /// <summary>The id of the group of adverts that brought the player; "0" when it is unknown.</summary>
    public string agid { get; set; } = "0";

    /// <summary>The id of the advert that brought the player; "0" when it is unknown.</summary>
    public string adid { get; set; } = "0";

    public string extData { get; set; } = "";

    public string appsFlayerId { get; set; } = "";

    /// <summary>The bonus code of the latest link, until the server is asked about it; empty for none.</summary>
    public string bonusCode { get; set; } = "";

    /// <summary>
    /// The bonus code that the server was asked about, until it has paid or refused the bonus; empty for none. Each login
    /// carries this code.
    /// </summary>
    public string bonusCodeSent { get; set; } = "";

    public string messengerId { get; set; } = "";

    public string messengerIdToSend { get; set; } = "";

    public string webNew { get; set; } = "0";

    /// <summary>Whether the player has been logged in on the present connection.</summary>
    public bool userLogedIn { get; set; }

    /// <summary>The number of logins since the program was started.</summary>
    public int logins { get; set; }

    /// <summary>
    /// Goods that are still shown to the player, for instance in a popup. The server's balances contain them already; those of
    /// this model don't.
    /// </summary>
    public List<QuillmarGoodsList> goodsOnShow { get; } = [];

    public long coinsOnShow => Count<GoodCoins>();

    /// <summary>The coins that the player can spend, with those that are still shown in a popup or wait for one.</summary>
    public long totalBalance => balance + coinsOnShow;

    public long gemsOnShow => Count<GoodGem>();

    public int newUserBoardIdTestState { get; set; } = 1;

    public int newUserBoardId { get; set; } = 1;

    public int openForLastDigitAndAbove { get; set; } = 1;

    public AppleData? appleConnectUser { get; set; }

    private long Count<T>()
        where T : QuillmarGood =>
        goodsOnShow.SelectMany(goods => goods.WithContents()).OfType<T>().Sum(good => good.Quantity);
}
