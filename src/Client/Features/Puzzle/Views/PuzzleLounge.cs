/*
 * Tells the controller that the lounge is placed, but only after the base class has finished with
 * the view's references.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>The lounge of the picture puzzle.</summary>
public sealed class PuzzleLounge : BaseLounge<BasePuzzleController>
{
    public const string SOUND_AMBIENT = "puzzle_ambient";

    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.OnLoungePlaced();
    }
}
