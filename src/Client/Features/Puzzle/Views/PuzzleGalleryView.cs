/*
 * Keeps the plan's pictures in step with the controller and plays the moves from one picture to
 * the next. OnModel gives each tier a number counted from 1, and the tiers then ask the controller
 * for their state when the gallery opens or the plan changes. The animation methods take indices
 * counted from 0 instead and limit them to the plan's last picture. A click on a tier returns
 * through the gallery, which opens that picture on the main screen.
 */
using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The gallery: all pictures of the plan in their frames. Finished ones and the present one can be opened.</summary>
public sealed class PuzzleGalleryView : LoungeModule<BasePuzzleController>, IPuzzleGalleryView
{
    public const string ANIMAITON_PLAN_COMPLETED = "plan_completed_animation";

    [FromView]
    private readonly PuzzleGalleryTier[] _tierViews = null!;

    [FromView]
    private readonly Node _handIndicator = null!;

    /// <summary>Whether the gallery ignores the next change of the plan.</summary>
    private bool _skipNextUpdate;

    /// <summary>The index of the last picture. A plan may have fewer pictures than the gallery has places.</summary>
    private int Last => Math.Clamp(controller.totalTiers, 1, _tierViews.Length) - 1;

    public void SetTierToCompletedState(int tierIndex)
    {
        // The move to the gallery can start before onGalleryOpen has filled in the sprites, so
        // they are set here first.
        ShowPictures();
        _tierViews[Math.Min(tierIndex, Last)].PlayIdleCompletedState();
    }

    public IEnumerator PlayNewTierAnimation(int completedTierIndex)
    {
        // This ends after a fixed delay, so the next picture starts to change then, whether or not
        // the first animation is over.
        yield return _tierViews[Math.Min(completedTierIndex, Last)].AnimateToCompleted();
        // After the last picture, the first one follows.
        var next = _tierViews[completedTierIndex < Last ? completedTierIndex + 1 : 0];
        yield return next.AnimateToCurrent();
        _handIndicator.Active = true;
        _handIndicator.WorldPosition = next.Node.WorldCenter;
    }

    public IEnumerator PlayTierCurrentToCompleteSequence() => _tierViews[Last].AnimateToCompleted();

    public IEnumerator PlayPlanCompleteSequence()
    {
        // Set before the animation, so that a plan change arriving meanwhile doesn't put the tiers
        // back into idle states. The flag is used up by one change.
        _skipNextUpdate = true;
        services.PlaySound("puzzle_plan_completed_conffeti");
        yield return Node.Get<Animator>().PlaySingleState(ANIMAITON_PLAN_COMPLETED);
    }

    protected override void OnModel()
    {
        _handIndicator.Active = false;
        for (var i = 0; i < _tierViews.Length; i++)
            _tierViews[i].Init(controller, i + 1, OnTierButtonClicked);
        // Needs the tiers' Init above, which gives them the controller they ask for their state.
        UpdateView();
        services.StartRoutine(DrawPictures());
        Listen(controller.onGalleryOpen, UpdateView);
        Listen(controller.onGalleryOpen, ShowPictures);
        Listen(controller.onPlanChanged, OnPlanProgressChanged);
    }

    private void OnPlanProgressChanged()
    {
        if (!_skipNextUpdate)
            UpdateView();
        _skipNextUpdate = false;
    }

    private void UpdateView()
    {
        // Places beyond the plan are hidden but still updated, so the controller is also asked for
        // the state of numbers above its total.
        foreach (var (place, tier) in _tierViews.Index())
        {
            tier.Node.Active = place <= Last;
            tier.UpdateView();
        }
    }

    private void ShowPictures()
    {
        foreach (var tier in _tierViews)
            tier.ShowPicture();
    }

    /// <summary>Draws the pictures in advance, so that the gallery opens quickly.</summary>
    private IEnumerator DrawPictures()
    {
        yield return Wait.Seconds(1);
        // The pictures are prepared one after another, not all at once.
        foreach (var tier in _tierViews)
            yield return tier.PreparePicture();
    }

    private void OnTierButtonClicked(int tierIndex)
    {
        _handIndicator.Active = false;
        controller.ShowMainView(tierIndex);
    }
}

