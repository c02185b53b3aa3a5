/*
 * Shows the plan's prize on the board, and the two notices by which the player collects a tier's
 * prize and the plan's prize. Each notice says through isWaiting whether its prize is ready, and
 * its Collect sends the request under a controller hold. The plan's notice doesn't count as
 * waiting while the tier state is still complete, which puts the last boss's prize first.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Shows the prize for beating all bosses of the plan.</summary>
public sealed class MonopolyPlanPrizeView : LoungeModule<BaseMonopolyController>
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _cup = null!;

    protected override void OnModel()
    {
        Node.Get<Animator>()!.KeepsState = true;
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPlanCompleted, () => Node.Get<Animator>()!.Play("transition inactive"));
        // Shows what the controller already has, as the listener above only reacts to later
        // changes.
        UpdateView();
    }

    private void UpdateView()
    {
        // Without goods the old prize stays in place, but the animation below still follows the
        // plan's state.
        if (controller.GetPlanGoods() is { } goods)
        {
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.plan}");
            // All is true for an empty list, so a prize without goods is laid out like one of
            // coins only.
            PlaceCup(isAlone: goods.Goods.All(good => good is GoodCoins));
        }
        var isOpen = controller.planState == MonopolyProgressModel.STATE_PLAYING;
        Node.Get<Animator>()!.Play(isOpen ? "active" : "inactive");
    }

    /// <summary>Places the cup, which is smaller when the prize isn't only coins.</summary>
    private void PlaceCup(bool isAlone)
    {
        // In a node 200 wide, a cup beside coins only is full size at x = 100. Otherwise it
        // shrinks to 0.72 at x = 36, which leaves room for the other goods.
        _cup.Scale = isAlone ? new(1, 1) : new(0.72f, 0.72f);
        _cup.Position = new(isAlone ? Node.Width / 2 : 36, _cup.Position.Y);
    }
}

/// <summary>Shows the prize for a beaten boss.</summary>
public sealed class MonopolyTierCollectionView : PrizeNotice<BaseMonopolyController>, ITierCollector
{
    protected override bool isWaiting => controller.tierState == MonopolyProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetTierGoods() ?? new();

    protected override string sound => "monopoly_tier_confetti";

    protected override string nearer => Steps(controller.currentTier, controller.tiersAmount);

    protected override void OnModel()
    {
        base.OnModel();
        Listen(
            controller.onBossHealthChanged,
            isAlive =>
            {
                // The signal also comes for a boss that is hurt but alive, and then no prize is
                // due.
                if (!isAlive)
                    Show();
            }
        );
    }

    protected override void Collect()
    {
        services.PlaySound("monopoly_button_collect");
        controller.Hold("the prize of a tier", controller.comms.SendCollectTierCommand());
    }
}

/// <summary>Shows the prize of the plan, once the prize of the last boss was collected.</summary>
public sealed class MonopolyPlanCollectionView : PrizeNotice<BaseMonopolyController>, IPlanCollector
{
    protected override bool isWaiting =>
        controller.planState == MonopolyProgressModel.STATE_COMPLETE
        && controller.tierState != MonopolyProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetPlanGoods() ?? new();

    protected override string sound => "monopoly_plan_confetti";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanCompleted, ShowNext);
    }

    protected override void Collect()
    {
        services.PlaySound("monopoly_button_collect");
        controller.Hold("the prize of the plan", controller.comms.SendCollectPlanCommand());
    }
}
