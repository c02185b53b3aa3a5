/*
 * Shows a quest's current momentum stage: the factor that counts now, the next one, a progress bar
 * and a countdown. SetModel only stores the quest, so it has to come before the view is added;
 * OnAdded then draws through Show. Show starts a timer whose end runs End, which resets the stage
 * in the shared model and calls Show again.
 */
namespace Kestrune.Client.Meta;

/// <summary>How much more a quest's points count while the player keeps playing, and how long he has for the next game.</summary>
public sealed class MomentumStageProgressView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;

    [FromView]
    private readonly TextField _momentumFactorTxt = null!,
        _momentumNextStageFactorTxt = null!,
        _subtitleTxt = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private QuestModel? _model;
    private Timer? _timer;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        Show();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    private static string Times(float factor) => FormattableString.Invariant($"X{factor}");

    private void Show()
    {
        Timer.Dispose(ref _timer);
        if (_model?.currentMomentumStage is not { } stage)
        {
            Node.Active = false;
            return;
        }
        var left = stage.endDate - Now.Seconds;
        // A negative next factor marks the last stage: the next factor is hidden and the bar fills
        // completely, whatever the percentage.
        var isLast = stage.nextStageFactor < 0;
        _momentumFactorTxt.text = Times(left > 0 ? stage.factor : 1);
        _momentumNextStageFactorTxt.Node.Active = !isLast;
        _momentumNextStageFactorTxt.text = Times(stage.nextStageFactor);
        _progressBar.SetValueAnimated(isLast ? 1 : Math.Clamp(stage.percentageComplete, 0, 1), FillTime, from: 0);
        if (left <= 0)
        {
            _subtitleTxt.SetTextMapping("quest momentum hint");
            return;
        }
        _timer = new Timer(1, (int)left, End, ShowTime).Start();
        // Fills in the time at once instead of at the first tick; it reads _timer, so it must
        // follow the assignment.
        ShowTime();

        void ShowTime() => _subtitleTxt.text = Dates.ConvertToHHMMSS(_timer!.remainingCount);
    }

    /// <summary>The player has paused for too long.</summary>
    private void End()
    {
        var stage = _model!.currentMomentumStage!;
        (stage.index, stage.currentPoints, stage.endDate) = (1, 0, -1);
        Show();
    }
}
