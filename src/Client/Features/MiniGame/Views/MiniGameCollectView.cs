using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// Shows the prizes that the player gets at the end of a run, with a button that collects them. A player who has stopped early,
/// and confirmed it, gets them without another click.
/// </summary>
public sealed class MiniGameCollectView : MiniGameModule
{
    /// <summary>The seconds in which a player who has stopped early sees the prizes before they are collected.</summary>
    private const float ViewingTime = 0.8f;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!,
        _jackpot = null!,
        _gift = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly Label _assistantText = null!;

    protected override void OnModel()
    {
        _collectButton.OnClick.Add(Collect);
        Listen(controller.onInteractableChange, isFree => _collectButton.Interactable = isFree);
        _container.Active = false;
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onFinalLevelCompleted, UpdateView);
        Follow(model.onPrizesCollected, goods => services.StartRoutine(OnPrizesCollected(goods)));
        Follow(model.onCollectScreenOpenRequest, ShowView);
        Follow(model.onTierGoodsChanged, UpdateGoods);
        UpdateView();
    }

    private void UpdateView()
    {
        if (model.state == MiniGameModel.STATE_COMPLETED)
            ShowView();
        else
            _container.Active = false;
    }

    private void ShowView()
    {
        var isCompleted = model.state == MiniGameModel.STATE_COMPLETED;
        _container.Active = true;
        model.onAssistantPromptHide.Raise();
        _collectButton.Interactable = true;
        // A player who has given up after the skull collects without the treasure.
        _jackpot.Active = isCompleted && model.tierGoods.ContainsAll(model.jackpotGoods);
        _gift.Active = !_jackpot.Active;
        _assistantText.Node.Active = isCompleted && model.assistant.Count > 0;
        if (_assistantText.Node.Active)
            services.LocaliseText(_assistantText, MiniGameDialogueView.TextOf(model.assistant[0]));
        UpdateGoods(model.tierGoods);
        services.PlaySound("prize");
        Node.Get<Animator>()!.Play("enter");
        if (!isCompleted)
            services.StartRoutine(CollectSoon());
    }

    private void Collect() => controller.SendUserAction(MiniGameModel.UserAction.COLLECT);

    private IEnumerator CollectSoon()
    {
        yield return Wait.Seconds(ViewingTime);
        if (_container.Active && model.state == MiniGameModel.STATE_RUNNING)
            Collect();
    }

    private void UpdateGoods(QuillmarGoodsList goods)
    {
        if (_container.Active)
            services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tierCollection);
    }

    private IEnumerator OnPrizesCollected(QuillmarGoodsList goods)
    {
        using var show = controller.Hold("the prizes");
        yield return services.PayGoods(_goodsContainer, goods);
        controller.HoldUntilAnswered(
            "the next run",
            () => controller.SendMiniGameGetUserPlanProgressCommand(model.planType)
        );
    }
}
