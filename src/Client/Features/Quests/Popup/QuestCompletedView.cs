namespace Kestrune.Client.Features.Quests;

/// <summary>All stages are done: what they have yet to pay is collected at once, with the great prize at the end.</summary>
public class QuestCompletedView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float Patience = 3.2f;
    private const float DeliveryTime = 3;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly GoodsGroupBase _finalStageGoods = null!;

    private QuestModel _model = null!;

    /// <summary>Whether it comes as soon as the popup of a completed quest is open.</summary>
    public virtual bool comesByItself => true;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_collectButton.OnClick, OnCollectClick);
        _finalStageGoods.Init(_model.questStages[^1].goods.RemoveBigGoodsFromGoodsList());
        Bg.C.sound.StopBackgroundSound();
        Bg.C.sound.PlaySfx("DICE_QUEST_EXPLOSION");
        Node.Get<Animator>()!.Play("enter");
        _collectButton.Interactable = false;
        Timer.Delay(Patience, () => _collectButton.Interactable = true, () => !isDisplayed);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.C.sound.PlayBackgroundSound();
    }

    protected virtual void OnCollectClick()
    {
        _collectButton.Interactable = false;
        foreach (var stage in _model.questStages.SkipLast(1))
            if (stage.state == QuestStageModel.COLLECTABLE)
                Bg.C.quest.SendClaimStageReward(
                    _model.id,
                    stage.stageId,
                    goods =>
                    {
                        if (goods != null)
                            Bg.C.goods.UpdateGoods(goods);
                    }
                );
        Bg.C.quest.SendClaimStageReward(_model.id, _model.questStages[^1].stageId, OnCollectResponse);
    }

    /// <summary>The prizes fly, the server is asked for the next quest, and the popup closes.</summary>
    protected void OnCollectedComplete(QuillmarGoodsList goods)
    {
        _collectButton.Interactable = false;
        // The next quest waits until this was seen.
        if (_model.endDate > Now.Seconds)
            Bg.C.quest.SendGetDiceQuestDataCommand();
        Bg.C.quest.UpdateBoostOnTables();
        // New dice and boards are chosen and shown by whoever counts them.
        QuestPrizes.Deliver(
            goods,
            [_finalStageGoods.coinIcon!, .. _finalStageGoods.goodsItemMap.Values.Select(item => item.Node)]
        );
        Timer.Delay(DeliveryTime, () => Node.FindAbove<DynamicQuestPopup>()?.OnCloseClick(), () => !isDisplayed);
    }

    private void OnCollectResponse(QuillmarGoodsList? goods)
    {
        if (goods != null)
        {
            OnCollectedComplete(goods);
            return;
        }
        QuestPrizes.Apologise();
        if (!IsDestroyed)
            _collectButton.Interactable = true;
    }
}

/// <summary>The end of a quest whose stages were shot down one by one: everything is paid, and only shown here.</summary>
public sealed class QuestCompletedCannonView : QuestCompletedView
{
    private readonly GoodsOnShow _paid = new();

    public override bool comesByItself => false;

    public void Show(QuillmarGoodsList goods)
    {
        _paid.Add(goods);
        Node.Active = true;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _paid.End();
    }

    protected override void OnCollectClick()
    {
        if (_paid.all is [var goods] && _paid.HandOver(goods))
            OnCollectedComplete(goods);
        else
            // Another login has counted it.
            Node.FindAbove<DynamicQuestPopup>()?.OnCloseClick();
    }
}
