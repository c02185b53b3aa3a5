/*
 * Turns rows of data into command objects by class name. Reflection collects the command classes
 * of this assembly once, and Make looks up an entry's class name among them; it creates the class
 * found, or falls back to a command that only logs. Nothing here registers a command with a
 * CommandsManager: that is left to the caller of Make.
 */
namespace Kestrune.Client.Comms;

/// <summary>
/// The message codes of the game server, and the commands that handle them. To handle a code, write a <see cref="CommandBase"/>
/// with the class name given here and a constructor without parameters, anywhere in the client. Until then, the code has a
/// <see cref="QuietCommand"/>. Features register their commands themselves, also for codes that aren't listed here.
/// </summary>
public static class CommandTable
{
    /// <summary>
    /// The keys are simple names without a namespace, matched with regard to case. DistinctBy keeps
    /// one type where several namespaces use the same name; without it ToDictionary would throw,
    /// and the whole table would be unusable because its static initialization had failed.
    /// Subclasses of FeatureCommand are left out, so an entry that names one gets the QuietCommand.
    /// Abstract classes are left out because Make couldn't create them.
    /// </summary>
    private static readonly Dictionary<string, Type> Classes = typeof(CommandTable)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Command)) && !type.IsSubclassOf(typeof(FeatureCommand)))
        .Where(type => !type.IsAbstract)
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);

    /// <summary>
    /// List a code only once, since CommandsManager.RegisterCommand throws when a code has a
    /// command already. The class name must match the class exactly, even where it breaks the
    /// pattern, as GetGiftUsers does. An entry without an initializer, such as D1, isn't immediate
    /// or silent and has a null LockTimeout, while G2 sets its own 20 seconds.
    /// </summary>
    public static IReadOnlyList<CommandEntry> All { get; } =
    [
        new("XX", "EchoCommand") { IsImmediate = true, IsSilent = true },
        new("L7", "DisconnectCommand") { IsImmediate = true },
        new("L5", "CancelFindGameCommand") { IsImmediate = true },
        new("LX", "SendEventCommand") { IsImmediate = true, IsSilent = true },
        new("G2", "StartGameCommand") { LockTimeout = 20 },
        new("G5", "EndGameCommand") { LockTimeout = 30 },
        new("D1", "GetDiceQuestDataCommand"),
        new("D2", "GetDiceCommand"),
        new("D3", "SetFavoredDiceCommand"),
        new("O2", "GetBoardsCommand"),
        new("O3", "SetFavoredBoardCommand"),
        new("D6", "GetQuestBoostConfigCommand"),
        new("D5", "AwardQuestPointsCommand"),
        new("L1", "LoginCommand"),
        new("L3", "GetRoomsCommand"),
        new("L9", "GetLeaderboardCommand"),
        new("L8", "GetLeaderboardsListCommand"),
        new("M1", "GetMissionDataCommand"),
        new("LL", "GetLeagueDataCommand"),
        new("LE", "LockModeCommand"),
        new("L2", "FindGameCommand"),
        new("G3", "StartTurnCommand"),
        new("G1", "ReconnectGameCommand"),
        new("G7", "ChatCommand"),
        new("G8", "PlayerStatusCommand"),
        new("G4", "PlayCommand"),
        new("X1", "SetBoardCommand"),
        new("GA", "QuitGameAmountCommand"),
        new("G6", "QuitGameCommand"),
        new("T2", "TournamentBuyInCommand"),
        new("T3", "TournamentCancelBuyInCommand"),
        new("T4", "TourneyRoundUpdateCommand"),
        new("T5", "GetTournamentRoundPIPsCommand"),
        new("T9", "TournamentReconnectCommand"),
        new("T6", "TourneyEndGameCommand"),
        new("T8", "QuitTourneyCommand"),
        new("G9", "WatchCommand"),
        new("LJ", "GetPlayWithFriendsDataCommand"),
        new("LK", "PlayWithFriendsInvitationCommand"),
        new("LC", "GetGiftUsers"),
        new("LA", "UserStatisticCommand"),
        new("L4", "UpdateDetailsCommand"),
        new("LU", "GetPiggyDataCommand"),
        new("K1", "GetPiggyEvolutionDataCommand"),
        new("K2", "PiggyEvolutionEndGameCommand"),
        new("T7", "GetTrophiesCommand"),
        new("LV", "GetCupsCommand"),
        new("B1", "BonusDataCommand"),
        new("T1", "GetTournamentDataCommand"),
        new("LF", "UpdateCommand"),
        new("LB", "LevelUpdateCommand"),
        new("L6", "RematchCommand"),
        new("B3", "ClaimBonusCommand"),
        new("LP", "EndLeagueCountryRewardCommand"),
        new("LO", "EndLeaguePlayerRewardCommand"),
        new("LN", "GetLeagueCountriesCommand"),
        new("M2", "MissionDataUpdateCommand"),
        new("LD", "SendGiftsCommand"),
        new("LS", "GetGiftSendersCommand"),
        new("LH", "SendInstallDataCommand"),
        new("LI", "SendInviteFriendsCommand"),
        new("LT", "SendMessengerIdCommand"),
        new("LG", "SendPushIdCommand"),
        new("B2", "AwardBonusCommand"),
        new("X7", "GetServerIpCommand"),
        new("B4", "ClaimGoodsCommand"),
        new("V1", "GetVouchersDataCommand"),
        new("N1", "MiniGameGetActivePlansCommand"),
        new("N2", "MiniGameGetUserPlanProgressCommand"),
        new("N3", "MiniGameUserPlayCommand"),
        new("LZ", "GetTablesDataCommand"),
        new("E8", "LoginErrorCommand"),
        new("EA", "BannedCountryUserCommand"),
        new("PB", "TopicalAwardItemsCommand"),
        new("PA", "TopicalGetPlanCommand"),
        new("PC", "TopicalGetLobbyConfigCommand"),
        new("PD", "TopicalGetUserPlanProgressCommand"),
        new("PE", "TopicalCollectUserStagePrizesCommand"),
        new("PG", "TopicalCollectProgressCheckPointCommand"),
        new("E1", "ErrorCommand_E1"),
        new("E2", "ErrorCommand_E2"),
        new("E3", "ErrorCommand_E3"),
        new("E4", "ErrorCommand_E4"),
        new("E5", "ErrorCommand_E5"),
        new("E6", "ErrorCommand_E6"),
        new("E7", "ErrorCommand_E7"),
        new("E9", "ErrorCommand_E9"),
    ];

    /// <summary>
    /// Each call creates a new command. A class that is found doesn't receive the entry, so its own
    /// Code has to agree with the table: the entry XX leads to EchoCommand, whose Code is also
    /// "XX", and whose parameterless constructor leaves it without a callback. A class without a
    /// public parameterless constructor makes CreateInstance throw. An unknown name is no error
    /// here; it shows only in the log, when the QuietCommand is executed.
    /// </summary>
    public static Command Make(CommandEntry entry) =>
        Classes.TryGetValue(entry.ClassName, out var type)
            ? (Command)Activator.CreateInstance(type)!
            : new QuietCommand(entry);
}
