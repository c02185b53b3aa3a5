namespace Kestrune.Client.Tracking;

/// <summary>
/// The purposes for which a player's data may be used, numbered as in the consent framework of Europe's advertisers.
/// </summary>
public enum Purpose
{
    StoreAndAccessInformationOnDevice = 1,
    SelectBasicAds = 2,
    CreatePersonalisedAdsProfile = 3,
    SelectPersonalisedAds = 4,
    CreatePersonalisedContentProfile = 5,
    SelectPersonalisedContent = 6,
    MeasureAdsPerformance = 7,
    MeasureContentPerformance = 8,
    ApplyMarketResearchToGenerateAudienceInsights = 9,
    DevelopAndImproveProducts = 10,
}

/// <summary>The player's answer to one company about one purpose.</summary>
/// <param name="vendor">The company that asks for the data.</param>
/// <param name="purpose">The purpose for which the company asks.</param>
/// <param name="isGranted">Whether the player allows the company to use the data for this purpose.</param>
public sealed record PurposeGrant(string vendor, Purpose purpose, bool isGranted);

/// <summary>Whether the player allows personal adverts, and analytics.</summary>
public sealed record PrivacyConsent(bool adsConsent, bool analyticsConsent);

/// <summary>The outcome of the question for consent.</summary>
/// <param name="consentUpdated">Whether the player was asked now; false when they had answered before or couldn't be asked.</param>
/// <param name="privacyConsent">The player's answer; null when they couldn't be asked.</param>
public sealed record CmpConsent(bool consentUpdated, PrivacyConsent? privacyConsent)
{
    public bool HasError => privacyConsent == null;
}

/// <summary>A service that asks players for their consent.</summary>
public interface IConsentService
{
    /// <param name="authId">The id by which the service knows this installation; null until there is one.</param>
    /// <returns>Whether the player was asked now, and their answers.</returns>
    IPromise<(bool isAsked, IReadOnlyCollection<PurposeGrant> grants)> LoadMessage(string? authId);

    /// <summary>Deletes the answers that the service keeps.</summary>
    void ClearData(string? authId);
}
