namespace Kestrune.Client.Social;

/// <summary>Consent to adverts and analytics. There are none on a desktop, so there is nothing to ask.</summary>
public class SourcePointController
{
    public IPromise RequestConsent() => Promise.Resolved();
}
