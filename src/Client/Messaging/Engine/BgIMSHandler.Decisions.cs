using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>What each decision of the message service means. Whatever it shows waits in the lobby's queue for its turn.</summary>
public sealed partial class BgIMSHandler
{
    /// <summary>Seconds in which a promotion shows what was just taken from it.</summary>
    private const float PromotionUpdateDelay = 0.5f;

    /// <summary>Decisions that open a popup of the game itself.</summary>
    private static readonly Dictionary<int, Func<IPromise<BgPopupBase>>> Popups = new()
    {
        [BgIMSConsts.DECISION_OPEN_CASHIER] = () => factory.CreateCashierPopup(),
        [BgIMSConsts.DECISION_OPEN_C4P_INFO_POPUP] = () =>
            CoinsForPointsInfoPopup.CreateAsync().Then(BgPopupBase (popup) => popup),
        [BgIMSConsts.DECISION_OPEN_INVITE] = () => BgIMSFactory.CreateSocialPopup(SocialPopup.Tab.Invite),
        [BgIMSConsts.DECISION_OPEN_SEND_GIFT] = () => BgIMSFactory.CreateSocialPopup(SocialPopup.Tab.SendGifts),
        [BgIMSConsts.DECISION_OPEN_RATEUS] = BgIMSFactory.CreateRateUsPopup,
        [BgIMSConsts.DECISION_SHOW_TROPHY_RING] = () => BgIMSFactory.CreateTrophiesPopup(TrophiesPopup.Tab.Rings),
        [BgIMSConsts.DECISION_SHOW_DICE_LOUNGE] = BgIMSFactory.CreateDiceQuestPopup,
        [BgIMSConsts.DECISION_SHOW_SEASONAL_ROOM] = BgIMSFactory.CreateDiceQuestPopup,
        [BgIMSConsts.DECISION_SHOW_DICE_INFO] = BgIMSFactory.CreateSeasonalDiceQuestInfoPopup,
        [BgIMSConsts.DECISION_SHOW_PROFILE] = () => factory.CreateUserProfilePopup(),
        [BgIMSConsts.DECISION_SHOW_AVATAR] = () => factory.CreateAvatarShop(),
        [BgIMSConsts.DECISION_SHOW_SETTING] = () => factory.CreateSettings(),
    };

    /// <summary>Decisions that show their first message as a popup of this kind.</summary>
    private static readonly Dictionary<int, BgIMSFactory.BgIMSPopupType> MessagePopups = new()
    {
        [BgIMSConsts.DECISION_SHOW_PO_SPIN] = BgIMSFactory.BgIMSPopupType.RafflePO,
        [BgIMSConsts.DECISION_SHOW_PO_SLOTS] = BgIMSFactory.BgIMSPopupType.SlotsPO,
    };

    /// <summary>Decisions that open something else when their turn comes.</summary>
    private static readonly Dictionary<int, Func<IPromise>> Steps = new()
    {
        [BgIMSConsts.DECISION_OPEN_MINI_GAME_PICK_1] = () => BgIMSFactory.LoadCollectibles(eViewState.gift),
        [BgIMSConsts.DECISION_SHOW_INVENTORY] = () => BgIMSFactory.LoadCollectibles(eViewState.pack),
        [BgIMSConsts.DECISION_SHOW_JOKER_INVENTORY] = () => BgIMSFactory.LoadCollectibles(eViewState.joker),
        [BgIMSConsts.DECISION_OPEN_VARIANT_ROOM] = () => VariantRoomPopup.OpenPopup(showImmediate: true),
        [BgIMSConsts.DECISION_OPEN_MINI_GAME] = () =>
            Promises.ToPromise(() => Bg.C.miniGames.OpenMiniGame(MiniGameModel.PlanType.Collectibles)),
        [BgIMSConsts.DECISION_OPEN_IDFA_COLLECTION] = () =>
            Promises.ToPromise(() => Bg.C.tracker.RequestIDFA(forceRequest: false)),
        [BgIMSConsts.DECISION_SHOW_GIFT_CALENDAR] = () => GiftCalendarPopup.OpenPopup(showImmediate: false),
    };

