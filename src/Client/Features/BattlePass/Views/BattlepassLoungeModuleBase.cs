using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Base of the parts of a pass's lounge: each shows one pass, and only follows the news of that.</summary>
public abstract class BattlepassLoungeModuleBase : LoungeModule<BaseBattlepassController>
{
    private bool _standsAlone;

    public int planType { get; private set; } = PLAN_TYPE_BATTLE_PASS_MAIN;

    protected BattlepassPlanModel? plan => controller.model.GetPlanByType(planType);

    protected BattlepassProgressModel? progress => controller.model.GetProgressByType(planType);

    /// <summary>None unless the skin wants others than the views have.</summary>
    protected BattlepassTextColorTypes? textColors => BattlepassTextColorTypes.Of(controller.skin);

    /// <summary>A pass that was bought a moment ago is shown locked first, and then unlocks before the player's eyes.</summary>
    protected bool isPremiumActive => progress is { isPremiumActive: true } && !controller.openedFromPurchase;

    /// <summary>For what stands alone: in a lounge, all parts show the pass that is open.</summary>
    public void SetPlanType(int type) => (planType, _standsAlone) = (type, true);

    protected sealed override void OnModel()
    {
        if (!_standsAlone && controller.loungePlanType >= 0)
            planType = controller.loungePlanType;
        Listen(controller.onProgressChange, Follow);
        OnSetModel();
        Follow(planType);
    }

    protected virtual void OnSetModel() { }

    /// <summary>There is news of this pass. When the lounge opens, that is just before it is seen: what moves begins a frame later.</summary>
    protected virtual void OnProgressChange() { }

    protected void Follow(int type)
    {
        if (type == planType && progress != null)
            OnProgressChange();
    }
}
