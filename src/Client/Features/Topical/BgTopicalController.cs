using System.Collections;

namespace Kestrune.Client.Features.Topical;

/// <summary>
/// The topical event: games bring items that open chests, one after another, and hearts from the chests lead to further prizes.
/// </summary>
public sealed class BgTopicalController : FeatureController<TopicalPlanModel, TopicalProgressDataModel>
{
    private readonly OwedGoods _owed;

    public BgTopicalController()
        : base("topical")
    {
        _owed = new(this);
        HasPlan("PA", TopicalParser.ParsePlan);
        HasAwards("PB", BaseFeatureParser.ParseAward);
        HasTables("PC");
        HasProgress("PD", TopicalParser.ParseProgress, new TopicalGetUserPlanProgressCommand());
        On(
            "PE",
            TopicalParser.ParseStageReward,
            OnUserStageRewarded,
            command: new TopicalCollectUserStagePrizesCommand()
        );
        On(
            "PG",
            TopicalParser.ParseCollected,
            OnCheckpointCollectDataReceived,
            command: new TopicalCollectProgressCheckPointCommand()
        );
    }

    /// <summary>Raised when a chest begins to open, so that the panels beside it fade.</summary>
    public Signal onChestOpenStart { get; } = new();

    /// <summary>Raised when an opened chest has given its goods, before the wheel draws the next chest.</summary>
    public Signal onChestEmptied { get; } = new();

    /// <summary>Raised when the wheel has drawn the next chest, which can now be shown.</summary>
    public Signal onWheelViewClose { get; } = new();

    /// <summary>Raised when the player has collected a prize for hearts, with its goods and its order id.</summary>
    public Signal<(QuillmarGoodsList Goods, int OrderId)> onCheckPointCollected { get; } = new();

    /// <summary>Whether the lounge shows how a chest opens, or the wheel that draws the next one.</summary>
    public bool isInWheel { get; private set; }

    public int itemBalance => progress?.itemBalance ?? 0;

    public int itemCap => progress?.stageThreshold ?? 0;

    /// <summary>
    /// How much of the chest the player has filled with items, from 0 to 1. It is 1 as long as no chest is known.
    /// </summary>
    public float itemProgression => itemCap < 1 ? 1 : Math.Clamp((float)itemBalance / itemCap, 0, 1);

    public bool canOpenChest => itemCap >= 1 && itemBalance >= itemCap;

    /// <summary>The id of the current chest's kind; -1 until it is known.</summary>
    public int currentChestAssetId => progress?.stageAssetId ?? -1;

    public IReadOnlyList<int> tables => progress?.tables ?? [];

    public int heartsBalance => progress?.checkpointBalance ?? 0;

    public IReadOnlyList<CheckPointData> checkPointsData => progress?.checkPoints ?? [];

    public IReadOnlyList<ChestLegend> chestsLegend => activePlan?.chestsLegend ?? [];

    /// <summary>1 until the player knows the festival, and while a chest can be opened or a prize for hearts collected; otherwise 0.</summary>
    public override int indicatorCount =>
        isNew || canOpenChest || checkPointsData.Any(point => point.state == CheckPointData.STATE_COMPLETE) ? 1 : 0;

    private bool isNew => !baseFeature.LoadKeyValue(TopicalLounge.SAVE_KEY_FTUE);

    protected override int FeatureMinLevel => Bg.M.lobby.TopicalMinLevel;

    /// <summary>
    /// Finds a table whose games bring items for the chests; null if there is none, or while a full chest waits to be opened.
    /// </summary>
    public override TableModel? FindTable() => canOpenChest ? null : base.FindTable();

    /// <summary>The index of a kind of chest on the wheel; -1 if the wheel doesn't show this kind.</summary>
    public int GetChestLegendIndex(int assetId) => ChestsOnWheel.FindIndex(chest => chest.chestId == assetId);

    public Sprite? GetChestIcon(int assetId) => skin?.sprites.GetValueOrDefault(IconOf(assetId));

