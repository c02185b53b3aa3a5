using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Says during a game how many keys it has brought a moment ago.</summary>
public sealed class BattlepassInGameBagHandler : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _amountTxt = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _container.Active = false;
        listeners.Add(Bg.C.battlepass.onInGameAwardRecieved, Show);
    }

    private void Show(int planType)
    {
        var keys = Bg.C.battlepass.model.GetInGameAwardByType(planType)?.awardedItems ?? 0;
        if (planType != PLAN_TYPE_BATTLE_PASS_MAIN)
            return;
        _container.Active = keys > 0;
        _amountTxt.Text = $"+{keys}";
        if (keys > 0)
            Node.Get<Animator>()!.Play("InGame_Active");
    }
}
