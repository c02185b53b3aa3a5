namespace Kestrune.Client.Messaging;

/// <summary>Makes the popups that messages open. Those that can't be shown now are rejected with the reason.</summary>
public sealed class BgIMSFactory
{
    /// <summary>
    /// The kinds of popups that can show a message. The message's template mostly decides which one it gets.
    /// </summary>
    public enum BgIMSPopupType
    {
        Promotion = 1,
        Action = 2,
        OpenTable = 3,
        RafflePO = 4,
        SlotsPO = 5,
        DiceQuest = 6,
        MultipliersWheel = 7,
        Lottery = 8,
        ActionWithTemplate = 9,
        Bundle = 10,
        Bonanza = 11,
    }

    /// <summary>
    /// The functions that make a popup from a message and the index of the button that opens the message. Some kinds have none.
    /// </summary>
    private static readonly Dictionary<BgIMSPopupType, Func<IMSInteractionZone, int, IPromise<BgPopupBase>>> Makers =
        new()
        {
            [BgIMSPopupType.Bundle] = (zone, _) => BundlePromotionPopup.CreateAsync(zone),
            [BgIMSPopupType.Bonanza] = (zone, _) => LuckInteractivePopup.CreatePopup(zone),
            [BgIMSPopupType.Promotion] = (zone, _) =>
                Shortages.Of(zone) is { } lacking
                    ? Promise.Resolved<BgPopupBase>(OutOfPopup.Create(lacking, zone))
                    : PromotionPopup.CreateAsync(zone),
            [BgIMSPopupType.OpenTable] = (zone, _) => OpenTablePopup.CreateAsync(zone),
            [BgIMSPopupType.RafflePO] = (zone, _) => WheelForMoneyPopup.CreateAsync(zone),
            [BgIMSPopupType.SlotsPO] = (zone, _) => SlotMachinePopup.CreateAsync(zone),
            [BgIMSPopupType.Action] = (zone, _) => IMSActionPopup.CreateAsync(zone),
            [BgIMSPopupType.ActionWithTemplate] = (zone, _) => IMSActionPopup.CreateWithTemplateAsync(zone),
        };

    public static bool CanCreate(IMSInteractionZone iZone) => Makers.ContainsKey(ResolveIMSPopupType(iZone));

    public static BgIMSPopupType ResolveIMSPopupType(IMSInteractionZone iZone) =>
        iZone.TemplateId switch
        {
            BgIMSConsts.BANNER_WHEEL_PO_BUTTON => BgIMSPopupType.RafflePO,
            BgIMSConsts.BANNER_BONANZA => BgIMSPopupType.Bonanza,
            _ when iZone.Source.EndsWith(".bundle", StringComparison.Ordinal) => BgIMSPopupType.Bundle,
            "RS" => BgIMSPopupType.SlotsPO,
            BgIMSConsts.BANNER_WHEEL_MGAP_BUTTON => BgIMSPopupType.MultipliersWheel,
            BgIMSConsts.BANNER_LOTTERY_BUTTON => BgIMSPopupType.Lottery,
            "OT5" => BgIMSPopupType.DiceQuest,
            ['O', 'T', ..] => BgIMSPopupType.OpenTable,
            "" or "B2" => BgIMSPopupType.Action,
            _ => iZone.Content.Count > 0 ? BgIMSPopupType.Promotion : BgIMSPopupType.ActionWithTemplate,
        };

    /// <summary>Makes the popup of a message, and notes the current event as the one that has opened the message.</summary>
    /// <param name="iZone">The message that the popup shows.</param>
    /// <param name="actionParamIndex">The index of the button that opens the popup.</param>
    /// <param name="kind">The kind of popup; when null, it follows from the message.</param>
    public IPromise<BgPopupBase> CreateImsPopup(
        IMSInteractionZone iZone,
        int actionParamIndex,
        BgIMSPopupType? kind = null
    )
    {
        Bg.Report($"CreateImsPopup with template id:{iZone.TemplateId} actionParamIndex:{actionParamIndex}");
        if (Bg.C.playWithFriends.blockPromotionPopups)
            return Promises.Reject<BgPopupBase>("Bg.C.playWithFriends.blockPromotionPopups");
        iZone.OpeningEvent = Bg.C.ims.CurrentEvent;
        var type = kind ?? ResolveIMSPopupType(iZone);
        return Makers.TryGetValue(type, out var create)
            ? create(iZone, actionParamIndex)
            : Promises.Reject<BgPopupBase>($"un supported ims popup type:{type}");
    }

    /// <summary>
    /// Checks whether a button can lead to the popup of a message. Rejected when it can't. A friend's invitation, which keeps popups
    /// away for a moment, is no reason to remove the button.
    /// </summary>
    public IPromise ValidateImsPopup(IMSInteractionZone iZone, int actionParamIndex) =>
        ResolveIMSPopupType(iZone) switch
        {
            BgIMSPopupType.Action or BgIMSPopupType.ActionWithTemplate => Bg.C.ims.imsHandler.ValidateAction(
                iZone,
                actionParamIndex
            ),
            BgIMSPopupType.RafflePO => ValidateRafflePOPopup(iZone),
            var type => Validate(CanCreate(iZone), $"Not implemented:{type}"),
        };

    /// <summary>Makes the popup of the store, or one that tells that nothing is for sale.</summary>
    public IPromise<BgPopupBase> CreateCashierPopup() =>
        ValidateCashier()
            .Then(() =>
                Bg.M.cashier.Cashier_packages.Count == 0
                    ? Promise.Resolved<BgPopupBase>(MessagePopup.Create(Bg.M.text.GetText("store closed msg")))
                    : BgImsCashierPopup.CreateAsync(showPreloader: true).Then(BgPopupBase (popup) => popup)
            );

