using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>At the end of a game: its coins drop into the piggy, which can be broken next in the lobby.</summary>
public sealed class PiggyEvolutionEndGameView : BgViewBehaviour
{
    private const int Coins = 6;
    private const float FillTime = 0.9f;
    private const double GoodsTime = 0.7;

    [FromView]
    private readonly Node _container = null!,
        _piggyImage = null!,
        _fullCoins = null!,
        _tempGoodsContainer = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _button = null!;

    private static BgPiggyEvolutionController controller => Bg.C.piggyEvolution;

    private static bool WasFull => controller is { isFull: true, deltaBalance: 0 };

    protected override void OnAdded()
    {
        base.OnAdded();
        _container.Active = false;
        listeners.Add(_button.OnClick, OnBreakClick);
        listeners.Add(controller.onPlanTimerEnd, () => _container.Active = false);
        // What the game has put in is often told after its end.
        listeners.Add(controller.onEndGame, TryShow);
        TryShow();
    }

    private static string Short(long coins) => Currency.Format(coins, "", CurrencyFormat.SHORT_GROUP);

    private void TryShow()
    {
        if (!controller.isPlanActive || controller.lastGameId != Bg.M.game.gameId || _container.Active)
            return;
        controller
            .LoadSkin()
            .Then(_ =>
            {
                if (!IsDestroyed)
                    Show();
            })
            .Catch(error => Bg.ReportError($"No piggy: {error.Message}"));
    }

    private void Show()
    {
        _container.Active = true;
        _piggyImage.DestroyChildren();
        controller.GetPiggyTemplate(controller.currentPiggyLevel)?.Create(_piggyImage);
        _fullCoins.Active = WasFull;
        var before = Math.Max(0, controller.balance - controller.deltaBalance);
        ShowBalance(controller.GetBalanceWithBoost(before), animate: false);
        Run(Fill());
    }

    private IEnumerator Fill()
    {
        var services = controller.baseFeature;
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_FLAG);
        yield return Node.Get<Animator>()!.PlayOnce("Enter");
        services.PlaySound(
            WasFull ? PiggyEvolutionLounge.SOUND_COINS_FILL_FAIL : PiggyEvolutionLounge.SOUND_COINS_FILL
        );
        if (WasFull)
            yield break;
        var view = Node.FindAbove<SummaryViewModel>()!;
        new Flight { Picture = Bg.assets.content.Sprite("coin"), Count = Coins }.Start(
            Node,
            view.coinIcon,
            _piggyImage
        );
        yield return Wait.Seconds(FillTime);
        ShowBalance(controller.balance + controller.boostValue, animate: true);
        yield return Wait.Seconds(FillTime);
        _fullCoins.Active = controller.isFull;
        if (controller.model.isNewIntervalReached && controller.GetCurrentInterval() is { } interval)
            yield return ShowGoods(interval.goods);
    }

    private void ShowBalance(long coins, bool animate)
    {
        var cap = controller.boostTotalCap;
        var full = cap == 0 ? 0 : (float)((double)coins / cap);
        _progressBar.SetText($"{Short(coins)}/{Short(cap)}");
        if (animate)
            _progressBar.SetValueAnimated(full, FillTime);
        else
            _progressBar.SetValue(full);
    }

    /// <summary>Goods that it holds from now on drop into it.</summary>
    private IEnumerator ShowGoods(QuillmarGoodsList goods)
    {
        var services = controller.baseFeature;
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_BLOOP);
        services.PopulateGoods(_tempGoodsContainer, goods, eGoodsPrize.tier);
        yield return _tempGoodsContainer.Tween().Scale(1, GoodsTime, Ease.OutBack, from: 0);
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_GOOD_FLY);
        _tempGoodsContainer.Tween().MoveWorld(_piggyImage.WorldPosition, GoodsTime, Ease.InCubic);
        yield return _tempGoodsContainer.Tween().Scale(0, GoodsTime, Ease.InCubic);
        _tempGoodsContainer.DestroyChildren();
    }

    private void OnBreakClick()
    {
        controller.endGameBreakButtonClicked = true;
        _button.Interactable = false;
        Bg.C.game.GetSummary()?.CloseSummary();
    }
}
