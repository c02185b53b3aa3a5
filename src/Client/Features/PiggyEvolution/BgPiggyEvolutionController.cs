using System.Globalization;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank in the game: its purchase, its adverts, and what games add to it.</summary>
public class BgPiggyEvolutionController : PiggyEvolutionController
{
    private readonly FeatureTimer _serverTimer = new();
    private readonly FeatureTimer _timerBoost = new();
    private readonly FeatureTimer _timerRush = new();

    /// <summary>Counts down to the beginning of the next boost or rush.</summary>
    private readonly FeatureTimer _timerNext = new();

    private bool _isPurchasing;

    public BgPiggyEvolutionController()
    {
        _serverTimer.onPlanTimerEnd.Add(() =>
        {
            if (!_isPurchasing)
                SendGetPiggyDataCommand();
        });
        _timerNext.onPlanTimerEnd.Add(() =>
        {
            FollowBonuses();
            // The lounge would take this for the next piggy bank, and hide the one that breaks.
            if (!isBreaking)
                onPlanChanged.Raise();
        });
    }

    /// <summary>Raised when a purchase of the piggy bank has ended without breaking it.</summary>
    public Signal onPurchaseCancelled { get; } = new();

    public Signal<int> onBoostTimerUpdate => _timerBoost.onPlanTimerUpdate;

    public Signal onBoostTimerEnd => _timerBoost.onPlanTimerEnd;

    public Signal<int> onRushTimerUpdate => _timerRush.onPlanTimerUpdate;

    public Signal onRushTimerEnd => _timerRush.onPlanTimerEnd;

    public int boostRemainingseconds => _timerBoost.remainingSeconds;

    public int rushRemainingSeconds => _timerRush.remainingSeconds;

    /// <summary>The coins that an advert would add to the piggy bank; 0 without one.</summary>
    public long rewardedAdCoinsAmount => Advert?.Goods.Goods.OfType<GoodPiggyCoins>().Sum(good => good.Quantity) ?? 0;

    /// <summary>Whether the player wants to open the piggy bank after the game, as soon as the lobby is shown.</summary>
    public bool endGameBreakButtonClicked { get; set; }

    /// <summary>The name of the purchase for the payment service.</summary>
    public string externalPackgeId => FormattableString.Invariant($"{model.cost}_usd_package");

    /// <summary>The id of the last game that the server has counted for the piggy bank; 0 before the first.</summary>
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
        _serverTimer.StartTimer(plan.serverEndDate);
        base.OnPlanMessageReceived(plan);
        if (!isFree)
            Bg.C.notifications.SendPiggyReminderNotification(plan.endDate);
        FollowBonuses();
    }

    public override void OnEndGameMessageReceived(PiggyEvolutionEndGameModel game)
    {
        if (isInServerGracePeriod)
            return;
        lastGameId = game.gameId;
        base.OnEndGameMessageReceived(game);
        if (!isPlanActive)
            SendGetPlanCommand();
    }

    public void OnErrorMessage(string code)
    {
        Release();
        if (code == "K1")
            ExitFeature();
    }

    /// <summary>Buys the content of the piggy bank, or takes it when it is free.</summary>
    public void Purchase(int eventId)
    {
        if (!isPlanActive || _isPurchasing || !(isFree || isValidForPurchase))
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

    /// <summary>Leaves the lounge for the lobby's room that suits the player, where a bubble leads to a table.</summary>
    public void PlayOn()
    {
        ExitFeature();
        if (Bg.V.lobby is { } lobby)
            lobby.roomGroupView.GoToRoom(Bg.M.lobby.GetRecommendedRoom()).Then(() => lobby.AskToPlay()).DoneQuietly();
    }

    /// <summary>Whether there is an advert, and room for its coins.</summary>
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

    /// <summary>
    /// Asks for the plan, which contains the progress. Does nothing for an open lounge, which has just got the plan.
    /// </summary>
    protected override void SendGetProgressCommand()
    {
        if (!isLoungeOpen)
            SendGetPiggyDataCommand();
    }

    /// <summary>
    /// Called when the piggy bank's time is up. A purchase that has begun goes on, and the next piggy bank is only asked for after
    /// it: the server would otherwise replace the one that the player is paying for.
    /// </summary>
    protected override void OnPlanTimerEnd()
    {
        if (_isPurchasing)
            return;
        WhenSeen(ExitFeature);
        AwaitNextPlan();
    }

    /// <summary>Starts the countdowns to the end of a boost and a rush that run, and to the beginning of the next one.</summary>
    private void FollowBonuses()
    {
        _timerBoost.StartTimer(isBoostActive ? model.multiplierEndDate : 0);
        _timerRush.StartTimer(isRushActive ? model.accumulationmultiplierEndDate : 0);
        long[] starts = [model.multiplierStartDate, model.accumulationMultiplierStartDate];
        // A second later the bonus certainly runs.
        _timerNext.StartTimer(1 + starts.Where(start => start >= Now.Seconds).DefaultIfEmpty().Min());
    }

    private void PurchaseCancelled()
    {
        EndPurchase();
        onPurchaseCancelled.Raise();
        // Only the purchase has kept the lounge open if the piggy bank's time is up.
        if (!isPlanActive)
            WhenSeen(ExitFeature);
    }

    private void EndPurchase()
    {
        if (_isPurchasing && !isPlanActive)
            AwaitNextPlan();
        _isPurchasing = false;
        Bg.C.store.OnPurchaseCancelled -= PurchaseCancelled;
    }
}