    public IPromise<BgPopupBase> CreateUserProfilePopup() =>
        ValidateUserProfilePopup()
            .Then(() => Bg.C.comms.SendAsync(BgMessages.Create<UserStatisticCommand>()))
            .Then(BgPopupBase (_) => UserProfilePopup.Create());

    public IPromise<BgPopupBase> CreateAvatarShop() => Promise.Resolved<BgPopupBase>(AvatarShopPopup.Create());

    public IPromise<BgPopupBase> CreateSettings() => Promise.Resolved<BgPopupBase>(SettingsPopupNew.Create());

    public static IPromise<BgPopupBase> CreateSocialPopup(SocialPopup.Tab tab) =>
        Promise.Resolved<BgPopupBase>(SocialPopup.Create(tab));

    public static IPromise<BgPopupBase> CreateRateUsPopup() =>
        ValidateRateUsPopup().Then(() => RateUsPopup.CreateAsync()).Then(BgPopupBase (popup) => popup);

    public static IPromise ValidateRateUsPopup() =>
        Validate(Bg.M.bonus.isEligibleForRateUsBonus, "Not Eligible For RateUs Bonus");

    public static IPromise<BgPopupBase> CreateTrophiesPopup(TrophiesPopup.Tab tab) =>
        ValidateLobby()
            .Then(TrophiesController.Refresh)
            .Then(() => TrophiesPopup.CreateAsync(tab, showPreloader: true))
            .Then(BgPopupBase (popup) => popup);

    public static IPromise<BgPopupBase> CreateDiceQuestPopup() =>
        ValidateDiceQuestPopup().Then(_ => Bg.C.quest.CreatePopup()).Then(BgPopupBase (popup) => popup);

    public static IPromise<BgPopupBase> CreateSeasonalDiceQuestInfoPopup() =>
        ValidateDiceQuestPopup().Then(QuestInfoPopup.CreateAsync).Then(BgPopupBase (popup) => popup);

    /// <summary>Opens the album on one of its pages.</summary>
    public static IPromise LoadCollectibles(eViewState page) =>
        ValidateAlbumView().Then(() => Bg.C.album.OpenCurrentAlbumPopup(page));

    public static IPromise<BgPopupBase> CreatePiggyPopup() =>
        ValidatePiggyPopup().Then(PiggyPopup.CreateAsync).Then(BgPopupBase (popup) => popup);

    public static IPromise<BgPopupBase> CreatePiggyInfoPopup() =>
        ValidatePiggyPopup().Then(PiggyInfoPopup.CreateAsync).Then(BgPopupBase (popup) => popup);

    public static IPromise ValidatePiggyPopup() =>
        Bg.C.piggy.IsValid(out var error) ? Promise.Resolved() : Promises.Reject($"There is no piggy bank: {error}");

    /// <summary>The player's present quest. Rejected without one.</summary>
    public static IPromise<QuestModel> ValidateDiceQuestPopup() =>
        Bg.C.quest.ResolveCurrentQuest() is { } quest
            ? Promise.Resolved(quest)
            : Promises.Reject<QuestModel>("No Running diceQuest found yet recevied");

    /// <summary>Reads the prizes of a wheel's message. Rejected unless there is exactly one for each wedge.</summary>
    public static IPromise ValidateRafflePOPopup(IMSInteractionZone iZone) =>
        Validate(BgIMSController.UpdateSpinPoModel(iZone), "MegaBonusWheel.WheelType.PO_WHEEL_TYPE was not configured");

    public static IPromise ValidateAlbumView() =>
        Validate(Bg.V.lobby is { isDisplayed: true }, "not in lobby or collectibles stateS")
            .Then(() =>
                Validate(Bg.C.album.GetCurrentAlbumPreviewModel() != null, "No album for ims show collectibles")
            );

    public static IPromise ValidateVideoAds() =>
        Validate(Bg.C.videoAds.isSupportedPlatform, "Video Ad unsupported platform")
            .Then(() => Validate(Bg.C.videoAds.IsRewardVideoAvailable(), "Video Ad Reward Video unavailable"));

    public static IPromise ValidateNotificationStatus() =>
        Validate(Bg.C.notifications is { canAppear: true, isWanted: false }, "notification already approved");

    public static IPromise ValidateLobby() => Validate(Bg.V.lobby is { isDisplayed: true }, "Lobby is Not Displayed.");

    public static IPromise ValidateOpenContest() =>
        Bg.M.player.level >= Bg.M.lobby.contestMinLevel
            ? ValidateLobby()
            : Promises.Reject(
                "Bg.M.player.level < Bg.M.lobby.contestMinLevel."
                    + $" Bg.M.player.level:{Bg.M.player.level} Bg.M.lobby.contestMinLevel:{Bg.M.lobby.contestMinLevel}"
            );

    /// <summary>Checks whether the store can open. Rejected during a game, until the game's summary is shown.</summary>
    public static IPromise ValidateCashier() =>
        Bg.V.HasGame() && Bg.C.game.GetSummary() == null
            ? Promises.Reject("ValidateCashier Cant show cashier while GameView is open")
            : Promise.Resolved();

    public static IPromise ValidateUserProfilePopup() => Validate(Bg.M.player.userLogedIn, "User is not logged in");

    private static IPromise Validate(bool isValid, string reason) =>
        isValid ? Promise.Resolved() : Promises.Reject(reason);
}
