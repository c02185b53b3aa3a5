using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The cup was found: the tier's prize.</summary>
public sealed class PickerTierCollectionView : PrizeNotice<PickerControllerBase>, ITierCollector
{
    protected override bool isWaiting => controller.progress?.tierState == PickerProgressModel.TIER_STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.progress!.tierJackpotGoods;

    protected override string sound => "tier prize collection screen";

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onJackpotItemFound, Show);
    }

    protected override void Collect() => controller.comms.SendCollectTierCommand();
}

/// <summary>All tiers are won: the plan's prize.</summary>
public sealed class PickerPlanCollectionView : PrizeNotice<PickerControllerBase>, IPlanCollector
{
    protected override bool isWaiting => controller.progress?.planState == PickerProgressModel.TIER_STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.progress!.planJackpotGoods;

    protected override string sound => "plan prize win";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanCompleted, Show);
    }

    protected override void Collect() => controller.comms.SendCollectPlanCommand();
}

/// <summary>A snake: the player takes what it guarded, and leaves.</summary>
public sealed class PickerDisqualifiedView : LoungeNotice<PickerControllerBase>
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
public sealed class PickerInsufficientPicksView : LoungeNotice<PickerControllerBase>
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
