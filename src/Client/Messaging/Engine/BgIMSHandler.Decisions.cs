/*
 * Maps the number of a decision to the function that carries it out. ExecuteDecision, once it has
 * found that the decision may be shown now, calls HandleDecision, which looks the number up in a
 * table that is built on first use and then kept. The small builder methods make the table's
 * entries: they check what can be checked when the decision arrives and mostly leave the opening
 * itself to a command in the lobby's queue. The returned bool therefore tells that something was
 * queued or shown, not that a popup has opened successfully, and TriggerEvent combines it over the
 * decisions of an event.
 */
using System.Text.Json.Nodes;
using static Kestrune.Client.Messaging.BgIMSConsts;

namespace Kestrune.Client.Messaging;

/// <summary>Carries out the decisions of the message service, most of them by a step in the lobby's queue.</summary>
public sealed partial class BgIMSHandler
{
    /// <summary>Unknown decisions that were reported already.</summary>
    private readonly HashSet<int> _unknownDecisions = [];

    /// <summary>What each decision does, by its number. The function returns whether there is something to show.</summary>
    private Dictionary<int, Func<IMSDecision, bool>> Decisions =>
        field ??= new()
        {
            [DECISION_SHOW_POPUPS] = ShowPopups,
            [DECISION_SHOW_BANNERS] = ShowBanners,
            [DECISION_SHOW_PO_SPIN] = Message(BgIMSFactory.BgIMSPopupType.RafflePO),
            [DECISION_SHOW_PO_SLOTS] = Message(BgIMSFactory.BgIMSPopupType.SlotsPO),
            [DECISION_SHOW_INTERSTITIAL_AD] = _ => ShowAdvert(),
            [DECISION_SHOW_CURRENT_CHALLENGE] = _ => ShowCurrentChallenge(),

            [DECISION_OPEN_CASHIER] = Popup(() => factory.CreateCashierPopup()),
            [DECISION_OPEN_C4P_INFO_POPUP] = Popup(() =>
                CoinsForPointsInfoPopup.CreateAsync().Then(BgPopupBase (popup) => popup)
            ),
            [DECISION_OPEN_INVITE] = Popup(() => BgIMSFactory.CreateSocialPopup(SocialPopup.Tab.Invite)),
            [DECISION_OPEN_SEND_GIFT] = Popup(() => BgIMSFactory.CreateSocialPopup(SocialPopup.Tab.SendGifts)),
            [DECISION_OPEN_RATEUS] = Popup(BgIMSFactory.CreateRateUsPopup),
            [DECISION_SHOW_TROPHY_RING] = Popup(() => BgIMSFactory.CreateTrophiesPopup(TrophiesPopup.Tab.Rings)),
            [DECISION_SHOW_DICE_LOUNGE] = Popup(BgIMSFactory.CreateDiceQuestPopup),
            [DECISION_SHOW_SEASONAL_ROOM] = Popup(BgIMSFactory.CreateDiceQuestPopup),
            [DECISION_SHOW_DICE_INFO] = Popup(BgIMSFactory.CreateSeasonalDiceQuestInfoPopup),
            [DECISION_SHOW_PROFILE] = Popup(() => factory.CreateUserProfilePopup()),
            [DECISION_SHOW_AVATAR] = Popup(() => factory.CreateAvatarShop()),
            [DECISION_SHOW_SETTING] = Popup(() => factory.CreateSettings()),

            [DECISION_OPEN_MINI_GAME_PICK_1] = Step(() => BgIMSFactory.LoadCollectibles(eViewState.gift)),
            [DECISION_SHOW_INVENTORY] = Step(() => BgIMSFactory.LoadCollectibles(eViewState.pack)),
            [DECISION_SHOW_JOKER_INVENTORY] = Step(() => BgIMSFactory.LoadCollectibles(eViewState.joker)),
            [DECISION_OPEN_VARIANT_ROOM] = Step(() => VariantRoomPopup.OpenPopup(showImmediate: true)),
            [DECISION_OPEN_MINI_GAME] = Step(() =>
                Promises.ToPromise(() => Bg.C.miniGames.OpenMiniGame(MiniGameModel.PlanType.Collectibles))
            ),
            [DECISION_OPEN_IDFA_COLLECTION] = Step(() =>
                Promises.ToPromise(() => Bg.C.tracker.RequestIDFA(forceRequest: false))
            ),
            [DECISION_SHOW_GIFT_CALENDAR] = Step(() => GiftCalendarPopup.OpenPopup(showImmediate: false)),

            [DECISION_SHOW_FEATURE_GIFT_CALENDAR] = Plan(id => Bg.C.imsFeatures.OpenGiftCalendarPopup(id, false)),
            [DECISION_SHOW_FBB] = Plan(id => Bg.C.imsFeatures.OpenFBBPopup(id, false)),

            [DECISION_OPEN_ALBUM] = Feature(c => c.album),
            [DECISION_OPEN_TOPICAL] = Feature(c => c.topical),
            [DECISION_OPEN_TOPICAL_INFO] = FeatureInfo(c => c.topical),
            [DECISION_OPEN_PICKER] = Feature(c => c.picker.canOpenBoxes ? c.picker : null),
            [DECISION_OPEN_PICKER_INFO] = FeatureInfo(c => c.picker),
            [DECISION_SHOW_MONOPOLY] = Feature(c => c.monopoly),
            [DECISION_SHOW_MONOPOLY_INFO] = FeatureInfo(c => c.monopoly),
            [DECISION_SHOW_RACE] = Feature(c => c.raceEvolution),
            [DECISION_SHOW_CRAFTING] = Feature(c => c.crafting),
            [DECISION_SHOW_ACHIEVEMENT] = Feature(c => c.achievements),
            [DECISION_SHOW_LAVA_QUEST] = Feature(c => c.lavaQuest),
            [DECISION_SHOW_PUZZLE] = Feature(c => c.puzzle),
            [DECISION_SHOW_SPECIAL_STICKERS] = Feature(c => c.specialStickers),
            [DECISION_SHOW_TILE_MATCHING] = Feature(c => c.tileMatching),
            [DECISION_SHOW_FORMULA] = Feature(c => c.formula),
            [DECISION_SHOW_MILESTONE] = Feature(c => c.milestone),
            [DECISION_SHOW_LEAGUES] = Feature(c => c.leagues),
            [DECISION_SHOW_PIGGY] = OfPiggy(Feature(c => c.piggyEvolution), Popup(BgIMSFactory.CreatePiggyPopup)),
            [DECISION_SHOW_PIGGY_INFO] = OfPiggy(
                FeatureInfo(c => c.piggyEvolution),
                Popup(BgIMSFactory.CreatePiggyInfoPopup)
            ),

            [DECISION_SHOW_BATTLEPASS_LOBBY] = Pass(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
            [DECISION_SHOW_BATTLEPASS_PICKER] = Pass(BattlepassPlanTypes.PLAN_TYPE_PICKER),
            [DECISION_SHOW_BATTLEPASS_MONOPOLY] = Pass(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
            [DECISION_SHOW_BATTLEPASS_SNL] = Pass(BattlepassPlanTypes.PLAN_TYPE_SNL),
            [DECISION_SHOW_BATTLEPASS_WINGO] = Pass(BattlepassPlanTypes.PLAN_TYPE_BINGO),
            [DECISION_SHOW_BATTLEPASS_CRAFTING] = Pass(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),
            [DECISION_SHOW_BATTLEPASS_PO_LOBBY] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
            [DECISION_SHOW_BATTLEPASS_PO_PICKER] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_PICKER),
            [DECISION_SHOW_BATTLEPASS_PO_MONOPOLY] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_MONOPOLY),
            [DECISION_SHOW_BATTLEPASS_PO_SNL] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_SNL),
            [DECISION_SHOW_BATTLEPASS_PO_WINGO] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_BINGO),
            [DECISION_SHOW_BATTLEPASS_PO_CRAFTING] = PassOffer(BattlepassPlanTypes.PLAN_TYPE_CRAFTING),

            // The service may make these decisions, though the game has nothing to show for them.
            [DECISION_OPEN_INBOX] = _ => false,
            [DECISION_SHOW_ACHHIVMENT] = _ => false,
            [DECISION_SHOW_CHAT_BOT] = _ => false,
            [DECISION_SHOW_CRAFTING_SHOP] = _ => false,
        };

    /// <returns>Whether there is something to show.</returns>
    public bool HandleDecision(IMSDecision decision)
    {
        // The handler's own answer is passed on, so a known decision with nothing to show, such as
        // DECISION_OPEN_INBOX, returns false here and never reaches the error report below.
        if (Decisions.TryGetValue(decision.Id, out var handle))
            return handle(decision);
        // Add returns true only for a number that isn't in the set yet, so an unknown decision
        // that arrives with each trigger is reported once per handler and is silent afterwards.
        if (_unknownDecisions.Add(decision.Id))
            Bg.ReportError(
                $"[{Scene.Clock.Frame}] Not Implemented IMS Handler for Decision id:{decision.Id} name:{GetDecisionName(decision.Id) ?? MESBase.GetOlderName("DECISION_", decision.Id)} decision:{decision}"
            );
        // TriggerEvent joins the results with a logical or, so false here doesn't hide that
        // another decision of the same event had something to show.
        return false;
    }

    /// <summary>Handles a decision by showing a popup of the game itself.</summary>
    private static Func<IMSDecision, bool> Popup(Func<IPromise<BgPopupBase>> create) =>
        _ =>
        {
            // The queue receives the function rather than a finished popup, so the result below
            // doesn't depend on whether the creation succeeds.
            lobbyQueue.AddPopupCommand(create, PopupDisplayMode.AddLast);
            return true;
        };

    /// <summary>Handles a decision by a step in the lobby's queue, which opens something itself.</summary>
    private static Func<IMSDecision, bool> Step(Func<IPromise> open) =>
        decision =>
        {
            // GetDecisionName can return null, which is why HandleDecision has a fallback for it.
            // The command's name here relies on every number that is entered in the table with
            // this method having a name.
            lobbyQueue.AddCommand(GetDecisionName(decision.Id)!, open);
            return true;
        };

    /// <summary>Handles a decision by showing its first message as a popup of this kind.</summary>
    private Func<IMSDecision, bool> Message(BgIMSFactory.BgIMSPopupType kind) =>
        decision =>
        {
            // Only the first id is looked up, and GetIZones drops unknown ids, so the list has one
            // entry or none. With the ids "a" and "b", of which only "b" is known, the list is
            // empty and the decision fails; "b" isn't tried.
            if (GetIZones(decision.InteractionZoneIds.Take(1)) is not [var zone])
            {
                Bg.ReportError($"No izone for {GetDecisionName(decision.Id)}");
                return false;
            }
            // The message is captured now, so the popup shows this one even if its id is removed
            // or given a new message before the command runs. The kind is passed explicitly here,
            // whereas ShowPopups leaves it out.
            lobbyQueue.AddPopupCommand(() => factory.CreateImsPopup(zone, 0, kind), PopupDisplayMode.AddLast);
            return true;
        };

    /// <summary>Handles a decision by opening a plan that came with the messages.</summary>
    private static Func<IMSDecision, bool> Plan(Func<int, IPromise> open) =>
        decision =>
        {
            // The first value must exist and be non-empty; a missing list, an empty list and an
            // empty first value all end here. Further values are ignored.
            if (decision.Values is not [{ Length: > 0 } value, ..])
            {
                Bg.ReportError($"{GetDecisionName(decision.Id)} names no plan");
                return false;
            }
            // The value is parsed only when the command runs. For example, {"pId": 12} calls open
            // with 12. Text that isn't a JSON object throws inside the step, after true has been
            // returned.
            lobbyQueue.AddCommand(
                GetDecisionName(decision.Id)!,
                () => open((int)JsonNode.Parse(value)!.AsObject().Long("pId"))
            );
            return true;
        };

    /// <summary>Handles a decision by opening a feature.</summary>
    private static Func<IMSDecision, bool> Feature(Func<BgController, IMessagedFeature?> feature) =>
        Feature(feature, opened => opened.OpenPopupByDecision());

    /// <summary>
    /// Goes through the same checks as opening the feature and differs only in the view. The
    /// selector still matters: DECISION_OPEN_PICKER gets null while canOpenBoxes is false, but
    /// DECISION_OPEN_PICKER_INFO passes the picker regardless.
    /// </summary>
    private static Func<IMSDecision, bool> FeatureInfo(Func<BgController, IMessagedFeature?> feature) =>
        Feature(feature, opened => opened.OpenInfoPopup(false));

    /// <summary>
    /// Handles a decision by opening a view of a feature, unless the feature doesn't exist or has no active plan.
    /// </summary>
    private static Func<IMSDecision, bool> Feature(
        Func<BgController, IMessagedFeature?> feature,
        Func<IMessagedFeature, IPromise> open
    ) =>
        decision =>
        {
            // The selector runs for each decision, not when the table is built, so it sees the
            // present state of the features. The plan is checked only for a FeatureControllerBase;
            // another kind of IMessagedFeature passes as soon as it isn't null. Unlike a missing
            // message or plan value, a refusal here isn't reported.
            if (feature(Bg.C) is not { } opened || opened is FeatureControllerBase { isPlanActive: false })
                return false;
            // The step opens the very instance that passed the check, without calling the selector
            // again.
            lobbyQueue.AddCommand(GetDecisionName(decision.Id)!, () => open(opened));
            return true;
        };

    /// <summary>
    /// The pass is looked up by its plan type at each decision, so a null result or an inactive
    /// plan is refused by the checks in Feature.
    /// </summary>
    private static Func<IMSDecision, bool> Pass(int plan) => Feature(c => c.battlepass.Of(plan));

    /// <summary>
    /// Takes the same plan types as Pass but asks for the offer: DECISION_SHOW_BATTLEPASS_PICKER
    /// and DECISION_SHOW_BATTLEPASS_PO_PICKER both use PLAN_TYPE_PICKER.
    /// </summary>
    private static Func<IMSDecision, bool> PassOffer(int plan) => Feature(c => c.battlepass.OfferOf(plan));

    /// <summary>Handles a decision by the kind of piggy bank that the player has: with tiers, or the old one.</summary>
    private static Func<IMSDecision, bool> OfPiggy(Func<IMSDecision, bool> withTiers, Func<IMSDecision, bool> old) =>
        decision => (Bg.M.isNewPiggy ? withTiers : old)(decision);

    /// <summary>
    /// Checks for a challenge before queueing, which the Popup method can't do, since it queues
    /// unconditionally and returns true.
    /// </summary>
    private static bool ShowCurrentChallenge()
    {
        if (Bg.M.lobby.GetActiveChallenge() == null)
        {
            Bg.ReportError("DECISION_SHOW_CURRENT_CHALLENGE No GetActiveChallenge");
            return false;
        }
        // The challenge found above isn't handed over; it only decides whether the popup is queued
        // at all.
        lobbyQueue.AddPopupCommand(() => ActiveChallengesPopup.CreateAsync(), PopupDisplayMode.AddLast);
        return true;
    }
}
