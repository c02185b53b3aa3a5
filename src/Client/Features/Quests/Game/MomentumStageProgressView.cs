namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Shows the momentum, which multiplies a quest's points while the player keeps playing, and the time left for the next game.
/// </summary>
public sealed class MomentumStageProgressView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;

    [FromView]
    private readonly TextField _momentumFactorTxt = null!,
        _momentumNextStageFactorTxt = null!,
        _subtitleTxt = null!;

    [FromView(Optional = true)]
    private readonly TextField? _headerTxt = null;

    /// <summary>How much of the momentum's stage is done, in per cent, written on the bar. Hidden in the last stage.</summary>
    [FromView]
    private readonly TextField _momentumPercentageTxt = null!;

    [FromView]
    private readonly Node _maxStageReachedImage = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private QuestModel? _model;
    private Timer? _momentumStageTimer;

    /// <summary>The places where the momentum is shown.</summary>
    public enum Placement
    {
        player_panel = 0,
        lounge = 1,
        left_menu = 2,
        end_game = 3,
    }

    /// <summary>
    /// Where the view is used. At the end of a game, it first shows the momentum from before the game, if there was any, and waits
    /// for <see cref="AnimateProgressBar"/>.
    /// </summary>
    public Placement placement { get; set; } = Placement.lounge;

    private static MomentumStageModel Before => Bg.M.game.lastDiceQuestMomentumModel;

    public void SetModel(QuestModel model) => _model = model;

    /// <summary>
    /// Fills the bar up to the present momentum. If the game that has ended has led to a higher stage, the lower one is filled
    /// first.
    /// </summary>
    public IPromise AnimateProgressBar()
    {
        if (_model?.currentMomentumStage is not { } stage)
            return Promise.Resolved();
        if (placement != Placement.end_game || Before.index >= stage.index)
            return Fill(placement == Placement.end_game ? PartOf(Before) : 0, PartOf(stage));
        return Fill(PartOf(Before), 1)
            .Then(() =>
            {
                if (!isDisplayed)
                    return Promise.Resolved();
                UpdateStageProgressContainer(stage);
                Node.Get<Animator>()?.Play("raise");
                return Fill(0, PartOf(stage));
            });
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_model?.currentMomentumStage is not { } stage)
        {
            Node.Active = false;
            return;
        }
        _headerTxt?.SetTextMapping(
            $"{(_model.questType == QuestType.Saga ? "saga" : "dice")} momentum stage view txt {placement}"
        );
        StartTimer(stage);
        if (placement == Placement.end_game && Before.index > 0)
        {
            UpdateStageProgressContainer(Before);
            _progressBar.SetValue(PartOf(Before));
            _momentumPercentageTxt.text = $"{Percent(PartOf(Before))}%";
            return;
        }
        UpdateStageProgressContainer(stage);
        AnimateProgressBar();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _momentumStageTimer);
    }

    private static string Times(float factor) => FormattableString.Invariant($"X{factor}");

    private static bool IsLast(MomentumStageModel stage) => stage.nextStageFactor < 0;

    private static float PartOf(MomentumStageModel stage) =>
        IsLast(stage) ? 1 : Math.Clamp(stage.percentageComplete, 0, 1);

    private IPromise Fill(float from, float to)
    {
        var promise = new Promise();
        _progressBar.SetValueAnimated(to, FillTime, from, promise.Resolve);
        _momentumPercentageTxt.CountNumbers(Percent(from), Percent(to), FillTime, right: "%");
        return promise;
    }

    private static int Percent(float part) => (int)(part * 100);

    private void UpdateStageProgressContainer(MomentumStageModel stage)
    {
        (_maxStageReachedImage.Active, _momentumPercentageTxt.Node.Active) = (IsLast(stage), !IsLast(stage));
        _momentumFactorTxt.text = Times(stage.factor);
        _momentumNextStageFactorTxt.Node.Active = stage.nextStageFactor > 1;
        _momentumNextStageFactorTxt.text = Times(stage.nextStageFactor);
    }

    private void StartTimer(MomentumStageModel stage)
    {
        Timer.Dispose(ref _momentumStageTimer);
        var left = stage.endDate - Now.Seconds;
        if (left <= 0)
        {
            OnTimerComplete();
            return;
        }
        _momentumStageTimer = new Timer(1, (int)left, OnTimerComplete, ShowTime).Start();
        ShowTime();

        void ShowTime() => _subtitleTxt.text = GetMomentumTimerTxt(stage, _momentumStageTimer!.remainingCount);
    }

    /// <summary>The text that says how long the momentum still lasts, or how long the player has to begin one.</summary>
    private static string GetMomentumTimerTxt(MomentumStageModel stage, int seconds)
    {
        var time = Dates.ConvertToHHMMSS(seconds);
        return stage.factor > 1 ? $"{Bg.M.text.GetText("momentum stage timer ends in", stage.factor)} {time}" : time;
    }

    /// <summary>
    /// Called when the time for the next game is over, or no momentum has begun yet: sets the momentum back to its first stage.
    /// </summary>
    private void OnTimerComplete()
    {
        var stage = _model!.currentMomentumStage!;
        var hadMomentum = stage.factor > 1;
        stage.Expire();
        _subtitleTxt.SetTextMapping(hadMomentum ? "challenge expired txt" : "dice quest player panel momentum txt");
        UpdateStageProgressContainer(stage);
        _progressBar.SetValue(0);
        _momentumPercentageTxt.text = "0%";
        // Without momentum the next prize takes more games, and other views in the popup show how many.
        if (hadMomentum && placement == Placement.lounge)
            Bg.M.quests.onQuestUpdate.SafeInvoke();
    }
}
