using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>Leads from the picture to the gallery and back, and through what follows a finished picture.</summary>
public sealed class PuzzleAnimationManager : LoungeModule<BasePuzzleController>, IPuzzleAnimationManagerView
{
    [FromView]
    private readonly Node _main = null!,
        _gallery = null!;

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

    public IEnumerator PlayExitMainToGalleryView() => Change("enterGalleryView");

    public IEnumerator PlayExitGalleryToMainView() => Change("exitGalleryView");

    public void ResetToMainView() => Node.Get<Animator>()!.Play("mainView");

    protected override void OnModel() { }

    private IEnumerator HangUp(int tier)
    {
        Gallery?.SetTierToCompletedState(tier - 1);
        yield return Change("moveToGalleryAfterTierCollectedSequence");
    }

    /// <summary>One screen goes as a whole, and the other one comes: what lies under pieces must not shine through them.</summary>
    private IEnumerator Change(string sequence)
    {
        SetWhole(true);
        try
        {
            yield return Play(sequence);
        }
        finally
        {
            SetWhole(false);
        }
    }

    private void SetWhole(bool isWhole)
    {
        foreach (var screen in (Node[])[_main, _gallery])
            if (!screen.IsDestroyed)
                screen.GetOrAdd<Still>().Enabled = isWhole;
    }

    private IEnumerator Play(string sequence) => Node.Get<Animator>().PlaySingleState(sequence);
}
