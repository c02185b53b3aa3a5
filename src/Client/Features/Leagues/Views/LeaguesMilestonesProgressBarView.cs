/*
 * Places a marker for each milestone and fills the bar up to the player's points. Nothing is drawn
 * until onCanvasInParentFound runs Populate, which shows the points seen before, then clears
 * _isFirstUpdate and shows the present balance. The updater receives this view as its
 * IProgressRequester, so the flag decides which points it is given.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// The bar of league points, with all milestones along it. It grows from the points that the player has seen before.
/// </summary>
public sealed class LeaguesMilestonesProgressBarView : LoungeModule<BaseLeaguesController>, IProgressRequester
{
    private readonly BaseProgressUpdater _progressUpdater = new() { fillDuration = 0.9f };

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _checkpointsContainer = null!;

    [FromView]
    private readonly Label _lpBalanceText = null!;

    private bool _isFirstUpdate = true;

    /// <summary>How full the bar is, from 0 to 1. Each milestone has the same share, however many points lead to it.</summary>
    public float progression
    {
        get
        {
            var stages = controller.progressBarMilestones;
            // Counting stops at the first threshold above the balance, so the thresholds have to
            // ascend.
            var reached = stages.TakeWhile(stage => stage.threshold <= balance).Count();
            if (reached == stages.Count)
                return stages.Count == 0 ? 0 : 1;
            var before = reached == 0 ? 0 : stages[reached - 1].threshold;
            // With thresholds 10, 30 and 70 and a balance of 20, one stage is reached and half of
            // the way to the next is done: (1 + 10 / 20) / 3 = 0.5.
            return (reached + (float)(balance - before) / (stages[reached].threshold - before)) / stages.Count;
        }
    }

    public int balance => (int)(_isFirstUpdate ? controller.lastLpSeen : controller.lpBalance);

    public int cap => controller.lpCap;

    public IBaseFeature baseFeature => services;

    protected override void OnModel()
    {
        _progressUpdater.progressBar = _progressBar;
        Listen(controller.onCanvasInParentFound, Populate);
        Listen(controller.onPlanProgressChanged, UpdateView);
    }

    private void Populate()
    {
        var count = controller.progressBarMilestones.Count;
        var share = _checkpointsContainer.Width / Math.Max(1, count);
        for (var index = 0; index < count; index++)
        {
            var marker = controller
                .skin!.viewTemplates["NC_LeaguesMilestoneView"]
                .Create<LeaguesMilestoneView>(_checkpointsContainer);
            var (width, height) = (marker.Node.Width, marker.Node.Height);
            // Centres the marker on the end of its share, where progression stands when its
            // threshold is reached. With a width of 600 and three milestones, the first centre is
            // at 200.
            marker.Node.At(share * (index + 1) - width / 2, 0, width, height);
            marker.Initialize(controller, index);
        }
        Show(animate: false);
        _isFirstUpdate = false;
        UpdateView();
    }

    private void UpdateView()
    {
        // Progress that arrives before Populate is left to it, or the bar would be drawn before
        // its markers exist.
        if (!_isFirstUpdate)
            Show(animate: controller.lastLpSeen < controller.lpBalance);
    }

    private void Show(bool animate)
    {
        _lpBalanceText.Text = Currency.Long(balance);
        _progressUpdater.UpdateProgress(animate, this, FormatType.LONG_NO_DECIMAL);
    }
}
