/*
 * Mirrors the goods won so far and gates the button that asks to stop. Handlers on the button and
 * controller are attached once, while the model's signals are followed anew for each model. Goods,
 * state and interactability all feed one rule for the button.
 */
namespace Kestrune.Client.Features.MiniGame;

/// <summary>Shows the prizes that the player has won in this run, with a button to stop the run and take them.</summary>
public sealed class MiniGameGoodsInventory : MiniGameModule
{
    [FromView]
    private readonly MiniGamePrizes _goodsContainer = null!;

    [FromView]
    private readonly Node _empty = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    protected override void OnModel()
    {
        // Reads the model at click time, so this single handler raises the signal of whichever
        // model is current.
        _claimButton.OnClick.Add(() => model.onMessagePromptOpen.Raise());
        Listen(controller.onInteractableChange, _ => UpdateClaimButton());
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onTierGoodsChanged, Receive);
        Follow(model.onStateChanged, _ => UpdateClaimButton());
        Follow(model.onChestClicked, () => _claimButton.Interactable = false);
        UpdateGoods(model.tierGoods);
    }

    private void Receive(QuillmarGoodsList goods)
    {
        UpdateGoods(goods);
        if (goods.Goods.Count > 0)
            services.PlaySound("goods arrive");
    }

    private void UpdateGoods(QuillmarGoodsList goods)
    {
        _goodsContainer.Show(goods);
        _empty.Active = goods.Goods.Count == 0;
        UpdateClaimButton();
    }

    /// <summary>
    /// The pattern also fails on a null model, so this may run before the first one arrives.
    /// </summary>
    private void UpdateClaimButton() =>
        _claimButton.Interactable =
            controller.isInteractable && model is { state: MiniGameModel.STATE_RUNNING, tierGoods.Goods.Count: > 0 };
}
