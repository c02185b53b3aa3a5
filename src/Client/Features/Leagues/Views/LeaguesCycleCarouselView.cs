/*
 * Builds a view for each cycle of the season once the canvas is found, and scrolls between them.
 * The arrows and the season tab both go through Focus, which remembers the chosen cycle, while
 * UpdateArrows follows the actual scroll position.
 */
using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Shows the cycles of the season side by side, at first those around the present one.</summary>
public sealed class LeaguesCycleCarouselView : LoungeModule<BaseLeaguesController>, ILeaguesCycleCarouselView
{
    private const float EDGE_EPSILON = 0.001f;
    private const double SCROLL_TWEEN_DURATION = 0.3;

    private readonly List<LeaguesCycleView> _cycleViews = [];

    [FromView]
    private readonly ScrollView _scrollView = null!;

    [FromView]
    private readonly Button _leftArrow = null!,
        _rightArrow = null!;

    /// <summary>
    /// The cycle that Focus chose last. Scrolling by hand doesn't change it, so the arrows step
    /// from here.
    /// </summary>
    private int _focusedIndex;

    public IEnumerator DeliverCycleGoodsRoutine(int cycleIndex, QuillmarGoodsList goods)
    {
        // A cycle without a view, as before Populate has run, has nothing to animate, so its goods
        // are booked directly.
        if (cycleIndex < _cycleViews.Count)
            yield return _cycleViews[cycleIndex].DeliverGoodsRoutine(goods);
        else
            services.UpdateGoods(goods);
    }

    protected override void OnModel()
    {
        _leftArrow.OnClick.Add(() => Step(-1));
        _rightArrow.OnClick.Add(() => Step(1));
        _scrollView.OnScroll.Add(_ => UpdateArrows());
        Listen(controller.onCanvasInParentFound, Populate);
        Listen(controller.onSeasonTabSelected, FocusOnCurrentCycle);
    }

    private void Populate()
    {
        for (var index = 0; index < controller.totalCyclesInSeason; index++)
        {
            var view = controller
                .skin!.viewTemplates["NC_LeaguesCycleView"]
                .Create<LeaguesCycleView>(_scrollView.Content);
            view.Setup(index, controller, _scrollView);
            _cycleViews.Add(view);
        }
        FocusOnCurrentCycle();
    }

    private void FocusOnCurrentCycle() => Focus(controller.currentCycleIndex, seconds: 0);

    private void Step(int by)
    {
        // Steps past either end are ignored: with 5 cycles, a step of 1 from index 4 does nothing.
        if (_focusedIndex + by >= 0 && _focusedIndex + by < _cycleViews.Count)
            Focus(_focusedIndex + by, SCROLL_TWEEN_DURATION);
    }

    private void Focus(int index, double seconds)
    {
        // Math.Clamp would throw here, as its upper bound would be -1.
        if (_cycleViews.Count == 0)
            return;
        _focusedIndex = Math.Clamp(index, 0, _cycleViews.Count - 1);
        // The index is kept even while the carousel is hidden, but scrolling is left to a later
        // call.
        if (!Node.IsActiveInTree)
            return;
        _scrollView.Show(_cycleViews[_focusedIndex].Node, place: .5f, seconds);
        UpdateArrows();
    }

    private void UpdateArrows()
    {
        // The position runs from 0 to 1. The tolerance hides an arrow slightly before its end, for
        // instance the left one at .0005. When all cycles fit, both are hidden.
        var (position, fits) = (_scrollView.Position, _scrollView.Range <= 0);
        _leftArrow.Node.Active = !fits && position > EDGE_EPSILON;
        _rightArrow.Node.Active = !fits && position < 1 - EDGE_EPSILON;
    }
}
