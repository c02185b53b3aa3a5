using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The main screen of the puzzle's lounge: the picture and the pieces on it.</summary>
public interface IPuzzleMainView
{
    /// <summary>
    /// Shows how a piece opens. Only for the last piece of a picture does the routine wait until the animation has ended.
    /// </summary>
    IEnumerator PlayPieceUnlockAnimation(int pieceIndex);

    PuzzlePieceView? GetViewByIndex(int index);
}

/// <summary>The veil that dulls the picture until it is finished.</summary>
public interface IPuzzleImageTransition
{
    void HandlePuzzleImageTransition(bool isRevealed);
}

/// <summary>The gallery with all pictures of the plan. Its methods count the pictures from 0.</summary>
public interface IPuzzleGalleryView
{
    /// <summary>
    /// Shows a picture as finished, but still without its mark. Called just before the gallery comes into sight.
    /// </summary>
    void SetTierToCompletedState(int tierIndex);

    /// <summary>Marks a picture as finished, and then unlocks the next one.</summary>
    IEnumerator PlayNewTierAnimation(int completedTierIndex);

    IEnumerator PlayTierCurrentToCompleteSequence();

    IEnumerator PlayPlanCompleteSequence();
}

/// <summary>Plays animations of the puzzle's lounge, such as those between the picture and the gallery.</summary>
public interface IPuzzleAnimationManagerView
{
    IEnumerator PlayRevealPuzzleRoutine();

    /// <param name="tier">The number of the finished picture, from 1.</param>
    IEnumerator PlayNewTierUnlockRoutine(int tier);

    /// <inheritdoc cref="PlayNewTierUnlockRoutine"/>
    IEnumerator PlayPlanCompleteGalleryAnimation(int tier);

    IEnumerator PlayEnterMainView();

    /// <summary>Lets the picture fade before the lounge closes.</summary>
    IEnumerator PlayExitMainView();

    IEnumerator PlayExitMainToGalleryView();

    IEnumerator PlayExitGalleryToMainView();

    /// <summary>Returns to the picture at once, without an animation.</summary>
    void ResetToMainView();
}

/// <summary>Shows, beside the picture on the main screen, the prize for finishing it.</summary>
public interface IPuzzleTierPrizeView
{
    /// <summary>Replaces the prize with the mark of a finished picture.</summary>
    IEnumerator PlayTierPrizeViewCompleteAnimation();
}

/// <summary>Shows the prize for a finished picture until the player takes it.</summary>
public interface ITierCompletedView
{
    void Show(QuillmarGoodsList goods);

    void Hide();
}

/// <summary>Shows the prize for finishing all pictures until the player takes it.</summary>
public interface IPlanCompletedView
{
    void Show(QuillmarGoodsList goods);

    void Hide();
}
