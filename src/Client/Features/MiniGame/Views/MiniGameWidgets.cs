namespace Kestrune.Client.Features.MiniGame;

/// <summary>What the player has won in this run, and the way out with it.</summary>
public sealed class MiniGameGoodsInventory : MiniGameModule
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _empty = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    protected override void OnModel()
    {
        _claimButton.OnClick.Add(() => model.onMessagePromptOpen.Raise());
        Listen(controller.onInteractableChange, _ => UpdateClaimButton());
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onTierGoodsChanged, Receive);
        Follow(model.onStateChanged, _ => UpdateClaimButton());
        Follow(model.onChestClicked, () => _claimButton.Interactable = false);
        UpdateGoods(model.tierGoods);
    }

    private void Receive(QuillmarGoodsList goods)
    {
        UpdateGoods(goods);
        if (goods.Goods.Count > 0)
            services.PlaySound("goods arrive");
    }

    private void UpdateGoods(QuillmarGoodsList goods)
    {
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        _empty.Active = goods.Goods.Count == 0;
        UpdateClaimButton();
    }

    private void UpdateClaimButton() =>
        _claimButton.Interactable =
            controller.isInteractable && model is { state: MiniGameModel.STATE_RUNNING, tierGoods.Goods.Count: > 0 };
}

/// <summary>Base of balances in the head of the lounge: what changes rolls to its new number.</summary>
public abstract class MiniGameBalanceView : MiniGameModule
{
    private const float RollTime = 1;

    [FromView]
    private readonly BalanceRoller _text = null!;

    private long? _balance;

    protected void Show(long balance)
    {
        if (_balance is not { } shown)
            _text.UpdateText(balance);
        else if (shown != balance)
            _text.RollBalance(shown, balance, RollTime);
        _balance = balance;
    }
}

/// <summary>Stars, which pay the way in; not shown where it is free.</summary>
public sealed class MiniGameStarsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Node.Active = model.mainCurrency.entryFeeThreshold > 0;
        Follow(model.onMainCurrecyBalanceChanged, () => Show(model.mainCurrency.balance));
        Show(model.mainCurrency.balance);
    }
}

/// <summary>Gems, which pay everything else.</summary>
public sealed class MiniGameHeartsButton : MiniGameBalanceView
{
    protected override void OnGame()
    {
        Follow(model.onItemCurrecyBalanceChanged, balance => Show(balance));
        Show(model.secondaryItemCurrency.balance);
    }
}

/// <summary>How often the player may still fail.</summary>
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

/// <summary>Leads to the rules.</summary>
public sealed class MiniGameInfoButton : LoungeModule<MiniGamesController>
{
    protected override void OnModel()
    {
        var button = Node.Get<Button>()!;
        button.OnClick.Add(controller.OpenInfo);
        Listen(controller.onInteractableChange, isFree => button.Interactable = isFree);
    }
}

/// <summary>Leads out, but not out of a run.</summary>
public sealed class MiniGameCloseButton : MiniGameModule
{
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

/// <summary>What lies in the last chest.</summary>
public sealed class MiniGameJackpot : MiniGameModule
{
    [FromView]
    private readonly Node _goods = null!;

    protected override void OnGame() => services.PopulateGoods(_goods, model.jackpotGoods, eGoodsPrize.plan);
}
