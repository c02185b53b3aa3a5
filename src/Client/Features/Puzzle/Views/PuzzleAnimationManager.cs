using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>Lets the picture and the gallery of the puzzle's lounge come and go, and reveals a finished picture.</summary>
public sealed class PuzzleAnimationManager : LoungeModule<BasePuzzleController>, IPuzzleAnimationManagerView
{
    [FromView]
    private readonly Node _main = null!,
        _gallery = null!,
        _puzzleContainer = null!;

    private IPuzzleGalleryView? Gallery => controller.GetSubView<IPuzzleGalleryView>();

    /// <summary>
    /// Reveals the finished picture. The seams between its pieces fade as one image, which is quicker than to fade each of
    /// them.
    /// </summary>
    public IEnumerator PlayRevealPuzzleRoutine() => AsPictures("revealPuzzleSequence", _puzzleContainer);

    public IEnumerator PlayNewTierUnlockRoutine(int tier)
    {
        yield return HangUp(tier);
        if (Gallery is { } gallery)
            yield return gallery.PlayNewTierAnimation(tier - 1);
    }

    public IEnumerator PlayPlanCompleteGalleryAnimation(int tier)
    {
        yield return HangUp(tier);
        if (Gallery is not { } gallery)
            yield break;
        yield return gallery.PlayTierCurrentToCompleteSequence();
        yield return gallery.PlayPlanCompleteSequence();
    }

    public IEnumerator PlayEnterMainView() => AsPictures("enterMainView", _main);

    public IEnumerator PlayExitMainView() => AsPictures("exitMainView", _main);

    public IEnumerator PlayExitMainToGalleryView() => AsPictures("enterGalleryView", _main, _gallery);

    public IEnumerator PlayExitGalleryToMainView() => AsPictures("exitGalleryView", _main, _gallery);

    public void ResetToMainView() => Node.Get<Animator>()!.Play("mainView");

    protected override void OnModel() { }

    private IEnumerator HangUp(int tier)
    {
        Gallery?.SetTierToCompletedState(tier - 1);
        yield return AsPictures("moveToGalleryAfterTierCollectedSequence", _main, _gallery);
    }

    /// <summary>
    /// Plays an animation while each node is drawn as one image. The parts of a fading node would otherwise shine through each
    /// other.
    /// </summary>
    private IEnumerator AsPictures(string sequence, params Node[] wholes)
    {
        SetWhole(true);
        try
        {
            yield return Node.Get<Animator>().PlaySingleState(sequence);
        }
        finally
        {
            SetWhole(false);
        }

        void SetWhole(bool isWhole)
        {
            foreach (var whole in wholes.Where(whole => !whole.IsDestroyed))
            {
                var still = whole.GetOrAdd<Still>();
                // The image is drawn only once, at the size at which the node rests.
                (still.Lasts, still.IsUsualSize) = (double.PositiveInfinity, true);
                still.Enabled = isWhole;
            }
        }
    }
}
