/*
 * Counts down to the quest's end date with a FeatureTimer; its updates and the direct call in
 * CountDown both go through Show, so the text and its visibility change together.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the time until a quest ends, unless that is far away.</summary>
public sealed class QuestTimerView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    /// <summary>
    /// 100 days of 86,400 seconds each. Show hides the node at exactly this value and above, and at
    /// zero or below.
    /// </summary>
    private const int HundredDays = 8_640_000;

    [FromView]
    private readonly Label _timerTxt = null!;

    private readonly FeatureTimer _endQuestTimer = new();
    private QuestModel _model = null!;

    public void SetModel(QuestModel model)
    {
        _model = model;
        // Before display the model is only kept, and OnAdded starts the countdown.
        if (isDisplayed)
            CountDown();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_endQuestTimer.onPlanTimerUpdate, Show);
        CountDown();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _endQuestTimer.RemoveTimer();
    }

    private void CountDown()
    {
        _endQuestTimer.StartTimer(_model.endDate);
        Show(_endQuestTimer.remainingSeconds);
    }

    private void Show(int seconds)
    {
        Node.Alpha = seconds is > 0 and < HundredDays ? 1 : 0;
        _timerTxt.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
    }
}
