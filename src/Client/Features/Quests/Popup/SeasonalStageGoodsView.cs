/*
 * Builds a row of packs and vouchers from the goods of the stage that the SeasonalStageView on the
 * same node shows, once when added and again whenever that view raises onUpdateView.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Shows side by side the packs and vouchers that a stage pays. Its node also has the <see cref="SeasonalStageView"/>.
/// </summary>
public sealed class SeasonalStageGoodsView : BgViewBehaviour
{
    [FromView]
    private readonly Node _layoutContainer = null!;

    [FromView]
    private readonly Template _packTemplate = null!,
        _voucherTemplate = null!;

    private SeasonalStageView StageView => Node.Get<SeasonalStageView>()!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(StageView.onUpdateView, shown => Show(shown.State, shown.Stage));
        // The stage may have been initialised before the listener was added, so its present values
        // are read once. Until the first Init the stage is null, which hides the row.
        Show(StageView.state, StageView.stageModel);
    }

    private void Show(SeasonalStageView.State state, QuestStageModel? stage)
    {
        _layoutContainer.Active = stage != null && state != SeasonalStageView.State.Completed;
        if (!_layoutContainer.Active)
            return;
        // Without this, each update would append its items to those of the last one.
        _layoutContainer.DestroyChildren();
        var goods = stage!.goods?.Goods ?? [];
        foreach (var pack in goods.OfType<GoodCollectiblePack>())
            _packTemplate.Create<MultiImage>(_layoutContainer).SetSprite(pack.spriteId);
        foreach (var voucher in goods.OfType<GoodVoucher>())
            _voucherTemplate.Create<GoodsItemView_Voucher>(_layoutContainer).SetBet(voucher.EntryCost);
    }
}
