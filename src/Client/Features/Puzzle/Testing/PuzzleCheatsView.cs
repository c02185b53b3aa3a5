/*
 * Binds named buttons to PuzzleTester methods and keeps no cheat logic of its own; the two cheats
 * that need a number pair their button with an input.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>The page with cheats for the picture puzzle.</summary>
public sealed class PuzzleCheatsView : BaseCheatsView<BgPuzzleController>
{
    protected override void Init()
    {
        IntCheatCommand(AddButton("_setCurrentTier"), AddInput("_inputCurrentTier"), PuzzleTester.SetTier);
        IntCheatCommand(
            AddButton("_setPuzzlePieceBalance"),
            AddInput("_inputPuzzleBalance"),
            PuzzleTester.SetPuzzlePieceBalance
        );
        AddButton("_btnPurgePlan", PuzzleTester.PurgePlan);
        AddButton("_resetFtueData", PuzzleTester.ResetPuzzleStoredPrefs);
        // Without an active plan, this first requests one and opens the popup after a delay.
        AddButton("_openPopup", PuzzleTester.OpenPopup);
        AddButton("_almostCompleteTier", PuzzleTester.AlmostCompleteTier);
        AddButton("_closePopup", PuzzleTester.ClosePopup);
    }
}
