namespace Kestrune.Client.Lobby;

/// <summary>What the lobby keeps for the session, and what the configuration sets.</summary>
public partial class LobbyModel
{
    /// <summary>The stake of the first table where stakes can be doubled; 0 while no such table is known.</summary>
    public long minDoubleTableStake { get; set; }

    public long minRedoubleTableStake { get; set; }

    /// <summary>Whether the player has chosen a table or plays a game, so that no other table can be opened.</summary>
    public bool gameInProcces { get; set; }

    /// <summary>
    /// Whether the last login found a running game or tournament, to which it led the player. False again at the latest when the
    /// lobby opens.
    /// </summary>
    public bool inReconnectMode { get; set; }

    public bool showedNewUserFtue { get; set; }

    public bool inMaintenance { get; set; }

    /// <summary>Whether the rooms have come since the program's start.</summary>
    public bool isLobbyShown { get; set; }

    public bool logoutFromFacebook { get; set; }

    public bool logInToFacebook { get; set; }

    /// <summary>Whether, since the program's start, a guest has been asked to sign in, or somebody has signed out.</summary>
    public bool hasOfferedSignIn { get; set; }

    public bool logInToApple { get; set; }

    /// <summary>Whether a game's result has led on to the lobby or a tournament, and the lobby hasn't opened since.</summary>
    public bool endGameEvent { get; set; }

    public bool isCancelFindSeatAllowed { get; set; } = true;

    /// <summary>The version of the known rooms, sent with the next request for rooms; -1 to get them in any case.</summary>
    public int getRoomCommandIndex { get; set; } = -1;

    /// <summary>Whether the player is to be told of a bonus, or offered one, when the lobby opens.</summary>
    public bool showAwardBonus => Bg.M.bonus.codesForLobby.Count > 0 || Bg.M.bonus.bonusCodeData != null;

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

    /// <summary>The last digits of the ids of players who see prices in their own currency.</summary>
    public string[] localPricesDigitsList { get; set; } = [];

    public List<int> hamburgerMenuItemIds { get; set; } = [];

    public int deleteAccountMaxUvs { get; set; } = 4;

    public int GiftsCalendarStartDate { get; set; } = -1;

    public int GiftsCalendarDayLengthInSeconds { get; set; } = 84600;

    public int GiftsCalendarGraceDays { get; set; }

    /// <summary>The seconds after which the program's start is reported if it hasn't finished; 0 for never.</summary>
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

    /// <summary>The level at which the piggy bank opens.</summary>
    public int piggyMinLevel { get; set; } = 3;

    /// <summary>
    /// The coins that a player who has lost all of theirs gets on the next day; 0 when the server doesn't say.
    /// </summary>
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

    /// <summary>
    /// The level at which a feature opens, by the feature's name. Some features have a property of their own instead.
    /// </summary>
    public Dictionary<string, int> featureLevels { get; } = [];

    /// <summary>The level from which on the game no longer suggests moves.</summary>
    public int MaxHintsLevel { get; set; } = 13;
}
