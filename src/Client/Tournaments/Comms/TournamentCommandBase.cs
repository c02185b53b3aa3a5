/*
 * Fills a given tournament model from a message: id, name and type, then the rounds, the
 * leaderboard and the trophy steps. GetTournamentDataCommand and TournamentReconnectCommand call
 * ProcessTournamentData while the commander is locked, and open their screens afterwards. The
 * rounds are built anew for each message, so a round object taken earlier is no longer in the
 * list.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>
/// Base of the messages with a tournament's data: its rounds, its winners, and the player's way to the next ring.
/// </summary>
public abstract class TournamentCommandBase : CommandBase
{
    public const int TOURNAMENT_ID_IDX = 0;
    public const int TOURNAMENT_NAME_IDX = 1;
    public const int ROUNDS_IDX = 2;
    public const int LEADERBOARD_IDX = 3;
    public const int TROPHY_IDX = 4;
    public const int TOTAL_CASH_PRIZE_IDX = 5;

    /// <summary>
    /// Not a constant, because TournamentReconnectCommand has the active round's id at 6 and sets
    /// this to 15 in its constructor.
    /// </summary>
    protected int TOURNAMENT_TYPE_IDX = 6;

    protected static BgCommander commander => Bg.C.commander;

    /// <exception cref="NotSupportedException">There is no type of this name.</exception>
    public static TournamentType ParseTournamentType(string text) =>
        text switch
        {
            "R" => TournamentType.Regular,
            "S" => TournamentType.Series,
            _ => throw new NotSupportedException($"there is no tournament type {text}"),
        };

    public void ProcessTournamentData(MMessage message, TournamentModel tournament)
    {
        // Taken before the rounds are replaced, because its score and time are copied into the new
        // round with the same id, provided the tournament is the same. TournamentReconnectCommand
        // overwrites the score later if its message has one.
        var before = tournament.activeRound;
        tournament.id = message.GetInt(TOURNAMENT_ID_IDX);
        tournament.name = message.GetString(TOURNAMENT_NAME_IDX);
        tournament.tournamentType = ParseTournamentType(message.GetString(TOURNAMENT_TYPE_IDX));
        var rounds = message.GetComp(ROUNDS_IDX).Params.OfType<CompositeParam>().ToList();
        tournament.rounds =
        [
            .. rounds.Select(
                (data, index) =>
                    new TournamentRoundModel(tournament.id, index, index == rounds.Count - 1, data.ToStringList())
            ),
        ];
        // A running product over the rounds in order: with 2 players in each of three rounds,
        // bestOf becomes 2, 4 and 8.
        var players = 1;
        foreach (var round in tournament.rounds)
            round.bestOf = players *= round.numPlayers;
        // The score of a running match may be missing in the message, and the time since the last set always is.
        if (before?.tourneyId == tournament.id && tournament.GetRoundById(before.id) is { } same)
        {
            (same.playerWinsCount, same.opponentWinsCount) = (before.playerWinsCount, before.opponentWinsCount);
            same.endGameRoundTime = before.endGameRoundTime;
        }
        tournament.leaderboardEntries =
        [
            .. message
                .GetComp(LEADERBOARD_IDX)
                .Params.OfType<CompositeParam>()
                .Where(row => row.Count > 1)
                .Select(ReadEntry),
        ];
        ReadTrophy(message.GetComp(TROPHY_IDX), tournament);
    }

    private static TourneyPlayerModel ReadEntry(CompositeParam data) =>
        new()
        {
            rank = data.GetInt(0),
            fbId = data.GetString(1),
            nickname = data.GetString(2),
            country = data.GetString(3),
            trophies = data.GetInt(4),
            isUser = data.GetBool(5),
            avatarId = data.GetString(6),
            stepsForRing = data.GetInt(7),
            TotalStepsForRing = data.GetInt(8),
        };

    private static void ReadTrophy(CompositeParam data, TournamentModel tournament)
    {
        // Zeroed first, so that a message without trophy data leaves no steps from an earlier
        // tournament. If only the first value is there, the other two stay 0.
        tournament.trophySteps = tournament.trophyCurrSteps = tournament.trophyNum = 0;
        if (data.IsEmptyComp())
            return;
        tournament.trophySteps = data.GetInt(0);
        if (!data.IsEmpty(1))
            (tournament.trophyCurrSteps, tournament.trophyNum) = (data.GetInt(1), data.GetInt(2));
    }
}
