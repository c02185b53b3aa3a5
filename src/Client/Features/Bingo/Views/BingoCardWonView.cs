using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Shows a completed card in gold with its prize, until it is collected. Several cards come one by one.</summary>
public sealed class BingoCardWonView : LoungeNotice<BaseBingoController>
{
    [FromView]
    private readonly Node _wonCard = null!;

    private int _tierIndex;

    /// <summary>
    /// The progress towards the plan's prize with this card, as "4/5"; empty when earlier cards were already enough.
    /// </summary>
    protected override string nearer => Steps(controller.currentNumberOfTiers + 1, controller.totalTiersRequired);

    public IEnumerator CollectionRoutine(QuillmarGoodsList goods)
    {
        if (isOn)
            yield return Pay(goods);
        else
            services.UpdateGoods(goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onWaitingToCollectChange, _ => ShowNext());
        Listen(controller.onInteractableChange, _ => ShowNext());
        Listen(controller.onLoungeReady, ShowNext);
        // The card may be gone when others are laid out.
        Listen(controller.onPlanChanged, Hide);
    }

    protected override void OnClick()
    {
        services.PlaySound("bingo_button_press");
        controller.CollectTier(_tierIndex);
    }

    protected override void OnShow()
    {
        _wonCard.DestroyChildren();
        BingoCardView.Create(controller, _tierIndex, _wonCard);
    }

    private void ShowNext()
    {
        var next = controller.GetNextCompletedTierIndex();
        if (isOn || next < 0 || !controller.isWaitingToCollect || !controller.isInteractable)
            return;
        _tierIndex = next;
        Show("bingo_complete_tier_received", controller.GetTierGoods(next));
    }
}
