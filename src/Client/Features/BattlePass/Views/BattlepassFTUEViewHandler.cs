using System.Collections;
using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;
using static Kestrune.Client.Features.BattlePass.BattlepassStageData;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The introduction to the main pass, shown as soon as there is a reward: the player claims it, and learns about the keys, the
/// track and the premium side.
/// </summary>
public sealed class BattlepassFTUEViewHandler : LoungeGuideView<BaseBattlepassController>, IBattlepassFTUEHandler
{
    [FromView]
    private readonly Node _explanation = null!;

    public static bool ShouldShowFtue(BaseBattlepassController controller, int planType) =>
        planType == PLAN_TYPE_BATTLE_PASS_MAIN
        && !controller.baseFeature.LoadKeyValue(BaseBattlepassController.SAVE_KEY_FTUE)
        && controller.model.GetProgressByType(planType)?.freemiumPassData is [{ state: STAGE_STATE_COMPLETED }, ..];

    public void InitFtue()
    {
        if (ShouldShowFtue(controller, controller.loungePlanType))
            Begin(Pages());
    }

    protected override void OnModel()
    {
        base.OnModel();
        _explanation.Active = false;
    }

    private IEnumerator Pages()
    {
        if (controller.GetBattlepassStage(0)?.Get<BattlepassStageLayout>() is not { } stage)
            yield break;
        var way = controller.GetSubView<BattlepassStagesViewHandler>()!;
        way.isHeldStill = true;
        yield return Claim(stage.FreeStage);
        controller.baseFeature.SaveKeyValue(BaseBattlepassController.SAVE_KEY_FTUE, true);
        if (controller.GetSubView<BattlepassKeyProgressBarViewHandler>() is { } keys)
        {
            Show(keys.Node, "battlepass_ftue_page_2_body", RichTextExtensions.GetSpriteAssetString("battlepass-key"));
            yield return WaitForClick();
        }
        yield return Explain();
        yield return ShowPremium(stage.PremiumStage);
        way.isHeldStill = false;
        End();
    }

    private IEnumerator Claim(BattlepassStageViewHandler prize)
    {
        var isClaimed = false;
        prize.onClaimed.Add(OnClaimed);
        Show(prize.Node, "battlepass_ftue_page_1");
        // If the reply was lost, the next progress message shows the reward as claimed.
        yield return WaitFor(() => isClaimed || prize.GetState() == BattlepassStageData.STAGE_STATE_AWARDED);
        prize.onClaimed.Remove(OnClaimed);

        void OnClaimed() => isClaimed = true;
    }

    private IEnumerator Explain()
    {
        Darken();
        _explanation.Active = true;
        yield return WaitForClick();
        _explanation.Active = false;
    }

    /// <summary>Points at the premium reward until the player clicks. A click on a locked reward also leads to the offer.</summary>
    private IEnumerator ShowPremium(BattlepassStageViewHandler prize)
    {
        Show(prize.Node, "battlepass_ftue_page_4_body");
        var motion = prize.Node.Get<Animator>()!;
        motion.Play("PremiumPrize_FTUE");
        yield return WaitForClick();
        motion.Play("Idle");
    }
}
