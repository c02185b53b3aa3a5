/*
 * Shows how far the player is towards better gifts, and announces a new gift level. The bar
 * remembers the level and fill it showed when the gift page was drawn, and OnCollectBarFillRoutine
 * moves on from there after a gift. The announcement is separate: Show opens it, its button hides
 * it, and isActive tells whether it is still on screen.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>A bar that shows the player's progress to gifts of the next level.</summary>
public sealed class AlbumGiftLevelProgressBarView : BaseAlbumView
{
    private const float FullBarFillDuration = 2;

    [FromView]
    private readonly ProgressBar _barFill = null!;

    [FromView]
    private readonly Picture _currentGift = null!,
        _nextGift = null!;

    /// <summary>
    /// The level on display, which may be behind the controller's after a gift. That difference
    /// tells OnCollectBarFillRoutine to fill the bar to its end.
    /// </summary>
    private int _giftLevel;
    /// <summary>
    /// The last target of the bar, from 0 to 1, and the start of the next fill.
    /// </summary>
    private float _progression;

    /// <summary>Fills the bar after a gift was opened: to its end if the gift has completed the level.</summary>
    public IEnumerator OnCollectBarFillRoutine() =>
        Fill(_progression, controller.giftLevel > _giftLevel ? 1 : controller.giftLevelProgression);

    protected override void OnModel()
    {
        ShowOn(UpdateView, controller.onViewChange);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.currentViewState != eViewState.gift)
            return;
        // Must be set before ShowFill, which uses it to choose the painter.
        _giftLevel = controller.giftLevel;
        ShowFill(controller.GetGiftBarSprite(_giftLevel));
        if (controller.GetGiftBoxSprite(_giftLevel) is { } current)
            _currentGift.Sprite = current;
        if (controller.GetGiftBoxSprite(_giftLevel + 1) is { } next)
            _nextGift.Sprite = next;
        services.StartRoutine(Fill(0, controller.giftLevelProgression));
    }

    private void ShowFill(Sprite? own)
    {
        var fill = _barFill.progressBar;
        // The painter is used only if the level has no sprite. With a sprite it is removed.
        fill.Get<Panel>()!.Painter = own == null ? BaseAlbumController.GetGiftBarPainter(_giftLevel) : null;
        var picture = fill.GetOrAdd<Picture>();
        (picture.Sprite, picture.Fit) = (own, PictureFit.Stretch);
    }

    private IEnumerator Fill(float start, float target)
    {
        _progression = Math.Clamp(target, 0, 1);
        // The time depends on the distance, so the speed stays the same: from 0.25 to 0.75 takes 1
        // second, and a whole bar takes 2.
        yield return _barFill.SetValuePromise(_progression, FullBarFillDuration * (_progression - start), start);
    }
}

/// <summary>Tells the player that gifts are better from now on.</summary>
public sealed class AlbumGiftLevelUpView : BaseAlbumView, IAlbumGiftLevelUpView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _icon = null!;

    [FromView("text")]
    private readonly Label _giftLevelText = null!;

    [FromView]
    private readonly Button _button = null!;

    public bool isActive => _container.IsActiveInTree;

    public void Show()
    {
        _container.Active = true;
        Node.Get<Animator>()!.Play("enter");
        services.PlaySound("gift level up");
        if (controller.GetGiftBoxSprite(controller.giftLevel) is { } gift)
            _icon.Sprite = gift;
        services.LocaliseText(_giftLevelText, "album gift level up", controller.giftLevel);
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _button.OnClick.Add(() => _container.Active = false);
    }
}
