namespace Kestrune.Client.Features.Snakes;

/// <summary>The base of the panels that show a prize: its coins as a number, and all other goods beside it.</summary>
public abstract class SnLPrizeView : LoungeModule<BaseSnLController>
{
    public const string GOODS_LOCATION_EXCLUSIVE_TIER_PREVIEW = "tier exclusive preview";

    private const float CoinsShare = 0.6f;
    private const float SmallCoins = 0.74f;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!;

    protected abstract bool isShown { get; }

    protected abstract QuillmarGoodsList? goods { get; }

    protected abstract string place { get; }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        UpdateView();
    }

    protected virtual void UpdateView()
    {
        _container.Active = isShown;
        if (!isShown || goods is not { } prize)
            return;
        var coins = prize.Goods.Count(good => good is GoodCoins);
        Divide(
            coins == 0 ? 0
            : coins == prize.Goods.Count ? 1
            : CoinsShare
        );
        services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, prize, place);
    }

    /// <param name="share">The part of the width that the coins get, from 0 to 1.</param>
    private void Divide(float share)
    {
        var (size, scale) = (_goodsContainer.Size, share < 1 ? SmallCoins : 1);
        _coins.Scale = new(scale, scale);
        _coins.At(size.Width * share * (1 - 1 / scale) / 2, 0, size.Width * share / scale, size.Height);
        _otherGoods.At(size.Width * share, 0, size.Width * (1 - share), size.Height);
    }
}

/// <summary>Shows the tier's prize. It is labelled as the plan's prize if the plan has none of its own.</summary>
public sealed class SnLTierPrizeView : SnLPrizeView
{
    [FromView]
    private readonly Label _tierText = null!;

    protected override bool isShown => !controller.isExclusiveStageActive;

    protected override QuillmarGoodsList? goods => controller.GetTierGoods();

    protected override string place => $"{eGoodsPrize.tier}";

    protected override void UpdateView()
    {
        base.UpdateView();
        // After the plan's prize, there are tiers without end.
        var isEndless = controller.planState == SnLPlanProgressModel.STATE_LOOP;
        if (isEndless || controller.hasPlanGoods)
            services.LocaliseText(
                _tierText,
                "snl tier prize preview",
                isEndless ? $"{controller.currentTier}" : $"{controller.currentTier}/{controller.tiersAmount}"
            );
        else
            services.LocaliseText(_tierText, "snl plan prize preview");
    }
}

/// <summary>Shows the prize of the whole plan, or that it was won.</summary>
public sealed class SnLPlanPrizeView : SnLPrizeView
{
    [FromView]
    private readonly Node _done = null!;

    protected override bool isShown => !controller.isExclusiveStageActive && (controller.hasPlanGoods || isWon);

    private bool isWon => controller.planState == SnLPlanProgressModel.STATE_LOOP;

    protected override QuillmarGoodsList? goods => controller.GetPlanGoods();

    protected override string place => $"{eGoodsPrize.plan}";

    protected override void UpdateView()
    {
        base.UpdateView();
        _done.Active = isWon;
        _done.Parent!.Child("goodsContainer")!.Active = !isWon;
    }
}

/// <summary>Shows the prize of the exclusive stage.</summary>
public sealed class SnLExclusiveTierPrizeView : SnLPrizeView
{
    protected override bool isShown => controller.isExclusiveStageActive;

    protected override QuillmarGoodsList? goods => controller.GetExclusiveTierGoods();

    protected override string place => GOODS_LOCATION_EXCLUSIVE_TIER_PREVIEW;
}

/// <summary>A ribbon over the board while prizes count twice, with the time that is left.</summary>
public sealed class SnLDoublePrizeView : BaseEnterExitAnimatedView, ILoungeModuleReceiver<BaseSnLController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _timerTxt = null!;

    /// <summary>The light over the whole board when prizes begin to count twice.</summary>
    [FromView]
    private readonly Animator _screenAnim = null!;

    private BaseSnLController _controller = null!;

    public void SetModel(BaseSnLController model)
    {
        _controller = model;
        isInside = false;
        Node.Get<Animator>()!.KeepsState = true;
        var listeners = model.loungeListeners;
        listeners.Add(model.onPlanChanged, UpdateView);
        listeners.Add(model.onExclusiveStageStateChange, UpdateView);
        listeners.Add(model.onDoublePrizeStart, _ => OnDoublePrizeStart());
        listeners.Add(model.onDoublePrizeTimerUpdate, ShowTime);
        listeners.Add(model.onDoublePrizeTimerEnd, TryPlayExitAnimation);
        listeners.Add(model.onLoungeLoadingFinish, UpdateView);
    }

    private void OnDoublePrizeStart()
    {
        _controller.baseFeature.PlaySound(SnLLounge.SOUND_DOUBLE_PRIZE_START);
        UpdateView();
        _screenAnim.Play("start");
    }

    private void UpdateView()
    {
        _container.Active = !_controller.isExclusiveStageActive;
        if (!_container.Active)
            return;
        if (_controller.isDoublePrizeIsActive)
        {
            ShowTime(_controller.doublePrizeRemainingSeconds);
            TryPlayEnterAnimation();
        }
        else
            TryPlayExitAnimation();
    }

    private void ShowTime(int seconds) => _timerTxt.SetTimerText(seconds, Dates.TimerTextMode.HHMMSS);
}
