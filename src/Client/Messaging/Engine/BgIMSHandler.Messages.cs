namespace Kestrune.Client.Messaging;

/// <summary>Shows messages where they belong: as popups, on top of a feature, or as banners.</summary>
public sealed partial class BgIMSHandler
{
    /// <summary>
    /// The delay in seconds before a promotion on the screen is updated, so that its goods have begun to fly by then.
    /// </summary>
    private const float PromotionUpdateDelay = 0.5f;

    /// <summary>Places of banners that the service knows, and the lobby doesn't have.</summary>
    private static readonly string[] WithoutPlace =
    [
        BgIMSConsts.BANNER_LOBBY_LEFT,
        BgIMSConsts.BANNER_HEADER_LEFT_BUTTON,
        BgIMSConsts.BANNER_HEADER_BUY,
    ];

    /// <summary>Removes the banners whose actions can't be offered now. The others show themselves in their places.</summary>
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

    private bool ShowPopups(IMSDecision decision)
    {
        var mode = ResolvePopupDisplayMode(decision);
        var zones = GetIZones(decision.InteractionZoneIds);
        if (zones is [{ TemplateId: BgIMSConsts.TEMPLATE_INTERSTITIAL }])
            return ShowAdvert();
        zones = zones.FindAll(BgIMSFactory.CanCreate);
        if (zones is [var only] && (TryUpdatePromotion(only) || TryOpenInsideFeature(only)))
            return true;
        // The lobby's queue may be waiting for the end of the popup in which the player has clicked.
        var queue = mode == PopupDisplayMode.AddLast || lobbyQueue.isEmpty ? lobbyQueue : new BgCommandQueue();
        foreach (var zone in zones)
            queue.AddPopupCommand(() => factory.CreateImsPopup(zone, 0), mode);
        return zones.Count > 0;
    }

    /// <summary>Shows the new state of a promotion that is on the screen already, instead of opening it a second time.</summary>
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
    /// Shows an offer on top of a feature that wants it there. Wheels, reels, pictures and bundles aren't shown like that, since
    /// they must be the active popup.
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

    /// <summary>
    /// Shows a popup on top of a feature, which is darkened meanwhile. If the feature has closed, nothing is shown.
    /// </summary>
    public static void OpenPopupInsideFeature(BgPopupBase view, BgPopupBase parentPopup)
    {
        if (parentPopup.IsDestroyed)
            view.DestroyPopup();
        else
            Bg.C.popups.OpenPopupOnTop(view, parentPopup.Node, 100, false);
    }

    /// <returns>False, since banners don't ask for the player's attention.</returns>
    private bool ShowBanners(IMSDecision decision)
    {
        var zones = GetIZones(decision.InteractionZoneIds);
        foreach (var zone in zones.Where(zone => WithoutPlace.Contains(zone.Location)))
            Bg.Report($"{GetType().Name} ShowBanners unsupported banner location:{zone.Location} {decision}");
        RemoveInvalidBanners(zones).Done();
        return false;
    }

    /// <returns>Whether there was an advert to show.</returns>
    private static bool ShowAdvert()
    {
        if (Bg.C.videoAds.IsInterstitialVideoAvailable())
            return Bg.C.videoAds.ShowInterstitialVideo();
        Bg.Report("DECISION_SHOW_INTERSTITIAL_AD error. videoAvailable: False");
        return false;
    }
}
