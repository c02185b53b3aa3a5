namespace Kestrune.Client.Tracking;

/// <summary>
/// What the player lets the game tell others of him. On a desktop nobody counts clicks, only the game's own server hears of
/// failures and first steps; when that is another machine, the player has to allow it.
/// </summary>
public class SourcePointController
{
    private static readonly Purpose[] OfAdverts =
    [
        Purpose.StoreAndAccessInformationOnDevice,
        Purpose.SelectBasicAds,
        Purpose.CreatePersonalisedAdsProfile,
        Purpose.SelectPersonalisedAds,
        Purpose.CreatePersonalisedContentProfile,
        Purpose.SelectPersonalisedContent,
    ];

    private static readonly Purpose[] OfAnalytics =
    [
        Purpose.StoreAndAccessInformationOnDevice,
        Purpose.MeasureAdsPerformance,
        Purpose.MeasureContentPerformance,
        Purpose.ApplyMarketResearchToGenerateAudienceInsights,
        Purpose.DevelopAndImproveProducts,
    ];

    /// <summary>Asks the player.</summary>
    public IConsentService service { get; set; } = new ConsentQuestion();

    /// <summary>Something would leave this machine.</summary>
    public bool isNeeded =>
        Uri.TryCreate(Bg.M.comms.url.errorLogger, UriKind.Absolute, out var server) && !server.IsLoopback;

    /// <summary>The player has allowed it; unless he is asked he hasn't.</summary>
    public bool analyticsConsent
    {
        get => Bg.M.localData.LoadBool(Property.AnalyticsConsent);
        set => Bg.M.localData.SaveBool(Property.AnalyticsConsent, value);
    }

    /// <summary>He has said whether he does.</summary>
    public bool isAnswered => Bg.M.localData.HasProperty(Property.AnalyticsConsent);

    public bool mayReport => !isNeeded || analyticsConsent;

    private static string? InstallId => Bg.M.localData.LoadString(Property.InstallID) is { Length: > 0 } id ? id : null;

    /// <summary>Forgets what he has said; he is asked again.</summary>
    public void ClearData()
    {
        service.ClearData(InstallId);
        Bg.M.localData.DeleteKey(Property.AnalyticsConsent);
    }

    /// <summary>Asks the player. It never fails; when he can't be asked, nothing is allowed and he will be asked again.</summary>
    public async IPromise<CmpConsent> RequestConsent()
    {
        try
        {
            var (isAsked, grants) = await service.LoadMessage(InstallId);
            var consent = GetPrivacyConsent(GetPurposeConsents(grants));
            analyticsConsent = consent.analyticsConsent;
            return new(isAsked, consent);
        }
        catch (Exception error)
        {
            Bg.ReportError($"SourcePointController can't ask for consent: {error.Message}");
            return new(false, null);
        }
    }

    /// <summary>A purpose is allowed unless it was refused to anybody.</summary>
    public static Dictionary<Purpose, bool> GetPurposeConsents(IReadOnlyCollection<PurposeGrant> grants) =>
        Enum.GetValues<Purpose>()
            .ToDictionary(purpose => purpose, purpose => grants.All(g => g.isGranted || g.purpose != purpose));

    public static PrivacyConsent GetPrivacyConsent(IReadOnlyDictionary<Purpose, bool> consents) =>
        new(OfAdverts.All(purpose => consents[purpose]), OfAnalytics.All(purpose => consents[purpose]));
}
