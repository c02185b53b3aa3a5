using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The cup was found: the tier's prize.</summary>
public sealed class PickerTierCollectionView : PickerNotice, ITierCollector
{
    private QuillmarGoodsList Goods => controller.progress!.tierJackpotGoods;

    public IEnumerator CollectionRoutine()
    {
        yield return services.DeliverGoods(goodsContainer, Goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onJackpotItemFound, Show);
        Listen(controller.onLoungeReady, UpdateView);
    }

    protected override void OnClick()
    {
        controller.isInteractable = false;
        controller.comms.SendCollectTierCommand();
    }

    private void UpdateView()
    {
        if (controller.progress?.tierState == PickerProgressModel.TIER_STATE_COMPLETE)
            Show();
        else
            Hide();
    }

    private void Show() => Show("tier prize collection screen", Goods);
}

/// <summary>All tiers are won: the plan's prize.</summary>
public sealed class PickerPlanCollectionView : PickerNotice, IPlanCollector
{
    private QuillmarGoodsList Goods => controller.progress!.planJackpotGoods;

    public IEnumerator CollectionRoutine()
    {
        yield return services.DeliverGoods(goodsContainer, Goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanCompleted, Show);
        Listen(controller.onLoungeReady, UpdateView);
    }

    protected override void OnClick()
    {
        controller.isInteractable = false;
        controller.comms.SendCollectPlanCommand();
    }

    private void UpdateView()
    {
        if (controller.progress?.planState == PickerProgressModel.TIER_STATE_COMPLETE)
            Show();
        else
            Hide();
    }

    private void Show() => Show("plan prize win", Goods, eGoodsPrize.planCollection);
}

/// <summary>A snake: the player takes what it guarded, and leaves.</summary>
public sealed class PickerDisqualifiedView : PickerNotice
{
    private QuillmarGoodsList? _goods;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onDisqualify, Show);
    }

    protected override void OnClick() => services.StartRoutine(Collect());

    /// <summary>Whoever leaves without taking it has it all the same.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_goods != null)
            services.UpdateGoods(_goods);
        _goods = null;
    }

    private void Show(QuillmarGoodsList goods)
    {
        _goods = new QuillmarGoodsList(goods.Goods.Where(good => good is not GoodFake));
        Show("snake collection screen", _goods, eGoodsPrize.snake);
    }

    private IEnumerator Collect()
    {
        if (_goods is { } goods)
        {
            _goods = null;
            yield return services.DeliverGoods(goodsContainer, goods);
        }
        controller.ExitFeature();
    }
}

/// <summary>No pickers are left: games bring new ones.</summary>
public sealed class PickerInsufficientPicksView : PickerNotice
{
    private const int PickerShowInsufficient = 1253;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onInsufficientPickers, UpdateView);
        Listen(controller.onLoungeReady, UpdateView);
    }

    protected override void OnClick() => controller.ExitFeature();

    private void UpdateView()
    {
        if (controller.canOpenBoxes || controller.progress?.hasPrizeWaiting == true)
        {
            Hide();
            return;
        }
        Show("out of hammers");
        services.ReportEvent(
            nameof(PickerShowInsufficient),
            new Dictionary<string, object?> { ["hasCampaign"] = "false" },
            PickerShowInsufficient
        );
    }
}
