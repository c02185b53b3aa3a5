/*
 * Ends a quest whose stages are done: it plays the entrance, then lets the player claim what is
 * still unpaid. SetModel must come before the view is added, with at least one stage, since
 * OnAdded reads the last one. Collect sends the claims, and only the answer for the last stage, in
 * OnCollected, decides between delivering with a delayed close and an apology.
 */
namespace Kestrune.Client.Meta;

/// <summary>All stages are done: what they have yet to pay is collected at once, with the dice or the board at the end.</summary>
public sealed class QuestCompletedView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float Patience = 3.2f;
    private const float DeliveryTime = 3;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly GoodsGroupBase _finalStageGoods = null!;

    private QuestModel _model = null!;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_collectButton.OnClick, Collect);
        // Dice and boards are left out of this list; the other goods of the last stage remain, and
        // no goods give an empty list.
        _finalStageGoods.Init(
            new QuillmarGoodsList(
                (_model.questStages[^1].goods?.Goods ?? []).Where(good => good is not (GoodDice or GoodBoard))
            )
        );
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

    private void Collect()
    {
        // Blocks a second click, which would send the same claims again.
        _collectButton.Interactable = false;
        // Of five stages, the first four are claimed here if they are collectable; the fifth is
        // claimed below without that check.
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
        Bg.C.quest.SendClaimStageReward(_model.id, _model.questStages[^1].stageId, OnCollected);
    }

    private void OnCollected(QuillmarGoodsList? goods)
    {
        // Asks for the quest's data after a failed claim as well as a successful one.
        Bg.C.quest.SendGetDiceQuestDataCommand();
        if (goods == null)
        {
            QuestPrizes.Apologise();
            // The answer can arrive after the view is gone; otherwise the button is freed for
            // another try.
            if (!IsDestroyed)
                _collectButton.Interactable = true;
            return;
        }
        // New dice and boards are chosen and shown by whoever counts them.
        QuestPrizes.Deliver(goods, _finalStageGoods.coinIcon!);
        Timer.Delay(DeliveryTime, () => Node.FindAbove<DynamicQuestPopup>()?.OnCloseClick(), () => !isDisplayed);
    }
}
