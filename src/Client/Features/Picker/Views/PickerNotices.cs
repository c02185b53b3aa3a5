using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows the prize of a tier, when the cup was found.</summary>
public sealed class PickerTierCollectionView : PrizeNotice<PickerControllerBase>, ITierCollector
{
    protected override bool isWaiting => controller.progress?.tierState == PickerProgressModel.TIER_STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.progress!.tierJackpotGoods;

    protected override string sound => "tier prize collection screen";

    protected override string nearer =>
        controller.progress is { planState: not PickerProgressModel.TIER_STATE_LOOP } progress
            ? Steps(progress.currentTier, progress.tiersAmount)
            : "";

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onJackpotItemFound, Show);
    }

    protected override void Collect() => controller.Hold("a prize", controller.comms.SendCollectTierCommand());
}

/// <summary>Shows the prize of the plan, when all tiers are won and the glass over it breaks.</summary>
public sealed class PickerPlanCollectionView : PrizeNotice<PickerControllerBase>, IPlanCollector
{
    [FromView]
    private readonly Emitter _splinters = null!;

    [FromView]
    private readonly Emitter _confetti = null!;

    protected override bool isWaiting => controller.progress?.planState == PickerProgressModel.TIER_STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.progress!.planJackpotGoods;

    protected override string sound => "plan prize enter";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Collects the prize as a click on the button does, once the player has seen the glass break.</summary>
    public void TryCollect()
    {
        if (Node.Find<Button>() is { Node.Alpha: 1 } button)
            button.Click();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanCompleted, ShowCollectionScreen);
        Anim.On(nameof(AnimationEventPlayBreakGlassSound), AnimationEventPlayBreakGlassSound);
        Anim.On(nameof(AnimationEventPlayConfettiSound), AnimationEventPlayConfettiSound);
        Anim.On(nameof(AnimationEventPlayPrizeWinningSound), AnimationEventPlayPrizeWinningSound);
    }

    protected override void Collect()
    {
        Board.Enabled = false;
        controller.Hold("a prize", controller.comms.SendCollectPlanCommand());
    }

    /// <summary>Draws the lounge behind the plan's prize from a kept picture instead of anew in each frame.</summary>
    private Still Board => Node.Parent!.Child("board")!.GetOrAdd<Still>();

    private void ShowCollectionScreen()
    {
        Board.Enabled = true;
        Show();
        Anim.Play("transitionCollection");
    }

    private void AnimationEventPlayBreakGlassSound()
    {
        services.PlaySound("plan prize glass break");
        _splinters.Play();
    }

    private void AnimationEventPlayConfettiSound()
    {
        services.PlaySound("plan prize confetti");
        _confetti.Play();
    }

    private void AnimationEventPlayPrizeWinningSound() => services.PlaySound("plan prize win");
}

/// <summary>Shown when a box held a snake: the player takes what it has guarded, and leaves.</summary>
public sealed class PickerDisqualifiedView : LoungeNotice<PickerControllerBase>
{
    private QuillmarGoodsList _goods = new();

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onDisqualify, Show);
    }

    protected override void OnClick() => services.StartRoutine(Collect());

    private void Show(QuillmarGoodsList goods)
    {
        _goods = goods;
        _goods.Goods.RemoveAll(good => good is GoodFake);
        Show("snake collection screen", _goods, eGoodsPrize.snake);
    }

    private IEnumerator Collect()
    {
        yield return controller.Deliver(goodsContainer, _goods);
        controller.ExitFeature();
    }
}
