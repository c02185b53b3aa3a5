namespace Kestrune.Client.Features.Achievements;

/// <summary>How far the player is with the tasks of one day.</summary>
public enum DayStatus
{
    Locked = 0,
    Completed = 1,
    ToBeCollected = 2,

    /// <summary>Some tasks are still to be done, and none has a prize to collect.</summary>
    Idle = 3,
}

/// <summary>The button that shows the tasks of one day of the plan.</summary>
public sealed class AchievementsDayButton : Component
{
    private const string ENTER_ANIM_KEY = "enter";
    private const string EXIT_ANIM_KEY = "exit";
    private const string MARK_ENTER_KEY = "vMark_enter";
    private const string MARK_IDLE_KEY = "vMark_idle";
    private const string UNMARKED_IDLE_KEY = "vUnMarked_idle";

    /// <summary>The animation layer of the mark for a completed day.</summary>
    private const int Mark = 1;

    [FromView]
    private readonly Label _txt = null!,
        _completedtxt = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Node _bgCompletedContainer = null!,
        _bgContainer = null!;

    [FromView]
    private readonly Node _checkMark = null!,
        _exclamationMark = null!,
        _lock = null!;

    public DayStatus Status { get; private set; } = DayStatus.Idle;

    private Animator Anim => Node.Get<Animator>()!;

    public void SetDay(int dayIndex, Action onClick)
    {
        _txt.Text = _completedtxt.Text = $"{dayIndex}";
        _btn.OnClick.Add(onClick);
    }

    /// <summary>Shows the day's state. A day that has just been completed is marked by <see cref="PlayMarkEnterAnim"/>.</summary>
    public void SetDayStatus(DayStatus status)
    {
        Anim.Play(Status == DayStatus.Completed ? MARK_IDLE_KEY : UNMARKED_IDLE_KEY, Mark);
        _checkMark.Active = _bgCompletedContainer.Active = status == DayStatus.Completed;
        _exclamationMark.Active = status == DayStatus.ToBeCollected;
        _lock.Active = status == DayStatus.Locked;
        _bgContainer.Active = status is DayStatus.ToBeCollected or DayStatus.Idle;
        _btn.Node.Active = status != DayStatus.Locked;
        Status = status;
    }

    public void PlayEnterAnim()
    {
        _btn.Interactable = true;
        Anim.Play(ENTER_ANIM_KEY);
    }

    /// <param name="normalizedTime">The part of the animation that is skipped, from 0 to 1.</param>
    public void PlayExitAnim(float normalizedTime)
    {
        _btn.Interactable = false;
        Anim.Play(EXIT_ANIM_KEY, from: normalizedTime);
    }

    public void PlayMarkEnterAnim() => Anim.Play(MARK_ENTER_KEY, Mark);

    public void PlayMarkIdle() => Anim.Play(MARK_IDLE_KEY, Mark);
}
