namespace Kestrune.Client.Features.Quests;

/// <summary>Shown when all stages of a quest are done, with a button that collects all prizes that still wait.</summary>
public class QuestCompletedView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float ButtonDelay = 3.2f;
    private const float DeliveryTime = 3;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly GoodsGroupBase _finalStageGoods = null!;

    private QuestModel _model = null!;

    /// <summary>Whether the view appears as soon as the popup of a completed quest is open.</summary>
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
        Timer.Delay(ButtonDelay, () => _collectButton.Interactable = true, () => !isDisplayed);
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

    /// <summary>Lets the paid prize of the last stage fly, and closes the popup some seconds later.</summary>
    protected void OnCollectedComplete(QuillmarGoodsList goods)
    {
        _collectButton.Interactable = false;
        // If the quest's time is up, the server's answer would replace this popup with the next quest's.
        if (_model.endDate > Now.Seconds)
            Bg.C.quest.SendGetDiceQuestDataCommand();
        Bg.C.quest.UpdateBoostOnTables();
        QuestPrizes.Deliver(
            goods,
            [_finalStageGoods.coinIcon!, .. _finalStageGoods.goodsItemMap.Values.Select(item => item.Node)]
        );
        Timer.Delay(DeliveryTime, () => Node.FindAbove<DynamicQuestPopup>()?.OnCloseClick(), () => !isDisplayed);
    }

    private void OnCollectResponse(QuillmarGoodsList? goods)
    {
        if (goods != null)
            OnCollectedComplete(goods);
        else if (!IsDestroyed)
            _collectButton.Interactable = true;
    }
}

/// <summary>Shows the end of a quest with a cannon, whose prizes are paid already.</summary>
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
            // After another login, the player's balance contains the prizes already.
            Node.FindAbove<DynamicQuestPopup>()?.OnCloseClick();
    }
}
