/*
 * Shows the joker page while the controller's view state is joker, with either the footer or the
 * note for an empty inventory. JokerConversionRoutine is a separate path, which a caller runs as a
 * coroutine when a joker turns into stars: it shows a tooltip at that joker, refreshes the page
 * and then hands over to the gift button.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>
/// The page with the jokers. A chosen joker replaces a missing card, or becomes stars when it can't replace any.
/// </summary>
public sealed class AlbumMainViewJokerInventoryView : BaseAlbumView, IAlbumMainViewJokerInventoryView
{
    private const float CONVERSION_TOOLTIP_DURATION = 4;

    [FromView]
    private readonly Node _container = null!,
        _conversionTooltipContainer = null!;

    [FromView]
    private readonly AlbumJokerPackView[] _jokerInventoryPackViews = null!;

    [FromView]
    private readonly Label _conversionTooltipText = null!;

    [FromView]
    private readonly Node _footer = null!,
        _none = null!;

    public IEnumerator JokerConversionRoutine(int rarity, int stars)
    {
        // First throws if no pack view has this rarity, so the views must cover each rarity that
        // can be converted.
        var joker = _jokerInventoryPackViews.First(view => view.Rarity == rarity).Node;
        _conversionTooltipContainer.Active = true;
        // Only X follows the joker; the tooltip keeps its own height.
        _conversionTooltipContainer.WorldPosition = new SKPoint(
            joker.WorldCenter.X,
            _conversionTooltipContainer.WorldPosition.Y
        );
        services.LocaliseText(
            _conversionTooltipText,
            "collectables joker pack inventory duplicates tooltip txt",
            stars
        );
        yield return Wait.Seconds(CONVERSION_TOOLTIP_DURATION);
        _conversionTooltipContainer.Active = false;
        UpdateView();
        // The gift's routine is yielded, so whoever waits for the conversion also waits for the
        // gift's animation. Without a gift button the routine ends here.
        if (controller.GetSubView<AlbumGiftButtonView>() is { } gift)
            yield return gift.JokerGiftConversionRoutine();
    }

    protected override void OnModel()
    {
        _container.Active = _conversionTooltipContainer.Active = false;
        ShowOn(UpdateView, controller.onViewChange, controller.onPacksInventoryChanged);
    }

    private void UpdateView()
    {
        _container.Active = controller.currentViewState == eViewState.joker;
        _footer.Active = controller.hasJoker;
        _none.Active = !controller.hasJoker;
    }
}
