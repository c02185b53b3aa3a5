/*
 * Builds requests under a single message code, where the first parameter selects the action and a
 * second, if present, carries its value. TestPuzzleComms.Change reads the same layout by position,
 * so these numbers and its cases have to change together.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>Creates the messages of cheats that change the player's picture puzzle on the server.</summary>
public sealed class PuzzleDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "BX";
    private const int PURGE_PLAN = 0;
    private const int SET_TIER = 1;
    private const int ALMOST_COMPLETE_TIER = 2;
    private const int SET_PUZZLE_PIECE_BALANCE = 3;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    public static MMessage SetTier(int tier) => QuillmarMessages.Create(CODE, SET_TIER, tier);

    public static MMessage AlmostCompleteTier() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_TIER);

    public static MMessage SetPuzzlePieceBalance(int balance) =>
        QuillmarMessages.Create(CODE, SET_PUZZLE_PIECE_BALANCE, balance);
}
