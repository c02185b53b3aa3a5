/*
 * Maps each action number to a ZoneAction, which pairs a check with the work to do. Callers look a
 * number up in the table, can ask Validate whether the action can be offered, and call Run with
 * the message and the button's index. Small builder methods below the table make entries that
 * share a shape, such as those needing the lobby, starting a purchase or opening a battle pass.
 * The remaining methods do the work that is too long for a lambda, and read what they need from
 * the message's action at that index or from its lists of ids. State lives in Bg.C, Bg.M and Bg.V,
 * read when an action is checked or run.
 */
using static Kestrune.Client.Messaging.BgIMSConsts;

namespace Kestrune.Client.Messaging;

/// <summary>The actions that buttons of messages can have, by the numbers that the server gives them.</summary>
internal static class ZoneActions
{
    /// <summary>
    /// Filled once, when the class is first used, so an entry must not read Bg.C, Bg.M or Bg.V
    /// outside its lambdas: the value would be fixed from then on. The entries are set through the
    /// indexer, so two constants with the same number wouldn't throw; the later entry would
    /// silently replace the earlier one. Where an entry uses "with", it keeps the builder's Run and
    /// replaces only the check. An entry without Validate has no check at all.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, ZoneAction> All = new Dictionary<int, ZoneAction>
    {
        [ACTION_OPEN_CASHIER] = new((_, _) => OpenCashier(), (_, _) => BgIMSFactory.ValidateCashier()),
        [IMSController.ACTION_DIRECT_BUY] = Buy(PurchaseMethod.UserChoice),
        [ACTION_EXTERNAL_PURCHASE_OFFER] = Buy(PurchaseMethod.DirectExternal) with
        {
            Validate = (_, _) => ValidateWebStore(),
        },
        [ACTION_INTERNAL_PURCHASE_OFFER] = Buy(PurchaseMethod.DirectInternal),
        [ACTION_OPEN_POPUP] = new(OpenChild, (zone, _) => ValidateChild(zone)),
        [ACTION_OPEN_EXTERNAL_URL] = new(OpenPage),
        [ACTION_OPEN_LEADERBOARD] = InLobby(OpenLeaderboard),
        [ACTION_CLOSE_CONTINUE] = new((zone, _) => Promises.ToPromise(() => CloseMessage(zone))),
        [ACTION_OPEN_TABLE] = InLobby((zone, _) => OpenTable(zone)),
        [ACTION_CLAIM_BONUS] = new((zone, index) => Bg.C.ims.SendClaimBonusData(zone, index)),
        [ACTION_SHOW_PROFILE] = ZoneAction.Show(
            () => Factory.CreateUserProfilePopup(),
            BgIMSFactory.ValidateUserProfilePopup
        ),
        [ACTION_SHOW_AVATAR] = ZoneAction.Show(() => Factory.CreateAvatarShop()),
        [ACTION_SHOW_SETTING] = ZoneAction.Show(() => Factory.CreateSettings()),
        [ACTION_SHOW_PIGGY] = OfPiggy(
            ZoneAction.Open(c => c.piggyEvolution),
            ZoneAction.Show(BgIMSFactory.CreatePiggyPopup, BgIMSFactory.ValidatePiggyPopup)
        ),
        [ACTION_SHOW_PIGGY_INFO] = OfPiggy(
            ZoneAction.OpenInfo(c => c.piggyEvolution),
            ZoneAction.Show(BgIMSFactory.CreatePiggyInfoPopup, BgIMSFactory.ValidatePiggyPopup)
        ),
        [ACTION_OPEN_FB_INVITE_FRIENDS] = ShowSocial(SocialPopup.Tab.Invite),
        [ACTION_OPEN_INVITE] = ShowSocial(SocialPopup.Tab.Invite),
        [ACTION_OPEN_SEND_GIFT] = ShowSocial(SocialPopup.Tab.SendGifts),
        [ACTION_SHOW_PLAY_WITH_FRIEND] = ShowSocial(SocialPopup.Tab.PlayWithFriends),
        [ACTION_FB_CONNECT] = new((_, _) => Bg.C.facebook.Login(true).Then(_ => Bg.C.lobby.LoginRequest(true))),
        [ACTION_OPEN_RATEUS] = ZoneAction.Show(BgIMSFactory.CreateRateUsPopup, BgIMSFactory.ValidateRateUsPopup),
        [ACTION_SHOW_REWARDED_VIDEO] = new(ShowVideo, (_, _) => BgIMSFactory.ValidateVideoAds()),
        [ACTION_CLAIM_REWARDED_VIDEO] = new(ShowVideo, (_, _) => BgIMSFactory.ValidateVideoAds()),
        [ACTION_OPEN_IDFA_COLLECTION] = new(
            (_, _) => Promises.ToPromise(() => Bg.C.tracker.RequestIDFA(forceRequest: false))
        ),
        [ACTION_OPEN_DEVICE_NOTIFICATION_MENU] = new(
            (_, _) => Promises.ToPromise(Bg.C.notifications.OpenDeviceSettingsMenu),
            (_, _) => BgIMSFactory.ValidateNotificationStatus()
        ),
        [ACTION_SHOW_TROPHY_RING] = ShowTrophies(TrophiesPopup.Tab.Rings),
        [ACTION_SHOW_TROPHY_DICE] = ShowTrophies(TrophiesPopup.Tab.Dice),
        [ACTION_SHOW_DICE_LOUNGE] = Quest,
        [ACTION_OPEN_SEASONAL_ROOM] = Quest,
        [ACTION_SHOW_DICE_INFO] = QuestInfo,
        [ACTION_OPEN_SEASONAL_INFO] = QuestInfo,
        [ACTION_OPEN_DYNAMIC_QUEST_LOUNGE] = new(
            (_, _) => Promises.ToPromise(() => QuestFactory.OpenCurrentQuest(true))
        ),
        [ACTION_SHOW_PO_SPIN] = ShowMessage(BgIMSFactory.BgIMSPopupType.RafflePO) with
        {
            Validate = (zone, _) => BgIMSFactory.ValidateRafflePOPopup(zone),
        },
        [ACTION_SHOW_PO_SLOTS] = ShowMessage(BgIMSFactory.BgIMSPopupType.SlotsPO),
        [ACTION_OPEN_C4P_INFO_POPUP] = ZoneAction
            .Show(() => CoinsForPointsInfoPopup.CreateAsync().Then(BgPopupBase (popup) => popup))
            .Unoffered("No ACTION_OPEN_C4P_INFO_POPUP"),
        [ACTION_OPEN_MINI_GAME_PICK_1] = ShowAlbum(eViewState.gift),
        [ACTION_OPEN_INVENTORY] = ShowAlbum(eViewState.pack),
        [ACTION_OPEN_JOKER_INVENTORY] = ShowAlbum(eViewState.joker),
        [ACTION_OPEN_GIFT_CALENDAR] = new((_, _) => GiftCalendarPopup.OpenPopup(showImmediate: true)),
        [ACTION_OPEN_FEATURE_CRAFTING_SHOP] = new((_, _) => Promise.Resolved()),
        [ACTION_OPEN_GAME_HUB_URL] = new((_, _) => OpenGameHub()),
        [ACTION_SHOW_MISSION] = InLobby(
            (_, _) =>
                Bg
                    .C.popups.DisplayPopup(() => ChallengesPopup.CreateAsync(), PopupDisplayMode.ShowAndRemove)
                    .ToPromise()
        ),
        [ACTION_OPEN_CONTEST] = ZoneAction
            .Show(() =>
                BgIMSFactory.ValidateOpenContest().Then(() => Promise.Resolved<BgPopupBase>(ContestPopup.Create()))
            )
            .Unoffered(OnlyByMessage),
        [ACTION_GOTO_ROOM] = new(
            (zone, index) => FindRoom(zone, index).Then(room => Bg.V.lobby!.roomGroupView.GoToRoom(room)),
            (zone, index) => FindRoom(zone, index).ToPromise()
        ),
        [ACTION_IMS_EXCHANGE] = new((zone, index) => Bg.C.ims.ExecuteImsExchangeAction(zone, index)),
        [ACTION_OPEN_ALBUM] = ZoneAction.Open(c => c.album),
        [ACTION_OPEN_TOPICAL] = ZoneAction.Open(c => c.topical),
        [ACTION_OPEN_TOPICAL_INFO] = ZoneAction.OpenInfo(c => c.topical),
        [ACTION_OPEN_PICKER] = ZoneAction.Open(c => c.picker),
        [ACTION_OPEN_PICKER_INFO] = ZoneAction.OpenInfo(c => c.picker),
        [ACTION_OPEN_MONOPOLY] = ZoneAction.Open(c => c.monopoly),
        [ACTION_OPEN_MONOPOLY_INFO] = ZoneAction.OpenInfo(c => c.monopoly),
        [ACTION_OPEN_BINGO] = ZoneAction.Open(c => c.bingo),
        [ACTION_OPEN_MINI_GAME] = MiniGame,
        [ACTION_CLAIM_BONUS_OPEN_TABLE] = MiniGame.Unoffered(OnlyByMessage),
        [ACTION_CLAIM_DYNAMIC_BONUS] = MiniGame.Unoffered(OnlyByMessage),
        [ACTION_OPEN_CASINO_SLOTS] = InLobby(
            (zone, index) =>
                Promises.ToPromise(() =>
                    Bg.C.sideGames.StartMiniGame(
                        zone.ActionAt(index)?.Value?.Value == nameof(BgSideGamesController.SideGames.Slots5)
                            ? BgSideGamesController.SideGames.Slots5
                            : BgSideGamesController.SideGames.Slots3
                    )
                )
        ),
        [ACTION_OPEN_RACE] = ZoneAction.Open(c => c.raceEvolution),
        [ACTION_OPEN_FEATURE_CRAFTING] = ZoneAction.Open(c => c.crafting),
        [ACTION_OPEN_SNL] = ZoneAction.Open(c => c.snl),
        [ACTION_OPEN_ACHIEVEMENTS] = ZoneAction.Open(c => c.achievements),
        [ACTION_OPEN_FEATURE_GIFT_CALENDAR] = new(
            (zone, index) => Bg.C.imsFeatures.OpenGiftCalendarPopup(PlanOf(zone, index), showImmediate: true)
        ),
        [ACTION_OPEN_FEATURE_FBB] = new(
            (zone, index) => Bg.C.imsFeatures.OpenFBBPopup(PlanOf(zone, index), showImmediate: true)
        ),
        [ACTION_OPEN_LAVA_QUEST] = ZoneAction.Open(c => c.lavaQuest),
        [ACTION_OPEN_PUZZLE] = ZoneAction.Open(c => c.puzzle),
        [ACTION_OPEN_SPECIAL_STICKERS] = ZoneAction.Open(c => c.specialStickers),
        [ACTION_OPEN_TILE_MATCHING] = ZoneAction.Open(c => c.tileMatching),
        [ACTION_OPEN_FORMULA_MATCH] = ZoneAction.Open(c => c.formula),
        [ACTION_OPEN_MILESTONE] = ZoneAction.Open(c => c.milestone).Unoffered(OnlyByMessage),
        [ACTION_OPEN_LEAGUES] = ZoneAction.Open(c => c.leagues).Unoffered(OnlyByMessage),
        [ACTION_OPEN_FEATURE_BATTLEPASS_LOBBY] = Pass(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PICKER] = Pass(BattlepassPlanTypes.PLAN_TYPE_PICKER),
        [ACTION_OPEN_FEATURE_BATTLEPASS_MONOPOLY] = Pass(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
        [ACTION_OPEN_FEATURE_BATTLEPASS_SNL] = Pass(BattlepassPlanTypes.PLAN_TYPE_SNL),
        [ACTION_OPEN_FEATURE_BATTLEPASS_WINGO] = Pass(BattlepassPlanTypes.PLAN_TYPE_BINGO),
        [ACTION_OPEN_FEATURE_BATTLEPASS_CRAFTING] = Pass(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_LOBBY] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_PICKER] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_PICKER),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_MONOPOLY] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_SNL] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_SNL),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_WINGO] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_BINGO),
        [ACTION_OPEN_FEATURE_BATTLEPASS_PO_CRAFTING] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),
    };

    /// <summary>
    /// The rejection reason for entries marked Unoffered; their Run still works. As a constant it
    /// is already there when the table above is filled, whereas a static readonly field declared
    /// here would still be null at that moment.
    /// </summary>
    private const string OnlyByMessage = "only another message leads there";

    /// <summary>
    /// Read anew on each use, and in this class only from inside lambdas and methods, so that
    /// filling the table doesn't need Bg.C to be ready.
    /// </summary>
    private static BgIMSFactory Factory => Bg.C.ims.imsFactory;

    /// <summary>
    /// A property, not a field, because static fields are initialised in the order of the text: a
    /// field below the table would still be null when the table reads it. ToPromise drops the value
    /// that the validation yields, as Show takes a check without a result.
    /// </summary>
    private static ZoneAction Quest =>
        ZoneAction.Show(BgIMSFactory.CreateDiceQuestPopup, () => BgIMSFactory.ValidateDiceQuestPopup().ToPromise());

    /// <summary>
    /// Shares the check of Quest, so the explanation is offered under the same condition as the
    /// quest popup itself.
    /// </summary>
    private static ZoneAction QuestInfo =>
        ZoneAction.Show(
            BgIMSFactory.CreateSeasonalDiceQuestInfoPopup,
            () => BgIMSFactory.ValidateDiceQuestPopup().ToPromise()
        );

    /// <summary>
    /// Ignores the message and the button: the plan is Lobby in each case. Three numbers lead here,
    /// and two of them are marked Unoffered in the table, which changes their check but not what
    /// they open.
    /// </summary>
    private static ZoneAction MiniGame =>
        new((_, _) => Promises.ToPromise(() => Bg.C.miniGames.OpenMiniGame(MiniGameModel.PlanType.Lobby)));

    /// <summary>
    /// The pass is looked up by its plan when the button is clicked, not when the table is filled.
    /// There is no check, so a message with this action isn't held back here.
    /// </summary>
    private static ZoneAction Pass(int plan) => ZoneAction.Open(c => c.battlepass.Of(plan));

    /// <summary>
    /// The counterpart of Pass that opens the offer belonging to the same plan, through OfferOf
    /// instead of Of.
    /// </summary>
    private static ZoneAction PassOffer(int plan) => ZoneAction.Open(c => c.battlepass.OfferOf(plan));

    /// <summary>
    /// No check is passed, so Show supplies one that resolves at once. The tab is fixed when the
    /// table is filled, while the popup is created on each run.
    /// </summary>
    private static ZoneAction ShowSocial(SocialPopup.Tab tab) =>
        ZoneAction.Show(() => BgIMSFactory.CreateSocialPopup(tab));

    /// <summary>
    /// The lobby is checked only in Validate. Unlike with InLobby, Run doesn't repeat that check
    /// before it creates the popup.
    /// </summary>
    private static ZoneAction ShowTrophies(TrophiesPopup.Tab tab) =>
        ZoneAction.Show(() => BgIMSFactory.CreateTrophiesPopup(tab), BgIMSFactory.ValidateLobby);

    /// <summary>
    /// The page matters only to Run; the check is the same for each page. Run returns the promise
    /// of LoadCollectibles directly instead of going through DisplayPopup.
    /// </summary>
    private static ZoneAction ShowAlbum(eViewState page) =>
        new((_, _) => BgIMSFactory.LoadCollectibles(page), (_, _) => BgIMSFactory.ValidateAlbumView());

    /// <summary>An action that shows its message as a popup of this kind.</summary>
    private static ZoneAction ShowMessage(BgIMSFactory.BgIMSPopupType kind) =>
        new(
            (zone, index) =>
                Bg
                    .C.popups.DisplayPopup(
                        () => Factory.CreateImsPopup(zone, index, kind),
                        PopupDisplayMode.ShowAndRemove
                    )
                    .ToPromise()
        );

    /// <summary>
    /// Gives 0 when no action is found at the index or the action has no value, so the feature is
    /// still opened, with plan 0, instead of the click failing.
    /// </summary>
    private static int PlanOf(IMSInteractionZone zone, int index) => zone.ActionAt(index)?.Value?.PlanId ?? 0;

    /// <summary>
    /// Wraps an action that works only in the lobby. The check is made twice on purpose: Validate
    /// decides about offering, and Run repeats it because the player may have left the lobby before
    /// clicking. If the second check rejects, the wrapped action isn't started and the caller gets
    /// that rejection.
    /// </summary>
    private static ZoneAction InLobby(Func<IMSInteractionZone, int, IPromise> run) =>
        new(
            (zone, index) => BgIMSFactory.ValidateLobby().Then(() => run(zone, index)),
            (_, _) => BgIMSFactory.ValidateLobby()
        );

    /// <summary>An action that depends on the player's kind of piggy bank: with tiers, or the old one.</summary>
    private static ZoneAction OfPiggy(ZoneAction withTiers, ZoneAction old)
    {
        // Both lambdas call Chosen themselves, so the check and the run each follow the kind of
        // bank that holds at that moment. The variant with tiers comes from Open or OpenInfo,
        // which set no Validate, so its check resolves at once; the old one brings
        // ValidatePiggyPopup.
        return new(
            (zone, index) => Chosen().Run(zone, index),
            (zone, index) => Chosen().Validate?.Invoke(zone, index) ?? Promise.Resolved()
        );

        // Has to stay a function: evaluated once while the table is filled, it would tie the
        // action to the value that isNewPiggy had then.
        ZoneAction Chosen() => Bg.M.isNewPiggy ? withTiers : old;
    }

    /// <summary>Opens the store; after a game, that happens in the lobby.</summary>
    private static IPromise OpenCashier()
    {
        // Without a summary on screen the store is shown directly, and the returned promise is
        // that of the display.
        if (Bg.C.game.GetSummary() is not { } summary)
            return Bg.C.ims.DisplayCashier(PopupDisplayMode.ShowAndRemove);
        // The summary is told what should follow the game, and the store is opened from there. The
        // promise below therefore resolves before the store appears.
        summary.CloseSummary(SummaryPopupBase.PostGameAction.BuyCoins);
        return Promise.Resolved();
    }

    /// <summary>An action that starts a purchase. The store's controller deals with its end.</summary>
    private static ZoneAction Buy(PurchaseMethod method) =>
        new(
            (zone, index) =>
            {
                // A button without an action or value gives a rejected promise, before anything
                // reaches the store.
                if (zone.ActionAt(index)?.Value is not { } package)
                    return Promises.Reject("ExecuteDirectBuyAction: could not find action or multi action");
                // OriginMetadata is what OpenChild writes into a message opened from another one,
                // so the tracking data names both the message that sold the package and the one
                // that led to it.
                Bg.C.store.BuyPackage(
                    zone.OpeningEventId,
                    package.Value,
                    new PurchaseTrackingData(zone.Metadata, zone.OriginMetadata, package, zone.PopupIndex),
                    method
                );
                // Resolves as soon as the purchase has been started, so callers must not take it
                // as a sign that the player has paid.
                return Promise.Resolved();
            }
        );

    private static IPromise ValidateWebStore()
    {
        // Both values are read before the decision, so that the rejection can report both. With a
        // store that is available to a player who isn't eligible, the text ends in
        // "appChargeAvailable:True isEligible:False".
        var (isAvailable, isEligible) = (Bg.C.appCharge.isAvailable, Bg.C.appCharge.IsEligible());
        return isAvailable && isEligible
            ? Promise.Resolved()
            : Promises.Reject($"Cant Buy External store. appChargeAvailable:{isAvailable} isEligible:{isEligible}");
    }

    /// <summary>Shows a video for which the message gives a reward, or tells that there is none.</summary>
    private static IPromise ShowVideo(IMSInteractionZone zone, int index)
    {
        // A missing action or value becomes an empty code, which the condition below treats like
        // having no video.
        var code = zone.ActionAt(index)?.Value?.Value ?? "";
        // Both conditions are needed: without a code there is no reward to ask for, so even when a
        // video is ready the player gets the popup about the unavailable reward.
        if (code != "" && Bg.C.videoAds.IsRewardVideoAvailable())
            Bg.C.videoAds.ShowRewardedVideo(zone, code);
        else
            Bg.C.popups.DisplayPopup(UnavailableRewardPopup.Create(), PopupDisplayMode.ShowAndRemove);
        // Resolves in both cases without waiting for the video or the popup to end.
        return Promise.Resolved();
    }

    /// <summary>
    /// Opens the game hub in the browser. The address holds the player's token, so it has to be encrypted, and isn't logged.
    /// </summary>
    private static IPromise OpenGameHub()
    {
        // This test comes before the token is appended, so a missing path or one with plain http
        // ends in a rejection and the token isn't sent. The case of the scheme doesn't matter.
        if (Bg.M.lobby.gameHubPath is not { } hub || !hub.StartsWith("https://", StringComparison.OrdinalIgnoreCase))
            return Promise.Rejected(new NotSupportedException("there is no game hub"));
        // Nothing is put between the two, so the path has to end exactly where the token belongs.
        Bg.C.web.OpenUrl(hub + Bg.M.player.token);
        return Promise.Resolved();
    }

    private static void CloseMessage(IMSInteractionZone zone)
    {
        // Close returns false when it hasn't closed this message; then the popup service is asked
        // to close its popup instead.
        if (!BgIMSHandler.Close(zone))
            Bg.C.popups.ClosePopUp();
    }

    private static IPromise OpenChild(IMSInteractionZone zone, int index)
    {
        var child = FindChild(zone);
        // Must be set before the child is shown in either way below, because a purchase made from
        // the child reports this metadata as its origin.
        child.OriginMetadata = zone.Metadata;
        // A feature's popup may take the child on top of itself. In that case it is already shown,
        // and a second popup must not be queued.
        if (BgIMSHandler.TryOpenInsideFeature(child))
            return Promise.Resolved();
        // A player who has only looked at the tables of a room comes back to the rooms afterwards.
        var mode =
            Bg.C.popups.activePopup is VariantRoomPopup ? PopupDisplayMode.ShowAndKeep : PopupDisplayMode.ShowAndRemove;
        return Bg.C.popups.DisplayPopup(() => Factory.CreateImsPopup(child, index), mode).ToPromise();
    }

    /// <summary>
    /// Checks the child and not the message with the button, so a message is offered only if what
    /// it opens can be shown. The check uses index 0, whichever button is asked about.
    /// </summary>
    private static IPromise ValidateChild(IMSInteractionZone zone) => Factory.ValidateImsPopup(FindChild(zone), 0);

    /// <summary>The message that the button of the given message opens.</summary>
    private static IMSInteractionZone FindChild(IMSInteractionZone zone) =>
        zone.ChildIds.FirstOrDefault() is not { Length: > 0 } id
            ? throw new KeyNotFoundException("iZone.ChildIds is empty.")
            : Bg.C.ims.imsHandler.GetIZone(id)
                ?? throw new KeyNotFoundException($"interactionZones doesnt contain:{id}");

    /// <summary>Opens a web page. The service sends the address with escapes.</summary>
    private static IPromise OpenPage(IMSInteractionZone zone, int index)
    {
        // Turns escapes back into characters, so "%3A%2F%2F" becomes "://".
        Bg.C.web.OpenUrl(Uri.UnescapeDataString(zone.ActionsList[0].Value?.Value ?? ""));
        return Promise.Resolved();
    }

    private static IPromise OpenLeaderboard(IMSInteractionZone zone, int index)
    {
        // TryParse also accepts digits, and succeeds for a number that no tab has; IsDefined
        // catches that case. A missing value fails in TryParse already.
        if (
            !Enum.TryParse<LeaderboardsPopup.Tab>(zone.ActionAt(index)?.Value?.Value, out var tab)
            || !Enum.IsDefined(tab)
        )
        {
            Bg.ReportError($"leaderboardId:{zone.ActionAt(index)?.Value?.Value} is not a valid tab");
            // An unknown tab is reported, but the player still gets a leaderboard instead of a
            // click without effect.
            tab = LeaderboardsPopup.Tab.Friends;
        }
        return Bg
            .C.popups.DisplayPopup(() => LeaderboardsPopup.CreateAsync(tab), PopupDisplayMode.ShowAndRemove)
            .ToPromise();
    }

    /// <summary>Opens the first of the tables that the message names.</summary>
    private static IPromise OpenTable(IMSInteractionZone zone)
    {
        var ids = zone.TableIds;
        // Shown before the request starts and hidden in Finally, so it goes away when the request
        // fails or the code below throws, too.
        Bg.V.preloader.Show();
        return Bg
            .C.tables.ResquestTablesAsync(ids)
            .Then(tables =>
            {
                // Throwing inside Then rejects the returned promise, so the caller learns of the
                // failure in the same way as of a failed request.
                if (tables.Count == 0)
                    throw new KeyNotFoundException(
                        $"OpenTable Action Error:no model found, possibleValues:{string.Join(',', ids)}"
                    );
                // The first of the tables that were found, not necessarily the first id: if 7 and
                // 9 are requested and only 9 comes back, 9 is opened.
                Bg.C.tables.OnPlayClick(tables[0], true, OpenTableRequestOrigin.Unknown);
            })
            .Finally(() => Bg.V.preloader.Hide());
    }

    /// <summary>
    /// Used by both halves of the room action: Validate drops the room and keeps only success or
    /// failure, while Run goes to the room. The lobby check has to come first, since the steps
    /// after it use Bg.V.lobby without testing for null.
    /// </summary>
    private static IPromise<RoomModel> FindRoom(IMSInteractionZone zone, int index) =>
        BgIMSFactory
            .ValidateLobby()
            .Then(() =>
            {
                var id = zone.ActionAt(index)?.Value?.Value;
                // A missing id or one that isn't a whole number leaves the room null, and so ends
                // in the same error as an unknown room.
                var room = int.TryParse(id, out var number) ? Bg.M.lobby.GetRoomById(number) : null;
                if (room == null)
                    throw new KeyNotFoundException($"ACTION_GOTO_ROOM failed - no RoomModel with id:{id}");
                // A room can exist in the model without having a view in the lobby. GoToRoom would
                // then have nothing to go to, so the error that the view group gives is passed on
                // as the rejection.
                if (Bg.V.lobby!.roomGroupView.ContainsRoomView(room) is { isFailure: true } missing)
                    throw missing.error!;
                return room;
            });
}
