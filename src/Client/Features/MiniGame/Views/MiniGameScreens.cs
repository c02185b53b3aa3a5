using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>All that a run has brought, to be collected: at its end, or when the player stops.</summary>
public sealed class MiniGameCollectView : LoungeNotice<MiniGamesController>, IMiniGameCollectView
{
    [FromView]
    private readonly Label _assistantText = null!;

    [FromView]
    private readonly Node _jackpot = null!,
        _gift = null!;

    public IEnumerator CollectionRoutine(QuillmarGoodsList goods)
    {
        yield return services.DeliverGoods(goodsContainer, goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onGameChanged, UpdateView);
        Listen(controller.onCollectScreenOpenRequest, ShowView);
        UpdateView();
    }

    protected override void OnClick() => controller.SendUserAction(MiniGameModel.UserAction.COLLECT);

    private void UpdateView()
    {
        if (controller.game is not { } game)
            return;
        if (game.state == MiniGameModel.STATE_COMPLETED && !isOn)
            ShowView();
        else if (game.state is MiniGameModel.STATE_READY or MiniGameModel.STATE_RESTING)
            Hide();
    }

    private void ShowView()
    {
        var game = controller.game!;
        var isCompleted = game.state == MiniGameModel.STATE_COMPLETED;
        (_jackpot.Active, _gift.Active) = (isCompleted, !isCompleted);
        _assistantText.Node.Active = isCompleted && game.assistant.Count > 0;
        if (_assistantText.Node.Active)
            services.LocaliseText(_assistantText, MiniGameDialogueView.TextOf(game.assistant[0]));
        Show("prize", game.tierGoods);
    }
}

/// <summary>A chest has ended the run: the player may pay to go on, or give up and keep what was safe.</summary>
public sealed class MiniGameGameOverView : LoungeModule<MiniGamesController>
{
    private const string Fuse = "CHALLENGES_FUSE";

    [FromView]
    private readonly Node _container = null!,
        _heartsContainer = null!;

    [FromView]
    private readonly Button _playButton = null!,
        _quitButton = null!;

    [FromView]
    private readonly Label _heartsText = null!,
        _assistantText = null!;

    protected override void OnModel()
    {
        _playButton.OnClick.Add(controller.SendRevive);
        _quitButton.OnClick.Add(() => controller.SendUserAction(MiniGameModel.UserAction.QUIT));
        Listen(controller.onGameChanged, UpdateView);
        Listen(controller.onInteractableChange, _ => UpdateButtons());
        _container.Active = false;
        UpdateView();
    }

    protected override void OnEnable() => BurnFuse(_container.Active);

    protected override void OnDisable() => BurnFuse(false);

    private void UpdateView()
    {
        var wasShown = _container.Active;
        _container.Active = controller.game is { state: MiniGameModel.STATE_DISQUALIFIED };
        if (_container.Active != wasShown)
            BurnFuse(_container.Active);
        if (!_container.Active)
            return;
        UpdateButtons();
        if (wasShown)
            return;
        services.PlaySound("game over");
        Node.Get<Animator>()!.Play("enter");
        if (controller.game!.assistant is [var line, ..])
            services.LocaliseText(_assistantText, MiniGameDialogueView.TextOf(line));
    }

    private void UpdateButtons()
    {
        var cost = controller.game?.GetRevivalCost() ?? MiniGameModel.NoRevival;
        _heartsContainer.Active = cost != MiniGameModel.NoRevival;
        _heartsText.Text = cost == 0 ? "FREE" : $"{cost}";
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

/// <summary>Asks whether the player really wants to stop.</summary>
public sealed class MiniGameMessage : LoungeModule<MiniGamesController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _buttonYes = null!,
        _buttonNo = null!;

    protected override void OnModel()
    {
        Close();
        _buttonYes.OnClick.Add(Close);
        _buttonNo.OnClick.Add(CollectPrizes);
        Listen(controller.onMessagePromptOpen, ShowView);
        Listen(controller.onGameChanged, Close);
    }

    private void ShowView()
    {
        _container.Active = true;
        services.PlaySound("attention");
        Node.Get<Animator>()!.Play("enter");
    }

    private void CollectPrizes()
    {
        Close();
        controller.onCollectScreenOpenRequest.Raise();
    }

    private void Close() => _container.Active = false;
}