/// <summary>A picture in the gallery: finished, covered by pieces, or still locked.</summary>
public sealed class PuzzleGalleryTier : Component
{
    public const string ANIMATION_IDLE_LOCKED = "idle_locked";
    public const string ANIMATION_IDLE_CURRENT = "idle_current";
    public const string ANIMATION_IDLE_COMPLETED = "idle_complete";
    public const string ANIMATION_IDLE_COMPLETE_AFTER_COLLET_TIER = "idle_complete_after_collect_tier";
    public const string ANIMATION_TRANSITION_TO_COMPLETED = "transition_to_complete";
    public const string ANIMATION_TRANSITION_TO_CURRENT = "transition_to_current";

    /// <summary>
    /// In seconds; AnimateToCompleted waits this long instead of for the end of its animation.
    /// </summary>
    private const double _delayBeforeCurrentAnimation = 1;

    [FromView]
    private readonly Picture _completedPuzzleImage = null!,
        _frame = null!;

    [FromView]
    private readonly Panel _pieces = null!;

    [FromView]
    private readonly Label _nameText = null!;

    [FromView]
    private readonly Button _button = null!;

    private BasePuzzleController _controller = null!;
    /// <summary>
    /// Counted from 1, unlike the tier's position in the gallery's array.
    /// </summary>
    private int _tierIndex;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BasePuzzleController controller, int tierIndex, Action<int> onClick)
    {
        (_controller, _tierIndex) = (controller, tierIndex);
        // Clearing first keeps a repeated Init from making one click count twice.
        _button.OnClick.RemoveAll();
        _button.OnClick.Add(() =>
        {
            // Checked at the click, not at Init, so the controller can block and release the
            // buttons at any time.
            if (controller.isInteractable)
                onClick(tierIndex);
        });
        Anim.KeepStateOnDisable(true);
        controller.baseFeature.LocaliseText(_nameText, $"puzzle picture {tierIndex}");
    }

    public void UpdateView()
    {
        var state = _controller.GetTierState(_tierIndex);
        _button.Interactable = state != PuzzleGalleryState.Locked;
        _frame.Sprite = _controller.GetGalleryFrameSprite();
        // Only the current picture gets new pieces, which also replace the single cover that
        // AnimateToCurrent leaves.
        if (state == PuzzleGalleryState.Current)
            _pieces.Painter = _controller.DescribePieces();
        Anim.Play(
            state switch
            {
                PuzzleGalleryState.Locked => ANIMATION_IDLE_LOCKED,
                PuzzleGalleryState.Current => ANIMATION_IDLE_CURRENT,
                _ => ANIMATION_IDLE_COMPLETED,
            }
        );
    }

    /// <summary>
    /// Asks the controller only while there is no sprite, so a null result is tried again at the
    /// next call.
    /// </summary>
    public void ShowPicture() => _completedPuzzleImage.Sprite ??= _controller.GetCurrentPuzzleImage(_tierIndex);

    public Task PreparePicture()
    {
        ShowPicture();
        return _completedPuzzleImage.Prepare();
    }

    public IEnumerator AnimateToCompleted()
    {
        Anim.Play(ANIMATION_TRANSITION_TO_COMPLETED);
        yield return Wait.Seconds(_delayBeforeCurrentAnimation);
    }

    /// <summary>
    /// Not an iterator: the cover is in place as soon as this is called, before the returned
    /// animation starts.
    /// </summary>
    public IEnumerator AnimateToCurrent()
    {
        // The server hasn't sent the pieces of this picture yet, so a single one covers it.
        _pieces.Painter = new PuzzleCoverPainter { Pieces = "x" };
        return Anim.PlaySingleState(ANIMATION_TRANSITION_TO_CURRENT);
    }

    /// <summary>
    /// Lasts until the next UpdateView, which plays the ordinary completed state instead.
    /// </summary>
    public void PlayIdleCompletedState() => Anim.Play(ANIMATION_IDLE_COMPLETE_AFTER_COLLET_TIER);
}

/// <summary>The button that leads from the picture to the gallery.</summary>
public sealed class PuzzleMoveToGalleryButtonView : LoungeModule<BasePuzzleController>
{
    [FromView]
    private readonly Button _galleryButton = null!;

    protected override void OnModel() => _galleryButton.OnClick.Add(controller.ShowGalleryView);
}
