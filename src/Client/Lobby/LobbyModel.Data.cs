namespace Kestrune.Client.Lobby;

/// <summary>Flags of the session, and what the configuration sets.</summary>
public partial class LobbyModel
{
    /// <summary>Bet of the first table at which the stake may be doubled, and redoubled.</summary>
    public long minDoubleTableStake { get; set; }

    public long minRedoubleTableStake { get; set; }

    /// <summary>A game is joined or played.</summary>
    public bool gameInProcces { get; set; }

    /// <summary>The login found a running game to return to.</summary>
    public bool inReconnectMode { get; set; }

    public bool showedNewUserFtue { get; set; }

    public bool inMaintenance { get; set; }

    /// <summary>The lobby was shown since the start.</summary>
    public bool isLobbyShown { get; set; }

    public bool logoutFromFacebook { get; set; }

    public bool logInToFacebook { get; set; }

    /// <summary>A guest has been told since the program began that he can sign in.</summary>
    public bool hasOfferedSignIn { get; set; }

    public bool logInToApple { get; set; }

    /// <summary>The player comes back from a game.</summary>
    public bool endGameEvent { get; set; }

    public bool isCancelFindSeatAllowed { get; set; } = true;

    /// <summary>Version of the rooms, which the next request for them carries.</summary>
    public int getRoomCommandIndex { get; set; } = -1;

    public bool showAwardBonus { get; set; }

    public bool isForceUpdte { get; set; }

    public string externalStoreCode { get; set; } = "";

    public bool useExternalStoreCode { get; set; }

    public bool isMultiChallengesOpen { get; set; }

    public bool isCraftingActive { get; set; }

    public bool isSnlActive { get; set; }

    public bool isAchievementsActive { get; set; }

    public bool IsD2CActive { get; set; }

    public int isRookieRoomAllCashState { get; set; }

    public int rookieRoomAllCashStartDate { get; set; }

    public bool isRookieRoomAllCashAvailable { get; set; }

    /// <summary>Last digits of the user ids that see prices in their own currency.</summary>
    public string[] localPricesDigitsList { get; set; } = [];

    public List<int> hamburgerMenuItemIds { get; set; } = [];

    public int deleteAccountMaxUvs { get; set; } = 4;

    public int GiftsCalendarStartDate { get; set; } = -1;

    public int GiftsCalendarDayLengthInSeconds { get; set; } = 84600;

    public int GiftsCalendarGraceDays { get; set; }

    /// <summary>Seconds after which a start that hasn't finished is reported; 0 for never.</summary>
    public int splashAutoLogTime { get; set; }

    public bool blockTestersAppsFlyerEvent { get; set; } = true;

    public int appleQuickLoginTimeout { get; set; }

    public bool forceMissionsUpdate { get; set; }

    public bool missionCompletedAnimationPlayed { get; set; }

    public bool eligibleForMissionsTooltip { get; set; } = true;

    public string? supportUrlVersion { get; set; }

    public string? gameHubPath { get; set; }

    public string inviteURL { get; set; } = "";

    public bool showAgeverficationScreen { get; set; }

    /// <summary>Levels at which the features open.</summary>
    public int piggyMinLevel { get; set; } = 3;

    /// <summary>Coins that players get on the next day who have lost all of theirs; 0 when the server doesn't tell.</summary>
    public int newPurse { get; set; }
    public int diceMinLevel { get; set; } = 4;
    public int variantMinLevel { get; set; } = 20;
    public int albumMinLevel { get; set; } = 8;
    public int minigameMinLevel { get; set; } = 8;
    public int TopicalMinLevel { get; set; } = 14;
    public int PickerMinLevel { get; set; } = 14;
    public int MonopolyMinLevel { get; set; } = 14;
    public int BingoMinLevel { get; set; } = 20;
    public int RaceEvolutionMinLevel { get; set; } = 14;
    public int craftingMinLevel { get; set; } = 22;
    public int contestMinLevel { get; set; } = 22;
    public int achievementsMinLevel { get; set; } = 14;
    public int battlepassMinLevel { get; set; } = 5;
    public int specialStickersMinLevel { get; set; } = 8;
    public int SnLMinLevel { get; set; } = 14;
    public int LavaQuestMinLevel { get; set; } = 40;
    public int PuzzleMinLevel { get; set; } = 20;
    public int TileMatchingMinLevel { get; set; } = 14;
    public int FormulaMinLevel { get; set; } = 14;
    public int leaguesMinLevel { get; set; } = 20;
    public int MilestoneMinLevel { get; set; } = 14;
    public int challengesMinLevel { get; set; } = 12;
    public int racesMinLevel { get; set; } = 28;

    /// <summary>The levels of features that have no line above, by their names.</summary>
    public Dictionary<string, int> featureLevels { get; } = [];

    /// <summary>Below this level the game shows where a checker can go.</summary>
    public int MaxHintsLevel { get; set; } = 13;
}
