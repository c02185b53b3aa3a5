/*
 * Draws the row of prizes on a bar of hearts and keeps both in step with the controller. The bar
 * view creates one prize view for each checkpoint, turns the heart balance into a share of the
 * bar, and hands the bar each prize's position with that prize's UpdateView as its callback. Each
 * prize view finds its data by index in the controller's list, sends clicks back by that index,
 * and plays the collection when its own order id is announced. While the controller is in the
 * wheel, neither the bar nor the states of existing prizes are refreshed.
 */
namespace Kestrune.Client.Features.Topical;

/// <summary>The bar of hearts. Its prizes stand at equal distances, however many hearts they need.</summary>
public sealed class TopicalCheckpointsProgressBarView : LoungeModule<BgTopicalController>
{
    /// <summary>The seconds in which the bar fills from one prize to the next.</summary>
    private const float FillTime = 0.5f;

    /// <summary>The distance from the top of the bar to the prizes below it.</summary>
    private const float Below = 40;

    [FromView]
    private readonly SlidingMaskProgressBar _progressBar = null!;

    [FromView]
    private readonly TopicalTextItem _heartsItem = null!;

    [FromView]
    private readonly Node _checkPointsContainer = null!;

    [FromView]
    private readonly Template _checkPoint = null!;

    /// <summary>
    /// The share of the bar that was last set as the target. An animated update starts here, so it
    /// is stored only after Fill has used the old value.
    /// </summary>
    private float _progression;

    /// <summary>How much of the bar a number of hearts fills, from 0 to 1.</summary>
    public static float CalculateBarRelativeProgression(IReadOnlyList<CheckPointData> points, int hearts)
    {
        // Without prizes there is nothing to divide by, so the bar stays empty.
        if (points.Count == 0)
            return 0;
        // Counting stops at the first threshold not reached, so the points must be in ascending
        // order. Hearts equal to a threshold count as reaching it.
        var passed = points.TakeWhile(point => hearts >= point.threshold).Count();
        if (passed == points.Count)
            return 1;
        // Before the first prize the stretch starts at 0 hearts, otherwise at the threshold last
        // passed.
        var lower = passed == 0 ? 0 : points[passed - 1].threshold;
        // Each prize owns an equal share, and the hearts since the last threshold fill part of the
        // next one. With thresholds 10 and 30 and 20 hearts, one is passed and half of the next
        // stretch is done: (1 + 10 / 20) / 2 = 0.75. The cast to float keeps the division from
        // dropping the fraction.
        return (passed + (hearts - lower) / (float)(points[passed].threshold - lower)) / points.Count;
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, () => UpdateView(isAnimated: false));
        // Only the number changes here; the bar catches up when the wheel closes.
        Listen(controller.onChestEmptied, ShowHearts);
        Listen(controller.onWheelViewClose, () => UpdateView(isAnimated: true));
        UpdateView(isAnimated: false);
    }

    private void UpdateView(bool isAnimated)
    {
        var points = controller.checkPointsData;
        // Prizes are rebuilt only when their count changes. With the same count they stay, and
        // refresh themselves through their own listener.
        if (_checkPointsContainer.Children.Count != points.Count)
            Spread(points);
        // Hearts from a chest fill the bar only when the player has seen them.
        if (controller.isInWheel)
            return;
        var progression = CalculateBarRelativeProgression(points, controller.heartsBalance);
        ShowHearts();
        Fill(isAnimated ? _progression : progression, progression);
        _progression = progression;
    }

    private void ShowHearts() => _heartsItem.heartsText.Text = $"{controller.heartsBalance}";

    private void Fill(float from, float to)
    {
        // Prize positions use the same equal shares as the progression, so a fill that reaches a
        // threshold ends exactly at its prize. With four prizes, the second is at 2 / 4 = 0.5.
        var points = _checkPointsContainer.Children.Select(
            (point, index) =>
                (
                    (index + 1f) / _checkPointsContainer.Children.Count,
                    (Action)point.Get<TopicalProgressCheckpointView>()!.UpdateView
                )
        );
        // A fill still running is stopped first, or it would go on moving the bar after the new
        // setup.
        _progressBar.FillSequence?.Kill();
        _progressBar.Setup(_progressBar.fullWidth, from, [.. points]);
        // An update without animation passes the same value twice, so Setup alone places the bar.
        if (to > from)
            _progressBar.StartProgress(to, segmentFillTime: FillTime);
    }

    private void Spread(IReadOnlyList<CheckPointData> points)
    {
        _checkPointsContainer.DestroyChildren();
        foreach (var (index, data) in points.Index())
        {
            var point = _checkPoint.Create(_checkPointsContainer);
            // Half the prize's width is taken off so that its centre marks the spot. On a width of
            // 400 with four prizes of width 50, the first starts at 100 - 25 = 75.
            point.Offset = new(_checkPointsContainer.Width * (index + 1) / points.Count - point.Width / 2, Below);
            point.Get<TopicalProgressCheckpointView>()!.Initialize(controller, index, data.orderId);
        }
    }
}

/// <summary>Shows the player's hearts, and explains where they come from.</summary>
public sealed class TopicalTextItem : Component
{
    [FromView]
    private readonly Label _labelText = null!,
        _heartsText = null!;

    public Label labelText => _labelText;

    public Label heartsText => _heartsText;
}

/// <summary>A prize for hearts, which the player collects by a click when there are enough hearts.</summary>
public sealed class TopicalProgressCheckpointView : LoungeModule<BgTopicalController>
{
    [FromView]
    private readonly Label _thresholdText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _plate = null!;

    private int _checkpointIndex;
    private int _checkpointId;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>
    /// Both numbers must be stored before OnModel runs, because its UpdateView looks up the prize
    /// by index.
    /// </summary>
    public void Initialize(BgTopicalController model, int index, int orderId)
    {
        (_checkpointIndex, _checkpointId) = (index, orderId);
        SetModel(model);
    }

    protected override void OnModel()
    {
        _plate.OnClick.Add(() => controller.CollectCheckPoint(_checkpointIndex));
        Listen(controller.onCheckPointCollected, OnCheckpointCollected);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    public void UpdateView()
    {
        // An index beyond the current list leaves the prize as it is.
        if (controller.isInWheel || controller.checkPointsData.ElementAtOrDefault(_checkpointIndex) is not { } point)
            return;
        _thresholdText.Text = $"{point.threshold}";
        services.PopulateGoods(_goodsContainer, point.goods, eGoodsPrize.tier);
        Anim.Play(
            point.state switch
            {
                CheckPointData.STATE_AWARDED => "idleCollected",
                CheckPointData.STATE_COMPLETE => "idleReadyToCollect",
                _ => "idleNotCollected",
            }
        );
    }

    private void OnCheckpointCollected((QuillmarGoodsList Goods, int OrderId) collected)
    {
        // Every prize view hears of each collection, so the order id picks out the one concerned.
        if (collected.OrderId != _checkpointId)
            return;
        controller.Deliver(_goodsContainer, collected.Goods);
        services.PlaySound("heart");
        Anim.Play("collect");
    }
}
