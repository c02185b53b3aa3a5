using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>Leads from the picture to the gallery and back, and through what follows a finished picture.</summary>
public sealed class PuzzleAnimationManager : LoungeModule<BasePuzzleController>, IPuzzleAnimationManagerView
{
    private IPuzzleGalleryView? Gallery => controller.GetSubView<IPuzzleGalleryView>();

    public IEnumerator PlayRevealPuzzleRoutine() => Play("revealPuzzleSequence");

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

    public IEnumerator PlayEnterMainView() => Play("enterMainView");

    public IEnumerator PlayExitMainToGalleryView() => Play("enterGalleryView");

    public IEnumerator PlayExitGalleryToMainView() => Play("exitGalleryView");

    public void ResetToMainView() => Node.Get<Animator>()!.Play("mainView");

    protected override void OnModel() { }

    private IEnumerator HangUp(int tier)
    {
        Gallery?.SetTierToCompletedState(tier - 1);
        yield return Play("moveToGalleryAfterTierCollectedSequence");
    }

    private IEnumerator Play(string sequence) => Node.Get<Animator>().PlaySingleState(sequence);
}
