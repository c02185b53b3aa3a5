namespace Kestrune.Client.Features.MiniGame;

/// <summary>What the player has won in this run, and the way out with it.</summary>
public sealed class MiniGameGoodsInventory : LoungeModule<MiniGamesController>
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _empty = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    private QuillmarGoodsList? _shown;

    protected override void OnModel()
    {
        _claimButton.OnClick.Add(controller.onMessagePromptOpen.Raise);
        Listen(controller.onGameChanged, UpdateView);
        Listen(controller.onInteractableChange, _ => UpdateClaimButton());
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.game is not { } game)
            return;
        if (game.tierGoods != _shown)
        {
            _shown = game.tierGoods;
            services.PopulateGoods(_goodsContainer, game.tierGoods, eGoodsPrize.tier);
        }
        _empty.Active = game.tierGoods.Goods.Count == 0;
        UpdateClaimButton();
    }

    private void UpdateClaimButton() =>
        _claimButton.Interactable =
            controller.isInteractable
            && controller.game is { state: MiniGameModel.STATE_RUNNING, tierGoods.Goods.Count: > 0 };
}

/// <summary>
/// The head of the lounge: what the player can pay with, how often he may still fail, and the ways to the rules and out. Out he can't go
/// while a run is under way.
/// </summary>
public sealed class MiniGameHeadView : LoungeModule<MiniGamesController>
{
    private const float CountTime = 1;
    private const float Lost = 0.25f;

    [FromView]
    private readonly Node _stars = null!,
        _lives = null!;

    [FromView]
    private readonly Label _starsText = null!,
        _gemsText = null!;

    [FromView]
    private readonly Button _infoButton = null!,
        _closeButton = null!;

    protected override void OnModel()
    {
        _infoButton.OnClick.Add(controller.OpenInfo);
        Listen(controller.onGameChanged, UpdateView);
        Listen(controller.onInteractableChange, _ => UpdateView());
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.game is not { } game)
            return;
        _stars.Active = game.mainCurrency.entryFeeThreshold > 0;
        Count(_starsText, game.mainCurrency.balance);
        Count(_gemsText, Bg.M.player.gemBalance);
        ShowLives(game);
        _infoButton.Interactable = controller.isInteractable;
        _closeButton.Interactable = controller.isInteractable && !game.isUnderWay;
    }

    /// <summary>A balance that changes counts to the new one.</summary>
    private static void Count(Label text, long balance)
    {
        if (!long.TryParse(text.Text, out var shown))
            text.Text = $"{balance}";
        else if (shown != balance)
            text.CountNumbers(shown, balance, CountTime, format: CurrencyFormat.Native).DoneQuietly();
    }

    private void ShowLives(MiniGameModel game)
    {
        foreach (var (index, life) in _lives.Children.Index())
        {
            life.Active = index < game.reviveCostList.Count;
            var isLeft = index < game.revivesLeft;
            if (!isLeft && life is { Active: true, Alpha: 1 })
            {
                services.PlaySound("life lost");
                life.Tween().PunchScale(0.5, 0.6);
            }
            life.Alpha = isLeft ? 1 : Lost;
        }
    }
}

/// <summary>What lies in the last chest.</summary>
public sealed class MiniGameJackpot : LoungeModule<MiniGamesController>
{
    [FromView]
    private readonly Node _goods = null!;

    private int? _shownPlan;

    protected override void OnModel()
    {
        Listen(controller.onGameChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.game is not { } game || game.planId == _shownPlan)
            return;
        _shownPlan = game.planId;
        services.PopulateGoods(_goods, game.jackpotGoods, eGoodsPrize.plan);
    }
}
