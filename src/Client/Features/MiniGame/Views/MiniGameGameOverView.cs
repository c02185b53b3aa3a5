namespace Kestrune.Client.Features.MiniGame;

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

    protected override void OnEnable() => BurnFuse(_container.Active);

    protected override void OnDisable() => BurnFuse(false);

    private void UpdateView()
    {
        _container.Active = model.state == MiniGameModel.STATE_DISQUALIFIED;
        BurnFuse(_container.Active);
        if (!_container.Active)
        {
            model.onAssistantPromptShow.Raise();
            return;
        }
        model.onAssistantPromptHide.Raise();
        SetPlayButton();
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
        Timer.Delay(ShockTime, model.onDisqualifiedScreenOpened.Raise);
    }

    private void SetPlayButton()
    {
        var cost = model?.GetRevivalCost() ?? MiniGameModel.NoRevival;
        _heartsContainer.Active = cost != MiniGameModel.NoRevival;
        _heartsText.Text = cost == 0 ? Bg.M.text.GetText("FREE") : $"{cost}";
        _playButton.Interactable = controller.isInteractable && cost != MiniGameModel.NoRevival;
        _quitButton.Interactable = controller.isInteractable;
    }

    /// <summary>Heard as long as the player has to decide.</summary>
    private static void BurnFuse(bool isBurning)
    {
        Bg.C.sound.StopFXSound(Fuse);
        if (isBurning)
            Bg.C.sound.PlaySfx(Fuse, int.MaxValue);
    }
}
