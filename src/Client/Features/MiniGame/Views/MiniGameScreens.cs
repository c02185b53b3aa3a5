/*
 * Covers the end of a run with three overlays that talk through signals of the shared model.
 * Refusing to go on in the question closes it and raises the collect request, which opens the
 * prize screen while the state is still running; that screen then sends the collect action itself.
 * A completed run opens the same screen but waits for a click. The disqualified state opens the
 * revival screen instead. Each overlay hides its container before the base hands over a model,
 * since that may show it at once.
 */
using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>All that a run has brought: to be collected at its end. Whoever stops was asked before, so he gets it without another click.</summary>
public sealed class MiniGameCollectView : MiniGameModule
{
    /// <summary>Seconds in which the prizes are seen before they fly.</summary>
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
        // Must come before the base call, which can open the screen for a completed run; hiding it
        // afterwards would close it again.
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

    /// <summary>
    /// Serves both endings: a completed run gets the jackpot look and the narrator's line, while a
    /// stopped one gets the gift and is collected automatically.
    /// </summary>
    private void ShowView()
    {
        var isCompleted = model.state == MiniGameModel.STATE_COMPLETED;
        // Set before the goods are filled in, because UpdateGoods ignores calls while the
        // container is hidden.
        _container.Active = true;
        model.onAssistantPromptHide.Raise();
        _collectButton.Interactable = true;
        (_jackpot.Active, _gift.Active) = (isCompleted, !isCompleted);
        // The first line is read only if the list holds one; otherwise the label stays hidden.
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
        // Checked again after the wait, since the screen may have closed or the state changed
        // meanwhile; then nothing is sent.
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
        // Released when the routine ends, so it still lasts while the next hold is taken below,
        // leaving no gap between payout and request.
        using var show = controller.Hold("the prizes");
        yield return services.PayGoods(_goodsContainer, goods);
        controller.HoldUntilAnswered(
            "the next run",
            () => controller.SendMiniGameGetUserPlanProgressCommand(model.planType)
        );
    }
}

/// <summary>A chest has ended the run: the player may pay to go on, or give up and keep what was safe.</summary>
public sealed class MiniGameGameOverView : MiniGameModule
{
    private const string Fuse = "CHALLENGES_FUSE";

    /// <summary>Seconds until the narrator has found his words.</summary>
    private const float ShockTime = 3;

    [FromView]
    private readonly Node _container = null!,
        _heartsContainer = null!,
        _kept = null!,
        _lost = null!;

    [FromView]
    private readonly Button _playButton = null!,
        _quitButton = null!;

    [FromView]
    private readonly Label _heartsText = null!,
        _quitText = null!,
        _assistantText = null!;

    protected override void OnModel()
    {
        _playButton.OnClick.Add(controller.SendRevive);
        _quitButton.OnClick.Add(() => controller.SendUserAction(MiniGameModel.UserAction.QUIT));
        Listen(controller.onInteractableChange, _ => SetPlayButton());
        _container.Active = false;
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onGameDisqualified, UpdateView);
        Follow(model.onGameRevived, UpdateView);
        UpdateView();
    }

    /// <summary>
    /// Restarts the sound if the screen was open when the node was disabled, as OnDisable silences
    /// it.
    /// </summary>
    protected override void OnEnable() => BurnFuse(_container.Active);

    protected override void OnDisable() => BurnFuse(false);

    private void UpdateView()
    {
        _container.Active = model.state == MiniGameModel.STATE_DISQUALIFIED;
        BurnFuse(_container.Active);
        // Reached for every model that isn't disqualified and after a revival, so the narrator's
        // prompt is shown again.
        if (!_container.Active)
        {
            model.onAssistantPromptShow.Raise();
            return;
        }
        model.onAssistantPromptHide.Raise();
        SetPlayButton();
        // Decides both the wording of the quit button and whether the kept group appears; with no
        // kept goods the plain text is used.
        var keepsAny = model.keptGoods.Goods.Count > 0;
        services.LocaliseText(_quitText, keepsAny ? "mini game quit keep" : "mini game quit");
        _kept.Active = keepsAny;
        Bg.C.goods.PopulateGoods(_kept, model.keptGoods, new KeptGoodsTemplates());
        _lost.Active = model.tierGoods.Goods.Count > 0;
        Bg.C.goods.PopulateGoods(_lost, model.tierGoods, new KeptGoodsTemplates());
        services.PlaySound("game over");
        Node.Get<Animator>()!.Play("enter");
        if (model.assistant is [var line, ..])
            services.LocaliseText(_assistantText, MiniGameDialogueView.TextOf(line));
        // The delegate binds to this model's signal now, so a model that arrives within the three
        // seconds doesn't receive it.
        Timer.Delay(ShockTime, model.onDisqualifiedScreenOpened.Raise);
    }

    private void SetPlayButton()
    {
        // Without a model the cost counts as NoRevival, which hides the hearts and disables
        // paying. A cost of 0 reads "FREE", a cost of 3 reads "3". Quitting depends only on the
        // controller.
        var cost = model?.GetRevivalCost() ?? MiniGameModel.NoRevival;
        _heartsContainer.Active = cost != MiniGameModel.NoRevival;
        _heartsText.Text = cost == 0 ? "FREE" : $"{cost}";
        _playButton.Interactable = controller.isInteractable && cost != MiniGameModel.NoRevival;
        _quitButton.Interactable = controller.isInteractable;
    }

    /// <summary>Heard as long as the player has to decide.</summary>
    private static void BurnFuse(bool isBurning)
    {
        // Stopping first means a repeated call restarts the sound instead of laying a second one
        // over it.
        Bg.C.sound.StopFXSound(Fuse);
        if (isBurning)
            Bg.C.sound.PlaySfx(Fuse, int.MaxValue);
    }
}

/// <summary>Asks whether the player really wants to stop.</summary>
public sealed class MiniGameMessage : MiniGameModule
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _buttonYes = null!,
        _buttonNo = null!;

    protected override void OnModel()
    {
        _container.Active = false;
        // Yes means going on, so it only closes the question; No is the answer that stops the run.
        _buttonYes.OnClick.Add(Close);
        _buttonNo.OnClick.Add(CollectPrizes);
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onMessagePromptOpen, ShowView);
        Follow(model.onStateChanged, _ => Close());
        // A question left open from the previous model doesn't carry over to the new one.
        Close();
    }

    private void ShowView()
    {
        _container.Active = true;
        services.PlaySound("attention");
        Node.Get<Animator>()!.Play("enter");
    }

    private void CollectPrizes()
    {
        // Closes first, so listeners hear the prompt's close before the request that opens the
        // prize screen.
        Close();
        model.onCollectScreenOpenRequest.Raise();
    }

    private void Close()
    {
        // Makes repeated calls harmless: the close signal is raised only if the question was open,
        // though every state change calls this.
        if (!_container.Active)
            return;
        _container.Active = false;
        model.onMessagePromptClose.Raise();
    }
}