    /// <summary>The template of the current chest's view; null if the skin lacks it.</summary>
    public Template? GetChestTemplate() => FindTemplate($"chestTemplate_{currentChestAssetId}");

    /// <summary>The addresses of the bundles with the chests' views. The lounge's own bundle can be added at the end.</summary>
    public List<string> GetBundleList(bool includeLounge)
    {
        var paths = activePlan?.chestsAssets.Select(chest => chest.bundlePath) ?? [];
        return [.. paths.Concat(includeLounge ? [assetPaths?.loungePath ?? ""] : []).Select(Address)];
    }

    /// <summary>Plays the current chest's own version of a sound, or else the usual sound.</summary>
    public void TryPlayChestAudioClip(string name)
    {
        var own = $"{name}_{currentChestAssetId}";
        baseFeature.PlaySound(skin?.sounds.ContainsKey(own) == true ? own : name);
    }

    public override void OnPlanMessageReceived(TopicalPlanModel plan)
    {
        var before = progress;
        base.OnPlanMessageReceived(plan);
        // A game that ended while the connection was lost may have filled the chest.
        if (before != null && progress == before && !isLoungeOpen)
            AskForProgress();
    }

    internal void AskForPlan() => SendGetPlanCommand();

    internal void AskForProgress() => SendGetProgressCommand();

    public void OpenChest()
    {
        // After signing in again, the player can click while a chest is still opening.
        if (!canOpenChest || !isInteractable || isInWheel)
            return;
        Hold("a chest", Send("PE", activePlan!.id));
    }

    /// <param name="index">The index of the prize in <see cref="checkPointsData"/>.</param>
    public void CollectCheckPoint(int index)
    {
        if (
            !isInteractable
            || isInWheel
            || checkPointsData.ElementAtOrDefault(index) is not { state: CheckPointData.STATE_COMPLETE } point
        )
            return;
        Hold("a prize", Send("PG", point.orderId));
    }

    public override void OnAwardDataReceived(AwardDataModel award)
    {
        if (progress is { } known)
            (known.itemBalance, known.stageThreshold) = (award.gameItemsBalance, award.stageThreshold);
        base.OnAwardDataReceived(award);
    }

    public override void OnPlanProgressMessageReceived(TopicalProgressDataModel received)
    {
        if (received.tables.Count > 0)
            Bg.C.tables.ResquestTablesAsync(received.tables).DoneQuietly();
        base.OnPlanProgressMessageReceived(received);
    }

