namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// Connects the village with the rest of the game: <c>Bg.M.goods</c> keeps its balances, the message service has its offers.
/// </summary>
public sealed class BgCraftingController : BaseCraftingController
{
    /// <summary>The seconds until spins that a game has brought are added to the balance.</summary>
    private const float SpinsDelay = 1;

    private CraftingSpinsAwardedNotificationModel? _awardedSpins;
    private bool _isSettingGoods;

    public BgCraftingController()
    {
        comms = new CraftingSocketComms(this, () => new CraftingRestComms(Bg.M.comms.url.restCheatsHost, this));
        Bg.M.goods.onChange.Add(CountGoods);
        GameController.OnGameControllerChange += () => Bg.C.game.onTurnStart += OnBGTurnStart;
    }

    protected override int FeatureMinLevel => Bg.M.lobby.craftingMinLevel;

    protected override long allSpins => Goods.Told(GoodCraftingSpins.CODE);

    private static GoodsModel Goods => Bg.M.goods;

    /// <summary>The address of the button's picture for a damaged village.</summary>
    public string ResolveSecondButtonImagePath() => Address((assetPaths as CraftingAssetsPaths)?.secondButtonImagePath);

    // Goods that are still flying to a balance aren't counted in it yet.

    public override void UpdateSpinsBalance(long balance) =>
        base.UpdateSpinsBalance(SetGoods(GoodCraftingSpins.CODE, balance));

    public override void UpdateTokenBalance(long balance) =>
        base.UpdateTokenBalance(SetGoods(GoodCraftingTokens.CODE, balance));

    public override void UpdateShieldsBalance(int balance) =>
        base.UpdateShieldsBalance((int)SetGoods(GoodCraftingShields.CODE, balance));

    protected override void AddSpins(long count) => Goods.Add(new(new GoodCraftingSpins(count)));

    protected override void AddTokens(long count) => Goods.Add(new(new GoodCraftingTokens(count)));

    protected override void AddShields(int count) => Goods.Add(new(new GoodCraftingShields(count)));

    public override void OpenSlots()
    {
        base.OpenSlots();
        ReportSlots(BgTrackedEvent.CraftingOpenSlots);
    }

    public override void ReportCloseSlotsEvent() => ReportSlots(BgTrackedEvent.CraftingCloseSlots);

    public override void OnCollectAttackCommandReceived(CraftingAttackModel result)
    {
        var (isFriend, isRevenge) = GetAttackViewHandler()?.IsCurrentUserFriendOrRevenge() ?? default;
        base.OnCollectAttackCommandReceived(result);
        Bg.ReportEvent(
            BgTrackedEvent.CraftingCollectAttackPrize,
            properties: new Dictionary<string, object?>
            {
                ["IsSuccess"] = !result.wasShielded,
                ["AmountWon"] = result.multipliedAwardedGoods.GetGood<GoodCraftingTokens>()?.Quantity ?? 0,
                ["IsRevenge"] = isRevenge,
                ["IsVsFriend"] = isFriend,
            }
        );
    }

    public override void OnCollectSpinsNotification(CraftingSpinsAwardedNotificationModel awarded)
    {
        _awardedSpins = awarded;
        Timer.Delay(SpinsDelay).Done(() => UpdateSpinsBalance(awarded.spinBalance));
    }

    public override void OnLoungePlaced()
    {
        base.OnLoungePlaced();
        ReportVillage(BgTrackedEvent.EnterCrafting);
    }

    /// <summary>
    /// Called when the player has taken what was bought: restores the stake that the player chose last, as far as their
    /// spins allow it.
    /// </summary>
    protected override void OnPurchaseTaken()
    {
        base.OnPurchaseTaken();
        GetSlotsView()?.UpdateCurrentMultiplierToMax();
    }

    protected override IBaseFeature CreateBaseFeature() => new CraftingBaseFeature(this);

    protected override void ExecuteIMSEvent(int triggerId)
    {
        if (!Bg.C.ims.TriggerEvent(triggerId))
            Bg.C.ims.ShowCashier();
    }

    /// <summary>
    /// Tells the player how many tokens are missing, and offers a spin of the slot machine, which can bring some.
    /// </summary>
    protected override void OnTokensMissing(long count) =>
        OutOfPopup.Open(
            new(GoodCraftingTokens.CODE, "bricks", "good-crafting_tokens")
            {
                Values = [count],
                Way = new("crafting spin", Spin),
            }
        );

    protected override void TriggerCraftingSpinInsufficiencyEvent()
    {
        base.TriggerCraftingSpinInsufficiencyEvent();
        Bg.ReportEvent(BgTrackedEvent.CraftingInsufficientSpins);
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        ReportVillage(BgTrackedEvent.ExitCrafting);
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_CRAFTING);
    }

    /// <summary>
    /// Called when a turn begins: shows the spins that the game has brought, but only in the opponent's turn, when the player has
    /// time to look.
    /// </summary>
    private void OnBGTurnStart()
    {
        var game = Bg.M.game;
        if (_awardedSpins is not { } awarded)
            return;
        if (awarded.gameId == game.gameId)
        {
            // The model still has the turn that has just ended. If that was the opponent's, the player's turn begins now.
            if (game.playerTurnsCount < 1 || game.isOpponentsTurn)
                return;
            var notice = Bg.assets.templates.craftingDoctor.Instantiate<CraftingSpinNotification>(Bg.V.effectsLayer);
            notice.SetSpinText($"{awarded.awardedSpins}");
            notice.PlayOpenAnim();
        }
        _awardedSpins = null;
    }

    private void Spin()
    {
        OpenSlots();
        GetSubView<SlotsViewHandler>()?.InvokeSpinPressed();
    }

    /// <returns>The balance that the player sees now.</returns>
    private long SetGoods(string code, long balance)
    {
        _isSettingGoods = true;
        Goods.Set(code, balance);
        _isSettingGoods = false;
        return Goods.Total(code);
    }

    private void CountGoods()
    {
        if (_isSettingGoods)
            return;
        var (spins, tokens) = (Goods.Total(GoodCraftingSpins.CODE), Goods.Total(GoodCraftingTokens.CODE));
        if (activePlan != null && spinBalance != spins)
            base.UpdateSpinsBalance(spins);
        if (progress == null)
            return;
        if (craftingTokensCount != tokens)
            base.UpdateTokenBalance(tokens);
        if (shieldsAmount != Goods[GoodCraftingShields.CODE])
            base.UpdateShieldsBalance(Goods[GoodCraftingShields.CODE]);
    }

    private void ReportSlots(BgTrackedEvent reported) =>
        Bg.ReportEvent(
            reported,
            properties: new Dictionary<string, object?>
            {
                ["SpinBalance"] = spinBalance,
                ["CurrentMultiplier"] = GetSlotsView()?.GetCurrentMultiplier() ?? 0,
            }
        );

    private void ReportVillage(BgTrackedEvent reported)
    {
        var (completed, broken) = GetProgressPoints();
        Bg.ReportEvent(
            reported,
            properties: new Dictionary<string, object?>
            {
                ["SpinBalance"] = spinBalance,
                ["TokenBalance"] = craftingTokensCount,
                ["CurrenTier"] = currentTier,
                ["CompletedUpgrades"] = completed,
                ["BrokenUpgrades"] = broken,
                ["ShieldAmount"] = shieldsAmount,
            }
        );
    }
}
