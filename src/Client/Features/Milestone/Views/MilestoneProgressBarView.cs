using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// The road with a milestone at the end of each stage, and the player's token. After new progress, the token walks on stage by
/// stage from where the lounge showed it last in this session.
/// </summary>
public sealed class MilestoneProgressBarView : MilestoneLoungeModuleBase
{
    private const float FillDurationPerStage = 1.2f;

    /// <summary>The distance from the road's middle up to the feet of the milestones.</summary>
    private const float Verge = 32;

    [FromView]
    private readonly Node _fill = null!,
        _token = null!,
        _progress = null!,
        _stagesContainer = null!;

    [FromView]
    private readonly Picture _userImage = null!;

    [FromView]
    private readonly Label _progressText = null!;

    [FromView]
    private readonly Template _stageTemplate = null!,
        _lastStageTemplate = null!;

    private Routine? _walk;

    /// <summary>Whether the token is walking to the player's present place, or is about to.</summary>
    public bool isWalking => _walk is { IsDone: false };

    /// <summary>The distance from the landscape's edge to the place where the first stage begins.</summary>
    private float Start => _stagesContainer.Position.X - _stagesContainer.Width * _stagesContainer.Pivot.X;

    /// <summary>
    /// The token's walk on one stage. From and To say how much of the stage lies behind the token before and after the walk, from
    /// 0 to 1.
    /// </summary>
    public readonly record struct Segment(int Stage, float From, float To, long FromSteps, long ToSteps, int Threshold)
    {
        /// <summary>The seconds that the token needs for this walk.</summary>
        public float Duration => FillDurationPerStage * Math.Abs(To - From);
    }

    public static string FormatProgressText(long balance, int threshold) =>
        $"{Math.Min(balance, threshold)}/{threshold}";

    /// <summary>How much of the tier's road the player has walked, from 0 to 1.</summary>
    public static float FractionOf(MilestoneProgressModel progress) =>
        progress.stageCount < 1
            ? 0
            : (
                ShareOf(progress.milestoneCurrencyBalance, progress.currentStageItemsThreshold)
                + Math.Max(0, progress.stageOrderId - 1)
            ) / progress.stageCount;

    /// <summary>
    /// The walk from the progress that the player saw last to the present one; empty when the present one lies on an earlier
    /// stage.
    /// </summary>
    public static IEnumerable<Segment> SegmentsBetween(MilestoneProgressSnapshot from, MilestoneProgressModel to)
    {
        var count = Math.Max(1, to.stageCount);
        var (first, last) = (Math.Clamp(from.stageOrderId, 1, count), Math.Clamp(to.stageOrderId, 1, count));
        var (before, now) = (Math.Max(1, from.currentStageItemsThreshold), Math.Max(1, to.currentStageItemsThreshold));
        for (var stage = first; stage <= last; stage++)
        {
            var begin = stage == first ? from.milestoneCurrencyBalance : 0;
            var threshold = stage == first && first != last ? before : now;
            var end = stage == last ? to.milestoneCurrencyBalance : threshold;
            yield return new(
                stage,
                ShareOf(begin, stage == first ? before : now),
                ShareOf(end, threshold),
                begin,
                end,
                threshold
            );
        }
    }

    protected override void OnModel()
    {
        if (Bg.M.player.profilePicture is { } face)
            _userImage.Sprite = face;
        base.OnModel();
    }

    protected override void OnPlanProgressChanged(MilestoneProgressModel progress)
    {
        if (_stagesContainer.Children.Count != progress.stageCount)
            SpawnStages(progress);
        _walk?.Stop();
        if (controller.progressSnapshot is { } seen && !seen.MatchesCurrent(progress))
            _walk = Run(Walk([.. SegmentsBetween(seen, progress)], progress));
        else
            Draw(progress);
    }

    private static float ShareOf(long steps, int threshold) =>
        threshold < 1 ? 0 : Math.Clamp((float)steps / threshold, 0, 1);

    private void SpawnStages(MilestoneProgressModel progress)
    {
        _stagesContainer.DestroyChildren();
        for (var i = 0; i < progress.stageCount; i++)
        {
            var isLast = i + 1 == progress.stageCount;
            var stage = (isLast ? _lastStageTemplate : _stageTemplate).Create(_stagesContainer);
            var x = _stagesContainer.Width * (i + 1) / progress.stageCount;
            stage.Offset = new(x - stage.Width / 2, HeightAt(x) - Verge - stage.Height);
            stage.Get<MilestoneStageView>()!.Init(controller, i);
        }
        MilestoneLounge.Dress(_stagesContainer, controller.skin);
    }

    private IEnumerator Walk(Segment[] way, MilestoneProgressModel progress)
    {
        if (way.Length > 0)
            Show(way[0], 0, progress.stageCount);
        // The player can't see the road behind the mist, or while the lounge opens.
        yield return Wait.Until(() => controller is { isInteractable: true, popup.isDisplayed: true });
        foreach (var segment in way)
        {
            services.PlaySound("steps");
            for (double time = 0; time < segment.Duration; time += Scene.Clock.Delta)
            {
                Show(segment, (float)(time / segment.Duration), progress.stageCount);
                yield return null;
            }
            Show(segment, 1, progress.stageCount);
        }
        Draw(progress);
    }

    private void Show(Segment at, float way, int count)
    {
        _progress.Active = true;
        ShowSteps(at.FromSteps + (long)(way * (at.ToSteps - at.FromSteps)), at.Threshold);
        Place(at.Stage, count, (at.Stage - 1 + at.From + way * (at.To - at.From)) / count);
    }

    private void Draw(MilestoneProgressModel progress)
    {
        _progress.Active = !progress.AllStagesCollectedOrAwarded();
        ShowSteps(progress.milestoneCurrencyBalance, progress.currentStageItemsThreshold);
        Place(progress.stageOrderId, Math.Max(1, progress.stageCount), FractionOf(progress));
        controller.CaptureProgressSnapshot();
    }

    private void ShowSteps(long steps, int threshold)
    {
        _progressText.Text = FormatProgressText(steps, threshold);
        controller.onStepsShown.Raise(steps);
    }

    /// <param name="stage">The number of the stage under which the steps are written, from 1.</param>
    /// <param name="fraction">How much of the road is walked, from 0 to 1.</param>
    private void Place(int stage, int count, float fraction)
    {
        var length = _stagesContainer.Width;
        var walked = Math.Clamp(fraction, 0, 1) * length;
        _fill.Width = walked;
        _token.Offset = new(walked - _token.Width / 2, HeightAt(walked) - _token.Height / 2);
        var middle = Start + (Math.Clamp(stage, 1, count) - .5f) / count * length;
        _progress.Offset = new(middle - _progress.Width / 2, _progress.Offset.Y);
    }

    /// <summary>
    /// How far the road's middle lies below the top of the milestones' container, at a distance from its left edge.
    /// </summary>
    private float HeightAt(float x) => _stagesContainer.Height + RoadCurve.At(Start + x);
}
