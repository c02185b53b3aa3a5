using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>
/// Shows at the end of a game how coins drop into the piggy bank, or bounce off it when it is full. A button leads to the piggy
/// bank in the lobby.
/// </summary>
public sealed class PiggyEvolutionEndGameView : GainShowView
{
    private const int Coins = 6;
    private const float FillTime = 0.9f;
    private const float ReadTime = 0.6f;
    private const double GoodsTime = 0.7;

    [FromView]
    private readonly Node _container = null!,
        _piggyImage = null!,
        _fullCoins = null!,
        _floor = null!,
        _timer = null!,
        _factor = null!,
        _tempGoodsContainer = null!;

    [FromView]
    private readonly Label _timerText = null!,
        _factorText = null!;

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
        listeners.Add(controller.onPlanTimerUpdate, ShowTime);
        listeners.Add(controller.onBoostTimerEnd, ShowHelp);
        listeners.Add(controller.onRushTimerEnd, ShowHelp);
        // The server often tells only after the game's end what the game has added.
        listeners.Add(controller.onEndGame, TryShow);
        TryShow();
    }

    /// <summary>The node from which the coins fly: the won coins, or the experience after a lost game.</summary>
    private Node Source
    {
        get
        {
            var view = Node.FindAbove<SummaryViewModel>()!;
            return Bg.M.game.winner == Bg.M.game.playerColor ? view.coinIcon : view.xpIcon;
        }
    }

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
        ShowTime(controller.remainingSeconds);
        ShowHelp();
        var before = Math.Max(0, controller.balance - controller.deltaBalance);
        ShowBalance(controller.GetBalanceWithBoost(before), animate: false);
        BeginShow(Fill());
    }

    private IEnumerator Fill()
    {
        yield return InSight;
        var services = controller.baseFeature;
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_FLAG);
        yield return Node.Get<Animator>()!.PlayOnce("Enter");
        services.PlaySound(
            WasFull ? PiggyEvolutionLounge.SOUND_COINS_FILL_FAIL : PiggyEvolutionLounge.SOUND_COINS_FILL
        );
        var coins = new Flight { Picture = Bg.assets.content.Sprite("coin"), Count = Coins };
        if (WasFull)
        {
            // A full piggy bank has no room for the coins.
            coins.Start(Node, Source, _piggyImage, _ => (coins with { Count = 1 }).Start(Node, _piggyImage, _floor));
            yield break;
        }
        coins.Start(Node, Source, _piggyImage);
        yield return Wait.Seconds(FillTime);
        ShowBalance(controller.balance + controller.boostValue, animate: true);
        // The added coins have no place of their own, so the bar shows them first.
        _progressBar.SetText($"+{Currency.Long(controller.GetBalanceWithBoost(controller.deltaBalance))}");
        yield return Wait.Seconds(FillTime + ReadTime);
        ShowBalance(controller.balance + controller.boostValue, animate: false);
        _fullCoins.Active = controller.isFull;
        if (controller.model.isNewIntervalReached && controller.GetCurrentInterval() is { } interval)
            yield return ShowGoods(interval.goods);
        controller.TryUpdatePlanAfterFillingPiggyInEndGame();
    }

    /// <summary>Shows how long a full piggy bank can still be broken. Before it is full, only its lounge shows the time.</summary>
    private void ShowTime(int seconds)
    {
        _timer.Active = controller is { isFull: true, isPiggyTimerVisible: true };
        _timerText.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_Short);
    }

    /// <summary>Shows by the bar's colour and a factor whether a boost or a rush is running.</summary>
    private void ShowHelp()
    {
        var (painter, factor) =
            controller.isBoostActive ? ("bar-gold", controller.boostMultiplier)
            : controller.isRushActive ? ("bar-rush", controller.rushMultiplier)
            : ("fill", 1);
        _progressBar.progressBar.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(painter);
        _factor.Active = factor != 1;
        _factorText.Text = $"×{factor:0.##}";
    }

    private void ShowBalance(long coins, bool animate)
    {
        var cap = controller.boostTotalCap;
        var full = cap == 0 ? 0 : (float)((double)coins / cap);
        _progressBar.SetText($"{Currency.Short(coins)}/{Currency.Short(cap)}");
        if (animate)
            _progressBar.SetValueAnimated(full, FillTime);
        else
            _progressBar.SetValue(full);
    }

    /// <summary>Lets new goods drop into the piggy bank.</summary>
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
