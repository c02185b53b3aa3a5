using System.Collections;

namespace Kestrune.Client.Lobby;

/// <summary>The button that leads to the sticker albums. Won packs fly to it.</summary>
public class FooterButton_Collectibles : FooterButton, IGoodsTarget
{
    private const int Day = 86_400;

    /// <summary>The seconds before the album's end in which the button counts down to it.</summary>
    private const int LastTime = 10 * Day;

    /// <summary>The seconds after the album's beginning in which the button is marked as new.</summary>
    private const int FirstTime = 14 * Day;

    protected override string labelKey => "ALBUMS";

    public override int minLevel => Bg.M.lobby.albumMinLevel;

    protected override FeatureControllerBase? controller => Bg.C.album;

    protected override int remainingSeconds => Left <= LastTime ? (int)Left : 0;

    /// <summary>
    /// The text that the album has ended, which the button shows while the album can still be looked at; empty before
    /// that.
    /// </summary>
    protected override string notice => Left > 0 ? "" : "ENDED";

    protected override bool isNew => Left > LastTime && Now.Seconds - Album!.startDate < FirstTime;

    protected override int indicatorCount => Bg.C.album.totalPacksWithJokers;

    private static AlbumPreviewModel? Album => Bg.C.album.GetCurrentAlbumPreviewModel(includePostView: true);

    private static long Left => Album is { } album ? Math.Max(0, album.endDate - Now.Seconds) : 0;

    GoodsType IGoodsTarget.goodsType => GoodsType.Pack;

    string IGoodsTarget.goodName => "pack";

    SkiaSharp.SKPoint IGoodsTarget.targetPosition => button.Node.WorldCenter;

    bool IGoodsTarget.isActive => !IsDestroyed && button.Node.IsActiveInTree && Bg.C.goods.goodsShouldDeliverToLobby;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.album.onPacksInventoryChanged, UpdateView);
        listeners.Add(Bg.C.album.onActiveAlbumProgressChanged, UpdateView);
        Bg.C.goods.RegisterAsGoodsTarget(this);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.C.goods.UnregisterAsGoodsTarget(this);
    }

    protected override void OnClick() => Bg.C.album.OpenCurrentAlbumPopup();
}

/// <summary>The button that leads to the challenges. A bubble reminds the player when only the last one is left.</summary>
public class FooterButton_Challenges : FooterButton
{
    private const int HintTime = 6;

    private readonly FeatureTimer _untilNext = new();

    protected override string labelKey => "leaderboard challenges button txt";

    public override int minLevel => Bg.M.lobby.challengesMinLevel;

    protected override bool isRunning => Bg.C.missions.isOffered;

    /// <summary>
    /// The number of challenges whose prize can be collected. When there are none, 1 if the mission's own prize waits.
    /// </summary>
    protected override int indicatorCount =>
        Bg.C.missions.ResolveState(out var mission) == ChallengesPopup.State.None ? 0
        : mission!.challenges.Count(challenge => challenge.state == ChallengeModel.STATE_COMPLETED) is > 0 and var count
            ? count
        : mission.status == MissionModel.MissionStatus.COMPLETED ? 1
        : 0;

