/*
 * Ties each command code to a parser and a controller handler in the constructor, so that a
 * request needs only to send its code. The answer then arrives through the registration with the
 * same code, not as a return value. Two commands, "BB" and "BF", are only listened for and have no
 * send method here.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>Sends the requests of the picture puzzle to the game's server, and passes the answers to the controller.</summary>
public sealed class PuzzleSocketComms : BaseSocketComms, IPuzzleCommunications
{
    public PuzzleSocketComms(BasePuzzleController puzzle)
        : base(puzzle)
    {
        HasPlan("BA", PuzzleParser.ParseGetActivePlanCommand, puzzle.OnPlanMessageReceived);
        On("BB", PuzzleParser.ParseAwardItemsCommand, puzzle.OnAwardDataReceived, hasStatus: false);
        HasTables("BC");
        On("BD", PuzzleParser.ParseProgressCommand, puzzle.OnPlanProgressMessageReceived);
        On("BE", PuzzleParser.ParseUnlockPieceCommand, puzzle.OnUnlockPieceMessageReceived);
        On(
            "BF",
            PuzzleParser.ParseAwardedPuzzlePiecesCommand,
            puzzle.OnAwardedPuzzlePiecesMessageReceived,
            hasStatus: false
        );
    }

    public void SendGetPlanCommand() => Send("BA");

    public void SendGetTableConfigCommand() => Send("BC");

    public IPromise SendGetPlanProgressCommand() => Send("BD");

    /// <summary>
    /// The controller holds the lounge on this promise while the piece is being opened, so it has
    /// to be returned and not dropped.
    /// </summary>
    public IPromise SendUnlockPuzzlePieceCommand(int puzzleBlockIndex) => Send("BE", puzzleBlockIndex);

    public void SetTier(int tier) => Send(PuzzleDebugCommand.SetTier(tier));

    public void PurgeUserPlan() => Send(PuzzleDebugCommand.PurgeUserPlan());

    public void AlmostCompleteTier() => Send(PuzzleDebugCommand.AlmostCompleteTier());

    public void SetPuzzlePieceBalance(int balance) => Send(PuzzleDebugCommand.SetPuzzlePieceBalance(balance));
}
