using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The popup with the lava.</summary>
public sealed class LavaQuestPopup : BgFeaturePopupBase;

/// <summary>The lounge of the lava quest. It plays once, when it opens, what has happened since.</summary>
public sealed class LavaQuestLounge : BaseLounge<BaseLavaQuestController>
{
    public const string SOUND_COMPETITOR_JUMP = "Lava Quest_Avatar Jump_Opp";
    public const string SOUND_PLAYER_JUMP = "Lava Quest_Avatar Jump_Player";
    public const string SOUND_PLATFORM_EXPLODE = "Lava Quest_Platform Sink";
    public const string SOUND_WIN_SCREEN = "Lava Quest_Win Screen";
    public const string SOUND_LOSS_SCREEN = "Lava Quest_Lose Screen";
    public const string SOUND_BUTTON_CLICK = "lava_button_press";

    protected override void OnNormalViewInjectReferencesFinish() => _controller.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        // The popup grows first.
        yield return null;
        _controller.OnLoungeFinish();
    }
}

/// <summary>The land behind the board.</summary>
public sealed class LavaBackgroundView : LoungeModule<BaseLavaQuestController>
{
    protected override void OnModel() => controller.skin!.viewTemplates["Background"].Create(Node);
}

/// <summary>How long the quest still runs.</summary>
public sealed class LavaQuestTimerView : LoungeModule<BaseLavaQuestController>
{
    [FromView]
    private readonly Label _timerText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanTimerUpdate, Show);
        Show(controller.remainingSeconds);
    }

    private void Show(int seconds) =>
        services.LocaliseText(
            _timerText,
            "feature ends in",
            LangTools.ToLocalTime(Dates.Convert(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters))
        );
}

/// <summary>Says that time is up, once all has been seen that is being shown.</summary>
public sealed class LavaQuestOutOfTimeView : LoungeModule<BaseLavaQuestController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    private bool _isOver;

    protected override void OnModel()
    {
        _closeBtn.OnClick.Add(controller.CloseFeatureOnTimerEnded);
        Listen(controller.onTimerEndTimeToCloseFeature, Show);
        Listen(
            controller.onInteractableChange,
            isFree =>
            {
                if (isFree && _isOver)
                    Show();
            }
        );
        if (controller.remainingSeconds <= 1)
            Show();
    }

    private void Show()
    {
        _isOver = !controller.isInteractable;
        _container.Active = !_isOver;
    }
}