    protected override void OnClick() => Bg.C.missions.OpenChallenges();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onMissionsDataUpdate), OnMissionsUpdate);
        listeners.Add(_untilNext.onPlanTimerEnd, () => Bg.C.missions.GetMissionData(0));
        listeners.Add<BgPopupBase>(Bg.C.popups, nameof(BgPopupManager.onPopupAdded), OnPopup);
        Bg.C.missions.GetMissionData(3);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _untilNext.RemoveTimer();
    }

    private void OnPopup(BgPopupBase popup)
    {
        if (popup is ChallengesPopup)
            OnVisit();
    }

    private void OnMissionsUpdate()
    {
        UpdateView();
        AwaitNext();
        if (isOpen && Bg.M.lobby.eligibleForMissionsTooltip)
            Run(ShowHint());
    }

    private IEnumerator ShowHint()
    {
        yield return Wait.Seconds(1);
        // Popups after a game would cover the bubble until it is gone.
        yield return Wait.Until(() => Bg.C.popups.activePopup == null && Bg.V.GetLobbyQueue().isEmpty);
        if (!Bg.M.lobby.eligibleForMissionsTooltip)
            yield break;
        Bg.M.lobby.eligibleForMissionsTooltip = false;
        Bg.C.missions.ResolveState(out var mission);
        var isLast =
            mission is { status: MissionModel.MissionStatus.ACTIVE, challenges: [.., { state: "I" }] }
            && Now.Seconds < mission.endDate;
        // The badge says that a prize waits.
        if (isLast && indicatorCount == 0 && Bg.C.missions.ShowChallengesTooltip())
            Bg.C.tooltipBase.ShowTooltip(
                "challenge lobby tooltip txt",
                "",
                Node.Child("bubblePlace")!,
                new ToolTipBase.TooltipConfig { timeToShow = HintTime, isClickClose = true }
            );
    }

    /// <summary>Asks the server for the missions again as soon as one begins or ends.</summary>
    private void AwaitNext()
    {
        var next = Bg
            .M.lobby.missions.Values.SelectMany(mission => new[] { mission.startDate, mission.endDate })
            .Where(time => time >= Now.Seconds)
            .DefaultIfEmpty()
            .Min();
        _untilNext.StartTimer(next + 1);
    }
}

/// <summary>The button that leads to the achievements.</summary>
public class FooterButton_Achievements : FooterButton
{
    protected override string labelKey => "achievements lobby button txt";

    public override int minLevel => Bg.M.lobby.achievementsMinLevel;

    protected override FeatureControllerBase controller => Tasks;

    protected override int indicatorCount => Tasks.indicatorCount;

    protected override bool hasCount => false;

    private static BgAchievementsController Tasks => Bg.C.achievements;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Tasks.OnProgressChange, UpdateView);
        listeners.Add(Tasks.onTaskComplete, UpdateView);
        listeners.Add(Tasks.onTaskCollected, UpdateView);
        listeners.Add(Tasks.onItemBalanceChange, _ => UpdateView());
    }
}

/// <summary>The button that leads to the lobby's mini-game.</summary>
public class FooterButton_MiniGame : FooterButton
{
    private const int CLICKS_INTERVAL_TIME = 3000;

    protected override string labelKey => "minigame animal name";

    public override int minLevel => Bg.M.lobby.minigameMinLevel;

    protected override FeatureControllerBase controller => Bg.C.miniGames;

    protected override int indicatorCount => controller.indicatorCount;

    protected override bool hasCount => false;

    protected override int clicksInterval => CLICKS_INTERVAL_TIME;

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.miniGames.SendMiniGameGetActivePlansCommand();
    }

    protected override void OnClick() => Bg.C.miniGames.OpenMiniGame(MiniGameModel.PlanType.Lobby);
}

/// <summary>The button that leads to the rooms with variants of backgammon.</summary>
public class FooterButton_Variant : FooterButton
{
    private const int CLICKS_INTERVAL_TIME = 3000;

    protected override string labelKey => "VARIANTS";

    public override int minLevel => Bg.M.lobby.variantMinLevel;

    protected override bool isRunning => VariantRoomPopup.Validate();

    /// <summary>
    /// The message service's banner whose picture replaces the usual one on the button; null when there is none.
    /// </summary>
    private static IMSInteractionZone? Zone => Bg.C.ims.GetIZoneByLocation(BgIMSConsts.BANNER_FOOTER_VARIANT);

    protected override string picturePath => Zone?.Source ?? "";

    protected override int clicksInterval => CLICKS_INTERVAL_TIME;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
    }

    protected override IPromise<Sprite> LoadPicture(string path) => Zone!.LoadIMSSprite();

    protected override void OnClick() => VariantRoomPopup.OpenPopup(showImmediate: true);
}
