/*
 * Pairs each request's code with its values, in the order in which they go into the message. The
 * builders are static, only create the message and leave the sending to their caller, so they work
 * without an instance. An instance serves as the scene's registered builder, which it becomes when
 * it is created.
 */
namespace Kestrune.Client.Comms;

/// <summary>Creates the messages of an earlier table game.</summary>
public sealed class CommandsBuilder : Component
{
    /// <summary>
    /// Connector leaves messages with this code out of its log.
    /// </summary>
    public const string ECHO_CODE = "XX";
    public const string SEND_DATA_CODE = "C100";
    public const string CONNECT_TO_TABLE_CODE = "C1";
    public const string GAME_CREADTED_CODE = "C2";
    public const string START_ROUND_CODE = "C3";
    public const string PLAY_CODE = "C4";
    public const string END_ROUND_CODE = "C5";
    public const string PLAYER_STATUS_CODE = "C6";
    public const string QUIT_CODE = "C7";
    public const string RECONNECT_CODE = "C8";
    public const string SEARCH_AGAIN_CODE = "C9";
    public const string CHAT_CODE = "CA";
    public const string ROUND_HISTORY_CODE = "CB";
    public const string END_ROUND_AUTO_CODE = "CD";
    public const string REMATCH_CODE = "CE";
    public const string DISCONNECT_CODE = "CF";
    /// <summary>
    /// The same text as LoginCommand.CODE, so the code alone doesn't tell the two messages apart.
    /// </summary>
    public const string GET_LEADER_BOARD = "L1";
    public const string UPDATE_LEADER_BOARD = "L2";
    public const string UPDATE_USER_FRIENDS = "L3";
    public const string START_ARENA_STAGE = "SA";
    public const string DEBUG_END_ROUND_CODE = "D2";
    /// <summary>
    /// The codes from here on come from the server and are gathered in Errors. A new one has to be
    /// added to that list as well.
    /// </summary>
    public const string INTERNAL_SERVER_ERROR = "E1";
    public const string MESSAGE_FORMAT_ERROR = "E2";
    public const string BAD_PARAMS_ERROR = "E3";
    public const string UNKNOWN_COMMAND_ERROR = "E4";
    public const string NOT_LOGGED_IN_ERROR = "E5";
    public const string BAD_FLOW_ERROR = "E6";
    public const string SERVER_SHUTDOWN_ERROR = "E7";
    public const string BANNED_USER_ERROR = "E8";
    public const string S2S_ERROR = "E9";

    /// <summary>The codes with which a server may answer a request that has failed.</summary>
    public static IReadOnlyList<string> Errors { get; } =
    [
        INTERNAL_SERVER_ERROR,
        MESSAGE_FORMAT_ERROR,
        BAD_PARAMS_ERROR,
        UNKNOWN_COMMAND_ERROR,
        NOT_LOGGED_IN_ERROR,
        BAD_FLOW_ERROR,
        SERVER_SHUTDOWN_ERROR,
        BANNED_USER_ERROR,
        S2S_ERROR,
    ];

    /// <summary>The scene's builder of messages; null when there is none.</summary>
    public static CommandsBuilder? Instance => Scene.CurrentOrNull?.Single<CommandsBuilder>();

    public static MMessage BuildEchoCommand(string data) => QuillmarMessages.Create(ECHO_CODE, data);

    /// <summary>
    /// Carries the same values in the same order as the request to connect to a table; only the
    /// code differs.
    /// </summary>
    public static MMessage BuildStartArenaMatch(int userId, string loginToken, int tableId) =>
        QuillmarMessages.Create(START_ARENA_STAGE, userId, loginToken, tableId);

    public static MMessage BuildConnectTableCommand(int userId, string loginToken, int tableId) =>
        QuillmarMessages.Create(CONNECT_TO_TABLE_CODE, userId, loginToken, tableId);

    /// <summary>
    /// The parameter code travels as a value after the game's id, while the message's own code is
    /// C100.
    /// </summary>
    public static MMessage BuildSendDataCommand(long gameId, int code, string data) =>
        QuillmarMessages.Create(SEND_DATA_CODE, gameId, code, data);

    public static MMessage BuildRematchCommand(long gameId, int rematchNumber) =>
        QuillmarMessages.Create(REMATCH_CODE, gameId, rematchNumber);

    public static MMessage BuildQuitCommand(long gameId) => QuillmarMessages.Create(QUIT_CODE, gameId);

    /// <summary>
    /// The token is read from the player model when the message is built, whereas the arena and
    /// table requests get theirs from the caller.
    /// </summary>
    public static MMessage BuildReconnectCommand(long gameId, int userId) =>
        QuillmarMessages.Create(RECONNECT_CODE, gameId, userId, Bg.M.player.token);

    /// <param name="type">0 or 1 for the leaderboard with the id, 2 for the player's friends, 10 for the hall of fame.</param>
    public static MMessage BuildGetLeaderboard(int type, int id, int userId, string facebookId, string ip)
    {
        // The id counts only for types 0 and 1, which are sent alike: type 0 with id 7 gives kind
        // 1 and board "7". Type 2 with id 7 gives 2 and "0", and any other number, not just 10,
        // gives 10 and "0".
        var (kind, board) = type switch
        {
            0 or 1 => (1, $"{id}"),
            2 => (2, "0"),
            _ => (10, "0"),
        };
        return QuillmarMessages.Create(GET_LEADER_BOARD, kind, board, userId, facebookId, ip);
    }

    /// <summary>
    /// Missing details are sent as an empty text, so that the leaderboard's id keeps its place as
    /// the last of six values.
    /// </summary>
    public static MMessage BuildUpdateLeaderboard(
        long userId,
        string facebookId,
        string ip,
        int scoreChange,
        string? userDetails,
        int leaderboardId
    ) =>
        QuillmarMessages.Create(
            UPDATE_LEADER_BOARD,
            userId,
            facebookId,
            ip,
            scoreChange,
            userDetails ?? "",
            leaderboardId
        );

    /// <summary>
    /// The friends are handed over as one value after the id, not as one value each.
    /// </summary>
    public static MMessage BuildUpdateUserFriendsForLeaderboard(string facebookId, IEnumerable<int> friends) =>
        QuillmarMessages.Create(UPDATE_USER_FRIENDS, facebookId, friends);

    protected override void OnCreate()
    {
        // The first builder in a scene stays registered; one that is created later doesn't replace
        // it.
        if (Instance == null)
            Scene.SetSingle(this);
    }
}
