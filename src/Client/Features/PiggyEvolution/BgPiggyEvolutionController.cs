using System.Globalization;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank as the rest of the game knows it.</summary>
public class BgPiggyEvolutionController : PiggyEvolutionController
{
    private readonly FeatureTimer _serverTimer = new();
    private readonly FeatureTimer _timerBoost = new();
    private readonly FeatureTimer _timerRush = new();
    private bool _isPurchasing;

    public BgPiggyEvolutionController() => _serverTimer.onPlanTimerEnd.Add(SendGetPiggyDataCommand);

    /// <summary>A purchase was given up.</summary>
    public Signal onPurchaseCancelled { get; } = new();

    public Signal<int> onBoostTimerUpdate => _timerBoost.onPlanTimerUpdate;

    public Signal onBoostTimerEnd => _timerBoost.onPlanTimerEnd;

    public Signal<int> onRushTimerUpdate => _timerRush.onPlanTimerUpdate;

    public Signal onRushTimerEnd => _timerRush.onPlanTimerEnd;

    public int boostRemainingseconds => _timerBoost.remainingSeconds;

    public int rushRemainingSeconds => _timerRush.remainingSeconds;

    /// <summary>Coins that an advert would put into it.</summary>
    public long rewardedAdCoinsAmount => Advert?.Goods.Goods.OfType<GoodPiggyCoins>().Sum(good => good.Quantity) ?? 0;

    /// <summary>The player has opened it from the end of a game.</summary>
    public bool endGameBreakButtonClicked { get; set; }

    /// <summary>Its name at whoever takes the money.</summary>
    public string externalPackgeId => FormattableString.Invariant($"{model.cost}_usd_package");

    /// <summary>The game that has put something into it last.</summary>
    public long lastGameId { get; private set; }

    protected override int FeatureMinLevel => Bg.M.lobby.piggyMinLevel;

    private static IMSInteractionZone? Advert => Bg.C.ims.GetIZoneByLocation(BgIMSConsts.BANNER_PIGGY_VIDEO_BUTTON);

    public void SendGetPiggyDataCommand()
    {
        if (Bg.M.isNewPiggy)
            Bg.C.comms.SendAsync(BgMessages.Create<GetPiggyEvolutionDataCommand>())
                .Catch(error => OnRequestFailed("K1", error.Message))
                .Done();
    }

    public override void OnPlanMessageReceived(PiggyEvolutionModel plan)
    {
        // The end of a plan that was replaced means nothing.
        _serverTimer.StartTimer(plan.serverEndDate);
        base.OnPlanMessageReceived(plan);
        Bg.C.notifications.SendPiggyReminderNotification(plan.endDate);
        _timerBoost.StartTimer(isBoostActive ? plan.multiplierEndDate : 0);
        _timerRush.StartTimer(isRushActive ? plan.accumulationmultiplierEndDate : 0);
    }

    public override void OnEndGameMessageReceived(PiggyEvolutionEndGameModel game)
    {
        if (isInServerGracePeriod)
            return;
        lastGameId = game.gameId;
        base.OnEndGameMessageReceived(game);
    }

    public void OnErrorMessage(string code)
    {
        Release();
        if (code == "K1")
            ExitFeature();
    }

    /// <summary>Buys what is in it, or takes it when it costs nothing.</summary>
    public void Purchase(int eventId)
    {
        if (!hasPiggy || _isPurchasing || !(isFree || isValidForPurchase))
            return;
        _isPurchasing = true;
        if (isFree)
        {
            Bg.C.ims.SendClaimBonusData(model.packageId, model.packageMetadata, eventId)
                .Done(
                    () => { },
                    error =>
                    {
                        Bg.ReportError($"The piggy bank can't be broken: {error.Message}");
                        PurchaseCancelled();
                        SendGetPiggyDataCommand();
                    }
                );
            return;
        }
        Bg.C.store.OnPurchaseCancelled += PurchaseCancelled;
        Bg.C.store.BuyPackage(
            eventId,
            model.packageId,
            new PurchaseTrackingData(model.packageMetadata),
            PurchaseMethod.UserChoice
        );
    }

    /// <summary>There is an advert, and room for what it brings.</summary>
    public bool ValidateRewardedAd() => Bg.C.videoAds.IsRewardVideoAvailable() && !isFull && Advert != null;

    public string GetLocalPriceStr() =>
        Bg.M.player.useLocalPrices
            ? Bg.C.store.purchases.GetLocalizedPrice(model.cost.ToString(CultureInfo.InvariantCulture), model.packageId)
            : Currency.Format(model.cost, "USD", CurrencyFormat.LONG_2_DIGIT);

    public override void OnAdCoinsReceived(long coins)
    {
        EndPurchase();
        base.OnAdCoinsReceived(coins);
    }

    internal void OnPurchased(QuillmarGoodsList goods)
    {
        EndPurchase();
        OnPiggyBreakMessageReceived(goods);
    }

    internal override void OnLoungeLeft()
    {
        EndPurchase();
        base.OnLoungeLeft();
    }

    protected override void SendGetPlanCommand() => SendGetPiggyDataCommand();

    /// <summary>The plan tells everything, and an open lounge has just heard it.</summary>
    protected override void SendGetProgressCommand()
    {
        if (!isLoungeOpen)
            SendGetPiggyDataCommand();
    }

    /// <summary>Whoever is buying what is in it goes on.</summary>
    protected override void OnPlanEnded()
    {
        if (!_isPurchasing)
            WhenSeen(ExitFeature);
        AwaitNextPlan();
    }

    private void PurchaseCancelled()
    {
        EndPurchase();
        onPurchaseCancelled.Raise();
    }

    private void EndPurchase()
    {
        _isPurchasing = false;
        Bg.C.store.OnPurchaseCancelled -= PurchaseCancelled;
    }
}
