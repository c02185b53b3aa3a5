namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the prize of a stage, with a button when it can be collected.</summary>
public sealed class DiceStageGoodsContainer : BgViewBehaviour
{
    /// <summary>The scale of the goods when there are two, which have less room than one.</summary>
    private const float Close = 0.72f;

    [FromView]
    private readonly Node _goods = null!;

    [FromView]
    private readonly Picture _prize = null!,
        _secondPrize = null!;

    [FromView]
    private readonly TextField _amount = null!,
        _secondAmount = null!;

    /// <summary>The node around the amounts of the goods; null in views without one.</summary>
    [FromView(Optional = true)]
    private readonly Node? _amounts = null;

    /// <summary>The button that collects the prize; null in views without one.</summary>
    [FromView(Optional = true)]
    private readonly Button? _collectBtn = null;

    private QuestStageModel? _stageModel;

    /// <summary>Whether the amounts of the goods are shown. Small views have no room for them.</summary>
    public bool counts { get; set; } = true;

    /// <summary>The nodes from which the prize flies.</summary>
    public Node[] prizes => [_prize.Node, _secondPrize.Node];

    public void SetModel(QuestStageModel stage)
    {
        _stageModel = stage;
        Node.Active = stage.state != QuestStageModel.AWARDED && stage.goods is { Goods.Count: > 0 };
        if (!Node.Active)
            return;
        // The view has room for only two goods.
        var goods = stage.goods!.Goods.Take(2).ToList();
        var isPair = goods.Count > 1;
        Show(goods[0], _prize, _amount);
        _secondPrize.Node.Active = _secondAmount.Node.Active = isPair;
        if (isPair)
            Show(goods[1], _secondPrize, _secondAmount);
        if (!counts)
            _amount.Node.Active = _secondAmount.Node.Active = false;
        _amounts?.Active = _amount.Node.Active || _secondAmount.Node.Active;
        _goods.Scale = isPair ? new(Close, Close) : new(1, 1);
        _goods.GetOrAdd<LayoutItem>().Width = isPair
            ? _goods.Get<StackLayout>()?.Measure(float.PositiveInfinity).Width * Close
            : null;
        if (_collectBtn == null)
            return;
        _collectBtn.Node.Active = stage.state == QuestStageModel.COLLECTABLE;
        _collectBtn.Interactable = true;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_collectBtn != null)
            listeners.Add(_collectBtn.OnClick, Collect);
    }

    private static void Show(QuillmarGood good, Picture picture, TextField amount)
    {
        QuestPrizes.Show(good, picture, amount);
        amount.Node.Active = good.Quantity != 1 || good is GoodVoucher;
    }

    private void Collect()
    {
        _collectBtn!.Interactable = false;
        Bg.C.quest.SendClaimStageReward(_stageModel!.questId, _stageModel.stageId, OnCollected);
    }

    private void OnCollected(QuillmarGoodsList? goods)
    {
        if (goods != null)
            QuestPrizes.Deliver(goods, prizes);
        else if (!IsDestroyed)
            _collectBtn!.Interactable = true;
    }
}

/// <summary>The card with the goods of a quest's last stage. Hidden when the stage pays only the great prize.</summary>
public sealed class QuestFinalCard : Component, IModelReceiver<QuestModel>
{
    public void SetModel(QuestModel model)
    {
        var last = model.questStages[^1];
        Node.Get<DiceStageGoodsContainer>()!.SetModel(last);
        Node.Active &= last.goods.RemoveBigGoodsFromGoodsList().Goods.Count > 0;
    }
}
