namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the time until a quest ends, unless that is far away.</summary>
public sealed class QuestTimerView : BgViewBehaviour
{
    private const int HundredDays = 8_640_000;

    [FromView]
    private readonly Label _timerTxt = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.quest.onPlanTimerUpdate, Show);
        Show(Bg.C.quest.remainingSeconds);
    }

    private void Show(int seconds)
    {
        Node.Alpha = seconds is > 0 and < HundredDays ? 1 : 0;
        _timerTxt.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
    }
}
