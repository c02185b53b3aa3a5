namespace Kestrune.Client.Features.Puzzle;

/// <summary>The lounge of the picture puzzle. The controller leads its parts.</summary>
public sealed class PuzzleLounge : BaseLounge<BasePuzzleController>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.OnLoungePlaced();
    }
}
