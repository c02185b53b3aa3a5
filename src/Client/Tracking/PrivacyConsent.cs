namespace Kestrune.Client.Tracking;

/// <summary>What something of a player may be used for, numbered as European law does.</summary>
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

/// <param name="vendor">Who would like to know something of the player.</param>
/// <param name="purpose">What for.</param>
/// <param name="isGranted">The player has nothing against it.</param>
public sealed record PurposeGrant(string vendor, Purpose purpose, bool isGranted);

/// <summary>What follows for adverts that know the player, and for those who count what he does.</summary>
public sealed record PrivacyConsent(bool adsConsent, bool analyticsConsent);

/// <param name="consentUpdated">The player was asked; else he had answered before.</param>
/// <param name="privacyConsent">None when he couldn't be asked.</param>
public sealed record CmpConsent(bool consentUpdated, PrivacyConsent? privacyConsent)
{
    public bool HasError => privacyConsent == null;
}

/// <summary>Whoever asks players what they allow.</summary>
public interface IConsentService
{
    /// <param name="authId">By which it knows this installation again; none before there is one.</param>
    /// <returns>Whether the player was asked now, and his answers.</returns>
    IPromise<(bool isAsked, IReadOnlyCollection<PurposeGrant> grants)> LoadMessage(string? authId);

    /// <summary>Forgets the answers.</summary>
    void ClearData(string? authId);
}
