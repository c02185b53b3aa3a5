namespace Kestrune.Client.Features.MiniGame;

/// <summary>Shows the player's lives: how many times they can still pay to go on after a failed run.</summary>
public sealed class MiniGameLives : MiniGameModule
{
    private const float Lost = 0.25f;

    protected override void OnGame()
    {
        Follow(model.onLivesChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        foreach (var (index, life) in Node.Children.Index())
        {
            life.Active = index < model.reviveCostList.Count;
            var isLeft = index < model.revivesLeft;
            if (!isLeft && life is { Active: true, Alpha: 1 })
            {
                services.PlaySound("life lost");
                life.Tween().PunchScale(0.5, 0.6);
            }
            life.Alpha = isLeft ? 1 : Lost;
        }
    }
}

/// <summary>The button that explains the mini-game's rules.</summary>
public sealed class MiniGameInfoButton : LoungeModule<MiniGamesController>
{
    protected override void OnModel()
    {
        var button = Node.Get<Button>()!;
        button.OnClick.Add(controller.OpenInfo);
        Listen(controller.onInteractableChange, isFree => button.Interactable = isFree);
    }
}

/// <summary>The button that closes the lounge. During a run it explains why the player can't leave.</summary>
public sealed class MiniGameCloseButton : MiniGameModule, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (model is { isUnderWay: true })
            Explain();
    }

    /// <summary>Tells the player in a tooltip that they can leave after collecting their prizes.</summary>
    public void Explain() =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            Bg.M.text.GetText("mini game under way"),
            controller.popup!.Node.Descendant("claimButton")!.Parent!.Child("goodsContainer")!,
            new ToolTipBase.TooltipConfig { timeToShow = 4, isClickClose = true }
        );

    protected override void OnModel()
    {
        Listen(controller.onInteractableChange, _ => UpdateState());
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onStateChanged, _ => UpdateState());
        UpdateState();
    }

    private void UpdateState() =>
        Node.Get<Button>()!.Interactable = controller.isInteractable && model is not { isUnderWay: true };
}

/// <summary>Shows the prize that the last stage brings in addition to the content of its chest.</summary>
public sealed class MiniGameJackpot : MiniGameModule
{
    [FromView]
    private readonly MiniGamePrizes _goods = null!;

    protected override void OnGame() => _goods.Show(model.jackpotGoods);
}
