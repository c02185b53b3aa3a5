using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// Shown when a chest has failed the run: the player gives up, or pays to go on if that is still possible. Above the buttons
/// stand the prizes that each choice leaves the player.
/// </summary>
public sealed class MiniGameGameOverView : MiniGameModule
{
    private const string Fuse = "CHALLENGES_FUSE";

    /// <summary>
    /// The seconds between the appearance of this view and <see cref="MiniGameModel.onDisqualifiedScreenOpened"/>.
    /// </summary>
    private const float ShockTime = 3;

    /// <summary>The height of a row of prizes.</summary>
    private const float RowHeight = 62;

    /// <summary>The height of the frame without its prizes.</summary>
    private const float BareHeight = 348;

    [FromView]
    private readonly Node _container = null!,
        _frame = null!,
        _wholePlate = null!,
        _plates = null!,
        _heartsContainer = null!;

    [FromView]
    private readonly MiniGamePrizes _whole = null!,
        _won = null!,
        _kept = null!;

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
        ShowPrizes();
        services.PlaySound("game over");
        Node.Get<Animator>()!.Play("enter");
        if (model.assistant is [var line, ..])
            services.LocaliseText(_assistantText, MiniGameDialogueView.TextOf(line));
        Timer.Delay(ShockTime, model.onDisqualifiedScreenOpened.Raise);
    }

    private void ShowPrizes()
    {
        var (won, kept) = (model.tierGoods, model.keptGoods);
        var isAllSafe = won.Goods.Count > 0 && kept.ContainsAll(won);
        (_wholePlate.Active, _plates.Active) = (isAllSafe, !isAllSafe && won.Goods.Count > 0);
        _whole.Show(won);
        _won.Show(won);
        _kept.Show(won, kept);
        var inLine = isAllSafe ? 4 : 2;
        var lines = (won.Goods.Count + inLine - 1) / inLine;
        _frame.Size = new SKSize(_frame.Width, BareHeight + lines * RowHeight);
    }

    private void SetPlayButton()
    {
        var cost = model?.GetRevivalCost() ?? MiniGameModel.NoRevival;
        _heartsContainer.Active = cost != MiniGameModel.NoRevival;
        _heartsText.Text = cost == 0 ? Bg.M.text.GetText("FREE") : $"{cost}";
        _playButton.Interactable = controller.isInteractable && cost != MiniGameModel.NoRevival;
        _quitButton.Interactable = controller.isInteractable;
    }

    /// <summary>Plays the sound of a fuse while the player has to decide.</summary>
    private static void BurnFuse(bool isBurning)
    {
        Bg.C.sound.StopFXSound(Fuse);
        if (isBurning)
            Bg.C.sound.PlaySfx(Fuse, int.MaxValue);
    }
}
