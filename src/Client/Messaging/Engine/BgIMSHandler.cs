namespace Kestrune.Client.Messaging;

/// <summary>Carries out what the message service has decided for a trigger, and what the buttons of its messages do.</summary>
public sealed partial class BgIMSHandler : IMSController
{
    /// <summary>
    /// The triggers for something that the player has just tried in vain. Their popups don't close the present one.
    /// </summary>
    private static readonly int[] KeepPresentPopup = [25, 31, 33, 34, 42, 53, 61, 73, 81, 82, 83, 84];

    /// <summary>The templates of offers that may be shown right after a lost game.</summary>
    private static readonly string[] ExchangeTemplates =
    [
        BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS,
        BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2,
        BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS,
    ];

    private static BgIMSFactory factory => Bg.C.ims.imsFactory;

    private static BgCommandQueue lobbyQueue => Bg.V.GetLobbyQueue();

    public override bool IsBuyAction(int actionId) =>
        actionId
            is ACTION_DIRECT_BUY
                or BgIMSConsts.ACTION_EXTERNAL_PURCHASE_OFFER
                or BgIMSConsts.ACTION_INTERNAL_PURCHASE_OFFER;

    /// <returns>Whether there is something to show, such as a popup.</returns>
    public bool TriggerEvent(IMSEvent imsEvent, List<int>? excludeDecisionIds)
    {
        Bg.ReportEvent(BgTrackedEvent.Custom, $"Triggering IMS event:{imsEvent.Id}");
        Bg.C.ims.CurrentEvent = imsEvent;
        var hasActed = false;
        foreach (var decision in imsEvent.Decisions)
            if (excludeDecisionIds?.Contains(decision.Id) != true)
                hasActed |= ExecuteDecision(decision);
        return hasActed;
    }

    /// <returns>Whether there is something to show. A decision that can't be carried out now isn't kept for later.</returns>
    public bool ExecuteDecision(IMSDecision decision)
    {
        if (!CanShowDecisions(decision, out var reason))
        {
            Bg.Report(
                $"BgIMSHandler --> ExecuteDecision Aborted. decision: {decision.Id} {BgIMSConsts.GetDecisionName(decision.Id)} reason:{reason}"
            );
            return false;
        }
        Bg.ReportEvent(
            BgTrackedEvent.Custom,
            $"ExecuteDecision {BgIMSConsts.GetDecisionName(decision.Id)} id:{decision.Id}"
        );
        var hasActed = HandleDecision(decision);
        Bg.C.playWithFriends.blockPromotionPopups = false;
        return hasActed;
    }

    /// <summary>Whether a decision may be carried out now. During lessons and games, most may not.</summary>
    public bool CanShowDecisions(IMSDecision decision, out string reason)
    {
        reason = "";
        if (Bg.C.schooling.isTutorialActive && decision.Id != BgIMSConsts.DECISION_OPEN_IDFA_COLLECTION)
            reason = $"tutorial flow ,plan:{Bg.C.schooling.planType},player level:{Bg.M.player.level}";
        else if (IsInGame(decision))
            reason =
                $"Game is gonna start --> inReconnectMode:{Bg.M.lobby.inReconnectMode} HasGame:{Bg.V.HasGame()} GamePopup:{Bg.C.popups.activePopup}";
        return reason == "" && Bg.C.lobby.CanShowPromotionPopupsOnStart();
    }

    /// <summary>
    /// How the popups of a decision are shown: at once when they answer what the player has just tried, otherwise after the
    /// present ones. While the lobby's queue is preparing its next popup, they always wait.
    /// </summary>
    public static PopupDisplayMode ResolvePopupDisplayMode(IMSDecision decision)
    {
        var isPreparing = !lobbyQueue.isEmpty && Bg.C.popups.activePopup == null;
        if (isPreparing || !int.TryParse(decision.ImsEvent?.Id, out var trigger))
            return PopupDisplayMode.AddLast;
        return trigger switch
        {
            BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE => PopupDisplayMode.ShowAndRemove,
            _ when KeepPresentPopup.Contains(trigger) => PopupDisplayMode.ShowAndKeep,
            _ => PopupDisplayMode.AddLast,
        };
    }

    private bool IsInGame(IMSDecision decision)
    {
        var active = Bg.C.popups.activePopup;
        var template = GetIZones(decision.InteractionZoneIds) is [var only] ? only.TemplateId : null;
        var isPlaying =
            Bg.M.lobby.inReconnectMode
            || (
                template != BgIMSConsts.TEMPLATE_INTERSTITIAL
                && (Bg.V.HasGame() || active?.popupGroup == BgPopupGroup.Game)
            );
        return isPlaying && !(active is IExchangeAfterGame && ExchangeTemplates.Contains(template));
    }
}

/// <summary>A popup at the end of a lost game, on which an exchange may be offered.</summary>
public interface IExchangeAfterGame;
