namespace Kestrune.Client.Tracking;

/// <summary>
/// Keeps the player's consent to reports about them. It is needed only if the game's server runs on another machine.
/// </summary>
public class SourcePointController
{
    private const string CountryOfConsent = "FR";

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

    /// <summary>The service that asks the player.</summary>
    public IConsentService service { get; set; } = new ConsentQuestion();

    /// <summary>Whether reports would leave this machine, so that the player's consent is needed.</summary>
    public bool isNeeded =>
        Uri.TryCreate(Bg.M.comms.url.errorLogger, UriKind.Absolute, out var server) && !server.IsLoopback;

    /// <summary>Whether the player lives where the game has to ask them before it reports anything.</summary>
    public bool asksFirst => CountryOfConsent.Equals(Bg.M.player.country, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Whether the player allows reports. Until they answer, this is true, except where the game has to ask first, and as long as
    /// their country isn't known.
    /// </summary>
    public bool analyticsConsent
    {
        get =>
            isAnswered
                ? Bg.M.localData.LoadBool(Property.AnalyticsConsent)
                : !string.IsNullOrEmpty(Bg.M.player.country) && !asksFirst;
        set => Bg.M.localData.SaveBool(Property.AnalyticsConsent, value);
    }

    /// <summary>Whether the player has allowed or refused reports.</summary>
    public bool isAnswered => Bg.M.localData.HasProperty(Property.AnalyticsConsent);

    public bool mayReport => !isNeeded || analyticsConsent;

    private static string? InstallId => Bg.M.localData.LoadString(Property.InstallID) is { Length: > 0 } id ? id : null;

    /// <summary>Forgets whether the player has allowed reports, so that the next start can ask again.</summary>
    public void ClearData()
    {
        service.ClearData(InstallId);
        Bg.M.localData.DeleteKey(Property.AnalyticsConsent);
    }

    /// <summary>
    /// Asks the player for their consent. The promise is never rejected: if the question fails, the player's answer stays as it
    /// was.
    /// </summary>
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

    /// <summary>For each purpose, whether it is allowed: false as soon as the player has refused it to one company.</summary>
    public static Dictionary<Purpose, bool> GetPurposeConsents(IReadOnlyCollection<PurposeGrant> grants) =>
        Enum.GetValues<Purpose>()
            .ToDictionary(purpose => purpose, purpose => grants.All(g => g.isGranted || g.purpose != purpose));

    public static PrivacyConsent GetPrivacyConsent(IReadOnlyDictionary<Purpose, bool> consents) =>
        new(OfAdverts.All(purpose => consents[purpose]), OfAnalytics.All(purpose => consents[purpose]));
}