    internal override void OnLoungeLeft()
    {
        isInWheel = false;
        base.OnLoungeLeft();
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_TOPICAL, deleteAfterTriggering: false);
    }

    /// <summary>
    /// Opens a full chest for a player in the lounge, and then collects the prizes that still wait. What further chests hold comes with
    /// the next plan, since somebody may have saved items for dozens of them.
    /// </summary>
    protected override void OnPlanTimerEnd()
    {
        if (isLoungeOpen && canOpenChest && !isTimeUp)
            OpenChest();
        else if (isLoungeOpen && !isInWheel)
            foreach (var point in checkPointsData.Where(point => point.state == CheckPointData.STATE_COMPLETE))
                Send("PG", point.orderId).OnSettled(Hold("a last prize").Dispose);
        base.OnPlanTimerEnd();
    }

    protected override void SendGetProgressCommand()
    {
        // The messages that are shown when the player leaves are requested now, so that they arrive in time.
        if (isOpening && !Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_CLOSE_TOPICAL}"))
            Bg.C.ims.RequestCloseTopicalLoungeData().DoneQuietly();
        if (activePlan != null)
            Send("PD", activePlan.id);
    }

    /// <summary>Loads the views and pictures of the lounge and of the chests.</summary>
    protected override async IPromise<FeatureSkin> LoadAssets(string address)
    {
        var bundles = GetBundleList(includeLounge: true).Where(path => path != "").Distinct().ToList();
        var found =
            bundles is [var only] && only == address
                ? await base.LoadAssets(address)
                : await Bg.C.assetBundles.LoadBundles(bundles)
                    ?? throw new InvalidDataException("topical feature skin is null");
        foreach (var chest in activePlan?.chestsAssets ?? [])
            if (chest.chestImagePath != "" && !found.sprites.ContainsKey(IconOf(chest.assetId)))
                await AddChestIconFromWeb(chest, found);
        return found;
    }

    protected override IBaseFeature CreateBaseFeature() => new TopicalBaseFeature(this);

    /// <summary>The chests on the wheel: those that have a picture.</summary>
    private List<ChestLegend> ChestsOnWheel => [.. chestsLegend.Where(chest => GetChestIcon(chest.chestId) != null)];

    private static string IconOf(int assetId) => $"chest_{assetId}";

    private static async IPromise AddChestIconFromWeb(ChestAssetData chest, FeatureSkin skin)
    {
        try
        {
            skin.sprites[IconOf(chest.assetId)] = await Bg.C.assetBundles.LoadSprite(Address(chest.chestImagePath));
        }
        catch (Exception error)
        {
            Bg.ReportError($"There is no picture of chest {chest.assetId}: {error.Message}");
        }
    }

    private void OnUserStageRewarded(TopicalStageRewardModel reward)
    {
        _owed.Add(reward.awardedGoods);
        if (progress is not { } known)
            return;
        (known.itemBalance, known.stageThreshold) = (reward.itemBalance, reward.nextStageThreshold);
        (known.stageAssetId, known.checkpointBalance) = (reward.nextStageAssetId, reward.checkpointBalance);
        if (reward.checkPoints.Count > 0)
            known.checkPoints = reward.checkPoints;
        if (reward.chestsLegend.Count > 0)
            activePlan!.chestsLegend = reward.chestsLegend;
        if (isLoungeOpen)
            baseFeature.StartRoutine(ShowOpening(reward.awardedGoods));
    }

    private IEnumerator ShowOpening(QuillmarGoodsList goods)
    {
        using var show = Hold("a chest that opens");
        isInWheel = true;
        onChestOpenStart.Raise();
        if (GetSubView<TopicalActiveChestView>() is { } chest)
            yield return chest.ChestOpenRoutine(goods, _owed);
        onChestEmptied.Raise();
        if (GetSubView<IFeatureWheel>() is { } wheel)
            yield return wheel.InitWithSpinStart(
                baseFeature,
                isDoubled: false,
                ChestsOnWheel.ConvertAll(kind => GetChestIcon(kind.chestId)!),
                GetChestLegendIndex(currentChestAssetId),
                new()
            );
        _owed.Pay();
        isInWheel = false;
        show.Dispose();
        onWheelViewClose.Raise();
        // The plan has ended meanwhile, and new hearts may have reached a prize.
        if (isTimeUp)
            OnPlanTimerEnd();
    }

    private void OnCheckpointCollectDataReceived(TopicalCollectCheckPointModel collected)
    {
        if (progress != null && collected.checkPoints.Count > 0)
            progress.checkPoints = collected.checkPoints;
        _owed.Add(collected.goods);
        onCheckPointCollected.Raise((collected.goods, collected.checkpointOrderId));
    }

    /// <summary>Lets the goods of a collected prize fly from the given container to where they are counted.</summary>
    internal void Deliver(Node container, QuillmarGoodsList goods)
    {
        baseFeature.StartRoutine(Fly());

        IEnumerator Fly()
        {
            // The notice that time is up would otherwise cover the last prizes.
            using var show = isTimeUp ? Hold("a last prize") : null;
            yield return _owed.Deliver(container, goods);
        }
    }
}

/// <summary>The services of the topical event. In the list of chests, goods are shown without amounts.</summary>
public sealed class TopicalBaseFeature(BgTopicalController topical) : FeatureServices(topical)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        Bg.C.goods.PopulateGoods(
            container,
            goods,
            goodsPrize == eGoodsPrize.gacha
                ? new TopicalLegendGoodsTemplates()
                : new PromotionGoodsTemplates_OneSizeWithCoins(),
            CurrencyFormat.SHORT_GROUP
        );
}
