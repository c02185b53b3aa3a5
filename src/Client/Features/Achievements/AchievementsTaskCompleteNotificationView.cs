using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>
/// Tells the player on any screen that a task is finished. The notice leaves by itself, or at once after a click.
/// </summary>
public sealed class AchievementsTaskCompleteNotificationView : BgViewBehaviour
{
    private const string ENTER_ANIM_KEY = "Enter";
    private const string EXIT_ANIM_KEY = "Exit";

    [FromView]
    private readonly Label _title = null!,
        _subTitle = null!;

    [FromView]
    private readonly Button _btn = null!;

    /// <summary>The seconds for which the notice stays, unless it is clicked.</summary>
    public float visibleTime { get; set; } = 4;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, PlayExit);
        Achievements.controller.baseFeature.LocaliseText(_title, "Achievements task completed Title");
        Achievements.controller.baseFeature.LocaliseText(_subTitle, "Achievements task completed Subtitle");
        Run(Show());
    }

    /// <summary>Sends the notice away, unless it is leaving already.</summary>
    public void PlayExit()
    {
        if (!_btn.Interactable)
            return;
        _btn.Interactable = false;
        Anim.Play(EXIT_ANIM_KEY);
    }

    private IEnumerator Show()
    {
        yield return Anim.PlaySingleState(ENTER_ANIM_KEY);
        // The title of a great prize stands in the same place.
        yield return Wait.Until(() => GreatMoment.isOnShow, visibleTime);
        PlayExit();
        yield return Wait.Seconds(1);
        Node.Destroy();
    }
}
