using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The picture and its pieces. What returns a routine ends when it was seen.</summary>
public interface IPuzzleMainView
{
    /// <summary>Only that of the last piece is waited for.</summary>
    IEnumerator PlayPieceUnlockAnimation(int pieceIndex);

    PuzzlePieceView? GetViewByIndex(int index);
}

/// <summary>The picture below its pieces, which comes to life when it is finished.</summary>
public interface IPuzzleImageTransition
{
    void HandlePuzzleImageTransition(bool isRevealed);
}

/// <summary>All pictures of the plan. Positions are counted from 0.</summary>
public interface IPuzzleGalleryView
{
    /// <summary>Its prize was taken, and it is about to be hung up.</summary>
    void SetTierToCompletedState(int tierIndex);

    /// <summary>The finished picture is hung up, and the next one begins.</summary>
    IEnumerator PlayNewTierAnimation(int completedTierIndex);

    IEnumerator PlayTierCurrentToCompleteSequence();

    IEnumerator PlayPlanCompleteSequence();
}

/// <summary>Leads from the picture to the gallery and back.</summary>
public interface IPuzzleAnimationManagerView
{
    IEnumerator PlayRevealPuzzleRoutine();

    /// <param name="tier">The finished one, counted from 1.</param>
    IEnumerator PlayNewTierUnlockRoutine(int tier);

    /// <inheritdoc cref="PlayNewTierUnlockRoutine"/>
    IEnumerator PlayPlanCompleteGalleryAnimation(int tier);

    IEnumerator PlayEnterMainView();

    /// <summary>The picture is put down.</summary>
    IEnumerator PlayExitMainView();

    IEnumerator PlayExitMainToGalleryView();

    IEnumerator PlayExitGalleryToMainView();

    /// <summary>Shows the picture at once.</summary>
    void ResetToMainView();
}

/// <summary>What the shown picture brings.</summary>
public interface IPuzzleTierPrizeView
{
    /// <summary>The picture is finished: its mark takes the place of the prize.</summary>
    IEnumerator PlayTierPrizeViewCompleteAnimation();
}

/// <summary>The prize of a picture, until the player takes it.</summary>
public interface ITierCompletedView
{
    void Show(QuillmarGoodsList goods);

    void Hide();
}

/// <summary>The prize of all pictures, until the player takes it.</summary>
public interface IPlanCompletedView
{
    void Show(QuillmarGoodsList goods);

    void Hide();
}