    /// <summary>The older piggy bank, for players who don't have the one with tiers.</summary>
    private static readonly Dictionary<int, Func<IPromise<BgPopupBase>>> OldPiggy = new()
    {
        [BgIMSConsts.DECISION_SHOW_PIGGY] = BgIMSFactory.CreatePiggyPopup,
        [BgIMSConsts.DECISION_SHOW_PIGGY_INFO] = BgIMSFactory.CreatePiggyInfoPopup,
    };

    /// <summary>Decisions that open the main view of a feature, where there is one.</summary>
    private static readonly Dictionary<int, Func<BgController, object>> Features = new()
    {
        [BgIMSConsts.DECISION_OPEN_ALBUM] = c => c.album,
        [BgIMSConsts.DECISION_OPEN_TOPICAL] = c => c.topical,
        [BgIMSConsts.DECISION_OPEN_PICKER] = c => c.picker,
        [BgIMSConsts.DECISION_SHOW_MONOPOLY] = c => c.monopoly,
        [BgIMSConsts.DECISION_SHOW_RACE] = c => c.raceEvolution,
        [BgIMSConsts.DECISION_SHOW_CRAFTING] = c => c.crafting,
        [BgIMSConsts.DECISION_SHOW_ACHIEVEMENT] = c => c.achievements,
        [BgIMSConsts.DECISION_SHOW_LAVA_QUEST] = c => c.lavaQuest,
        [BgIMSConsts.DECISION_SHOW_PUZZLE] = c => c.puzzle,
        [BgIMSConsts.DECISION_SHOW_SPECIAL_STICKERS] = c => c.specialStickers,
        [BgIMSConsts.DECISION_SHOW_TILE_MATCHING] = c => c.tileMatching,
        [BgIMSConsts.DECISION_SHOW_FORMULA] = c => c.formula,
        [BgIMSConsts.DECISION_SHOW_MILESTONE] = c => c.milestone,
        [BgIMSConsts.DECISION_SHOW_LEAGUES] = c => c.leagues,
        [BgIMSConsts.DECISION_SHOW_PIGGY] = c => c.piggyEvolution,
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_LOBBY] = c =>
            c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PICKER] = c => c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_PICKER),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_MONOPOLY] = c => c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_SNL] = c => c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_SNL),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_WINGO] = c => c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_BINGO),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_CRAFTING] = c => c.battlepass.Of(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_LOBBY] = c =>
            c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_PICKER] = c =>
            c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_PICKER),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_MONOPOLY] = c =>
            c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_SNL] = c => c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_SNL),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_WINGO] = c =>
            c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_BINGO),
        [BgIMSConsts.DECISION_SHOW_BATTLEPASS_PO_CRAFTING] = c =>
            c.battlepass.OfferOf(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),
    };

    private static readonly Dictionary<int, Func<BgController, object>> FeatureInfos = new()
    {
        [BgIMSConsts.DECISION_OPEN_TOPICAL_INFO] = c => c.topical,
        [BgIMSConsts.DECISION_OPEN_PICKER_INFO] = c => c.picker,
        [BgIMSConsts.DECISION_SHOW_MONOPOLY_INFO] = c => c.monopoly,
        [BgIMSConsts.DECISION_SHOW_PIGGY_INFO] = c => c.piggyEvolution,
    };

    /// <summary>What the service may decide though there is nothing to see.</summary>
    private static readonly int[] Ignored =
    [
        BgIMSConsts.DECISION_OPEN_INBOX,
        BgIMSConsts.DECISION_SHOW_ACHHIVMENT,
        BgIMSConsts.DECISION_SHOW_CHAT_BOT,
        BgIMSConsts.DECISION_SHOW_CRAFTING_SHOP,
    ];

    /// <summary>Decisions that open a plan which came with the messages.</summary>
    private static readonly Dictionary<int, Func<int, IPromise>> Plans = new()
    {
        [BgIMSConsts.DECISION_SHOW_FEATURE_GIFT_CALENDAR] = plan => Bg.C.imsFeatures.OpenGiftCalendarPopup(plan, false),
        [BgIMSConsts.DECISION_SHOW_FBB] = plan => Bg.C.imsFeatures.OpenFBBPopup(plan, false),
    };

    /// <summary>Places that the service knows and the lobby doesn't have.</summary>
    private static readonly string[] WithoutPlace =
    [
        BgIMSConsts.BANNER_LOBBY_LEFT,
        BgIMSConsts.BANNER_HEADER_LEFT_BUTTON,
        BgIMSConsts.BANNER_HEADER_BUY,
    ];

    /// <summary>Each is told once.</summary>
    private readonly HashSet<int> _unknownDecisions = [];

    /// <returns>Whether there is something to show.</returns>
    public bool HandleDecision(IMSDecision decision)
    {
        if (decision.Id == BgIMSConsts.DECISION_SHOW_POPUPS)
            return ShowPopups(decision);
        if (
            Popups.TryGetValue(decision.Id, out var popup)
            || (!Bg.M.isNewPiggy && OldPiggy.TryGetValue(decision.Id, out popup))
        )
        {
            lobbyQueue.AddPopupCommand(popup, PopupDisplayMode.AddLast);
            return true;
        }
        if (decision.Id == BgIMSConsts.DECISION_SHOW_CURRENT_CHALLENGE)
            return ShowCurrentChallenge();
        if (decision.Id == BgIMSConsts.DECISION_OPEN_PICKER && !Bg.C.picker.canOpenBoxes)
            return false;
        if (MessagePopups.TryGetValue(decision.Id, out var kind))
            return ShowMessage(decision, kind);
        if (Steps.TryGetValue(decision.Id, out var step))
        {
            lobbyQueue.AddCommand(BgIMSConsts.GetDecisionName(decision.Id)!, step);
            return true;
        }
        if (Plans.TryGetValue(decision.Id, out var openPlan))
            return ShowPlan(decision, openPlan);
        if (Features.TryGetValue(decision.Id, out var feature))
            return Queue(decision, feature, opened => opened.OpenPopupByDecision());
        if (FeatureInfos.TryGetValue(decision.Id, out feature))
            return Queue(decision, feature, opened => opened.OpenInfoPopup(false));
        if (decision.Id == BgIMSConsts.DECISION_SHOW_BANNERS)
            ShowBanners(decision);
        else if (decision.Id == BgIMSConsts.DECISION_SHOW_INTERSTITIAL_AD)
            return ShowAdvert();
        else if (!Ignored.Contains(decision.Id) && _unknownDecisions.Add(decision.Id))
            Bg.ReportError(
                $"[{Scene.Clock.Frame}] Not Implemented IMS Handler for Decision id:{decision.Id} name:{BgIMSConsts.GetDecisionName(decision.Id) ?? MESBase.GetOlderName("DECISION_", decision.Id)} decision:{decision}"
            );
        return false;
    }

    private void ShowBanners(IMSDecision decision)
    {
        var zones = GetIZones(decision.InteractionZoneIds);
        foreach (var zone in zones.Where(zone => WithoutPlace.Contains(zone.Location)))
            Bg.Report($"{GetType().Name} ShowBanners unsupported banner location:{zone.Location} {decision}");
        RemoveInvalidBanners(zones).Done();
    }

    /// <summary>Banners show themselves in their places; one whose button couldn't do anything is taken away.</summary>
    public IPromise RemoveInvalidBanners(IEnumerable<IMSInteractionZone> zones)
    {
        var hasChanged = false;
        return Promise
            .All(zones.Where(zone => zone.IsBanner).ToList().Select(Check))
            .Then(() =>
            {
                if (hasChanged)
                    RaiseDataChanged();
            });

        IPromise Check(IMSInteractionZone banner) =>
            ValidateAction(banner, 0)
                .Catch(error =>
                {
                    hasChanged |= RemoveBanner(banner);
                    Bg.Report($" Cancelled adding banner:{banner} action is invalid:{error.Message}");
                });
    }

    /// <returns>Whether there was an advert.</returns>
    private static bool ShowAdvert()
    {
        if (Bg.C.videoAds.IsInterstitialVideoAvailable())
            return Bg.C.videoAds.ShowInterstitialVideo();
        Bg.Report("DECISION_SHOW_INTERSTITIAL_AD error. videoAvailable: False");
        return false;
    }

    private bool ShowMessage(IMSDecision decision, BgIMSFactory.BgIMSPopupType kind)
    {
        if (GetIZones(decision.InteractionZoneIds.Take(1)) is not [var zone])
        {
            Bg.ReportError($"No izone for {BgIMSConsts.GetDecisionName(decision.Id)}");
            return false;
        }
        lobbyQueue.AddPopupCommand(() => factory.CreateImsPopup(zone, 0, kind), PopupDisplayMode.AddLast);
        return true;
    }

    private static bool ShowPlan(IMSDecision decision, Func<int, IPromise> open)
    {
        if (decision.Values is not [{ Length: > 0 } value, ..])
        {
            Bg.ReportError($"{BgIMSConsts.GetDecisionName(decision.Id)} names no plan");
            return false;
        }
        lobbyQueue.AddCommand(
            BgIMSConsts.GetDecisionName(decision.Id)!,
            () => open((int)JsonNode.Parse(value)!.AsObject().Long("pId"))
        );
        return true;
    }

    private static bool ShowCurrentChallenge()
    {
        if (Bg.M.lobby.GetActiveChallenge() == null)
        {
            Bg.ReportError("DECISION_SHOW_CURRENT_CHALLENGE No GetActiveChallenge");
            return false;
        }
        lobbyQueue.AddPopupCommand(() => ActiveChallengesPopup.CreateAsync(), PopupDisplayMode.AddLast);
        return true;
    }

    /// <returns>False for a feature that there isn't, or not now: the player gets something else instead.</returns>
    private static bool Queue(
        IMSDecision decision,
        Func<BgController, object> feature,
        Func<IMessagedFeature, IPromise> open
    )
    {
        if (feature(Bg.C) is not IMessagedFeature opened || opened is FeatureControllerBase { isPlanActive: false })
            return false;
        lobbyQueue.AddCommand(BgIMSConsts.GetDecisionName(decision.Id)!, () => open(opened));
        return true;
    }

    private bool ShowPopups(IMSDecision decision)
    {
        var mode = ResolvePopupDisplayMode(decision);
        var zones = GetIZones(decision.InteractionZoneIds);
        if (zones is [{ TemplateId: BgIMSConsts.TEMPLATE_INTERSTITIAL }])
            return ShowAdvert();
        zones = zones.FindAll(BgIMSFactory.CanCreate);
        if (zones is [var only] && (TryUpdatePromotion(only) || TryOpenInsideFeature(only)))
            return true;
        foreach (var zone in zones)
            lobbyQueue.AddPopupCommand(() => factory.CreateImsPopup(zone, 0), mode);
        return zones.Count > 0;
    }

    /// <summary>
    /// A promotion that is on the screen goes on with its newer state, and no second one opens. Another view has another promotion.
    /// </summary>
    private static bool TryUpdatePromotion(IMSInteractionZone zone)
    {
        if (
            zone.TemplateId != BgIMSConsts.TEMPLATE_BBF
            || Bg.C.popups.activePopup?.Node.Find<BundlePromotionView>()
                is not { promotionComponent: { } component } view
            || view.iZone.Source != zone.Source
        )
            return false;
        Timer.Delay(PromotionUpdateDelay, () => component.UpdateIZone(zone), () => view.IsDestroyed);
        return true;
    }

    /// <summary>
    /// A feature may want to have offers on top of itself, and not after it. What has to be the active popup waits for its turn:
    /// wheels and reels, pictures and bundles.
    /// </summary>
    internal static bool TryOpenInsideFeature(IMSInteractionZone zone)
    {
        if (
            BgIMSFactory.ResolveIMSPopupType(zone) != BgIMSFactory.BgIMSPopupType.Promotion
            || Bg.C.popups.activePopup is not IOpenPopupInsideFeature feature
            || !feature.ShouldOpenPopupInsideFeature(zone.TemplateId)
        )
            return false;
        factory
            .CreateImsPopup(zone, 0)
            .Done(
                popup => OpenPopupInsideFeature(popup, (BgPopupBase)feature),
                error => Bg.ReportError($"{zone} can't be shown:{error.Message}")
            );
        return true;
    }

    /// <summary>Shows a message on top of a feature, which is darkened meanwhile.</summary>
    public static void OpenPopupInsideFeature(BgPopupBase view, BgPopupBase parentPopup)
    {
        if (parentPopup.IsDestroyed)
            view.DestroyPopup();
        else
            Bg.C.popups.OpenPopupOnTop(view, parentPopup.Node, 100, false);
    }
}
