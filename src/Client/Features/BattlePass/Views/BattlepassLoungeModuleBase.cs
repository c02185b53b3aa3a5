using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Base of the parts of the lounge, each of which shows one pass and follows only its changes.</summary>
public abstract class BattlepassLoungeModuleBase : LoungeModule<BaseBattlepassController>
{
    private bool _standsAlone;

    public int planType { get; private set; } = PLAN_TYPE_BATTLE_PASS_MAIN;

    protected BattlepassPlanModel? plan => controller.model.GetPlanByType(planType);

    protected BattlepassProgressModel? progress => controller.model.GetProgressByType(planType);

    /// <summary>The colours that the skin gives the stages' numbers; null when the views keep their own.</summary>
    protected BattlepassTextColorTypes? textColors => BattlepassTextColorTypes.Of(controller.skin);

    /// <summary>
    /// Whether the premium side is shown unlocked. When a purchase has opened the lounge, it is locked at first, and unlocks
    /// before the player's eyes.
    /// </summary>
    protected bool isPremiumActive => progress is { isPremiumActive: true } && !controller.openedFromPurchase;

    /// <summary>Sets the type of the pass that this view shows outside the lounge. In the lounge, it shows the open pass.</summary>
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

    /// <summary>
    /// Called when the player's progress in this pass has changed, and once before the lounge is seen. Animations have to begin a
    /// frame later.
    /// </summary>
    protected virtual void OnProgressChange() { }

    protected void Follow(int type)
    {
        if (type == planType && progress != null)
            OnProgressChange();
    }
}
