using static Kestrune.Client.Game.SummaryPopupBase;

namespace Kestrune.Client.Lobby;

/// <summary>Shows what waits for the player when the lobby opens: news, prizes and offers.</summary>
public partial class LobbyController
{
    /// <summary>The level below which guests are asked whether they want to sign in.</summary>
    private const int GUEST_USER_MAX_LEVEL = 5;

    private const float StoreTimeout = 5;
    private const float LoungeTimeout = 5;

    /// <summary>
    /// Features that the player can open from a game's result, in the order in which the lobby opens them.
    /// </summary>
    private static readonly (PostGameAction Wish, Action<BgCommandQueue> Open)[] FeaturesAfterGame =
    [
        (PostGameAction.PiggyEvolution, queue => queue.AddCommand("PiggyEvolution", () => Show(Bg.C.piggyEvolution))),
        (PostGameAction.Piggy, queue => queue.AddPopupCommand(CreatePiggy, PopupDisplayMode.AddLast)),
        (PostGameAction.RaceEvolution, queue => queue.AddCommand("RaceEvolution", () => Show(Bg.C.raceEvolution))),
        (PostGameAction.LavaQuest, queue => queue.AddCommand("LavaQuest", () => Show(Bg.C.lavaQuest))),
    ];

    /// <param name="postGameData">What the lobby opens after a game; null when the player doesn't come from one.</param>
    public void OnLobbyAdded(PostGameData? postGameData)
    {
        var wishes = postGameData?.exitActions ?? [];
        Bg.Report($"OnLobbyAdded returningFromGame:{postGameData != null} postGameData:{string.Join(',', wishes)}");
        // One step at a time: each popup waits until the one before it has been closed.
        var queue = Bg.V.GetLobbyQueue();
        queue.ClearCommandQueue();
        Bg.C.popups.ClearUntold<BgPopupBase>();
        Bg.M.lobby.endGameEvent = false;

        if (Player.loginAccountStatus == PlayerModel.LoginAccountStatus.REPLACED)
            AddNews(
                queue,
                () => LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.REPLACED),
                () => Player.loginAccountStatus = PlayerModel.LoginAccountStatus.OK
            );
        queue.AddCommand("ShowExternalStoreGoods", ShowExternalStoreGoods);
        if (postGameData == null)
            ShowSignInNews(queue);
        if (Bg.M.lobby.showAwardBonus)
            ShowBonusCodes();
        Bg.C.bonus.SendNewBonusCode();
        if (Bg.M.bonus.invitedFriendsNews != null)
            queue.AddPopupCommand(CreateFriendsNews, PopupDisplayMode.AddLast);
        Bg.C.playWithFriends.ShowLateInvitation();
        Bg.C.store.ShowLateGoods(queue);
        Bg.C.bonus.TellOfEndedPlans(queue);
        Bg.C.lavaQuest.AskInLobby();
        // The popup with the prize of a completed quest asks for the next one when it closes.
        if (!Bg.C.quest.IsCompletedButNotAwardedQuest())
            Bg.C.quest.AskForNextQuest();
        if (wishes.Contains(PostGameAction.BuyCoins))
            queue.AddCommand("ShowCashier", () => Bg.C.ims.DisplayCashier(PopupDisplayMode.AddNext));
        if (wishes.Contains(PostGameAction.GemsInsufficient))
            queue.AddCommand(
                "ShowGemsInsuff",
                () => Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE)
            );

        if (postGameData != null)
            ReturnFromGame(queue, wishes);
        else
        {
            WelcomeOnce(AnnounceNewContent(queue) ? [BgIMSConsts.DECISION_SHOW_POPUPS] : []);
            Bg.V.lobby?.leaguesFtue.TryShow();
        }
    }

    /// <summary>
    /// Opens a quest's prize or the challenges after a game, and then the features that the player has chosen in the game's
    /// result. Rewards of an ended battle pass come before these features. The news of a new level come after them, and wait for
    /// the next time if there was a prize or a challenge. An offer comes only when there is none of these.
    /// </summary>
    private static void ReturnFromGame(BgCommandQueue queue, HashSet<PostGameAction> wishes)
    {
        var hasQuestPrize = Bg.C.quest.IsCompletedButNotAwardedQuest();
        if (hasQuestPrize)
            ShowQuest(queue);
        var isLed = hasQuestPrize || ShowChallenges(queue, wishes);
        var isPassOver = Bg.C.battlepass.IsPlanInGraceTime(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN);
        if (isPassOver)
            queue.AddCommand(
                "BattlepassEnd",
                // The rewards would otherwise cover the search for an opponent.
                () => Bg.M.lobby.gameInProcces ? Promise.Resolved() : Bg.C.battlepass.SendGetEndPlanAwardCommand()
            );
        var isLedElsewhere = OpenChosenFeatures(queue, wishes) || isLed;
        var isTold = isLed || AnnounceNewContent(queue);

        var isFromQuest = Bg.M.gameCollection.gameOrigin == OpenTableRequestOrigin.Quest;
        var lounge = FeatureOf(Bg.M.gameCollection.gameOrigin);
        var isFree = !isTold && !isPassOver && wishes.Count == 0 && !isFromQuest && lounge == null;
        var hasTimeForOffers = isFree && Bg.V.lobby?.leaguesFtue.TryShow() != true;
        queue.AddCommand(
            "TriggerImsBackToLobby",
            () =>
                Bg.C.ims.TriggerEvent(
                    BgIMSConsts.TRIGGER_BACK_TO_LOBBY,
                    true,
                    hasTimeForOffers ? [] : FindOpeningDecisions()
                )
        );

        // A player who started the game from the quest or a lounge comes back to it, unless something else has led them on.
        if (isFromQuest && !isLedElsewhere)
            ShowQuest(queue);
        else if (lounge is { isPlanActive: true } && !isLedElsewhere)
            queue.AddCommand(
                lounge.name,
                () =>
                {
                    // The lounge would otherwise cover the search for an opponent at a table that was in the news.
                    if (!Bg.M.lobby.gameInProcces)
                        lounge.OpenPopupInTurn();
                }
            );
    }

    /// <summary>
    /// The ids of all decisions with which the message service would open something after a game; banners don't count,
    /// since they cover nothing.
    /// </summary>
    private static List<int> FindOpeningDecisions() =>
        [
            .. (Bg.C.ims.imsHandler.GetEventById(BgIMSConsts.TRIGGER_BACK_TO_LOBBY)?.Decisions ?? [])
                .Select(decision => decision.Id)
                .Where(id => id != BgIMSConsts.DECISION_SHOW_BANNERS),
        ];

    /// <summary>The feature from whose lounge the player has gone to a table; null for any other way to a table.</summary>
    private static FeatureControllerBase? FeatureOf(OpenTableRequestOrigin origin) =>
        origin switch
        {
            OpenTableRequestOrigin.Topical => Bg.C.topical,
            OpenTableRequestOrigin.Milestone => Bg.C.milestone,
            OpenTableRequestOrigin.Lounge => Bg.M.gameCollection.lounge,
            _ => null,
        };

    private static void ShowQuest(BgCommandQueue queue) =>
        queue.AddPopupCommand(Bg.C.quest.CreatePopup, PopupDisplayMode.AddLast, "OpenDiceQuest");

    private static bool ShowChallenges(BgCommandQueue queue, HashSet<PostGameAction> wishes)
    {
        if (!wishes.Contains(PostGameAction.Challenges))
            return false;
        queue.AddPopupCommand(() => ChallengesPopup.CreateAsync(), PopupDisplayMode.AddLast);
        return true;
    }

    /// <summary>
    /// Shows what the player has bought in the web store, outside the game. The rest of the welcome doesn't wait long
    /// for the server's answer.
    /// </summary>
    private static IPromise ShowExternalStoreGoods() =>
        Promise.Race(
            Promise.Delay(StoreTimeout),
            Bg.C.store.GetExternalStoreGoods()
                .Then(goods =>
                {
                    if (goods.Goods.Count > 0)
                        Bg.C.store.ShowLate(() =>
                            PaymentSuccessfulPopup.Create(goods, PaymentSuccessfulPopup.PurchaseType.ExternalStore)
                        );
                })
                .Catch(error => Bg.ReportError($"the goods of the web store can't be had: {error.Message}"))
        );

    /// <summary>Shows the offers that the message service has for a login, unless they were shown already.</summary>
    /// <param name="excludeDecisionIds">The ids of the message service's decisions that are left out, since something more important is shown.</param>
    private void WelcomeOnce(List<int> excludeDecisionIds)
    {
        if (_isPromoLoginEventFired)
            return;
        _isPromoLoginEventFired = true;
        if (Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_LOGIN}"))
            Bg.C.ims.TriggerLogin(excludeDecisionIds);
        else
            Bg.C.ims.OnDataReceived(
                BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID,
                result =>
                    result
                        .ToPromise()
                        .Done(
                            () => Bg.C.ims.TriggerLogin(excludeDecisionIds),
                            error => Bg.ReportError($"IMS_LOGIN_EVENT_ID failed. error:{error.Message}")
                        )
            );
    }

    /// <summary>
    /// Shows what signing in has changed, or that the player isn't signed in any more. New guests may be told in their
    /// second session what signing in is good for.
    /// </summary>
    private static void ShowSignInNews(BgCommandQueue queue)
    {
        var facebook = Bg.C.facebook;
        if (facebook.welcome is { } welcome)
        {
            // The tutorial's question may be open already, and leads straight into a game.
            AddNews(queue, () => MessagePopup.Create(welcome), facebook.EndWelcome, PopupDisplayMode.ShowAndKeep);
            return;
        }
        if (!facebook.isAvailable || Player.IsConnectedToFacebook())
            return;
        if (Player.cachedFbUserData is { } cached && !Player.sendCachedFbUserToServer)
            AddNews(queue, () => FacebookReconnectPopup.Create(cached), () => Player.cachedFbUserData = null);
        else if (
            Player is { numSessions: 2, level: < GUEST_USER_MAX_LEVEL, numGames: > 0 }
            && !Bg.M.lobby.hasOfferedSignIn
        )
            AddNews(queue, () => FacebookConnectPopup.Create(), () => Bg.M.lobby.hasOfferedSignIn = true);
    }

    /// <summary>
    /// Creates the popup that tells which invited friends have come. Rejected if the player has learnt it since the lobby has
    /// opened, or is about to, from a popup that came with another friend.
    /// </summary>
    private static IPromise<InvitedFriendsBonusPopup> CreateFriendsNews() =>
        Bg.M.bonus.invitedFriendsNews == null || Bg.C.popups.Find<InvitedFriendsBonusPopup>() is { isUntold: true }
            ? Promise.Rejected<InvitedFriendsBonusPopup>(new RejectedException("the friends are known"))
            : Promise.Resolved(InvitedFriendsBonusPopup.CreateNews());

    /// <summary>
    /// Adds a popup to the queue, and notes that its news was told only when the player has seen it: a game may begin before that.
    /// </summary>
    private static void AddNews<T>(
        BgCommandQueue queue,
        Func<T> createPopup,
        Action onTold,
        PopupDisplayMode mode = PopupDisplayMode.AddNext
    )
        where T : BgPopupBase => queue.AddPopupCommand(() => createPopup().Tells(onTold), mode);

    /// <summary>
    /// Shows a new purse and what the player's bonus code is worth or has brought, if the server told of them when the player
    /// couldn't see the lobby.
    /// </summary>
    public static void ShowBonusCodes()
    {
        var bonus = Bg.M.bonus;
        if (Bg.V.schoolingLayer.Active)
        {
            // The tutorial goes on for long, and the code would be forgotten if the player closed the program meanwhile.
            if (bonus.bonusCodeData != null)
                Bg.C.bonus.SendBonusCode();
            return;
        }
        Bg.C.popups.ClearUntold<BonusCodePopup>();
        var queue = Bg.V.GetLobbyQueue();
        foreach (var code in bonus.codesForLobby.ToList())
            queue.AddPopupCommand(() => BonusController.CreateNews(code), PopupDisplayMode.AddLast);
        if (bonus.bonusCodeData is { } offer)
            queue.AddPopupCommand(() => Bg.C.bonus.CreateOffer(offer), PopupDisplayMode.AddLast);
    }

    /// <summary>Opens the features that the player has chosen in the game's result.</summary>
    /// <returns>Whether the player has chosen any.</returns>
    private static bool OpenChosenFeatures(BgCommandQueue queue, HashSet<PostGameAction> wishes)
    {
        var wanted = FeaturesAfterGame.Where(way => wishes.Contains(way.Wish)).ToList();
        wanted.ForEach(way => way.Open(queue));
        return wanted.Count > 0;
    }

    /// <summary>
    /// Creates the piggy bank's popup. Rejected if a game begins, since the popup would cover the search for an opponent.
    /// </summary>
    private static IPromise<PiggyPopup> CreatePiggy() =>
        Bg.M.lobby.gameInProcces
            ? Promise.Rejected<PiggyPopup>(new RejectedException("a game begins"))
            : PiggyPopup.CreateAsync();

    /// <summary>
    /// Opens a feature's lounge, unless a game begins. The promise resolves when it has closed, or hasn't opened in time. A search for
    /// an opponent that begins with a click in the lounge has begun by then.
    /// </summary>
    private static IPromise Show(FeatureControllerBase feature)
    {
        if (Bg.M.lobby.gameInProcces)
            return Promise.Resolved();
        feature.OpenPopupInTurn();
        return Promise
            .Race(feature.onLoungeReady.ToPromise(), Promise.Delay(LoungeTimeout))
            .Then(() => feature.isLoungeOpen ? feature.onLoungeClosed.ToPromise() : Promise.Resolved())
            .Then(() => FrameHooks.OnEnterFrame(2));
    }

    /// <summary>
    /// Announces what the player's new level has opened, a table only once the player can pay its stake.
    /// </summary>
    /// <returns>Whether there was new content, and the player can pay for it.</returns>
    private static bool AnnounceNewContent(BgCommandQueue queue)
    {
        var levelUp = Bg.M.levelUp;
        if (levelUp is not { isNewContentUnlocked: true, newgameRequest: false })
            return false;
        if (
            levelUp.unlockedContentType == NewContentKind.Cash
            && Bg.C.newContent.GetUnlockedTable().Table?.CanEnter() == false
        )
            return false;
        queue.AddPopupCommand(() => Bg.C.newContent.UpdateNewContent(out _), PopupDisplayMode.AddLast);
        return true;
    }
}
