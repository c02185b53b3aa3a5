using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The lounge of the lava quest. When it has opened, the board shows the player's new jumps, or the fall.</summary>
public sealed class LavaQuestLounge : BaseLounge<BaseLavaQuestController>
{
    public const string SOUND_AMBIENT = "Lava Quest_Background Music";
    public const string SOUND_COMPETITOR_JUMP = "Lava Quest_Avatar Jump_Opp";
    public const string SOUND_PLAYER_JUMP = "Lava Quest_Avatar Jump_Player";
    public const string SOUND_PLATFORM_EXPLODE = "Lava Quest_Platform Sink";
    public const string SOUND_WIN_SCREEN = "Lava Quest_Win Screen";
    public const string SOUND_LOSS_SCREEN = "Lava Quest_Lose Screen";
    public const string SOUND_BUTTON_CLICK = "lava_button_press";

    protected override void OnNormalViewInjectReferencesFinish() => _controller.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        yield return _controller.WaitUntilShown();
        _controller.OnLoungeFinish();
    }
}

/// <summary>Shows the landscape behind the board of the lava quest.</summary>
public sealed class LavaBackgroundView : LoungeModule<BaseLavaQuestController>
{
    protected override void OnModel() => controller.skin!.viewTemplates["Background"].Create(Node);
}

/// <summary>Shows how long the quest still runs. The lounge stays open afterwards for a player whose prize waits.</summary>
public sealed class LavaQuestOutOfTimeView : LoungeTimerView
{
    protected override string overTitle => "lava quest out of time header";

    protected override string overText => "lava quest out of time body";

    protected override bool endsWithPlan => Bg.C.lavaQuest.questStatus != LavaQuestStatus.Completed;
}

/// <summary>The popup that fills the screen with the lounge of the lava quest.</summary>
public sealed class LavaQuestPopup : BgFeaturePopupBase;
