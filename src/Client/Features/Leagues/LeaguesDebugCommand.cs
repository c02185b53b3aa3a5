namespace Kestrune.Client.Features.Leagues;

/// <summary>The messages of cheats that change a player's season of the leagues on the server.</summary>
public sealed class LeaguesDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "IX";
    private const int PURGE_PLAN = 0;
    private const int SEED_BUCKET_WITH_OPPONENT = 1;
    private const int ADD_LP_BY_POSITION = 2;
    private const int SKIP_TO_END = 3;
    private const int SET_LEAGUE = 4;

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    public static MMessage SeedBucketWithOpponent(int numOpponents, int lpBalance) =>
        QuillmarMessages.Create(CODE, SEED_BUCKET_WITH_OPPONENT, numOpponents, lpBalance);

    public static MMessage AddLpByPosition(int position, int lpDelta) =>
        QuillmarMessages.Create(CODE, ADD_LP_BY_POSITION, position, lpDelta);

    /// <summary>
    /// A cheat that lets the present phase (a cycle, a pause, or the time after a season) end in this number of seconds.
    /// </summary>
    public static MMessage SkipToEnd(int seconds) => QuillmarMessages.Create(CODE, SKIP_TO_END, seconds);

    public static MMessage SetLeague(int league) => QuillmarMessages.Create(CODE, SET_LEAGUE, league);
}
