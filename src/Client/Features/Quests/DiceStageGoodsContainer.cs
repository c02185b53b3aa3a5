/*
 * Shows the first prize of a stage and lets the player collect it. SetModel must run before a
 * click, since Collect takes the ids from the stored stage; the controller then answers through
 * OnCollected.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>What a stage pays, with a button once it can be collected.</summary>
public sealed class DiceStageGoodsContainer : BgViewBehaviour
{
    [FromView]
    private readonly Picture _prize = null!;

    [FromView]
    private readonly TextField _amount = null!;

    /// <summary>Stages that are collected otherwise have none.</summary>
    [FromView(Optional = true)]
    private readonly Button? _collectBtn = null;

    private QuestStageModel? _stageModel;

    /// <summary>Where the prize is seen, and sets out.</summary>
    public Node prize => _prize.Node;

    public void SetModel(QuestStageModel stage)
    {
        _stageModel = stage;
        // An awarded stage, or one with null or empty goods, hides the whole node; this check also
        // makes Goods[0] below valid.
        Node.Active = stage.state != QuestStageModel.AWARDED && stage.goods is { Goods.Count: > 0 };
        if (!Node.Active)
            return;
        var good = stage.goods!.Goods[0];
        if (Bg.C.goods.TryGetSprite(good is GoodCoins ? "coins" : good.GoodName, out var sprite))
            _prize.Sprite = sprite;
        _amount.text = Currency.Format(good.Quantity, "", CurrencyFormat.LONG);
        if (_collectBtn == null)
            return;
        _collectBtn.Node.Active = stage.state == QuestStageModel.COLLECTABLE;
        // Collect disables the button, so a view that gets another stage has to enable it again.
        _collectBtn.Interactable = true;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_collectBtn != null)
            listeners.Add(_collectBtn.OnClick, Collect);
    }

    private void Collect()
    {
        _collectBtn!.Interactable = false;
        Bg.C.quest.SendClaimStageReward(_stageModel!.questId, _stageModel.stageId, OnCollected);
    }

    /// <summary>
    /// Null means that the prize wasn't paid, and the button is enabled for another try. The answer
    /// can come after the view is gone, hence the check of IsDestroyed.
    /// </summary>
    private void OnCollected(QuillmarGoodsList? goods)
    {
        if (goods != null)
            QuestPrizes.Deliver(goods, _prize.Node);
        else
        {
            QuestPrizes.Apologise();
            if (!IsDestroyed)
                _collectBtn!.Interactable = true;
        }
    }
}
